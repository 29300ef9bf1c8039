// Scenery for the ladder of small withdrawals, and the egg that stands for a reserved withdrawal.
import { palace } from '../../landscapes/buildings.ts';
import { bird, cloud } from '../../landscapes/props.ts';
import { floatingRock } from '../../landscapes/wonders.ts';
import { title } from '../kit/letters.ts';
import { PALETTE } from '../kit/palette.ts';
import { blur, clipped, glow, group, oval, path, shadow, toned } from '../kit/soft.ts';
import { atScale, type Picture, whole } from '../picture.ts';
import { goldCloud, roundStroke } from '../pieces/lacquer.ts';
import { packet } from '../pieces/things.ts';
import { metal } from '../pieces/treasures.ts';
import { MORNING, type Scenery, view } from '../pieces/views.ts';

/**
 * Keeps the rest of MORNING and replaces the ground and the near props.
 */
const ABOVE_THE_CLOUDS: Scenery = {
  ...MORNING,
  ground: ['#ffffff', '#d6e6f8'],
  // The palace and two of the clouds are measured from the right edge: at a width of 624 the
  // palace gets x 540. The cloud at width - 60 comes after the palace, so it paints over it where
  // they meet.
  near: (width, y) =>
    bird(250, 46, 0.8) +
    bird(292, 66, 0.55) +
    cloud(width - 150, y + 30, 0.9) +
    palace(width - 84, y + 40, 0.5) +
    cloud(width - 60, y + 72, 0.7) +
    cloud(60, y + 66, 0.8),
};

/**
 * Spans x 24 to 196 and y 8 to 232. Both eggs use it as shape and as clip, so a change here
 * reshapes them together.
 */
const EGG = 'M110 8 C164 8 196 92 196 146 C196 204 156 232 110 232 C64 232 24 204 24 146 C24 92 56 8 110 8Z';
/**
 * Runs past both sides of the egg, so that the break still reaches the edges after clipping. Its
 * ends stay open, because hatchedEgg appends the lower corners to close it.
 */
const CRACK = 'M0 128 L44 112 L66 142 L96 114 L124 144 L154 114 L178 138 L220 116';
const shell = () =>
  metal(path(EGG), 'gold', 20) +
  clipped(path(EGG), goldCloud(58, 198, 0.5) + goldCloud(166, 202, 0.45)) +
  group(blur(oval(146, 62, 11, 26, 'fill="#fff" opacity=".8"'), 3), 'rotate(-24 146 62)');

function goldenEgg() {
  // The sash is drawn wider than the egg, and the clip in the return below cuts it to the outline.
  const sash = toned(path('M0 112 Q110 150 220 112 V146 Q110 184 0 146Z'), PALETTE.red, { depth: 6 });
  const seal =
    metal(oval(110, 148, 36), 'gold', 4) +
    toned(oval(110, 148, 30), PALETTE.red, { depth: 5 }) +
    title('福', 110, 162, 40, { edgeWidth: 0, fill: PALETTE.gold.slice(0, 2), bold: 0.8 });
  return shadow(shell() + clipped(path(EGG), sash) + shadow(seal, { down: 3, spread: 2 }));
}

/**
 * The packets come before the shell, so its lower half hides their ends. The clip follows the
 * crack itself, which leaves about half of the 9 px stroke visible as the broken edge.
 */
const hatchedEgg = () =>
  glow(110, 104, 104, ['#fff', ['#fff3b0', 0.5, 0.8], ['#ffe27a', 1, 0]]) +
  packet(12, 52, 104, -24) +
  packet(104, 52, 104, 24) +
  shadow(packet(46, 10, 128), { colour: PALETTE.red[3] }) +
  shadow(
    clipped(path(`${CRACK} V240 H0Z`), shell() + clipped(path(EGG), path(CRACK, roundStroke('#fff8dc', 9)))),
  );

export const cashOut: Picture[] = [
  atScale(
    0.9,
    whole('view-stair', 624, 340, (width, height) => view(ABOVE_THE_CLOUDS, width, height), 2),
  ),
  whole(
    'stair-rock',
    84,
    64,
    () => floatingRock(42, 9, 0.39, ['#b9a9e6', '#6a5cb8'], ['#d6f5a8', '#5fc49c']),
    4,
  ),
  atScale(1.2, whole('egg', 220, 240, goldenEgg, 14)),
  atScale(1.2, whole('egg-hatched', 220, 240, hatchedEgg, 14)),
];
