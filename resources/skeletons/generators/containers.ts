// Things that open: chests, red packets, scrolls.
import type { Drawing } from '../../pictures/kit/icons.ts';
import { title } from '../../pictures/kit/letters.ts';
import { PALETTE, PAPER } from '../../pictures/kit/palette.ts';
import { box, oval, path, shadow, soft } from '../../pictures/kit/soft.ts';
import { chest, type Metal, metal } from '../../pictures/pieces/treasures.ts';
import { during, ease, hidden, mix, overshoot, popIn, progress, shake, wave, wobble } from '../rig/motion.ts';
import { art, centredBox, type Motion, once, type Part, type Rig, singleClip } from '../rig/rig.ts';
import { blast, halo } from './lights.ts';
import { burst } from './particles.ts';
import { COIN, stillPicture } from './sprites.ts';

/**
 * Fixes the metal and the state of the lid, and leaves a function of position and size, which is
 * the form that stillPicture takes.
 */
export const chestOf =
  (kind: Metal, open = false): Drawing =>
  (x, y, size) =>
    chest(x, y, size, kind, open);

/** Makes a chest that lands, shakes and throws out its coins, all within two seconds. */
export function openingChest(kind: Metal): Rig {
  // Times here are shares of the clip. With 2.1 seconds, 0.45 is about 0.95 seconds after the
  // start.
  const opens = 0.45;
  // `alpha` stands after the spread, so it wins over an alpha that the shake may return. The open
  // chest uses the opposite test on the same limit, so exactly one of the two chests shows at any
  // time.
  const closed: Motion = time => ({ ...during(0.18, opens, shake)(time), alpha: time < opens ? 1 : 0 });
  const open: Motion = time => ({
    scale: 1 + 0.16 * wobble(progress(time, opens, 0.7), 1),
    alpha: time < opens ? 0 : 1,
  });
  // The outer popIn carries all the parts at once, while each part times itself by the same clip.
  // The halo comes first in the list to lie behind the chests, and light and coins come last to
  // lie in front.
  return singleClip(once(2.1), {
    motion: during(0, 0.16, popIn),
    parts: [
      { parts: [halo(640)], motion: during(opens, 0.6, popIn) },
      { art: stillPicture(chestOf(kind), 280), motion: closed },
      { art: stillPicture(chestOf(kind, true), 280), motion: open },
      blast(600, undefined, [opens, 0.75]),
      burst({ count: 14, size: 70, arts: [COIN], reach: 480, fall: 340, fan: 110, when: [opens, 1] }),
    ],
  });
}

/**
 * Shading shared by the packet and the rollers of the scroll, which replace only its depth.
 */
const RED = { depth: 10, shade: PALETTE.red[3], shadeAlpha: 0.55, lightAlpha: 0.7 };
/**
 * The pictures are made once and shared by all packets. The flap has its fold at y 0, so that
 * scaleY folds it about that edge. It serves twice, as the closed front and as the raised back.
 */
const ENVELOPE = {
  back: art(centredBox(184, 244), () => soft(box(-90, -120, 180, 240, 22), ['#b8143c', '#8f1030']), 0.8),
  card: art(centredBox(160, 170), () => soft(box(-77, -82, 154, 164, 14), PAPER, { shade: '#d99a4a' })),
  pocket: art(
    [-92, -56, 184, 178],
    () =>
      soft(
        path('M-90 -50 Q0 10 90 -50 V98 Q90 120 68 120 H-68 Q-90 120 -90 98Z'),
        ['#ff6b60', '#d91f40'],
        RED,
      ),
    1.3,
  ),
  flap: art(
    [-98, -4, 196, 132],
    () =>
      shadow(
        soft(path('M-90 22 Q-90 0 -68 0 H68 Q90 0 90 22 V76 Q0 142 -90 76Z'), ['#ff9383', '#f4434a'], RED),
        { down: 4, spread: 3 },
      ),
    1.3,
  ),
  seal: art(
    centredBox(84),
    () =>
      metal(oval(0, 0, 39), 'gold', 8) + title('开', 0, 17, 50, { edgeWidth: 0, fill: ['#b3372a'], bold: 2 }),
    1.6,
  ),
};

/**
 * Makes a red packet of 180 x 240 px with a card that rises out of it. `opened` returns for each clip how far the packet is
 * open, from 0 to 1. The seal spins in the clip `sealTurnsIn`.
 */
export function envelope(opened: Record<string, (time: number) => number>, sealTurnsIn?: string): Part {
  // Turns a motion that depends on how far the packet is open into one motion per clip. If a clip
  // is 0.4 open at some time, the part gets `motion(0.4)` then.
  const by = (motion: Motion): Record<string, Motion> =>
    Object.fromEntries(Object.entries(opened).map(([clip, share]) => [clip, time => motion(share(time))]));
  // The cosine runs through 4 * PI, which is two full turns. The seal is edge-on at scaleX 0,
  // mirrored at -1, and faces the front again at the end.
  const turning: Motion = time => ({ scaleX: Math.cos(ease(time) * 4 * Math.PI) });
  // The seal swells and fades over the first 0.3 of the opening. Halfway, at 0.15, it has scale
  // 1.5 and alpha 0.5.
  const seal = by(share => ({ scale: 1 + progress(share, 0, 0.3), alpha: 1 - progress(share, 0, 0.3) }));
  // The order of the parts is their depth: the card slides between back and pocket. The front flap
  // shrinks to nothing at 0.3, just where the rear one starts to rise with a negative scaleY, so
  // both look like one flap turning over. The card starts at 0.4, when the way is partly open. In
  // the clip `sealTurnsIn`, the spin replaces the fading of the seal.
  return {
    parts: [
      {
        art: ENVELOPE.flap,
        y: -104,
        tint: '#e0c0c0',
        motion: by(share => ({ scaleY: -0.62 * progress(share, 0.3, 0.55) })),
      },
      { art: ENVELOPE.back },
      { art: ENVELOPE.card, motion: by(share => ({ y: -66 * overshoot(progress(share, 0.4, 1)) })) },
      { art: ENVELOPE.pocket },
      { art: ENVELOPE.flap, y: -120, motion: by(share => ({ scaleY: 1 - progress(share, 0, 0.3) })) },
      { art: ENVELOPE.seal, y: -12, motion: sealTurnsIn ? { ...seal, [sealTurnsIn]: turning } : seal },
    ],
  };
}

/** Makes a sheet of paper between two rollers. In the given clip, the rollers move apart while `unrolled` goes from 0 to 1. */
export function scroll(
  width: number,
  height: number,
  clip: string,
  unrolled: (time: number) => number,
): Part {
  // Both are negative, so `-left` is the right edge.
  const [left, top] = [-width / 2, -height / 2];
  const paper = () =>
    soft(box(left, top, width, height), ['#f7c765', '#e8963a'], { depth: 4 }) +
    soft(box(left, top + 16, width, height - 32), PAPER, { depth: 14, shade: '#d99a4a', shadeAlpha: 0.4 }) +
    box(left + 34, top + 30, width - 68, height - 60, 14, 'fill="none" stroke="#f0c078" stroke-width="3"');
  // The gold rod is 20 px longer than the red cylinder at each end. For a height of 200, `top` is
  // -100 and the knobs sit at -124 and 124.
  const roller = art(
    centredBox(56, height + 84),
    () =>
      metal(
        box(-11, top - 26, 22, height + 52, 8) + oval(0, top - 24, 17, 15) + oval(0, 24 - top, 17, 15),
        'gold',
      ) + soft(box(-23, top - 6, 46, height + 12, 14), ['#f4574f', '#c9183f'], { ...RED, depth: 14 }),
  );
  // A rolled-up scroll still shows 7% of its paper, so the width never starts from zero.
  const share = (time: number) => mix(0.07, 1, unrolled(time));
  // The motion's x is added to the roller's own x, which gives `x * share`, the edge of the scaled
  // paper. With a width of 400 and a share of 0.07, the left roller moves from -200 by 186 to -14,
  // and the paper is 28 px wide. Both must use the same `share`, or the rollers would leave the
  // edges.
  return {
    parts: [
      {
        art: art(centredBox(width + 4, height + 4), paper, 0.7),
        motion: { [clip]: time => ({ scaleX: share(time) }) },
      },
      ...[left, -left].map(x => ({
        art: roller,
        x,
        motion: { [clip]: (time: number) => ({ x: x * (share(time) - 1) }) },
      })),
    ],
  };
}

/** Hides a part in the given clips. */
export const hiddenIn = (clips: string[], part: Part): Part => ({
  parts: [part],
  motion: Object.fromEntries(clips.map(clip => [clip, hidden])),
});

/** Shakes harder and harder, for things that are about to burst. */
export const rattle: Motion = time => ({ turn: 14 * time * wave(time, 4), scale: 1 + 0.25 * time });
