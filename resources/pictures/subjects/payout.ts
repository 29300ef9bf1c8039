// What the windows on the way to the player's wallet show.
import { PALETTE } from '../kit/palette.ts';
import { oval, path, shadow, soft } from '../kit/soft.ts';
import { type Picture, whole } from '../picture.ts';

const dots = (x: number, y: number, radius: number, colour: string) =>
  [-1, 0, 1].map(step => oval(x + step * radius * 3.2, y, radius, radius, `fill="${colour}"`)).join('');

/** The messenger account: two who talk. */
function chatBubbles() {
  const [light, middle, deep, edge] = PALETTE.jade;
  const near = path(
    'M70 6 C108 6 136 30 136 60 S108 114 70 114 Q60 114 50 112 L24 126 L30 104 C14 94 4 78 4 60 C4 30 32 6 70 6Z',
  );
  const far = path(
    'M126 70 C154 70 174 88 174 110 C174 122 168 133 157 140 L161 156 L141 148 Q134 150 126 150 C98 150 78 132 78 110 S98 70 126 70Z',
  );
  return (
    shadow(soft(near, [light, middle, deep], { depth: 8, shade: edge })) +
    dots(70, 54, 8, '#fff') +
    shadow(soft(far, ['#ffffff', '#e9f3ff'], { depth: 6 })) +
    dots(126, 110, 6, deep)
  );
}

export const payout: Picture[] = [whole('chat-bubbles', 178, 160, chatBubbles, 14)];
