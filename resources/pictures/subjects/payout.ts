// Pictures for the windows in which the player withdraws money to the wallet.
import { PALETTE } from '../kit/palette.ts';
import { box, group, oval, path, shadow, soft } from '../kit/soft.ts';
import { type Picture, whole } from '../picture.ts';
import { roundStroke, times } from '../pieces/lacquer.ts';
import { metal } from '../pieces/treasures.ts';

/**
 * The step of 3.2 radii leaves a gap of 1.2 radii between the dots. With radius 8 the middles are
 * 25.6 px apart.
 */
const dots = (x: number, y: number, radius: number, colour: string) =>
  [-1, 0, 1].map(step => oval(x + step * radius * 3.2, y, radius, radius, `fill="${colour}"`)).join('');

/** Draws two speech bubbles, which stand for the player's account in the messenger. */
function chatBubbles() {
  const [light, middle, deep, edge] = PALETTE.jade;
  // The outline includes the tail at the lower left, so fill, shading and shadow treat both as one
  // shape.
  const near = path(
    'M70 6 C108 6 136 30 136 60 S108 114 70 114 Q60 114 50 112 L24 126 L30 104 C14 94 4 78 4 60 C4 30 32 6 70 6Z',
  );
  const far = path(
    'M126 70 C154 70 174 88 174 110 C174 122 168 133 157 140 L161 156 L141 148 Q134 150 126 150 C98 150 78 132 78 110 S98 70 126 70Z',
  );
  // Despite its name, `far` is drawn last and covers the lower right part of the jade bubble. The
  // dots of each bubble follow it directly, so the white bubble can't be covered by the first
  // dots.
  return (
    shadow(soft(near, [light, middle, deep], { depth: 8, shade: edge })) +
    dots(70, 54, 8, '#fff') +
    shadow(soft(far, ['#ffffff', '#e9f3ff'], { depth: 6 })) +
    dots(126, 110, 6, deep)
  );
}

/** Draws a phone that has just received a verification code. */
function phoneWithCode() {
  const [light, middle, deep, edge] = PALETTE.jade;
  // The case has its middle at 40 + 56 = 96 and 6 + 94 = 100. The turn below uses this point, so
  // moving the case means changing the turn too.
  const phone =
    metal(box(40, 6, 112, 188, 24), 'gold', 5) +
    soft(box(48, 14, 96, 172, 17), [light, middle, deep], { depth: 9, shade: edge }) +
    box(80, 22, 32, 7, 3.5, `fill="${edge}" opacity=".5"`) +
    soft(oval(96, 136, 28), ['#ffffff', '#e9fff6'], { depth: 4, shade: deep }) +
    path('M83 136 L93 146 L110 126', roundStroke(deep, 8));
  // The six dots stand for the digits. They run from x 108 to 213, centred in the box from 84 to
  // 236.
  const message =
    soft(box(84, 36, 152, 56, 24) + path('M104 88 L98 110 L130 88Z'), ['#ffffff', '#ffeccb'], { depth: 5 }) +
    times(6, index => oval(108 + index * 21, 64, 6.5, 6.5, `fill="${PALETTE.red[1]}"`));
  // The turn applies to the phone alone, so the message stays upright. It comes second because it
  // overlaps the phone.
  return shadow(group(phone, 'rotate(-8 96 100)')) + shadow(message, { down: 4, spread: 4 });
}

/**
 * The sizes must match the coordinates in the drawings, which are fixed numbers.
 */
export const payout: Picture[] = [
  whole('chat-bubbles', 178, 160, chatBubbles, 14),
  whole('phone-code', 240, 200, phoneWithCode, 14),
];
