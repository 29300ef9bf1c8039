// The palm tree and the crab on the turtles' beach. Both stand on 0 0.
import { tuft } from '../../landscapes/scenes/playgrounds.ts';
import { bandSections, bothSides, pointsOnSide, taperedBand } from '../../pictures/kit/bands.ts';
import { blur, oval, path, soft } from '../../pictures/kit/soft.ts';
import { sway, swell, wave } from '../rig/motion.ts';
import { art, centredBox, loop, type Part, type Rig, singleClip } from '../rig/rig.ts';

/**
 * The centre line runs from the foot to the crown. The crown of `palm` is placed near its last
 * point, so move both together.
 */
const STEM = '0 6, 22 -130, 14 -270, -22 -390';
/**
 * Each segment is narrower at its foot than at its rim. The list is reversed so that the top
 * segment is painted first, and each lower rim covers the foot of the segment above it.
 */
const TRUNK = art([-52, -404, 104, 424], () =>
  bandSections(STEM, [54, 40, 34, 30], 11)
    .map(({ x, y, half }) =>
      soft(
        path(
          `M${x - half * 0.84} ${y + 8} Q${x} ${y + 18} ${x + half * 0.84} ${y + 8} L${x + half} ${y - 32} H${x - half}Z`,
        ),
        ['#e8b47a', '#a8693a'],
        { depth: 7, shade: '#5c3018' },
      ),
    )
    .reverse()
    .join(''),
);

/**
 * The rib starts at 0 0, which makes the base of the leaf the point it turns about.
 */
const RIB = '0 0, 70 -34, 146 -22, 204 34';
/** A palm leaf that grows to the right, with leaflets on both sides of its rib. */
const FROND = art([-8, -76, 232, 146], () => {
  // Leaflets start at 0.1 of the rib, which leaves a bare stalk. Each section gives two of them,
  // and the factors -0.7 and 1.15 make one side shorter than the other.
  const leaflets = bandSections(RIB, [24, 84, 74, 14], 13, [0.1, 1]).flatMap(({ x, y, nx, ny, half }) =>
    [-0.7, 1.15].map(out => {
      // `far` goes across the rib as a share of the leaflet's length, and `ahead` goes along the
      // rib in px. Where the normal is (0, 1), `at(1, 24)` lies 24 px further right, so the tips
      // lean towards the end of the leaf.
      const at = (far: number, ahead: number) => [
        x + nx * half * out * far + ny * ahead,
        y + ny * half * out * far - nx * ahead,
      ];
      return taperedBand([at(0, 0), at(0.55, 8), at(1, 24)], [20, 19, 1]);
    }),
  );
  // The leaflets are joined into one shape before shading, so the colours run over the whole leaf.
  // The pale rib is painted on top.
  return (
    soft(leaflets.map(d => path(d)).join(''), ['#b5ee86', '#4fc07a', '#1f9072'], {
      depth: 5,
      shade: '#0b5a55',
    }) + path(taperedBand(RIB, [7, 6, 4, 1]), 'fill="#dcf5a8"')
  );
});
/**
 * The third nut sits lower and is painted last, in front of the other two.
 */
const NUTS = art(centredBox(96, 80), () =>
  [-22, 22, 0]
    .map((x, i) => soft(oval(x, i < 2 ? -4 : 14, 21), ['#c98a55', '#6a3f20'], { depth: 6 }))
    .join(''),
);
/** The palm leaves as [side, turn]. Side 1 grows to the right, and -1 to the left. */
const FRONDS = [
  [1, -74],
  [-1, 62],
  [1, -34],
  [-1, 24],
  [1, 8],
  [-1, -12],
  [1, 48],
  [-1, -50],
];

const MOUND = art(
  centredBox(150, 80),
  () => blur(oval(0, 4, 58, 14, 'fill="#f7d9a0"'), 2) + tuft(['#b5ee86', '#4fc07a', '#1f9072'])(-22, 6, 0.9),
);

/**
 * The crown is a child of the trunk and follows its sway, while the mound is separate and stays
 * still, covering the foot. Leaves are mirrored inside the part that turns, so left and right ones
 * need opposite signs to rise. The first four are tinted and lie behind the rest, and `i / 5`
 * keeps the leaves out of step.
 */
export const palm: Rig = singleClip(
  loop(4),
  {
    art: TRUNK,
    motion: sway(1),
    parts: [
      {
        x: -24,
        y: -410,
        parts: [
          ...FRONDS.map(
            ([side, turn], i): Part => ({
              turn,
              motion: sway(3, 1, i / 5),
              parts: [
                {
                  art: FROND,
                  scale: i < 2 || i > 5 ? 0.72 : 0.88,
                  scaleX: side,
                  tint: i < 4 ? '#d9ece0' : undefined,
                },
              ],
            }),
          ),
          { art: NUTS, y: 18, scale: 0.85 },
        ],
      },
    ],
  },
  { art: MOUND, y: 16 },
);

const SHELL = ['#ffb09a', '#f9604f', '#d12f3f'];
const armour = (shape: string, depth: number) => soft(shape, SHELL, { depth, shade: '#8f1030' });
/**
 * The eye stalks come before the body, which hides their lower ends. Pupils and glints are shifted
 * by 2 and 4 px without `side`, so both eyes look the same way.
 */
const CRAB = art(
  [-40, -50, 80, 78],
  () =>
    bothSides(side => armour(path(taperedBand(pointsOnSide('11 -14, 13 -26, 14 -34', side), [7, 6, 6])), 2)) +
    armour(oval(0, 0, 36, 24), 7) +
    bothSides(
      side =>
        soft(oval(side * 14, -36, 9.5, 10.5), ['#fff', '#e6e2f2'], { depth: 2 }) +
        oval(side * 14 + 2, -36, 5, 6, 'fill="#33202a"') +
        oval(side * 14 + 4, -38.5, 1.8, 1.8, 'fill="#fff"'),
    ) +
    path('M-9 1 Q0 11 9 1', 'fill="none" stroke="#7d0d2e" stroke-width="3" stroke-linecap="round"'),
  1.6,
);
/**
 * The shoulder is at 0 0, so the claw swings about the point where it joins the body.
 */
const CLAW = art(
  [-6, -52, 50, 60],
  () =>
    armour(path(taperedBand('0 0, 16 -6, 22 -20', [9, 8, 8])), 2) +
    armour(path('M22 -14 C2 -18 2 -42 17 -48 L23 -32 L32 -46 C46 -36 42 -16 22 -14Z'), 4),
  1.6,
);
/**
 * Holds the three legs of one side only; `limbs` mirrors them for the other.
 */
const LEGS = art(
  [-6, -12, 40, 40],
  () =>
    armour(
      ['0 -4, 20 -4, 30 10', '0 2, 15 5, 21 20', '-3 6, 7 12, 9 23']
        .map(way => path(taperedBand(way, [7, 7, 2])))
        .join(''),
      2,
    ),
  1.6,
);
const CRAB_SHADOW = art(
  centredBox(120, 30),
  () => blur(oval(0, 0, 46, 7, 'fill="#a8621f" opacity=".4"'), 3),
  0.4,
);

/**
 * Mirroring the whole group also mirrors the x offsets, so 24 becomes -24. The shifts -0.25 and
 * 0.25 are half a beat apart, which keeps the left and right legs out of step.
 */
const limbs = (side: number): Part => ({
  scaleX: side,
  parts: [
    { art: LEGS, x: 24, y: 8, motion: { walk: sway(18, 1, side / 4) } },
    { art: CLAW, x: 28, y: -4, motion: { idle: sway(12, 2, side / 4), walk: sway(6) } },
  ],
});

/**
 * The clip names must match the keys of the motions here and in `limbs`. The shadow lies outside
 * the moving part, so it stays on the ground while the body hops.
 */
export const crab: Rig = {
  clips: { idle: loop(1.6), walk: loop(0.3) },
  parts: [
    { art: CRAB_SHADOW, x: 16 },
    {
      x: 20,
      y: -28,
      scale: 0.9,
      motion: {
        idle: time => ({ scaleY: 1 + 0.05 * swell(time) }),
        // The body rocks once and hops twice in each loop, one hop for each side it leans to.
        walk: time => ({ turn: 5 * wave(time), y: -3 * swell(time, 2) }),
      },
      parts: [limbs(-1), limbs(1), { art: CRAB }],
    },
  ],
};
