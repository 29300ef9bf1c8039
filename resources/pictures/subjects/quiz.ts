import { box, path, shadow, soft } from '../kit/soft.ts';
import { type Picture, whole } from '../picture.ts';

/** The square in which a character is written, with its dotted guide lines. */
const writingSquare = (size: number) =>
  shadow(soft(box(0, 0, size, size, 20), ['#ffffff', '#fff3da'], { depth: 5, shade: '#d99a4a' }), {
    down: 3,
    spread: 3,
    alpha: 0.25,
  }) +
  box(8, 8, size - 16, size - 16, 13, 'fill="none" stroke="#e8807a" stroke-width="2.5"') +
  path(
    `M${size / 2} 8 V${size - 8} M8 ${size / 2} H${size - 8}`,
    'stroke="#f2b3a8" stroke-width="2" stroke-dasharray="6 6"',
  );

export const quiz: Picture[] = [whole('writing-square', 128, 128, writingSquare)];
