// The thunderstorm in the window that tells newcomers about a failed level-up.
import { bothSides } from '../kit/bands.ts';
import { blur, group, path } from '../kit/soft.ts';
import { atScale, type Picture, whole } from '../picture.ts';
import { auspiciousCloud } from '../pieces/festive.ts';
import { type Scenery, view } from '../pieces/views.ts';

const THUNDERHEAD = ['#a79fdc', '#7168b4', '#4a4290', '#1c1546'];
const STORM: Scenery = {
  sky: ['#1c1546', '#43388f', '#7a62b8'],
  peaks: ['#2b2462', '#6a5cb0'],
  ground: ['#8f86cc', '#3b3478'],
  light: '#a996ff',
  // The clouds are drawn to the right of x 0, moved to the middle (276 for a width of 552) and
  // mirrored for the left. The second pair lies 46 px below the given `y`.
  near: (width, y) =>
    bothSides(side =>
      group(
        auspiciousCloud(230, 40, 220, THUNDERHEAD) + auspiciousCloud(226, y + 46, 200, THUNDERHEAD),
        `translate(${width / 2} 0) scale(${side} 1)`,
      ),
    ),
};

/**
 * The zigzag spans x 22 to 112 and y 0 to 280, so it uses the full height of its picture.
 */
const BOLT = 'M74 0 L28 104 H58 L22 196 H46 L26 280 L100 164 H70 L108 76 H80 L112 0Z';
/**
 * The blurred violet copy comes first and shows as a glow around the sharp bolt.
 */
const lightning = () => blur(path(BOLT, 'fill="#c9b4ff"'), 8) + path(BOLT, 'fill="#fff6c4"');

export const newcomer: Picture[] = [
  atScale(
    0.8,
    whole('view-storm', 552, 420, (width, height) => view(STORM, width, height), 2),
  ),
  atScale(1, whole('lightning', 130, 280, lightning, 16)),
];
