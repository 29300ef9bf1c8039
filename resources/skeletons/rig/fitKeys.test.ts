/*
 * Feeds sampled curves to `fitKeys` and checks which keys remain. The cases cover smooth curves
 * that need few keys, a jump that must not be eased, and a rotation that must be split by
 * `stride`.
 */
import { describe, expect, test } from 'vitest';
import { fitKeys } from './fitKeys.ts';
import { arc, cycle, swell } from './motion.ts';

/**
 * 61 frames cover the times from 0 to 1 with both ends included, each wrapped as a list with one
 * axis.
 */
const frames = (curve: (time: number) => number) =>
  Array.from({ length: 61 }, (_, frame) => [curve(frame / 60)]);

describe('fitKeys', () => {
  test.each([
    { curve: 'straight and even', value: (time: number) => 90 * time, eases: [0] },
    { curve: 'breathing', value: (time: number) => 5 * swell(time), eases: [2, 2] },
    { curve: 'thrown like a ball', value: (time: number) => 80 * arc(time), eases: [1, -1] },
  ])(
    'a simple movement is stored as one or two eased sections, not as a key for every frame: $curve',
    ({ value, eases }) => {
      const keys = fitKeys(frames(value), { error: 2 });
      // The last key only holds the final frame and has no easing, so it is left out.
      expect(keys.slice(0, -1).map(key => key.tweenEasing)).toEqual(eases);
    },
  );

  test('a movement that starts over jumps to its start instead of sliding back across the screen', () => {
    const keys = fitKeys(
      frames(time => 600 * cycle(time + 0.5)),
      { error: 2 },
    );
    // The values climb by 10 per frame up to 590 and then drop to 0. The key at 590 must last one
    // frame and have no `tweenEasing`, which makes the engine hold it.
    const last = keys.find(key => key.values[0] > 580);
    expect(last).toEqual({ values: [expect.any(Number)], duration: 1 });
  });

  test('a full rotation gets a keyframe every 90 degrees, so that it cannot be played in the wrong direction', () => {
    // 360 and 180 both exceed the stride of 120, so the section is halved twice, down to steps of
    // 90.
    const turns = fitKeys(
      frames(time => 360 * time),
      { error: 2, stride: 120 },
    ).map(key => key.values[0]);
    expect(turns).toEqual([0, 90, 180, 270, 360]);
  });
});
