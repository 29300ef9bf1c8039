// The lasso fair.
import { pennants, tuft } from '../../landscapes/scenes/playgrounds.ts';
import { PALETTE } from '../kit/palette.ts';
import { blur, box, oval, path, soft } from '../kit/soft.ts';
import { type Picture, whole } from '../picture.ts';

const WOOD = ['#f0c48c', '#c4834a', '#96582c'];
const POSTS = [0, 144, 288, 432, 576, 720];
const PLANK = 36;

/** Closed, since the onlookers behind it end at the waist. */
function fence(width: number, height: number): string {
  const wood = (shape: string, tones = WOOD) => soft(shape, tones, { depth: 5, shade: '#5c3018' });
  const foot = height - 14;
  const planks = Array.from({ length: width / PLANK }, (_, i) =>
    wood(box(i * PLANK, 16, PLANK, foot - 16, 3), i % 2 ? ['#dca468', '#b8763f'] : ['#e8b47a', '#c4834a']),
  );
  const posts = POSTS.map(
    x =>
      wood(box(x - 11, 8, 22, foot - 4, 6)) + soft(oval(x, 8, 14, 11), PALETTE.red.slice(0, 3), { depth: 4 }),
  );
  const grass = tuft(['#d9f5ac', '#7fc46f', '#3f9a62']);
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

export const cattle: Picture[] = [{ ...whole('fair-fence', 720, 100, fence, 4), scale: 1.25 }];
