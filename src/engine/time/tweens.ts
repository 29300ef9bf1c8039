import { callSafely } from '../events/callback.ts';
import { clock, validDuration } from './clock.ts';
import { Ease, type EaseFunction } from './Ease.ts';

export interface TweenOptions {
  ease?: EaseFunction;
  delay?: number;
  /** Runs after each change of the values, with the share of the time that has passed (0 to 1). */
  step?: (progress: number) => void;
  done?: () => void;
}

export interface Tween {
  /** Stops the tween. The values stay as they are, and `done` doesn't run. */
  stop(): void;
}

type Fields = Record<string, number>;

interface Movement extends TweenOptions {
  target: Fields;
  to: Fields;
  /** The start values. Undefined until the delay is over. */
  from?: Fields;
  start: number;
  length: number;
  bornInFrame: number;
}

/** Changes numeric fields of objects over time. If several tweens change the same field, the one that began last wins. */
class Tweens {
  private readonly movements = new Set<Movement>();

  to<Field extends string>(
    target: Record<NoInfer<Field>, number>,
    fields: Record<Field, number>,
    ms: number,
    options: TweenOptions = {},
  ): Tween {
    const delay = validDuration(options.delay ?? 0);
    const movement: Movement = {
      ...options,
      target,
      to: { ...fields },
      start: clock.now + delay,
      length: validDuration(ms),
      bornInFrame: clock.frame,
    };
    if (!delay) movement.from = currentValues(movement);
    this.movements.add(movement);
    return { stop: () => this.movements.delete(movement) };
  }

  /** Stops all tweens of a target, including those that are still delayed. */
  clearAll(target: unknown): void {
    for (const movement of this.movements) {
      if (movement.target === target) this.movements.delete(movement);
    }
  }

  update(): void {
    const waiting: Movement[] = [];
    for (const movement of this.movements) {
      if (movement.bornInFrame === clock.frame || !clock.hasReached(movement.start)) continue;
      if (movement.from) callSafely(this.move, this, [movement]);
      else waiting.push(movement);
    }
    for (const movement of waiting) callSafely(this.begin, this, [movement]);
  }

  /**
   * Begins a delayed tween with the current values. Moves it to the end of the set, so that it wins over older tweens of the
   * same field.
   */
  private begin(movement: Movement): void {
    if (!this.movements.delete(movement)) return;
    movement.from = currentValues(movement);
    this.movements.add(movement);
    this.move(movement);
  }

  private move(movement: Movement): void {
    const { target, from, to, start, length, ease = Ease.linear, step, done } = movement;
    const finished = clock.hasReached(start + length);
    const progress = finished ? 1 : Math.max(clock.now - start, 0) / length;
    const share = ease(progress);
    try {
      for (const field in to) {
        target[field] = finished ? to[field] : from![field] + (to[field] - from![field]) * share;
      }
      step?.(progress);
    } catch (error) {
      // Remove the tween. Otherwise it would fail again in every frame.
      this.movements.delete(movement);
      throw error;
    }
    if (finished && this.movements.delete(movement)) done?.();
  }
}

function currentValues({ target, to }: Movement): Fields {
  return Object.fromEntries(Object.keys(to).map(field => [field, target[field]]));
}

export const tweens = new Tweens();
