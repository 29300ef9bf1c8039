// Mountain ridges that several scenes share, from far to near.
import { type PointList, points } from '../../pictures/kit/bands.ts';
import type { Tones } from '../../pictures/kit/palette.ts';
import type { Ridge } from '../paint.ts';

export const FAR_PEAKS = points('60 210 46, 170 300 40, 300 180 60, 430 260 44, 560 360 52, 680 220 60');
export const MIDDLE_PEAKS = points('-10 420 80, 120 300 54, 250 120 70, 500 150 80, 620 330 62, 730 470 76');
export const NEAR_PEAKS = points('-20 330 120, 90 150 80, 650 170 80, 750 360 110');

export const mirrored = (way: PointList) => points(way).map(([x, height, width]) => [720 - x, height, width]);

/**
 * Returns a function that makes ridges with these default values. The three colours of a ridge are its shaded side, its lit
 * side, and the plants or snow on top.
 */
const ridge =
  (usual: Pick<Ridge, 'base' | 'rough' | 'clear' | 'fade' | 'cap' | 'fog'>) =>
  (at: PointList, [dark, light, green]: Tones, more: Partial<Ridge> = {}): Ridge => ({
    at,
    dark,
    light,
    green,
    ...usual,
    ...more,
  });

export const farRidge = ridge({ base: 980, rough: 26, clear: 10, fade: 330 });
export const middleRidge = ridge({ base: 1010, rough: 36, clear: 60, fade: 360, cap: 80 });
export const nearRidge = ridge({ base: 1030, rough: 40, clear: 120, fade: 330, cap: 130, fog: 0.85 });

/** Returns the colours of a sky with their heights. `colours` has five, from the top down. The fourth lies on the horizon. */
export const skyStops = (colours: Tones, horizon = 0.62) =>
  [0, horizon * 0.4, horizon * 0.8, horizon, 1].map((at, i): [string, number] => [colours[i], at]);
