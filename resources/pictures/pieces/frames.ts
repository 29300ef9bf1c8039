// Windows and fields. Their colours change only between the corners, which are CORNER_PX high. Therefore they can be cut into
// nine parts and stretched without a visible seam.
import { PALETTE, PAPER, type Tones } from '../kit/palette.ts';
import { box, gradientBetween, group, path, type Stop, shadow, soft, toned } from '../kit/soft.ts';

/** Size of the corners, which aren't stretched. */
export const CORNER_PX = { frame: 66, plain: 42, well: 40, paper: 34, card: 44 };
function uprightGradient(stops: readonly Stop[], y: number, h: number, edge: number, foot = edge) {
  const most = h / 2 - 1;
  return gradientBetween(stops, y + Math.min(edge, most), y + h - Math.min(foot, most));
}

/** Draws a window with a gold rim and warm paper. */
export const frame = (x: number, y: number, w: number, h: number) =>
  shadow(
    soft(box(x, y, w, h, 44), uprightGradient(['#ffe596', '#ffc24a', '#f29a35'], y, h, CORNER_PX.frame), {
      depth: 9,
      shade: '#a8430f',
      shadeAlpha: 0.6,
      lightAlpha: 0.9,
    }),
    { down: 10, spread: 12, alpha: 0.45 },
  ) +
  soft(box(x + 13, y + 13, w - 26, h - 26, 33), uprightGradient(PAPER, y, h, CORNER_PX.frame), {
    depth: 9,
    shade: '#d9822b',
    shadeAlpha: 0.32,
    lightAlpha: 1,
  });
/** Draws a pale frame for hints. */
export const plain = (x: number, y: number, w: number, h: number) =>
  shadow(
    soft(box(x, y, w, h, 28), uprightGradient(['#ffffff', '#efeaff'], y, h, CORNER_PX.plain), {
      depth: 7,
      shade: '#8f7fe0',
      shadeAlpha: 0.35,
    }),
    { down: 5, spread: 6, alpha: 0.25 },
  );
const SUNKEN = ['#f6dfb4', '#fbebcb'];
const sunken = (depth: number) =>
  ({ depth, shade: '#b5742c', shadeAlpha: 0.35, lightAlpha: 0.9, from: [0, 1] }) as const;
/** Draws a sunken field in the paper of a window, for lists and groups. */
export const well = (x: number, y: number, w: number, h: number) =>
  soft(box(x, y, w, h, 26), uprightGradient(SUNKEN, y, h, CORNER_PX.well), sunken(6));
/** Draws the sunken pill behind a row of tabs. Its details scale with the height. */
export const groove = (x: number, y: number, w: number, h: number) =>
  soft(box(x, y, w, h, h / 2), SUNKEN, sunken(h * 0.09));

export type RowState = 'plain' | 'ready' | 'chosen' | 'done';
const RIMS: Partial<Record<RowState, Tones>> = {
  ready: ['#8ff0d2', '#2fc4a0'],
  chosen: ['#ffe07a', '#ff9a1f'],
};
/**
 * Draws the background of a row or card. `look` adds a jade rim ('ready') or a gold rim ('chosen'), or makes it look sunken
 * ('done'). The lowest `foot` px have no gradient.
 */
export function paper(
  x: number,
  y: number,
  w: number,
  h: number,
  look: RowState = 'plain',
  foot = CORNER_PX.paper,
) {
  const fill = (stops: Tones) => uprightGradient(stops, y, h, CORNER_PX.paper, foot);
  if (look === 'done')
    return soft(box(x, y, w, h, 22), fill(['#f6e8cd', '#f3dfba']), {
      depth: 4,
      shade: '#b5742c',
      shadeAlpha: 0.25,
      lightAlpha: 0.5,
    });
  const rim = RIMS[look];
  const inset = rim ? 4 : 0;
  const sheet = box(x + inset, y + inset, w - inset * 2, h - inset * 2, 22 - inset);
  const body = soft(sheet, fill(['#ffffff', '#fff6e2']), {
    depth: 5,
    shade: '#d99a4a',
    shadeAlpha: 0.3,
    lightAlpha: 1,
  });
  const around = rim ? soft(box(x, y, w, h, 22), fill(rim), { depth: 4 }) : '';
  return shadow(around + body, { down: 4, spread: 4, colour: '#8a4a12', alpha: 0.2 });
}
const STRIPS = {
  gold: ['#fff3c4', '#ffe08f'],
  silver: ['#f6f6ff', '#dcdcf2'],
  bronze: ['#ffeedd', '#f8cfa8'],
  odd: ['#fffaf0', '#fff4e0'],
  even: ['#fdeccb', '#fbe7c0'],
};
export type StripKind = keyof typeof STRIPS;
/** Draws a flat background for rows that stand close together. Its details scale with the height. */
export const strip = (x: number, y: number, w: number, h: number, kind: StripKind) =>
  soft(box(x, y, w, h, h * 0.29), STRIPS[kind], {
    depth: h * 0.065,
    shade: '#c98b45',
    shadeAlpha: 0.28,
    lightAlpha: 0.9,
  });

const ribbonTail = (side: -1 | 1, half: number, [, , deep, edge]: Tones) => {
  const [inner, notch, end] = [half - 22, half + 30, half + 54].map(x => side * x);
  const d = `M${inner} 22 L${end} 22 L${notch} 57 L${end} 92 L${inner} 92Z`;
  return soft(path(d), [deep, edge], { depth: 6, shade: edge, shadeAlpha: 0.6, lightAlpha: 0.3 });
};
/** Draws the middle part of a ribbon, 84 px high, around x 0. Only its ends are bent, so that the middle can be stretched. */
function ribbonBand(half: number, tones: Tones) {
  const flat = half - 96;
  const d =
    `M${-half} 13 C${34 - half} 5 ${64 - half} 0 ${-flat} 0 L${flat} 0 ` +
    `C${half - 64} 0 ${half - 34} 5 ${half} 13 L${half} 84 ` +
    `C${half - 34} 76 ${half - 64} 71 ${flat} 71 L${-flat} 71 ` +
    `C${64 - half} 71 ${34 - half} 76 ${-half} 84Z`;
  return toned(path(d), tones, { depth: 9, shadeAlpha: 0.55, lightAlpha: 0.8 });
}
export const RIBBON_TAIL = 54;
/** Draws a ribbon. `w` is its width without the tails. At a height of 84 px, each tail is RIBBON_TAIL px wide. */
export function ribbonBody(cx: number, y: number, w: number, h: number) {
  const size = h / 84;
  const half = w / 2 / size;
  const tones = PALETTE.red;
  const tails = shadow(ribbonTail(-1, half, tones) + ribbonTail(1, half, tones), { down: 4, spread: 4 });
  const band = shadow(ribbonBand(half, tones), { down: 5, spread: 4 });
  return group(tails + band, `translate(${cx} ${y}) scale(${size})`);
}
/**
 * Draws the triangle of a speech bubble. It covers the bubble's rim, so it fits anywhere along the edge. `up` is 1 if it points
 * up, and -1 if it points down.
 */
function pointer(x: number, y: number, width: number, up: 1 | -1, rim: string, inside: string) {
  const half = width / 2;
  const foot = y + up * 4;
  const angle = (inset: number, colour: string) => {
    const tip = y - up * (half * 0.8 - inset * 1.5);
    return path(
      `M${x - half + inset} ${foot} L${x} ${tip} L${x + half - inset} ${foot}Z`,
      `fill="${colour}"`,
    );
  };
  return angle(0, rim) + angle(3, inside);
}
const BUBBLES = {
  met: { rim: ['#8fe8cd', '#4fcfae'], inside: ['#f7fffb', '#e2fbf1'] },
  open: { rim: ['#ffc2ae', '#ff9d8a'], inside: ['#fffaf6', '#ffeee4'] },
};
export type BubbleKind = keyof typeof BUBBLES;
export function bubbleBody(x: number, y: number, w: number, h: number, kind: BubbleKind) {
  const { rim, inside } = BUBBLES[kind];
  const fill = (stops: Tones) => uprightGradient(stops, y, h, CORNER_PX.paper);
  const around = soft(box(x, y, w, h, 24), fill(rim), { depth: 3, shadeAlpha: 0.2 });
  const sheet = box(x + 3, y + 3, w - 6, h - 6, 21);
  return (
    shadow(around, { down: 4, colour: '#8a4a12', alpha: 0.22 }) +
    soft(sheet, fill(inside), { depth: 4, shade: rim[1], shadeAlpha: 0.3 })
  );
}
export const bubblePointer = (x: number, y: number, kind: BubbleKind) =>
  pointer(x, y, 48, 1, BUBBLES[kind].rim[0], BUBBLES[kind].inside[0]);
export const speechBody = (x: number, y: number, w: number, h = 36) =>
  shadow(soft(box(x, y, w, h, 15), ['#ffffff', '#ffefd2'], { depth: 3, shade: '#d99a4a' }), {
    down: 3,
    spread: 3,
  });
export const speechPointer = (x: number, y: number) => pointer(x, y, 18, -1, '#ffefd2', '#ffefd2');
/** Draws the faint outline of a cloud, as an ornament on red. */
export const swirl = (x: number, y: number, size: number) =>
  group(
    path(
      'M-60 20 H50 C74 20 78 -10 54 -14 C52 -38 16 -42 8 -20 C-4 -34 -28 -24 -22 -4 C-16 10 4 4 0 -6 M54 -14 C40 -14 36 2 48 6',
      'fill="none" stroke="#fff" stroke-width="5" stroke-linecap="round" opacity=".16"',
    ),
    `translate(${x} ${y}) scale(${size})`,
  );
/** Draws a red ticket with a notch on both sides and faint clouds at the right end. Its details scale with the height. */
export function ticket(x: number, y: number, w: number, h: number) {
  const unit = h / 176;
  const round = 30 * unit;
  const notch = 14 * unit;
  const side = (up: number) => `a${notch} ${notch} 0 0 0 0 ${up * 2 * notch}`;
  const d =
    `M${x + round} ${y} H${x + w - round} q${round} 0 ${round} ${round} V${y + h / 2 - notch} ${side(1)} ` +
    `V${y + h - round} q0 ${round} ${-round} ${round} H${x + round} q${-round} 0 ${-round} ${-round} ` +
    `V${y + h / 2 + notch} ${side(-1)} V${y + round} q0 ${-round} ${round} ${-round}Z`;
  const tones = ['#ff8d7a', '#ec3348', '#cf1d42'];
  const body = soft(path(d), tones, {
    depth: 10 * unit,
    shade: PALETTE.red[3],
    shadeAlpha: 0.5,
    lightAlpha: 0.7,
  });
  return (
    shadow(body, { colour: PALETTE.red[3], down: 6 * unit, spread: 6 * unit }) +
    swirl(x + w - 137 * unit, y + h * 0.78, unit) +
    swirl(x + w - 262 * unit, y + h * 0.28, 0.7 * unit)
  );
}
