// The pinball: a red cabinet under a tiled roof, and its moving parts.
import { CLOTH } from '../../figures/cloth.ts';
import { BALL, LANE, PIN, RAIL, ROOF, SLOT, SPRING, TABLE } from '../../pinball/layout.ts';
import { PALETTE, type Tones } from '../kit/palette.ts';
import {
  blur,
  box,
  clipped,
  faded,
  glow,
  gradientBetween,
  group,
  linearGradient,
  oval,
  path,
  shadow,
  soft,
  toned,
} from '../kit/soft.ts';
import { atScale, nineSlice, type Picture, whole } from '../picture.ts';
import {
  filled,
  goldCloud,
  horizontalGradient,
  mirroredOnStage,
  plaque,
  roundStroke,
  times,
} from '../pieces/lacquer.ts';
import { METAL_SHADING } from '../pieces/things.ts';
import { metal } from '../pieces/treasures.ts';

/** The cabinet is this many px taller than the board, both above and below. It then fills the tallest screens, too. */
export const OVERHANG = 160;
/**
 * The cabinet is drawn in the coordinates of the board, from y -160 to 1440, and moved down at the
 * end of cabinet.
 */
const BOTTOM_Y = 1280 + OVERHANG;
/**
 * Lower edge of the tiled roof. The ribs, courses, drips and caps are placed from it, and the
 * gradient of the lacquer starts here.
 */
const EAVE_Y = 100;
/**
 * Colours of the balls. None is blue or pale. Otherwise the ball would be hard to see between the pins, in front of the lake in
 * the background.
 */
const BALLS: Tones[] = [PALETTE.gold, PALETTE.jade, PALETTE.red, CLOTH.orange, CLOTH.leaf];
const DARK = '#0d0830';

/** Outline of the glass: the table, and the lane down to the lower end of the spring. */
const GLASS = `M${ROOF.join(' L')} V1272 H${LANE.left + RAIL / 2} V${TABLE.floor} H${TABLE.left}Z`;

function roof() {
  const tile = horizontalGradient(['#241c5e', '#4a4290', '#6a62b8', '#2b2466']);
  // Fifteen ribs at steps of 48 px fill the width of 720. Each is 30 px wide, which leaves a gap
  // of 18 px to the next.
  const rib = (i: number) =>
    filled(paint => box(i * 48 + 9, -OVERHANG, 30, OVERHANG + EAVE_Y, 0, paint), tile);
  const course = (i: number) => box(0, EAVE_Y - 44 * (i + 1), 720, 4, 0, `fill="${DARK}" opacity=".3"`);
  // Drips are centred on multiples of 48, between the ribs. That takes 16 of them for 15 ribs,
  // with half a drip at either side.
  const drip = (i: number) => path(`M${i * 48 - 18} ${EAVE_Y - 4} h36 q-2 16 -18 21 q-16 -5 -18 -21Z`);
  // The centre, i * 48 + 24, is also the middle of the rib above, so both must change together.
  const cap = (i: number) =>
    metal(oval(i * 48 + 24, EAVE_Y + 4, 12), 'gold', 3) +
    oval(i * 48 + 24, EAVE_Y + 4, 5, 5, 'fill="#d9760f"');
  // The blurred shadow comes first, so that the dark base covers its upper part and it shows just
  // below the eaves. The caps come last and sit on the ends of the ribs.
  return (
    blur(box(-20, EAVE_Y, 760, 34, 0, 'fill="#4a0418" opacity=".7"'), 9) +
    box(0, -OVERHANG, 720, OVERHANG + EAVE_Y, 0, `fill="#1c1546"`) +
    times(15, rib) +
    times(6, course) +
    soft(times(16, drip), ['#4a4290', '#2b2456'], { depth: 3, lightAlpha: 0.3 }) +
    times(15, cap)
  );
}

/** Draws rows of golden waves at the foot of the cabinet. */
function foot() {
  // The opaque disc hides what lies behind it, so overlapping waves look like scales. The rings
  // have radii of 43, 30 and 17 and fade inwards from 0.7 to 0.34.
  const wave = (x: number, y: number) =>
    oval(x, y, 45, 45, 'fill="#a8123a"') +
    times(3, i =>
      oval(x, y, 43 - i * 13, 43 - i * 13, `${roundStroke('#ffc93f', 2.5)} opacity="${0.7 - i * 0.18}"`),
    );
  // Odd rows shift by 45, half the distance between waves. Each row lies 26 px lower and is
  // painted over the one before.
  const row = (line: number) => times(9, i => wave(i * 90 + (line % 2) * 45, 1372 + line * 26));
  return times(5, row) + metal(box(-10, 1284, 740, 12), 'gold', 3);
}

function cabinet() {
  // The rectangle and the glass form one path, and the even-odd rule turns the glass into a hole.
  // The path is both filled and used as a clip, hence the two rule attributes.
  const around = path(
    `M0 ${-OVERHANG} H720 V${BOTTOM_Y} H0Z ${GLASS}`,
    'fill-rule="evenodd" clip-rule="evenodd"',
  );
  const lacquer = gradientBetween(
    ['#f4434a', ['#d91f3f', 0.3], ['#c9183f', 0.8], '#8f0d32'],
    EAVE_Y,
    BOTTOM_Y,
  );
  // Three strokes of decreasing width on the same outline give a rim with dark edges and a bright
  // middle. The clip in body removes the half that would lie on the glass.
  const rim =
    path(GLASS, roundStroke('#b4520a', 20)) +
    path(GLASS, roundStroke('#ffc93f', 15)) +
    path(GLASS, roundStroke('#fff6c4', 6));
  // The dark stroke is clipped to the glass and shades its inner edge. The lacquer, the rim and
  // the ornaments follow, and the roof and the foot come last because they cover parts of the
  // lacquer.
  const body =
    clipped(path(GLASS), blur(path(GLASS, `${roundStroke(DARK, 26)} opacity=".55"`), 9)) +
    filled(paint => `<g ${paint}>${around}</g>`, lacquer) +
    blur(mirroredOnStage(box(7, 130, 5, 1140, 2, 'fill="#fff" opacity=".35"')), 2) +
    clipped(around, shadow(rim, { down: 3, spread: 3, colour: '#4a0418', alpha: 0.6 })) +
    mirroredOnStage(goldCloud(46, 168, 0.66, -14) + goldCloud(196, 146, 0.46, -6)) +
    roof() +
    foot();
  // Moves the top from y -160 to 0, to match the picture's height of 1280 + 2 * 160 = 1600.
  return group(body, `translate(0 ${OVERHANG})`);
}

/**
 * The glow has a radius of 32 against 20 for the ball, so it shows as a halo of 12 px. These
 * numbers are fixed and don't follow BALL.
 */
const ball = ([light, middle, deep, edge]: Tones) =>
  glow(20, 20, 32, [
    [light, 0.5, 0.7],
    [light, 1, 0],
  ]) +
  soft(oval(20, 20, 20), ['#ffffff', [light, 0.25], [middle, 0.7], deep], {
    ...METAL_SHADING,
    depth: 6,
    shade: edge,
  }) +
  group(oval(26, 11, 6, 3.5, 'fill="#fff" opacity=".9"'), 'rotate(30 26 11)');

/**
 * The radius defaults to half the size. The inner disc is 4 px smaller, which leaves a blue ring.
 * The highlights use fixed offsets, so they don't scale with the pin.
 */
const pin = (size: number, r = size / 2) =>
  shadow(
    soft(oval(r, r, r), ['#cfd6ff', '#6f74c9'], { depth: 3, shade: '#2b2466', lightAlpha: 0.8 }) +
      soft(oval(r, r, r - 4), ['#ffffff', ['#f3eeff', 0.5], '#d3c6f5'], {
        depth: 7,
        shade: '#7a68cf',
        shadeAlpha: 0.55,
      }) +
      blur(oval(r - 5, r + 10, 8, 3, 'fill="#ffd9ec"'), 2) +
      group(oval(r + 6, r - 8, 6, 3.5, 'fill="#fff"'), `rotate(30 ${r + 6} ${r - 8})`),
    { colour: DARK, alpha: 0.55, down: 6, spread: 4 },
  );

/**
 * Both states share one body, so the lantern doesn't jump when it lights up. The lit one gets a
 * glow behind it, which reaches 24 px past the left edge, and the unlit one a shadow.
 */
function lantern(lit: boolean) {
  const tones = lit ? ['#fffdf0', '#ffe27a', '#ffab2e'] : ['#ffb36b', '#f57a2e', '#c9481a'];
  const rib = lit ? '#ff9a1f' : '#a8380f';
  const body =
    path('M18 36 V48', roundStroke('#ffc93f', 5)) +
    metal(box(11, 0, 14, 7, 2) + box(11, 31, 14, 7, 2), 'gold', 2) +
    soft(oval(18, 19, 18, 15), tones, { depth: 5, shade: rib }) +
    faded(0.55, oval(18, 19, 11, 15, roundStroke(rib, 1.4)) + oval(18, 19, 4, 15, roundStroke(rib, 1.4)));
  return lit
    ? glow(18, 19, 42, [
        ['#fffbe0', 0.3, 0.95],
        ['#ffd45c', 0.55, 0.55],
        ['#ffd45c', 1, 0],
      ]) + body
    : shadow(body, { down: 3, spread: 2, colour: '#4a0418', alpha: 0.6 });
}

function spring(width: number, height: number) {
  const turns = 9;
  const pitch = (height - 8) / turns;
  // Draws one half turn for each coil, starting at the given fraction of the pitch. With a height
  // of 98 the pitch is 10: the first front half runs from y 4 to 9, and the back half returns from
  // 9 to 14, where the next front half starts.
  const wire = (from: number, to: number, start: number, bend: number) =>
    times(
      turns,
      i =>
        `M${from} ${4 + (i + start) * pitch} Q${width / 2} ${4 + (i + start + 0.25) * pitch + bend} ${to} ${4 + (i + start + 0.5) * pitch}`,
    );
  const front = wire(4, width - 4, 0, 7);
  // The back halves come first, so that the thicker front halves cross over them. A thinner white
  // line, raised by 1.5 px, gives the wire its shine.
  return (
    path(wire(width - 4, 4, 0.5, -5), roundStroke('#6f74b4', 5)) +
    path(front, roundStroke('#8f9ad6', 8)) +
    group(path(front, roundStroke('#ffffff', 4)), 'translate(0 -1.5)')
  );
}

/**
 * The jade head ends 6 px above the lower edge and overlaps the gold base by 4 px, so no gap shows
 * between them.
 */
const plungerHead = (width: number, height: number) =>
  metal(box(5, height - 10, width - 10, 10, 4), 'gold', 3) +
  toned(box(0, 0, width, height - 6, 10), PALETTE.jade, { depth: 5, lightAlpha: 0.9 }) +
  path(`M${width / 2 - 9} 8 l9 8 l9 -8`, roundStroke('#fff', 4));

/** Draws the light in a slot, which is strongest at the bottom. It is white, so that the game can tint it. */
const pocket = (width: number, height: number) =>
  filled(
    paint => box(0, 0, width, height, 0, paint),
    linearGradient([
      ['#fff', 0, 0],
      ['#fff', 0.55, 0.5],
      ['#fff', 1, 1],
    ]),
  );

/** Draws a beam of light that shines up from the middle of the lower edge. */
const spotlight = (width: number, height: number) =>
  blur(
    filled(
      paint => path(`M${width / 2 - 8} ${height} L20 0 H${width - 20} L${width / 2 + 8} ${height}Z`, paint),
      linearGradient([
        ['#fff', 0, 0],
        ['#dfeaff', 0.6, 0.2],
        ['#fff', 1, 0.45],
      ]),
    ),
    7,
  );

/**
 * Takes the tones first and returns the drawing function that whole needs. The inset of 4 px
 * leaves a gold frame.
 */
const plate = (tones: Tones) => (width: number, height: number) =>
  shadow(
    metal(box(0, 0, width, height, 16), 'gold', 3) +
      toned(box(4, 4, width - 8, height - 8, 12), tones, { depth: 6 }),
    { down: 4, spread: 3, colour: '#4a0418', alpha: 0.6 },
  );

const rail = (width: number, height: number) =>
  filled(
    paint => box(0, 0, width, height, width / 2, paint),
    horizontalGradient(['#d9760f', '#ffc93f', '#fff6c4', '#ffb02e']),
  );

/**
 * Ball names count from 1 in the order of BALLS, so gold is dzt_qiu1. For the rail, width and
 * slice follow the spread to override what nineSlice returns.
 */
export const hoodle: Picture[] = [
  atScale(1.25, whole('pinball-cabinet', 720, 1280 + 2 * OVERHANG, cabinet, 0)),
  ...BALLS.map((tones, i) =>
    atScale(
      2,
      whole(`dzt_qiu${i + 1}`, BALL, BALL, () => ball(tones)),
    ),
  ),
  whole('pinball-pin', PIN, PIN, size => pin(size), 18),
  whole('pinball-lantern', 36, 50, () => lantern(false)),
  whole('pinball-lantern-lit', 36, 50, () => lantern(true), 26),
  whole('pinball-spring', 48, SPRING, spring, 4),
  whole('pinball-plunger', 56, 30, plungerHead, 2),
  atScale(0.5, whole('pinball-pocket', SLOT.width, 180, pocket, 0)),
  atScale(0.4, whole('pinball-spotlight', 300, 900, spotlight)),
  whole('pinball-plaque', 260, 64, plaque, 20),
  ...(['red', 'jade', 'violet'] as const).map(colour =>
    whole(`pinball-plate-${colour}`, 92, 70, plate(PALETTE[colour])),
  ),
  {
    ...nineSlice('pinball-rail', RAIL / 2, rail, 2),
    width: RAIL,
    slice: { left: 4, right: 4, top: 6, bottom: 6 },
  },
];
