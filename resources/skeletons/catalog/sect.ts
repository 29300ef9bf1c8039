// The sect's hall and its work, and the windows of the companions.
import type { Picture } from '../../pictures/kit/icons.ts';
import { packet } from '../../pictures/pieces/things.ts';
import { gourd, ingot } from '../../pictures/pieces/treasures.ts';
import { chestOf, rattle } from '../generators/containers.ts';
import { blast, glow } from '../generators/lights.ts';
import { iconPart, livingIcon } from '../generators/livingIcon.ts';
import { burst, confetti, falling, mist, motes, twinkles } from '../generators/particles.ts';
import { HEART, LIGHT, PETAL, PUFF, STREAK, still } from '../generators/sprites.ts';
import { lettering } from '../generators/words.ts';
import type { Catalog } from '../rig/files.ts';
import { float, hop, popIn, shake, span, swing, throb } from '../rig/motion.ts';
import { type Art, loop, once, type Part, type Rig, single } from '../rig/rig.ts';

const WORK = 84;
/** Puts a rig's middle above its origin, for those that the game stands on the lower edge of a container. */
const raised = (height: number, rig: Rig): Rig => ({ ...rig, parts: [{ y: -height, parts: rig.parts }] });

const haze = (width: number, height: number): Part[] => [
  { ...mist(width * 0.7, '#ffffff', 0.45), x: -width * 0.25, y: -height * 0.2 },
  { ...mist(width * 0.8, '#ffffff', 0.4), x: width * 0.25, y: height * 0.22, scaleX: -1 },
  motes(width, height, 12),
];

const prize = (what: Picture) =>
  single(
    loop(2),
    glow(220),
    iconPart(what, 120, float(14)),
    twinkles({ count: 4, size: 44, width: 170, height: 170 }),
  );

/** Words that pop up, stay and fade. */
const proclaimed = (words: Art): Part => ({
  art: words,
  motion: time => ({ ...popIn(span(time, 0.05, 0.3)), alpha: span(time, 0.05, 0.12) - span(time, 0.85, 1) }),
});

/** The gourd bursts after 500 ms, with its sound; the smoke is still thick when the palanquin opens after 1000 ms. */
const BURSTS = 0.36;
const gourdBurst = single(
  once(1.4),
  {
    art: still(gourd, 150),
    motion: time => ({ ...rattle(span(time, 0, BURSTS)), alpha: time < BURSTS ? 1 : 0 }),
  },
  blast(460, LIGHT.rose, [BURSTS, 0.8]),
  burst({ count: 10, size: 190, arts: [PUFF], reach: 120, when: [BURSTS, 1] }),
  burst({ count: 10, size: 44, reach: 220, when: [BURSTS, 1] }),
);

export const sect: Catalog = {
  jiemian1: single(loop(14), ...haze(720, 1100)),
  xianqi: single(loop(14), ...haze(720, 800)),
  jiemianhongbao: prize(packet),
  jiemianyuanbao: prize(ingot),
  dongfu: livingIcon('hut', WORK, hop(10)),
  feixing: raised(48, livingIcon('shield', WORK, throb, 1.2)),
  zz: raised(48, livingIcon('axe', WORK, swing, 2.1)),
  Fishing: raised(26, livingIcon('fishing-pole', WORK, swing, 3)),
  jinsheng: {
    clips: { move: once(1.8) },
    parts: [
      blast(700, LIGHT.gold, [0, 0.6]),
      burst({
        count: 9,
        size: 180,
        arts: [STREAK],
        tints: [LIGHT.gold],
        reach: 420,
        fan: 70,
        when: [0, 0.5],
      }),
      confetti(380),
      proclaimed(lettering('晋升成功', 92, 'gold')),
    ],
  },

  baoxiang: livingIcon(chestOf('gold'), 96, shake),
  xiaobaoxiang: livingIcon(chestOf('gold'), 72, hop(8)),
  hulu: gourdBurst,
  huaban: single(
    loop(4),
    falling({ count: 14, size: 38, arts: [PETAL], width: 320, height: 420, wind: 60, tumble: 360 }),
  ),
  jiban2: single(
    once(1.6),
    blast(620, LIGHT.rose, [0, 0.6]),
    burst({ count: 12, size: 60, arts: [HEART], reach: 300, fall: -60 }),
    proclaimed(lettering('羁绊达成', 84, 'red')),
  ),
};
