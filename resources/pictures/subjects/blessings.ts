// The five gods of blessing. Each also has a pale picture, for players who don't have that blessing yet.

import { rays, ring } from '../../figures/aura.ts';
import { CLOTH } from '../../figures/cloth.ts';
import { blossoms, circlet, GEM, GOLD, gem, gold, petals, scholarCap } from '../../figures/crown.ts';
import { HAIR, moustache, shortBeard } from '../../figures/hair.ts';
import type { Person } from '../../figures/person.ts';
import { cloud, lotus } from '../../figures/seat.ts';
import { figure, SHEET } from '../../figures/skeleton.ts';
import { bothSides, points } from '../kit/bands.ts';
import { PALETTE, type Tones } from '../kit/palette.ts';
import { box, faded, greyed, group, oval, path, radialGradient, shadow, soft, toned } from '../kit/soft.ts';
import { atScale, type Picture, whole } from '../picture.ts';
import { auspiciousCloud, cloudBank, lantern, petalRing } from '../pieces/festive.ts';
import { figureHolding } from '../pieces/holding.ts';
import { portrait } from '../pieces/portraits.ts';
import { packet } from '../pieces/things.ts';
import { ingot, metal } from '../pieces/treasures.ts';
import { label } from '../pieces/words.ts';

interface God {
  sign: string;
  tones: Tones;
  looks: () => Omit<Person, 'robe' | 'trim' | 'inner' | 'tint'>;
}
const GODS: Record<string, God> = {
  chassis: {
    sign: '寿',
    tones: PALETTE.jade,
    looks: () => ({
      sex: 'man',
      cut: 'thin',
      hair: 'grey',
      age: 'old',
      eyes: 'smiling',
      brows: 'kind',
      browColour: '#c4c4d0',
      crown: shortBeard(HAIR.grey) + moustache(HAIR.grey),
    }),
  },
  engine: {
    sign: '福',
    tones: PALETTE.red,
    looks: () => ({
      sex: 'man',
      cut: 'crop',
      hair: 'black',
      eyes: 'smiling',
      mouth: 'laugh',
      crown: scholarCap(PALETTE.red.slice(0, 3)),
    }),
  },
  body: {
    sign: '财',
    tones: PALETTE.gold,
    looks: () => ({
      sex: 'man',
      cut: 'highTail',
      hair: 'black',
      eyes: 'steady',
      crown: petals(GOLD, GEM.red) + circlet(GOLD) + shortBeard(HAIR.black) + moustache(HAIR.black),
    }),
  },
  tyre: {
    sign: '喜',
    tones: ['#ffc0dc', '#f57fb2', '#d9508f', '#8f2458'],
    looks: () => ({
      sex: 'woman',
      cut: 'twinBuns',
      hair: 'black',
      eyes: 'smiling',
      mouth: 'laugh',
      crown: blossoms(['#ffb09a', '#e83f52'], '-62 -74 19, 62 -74 19'),
    }),
  },
  gear: {
    sign: '禄',
    tones: PALETTE.blue,
    looks: () => ({
      sex: 'man',
      cut: 'crop',
      hair: 'ink',
      eyes: 'phoenix',
      crown: scholarCap(PALETTE.blue.slice(1)) + moustache(HAIR.ink),
    }),
  },
};

/** Draws the god's character on a disc with a gold rim, around 0 0. */
const signOf = ({ sign, tones }: God) =>
  shadow(metal(oval(0, 0, 22), 'gold', 2) + soft(oval(0, 0, 19), tones.slice(1, 3), { depth: 4 }), {
    down: 1,
    spread: 1.5,
  }) + label(sign, 0, 9, 27, tones[3]);

function medallion(god: God) {
  const { tones, looks } = god;
  const who = { ...looks(), robe: tones.slice(0, 3), trim: CLOTH.gold, inner: CLOTH.white, tint: tones[0] };
  return (
    metal(oval(60, 60, 60), 'gold') +
    group(portrait(who, 108, 54), 'translate(6 6)') +
    group(signOf(god), 'translate(98 98)')
  );
}

/** Places of the five characters around the god who unites all blessings. */
const AROUND_GOD = points('52 290, 72 136, 240 34, 408 136, 428 290');

/**
 * Draws the god who unites all five blessings. He sits on a lotus with a gold ingot in his lap, surrounded by the characters of
 * the five gods.
 */
function wholeGod() {
  const who: Person = {
    ...GODS.body.looks(),
    eyes: 'smiling',
    mouth: 'laugh',
    robe: PALETTE.red.slice(0, 3),
    trim: CLOTH.gold,
    inner: CLOTH.white,
    belt: CLOTH.gold,
    mantle: [CLOTH.gold, CLOTH.ruby],
    sash: ['#c9fbe8', '#4fd0ab', '#109a83'],
    stitch: '#fff6d0',
    seat: lotus(['#ff9a1c', '#ffd257', '#fffbe0']),
    aura: ring('#ffd45c') + rays('#ffb92e'),
    tint: '#ffecaa',
  };
  const signs = [GODS.gear, GODS.chassis, GODS.engine, GODS.tyre, GODS.body].map((god, index) =>
    group(signOf(god), `translate(${AROUND_GOD[index].join(' ')}) scale(1.7)`),
  );
  return figure(who) + shadow(ingot(174, 310, 132), { down: 4, colour: PALETTE.red[3] }) + signs.join('');
}

const hatWings = () =>
  bothSides(
    side =>
      gold(box(side * 78 - 30, -112, 60, 9, 4) + oval(side * 118, -108, 27, 20)) +
      gem(side * 118, -108, 8, GEM.red),
  );

/**
 * The god of dividends. He wears violet and an official's hat, so that players don't confuse him with the god of all five
 * blessings.
 */
const treasurer = (): Person => ({
  sex: 'man',
  cut: 'crop',
  hair: 'black',
  eyes: 'smiling',
  brows: 'kind',
  mouth: 'laugh',
  crown: hatWings() + scholarCap(PALETTE.red.slice(0, 3)) + moustache(HAIR.black),
  robe: CLOTH.violet,
  trim: CLOTH.gold,
  inner: CLOTH.white,
  belt: CLOTH.gold,
  mantle: [CLOTH.gold, CLOTH.ruby],
  sash: ['#fff6d0', '#ffd257', '#e08a1c'],
  stitch: '#fff6d0',
  seat: cloud(['#fffaf0', '#f5c47f']),
  aura: ring('#ffd45c'),
  tint: '#ffecaa',
});

/** Packets ('x y size turn') and ingots ('x y size') that lie in a heap on one side of the god. */
const HEAPED_PACKETS = points('196 268 130 16, 248 322 124 38, 284 388 110 62');
const HEAPED_INGOTS = points('186 356 104, 246 414 96, 150 420 104');

function treasurerOnHoard(width: number) {
  const lying = (art: string) => shadow(art, { down: 4, colour: PALETTE.red[3], alpha: 0.45 });
  const heap = (side: number) =>
    HEAPED_PACKETS.map(([x, y, size, turn]) =>
      lying(packet(width / 2 + side * x - size / 2, y, size, side * turn)),
    ).join('');
  const ingots = (side: number) =>
    HEAPED_INGOTS.map(([x, y, size]) => lying(ingot(width / 2 + side * x - size / 2, y, size))).join('');
  const fan = packet(138, 306, 104, -28) + packet(238, 306, 104, 28) + lying(packet(178, 284, 124));
  const god = figureHolding(treasurer(), lying(fan));
  return bothSides(heap) + group(god, `translate(${(width - SHEET.width) / 2} 0)`) + bothSides(ingots);
}

const goldLine = (width: number, alpha = 1) =>
  `fill="none" stroke="#ffd873" stroke-width="${width}" stroke-linejoin="round" opacity="${alpha}"`;
const around = (count: number, art: string) =>
  Array.from({ length: count }, (_, index) => group(art, `rotate(${(index * 360) / count})`)).join('');

/**
 * Draws the red disc behind the five gods. It has a gold rim with a pattern, and a flower whose five petals point at the gods.
 */
function circle(r: number) {
  const lacquer = radialGradient([['#ff7a45', 0.2], ['#d41f43', 0.6], '#7d0d2e']);
  const fret = path(`M-11 ${22 - r} v18 h22 v-18 h-15 v11 h8 v-4`, goldLine(2.5, 0.85));
  const petal = path('M0 -84 C-104 -122 -70 -206 0 -240 C70 -206 104 -122 0 -84Z', `${goldLine(3, 0.7)}`);
  const bud = group(auspiciousCloud(0, 0, 78, PALETTE.gold), `rotate(36) translate(0 ${88 - r})`);
  const art =
    metal(oval(0, 0, r), 'gold', 8) +
    soft(oval(0, 0, r - 12), lacquer, {
      depth: 10,
      shade: PALETTE.red[3],
      shadeAlpha: 0.7,
      lightAlpha: 0.15,
    }) +
    around(50, fret) +
    oval(0, 0, r - 49, r - 49, goldLine(3)) +
    around(5, petal + faded(0.85, bud)) +
    petalRing(10, 96, 160, ['#ffe0ee', '#ff9cc8', '#f2559c', '#a3123c']) +
    group(petalRing(10, 84, 138, ['#ffffff', '#ffe0ee', '#ff9cc8', '#d9508f']), 'rotate(18)');
  return group(art, `translate(${r} ${r})`);
}

const seal = (r: number) =>
  shadow(metal(oval(r, r, r), 'gold', 8), { down: 6, colour: PALETTE.red[3], alpha: 0.6 }) +
  toned(oval(r, r, r - 12), PALETTE.red, { depth: 14, shadeAlpha: 0.6 }) +
  oval(r, r, r - 21, r - 21, `${goldLine(3, 0.8)} stroke-dasharray="1 9" stroke-linecap="round"`);

/** These pictures have their own atlas, because the missions and the wheel show them, too. */
export const gods: Picture[] = [
  atScale(1.3, whole('wufu-god', SHEET.width, SHEET.height, wholeGod, 56)),
  ...Object.entries(GODS).flatMap(([key, god]) => [
    atScale(
      3,
      whole(`wufu_${key}`, 120, 120, () => medallion(god), 6),
    ),
    whole(`wufu_${key}_off`, 120, 120, () => greyed(medallion(god)), 6),
  ]),
];

export const blessings: Picture[] = [
  atScale(1.1, whole('dividend-god', 700, SHEET.height, treasurerOnHoard, 10)),
  whole(
    'dividend-head',
    120,
    120,
    () => metal(oval(60, 60, 60), 'gold') + group(portrait(treasurer(), 108, 54), 'translate(6 6)'),
    6,
  ),
  atScale(
    1.2,
    whole('wufu-circle', 572, 572, size => circle(size / 2), 4),
  ),
  whole('wufu-seal', 200, 200, size => seal(size / 2), 20),
  atScale(1, whole('wufu-clouds', 720, 160, cloudBank)),
  whole('wufu-lantern', 96, 200, () => lantern('福')),
];
