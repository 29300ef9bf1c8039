// Pictures that only toasts and reward dialogs show.
import { title } from '../kit/letters.ts';
import { PALETTE } from '../kit/palette.ts';
import { box, clipped, glow, group, path, shadow, soft } from '../kit/soft.ts';
import { nineSlice, type Picture, whole } from '../picture.ts';
import { ingot } from '../pieces/treasures.ts';

const LACQUER = { depth: 10, shade: PALETTE.red[3], shadeAlpha: 0.5, lightAlpha: 0.6 };

/** Draws the background of a toast. Its pale rim makes it visible on dark and on bright backgrounds. */
const toast = (w: number, h: number) =>
  shadow(box(0, 0, w, h, 28, 'fill="#2f2866" opacity=".95"'), { down: 4, spread: 5 }) +
  box(1, 1, w - 2, h - 2, 27, 'fill="none" stroke="#cfc6ff" stroke-width="2" opacity=".7"');

/** Draws an open red packet with gold ingots tumbling out, 220 x 260 px. */
function openPacket() {
  const flap = soft(path('M42 112 L98 34 Q110 22 122 34 L178 112Z'), ['#f4434a', '#b5123a'], LACQUER);
  const back = soft(box(42, 100, 136, 90, 10), ['#9c0f33', '#c9183f'], LACQUER);
  const hem = 'M42 112 L110 146 L178 112';
  const pocket = path(`${hem} V240 Q178 258 160 258 H60 Q42 258 42 240Z`);
  const front =
    soft(pocket, ['#ff7a6b', '#f0323f', '#c9163c'], LACQUER) +
    clipped(pocket, path(hem, 'fill="none" stroke="#ffd66b" stroke-width="11"')) +
    title('福', 110, 228, 68, { edgeWidth: 0, fill: ['#fff0a8', '#ffc93f'], bold: 2 });
  const tumbling = (x: number, y: number, size: number, turn: number) =>
    group(ingot(-size / 2, -size / 2, size), `translate(${x} ${y}) rotate(${turn})`);
  const gold = tumbling(74, 104, 70, -22) + tumbling(146, 104, 70, 20) + tumbling(110, 92, 92, 0);
  const flying = tumbling(28, 52, 50, -34) + tumbling(190, 36, 56, 28);
  const light = glow(110, 96, 96, ['#fff', ['#fff3b0', 0.45, 0.85], ['#ffe27a', 1, 0]]);
  return group(
    shadow(flap + back, { alpha: 0.26 }) + light + shadow(gold + front + flying, { alpha: 0.26 }),
    'rotate(-6 110 150)',
  );
}

export const dialogs: Picture[] = [
  nineSlice('toast', 30, toast, 16),
  whole('packet-open', 220, 260, openPacket, 16),
];
