// The spin table and the bargains.
import { BARGAIN_GOALS } from '../../tables/names.ts';
import { points } from '../kit/bands.ts';
import { text } from '../kit/letters.ts';
import { PALETTE } from '../kit/palette.ts';
import { box, shadow, soft } from '../kit/soft.ts';
import { atScale, type Picture, whole } from '../picture.ts';
import { packet } from '../pieces/things.ts';
import { metal } from '../pieces/treasures.ts';
import { type Field, wheelDisc, wheelHub, wheelPointer, wheelRim } from '../pieces/wheel.ts';

const FIELDS: Field[] = ['gold', 'red', 'jade', 'violet', 'rose', 'blue'];

/** 'x y turn' of the packets behind the first one: the higher the goal, the more of them show. */
const BEHIND = points('58 22 18, 2 22 -18, 78 46 36, -18 46 -36');
function bargainGoal(yuan: number, step: number) {
  const behind = BEHIND.slice(0, step + 1).map(([x, y, turn]) => packet(x + 10, y, 120, turn));
  const tag =
    metal(box(28, 136, 144, 56, 28), 'gold') +
    soft(box(33, 141, 134, 46, 23), ['#fffdf6', '#ffeccb'], { depth: 3, shade: '#d9822b' });
  return (
    behind.reverse().join('') +
    shadow(packet(24, 4, 152), { down: 3, spread: 4, colour: PALETTE.red[3] }) +
    shadow(tag, { down: 3, spread: 3 }) +
    text(`${yuan}<tspan font-size="27">元</tspan>`, 100, 178, 40, { fill: '#e0243f' })
  );
}

export const activities: Picture[] = [
  atScale(
    1,
    whole('wheel-rim', 624, 624, () => wheelRim(312, 312, 312), 60),
  ),
  atScale(
    1.2,
    whole('wheel-disc', 540, 540, () => wheelDisc(270, 270, 268, FIELDS), 5),
  ),
  whole('wheel-hub', 106, 106, () => wheelHub(53, 53, 53), 20),
  whole('wheel-pointer', 84, 116, () => wheelPointer(42, 24), 24),
  ...BARGAIN_GOALS.map((yuan, step) => whole(`haggle_${yuan}`, 200, 200, () => bargainGoal(yuan, step))),
];
