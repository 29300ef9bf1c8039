// Coins, red packets and other rewards.
import { title } from '../kit/letters.ts';
import { PALETTE } from '../kit/palette.ts';
import { box, clipped, glow, group, oval, path, shadow, soft } from '../kit/soft.ts';
import { atScale, type Picture, square, squareWithShadow, whole } from '../picture.ts';
import { warmGround } from '../pieces/festive.ts';
import { swirl } from '../pieces/frames.ts';
import { beams, cashClock, clapper, coin, finger, halo, packet, phone, wheel } from '../pieces/things.ts';
import { chest, coinPile, ingot, type Metal, metal, packetPile } from '../pieces/treasures.ts';

/**
 * Builds the list of reward pictures as SVG strings. Small pictures mostly hand a shared drawing
 * function to square or squareWithShadow, which supply x, y and size. The large packet is drawn
 * here in layers, whose functions take the width and height given to whole. Its back, pocket, flap
 * and lining share the width 520, so their edges line up when they are stacked.
 */
const CHESTS: Metal[] = ['copper', 'silver', 'gold'];
/**
 * There is no open copper chest, so the list has no picture called chest-copper-open.
 */
const OPEN_CHESTS: Metal[] = ['silver', 'gold'];
const LACQUER = { depth: 22, shade: PALETTE.red[3], shadeAlpha: 0.55, lightAlpha: 0.6 };

// A red packet as large as a window. It has layers, so that it can open: the back, the pocket, and both sides of the flap.
const hemmed = (shape: string, hem: string, tones: string[]) =>
  soft(path(shape), tones, LACQUER) +
  clipped(path(shape), path(hem, 'fill="none" stroke="#ffd66b" stroke-width="14"'));
/**
 * The box is 60 taller than the picture, which keeps its lower edge straight. With h = 260 the
 * lower corners begin to round at 272, already below the picture.
 */
const envelopeBack = (w: number, h: number) =>
  soft(box(0, 0, w, h + 60, 48), ['#b5123a', '#7d0d2e'], LACQUER);
function envelopePocket(w: number, h: number) {
  // One curve serves as the upper outline and as the gold line, so the two can't drift apart. It
  // sags to three quarters of 130, which is 97.5, in the middle. Clipping to the outline leaves
  // the inner half of the line, 7 of its 14.
  const hem = `M0 0 C110 130 ${w - 110} 130 ${w} 0`;
  return (
    hemmed(`${hem} V${h - 48} q0 48 -48 48 H48 q-48 0 -48 -48Z`, hem, ['#ff7a6b', '#f0323f', '#c9163c']) +
    swirl(96, h - 80, 1) +
    group(swirl(96, h - 80, 1), `translate(${w} 0) scale(-1 1)`)
  );
}
function envelopeFlap(w: number, h: number) {
  // The control points lie below the picture so that the curve itself just reaches the lower edge.
  // With h = 470 it starts at 400, aims at 493 and is lowest at 469.75.
  const hem = `M0 ${h - 70} C130 ${h + 23} ${w - 130} ${h + 23} ${w} ${h - 70}`;
  const flap = hemmed(`${hem} V48 q0 -48 -48 -48 H48 Q0 0 0 48Z`, hem, ['#ff9383', '#f4434a']);
  return shadow(flap, { down: 8, spread: 5, colour: PALETTE.red[3], alpha: 0.5 });
}
function envelopeLining(w: number, h: number) {
  // The hem includes both upright sides but not the base, which is closed by the Z in the outline
  // alone. So no gold line runs along the bottom. With h = 290 the arch peaks at 15.5.
  const hem = `M0 ${h} V${h - 90} C90 -46 ${w - 90} -46 ${w} ${h - 90} V${h}`;
  return hemmed(`${hem}Z`, hem, ['#f4434a', '#b5123a']);
}
const slip = (w: number, h: number) =>
  soft(box(0, 0, w, h, 28), ['#fffdf6', '#ffdf9a'], { depth: 10, shade: '#e08a1c' }) +
  box(16, 16, w - 32, h - 32, 18, 'fill="none" stroke="#f5b04a" stroke-width="4"');
const seal = () =>
  shadow(metal(oval(80, 80, 80), 'gold', 10), { colour: PALETTE.red[3], alpha: 0.5 }) +
  oval(80, 80, 65, 65, 'fill="none" stroke="#e08a1c" stroke-width="3" opacity=".6"') +
  title('开', 80, 112, 92, { edgeWidth: 0, fill: ['#b3372a'], bold: 3 });
const GLINT = 'M32 0 C34 22 42 30 64 32 C42 34 34 42 32 64 C30 42 22 34 0 32 C22 30 30 22 32 0Z';

export const rewards: Picture[] = [
  whole('halo', 240, 240, () => halo(120, 120, 120)),
  whole('beams', 240, 240, () => beams(120, 120, 120, '#fff3d6')),
  whole('halo-jade', 240, 240, () => halo(120, 120, 120, '#5fe0c0')),
  whole('warm-ground', 240, 240, warmGround, 2),
  whole(
    'glint',
    64,
    64,
    () => glow(32, 32, 26, ['#fff3b0', ['#ffe27a', 1, 0]]) + path(GLINT, 'fill="#fff"'),
    2,
  ),
  atScale(2, square('coin', 124, coin)),
  square('packet', 204, packet),
  square('wheel', 72, wheel),
  square('phone', 72, phone),
  square('cash-clock', 72, cashClock),
  square('clapper', 60, clapper),
  whole('finger', 92, 92, () => finger(27.6, 0), 22),
  ...[1, 2, 3].map(amount =>
    squareWithShadow(`coins-${amount}`, 160, (x, y, size) => coinPile(x, y, size, amount)),
  ),
  squareWithShadow('packets', 160, packetPile),
  squareWithShadow('ingot', 120, ingot),
  ...CHESTS.map(kind => squareWithShadow(`chest-${kind}`, 140, (x, y, size) => chest(x, y, size, kind))),
  ...OPEN_CHESTS.map(kind =>
    squareWithShadow(`chest-${kind}-open`, 140, (x, y, size) => chest(x, y, size, kind, true)),
  ),
  atScale(0.5, whole('envelope-back', 520, 260, envelopeBack, 0)),
  atScale(1, whole('envelope-pocket', 520, 600, envelopePocket, 4)),
  atScale(1, whole('envelope-flap', 520, 470, envelopeFlap, 18)),
  atScale(0.7, whole('envelope-lining', 520, 290, envelopeLining, 4)),
  atScale(0.7, whole('envelope-slip', 440, 440, slip, 4)),
  whole('seal', 160, 160, seal, 22),
  atScale(
    3,
    whole('dollar', 40, 35, () => coin(2.5, 0, 35), 2),
  ),
  squareWithShadow('redBag', 96, packet),
];
