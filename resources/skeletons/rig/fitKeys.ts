// Reduces values for every frame to a few keys with easing, which give nearly the same curve.

export interface Key {
  values: number[];
  duration: number;
  /** The easing until the next key. Without it, the values stay the same until then. */
  tweenEasing?: number;
}

export interface Limits {
  /** The largest error that is allowed. Small movements have a smaller limit. */
  error: number;
  /** The largest change that is allowed between two keys. */
  stride?: number;
}

const EASES: [tweenEasing: number, ease: (share: number) => number][] = [
  [0, share => share],
  [2, share => (1 - Math.cos(share * Math.PI)) / 2],
  [1, share => 1 - (1 - share) ** 2],
  [-1, share => share ** 2],
];
const ERROR_SHARE = 0.02;
const JUMP_FACTOR = 6;

/** Returns the keys for a list of frames. The last key holds the last frame and has no duration. */
export function fitKeys(frames: number[][], { error, stride = Infinity }: Limits): Key[] {
  const allowed = frames[0].map((_, axis) => {
    const values = frames.map(frame => frame[axis]);
    return Math.min(error, (Math.max(...values) - Math.min(...values)) * ERROR_SHARE) + error / 100;
  });
  const change = (from: number, to: number) =>
    frames[from] && frames[to]
      ? Math.hypot(...frames[to].map((value, axis) => value - frames[from][axis]))
      : 0;

  function worstMiss(from: number, to: number, ease: (share: number) => number) {
    let worst = { frame: (from + to) >> 1, miss: 0 };
    for (let frame = from + 1; frame < to; frame++) {
      const share = ease((frame - from) / (to - from));
      for (let axis = 0; axis < allowed.length; axis++) {
        const eased = frames[from][axis] + (frames[to][axis] - frames[from][axis]) * share;
        const miss = Math.abs(eased - frames[frame][axis]) / allowed[axis];
        if (miss > worst.miss) worst = { frame, miss };
      }
    }
    return worst;
  }

  function fit(from: number, to: number): Key[] {
    const key = { values: frames[from], duration: to - from };
    const step = change(from, to);
    if (key.duration === 1) {
      // A movement that starts over must jump back to its start. With easing, the part would be visible on its way back.
      const jumps =
        step > stride || step > JUMP_FACTOR * Math.max(change(from - 1, from), change(to, to + 1));
      return [jumps ? key : { ...key, tweenEasing: 0 }];
    }
    const fitting = EASES.find(([, ease]) => worstMiss(from, to, ease).miss <= 1);
    if (fitting && step <= stride) return [{ ...key, tweenEasing: fitting[0] }];
    const middle = fitting ? (from + to) >> 1 : worstMiss(from, to, EASES[0][1]).frame;
    return [...fit(from, middle), ...fit(middle, to)];
  }

  const last = frames.length - 1;
  return [...fit(0, last), { values: frames[last], duration: 0 }];
}
