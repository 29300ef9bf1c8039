// Parts of houses. Most of them stand on `y`, with their middle at `x`.
import { bothSides, type PointList, pathOnSide, points } from '../kit/bands.ts';
import { PALETTE, type Tones } from '../kit/palette.ts';
import { box, clipped, glow, group, oval, path, shadow, soft, toned } from '../kit/soft.ts';
import { metal } from './treasures.ts';

export const PLASTER = ['#fffaf0', '#f0d9c8'];
export const LACQUER = ['#ff7f6e', '#d62c48'];
export const STONE = ['#f4f1f7', '#bdb9d4'];
export const TIMBER = ['#d9a06a', '#96573c'];
const LAMPLIGHT = ['#fff6c4', '#ffb84a'];

export const placed = (x: number, y: number, art: string, size = 1) =>
  group(art, `translate(${x} ${y}) scale(${size})`);
export const stroke = (d: string, colour: string, width: number, alpha = 1) =>
  path(d, `fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" opacity="${alpha}"`);
export const block = (x: number, y: number, w: number, h: number, tones: Tones, round = 3) =>
  soft(box(x - w / 2, y - h, w, h, round), tones, { depth: Math.min(6, w / 3, h / 3), shadeAlpha: 0.3 });
/** Draws something `count` times at equal distances. `x` goes from minus to plus half the width. */
export const evenlySpaced = (count: number, width: number, draw: (x: number) => string) =>
  Array.from({ length: count }, (_, i) => draw((i / (count - 1) - 0.5) * width)).join('');

/**
 * Draws a tiled roof with upturned eaves. `ridge` is the width of its top as a share of the whole. 0 makes a pointed roof with
 * a knob.
 */
export function roof(x: number, y: number, w: number, h: number, tones: Tones, ridge = 0) {
  const [tip, top] = [w / 2, Math.max(3, (w * ridge) / 2)];
  const slope = `${tip * 0.72} ${-h * 0.1} ${top + (tip - top) * 0.3} ${-h * 0.5}`;
  const back = `${-top - (tip - top) * 0.3} ${-h * 0.5} ${-tip * 0.72} ${-h * 0.1}`;
  const eaves = `C${-tip} ${h * 0.02} ${-tip * 0.86} 3 ${-tip * 0.7} 3 H${tip * 0.7} C${tip * 0.86} 3 ${tip} ${h * 0.02} ${tip} ${-h * 0.42}`;
  const shape = path(
    `M${tip} ${-h * 0.42} C${slope} ${top} ${-h} H${-top} C${back} ${-tip} ${-h * 0.42} ${eaves}Z`,
  );
  const ribs = evenlySpaced(Math.round(w / 15), 2, share =>
    stroke(
      `M${share * top} ${-h} Q${share * (top + tip) * 0.42} ${-h * 0.3} ${share * tip * 0.86} 3`,
      tones[3],
      1.6,
      0.26,
    ),
  );
  const crest = ridge
    ? box(-top - 3, -h - 4, top * 2 + 6, 7, 3.5) + bothSides(side => oval(side * (top + 3), -h - 5, 5))
    : oval(0, -h - 3, 6);
  const tiles =
    toned(shape, tones, { depth: 5, shadeAlpha: 0.5 }) +
    clipped(shape, ribs + stroke(`M${-tip} ${-h * 0.42} ${eaves}`, tones[0], 6, 0.9));
  return placed(x, y, shadow(tiles, { down: 4, spread: 2.5, alpha: 0.4 }) + metal(crest, 'gold', 2));
}

const arch = (w: number, h: number) => path(`M${-w / 2} 0 V${w / 2 - h} a${w / 2} ${w / 2} 0 0 1 ${w} 0 V0Z`);

/** Draws an arched doorway with light inside. */
export const doorway = (x: number, y: number, w: number, h: number, frame: Tones = LACQUER) =>
  placed(
    x,
    y,
    soft(arch(w + 9, h + 5), frame, { depth: 2 }) +
      soft(arch(w, h), ['#ff9f45', LAMPLIGHT[0]], {
        depth: 6,
        shade: '#7a2410',
        shadeAlpha: 0.7,
        from: [0, 1],
      }),
  );

export const roundWindow = (x: number, y: number, r: number, frame: Tones = LACQUER) =>
  soft(oval(x, y, r + 2.5), frame, { depth: 2 }) +
  soft(oval(x, y, r), LAMPLIGHT, { depth: 2 }) +
  stroke(`M${x - r} ${y} h${2 * r} M${x} ${y - r} v${2 * r}`, frame[1], 1.6);

/** Draws stairs that lead down from `y` and become wider. */
export const stairs = (x: number, y: number, w: number, count: number, tones: Tones = STONE) =>
  Array.from({ length: count }, (_, i) => count - 1 - i)
    .map(step => block(x, y + 7 + step * 6, w + step * 9, 8, tones))
    .join('');

/** Draws a small red lantern that hangs from x, y. */
export const redLantern = (x: number, y: number, size = 1) =>
  placed(
    x,
    y,
    glow(0, 12, 18, [
      ['#ffd98a', 0, 0.7],
      ['#ffd98a', 1, 0],
    ]) +
      stroke('M0 0 V26', PALETTE.gold[2], 2) +
      soft(oval(0, 12, 8, 7.5), LACQUER, { depth: 3 }) +
      box(-4, 3.5, 8, 2.6, 1, `fill="${PALETTE.gold[1]}"`),
    size,
  );

const BOULDER = 'M-10 4 C-12 -2 -7 -9 -2 -9.5 C3 -11 9 -6 10 -1 C12 5 6 7 0 7 C-5 7 -9 7 -10 4Z';
/** Draws boulders. `spots` lists 'x y size'. A negative size mirrors the boulder. */
export const boulders = (spots: PointList, tones: Tones) =>
  points(spots)
    .map(([x, y, size]) => {
      const body = group(path(BOULDER), `translate(${x} ${y}) scale(${size / 10} ${Math.abs(size) / 11})`);
      return soft(body, tones, { depth: Math.abs(size) / 3.4, shade: '#3a2f6a', shadeAlpha: 0.45 });
    })
    .join('');

const CURL = 'M0 -24 C6 -12 18 -25 31 -21 C45 -15 39 3 27 0 C20 -2 22 -11 29 -10';
/** Draws a symmetrical pair of cloud curls, as an ornament. */
export const curls = (x: number, y: number, size: number, colour: string, width = 3) =>
  placed(
    x,
    y,
    bothSides(side => stroke(pathOnSide(side, CURL), colour, width)),
    size,
  );
