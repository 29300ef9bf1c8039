// Pictures of the lasso fair.

import { CLOTH } from '../../figures/cloth.ts';
import { cloud } from '../../landscapes/props.ts';
import { pennants, tuft } from '../../landscapes/scenes/playgrounds.ts';
import { slope } from '../../landscapes/wonders.ts';
import { ox } from '../../skeletons/generators/ox.ts';
import { svgOfPose } from '../../skeletons/rig/svgOfPose.ts';
import { PALETTE } from '../kit/palette.ts';
import { blur, box, oval, path, soft } from '../kit/soft.ts';
import { type Picture, whole } from '../picture.ts';
import { placed, stroke } from '../pieces/masonry.ts';
import { inset, orb } from '../pieces/opening.ts';
import { packet } from '../pieces/things.ts';

const WOOD = ['#f0c48c', '#c4834a', '#96582c'];
/**
 * The posts are 144 px apart, which is four planks. They are fixed for a width of 720, whereas the
 * planks follow the width, so a wider fence needs more entries here.
 */
const POSTS = [0, 144, 288, 432, 576, 720];
const PLANK = 36;

/** Draws a fence without gaps. It hides that the onlookers behind it end at the waist. */
function fence(width: number, height: number): string {
  const wood = (shape: string, tones = WOOD) => soft(shape, tones, { depth: 5, shade: '#5c3018' });
  const foot = height - 14;
  // A width of 720 gives 20 planks in two alternating tones. A width that isn't a multiple of 36
  // would lose the fraction and leave a gap at the right.
  const planks = Array.from({ length: width / PLANK }, (_, i) =>
    wood(box(i * PLANK, 16, PLANK, foot - 16, 3), i % 2 ? ['#dca468', '#b8763f'] : ['#e8b47a', '#c4834a']),
  );
  // The first and last posts are centred on the edges of the picture, so half of each lies outside
  // it.
  const posts = POSTS.map(
    x =>
      wood(box(x - 11, 8, 22, foot - 4, 6)) + soft(oval(x, 8, 14, 11), PALETTE.red.slice(0, 3), { depth: 4 }),
  );
  const grass = tuft(['#d9f5ac', '#7fc46f', '#3f9a62']);
  // Later parts cover earlier ones. The string of pennants before the post at 144 runs from x 10
  // to 134. Both ends lie 1 px inside the posts, which reach 11 px to each side and are painted
  // afterwards, so no loose end shows.
  return (
    blur(path(`M-20 ${foot - 6} H${width + 20} V${foot + 10} H-20Z`, 'fill="#1f5f42" opacity=".35"'), 4) +
    planks.join('') +
    wood(box(-10, 10, width + 20, 18, 6)) +
    POSTS.slice(1)
      .map(x => pennants([x - 134, 28], [x - 10, 28], 9, 5, 0.66))
      .join('') +
    posts.join('') +
    POSTS.map(x => grass(x + 6, foot + 8, 0.6) + grass(x + 78, foot + 5, 0.4)).join('')
  );
}

/** Draws the ox that escapes with the player's red packet, and the rope that it leaves behind. */
function runaway(): string {
  const grass = tuft(['#d9f5ac', '#62c48c', '#1f7f72']);
  // One open curve that crosses itself. It is painted before the dust and the ox, so they cover it
  // where they overlap.
  const rope = 'M560 244 C520 250 500 222 470 226 C420 232 400 214 432 206 C470 198 490 220 458 228';
  // Sandy tones for the landscape cloud, which serves here as the dust behind the ox.
  const dust = ['#fffaf0', '#f0d4a0'];
  return (
    orb(440, 92, 30, '#ffe9b0') +
    slope('-40 110, 160 92, 380 126, 600 100', ['#c6efb0', '#8fd696'], '#1f7f72') +
    slope('-40 176, 260 164, 600 172', ['#f9e6b8', '#e8bf80'], '#a8621f') +
    pennants([330, 0], [570, 10], 20, 6, 0.8) +
    grass(520, 178, 0.7) +
    stroke(rope, PALETTE.red[2], 8) +
    stroke('M330 112 h70 M350 136 h84 M336 158 h50', '#ffffff', 5, 0.85) +
    cloud(388, 186, 0.24, 0.8, dust) +
    cloud(324, 204, 0.4, 0.95, dust) +
    placed(190, 228, svgOfPose(ox(CLOTH.gold, CLOTH.ruby, true), 'move', 0.2), 0.84) +
    packet(206, 14, 76, 18)
  );
}

/**
 * The fence gets its scale after the spread, so that 1.25 wins over a scale from whole. The emblem
 * reuses the pose of the runaway ox, the same moment of 'move', in other colours and at 0.34
 * instead of 0.84.
 */
export const cattle: Picture[] = [
  { ...whole('fair-fence', 720, 100, fence, 4), scale: 1.25 },
  inset('escape', ['#ffab7f', ['#ffe9bd', 0.5]], runaway),
  whole(
    'emblem-ox',
    100,
    100,
    () => placed(54, 90, svgOfPose(ox(CLOTH.bark, CLOTH.jade), 'move', 0.2), 0.34),
    4,
  ),
];
