import type { UIObject } from '../../../ui/index.ts';
import { Effect, type EffectOptions } from './Effect.ts';

/** A place that shows one of several skeletons. Each is made when it is first wanted, and kept. */
export class EffectSlot {
  private readonly _effects = new Map<string, Effect>();

  constructor(
    private readonly _container: UIObject,
    private readonly _options?: EffectOptions,
  ) {}

  /** Hides all others. */
  select(url: string): Effect {
    this.hide();
    const effect = this._effects.get(url) ?? new Effect(this._container, url, this._options);
    this._effects.set(url, effect);
    return effect;
  }

  hide(): void {
    for (const effect of this._effects.values()) effect.hide();
  }
}
