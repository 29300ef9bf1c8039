import type { EaseName } from '../../../src/ui/package/format.ts';
import { declaredHere } from './declaredHere.ts';
import type { Key, Moves, Timing, Transition } from './types.ts';

/**
 * Describes an animation: `transition({ self: { scale: [[0, 1], [200, 1.1, 'backOut']] } })`. The targets are names of
 * children, or `self` for the component.
 */
export function transition(moves: Record<string, Moves>, timing: Timing = {}): Transition {
  return { moves, ...timing, place: declaredHere() };
}

/** Returns keys that move through these values in equal steps of time. */
export function through(values: number[], duration: number, ease: EaseName = 'sineInOut'): Key[] {
  return values.map((value, index) => [Math.round((duration * index) / (values.length - 1)), value, ease]);
}

/** A slow pulse for buttons that should attract attention. */
export const breathing = (target = 'self', timing?: Timing): Transition =>
  transition({ [target]: { scale: through([1, 1.06, 1], 1200) } }, timing);

/** A finger that taps endlessly, for guides. It touches the control at the label "click". */
export const tapping = (target: string): Transition =>
  transition(
    {
      [target]: {
        dx: through([16, 0, 16], 800),
        dy: through([22, 0, 22], 800),
        scale: through([1, 0.88, 1], 800),
      },
    },
    { labels: { click: 400 }, duration: 1000, endless: true },
  );

export const popping = (target = 'self', timing?: Timing): Transition =>
  transition({ [target]: { scale: through([0.3, 1], 300, 'backOut'), alpha: through([0, 1], 150) } }, timing);

/** Shakes for half a second, then rests. */
export const shaking = (target = 'self', timing?: Timing): Transition =>
  transition({ [target]: { rotation: through([0, -7, 7, -5, 5, 0], 500) } }, { duration: 2000, ...timing });

export const floating = (target = 'self', timing?: Timing): Transition =>
  transition({ [target]: { dy: through([0, -10, 0], 1600) } }, timing);

/** For loading screens: the targets hop one after another, and then rest together. */
export function hopping(targets: string[], timing?: Timing): Transition {
  const hop = (index: number) => {
    const heights = Array.from({ length: targets.length + 3 }, (_, step) => (step === index + 1 ? -22 : 0));
    return { dy: through(heights, 1000) };
  };
  return transition(Object.fromEntries(targets.map((name, index) => [name, hop(index)])), timing);
}

export const blinking = (target = 'self', timing?: Timing): Transition =>
  transition({ [target]: { alpha: through([1, 0.3, 1], 500) } }, timing);

export const turning = (target: string, duration: number): Transition =>
  transition({ [target]: { rotation: through([0, 360], duration, 'linear') } }, { endless: true });

export const fadingIn = (targets: string[], duration = 300): Transition =>
  transition(Object.fromEntries(targets.map(name => [name, { alpha: through([0, 1], duration) }])));

/** Moves a line of text to the left, as fast as one can read it. */
export const passing = (target: string, distance: number): Transition =>
  transition({ [target]: { dx: through([0, -distance], distance * 7, 'linear') } });
