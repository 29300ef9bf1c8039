// Buildings in the landscapes. Each is drawn with the middle of its foot at x, y.
import { bothSides } from '../pictures/kit/bands.ts';
import type { Tones } from '../pictures/kit/palette.ts';
import { box, glow, group, oval, path, soft } from '../pictures/kit/soft.ts';

export interface Look {
  roof?: Tones;
  wall?: Tones;
}

const TILES = ['#ff8f7a', '#d9365a'];
const PLASTER = ['#fff4e2', '#e9c9b8'];
const TIMBER = ['#f0665f', '#b02a4a'];
const MARBLE = ['#ffffff', '#cfc8ea'];

const building =
  (draw: (look: Required<Look>) => string) =>
  (x: number, y: number, size = 1, look: Look = {}) =>
    group(draw({ roof: TILES, wall: PLASTER, ...look }), `translate(${x} ${y}) scale(${size})`);

const block = (width: number, foot: number, height: number, tones: Tones) =>
  soft(box(-width / 2, foot - height, width, height, 3), tones, { depth: 5, shadeAlpha: 0.3 });
const arch = (x: number, foot: number, width: number, height: number, fill = '#7a2440') =>
  path(
    `M${x - width / 2} ${foot} v${width / 2 - height} a${width / 2} ${width / 2} 0 0 1 ${width} 0 V${foot}Z`,
    `fill="${fill}"`,
  );
const finial = (y: number) => soft(oval(0, y - 5, 6, 7), ['#fff0a8', '#f59a1c'], { depth: 2 });

/** Draws a roof with upturned eaves. `ridge` is the width of its top; 0 makes it pointed. */
function roof(width: number, foot: number, height: number, ridge: number, tones: Tones) {
  const [tip, top] = [width / 2, foot - height];
  const d =
    `M${-tip} ${foot - 12} Q${-tip * 0.62} ${foot - 2} ${-ridge / 2 - 3} ${top} H${ridge / 2 + 3} ` +
    `Q${tip * 0.62} ${foot - 2} ${tip} ${foot - 12} Q${tip * 0.92} ${foot + 6} ${tip * 0.66} ${foot + 6} ` +
    `H${-tip * 0.66} Q${-tip * 0.92} ${foot + 6} ${-tip} ${foot - 12}Z`;
  return soft(path(d), tones, { depth: 7, shade: '#5a1050' });
}

/** Draws a small pavilion without walls. */
export const pavilion = building(
  look =>
    block(128, 0, 12, MARBLE) +
    [-44, -16, 16, 44].map(x => group(block(8, -12, 62, TIMBER), `translate(${x} 0)`)).join('') +
    block(96, -26, 5, TIMBER) +
    roof(176, -74, 58, 0, look.roof) +
    finial(-130),
);

/** Draws a wide, low palace with two roofs, on a terrace. */
export const palace = building(
  look =>
    block(250, 0, 16, MARBLE) +
    block(196, -16, 56, look.wall) +
    [-92, -38, 38, 92].map(x => group(block(9, -16, 56, TIMBER), `translate(${x} 0)`)).join('') +
    arch(0, -16, 38, 44) +
    bothSides(side => oval(side * 65, -44, 12, 12, 'fill="#ffd979" stroke="#b02a4a" stroke-width="3"')) +
    roof(286, -72, 28, 150, look.roof) +
    block(140, -98, 18, TIMBER) +
    roof(222, -116, 42, 104, look.roof) +
    block(122, -155, 8, ['#fff0a8', '#f59a1c']),
);

/** Draws a slender tower with a lit window on every floor. */
export const tower = building(
  look =>
    [0, 1, 2, 3]
      .map(floor => {
        const [width, foot] = [74 - floor * 11, -floor * 54];
        return (
          block(width, foot, 44, look.wall) +
          glow(0, foot - 18, 24, [
            ['#ffe27a', 0, 0.8],
            ['#ffe27a', 1, 0],
          ]) +
          arch(0, foot - 6, 18, 26, '#ffb52e') +
          roof(width + 52, foot - 42, floor === 3 ? 36 : 14, floor === 3 ? 0 : width - 16, look.roof)
        );
      })
      .join('') + finial(-238),
);

/** Draws a white dome under a ringed spire. */
export const stupa = building(
  look =>
    block(150, 0, 22, look.wall) +
    block(116, -22, 18, look.wall) +
    soft(path('M-40 -40 C-74 -130 74 -130 40 -40Z'), MARBLE, { depth: 12 }) +
    arch(0, -48, 24, 36) +
    [0, 1, 2, 3, 4].map(ring => block(40 - ring * 6, -104 - ring * 14, 13, look.roof)).join('') +
    finial(-174),
);

/** Draws an undersea palace: a dome with a pearl, in front of a large scallop shell. */
export const shellHall = building(
  look =>
    [-66, 66, -44, 44, -22, 22, 0]
      .map(turn =>
        group(
          soft(path('M0 0 L-27 -150 C-24 -190 24 -190 27 -150Z'), look.wall, { depth: 9 }),
          `rotate(${turn})`,
        ),
      )
      .join('') +
    soft(path('M-74 0 C-80 -120 80 -120 74 0Z'), look.roof, { depth: 12 }) +
    arch(0, 0, 44, 58, '#fff3b0') +
    glow(0, -106, 44, ['#fff', ['#fff', 1, 0]]) +
    soft(oval(0, -106, 17), MARBLE, { depth: 5 }),
);
