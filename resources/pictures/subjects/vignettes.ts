// Figures and views for windows about money and messages.

import { CLOTH } from '../../figures/cloth.ts';
import { COMPANIONS } from '../../figures/companions.ts';
import { blossoms, GEM, GOLD } from '../../figures/crown.ts';
import { bunRibbons } from '../../figures/features.ts';
import type { Person } from '../../figures/person.ts';
import { cloud } from '../../figures/seat.ts';
import { figure, SHEET } from '../../figures/skeleton.ts';
import { heroAt } from '../../figures/stages.ts';
import { bird } from '../../landscapes/props.ts';
import { type Point, points } from '../kit/bands.ts';
import { PALETTE, PAPER } from '../kit/palette.ts';
import { box, clipped, group, linearGradient, oval, path, shadow, soft, toned } from '../kit/soft.ts';
import { atScale, type Picture, whole } from '../picture.ts';
import { auspiciousCloud } from '../pieces/festive.ts';
import { figureHolding } from '../pieces/holding.ts';
import { roundStroke, times } from '../pieces/lacquer.ts';
import { clippedToOpening } from '../pieces/opening.ts';
import { bowl, packet } from '../pieces/things.ts';
import { ingot, metal } from '../pieces/treasures.ts';
import { EVENING, MORNING, type Scenery, view } from '../pieces/views.ts';

const held = (art: string) => shadow(art, { down: 4, spread: 4, colour: PALETTE.red[3], alpha: 0.45 });

/** Draws the girl who brings money. Her robe is pale, because she often appears in front of red. */
function attendant() {
  const who: Person = {
    sex: 'woman',
    cut: 'twinBuns',
    hair: 'black',
    eyes: 'round',
    iris: 'amber',
    mouth: 'laugh',
    mark: 'dot',
    robe: CLOTH.cream,
    trim: CLOTH.ruby,
    inner: CLOTH.white,
    belt: CLOTH.ruby,
    gem: GEM.green,
    crown: bunRibbons() + blossoms(GOLD, '-56 -80 14, 56 -80 14'),
    sash: ['#c9fbe8', '#4fd0ab', '#109a83'],
    seat: cloud(['#fffaf0', '#f5c47f']),
    tint: '#ffecaa',
  };
  const fan = packet(130, 296, 116, -30) + packet(234, 296, 116, 30) + held(packet(170, 266, 140));
  return figureHolding(who, held(fan)) + held(ingot(52, 404, 92) + ingot(336, 404, 92));
}

/** Draws the old star god with an unrolled decree from heaven. */
function herald() {
  const column = (index: number) =>
    path(`M${160 + index * 32} 340 v${index % 2 ? 30 : 46}`, roundStroke('#c98a4a', 7));
  const roller = (x: number) =>
    metal(box(x - 7, 298, 14, 130, 7), 'gold', 3) +
    toned(box(x - 14, 312, 28, 102, 9), PALETTE.red, { depth: 5 });
  const decree =
    soft(box(124, 320, 232, 86), PAPER, { depth: 6, shade: '#d9822b' }) +
    times(5, column) +
    box(308, 366, 22, 22, 5, `fill="${PALETTE.red[1]}"`) +
    roller(124) +
    roller(356);
  return figureHolding({ ...COMPANIONS.taibaijinxing, robe: CLOTH.sky }, held(decree));
}

/** Draws the hero in meditation with a full bowl of coins. */
const keeper = () =>
  figure({ ...heroAt(9), pose: 'lap', eyes: 'closed', aura: undefined }) + bowl(140, 362, 200);

/** Draws the night sky before dawn, for money that the player gets tomorrow. */
function tomorrow(width: number, height: number) {
  const star = (x: number, y: number, size: number) => oval(x, y, size, size, 'fill="#fff" opacity=".8"');
  const stars = times(26, i =>
    star(24 + ((i * 137) % (width - 48)), 16 + ((i * i * 29) % 110), 1.2 + (i % 3) * 0.6),
  );
  const crescent = path('M0 -26 A26 26 0 1 0 24 10 A21 21 0 0 1 0 -26Z', 'fill="#fff3c4"');
  return view(EVENING, width, height) + stars + group(crescent, `translate(${width - 62} 52)`);
}

const BAND: Scenery = {
  ...MORNING,
  peaks: ['#a9dcdc', '#eef7f0'],
  near: width => bird(width - 84, 34, 0.7) + bird(width - 46, 54, 0.5),
};
/** Draws the upper part of a view as a low strip. A view of this height would be half ground. */
const band = (width: number, height: number) =>
  clippedToOpening(width, height, view(BAND, width, height + 66));

/** A far and a near row of peaks, as 'x top half-width'. */
const HILLS = [
  '60 40 90, 210 110 80, 440 90 84, 580 20 96',
  '-10 130 90, 130 170 90, 340 186 110, 520 150 80, 650 120 80',
];

/** Draws pale mountains in the colour of the paper. They fill the part of a field that has no rows. */
function hills(width: number, height: number) {
  const wash = linearGradient([
    ['#d9a860', 0, 0.42],
    ['#d9a860', 0.9, 0],
  ]);
  const peak = ([x, top, half]: Point) =>
    path(
      `M${x - half} ${height} C${x - half * 0.6} ${top - 60} ${x + half * 0.5} ${top - 60} ${x + half} ${height}Z`,
      `fill="${wash.fill}"`,
    );
  const peaks = HILLS.flatMap(row => points(row).map(peak)).join('');
  const sky = oval(330, 70, 34, 34, 'fill="#fff" opacity=".55"') + bird(262, 96, 0.9) + bird(300, 124, 0.6);
  return wash.def + clipped(box(0, -40, width, height + 40, 30), sky + peaks);
}

const person = (name: string, scale: number, draw: () => string) =>
  atScale(scale, whole(name, SHEET.width, SHEET.height, draw, 6));

export const vignettes: Picture[] = [
  person('attendant', 0.9, attendant),
  person('herald', 0.75, herald),
  person('keeper', 0.75, keeper),
  atScale(0.9, whole('view-band', 624, 156, band, 2)),
  atScale(0.6, whole('well-hills', 636, 280, hills, 2)),
  atScale(0.9, whole('view-tomorrow', 624, 300, tomorrow, 2)),
  atScale(
    1.2,
    whole('gold-cloud', 220, 104, () =>
      auspiciousCloud(98, 60, 230, ['#ffffff', '#fff0d6', '#ffc98f', '#d9822b']),
    ),
  ),
];
