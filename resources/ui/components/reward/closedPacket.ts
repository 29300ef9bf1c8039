import {
  anchor,
  COLOR,
  caption,
  component,
  edgeOf,
  type Key,
  label,
  type Moves,
  numbered,
  picture,
  piece,
  sum,
  through,
  transition,
  turning,
} from '../../kit.ts';

const ENVELOPE = { width: 520, height: 700, top: 230 };
/** The lowest point of the flap, from the top of the envelope. */
const HEM = 470;
const SEAL_Y = ENVELOPE.top + HEM;
const MIDDLE_Y = ENVELOPE.top + ENVELOPE.height / 2;
const SUSPENSE = 1275;
/** When the seal breaks, and when the opening flap points at the player. In ms. */
const [BREAKS, UPRIGHT] = [480, 660];
/** How far the packet sinks and the slip of paper rises out of it, in px. */
const [SINKS, RISES] = [190, 290];

/** The stars around the packet: x, y and size. */
const STARS = [
  [74, 300, 64],
  [650, 226, 84],
  [668, 610, 52],
  [52, 720, 76],
  [640, 930, 64],
  [190, 186, 44],
];
const SPARKS = 14;

const turningRays = (size: number, alpha: number, turnMs: number) =>
  piece(
    {
      width: size,
      height: size,
      pivot: 'center',
      children: { rays: picture('beams', { size, color: '#ffd9a8', additive: true }) },
      transitions: { turn: turning('rays', turnMs) },
    },
    { y: MIDDLE_Y, alpha },
  );

function star([center, y, size]: number[], index: number) {
  const twinkle = transition(
    { glint: { scale: through(index % 2 ? [1, 0.3, 1] : [0.3, 1, 0.3], 1300 + index * 170) } },
    { endless: true },
  );
  const children = { glint: picture('glint', { size }) };
  return piece({ width: size, height: size, children, transitions: { twinkle } }, { center, y });
}

/** Returns twinkling stars as children. Each needs x, y and size. */
export const twinkling = (stars: number[][]) =>
  numbered('star', stars.length, index => star(stars[index], index));

/** The flight of a spark from the breaking seal. Sparks start one after another, each in a very different direction. */
function flight(index: number): Moves {
  const angle = index * 2.4;
  const reach = 230 + (index % 3) * 55;
  const start = index * 48;
  const over = (from: number, to: number): Key[] => [
    [start, from],
    [start + 620, Math.round(to), 'quadOut'],
  ];
  return {
    dx: over(0, Math.cos(angle) * reach),
    dy: over(0, Math.sin(angle) * reach - 40),
    rotation: over(0, 120),
    alpha: [
      [start, 0],
      [start + 80, 1],
      [start + 420, 1],
      [start + 620, 0],
    ],
  };
}

const between = (from: number, to: number, first: number, last: number, ease?: Key[2]): Key[] => [
  [from, first],
  [to, last, ease],
];
const TREMBLING = through([0, 0, -3, 4, -5, 6, -7, 7, 0], BREAKS);
const SINKING: Moves = { dx: TREMBLING, dy: between(BREAKS, UPRIGHT + 160, 0, SINKS, 'sineInOut') };
const RISING: Moves = {
  dy: [...SINKING.dy!.slice(0, 1), [UPRIGHT, SINKS / 2], [UPRIGHT + 380, SINKS - RISES, 'backOut']],
  alpha: between(UPRIGHT - 60, UPRIGHT, 0, 1),
};

/**
 * A large red packet that can be opened. The game's class `Seal` plays its transitions on the seal (`n58`). The flap opens, and
 * a slip of paper rises. If the window knows the amount, it writes the amount on the slip (`t_amount`).
 */
export function closedPacket(heading: string, line: string) {
  const { top } = ENVELOPE;
  const flap = piece(
    {
      width: ENVELOPE.width,
      height: HEM,
      pivot: [0.5, 0],
      children: {
        face: picture('envelope-flap'),
        emblem: picture('ingot', { y: 104, size: 124 }),
        title: label(heading, { y: 226, size: 84, width: 440, edge: edgeOf('red') }),
        line: label(line, { y: 316, size: 34, width: 420, color: '#fff0c2', edge: '#c9183f' }),
      },
    },
    { top },
  );
  const swell = (to: number) => ({ scale: through([1, to, 1], 1400) });
  const sparks = Array.from({ length: SPARKS }, (_, index) => [`spark${index}`, flight(index)]);
  const unseen = { alpha: 0 };
  return {
    move: 1 / 3,
    children: {
      glow: picture('glow', { y: MIDDLE_Y, size: 1700, color: '#ff2a5a', alpha: 0.85, additive: true }),
      rays: turningRays(1400, 0.9, 30000),
      blaze: turningRays(1300, 0, 5000),
      effectContainer: anchor({ center: 360, y: MIDDLE_Y }),
      lining: picture('envelope-lining', { bottom: top + 50, scaleY: 0, pivot: [0.5, 1] }),
      back: picture('envelope-back', { top }),
      spill: picture('halo', { y: top + 60, size: 1000, pivot: 'center', additive: true, ...unseen }),
      slip: picture('envelope-slip', { top: top + 70, ...unseen }),
      gold: picture('ingot', { y: top + 170, size: 150, ...unseen }),
      t_amount: sum('现金红包', { y: top + 310, size: 92, width: 380, ...unseen }),
      pocket: picture('envelope-pocket', { bottom: top + ENVELOPE.height }),
      flap,
      ...twinkling(STARS),
      sealGlow: picture('glow', { y: SEAL_Y, size: 330, color: '#ffd66b', alpha: 0.55, additive: true }),
      ...numbered('spark', SPARKS, index =>
        picture('glint', { y: SEAL_Y, size: 44 + (index % 3) * 18, alpha: 0 }),
      ),
      n58: picture('seal', { y: SEAL_Y, size: 184, pivot: 'center' }),
      hint: caption('点击拆开红包', { y: 996, size: 36, color: COLOR.amber, edge: edgeOf('red') }),
      // The game shows this if the tap starts a video.
      clapper: picture('clapper', { center: 216, y: 994, size: 52, visible: false }),
    },
    transitions: {
      breathing: transition({
        n58: swell(1.12),
        sealGlow: swell(1.35),
        hint: { alpha: through([1, 0.75, 1], 1400) },
      }),
      opening: transition({
        back: SINKING,
        pocket: SINKING,
        flap: { ...SINKING, scaleY: between(BREAKS, UPRIGHT, 1, 0, 'quadIn') },
        lining: { ...SINKING, scaleY: between(UPRIGHT, UPRIGHT + 220, 0, 1, 'backOut') },
        spill: {
          ...SINKING,
          alpha: between(UPRIGHT - 80, UPRIGHT + 80, 0, 1),
          scale: between(UPRIGHT - 80, SUSPENSE, 0.4, 1.3, 'quadOut'),
        },
        slip: RISING,
        gold: RISING,
        t_amount: RISING,
        n58: { dy: between(BREAKS, UPRIGHT + 300, 0, 170, 'sineInOut') },
        blaze: { alpha: through([0, 1], 700), scale: through([0.6, 1.25], SUSPENSE, 'quadOut') },
        glow: { alpha: through([0.85, 1], SUSPENSE) },
        sealGlow: { scale: through([1, 1.9], BREAKS), alpha: between(BREAKS, UPRIGHT, 0.55, 0) },
        hint: { alpha: through([1, 0], 150) },
        clapper: { alpha: through([1, 0], 150) },
        ...Object.fromEntries(sparks),
      }),
    },
  };
}

export const winGetRedBag = component('winGetRedBag', closedPacket('大吉大利', '送你一个现金红包'));
