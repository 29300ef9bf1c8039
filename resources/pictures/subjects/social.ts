// The share sheet and the bargain's red packet.
import { icon } from '../kit/icons.ts';
import { title } from '../kit/letters.ts';
import { type Colour, PALETTE } from '../kit/palette.ts';
import { box, clipped, group, oval, path, shadow, soft } from '../kit/soft.ts';
import { atScale, type Picture, whole } from '../picture.ts';
import { swirl } from '../pieces/frames.ts';
import { metal } from '../pieces/treasures.ts';

const TARGETS: [name: string, colour: Colour, sign: string][] = [
  ['chat', 'jade', 'speech-balloon'],
  ['circle', 'red', 'camera'],
  ['qq', 'blue', 'love-letter'],
  ['zone', 'violet', 'glowing-star'],
];

const target = (colour: Colour, sign: string) =>
  shadow(soft(oval(52, 52, 52), PALETTE[colour].slice(0, 3), { depth: 9, shade: PALETTE[colour][3] }), {
    down: 4,
    spread: 4,
  }) + shadow(icon(sign, 19, 18, 66), { down: 2, spread: 2, colour: PALETTE[colour][3] });

const LACQUER = { depth: 20, shade: PALETTE.red[3], shadeAlpha: 0.5, lightAlpha: 0.6 };
const GOLD_LINE = 'fill="none" stroke="#ffd66b" stroke-width="7"';

function pocket(w: number, h: number) {
  const clouds = swirl(84, h - 172, 0.9);
  return (
    soft(box(0, 0, w, h, 44), ['#b5123a', '#f0323f', '#c9163c'], LACQUER) +
    box(16, 16, w - 32, h - 32, 30, 'fill="none" stroke="#ffd66b" stroke-width="3" opacity=".55"') +
    clouds +
    group(clouds, `translate(${w} 0) scale(-1 1)`)
  );
}

function lid(w: number) {
  const hem = `M0 262 C110 346 ${w - 110} 346 ${w} 262`;
  const shape = path(`${hem} V44 Q${w} 0 ${w - 44} 0 H44 Q0 0 0 44Z`);
  const seal = metal(oval(w / 2, 306, 54), 'gold', 8);
  return (
    shadow(soft(shape, ['#ff9383', '#f4434a'], { ...LACQUER, shadeAlpha: 0.25 }), {
      colour: PALETTE.red[3],
      alpha: 0.5,
    }) +
    clipped(shape, path(hem, `${GOLD_LINE} transform="translate(0 -8)"`)) +
    shadow(seal, { down: 4, colour: PALETTE.red[3], alpha: 0.5 }) +
    title('砍', w / 2, 328, 62, { edgeWidth: 0, fill: ['#b3372a'], bold: 2 })
  );
}

export const social: Picture[] = [
  ...TARGETS.map(([name, colour, sign]) => whole(`share-${name}`, 104, 104, () => target(colour, sign), 14)),
  atScale(1, whole('bargain-pocket', 500, 600, pocket, 4)),
  atScale(1, whole('bargain-lid', 500, 360, lid, 20)),
];
