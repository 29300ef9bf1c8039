// Animations in the lobby's 14 landscapes. They are slow and pale, so that they don't distract from the figure and the buttons.
import { dragon } from '../../figures/beast.ts';
import { bird } from '../../landscapes/props.ts';
import { icon } from '../../pictures/kit/icons.ts';
import { title } from '../../pictures/kit/letters.ts';
import { box, group, oval, path, soft } from '../../pictures/kit/soft.ts';
import { leaf } from '../../pictures/pieces/things.ts';
import { metal } from '../../pictures/pieces/treasures.ts';
import { atPlaybackRate } from '../generators/animatedIcon.ts';
import { flyingCrane } from '../generators/crane.ts';
import { koi } from '../generators/koi.ts';
import { glow, halo, ripples } from '../generators/lights.ts';
import { crowd, falling, mist, motes, rising, smoke, twinkles } from '../generators/particles.ts';
import { BUBBLE, iconSprite, LEAF, LIGHT, MIST, MOTE, PUFF, STREAK } from '../generators/sprites.ts';
import type { Catalog } from '../rig/files.ts';
import { float, mix, sway, swell, wave } from '../rig/motion.ts';
import { art, centredBox, loop, type Part, singleClip } from '../rig/rig.ts';

/** How far the painted lake of the first landscape lies below the place where the lobby plays the water animation. */
const BELOW_THE_SHORE = 480;
/**
 * On tall stages, the lobby's top row of buttons would cover the talisman and the dragon's head. So both are this much lower
 * than the places where the lobby plays their animations.
 */
const LOWERED_BY = { talisman: 270, dragon: 110 };

/**
 * Omitted arguments reach mist as undefined, which leaves the choice of tint and strength to
 * mist's own defaults.
 */
const veil = (width: number, tint?: string, alpha?: number) => singleClip(loop(12), mist(width, tint, alpha));
/**
 * x and y come after the spread, so they set the place whatever falling returns. The sign of
 * `wind` chooses the side to which the leaves drift, as with -150 and 130 in the first landscape.
 */
const leaves = (x: number, wind: number, count: number) =>
  singleClip(loop(10), {
    ...falling({ count, size: 26, arts: [LEAF], width: 160, height: 420, wind, tumble: 500 }),
    x,
    y: 170,
  });

/**
 * The negative scaleX mirrors the crane. Two landscapes use this same rig, so a change here shows
 * in both.
 */
const cranes = singleClip(loop(1.1), { parts: [flyingCrane(0.24)], scaleX: -1 });

/**
 * Builds a fire that stands on the origin, with all distances in proportion to `size`. The glow
 * and the sparks take `tint`, but the icon is recoloured only through `hue`, so a fire in another
 * colour needs both.
 */
function flame(size: number, tint: string, hue?: number): Part[] {
  // Without a hue, the icon gets an empty options object and keeps its own colours. The check is
  // against undefined because 0 is a valid hue too.
  const fire = iconSprite(
    (x, y, side) => icon('fire', x, y, side, hue === undefined ? {} : { tint: { hue: hue, light: 1.25 } }),
    size,
  );
  // Both scales follow the same wave with opposite signs, so the flame gets thinner as it gets
  // taller: at a wave value of 1 they are 0.94 and 1.1.
  const flicker = (time: number) => ({
    scaleX: 1 - 0.06 * wave(time, 4),
    scaleY: 1 + 0.1 * wave(time, 4),
    turn: 4 * wave(time, 3),
  });
  // The flicker belongs to the outer part, and the icon is raised inside it. So the flame
  // stretches and turns about its foot at the origin, not about the icon's middle. For a size of
  // 64, the icon lies at y -28.8 and the sparks at -70.4.
  return [
    { ...glow(size * 2.4, tint, 2), y: -size * 0.4 },
    { motion: flicker, parts: [{ art: fire, y: -size * 0.45, scale: size / 100 }] },
    { ...motes(size * 0.7, size * 1.4, 4, tint), y: -size * 1.1 },
  ];
}

/**
 * The order of drawing matters: the incense sticks end at y -50, behind the rim that spans -62 to
 * -50, and the copper feet and handles come before the golden body, which covers their inner ends.
 * The feet reach down to y 2, just inside the art's lower edge at 4.
 */
const CENSER = art(
  [-72, -96, 144, 100],
  () =>
    path('M-14 -92 V-50 M0 -94 V-50 M14 -92 V-50', 'stroke="#c9483f" stroke-width="3.5"') +
    metal(
      box(-42, -26, 16, 28, 6) + box(26, -26, 16, 28, 6) + box(-68, -74, 14, 34, 6) + box(54, -74, 14, 34, 6),
      'copper',
    ) +
    metal(path('M-58 -56 H58 C64 -4 -64 -4 -58 -56Z') + box(-62, -62, 124, 12, 6), 'gold', 8),
);
/**
 * The strip hangs down from the origin, so swaying turns it about its upper edge. Spreading the
 * string gives one sign at a time, at y 44, 85 and 126. A fourth sign would come to 167, below the
 * strip's end at 142.
 */
const TALISMAN = art(
  [-30, -4, 60, 150],
  () =>
    soft(box(-26, 0, 52, 142, 5), ['#fff0a8', '#ffc93f'], { depth: 5, shade: '#b4520a' }) +
    [...'镇五行']
      .map((sign, i) => title(sign, 0, 44 + i * 41, 36, { edgeWidth: 0, fill: ['#c9183f'] }))
      .join(''),
  1.3,
);
/**
 * The radius of 27 leaves 3 px free on each side of the box.
 */
const PEARL = art(
  centredBox(60),
  () => soft(oval(0, 0, 27), ['#fff6cf', '#ff8a4a'], { depth: 10, shade: '#c9183f', lightAlpha: 1 }),
  1.4,
);
const PAD = art(centredBox(240, 110), () => leaf(0, -6, 96, 34));
const BIRD = art(centredBox(44, 24), () => bird(0, 3, 1), 1.5);

/** Makes lotus leaves and a flower above a lower corner of the stage. `side` 1 is for the left corner, and -1 for the right. */
const lotusCorner = (side: number) =>
  singleClip(loop(6), {
    scaleX: side,
    parts: [
      { art: PAD, x: 30, y: -300, motion: float(5) },
      { art: PAD, x: 110, y: -200, scale: 1.3, motion: float(-5) },
      { art: iconSprite('lotus', 96), x: 50, y: -330, scale: 0.9, scaleY: 0.8, motion: sway(4) },
    ],
  });

/**
 * A bird with a larger share looks farther away, as it is smaller and flies higher. A share of 0.5
 * gives a scale of 0.75 and a path 20 px higher.
 */
const circlingBirds = crowd(3, share => ({
  art: BIRD,
  tint: '#8a6448',
  scale: 1 - share * 0.5,
  // y runs a quarter of a cycle apart from x, which bends the path into a flat ellipse. With equal
  // phases, the bird would go to and fro on a slanting line. Adding the share to the time keeps
  // the birds apart on their rounds.
  motion: time => ({
    x: 70 * wave(time + share),
    y: 24 * wave(time + share + 0.25) - share * 40,
    scaleY: mix(1, 0.3, swell(time + share, 10)),
  }),
}));

/**
 * The turn by -90 degrees makes the falling sprites fly sideways, so `height` is the distance they
 * fly and `width` the height of the storm. The clouds of dust are turned back by 90 degrees and
 * stay level; the grains don't need that.
 */
const sandstorm: Part = {
  turn: -90,
  parts: [
    falling({ count: 5, size: 420, arts: [MIST], tints: ['#ffe0a0'], width: 260, height: 900, turn: 90 }),
    falling({ count: 12, size: 14, arts: [MOTE], tints: ['#ffe9b8'], width: 360, height: 800, passes: 2 }),
  ],
  alpha: 0.6,
};

const crystalLight = singleClip(
  loop(4),
  glow(200, LIGHT.blue),
  twinkles({ count: 5, size: 38, width: 120, height: 160 }),
);

/**
 * Where a crowd picks values by index, as the fish do with their colours and heights, the lists
 * must be as long as the crowd. A fourth fish would get undefined for both.
 */
export const backgrounds: Catalog = {
  'bg001/shui': singleClip(loop(6), {
    y: BELOW_THE_SHORE,
    parts: [
      ripples(700, 0.12),
      twinkles({ count: 12, size: 26, width: 720, height: 150, tints: ['#ffffff'] }),
    ],
  }),
  'bg001/shuye1': leaves(0, -150, 3),
  'bg001/shuye2': leaves(0, 130, 2),
  'bg001/yanwu1': veil(320),
  'bg001/yanwu2': veil(360),

  'bg002/shuipao': atPlaybackRate(
    0.1,
    singleClip(loop(8), {
      ...rising({ count: 7, size: 38, arts: [BUBBLE], width: 90, height: 520, wind: 30 }),
      y: -240,
    }),
  ),
  'bg002/yu': atPlaybackRate(
    0.1,
    singleClip(
      loop(2),
      crowd(3, (share, _, i) => ({
        parts: koi(['#f4434a', '#ffa82f', '#ff7a4a'][i], share),
        x: share * 110 - 10,
        y: [0, -44, 36][i],
        scale: 0.7 - share * 0.4,
        // The share shifts the bobbing, so the fish don't rise together, while their slight
        // stretching keeps the same time for all.
        motion: time => ({ y: 5 * wave(time + share), scaleX: 1 + 0.05 * wave(time, 2) }),
      })),
    ),
  ),

  'bg003/crane': cranes,
  'bg003/yanwu1': veil(380),
  'bg003/yanwu2': veil(340),

  'bg004/baozhu': singleClip(loop(4), halo(240, '#ffb45c'), { art: PEARL, motion: float(8) }),
  'bg004/fire': singleClip(loop(2), ...flame(64, '#ffb45c')),
  'bg004/yanwul': veil(340, '#ffd9c0', 0.45),
  'bg004/yanwur': veil(300, '#ffd9c0', 0.45),

  'bg005/guangdian': singleClip(loop(9), motes(240, 280, 7, '#f0ffa0')),
  'bg005/yanwu1': veil(340, '#c9d8ff', 0.35),
  'bg005/yanwu2': veil(380, '#c9d8ff', 0.35),

  'bg006/crane': cranes,
  'bg006/heyel': lotusCorner(1),
  'bg006/heyer': lotusCorner(-1),
  'bg006/yanwu1': veil(340),
  'bg006/yanwu2': veil(300),

  'bg007/xianglu': singleClip(loop(6), { ...smoke(200), y: -90 }, { art: CENSER }),
  'bg007/xianhe': singleClip(loop(1.6), flyingCrane(0.5)),
  'bg007/yanwu1': veil(380, '#fff3e0'),
  'bg007/yanwu2': veil(340, '#fff3e0'),

  'bg008/fu': singleClip(loop(4), {
    y: LOWERED_BY.talisman,
    parts: [glow(230), { art: TALISMAN, y: -84, scale: 0.6, motion: sway(3) }],
  }),
  'bg008/shandingyanwu': veil(300),
  'bg008/yanwu1': veil(640, '#ffffff', 0.4),

  'bg009/long': singleClip(
    loop(5),
    { ...ripples(420), y: 10 },
    {
      art: art([-280, -440, 560, 490], () => group(dragon(), 'translate(0 -440)'), 0.7),
      y: LOWERED_BY.dragon,
      scale: 0.9,
      // Merges two motions into one. This works as long as they set different properties: for a
      // shared one, the later spread, sway, would replace the value of float.
      motion: time => ({ ...float(14)(time), ...sway(2)(time) }),
    },
  ),
  'bg009/yingchoujian_pibu': singleClip(loop(2), {
    ...falling({ count: 14, size: 130, arts: [STREAK], width: 110, height: 300, turn: 180 }),
    alpha: 0.7,
  }),
  'bg009/yingchoujian_shuibo': singleClip(loop(5), ripples(620, 0.14)),
  'bg009/yingchoujian_shuihua': singleClip(
    loop(2),
    { ...rising({ count: 9, size: 60, arts: [PUFF], width: 190, height: 40, tumble: 80 }), alpha: 0.85 },
    mist(300),
  ),

  'bg010/guang': crystalLight,
  'bg010/yanwu': singleClip(loop(12), mist(900, '#ffffff', 0.45), {
    ...falling({ count: 22, size: 30, arts: [MOTE], width: 1200, height: 1200, wind: 120 }),
    y: 300,
  }),

  'bg011/huangfenglin_huangsha': singleClip(loop(9), sandstorm),
  'bg011/huangfenglin_niao': singleClip(loop(10), circlingBirds),

  'bgcommon/baigudong_yanwu': singleClip(loop(12), mist(640, LIGHT.violet, 0.5), {
    ...motes(600, 420, 8, LIGHT.violet),
    y: 140,
  }),

  'bg013/shuye': leaves(-150, -200, 5),

  'bg014/baigu': singleClip(loop(3), { parts: flame(48, LIGHT.blue, 195), motion: float(12) }),
  'bg014/yanquan': singleClip(
    loop(8),
    ripples(620, 0.3, LIGHT.cream),
    twinkles({ count: 8, size: 34, width: 620, height: 220 }),
  ),
};
