// Pictures of the red-packet rain and of the treasure box, and the burning incense that stands for a waiting time.
import { title } from '../kit/letters.ts';
import { PALETTE } from '../kit/palette.ts';
import {
  blur,
  box,
  faded,
  glow,
  group,
  linearGradient,
  oval,
  path,
  shadow,
  soft,
  toned,
} from '../kit/soft.ts';
import { atScale, type Picture, whole } from '../picture.ts';
import { METAL_SHADING } from '../pieces/things.ts';
import { chest, metal } from '../pieces/treasures.ts';

const GOLD = PALETTE.gold.slice(0, 3);
const WINDOW_LIGHT = '#ffd98a';
/**
 * Joins the drawings without a separator. The index starts at 0, and a count of 0 gives an empty
 * string.
 */
const times = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, i) => draw(i)).join('');
/**
 * The round caps and joins matter for the countdown, whose signs are nothing but very thick lines.
 */
const line = (d: string, colour: string, width: number) =>
  path(
    d,
    `fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"`,
  );

/**
 * The gold line follows the curved edge of the flap. That curve is lowest at its middle, at y (62
 * + 104) / 2 = 83, so the round seal at y 84 sits on the tip of the flap and must be drawn after
 * it.
 */
const rainPacket = () =>
  metal(box(0, 0, 132, 168, 22), 'gold') +
  soft(box(5, 5, 122, 158, 18), ['#ff7a6b', '#f0323f', '#c9163c'], { depth: 12, shade: PALETTE.red[3] }) +
  shadow(
    soft(path('M5 23Q5 5 23 5H109Q127 5 127 23V62Q66 104 5 62Z'), ['#ff9383', '#f4434a'], {
      shade: '#9c1236',
    }),
    {
      down: 4,
      spread: 3,
      colour: PALETTE.red[3],
    },
  ) +
  line('M6 62Q66 104 126 62', GOLD[1], 3) +
  soft(oval(66, 84, 29), GOLD, { depth: 6, ...METAL_SHADING }) +
  title('福', 66, 97, 38, { edgeWidth: 0, fill: ['#b3372a'], bold: 0.8 });

/** The thick strokes of the countdown's characters. Each is 260 px high and drawn around x 0. */
const SIGNS = {
  1: 'M-46 78L10 36V224',
  2: 'M-62 88C-56 18 66 18 62 92C60 140-10 170-62 222H68',
  3: 'M-56 66C-30 14 62 26 56 80C52 112 22 124-8 126C30 124 66 142 62 178C56 236-36 244-62 194',
  G: 'M48 64C10 14-70 44-70 130C-70 232 56 246 58 146H6',
  O: 'M0 38C-82 38-82 222 0 222C82 222 82 38 0 38Z',
};

/**
 * `words` may contain just the signs that are keys of `SIGNS`. The cast below keeps the compiler
 * from checking this.
 */
function fatSigns(words: string): string {
  // Puts the signs 196 px apart around x 0: a single one at 0, the two of "GO" at -98 and 98. It
  // is called twice with different widths. The red strokes of 78 px extend (78 - 54) / 2 = 12 px
  // beyond the gold ones and form their rim.
  const strokes = (colour: string, width: number) =>
    [...words]
      .map((sign, i) =>
        group(
          line(SIGNS[sign as keyof typeof SIGNS], colour, width),
          `translate(${(i - (words.length - 1) / 2) * 196} 0)`,
        ),
      )
      .join('');
  // The gradient is made first, because the strokes refer to its fill and `soft` needs the
  // gradient itself.
  const face = linearGradient(GOLD);
  const body =
    shadow(strokes(PALETTE.red[3], 78), { down: 8, spread: 6 }) +
    // Light and shade reach only as far as a shape's bounding box, which ignores the width of strokes. This invisible box makes
    // it large enough.
    soft(box(-200, 0, 400, 260, 0, 'fill-opacity="0"') + strokes(face.fill, 54), face, {
      depth: 14,
      ...METAL_SHADING,
    });
  // Without the smaller scale "GO" wouldn't fit: the G with its rim reaches about 98 + 70 + 39 =
  // 207 px to the left, but there are 200. At .9 it reaches about 186. The different y keeps both
  // cases centred near 160, as 30 + 130 and 44 + 117.
  return group(body, words.length > 1 ? 'translate(200 44) scale(.9)' : 'translate(200 30)');
}

function night(width: number, height: number): string {
  const sky = linearGradient(['#150f3d', '#241861', '#3f2488', '#7a3c9e', '#d9788c']);
  // The remainders scatter the stars without random numbers, so the picture is the same each time
  // it is drawn. Star 3 is at x 813 % 720 = 93 and y 477. The limit of 1250 keeps the bright lower
  // part of the sky free of stars.
  const star = (i: number) =>
    oval(
      (i * 271) % width,
      (i * i * 53) % 1250,
      1.2 + (i % 3) * 0.7,
      undefined,
      `fill="#fff" opacity="${0.3 + (i % 5) / 9}"`,
    );
  // The gradient's definition must be part of the output, because the box refers to it by its
  // fill.
  return sky.def + box(0, 0, width, height, 0, `fill="${sky.fill}"`) + times(90, star);
}

function house(x: number, y: number, size: number, tones: string[]): string {
  // The bars cross in the middle of the window: 15 is half its width, and y 82 is half its height
  // below 62.
  const lit = (left: number) =>
    box(left, 62, 30, 40, 8, `fill="${WINDOW_LIGHT}"`) +
    line(`M${left + 15} 62v40M${left} 82h30`, tones[1], 3);
  // The roof comes after the wall and the windows, so that its eaves overhang them. The windows
  // start at -64, -15 and 34, which is symmetric around x 0. The seven ribs fan out from the
  // ridge: the first runs from x -51 to -87.
  const body =
    box(-92, 30, 184, 260, 0, `fill="${tones[1]}"`) +
    blur(box(-70, 58, 140, 50, 10, `fill="${WINDOW_LIGHT}" opacity=".4"`), 10) +
    [-64, -15, 34].map(lit).join('') +
    soft(
      path(
        'M-136 14Q-84 14-62-34Q-70-42-76-52Q0-36 76-52Q70-42 62-34Q84 14 136 14Q124 46 96 46H-96Q-124 46-136 14Z',
      ),
      tones,
      { light: '#ffc4d6', shade: '#0d0830' },
    ) +
    faded(
      0.35,
      times(7, i => line(`M${(i - 3) * 17} -34Q${(i - 3) * 19} 10 ${(i - 3) * 29} 40`, '#0d0830', 2.5)),
    );
  return group(body, `translate(${x} ${y}) scale(${size})`);
}

const FAR_ROOFS = ['#8450ad', '#5a3590'];
const NEAR_ROOFS = ['#43308c', '#1f1654'];
/**
 * The far row goes first, and the darker near houses cover parts of it. The far walls end at about
 * y 250 or 276, so the box closes the gap down to 300. The near walls run past the lower edge of
 * the picture.
 */
const roofs = () =>
  box(0, 190, 720, 110, 0, `fill="${FAR_ROOFS[1]}"`) +
  times(5, i => house(20 + i * 170, 70 + (i % 2) * 26, 0.62, FAR_ROOFS)) +
  house(90, 150, 1.05, NEAR_ROOFS) +
  house(640, 138, 1.1, NEAR_ROOFS) +
  house(366, 186, 1, NEAR_ROOFS);

/** Draws an amber lantern. It isn't red, because only the falling packets should be bright red. */
function lantern(x: number, y: number, size: number): string {
  // The lantern hangs down from 0, 0. Therefore `x` and `y` are the point on the string, and
  // scaling keeps it attached there.
  const body =
    glow(0, 52, 84, [
      [WINDOW_LIGHT, 0, 0.55],
      [WINDOW_LIGHT, 1, 0],
    ]) +
    line('M0 0V16M0 88V118', GOLD[2], 4) +
    soft(oval(0, 52, 38, 33), ['#fff3c4', '#ffb347', '#f2802a'], { shade: '#a8430f' }) +
    faded(
      0.4,
      [12, 26].map(r => oval(0, 52, r, 33, 'fill="none" stroke="#b4520a" stroke-width="2"')).join(''),
    ) +
    metal(box(-17, 14, 34, 9, 4) + box(-17, 81, 34, 9, 4) + box(-5, 104, 10, 24, 5), 'gold', 2);
  return group(body, `translate(${x} ${y}) scale(${size})`);
}

/**
 * Returns the y of the string at `x`, so that the lanterns hang exactly on it. The curve's control
 * point is at y 136, twice as far below 12 as the curve itself gets, so the middle is at 12 + 62 =
 * 74. At x 80 the result is about 35. Change this together with the curve in `lanterns`.
 */
const sagAt = (x: number) => 12 + 62 * (1 - ((x - 380) / 380) ** 2);
const lanterns = () =>
  line('M0 12Q380 136 760 12', GOLD[3], 4) +
  times(6, i => lantern(80 + i * 120, sagAt(80 + i * 120), i % 2 ? 0.8 : 0.95));

/**
 * The stick is drawn down to y 128, and the bowl and its rim cover the lower end later. The smoke
 * and the glow meet at the tip, near y 58.
 */
const incense = () =>
  blur(line('M100 52C76 36 128 26 104 8', '#b9a6e6', 7), 2) +
  line('M100 60V128', '#b3372a', 6) +
  glow(100, 58, 14, [
    ['#fff3c4', 0, 1],
    ['#ff7a2a', 0.4, 0.9],
    ['#ff7a2a', 1, 0],
  ]) +
  metal(box(56, 166, 18, 32, 8) + box(126, 166, 18, 32, 8), 'gold') +
  line('M44 136C14 136 16 104 38 108M156 136C186 136 184 104 162 108', GOLD[2], 9) +
  toned(path('M40 122H160C172 204 28 204 40 122Z'), PALETTE.jade, { depth: 12 }) +
  metal(box(32, 112, 136, 16, 8) + oval(100, 154, 13), 'gold');

/**
 * The countdown pictures get their names from the signs: "rain_3", "rain_2", "rain_1" and
 * "rain_GO".
 */
export const pastimes: Picture[] = [
  atScale(2.2, whole('rain-packet', 132, 168, rainPacket)),
  ...['3', '2', '1', 'GO'].map(words =>
    atScale(
      1,
      whole(`rain_${words}`, 400, 320, () => fatSigns(words), 0),
    ),
  ),
  atScale(0.5, whole('rain-night', 720, 1600, night, 0)),
  atScale(1, whole('rain-roofs', 720, 300, roofs, 0)),
  atScale(1, whole('rain-lanterns', 760, 220, lanterns, 0)),
  whole('treasure-box', 260, 260, side => chest(0, 0, side, 'gold')),
  whole('incense', 200, 200, incense),
];
