// Small pictures that many rigs share. All are 100 px in size. The white ones are tinted where they are used.
import { cloud } from '../../landscapes/props.ts';
import { type Drawing, drawAt } from '../../pictures/kit/icons.ts';
import {
  blur,
  box,
  glow,
  group,
  linearGradient,
  oval,
  path,
  radialGradient,
  shadow,
  soft,
} from '../../pictures/kit/soft.ts';
import { coin, packet } from '../../pictures/pieces/things.ts';
import { type Art, art, centredBox } from '../rig/rig.ts';

/**
 * Rigs scale these pictures relative to this size. The turtle's tear at scale 0.24, for example,
 * is 24 px high, empty margin included.
 */
export const SPRITE_SIZE = 100;
/**
 * As a tint, a colour needs all six hex digits, because the bake step cuts it into pairs at fixed
 * positions.
 */
export const LIGHT = {
  gold: '#ffd45c',
  cream: '#fff3c4',
  jade: '#6fefc8',
  rose: '#ff9cc8',
  blue: '#8fd4ff',
  violet: '#c0a0ff',
};

/**
 * `density` is the number of texture px per px of the drawing, so it sets only the sharpness and
 * the space in the atlas. At 0.64, the 100 px box takes 64 px of texture.
 */
const sprite = (draw: () => string, density: number) => art(centredBox(SPRITE_SIZE), draw, density);
/**
 * One stop of a gradient. The offset runs from 0 to 1, from the middle outwards in `glow` and from
 * the top down in the streak and the beam.
 */
const white = (offset: number, alpha: number) => ['#fff', offset, alpha] as const;
const WHITE = 'fill="#fff"';

export const GLOW = sprite(
  () => glow(0, 0, 49, [white(0, 1), white(0.3, 0.7), white(0.65, 0.2), white(1, 0)]),
  0.64,
);
export const MOTE = sprite(() => glow(0, 0, 48, [white(0.25, 1), white(0.4, 0.35), white(1, 0)]), 0.32);
export const STAR = sprite(
  () =>
    glow(0, 0, 32, [white(0, 0.7), white(1, 0)]) +
    path('M0 -48 Q6 -6 48 0 Q6 6 0 48 Q-6 6 -48 0 Q-6 -6 0 -48Z', WHITE),
  0.64,
);
/**
 * The alpha peaks at 0.9 of the radius of 49, so the bright line lies about 44 px from the middle.
 * Everything within 0.6 of the radius stays empty.
 */
export const RING = sprite(
  () => glow(0, 0, 49, [white(0.6, 0), white(0.84, 0.35), white(0.9, 1), white(0.93, 0.9), white(1, 0)]),
  1.6,
);
/** A streak of light. Its head points up. */
export const STREAK = art(
  centredBox(12, SPRITE_SIZE),
  () => {
    // `def` has to be part of the same drawing as the shape, since `fill` only refers to the
    // gradient defined there.
    const fading = linearGradient([white(0, 1), white(1, 0)]);
    return fading.def + path('M-4 -44 Q0 -53 4 -44 L1 49 L-1 49Z', `fill="${fading.fill}"`);
  },
  1.2,
);
/** A beam of light that stands on 0 0. It fades upwards and to both sides. */
export const BEAM = art(
  [-50, -100, 100, 104],
  () => {
    const fading = linearGradient([white(0.05, 0), white(0.45, 0.75), white(1, 1)]);
    return blur(fading.def + path('M-28 -100 L28 -100 L28 -9 Q0 -1 -28 -9Z', `fill="${fading.fill}"`), 3.5);
  },
  0.8,
);

/**
 * The rays repeat every 360 / 12 = 30 degrees, so a turn by a multiple of 30 ends on the same
 * picture.
 */
export const RAY_COUNT = 12;
export const RAYS = sprite(() => {
  // The gradient is centred on 0 0, the point the rays are rotated about, so one definition serves
  // them all. It reaches alpha 0 at 49 px, before the blunt end of a ray at 50 px, so that no hard
  // edge shows.
  const fading = radialGradient([white(0.1, 1), white(0.55, 0.55), white(1, 0)], {
    cx: 0,
    cy: 0,
    r: 49,
    px: true,
  });
  const ray = (_: unknown, i: number) =>
    group(path('M0 0 L-6 -50 L6 -50Z', `fill="${fading.fill}"`), `rotate(${(i * 360) / RAY_COUNT})`);
  return fading.def + Array.from({ length: RAY_COUNT }, ray).join('');
}, 2);

/** Pointed rays of different lengths. */
export const FLARE = sprite(() => {
  const fading = radialGradient([white(0.3, 1), white(1, 0.2)], { cx: 0, cy: 0, r: 49, px: true });
  // Sixteen rays stand 22.5 degrees apart. The remainder of the length shifts each by 0 to 6
  // degrees, which makes the star irregular but the same in every build. The second ray, 27 px
  // long, stands at 22.5 + 6 = 28.5 degrees.
  const ray = (length: number, i: number) =>
    group(
      path(`M-3.4 0 L0 ${-length} L3.4 0Z`, `fill="${fading.fill}"`),
      `rotate(${i * 22.5 + (length % 7)})`,
    );
  // Long and short rays alternate. A length must stay below 50 to fit into the sprite's box.
  return fading.def + [49, 27, 40, 24, 47, 30, 36, 22, 48, 26, 42, 29, 45, 23, 38, 28].map(ray).join('');
}, 2);

export const MIST = art(
  centredBox(SPRITE_SIZE, 50),
  () => blur(oval(-14, 4, 22, 6, WHITE) + oval(4, -3, 18, 9, WHITE) + oval(18, 5, 18, 5, WHITE), 4.5),
  0.9,
);
export const PUFF = sprite(
  () =>
    soft(oval(-20, 8, 26) + oval(4, -14, 30) + oval(22, 10, 25) + oval(0, 18, 26), ['#ffffff', '#e6e2fb'], {
      depth: 9,
      shade: '#8a7de0',
    }),
  0.9,
);
export const CLOUD = art(centredBox(SPRITE_SIZE, 44), () => cloud(0, 2, 0.32, 1), 2.6);
export const BUBBLE = sprite(
  () => glow(0, 0, 46, [white(0.6, 0.08), white(0.92, 0.7), white(1, 0.9)]) + oval(16, -20, 10, 7, WHITE),
  0.48,
);
export const TEAR = sprite(
  () =>
    soft(
      path('M0 -46 C12 -18 32 -2 32 16 C32 56 -32 56 -32 16 C-32 -2 -12 -18 0 -46Z'),
      ['#e6f8ff', '#5fb8f5'],
      { lightAlpha: 1 },
    ),
  0.48,
);
/**
 * A plain rectangle has no detail to lose, so 24 px of texture are enough.
 */
export const SCRAP = sprite(() => box(-40, -24, 80, 48, 10, WHITE), 0.24);

const BLADE = 'M0 -46 C34 -22 34 22 0 46 C-34 22 -34 -22 0 -46Z';
export const LEAF = sprite(
  () =>
    soft(path(BLADE), ['#b5f09a', '#35b585'], { shade: '#0b5a55' }) +
    path('M0 -30 L0 44', 'stroke="#e9ffd0" stroke-width="3" opacity=".7"'),
  0.48,
);
export const PETAL = sprite(
  () =>
    soft(path('M0 46 C-44 14 -34 -36 -10 -44 L0 -32 L10 -44 C34 -36 44 14 0 46Z'), ['#fff1f6', '#ff8fbf'], {
      shade: '#d9407f',
    }),
  0.48,
);

/** Makes a sprite from an icon or a drawing. `seenAt` is the size in px at which it is usually shown. */
export const iconSprite = (what: Drawing, seenAt: number): Art =>
  sprite(() => drawAt(what, -49, -49, 98), (seenAt * 1.3) / SPRITE_SIZE);
/**
 * The density is 72 * 1.3 / 100 = 0.936, so the coin takes 94 px in the atlas, a little more than
 * the size at which it is shown.
 */
export const COIN = iconSprite(coin, 72);
export const PACKET = iconSprite(packet, 80);
export const HEART = iconSprite('red-heart', 48);

/** Makes a picture at its final size, with the shadow that icons have on lobby entrances. */
export const stillPicture = (what: Drawing, size: number): Art =>
  art(
    centredBox(size + 24),
    () => shadow(drawAt(what, -size / 2, -size / 2, size), { down: 3, spread: 2.5, alpha: 0.28 }),
    size > 130 ? 1.1 : 1.5,
  );
