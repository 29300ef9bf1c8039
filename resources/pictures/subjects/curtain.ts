// The clouds that cover the stage while the scene changes.
import { seededRandom } from '../../landscapes/noise.ts';
import { box, oval, shadow, soft } from '../kit/soft.ts';
import { atScale, type Picture, whole } from '../picture.ts';
import { curls } from '../pieces/masonry.ts';

const BILLOW = { depth: 30, shade: '#8a7de0', shadeAlpha: 0.42, lightAlpha: 1 };
const SHADES = [
  ['#ffffff', '#ddd6fb'],
  ['#fffaf4', '#f0d9f2'],
  ['#ffffff', '#d2dcfb'],
];

/** Draws a long cloud that comes from beyond the left edge. Its round end is at the x `right`. */
function billow(right: number, y: number, row: number) {
  const next = seededRandom(row * 7919 + 13);
  let puffs = box(-80, y - 50, right - 20, 190, 90) + oval(right - 84, y + 44, 84);
  for (let x = right - 190; x > -120; x -= 120 + next() * 50) puffs += oval(x, y - 20, 84 + next() * 40);
  const body = shadow(soft(puffs, SHADES[row % SHADES.length], BILLOW), {
    down: -4,
    spread: 12,
    colour: '#6a5ac8',
    alpha: 0.22,
  });
  return body + curls(right - 230, y + 10, 2, '#cdc2f5', 3);
}

const ROW_OFFSETS = [-70, -10, -90, 0, -60, -20, -100, -10, -70];
const bank = (width: number) =>
  box(0, 0, width - 240, 1600, 0, 'fill="#ebe6fc"') +
  ROW_OFFSETS.map((reach, row) => billow(width - 24 + reach, 30 + row * 192, row)).join('');
const foot = (width: number) => billow(width - 90, 170, 10) + billow(width - 24, 320, 12);

export const curtain: Picture[] = [
  atScale(0.5, whole('curtain-bank', 860, 1600, bank, 0)),
  atScale(0.5, whole('curtain-foot', 1060, 400, foot, 0)),
];
