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
  through,
  transition,
  turning,
} from '../../kit.ts';

const ENVELOPE = { width: 520, height: 700, top: 230 };
/** Where the flap's hem is lowest. The packet swells about this point, so the seal stays on the hem. */
const HEM = 470;
const SEAL_Y = ENVELOPE.top + HEM;
const MIDDLE_Y = ENVELOPE.top + ENVELOPE.height / 2;
const SUSPENSE = 1275;

/** Middle, height and size of the stars that twinkle around the packet. */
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
      children: { rays: picture('halo', { size, color: '#ff9a50', additive: true }) },
      transitions: { turn: turning('rays', turnMs) },
    },
    { y: MIDDLE_Y, alpha },
  );

function star(index: number) {
  const [center, y, size] = STARS[index];
  const twinkle = transition(
    { glint: { scale: through(index % 2 ? [1, 0.3, 1] : [0.3, 1, 0.3], 1300 + index * 170) } },
    { endless: true },
  );
  const children = { glint: picture('glint', { size }) };
  return piece({ width: size, height: size, children, transitions: { twinkle } }, { center, y });
}

/** Sparks leave the seal one after another, each in a direction far from the last one's. */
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

/** A red packet as large as a window, with the seal `n58` and the transitions that `Seal` plays. */
export function closedPacket(heading: string, line: string) {
  const envelope = piece(
    {
      width: ENVELOPE.width,
      height: ENVELOPE.height,
      pivot: [0.5, HEM / ENVELOPE.height],
      children: {
        face: picture('envelope'),
        emblem: picture('ingot', { y: 104, size: 124 }),
        title: label(heading, { y: 226, size: 84, width: 440, edge: edgeOf('red') }),
        line: label(line, { y: 316, size: 34, width: 420, color: '#fff0c2', edge: '#c9183f' }),
      },
    },
    { top: ENVELOPE.top },
  );
  const swell = (to: number) => ({ scale: through([1, to, 1], 1400) });
  const sparks = Array.from({ length: SPARKS }, (_, index) => [`spark${index}`, flight(index)]);
  return {
    move: 1 / 3,
    children: {
      rays: turningRays(1240, 0.9, 30000),
      blaze: turningRays(1300, 0, 5000),
      glow: picture('glow', { y: MIDDLE_Y, size: 1250, color: '#ff5a2a', alpha: 0.5, additive: true }),
      effectContainer: anchor({ center: 360, y: MIDDLE_Y }),
      envelope,
      ...numbered('star', STARS.length, star),
      sealGlow: picture('glow', { y: SEAL_Y, size: 330, color: '#ffd66b', alpha: 0.55, additive: true }),
      ...numbered('spark', SPARKS, index =>
        picture('glint', { y: SEAL_Y, size: 44 + (index % 3) * 18, alpha: 0 }),
      ),
      n58: picture('seal', { y: SEAL_Y, size: 184, pivot: 'center' }),
      hint: caption('点击拆开红包', { y: 996, size: 36, color: COLOR.amber, edge: edgeOf('red') }),
    },
    transitions: {
      breathing: transition({
        envelope: swell(1.025),
        n58: swell(1.1),
        sealGlow: swell(1.25),
        hint: { alpha: through([1, 0.75, 1], 1400) },
      }),
      opening: transition({
        envelope: {
          scale: [
            [0, 1],
            [90, 0.96, 'quadOut'],
            [SUSPENSE, 1.07, 'sineInOut'],
          ],
          rotation: through([0, 0, 0, 0, 0, -0.6, 0.8, -1, 1.2, -1.4, 1.6, -1.6, 0], SUSPENSE),
        },
        blaze: { alpha: through([0, 1], 700), scale: through([0.6, 1.25], SUSPENSE, 'quadOut') },
        glow: { alpha: through([0.5, 1], SUSPENSE) },
        sealGlow: { scale: through([1, 1.9], SUSPENSE), alpha: through([0.55, 0.9], SUSPENSE) },
        hint: { alpha: through([1, 0], 150) },
        ...Object.fromEntries(sparks),
      }),
    },
  };
}

export const winGetRedBag = component('winGetRedBag', closedPacket('大吉大利', '送你一个现金红包'));
