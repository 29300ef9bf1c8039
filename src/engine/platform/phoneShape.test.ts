import { expect, test } from 'vitest';
import { phoneShapeIn } from './phoneShape.ts';

test.each([
  [1080, 2340, 1560, 1.5],
  [1080, 1920, 1280, 1.5],
  [360, 1000, 1600, 0.5],
  [1920, 640, 1280, 0.5],
])(
  'in a window of %i x %i px, the stage is %i high and has the scale %f',
  (width, height, stageHeight, scale) => {
    expect(phoneShapeIn(width, height)).toEqual({ stageHeight, scale });
  },
);
