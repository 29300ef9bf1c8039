/*
 * Queues functions that start tweens, and starts each one only when the tween before it reports
 * that it is done.
 */
import { Emitter } from '../events/Emitter.ts';
import type { EaseFunction } from './Ease.ts';
import { type Tween, tweens } from './tweens.ts';

/** Plays several tweens one after another. Emits "complete" after the last. */
export class Timeline extends Emitter {
  private steps: ((done: () => void) => Tween)[] = [];
  private running?: Tween;

  to<Field extends string>(
    target: Record<NoInfer<Field>, number>,
    fields: Record<Field, number>,
    ms: number,
    ease?: EaseFunction,
  ): this {
    this.steps.push(done => tweens.to(target, fields, ms, { ease, done }));
    return this;
  }

  play(): void {
    // The steps are kept, so a timeline can be played again from the beginning.
    this.running?.stop();
    this.playFrom(0);
  }

  reset(): void {
    this.running?.stop();
    this.steps = [];
  }

  destroy(): void {
    this.reset();
    this.offAll();
  }

  private playFrom(index: number): void {
    // The length is read anew after each step, so steps added meanwhile are played too.
    if (index < this.steps.length) this.running = this.steps[index](() => this.playFrom(index + 1));
    else this.emit('complete');
  }
}
