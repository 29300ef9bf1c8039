import type { UIObject } from '../../../ui/index.ts';
import { Effect, type EffectOptions } from './Effect.ts';

/** Shows one of several animations in the same place. Each `Effect` is created at its first use and then kept. */
export class EffectSlot {
  private readonly _effects = new Map<string, Effect>();

  constructor(
    private readonly _container: UIObject,
    private readonly _options?: EffectOptions,
  ) {}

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
