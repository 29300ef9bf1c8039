// A flying crane, 400 px long. It looks to the left, and its back is at 0 0.
import { taperedBand } from '../../pictures/kit/bands.ts';
import { blur, clippedToPath, oval, path, soft } from '../../pictures/kit/soft.ts';
import { mix, swell, wave } from '../rig/motion.ts';
import { art, type Part } from '../rig/rig.ts';

/**
 * Tones run from light to dark. The short feathers of the wing take only the first two.
 */
const WHITE = ['#ffffff', '#f3f5ff', '#c4cdf0'];
const DARK = ['#5a5f86', '#23264a'];
const plumage = (shape: string, depth: number, tones = WHITE) =>
  soft(shape, tones, { depth, shade: '#8f9ad0' });
const band = (way: string, widths: number[]) => path(taperedBand(way, widths));

/**
 * Painted from back to front: legs, tail, neck and trunk, then the head. The neck's outline is
 * kept because it also clips the blurred dark patch, which would otherwise spill over its edge.
 */
function body() {
  const neck = taperedBand('-50 34, -104 26, -128 -6, -152 -26', [50, 28, 20, 22]);
  return (
    soft(
      band('50 52, 130 70, 196 66', [8, 5, 4]) + band('50 56, 124 82, 186 86', [8, 5, 4]),
      ['#f0a05a', '#c8602a'],
      { depth: 2 },
    ) +
    [-1, 0, 1]
      .map(k => plumage(band(`50 32, 104 ${32 + k * 11}, 146 ${32 + k * 22}`, [26, 24, 1]), 4, DARK))
      .join('') +
    plumage(path(neck) + oval(0, 34, 88, 36), 12) +
    clippedToPath(neck, blur(oval(-126, -2, 26, 20, 'fill="#3a3f6e"'), 2)) +
    soft(path('M-170 -36 L-214 -22 L-169 -21Z'), ['#ffd98a', '#e8963a'], { depth: 3 }) +
    plumage(oval(-155, -30, 21, 17), 5) +
    soft(oval(-157, -44, 13, 6), ['#ff7a6b', '#e0203c'], { depth: 2 }) +
    oval(-162, -30, 3.6, 4.2, 'fill="#2a1730"')
  );
}

function wing() {
  // `reach` shortens the middle and the tip but leaves the root in place. Feather 0 ends at -6
  // -168 and feather 5 at 114 -93.
  const feather = (i: number, reach: number) =>
    taperedBand(
      `${i * 9 - 30} 0, ${(i * 20 - 46) * reach} ${(i * 7 - 84) * reach}, ${(i * 24 - 6) * reach} ${(i * i * 3 - 168) * reach}`,
      [22, 36, 5],
    );
  // Feather 5 is painted first, so each feather overlaps the one with the next higher number.
  const order = [5, 4, 3, 2, 1, 0];
  // Repeats the end point of a feather with reach 1, so change both formulas together.
  const tip = (i: number) => blur(oval(i * 24 - 6, i * i * 3 - 168, 32, 32, 'fill="#3a3f6e"'), 3);
  return (
    order.map(i => plumage(path(feather(i, 1)), 5) + clippedToPath(feather(i, 1), tip(i))).join('') +
    order.map(i => plumage(path(feather(i, 0.58)), 5, WHITE.slice(0, 2))).join('')
  );
}

/** The crane beats its wings once in each clip. */
export function flyingCrane(scale: number): Part {
  // Small cranes get coarser pictures: scale 0.4 gives 0.6, and from two thirds upwards it stays
  // 1.
  const density = Math.min(1, scale * 1.5);
  const feathers = art([-70, -174, 196, 184], wing, density);
  // A negative scaleY flips the wing below its root for the downstroke. The far wing lags by 0.04.
  const beat = (lag: number) => (time: number) => ({ scaleY: mix(1, -0.62, swell(time - lag)) });
  return {
    scale,
    // The offset is multiplied by `scale` because a part's own scale doesn't shrink its movement.
    motion: time => ({ y: -5 * scale * wave(time) }),
    parts: [
      { art: feathers, x: -22, y: 16, turn: -14, tint: '#dfe2f7', scale: 0.9, motion: beat(0.04) },
      { art: art([-218, -54, 420, 146], body, density) },
      { art: feathers, x: 4, y: 28, motion: beat(0) },
    ],
  };
}
