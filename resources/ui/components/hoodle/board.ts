/*
 * Builds the pinball board from the measures in the layout module, so that the pictures match the
 * places where the ball collides. The table of pockets drives whatever repeats per slot:
 * backgrounds, light beams, prizes, name plates and the `select` transitions. Small components for
 * a pin, a lantern and the spring plunger come first, and `HoodleGame` stacks them from back to
 * front. The obstacles and the ball pass through one helper that keeps their layout names, because
 * the game finds them by name. The transitions here only move, turn, scale or fade children.
 */
import type { BoardElement } from '../../../../src/game/view/hoodle/Flight.ts';
import { PALETTE } from '../../../pictures/kit/palette.ts';
import { OVERHANG } from '../../../pictures/subjects/hoodle.ts';
import { BOARD, LANE, PIN, SLOT, SPRING, slotMiddle, TABLE } from '../../../pinball/layout.ts';
import {
  type Child,
  component,
  edgeOf,
  finger,
  type Key,
  label,
  loader,
  numbered,
  type Options,
  picture,
  put,
  quietButton,
  shape,
  speech,
  through,
  transition,
} from '../../kit.ts';

/**
 * The pockets from left to right. The index is the slot number, which ends the names of the
 * children and transitions: slot 3 has `prize3`, `beam3` and `select3`. Each `colour` must exist
 * in the palette and also have a `pinball-plate-` picture.
 */
const POCKETS = [
  { name: '现金', prize: 'packets', size: 84, colour: 'red' },
  { name: '仙玉', prize: 'coins-1', size: 66, colour: 'jade' },
  { name: '仙玉', prize: 'coins-2', size: 72, colour: 'jade' },
  { name: '仙玉', prize: 'coins-3', size: 80, colour: 'jade' },
  { name: '红包', prize: 'packet', size: 70, colour: 'violet' },
  { name: '现金', prize: 'packets', size: 84, colour: 'red' },
] as const;
const PRIZE_Y = 1090;
const PLATE_Y = 1232;

/** Positions of the lanterns on the left side, from bottom to top. The right side mirrors them. */
const LANTERNS = [
  [17, 1090],
  [17, 950],
  [17, 810],
  [17, 670],
  [17, 530],
  [17, 390],
  [32, 276],
  [84, 226],
  [140, 172],
];
/**
 * Runs up the left side and then down the right side, because the mirrored half is reversed. [140,
 * 172] is lamp 8 and its mirror image [580, 172] is lamp 9, so neighbours in the list are
 * neighbours on the board, and a light can run along it without jumping.
 */
const LAMPS = [...LANTERNS, ...LANTERNS.map(([x, y]) => [720 - x, y]).reverse()];

const HEAD = { top: 30, height: 30 };
/**
 * The ball's x is measured on the board, but the children of the plunger count from the left edge
 * of the lane, where `HoodleGame` puts the plunger.
 */
const PLUNGER_MIDDLE = BOARD.ball.x - LANE.left;
/**
 * The lower end of the spring. The head ends at 30 + 30 = 60, a gap of 2 follows, and then the
 * length of the spring.
 */
const SPRING_FOOT = HEAD.top + HEAD.height + 2 + SPRING;

/**
 * Keys for a flash: up to `peak` within 60 ms, then down to 0 at `ms`. So `ms` must be greater
 * than 60, or the keys would be out of order.
 */
const flare = (ms: number, peak = 1): Key[] => [
  [0, 0],
  [60, peak],
  [ms, 0, 'quadIn'],
];

/**
 * On an impact, the pin starts at 1.35 times its size and settles at exactly 1, while the glow
 * fades back to its resting alpha of 0. Both end as they began, so the next hit can start at once.
 */
export const comPillar = component('comPillar', {
  width: PIN,
  height: PIN,
  children: {
    imgPillar0: picture('pinball-pin'),
    shine: picture('glow', { size: PIN * 1.8, color: '#ffe9a8', alpha: 0 }),
  },
  transitions: {
    impact: transition({
      imgPillar0: { scale: through([1.35, 0.94, 1.08, 1], 320) },
      shine: { alpha: through([1, 0], 420, 'quadIn') },
    }),
  },
});

/**
 * The lit picture lies over the unlit one, so only its alpha has to change. `open` ends at alpha
 * 1, while `close` and `twinkle` end at 0.
 */
export const Lamp = component('Lamp', {
  width: 36,
  height: 50,
  controllers: { c1: ['out', 'on'] },
  children: {
    face: picture('pinball-lantern'),
    light: picture('pinball-lantern-lit', { alpha: 0, on: { c1: 'on' } }),
  },
  transitions: {
    open: transition({ light: { alpha: through([0, 1], 110, 'quadOut') } }),
    close: transition({ light: { alpha: through([1, 0], 260) } }),
    twinkle: transition({ light: { alpha: through([0, 1, 1, 0], 420) } }),
  },
});

export const comMat = component('comMat', {
  width: 56,
  height: HEAD.height,
  children: { imgMat: picture('pinball-plunger') },
});

/**
 * The spring is pivoted at its lower end, so its foot stays in place when its height is scaled,
 * and the top follows the head. The glow sits 30 above the foot and is invisible until its alpha
 * is raised.
 */
export const ProgForce = component('ProgForce', {
  width: 68,
  height: 250,
  children: {
    // The touch area. It is larger than the plunger, because players often put their thumb on the ball.
    grip: shape({ box: [-40, -70, 140, 320], blocking: true }),
    imgSpring: picture('pinball-spring', {
      center: PLUNGER_MIDDLE,
      bottom: SPRING_FOOT,
      pivot: [0.5, 1],
      anchored: true,
    }),
    heat: picture('glow', {
      center: PLUNGER_MIDDLE,
      y: SPRING_FOOT - 30,
      size: 220,
      color: '#ffc04a',
      alpha: 0,
      additive: true,
    }),
    comMat: put('comMat', { center: PLUNGER_MIDDLE, top: HEAD.top }),
  },
});

/**
 * Makes one child per pocket and hands it the pocket and the middle of its slot, so nothing else
 * here has to work out x positions of pockets.
 */
const eachPocket = (prefix: string, make: (pocket: (typeof POCKETS)[number], center: number) => Child) =>
  numbered(prefix, POCKETS.length, slot => make(POCKETS[slot], slotMiddle(slot)));

/**
 * Plays when the ball has come to rest in a slot. The prize hops 90 up and then 40, and it returns
 * to its place and size after 1100 ms, before the beam (1800 ms) and the rays (2400 ms) have
 * faded.
 */
const landing = (slot: number) =>
  transition({
    [`beam${slot}`]: { alpha: flare(1800, 0.55) },
    [`rays${slot}`]: { alpha: flare(2400), rotation: through([0, 90], 2400, 'quadOut') },
    [`prize${slot}`]: {
      dy: through([0, -90, 0, -40, 0], 1100),
      scale: through([1, 1.5, 1, 1.2, 1], 1100),
    },
  });

/** The prizes hop one after another, from left to right. */
const beat = POCKETS.map((_, slot) => {
  // Slot 0 is up at step 1 and slot 5 at step 6, so the hops follow each other, and steps 7 to 10
  // are a pause. Every row starts and ends at 0, so the beat can repeat without a jerk. This holds
  // for up to 9 pockets.
  const heights = Array.from({ length: 11 }, (_, step) => (step === slot + 1 ? -14 : 0));
  return [`prize${slot}`, { dy: through(heights, 1800) }];
});

/**
 * The order of the groups is the order of the layers: coloured backgrounds, beams, rays, and the
 * prizes in front. Beams and rays have alpha 0 until a `select` transition lights those of one
 * slot.
 */
export const comIllumination = component('comIllumination', {
  width: 720,
  height: BOARD.height,
  children: {
    ...eachPocket('pocket', ({ colour }, center) =>
      picture('pinball-pocket', { center, bottom: TABLE.floor, color: PALETTE[colour][1], alpha: 0.9 }),
    ),
    ...eachPocket('beam', (_, center) =>
      picture('pinball-pocket', {
        center,
        bottom: TABLE.floor,
        width: SLOT.width,
        height: 520,
        color: '#fff3c4',
        alpha: 0,
        additive: true,
      }),
    ),
    ...eachPocket('rays', (_, center) =>
      picture('halo', { center, y: PRIZE_Y - 20, size: 380, alpha: 0, additive: true }),
    ),
    ...eachPocket('prize', ({ prize, size }, center) => picture(prize, { center, y: PRIZE_Y, size })),
  },
  transitions: {
    beat: transition(Object.fromEntries(beat)),
    ...Object.fromEntries(POCKETS.map((_, slot) => [`select${slot}`, landing(slot)])),
  },
});

export const btnTest = component('btnTest', { like: quietButton('测试力', { width: 140 }) });

/**
 * Makes the children from which the game creates the physical obstacles of the pinball. They must have exactly the positions
 * and sizes of the layout.
 */
function bodies(
  elements: BoardElement[],
  make: (place: Options, index: number) => Child,
): Record<string, Child> {
  // The layout gives the middle of each body, hence the renaming of x to `center` and the central
  // pivot. The name becomes the key, so it must be unique: a second body with the same name would
  // replace the first, and an obstacle would be missing.
  return Object.fromEntries(
    elements.map(({ name, x, ...rest }, index) => [
      name,
      make({ center: x, ...rest, pivot: 'center', anchored: true }, index),
    ]),
  );
}

/**
 * The pivot is at the foot, so the beam swings about a fixed point on the floor of the table.
 */
const spotlight = (center: number) =>
  picture('pinball-spotlight', { center, bottom: TABLE.floor, pivot: [0.5, 1], additive: true });

/**
 * Later children cover earlier ones, so the ball comes after the pins, rails and cradle. The first
 * walls in the layout, one per pocket, get the picture of a rail, and the rest are plain shapes.
 * Inserting a wall ahead of them would therefore change which ones look like rails. In the
 * `spotlight` transition, both beams turn by 30 degrees in the same direction and come back, while
 * the hand pulls 110 down twice.
 */
export const HoodleGame = component('HoodleGame', {
  width: 720,
  height: BOARD.height,
  children: {
    imgBg: picture('backdrop-night', { top: -290 }),
    dusk: picture('pinball-pocket', {
      left: 0,
      right: 720,
      top: 640,
      bottom: 1280,
      color: '#141040',
      alpha: 0.8,
    }),
    lane: shape({ left: LANE.left, right: TABLE.right, top: LANE.floor, bottom: 1280, color: '#141040' }),
    imgSpotlightLeft: spotlight(TABLE.left + 20),
    imgSpotlightRight: spotlight(LANE.left - 20),
    cabinet: picture('pinball-cabinet', { top: -OVERHANG }),
    comIllumination: put('comIllumination'),
    ...bodies(BOARD.arc, place => shape(place)),
    ...bodies(BOARD.walls, (place, index) =>
      index < POCKETS.length ? picture('pinball-rail', place) : shape(place),
    ),
    ...bodies(BOARD.pins, place => put('comPillar', place)),
    ...eachPocket('plate', ({ colour }, center) =>
      picture(`pinball-plate-${colour}`, { center, y: PLATE_Y }),
    ),
    ...eachPocket('word', ({ name, colour }, center) =>
      label(name, { center, y: PLATE_Y - 2, size: 32, width: 88, edge: edgeOf(colour) }),
    ),
    ...numbered('comLamp', LAMPS.length, i => put('Lamp', { center: LAMPS[i][0], y: LAMPS[i][1] })),
    progForce: put('ProgForce', { left: LANE.left, top: 1030 }),
    cradle: picture('pinball-rail', {
      center: BOARD.ball.x,
      y: LANE.floor + 5,
      width: 10,
      height: 68,
      rotation: 90,
    }),
    ...bodies([BOARD.ball], place => loader({ ...place, picture: 'dzt_qiu1' })),
    plaque: picture('pinball-plaque', { y: 167 }),
    heading: label('幸运弹球', { y: 166, size: 40, width: 230, color: '#ffe28a', edge: '#141040' }),
    pullHint: speech('下拉发射', { center: 644, y: 976 }),
    pullHand: finger({ left: BOARD.ball.x - 6, top: 1074 }),
    btnTest: put('btnTest', { left: 60, top: 330 }),
  },
  transitions: {
    spotlight: transition({
      imgSpotlightLeft: { rotation: through([4, 34, 4], 3600) },
      imgSpotlightRight: { rotation: through([-34, -4, -34], 3600) },
      pullHint: { dy: through([0, -8, 0, -8, 0], 3600) },
      pullHand: { dy: through([0, 0, 110, 0, 0, 110, 0], 3600) },
    }),
  },
});
