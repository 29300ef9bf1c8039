// Pictures of the share menu and of the bargain, and scenes with people for the windows about friends.

import { CLOTH } from '../../figures/cloth.ts';
import { sectLeaders } from '../../figures/people.ts';
import type { Person } from '../../figures/person.ts';
import { cloud, mat } from '../../figures/seat.ts';
import { figure, SHEET } from '../../figures/skeleton.ts';
import { heroAt } from '../../figures/stages.ts';
import { BARGAIN_GOALS } from '../../tables/names.ts';
import { points } from '../kit/bands.ts';
import { icon } from '../kit/icons.ts';
import { text, title } from '../kit/letters.ts';
import { type Colour, PALETTE } from '../kit/palette.ts';
import { box, clipped, group, oval, path, shadow, soft, toned } from '../kit/soft.ts';
import { atScale, type Picture, whole } from '../picture.ts';
import { swirl } from '../pieces/frames.ts';
import { clippedToOpening } from '../pieces/opening.ts';
import { packet } from '../pieces/things.ts';
import { pinwheel, rattleDrum } from '../pieces/toys.ts';
import { metal } from '../pieces/treasures.ts';
import { EVENING, MORNING, type Scenery, SPRING, view } from '../pieces/views.ts';

/**
 * Draws the share buttons, the parts of the bargain window and four scenes with people. The
 * bargain pictures are built from packets, lacquered shapes and gold metal. For a scene, seated
 * places a figure by the foot of its seat, a scene function joins figures and objects, and
 * peopledView lays the result over a landscape. Strings are joined from back to front, so their
 * order decides what hides what.
 */
const SHARE_TARGETS: [name: string, colour: Colour, sign: string][] = [
  ['chat', 'jade', 'speech-balloon'],
  ['circle', 'red', 'camera'],
  ['qq', 'blue', 'love-letter'],
  ['zone', 'violet', 'glowing-star'],
];

const shareIcon = (colour: Colour, sign: string) =>
  shadow(toned(oval(52, 52, 52), PALETTE[colour], { depth: 9 }), {
    down: 4,
    spread: 4,
  }) + shadow(icon(sign, 19, 18, 66), { down: 2, spread: 2, colour: PALETTE[colour][3] });

/**
 * pocket uses these values as they are, while lid lowers shadeAlpha to 0.25 and keeps the rest.
 */
const LACQUER = { depth: 20, shade: PALETTE.red[3], shadeAlpha: 0.5, lightAlpha: 0.6 };
const GOLD_LINE = 'fill="none" stroke="#ffd66b" stroke-width="7"';

function pocket(w: number, h: number) {
  // The same swirl is used twice. Mirroring it and moving it by w puts the copy as far from the
  // right edge as the first is from the left: 84 becomes 416 at w = 500.
  const clouds = swirl(84, h - 172, 0.9);
  return (
    soft(box(0, 0, w, h, 44), ['#b5123a', '#f0323f', '#c9163c'], LACQUER) +
    box(16, 16, w - 32, h - 32, 30, 'fill="none" stroke="#ffd66b" stroke-width="3" opacity=".55"') +
    clouds +
    group(clouds, `translate(${w} 0) scale(-1 1)`)
  );
}

function lid(w: number) {
  // The curve is lowest at 325, in the middle. The gold line follows it 8 higher, so there its
  // full width of 7 stays on the lid instead of being cut by the clip.
  const hem = `M0 262 C110 346 ${w - 110} 346 ${w} 262`;
  const shape = path(`${hem} V44 Q${w} 0 ${w - 44} 0 H44 Q0 0 0 44Z`);
  // The seal hangs below the hem and ends at 306 + 54 = 360, exactly the height of the lid's
  // picture.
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

/** The packets behind the front one, as 'x y turn'. Higher goals show more of them. */
const PACKETS_BEHIND = points('58 22 18, 2 22 -18, 78 46 36, -18 46 -36');
function bargainGoal(yuan: number, step: number) {
  // Step 0 shows one packet and step 3 shows four; later steps would still show four. The spots
  // come in pairs around x = 100: at size 120, the first two have their middles at 128 and 72.
  const behind = PACKETS_BEHIND.slice(0, step + 1).map(([x, y, turn]) => packet(x + 10, y, 120, turn));
  const tag =
    metal(box(28, 136, 144, 56, 28), 'gold') +
    soft(box(33, 141, 134, 46, 23), ['#fffdf6', '#ffeccb'], { depth: 3, shade: '#d9822b' });
  // Reversing paints the outermost packets first, so the nearer ones overlap them. It changes just
  // the array made by map, not PACKETS_BEHIND.
  return (
    behind.reverse().join('') +
    shadow(packet(24, 4, 152), { down: 3, spread: 4, colour: PALETTE.red[3] }) +
    shadow(tag, { down: 3, spread: 3 }) +
    text(`${yuan}<tspan font-size="27">元</tspan>`, 100, 178, 40, { fill: '#e0243f' })
  );
}

/** Draws a sitting figure. The middle of the seat's lower edge is at x, y. `lean` tilts the figure by that many degrees. */
const seated = (who: Person, x: number, y: number, scale: number, lean = 0) =>
  group(
    figure({ ...who, aura: undefined }),
    `translate(${x} ${y}) rotate(${lean}) scale(${scale}) translate(${-SHEET.width / 2} ${-SHEET.ground})`,
  );
/**
 * Returns a copy, so the shared figures keep their own faces. The overrides must follow the
 * spread, or the person's own values would win.
 */
const glad = (who: Person): Person => ({ ...who, eyes: 'smiling', mouth: 'laugh', orb: undefined });
const scatteredPackets = (spots: string) =>
  points(spots)
    .map(([x, y, size, turn]) => shadow(packet(x, y, size, turn), { down: 3, spread: 3 }))
    .join('');
/**
 * People are picked by position, so a new order in sectLeaders puts other faces into the scenes.
 */
const [GIRL, , , ELDER, MAIDEN] = sectLeaders;

/** Draws two friends, with a gap between them for the things that they share. */
const friends = () =>
  seated({ ...glad(heroAt(9)), seat: cloud() }, 126, 292, 0.52, 4) +
  seated({ ...glad(GIRL), seat: cloud(['#ffffff', '#eeb0da']) }, 498, 292, 0.52, -4) +
  scatteredPackets('14 26 44 -20, 566 22 48 18');

/**
 * The pupil is smaller and tilts 4 degrees to the left, towards the master.
 */
const masterAndPupil = () =>
  seated(ELDER, 190, 212, 0.41) + seated({ ...glad(heroAt(1)), seat: mat() }, 372, 212, 0.35, -4);

const BLADE = 'M-6 -70 L26 -72 L50 -98 C88 -70 88 -14 50 14 L26 -14 L-6 -16Z';
/**
 * This area reaches beyond the blade on the right, and the clip in raisedAxe cuts it to the
 * blade's outline. What remains is a silver strip, 8 wide at the ends and about 12.5 in the
 * middle.
 */
const CUTTING_EDGE = 'M42 -98 C74 -66 74 -18 42 14 H96 V-98Z';

/** Draws an axe in a square of 200 px, raised to strike to the right. */
function raisedAxe() {
  const red = (shape: string) => toned(shape, PALETTE.red, { depth: 6 });
  // The parts are drawn around an upright handle near the origin. The group then turns them by 20
  // degrees and moves them into the square.
  const art =
    red(box(-24, -88, 24, 180, 12)) +
    metal(box(-27, 72, 30, 24, 10), 'gold') +
    metal(path(BLADE), 'gold', 9) +
    clipped(path(BLADE), metal(path(CUTTING_EDGE), 'silver', 3)) +
    metal(box(-34, -76, 44, 66, 14), 'gold', 6) +
    soft(oval(-12, -43, 11), PALETTE.jade.slice(0, 3), { depth: 4, lightAlpha: 1 });
  return shadow(group(art, 'translate(84 104) rotate(20)'), { down: 3, spread: 3 });
}

/**
 * The seat's foot is at 262, but the view is 190 high, so the clip in peopledView cuts off the
 * lower part of the figure.
 */
const woodcutter = () =>
  group(raisedAxe(), 'translate(140 26) scale(.76)') +
  seated({ ...glad(heroAt(5)), robe: CLOTH.orange, emblem: undefined }, 104, 262, 0.52);

const playmate = () =>
  shadow(pinwheel(8, 78, 96) + rattleDrum(172, 124, 76), { down: 3, spread: 3 }) +
  seated(glad(MAIDEN), 132, 276, 0.54);

/**
 * The clip applies to the people, not to the landscape behind them. The people are drawn when draw
 * runs, not when the list is built.
 */
function peopledView(name: string, weather: Scenery, width: number, height: number, people: () => string) {
  const draw = () => view(weather, width, height) + clippedToOpening(width, height, people());
  return atScale(1.2, whole(name, width, height, draw, 2));
}

export const social: Picture[] = [
  peopledView('view-friends', SPRING, 624, 300, friends),
  peopledView('view-master', MORNING, 544, 220, masterAndPupil),
  peopledView('view-woodcutter', MORNING, 624, 190, woodcutter),
  peopledView('view-playmate', EVENING, 624, 216, playmate),
  whole('bargain-axe', 200, 200, raisedAxe),
  ...SHARE_TARGETS.map(([name, colour, sign]) =>
    whole(`share-${name}`, 104, 104, () => shareIcon(colour, sign), 14),
  ),
  atScale(1, whole('bargain-pocket', 500, 600, pocket, 4)),
  atScale(1, whole('bargain-lid', 500, 360, lid, 20)),
  ...BARGAIN_GOALS.map((yuan, step) => whole(`haggle_${yuan}`, 200, 200, () => bargainGoal(yuan, step))),
];
