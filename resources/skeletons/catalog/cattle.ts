// Animations of the lasso game: the oxen, their prizes, the results of a throw, and the onlookers.
import { CLOTH } from '../../figures/cloth.ts';
import { COMPANIONS } from '../../figures/companions.ts';
import type { Drawing } from '../../pictures/kit/icons.ts';
import type { Colour } from '../../pictures/kit/palette.ts';
import { coin, finger, packet } from '../../pictures/pieces/things.ts';
import { packetPile } from '../../pictures/pieces/treasures.ts';
import { atPlaybackRate } from '../generators/animatedIcon.ts';
import { hiddenIn } from '../generators/containers.ts';
import { lasso } from '../generators/lasso.ts';
import { halo, ripples } from '../generators/lights.ts';
import { onlookers } from '../generators/onlookers.ts';
import { ox } from '../generators/ox.ts';
import { burst, twinkles } from '../generators/particles.ts';
import { BUBBLE, stillPicture } from '../generators/sprites.ts';
import { lettering } from '../generators/words.ts';
import type { Catalog } from '../rig/files.ts';
import { breathe, float, popIn, progress, swell } from '../rig/motion.ts';
import { art, loop, once, type Part, type Rig } from '../rig/rig.ts';

/** Makes the bubble with an ox's prize. It bursts if the ox escapes. */
const prizeBubble = (what: Drawing): Rig => ({
  clips: { move: loop(1.2), sui: once(0.5) },
  parts: [
    {
      motion: {
        move: float(8),
        // The bubble is gone after 0.3 of the clip, which is 0.15 s. Growth and fading share the
        // same progress: halfway, the scale is 1.2 and the alpha 0.5. The rest of the clip is left
        // to the droplets, which stay hidden during `move`.
        sui: time => ({ scale: 1 + 0.4 * progress(time, 0, 0.3), alpha: 1 - progress(time, 0, 0.3) }),
      },
      parts: [{ art: { ...BUBBLE, density: 1.2 }, scale: 1.2 }, { art: stillPicture(what, 76) }],
    },
    hiddenIn(['move'], burst({ count: 8, size: 30, arts: [BUBBLE], reach: 100, fall: 50 })),
  ],
});

/**
 * The extra parts come before the lettering, so they lie behind it. The motion belongs to the part
 * around them all, so title and extras pop in and breathe as one.
 */
const resultTitle = (words: string, colour: Colour, ...others: Part[]): Rig =>
  atPlaybackRate(0.5, {
    clips: { move: once(0.5), idle: loop(2.4) },
    parts: [
      {
        parts: [...others, { art: lettering(words, 96, colour) }],
        motion: { move: popIn, idle: breathe(0.04) },
      },
    ],
  });
/**
 * The halo and the sparkles are both 560 wide, so a much longer title would stick out of its
 * light.
 */
const successTitle = (words: string) =>
  resultTitle(words, 'gold', halo(560), twinkles({ count: 6, size: 56, width: 560, height: 240 }));
/**
 * Every failure shows the same small line of comfort below its title, which says that the next one
 * will surely work.
 */
const failureTitle = (words: string) =>
  resultTitle(words, 'blue', { art: lettering('下一头一定行', 36, 'violet'), y: 92 });

/**
 * The motions are single functions, not one for each clip, so both clips look the same and `idle`
 * is merely faster, at 0.3 s instead of 0.4 s.
 */
const tapHint: Rig = {
  clips: { move: loop(0.4), idle: loop(0.3) },
  parts: [
    ripples(190, 1),
    {
      art: art([-50, -16, 130, 130], () => finger(0, 0, 100)),
      // One swell drives both values, so the finger is largest when it is lowest: 16 px down at
      // 1.1 times its size.
      motion: time => ({ y: 16 * swell(time), scale: 1 + 0.1 * swell(time) }),
    },
    { art: lettering('快速点击', 44, 'red'), y: -120 },
  ],
};

/**
 * The palettes written out for two of the oxen run from light to dark, and a new one should keep
 * that order. The two cowBoy groups together hold the same five companions as `cowgirls`. The
 * numbers in the names have gaps, so they can't be used as a running index.
 */
export const cattle: Catalog = {
  Lasso: lasso,
  cattle_1: ox(['#f0c08f', '#c98a55', '#96592f', '#5c3018'], CLOTH.jade),
  cattle_2: ox(CLOTH.white, CLOTH.ruby),
  cattle_3: ox(['#b5bcd9', '#7f86ac', '#555a82', '#2c2e52'], CLOTH.orange),
  cattle_4: ox(CLOTH.gold, CLOTH.ruby, true),
  cattle_5: ox(CLOTH.rose, CLOTH.violet),
  cattleAward_1: prizeBubble(packet),
  cattleAward_2: prizeBubble(packetPile),
  cattleAward_5: prizeBubble(coin),
  cattleClick: tapHint,
  cattleTitleSuc_1: successTitle('套中啦'),
  cattleTitleSuc_2: successTitle('好身手'),
  cattleTitleSuc_3: successTitle('牛气冲天'),
  cattleTitleSuc_5: successTitle('太牛啦'),
  cattleTitleFail_1: failureTitle('就差一点'),
  cattleTitleFail_2: failureTitle('被它挣脱了'),
  cattleTitleFail_3: failureTitle('要用力拉哦'),
  cowgirls: onlookers(
    COMPANIONS.neza,
    COMPANIONS.tiesan,
    COMPANIONS.yutu,
    COMPANIONS.xiannv,
    COMPANIONS.renshenwawa,
  ),
  cowBoy_1: onlookers(COMPANIONS.xiannv, COMPANIONS.neza, COMPANIONS.tiesan),
  cowBoy_2: onlookers(COMPANIONS.renshenwawa, COMPANIONS.yutu),
};
