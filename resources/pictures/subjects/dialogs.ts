// What only toasts and reward dialogs show.
import { PALETTE } from '../kit/palette.ts';
import { box, clipped, glow, group, oval, path, shadow, soft } from '../kit/soft.ts';
import { nine, type Picture, whole } from '../picture.ts';
import { swirl } from '../pieces/frames.ts';
import { ingot, metal } from '../pieces/treasures.ts';

const LACQUER = { depth: 10, shade: PALETTE.red[3], shadeAlpha: 0.5, lightAlpha: 0.6 };

/** Its pale rim sets it off from the black behind windows as well as from a bright landscape. */
const toast = (w: number, h: number) =>
  shadow(box(0, 0, w, h, 28, 'fill="#2f2866" opacity=".95"'), { down: 4, spread: 5 }) +
  box(1, 1, w - 2, h - 2, 27, 'fill="none" stroke="#cfc6ff" stroke-width="2" opacity=".7"');

/** A packet with its flap up and gold rising from it, 220 x 260. */
function openPacket() {
  const flap = soft(path('M24 96 C24 44 70 6 110 4 C150 6 196 44 196 96Z'), ['#f4434a', '#b5123a'], LACQUER);
  const back = soft(box(24, 80, 172, 170, 18), ['#9c0f33', '#c9183f'], LACQUER);
  const slip = soft(box(44, 52, 132, 150, 14), ['#fffdf6', '#ffdf9a'], { depth: 5, shade: '#e08a1c' });
  const hem = 'M24 128 C64 176 156 176 196 128';
  const pocket = path(`${hem} V236 Q196 258 174 258 H46 Q24 258 24 236Z`);
  const front =
    soft(pocket, ['#ff7a6b', '#f0323f', '#c9163c'], LACQUER) +
    clipped(
      pocket,
      path(hem, 'fill="none" stroke="#ffd66b" stroke-width="9"') +
        group(swirl(0, 0, 1), 'translate(92 232) scale(.6)'),
    );
  const clasp = metal(oval(110, 168, 21), 'gold', 4) + box(103, 161, 14, 14, 3, 'fill="#c9183f"');
  return shadow(
    flap +
      back +
      shadow(slip, { down: 0, spread: 4, colour: PALETTE.red[3] }) +
      glow(110, 100, 74, ['#fffbe0', ['#ffe27a', 1, 0]]) +
      ingot(58, 48, 104) +
      front +
      shadow(clasp, { down: 2, spread: 2, colour: PALETTE.red[3] }),
    { alpha: 0.26 },
  );
}

export const dialogs: Picture[] = [
  nine('toast', 30, toast, 16),
  whole('packet-open', 220, 260, openPacket, 16),
];
