// Emblems: objects that hover beside a companion and show who it is. Each is drawn around 0 0 and at most 160 px wide.
import { bothSides, points, pointsOnSide, taperedBand } from '../pictures/kit/bands.ts';
import type { Tones } from '../pictures/kit/palette.ts';
import { box, glow, group, oval, path, soft } from '../pictures/kit/soft.ts';
import { blossoms, GEM, GOLD, gem, gold } from './crown.ts';
import { sword } from './seat.ts';

const STEEL = ['#ffffff', '#c9d6f0', '#7f93c4'];
const WOOD = ['#d9a06a', '#8f5a34'];
const GREEN = ['#b5f09a', '#2fa574'];
const RED = ['#ff8a78', '#d9284a'];

const line = (d: string, colour: string, width: number) =>
  path(d, `fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round"`);
const band = (way: string, widths: number[], tones: Tones) =>
  soft(path(taperedBand(way, widths)), tones, { depth: 4 });
/** Draws a long shaft that leans outwards. `head` is the tool or weapon at its upper end, drawn upwards from 0 0. */
const pole = (tones: Tones, head: string) =>
  group(soft(box(-7, -4, 14, 250, 7), tones, { depth: 4 }) + head, 'rotate(-5) translate(0 -120)');
/** Lifts a small object to shoulder height and draws a glow behind it. */
const hovering = (thing: string) =>
  group(
    glow(0, 0, 78, [
      ['#fff', 0.3, 0.8],
      ['#fff3c4', 1, 0],
    ]) + thing,
    'translate(0 -66)',
  );

export const cudgel = () => pole(RED, gold(box(-11, -56, 22, 64, 9)) + gold(box(-11, 196, 22, 52, 9)));
export const rake = () =>
  pole(
    WOOD,
    soft(
      [-42, -21, 0, 21, 42].map(x => path(`M${x - 7} -6 L${x} -52 L${x + 7} -6Z`)).join('') +
        box(-52, -12, 104, 18, 8),
      STEEL,
      { depth: 4 },
    ),
  );
export const moonSpade = () =>
  pole(WOOD, band('-42 -62, -32 -18, 0 -2, 32 -18, 42 -62', [1, 18, 24, 18, 1], STEEL));
export const trident = (metal: Tones = STEEL) =>
  pole(
    ['#6c6f9c', '#34365e'],
    bothSides(side =>
      soft(path(taperedBand(pointsOnSide('0 0, 28 -16, 32 -66', side), [12, 15, 1])), metal, { depth: 3 }),
    ) +
      band('0 4, 0 -46, 0 -96', [12, 22, 1], metal) +
      gem(0, 2, 8, GEM.blue),
  );
export const monkStaff = () =>
  pole(
    GOLD,
    line('M0 0 C-56 -20 -36 -76 0 -70 C36 -76 56 -20 0 0 L0 -84', GOLD[1], 8) +
      bothSides(side => oval(side * 34, -12, 11, 14, `fill="none" stroke="${GOLD[2]}" stroke-width="5"`)) +
      gem(0, -88, 7, GEM.red),
  );
export const axe = () =>
  pole(
    WOOD,
    soft(path('M4 -34 L-26 -40 L-40 -66 C-70 -36 -70 14 -40 42 L-26 16 L4 10Z'), STEEL, { depth: 6 }) +
      gold(box(-11, -48, 22, 66, 9)),
  );
export const mace = () =>
  pole(
    WOOD,
    soft([-64, -40, -16].map(y => path(`M-38 ${y} L0 ${y - 14} L38 ${y} L0 ${y + 14}Z`)).join(''), STEEL, {
      depth: 2,
    }) + gold(oval(0, -40, 24, 48), 7),
  );
export const whisk = () =>
  pole(
    WOOD,
    band('0 0, -22 -26, -44 20, -38 80, -50 130', [10, 24, 34, 28, 1], ['#ffffff', '#d5d3f2']) +
      gem(0, 0, 8, GEM.green),
  );
export const flyingSword = (tones?: Tones) =>
  group(sword(120, tones), 'translate(0 10) rotate(-8) scale(1.7)');

export const willowVase = () =>
  hovering(
    ['0 -30, -6 -76, -40 -82, -52 -44', '0 -30, 8 -70, 34 -76, 42 -50']
      .map(way => band(way, [3, 5, 12, 1], GREEN))
      .join('') +
      soft(
        path('M-15 -38 L15 -38 C4 -14 34 0 30 28 C28 56 -28 56 -30 28 C-34 0 -4 -14 -15 -38Z'),
        ['#ffffff', '#bfe6e0'],
        { depth: 7 },
      ),
  );
const gourd = (tones: Tones) =>
  soft(box(-7, -62, 14, 22, 4), WOOD, { depth: 3 }) +
  soft(oval(0, -24, 25) + oval(0, 26, 39), tones, { depth: 9, lightAlpha: 0.9 }) +
  band('-20 -6, 0 -3, 22 -6, 42 6, 48 34', [7, 8, 8, 9, 1], RED);
export const elixirGourd = () => hovering(gourd(['#e0c4ff', '#8f5fe6']));
export const palmFan = () =>
  group(
    soft(path('M0 20 C-74 0 -70 -120 -22 -150 L0 -138 L22 -150 C70 -120 74 0 0 20Z'), GREEN, {
      depth: 10,
      shade: '#0b5a55',
    }) +
      line('M0 -10 L-40 -50 M0 -10 L40 -50 M0 -54 L-36 -100 M0 -54 L36 -100', '#e9ffd0', 3) +
      band('0 -130, 0 0, 0 84', [2, 9, 12], GOLD),
    'translate(0 -50) rotate(-8)',
  );
export const roundFan = (tones: Tones) =>
  hovering(
    gold(box(-4, 30, 8, 66, 4)) +
      gold(oval(0, -8, 50)) +
      soft(oval(0, -8, 44), tones, { depth: 8 }) +
      blossoms(['#ffffff', '#ffe6ef'], '-10 -18 20, 18 8 13'),
  );
export const lute = () =>
  group(
    soft(
      path('M-9 -120 L9 -120 C10 -50 50 -20 48 30 C46 78 -46 78 -48 30 C-50 -20 -10 -50 -9 -120Z'),
      ['#ffe9b8', '#e0a05a'],
      { depth: 9, shade: '#7a3a10' },
    ) +
      soft(
        box(-26, -122, 52, 7, 3) + box(-26, -106, 52, 7, 3) + oval(0, -130, 13, 16) + box(-20, 36, 40, 9, 4),
        WOOD,
        { depth: 2 },
      ) +
      line('M-4 -112 L-11 38 M0 -112 L0 38 M4 -112 L11 38', '#fffdf2', 1.8),
    'translate(0 -50) rotate(-10)',
  );
export const pagoda = () =>
  hovering(
    points('44 46, 12 38, -18 30')
      .map(
        ([y, w]) =>
          soft(box(-w * 0.6, y - 6, w * 1.2, 26, 3), RED, { depth: 3 }) +
          gold(
            path(
              `M${-w} ${y - 6} Q${-w / 2} ${y - 4} 0 ${y - 26} Q${w / 2} ${y - 4} ${w} ${y - 6} Q0 ${y + 10} ${-w} ${y - 6}Z`,
            ),
          ),
      )
      .join('') + gem(0, -50, 6, GEM.blue),
  );
export const goldRing = () =>
  hovering(
    gold(
      path('M-50 0 A50 50 0 1 0 50 0 A50 50 0 1 0 -50 0Z M-37 0 A37 37 0 1 1 37 0 A37 37 0 1 1 -37 0Z'),
      4,
    ) + gem(0, -44, 8, GEM.red),
  );
export const peach = () =>
  hovering(
    soft(
      path('M4 -46 C20 -28 46 -18 44 12 C42 44 -42 44 -44 12 C-46 -20 -14 -26 4 -46Z'),
      ['#ff8fa8', '#ffd9c4', '#fff3d9'],
      { depth: 9, shade: '#d9506e' },
    ) +
      bothSides(side =>
        soft(path(taperedBand(pointsOnSide('0 36, 26 44, 54 32', side), [3, 22, 1])), GREEN, { depth: 4 }),
      ),
  );
export const pearl = (tones: Tones) =>
  hovering(soft(oval(0, 0, 32), tones, { depth: 12, lightAlpha: 1 }) + oval(11, -13, 8, 6, 'fill="#fff"'));
export const spiritFlame = (tones: Tones) =>
  hovering(
    soft(
      path('M8 -62 C0 -30 38 -18 36 14 C34 52 -36 52 -36 12 C-36 -6 -26 -14 -22 -28 C-12 -18 -18 -46 8 -62Z'),
      tones,
      { depth: 8 },
    ) + oval(0, 20, 15, 18, 'fill="#fff" opacity=".85"'),
  );
export const star = () =>
  hovering(gold(path('M0 -54 L15 -19 L52 -16 L24 9 L32 46 L0 26 L-32 46 L-24 9 L-52 -16 L-15 -19Z'), 8));
export const carrot = () =>
  hovering(
    ['0 -24, -14 -50, -26 -62', '0 -24, 2 -52, 0 -74', '0 -24, 16 -48, 28 -60']
      .map(way => band(way, [5, 15, 2], GREEN))
      .join('') +
      soft(
        path('M-22 -18 C-20 -38 20 -38 22 -18 C22 10 10 44 0 62 C-10 44 -22 10 -22 -18Z'),
        ['#ffc47a', '#f5782a'],
        { depth: 7 },
      ),
  );
export function web() {
  const corner = (i: number, r: number) =>
    `${Math.sin((i * Math.PI) / 4) * r} ${Math.cos((i * Math.PI) / 4) * r}`;
  const threads = Array.from(
    { length: 8 },
    (_, i) =>
      `M0 0 L${corner(i, 68)}${[24, 42, 60].map(r => `M${corner(i, r)} Q${corner(i + 0.5, r * 0.8)} ${corner(i + 1, r)}`).join('')}`,
  );
  return hovering(line(threads.join(''), '#8f5fe6', 3.5) + gem(0, 0, 9, GEM.pink));
}
