// Animations of the lobby's entrances. Each shows only the moving picture, in the middle of a container as large as the pale
// disc behind it.
import { cashClock, packet, phone, wheel } from '../../pictures/pieces/things.ts';
import { pinwheel } from '../../pictures/pieces/toys.ts';
import {
  animatedIcon,
  atPlaybackRate,
  GESTURE_SECONDS,
  iconPart,
  undoPlacement,
} from '../generators/animatedIcon.ts';
import { laughingIcon } from '../generators/monkeyKing.ts';
import { falling } from '../generators/particles.ts';
import { PACKET } from '../generators/sprites.ts';
import { lettering } from '../generators/words.ts';
import type { Catalog } from '../rig/files.ts';
import { breathe, hop, shake, spin, swing, throb } from '../rig/motion.ts';
import { loop, once, type Part, type Rig, singleClip } from '../rig/rig.ts';

/**
 * Used by its half, 36: one placement has a y of 36 and another a y of 36 - 30 = 6.
 */
const PEARL_SIZE = 72;
/** Sizes of the pictures: in the side columns, in the top row, and in the lower corners. */
const [SMALL, LARGE, CORNER] = [55, 67, 73];
/**
 * Unlike swing, shake, spin and throb, which are passed on as they are, hop has to be called to
 * give a motion. The entrances share this one.
 */
const HOP = hop(9);
/**
 * Takes its length from the generator of the icons, so gestures here last as long as that constant
 * says.
 */
const GESTURE = once(GESTURE_SECONDS);

/** Makes an animation that the lobby starts with its own timer. */
const startedByLobby = (clip: string, part: Part): Rig => ({ clips: { [clip]: GESTURE }, parts: [part] });
/**
 * The part's motion must be keyed by the name of the gesture, as in { dong: HOP }. The resting
 * clip then has no motion of its own, and the picture stands still in it.
 */
const withGesture = (rest: string, gesture: string, part: Part): Rig => ({
  clips: { [rest]: once(1), [gesture]: GESTURE },
  parts: [part],
});

/**
 * `hongbaolingqu` and `lingzi` overwrite y after spreading the icon's part, so 0 replaces the
 * height that iconPart may have set. `lingzi` is written out because its resting clip is a loop,
 * whereas withGesture plays that clip once. The names of clips differ between entrances (`move`,
 * `dong`, `yao`), and each must agree with the key of its motion.
 */
export const entrances: Catalog = {
  renwu: animatedIcon('scroll', SMALL, swing, 0.2),
  zongmen: atPlaybackRate(1.2, animatedIcon('japanese-castle', SMALL, HOP, 0.7)),
  zhuanpan: atPlaybackRate(1.2, animatedIcon(wheel, SMALL, spin, 1.2)),
  tixianicon: animatedIcon(cashClock, LARGE, shake, 1.7),
  zhenjiahouwang: animatedIcon(laughingIcon, SMALL, throb, 2.2),
  gengduowanfa: animatedIcon('compass', SMALL, spin, 2.6),
  baiyuanxianjin: animatedIcon('trophy', SMALL, HOP, 3),
  jindan: animatedIcon('egg', SMALL, shake, 3.3),
  wufushen: undoPlacement({ x: -5, y: 18 }, animatedIcon('red-paper-lantern', SMALL, swing, 1)),
  yaoqingpenwold: atPlaybackRate(1.2, animatedIcon('handshake', SMALL, throb, 2)),
  xianjintixian: undoPlacement(
    { y: PEARL_SIZE / 2, scaleX: 0.5 },
    animatedIcon('shopping-bags', SMALL, HOP, 3),
  ),
  kaijiangle: singleClip(loop(1), { art: lettering('开奖啦', 20, 'red'), motion: breathe(0.12) }),
  hongbaoyu: singleClip(
    loop(2.4),
    falling({ count: 4, size: 24, arts: [PACKET], width: 64, height: 56, tumble: 70 }),
  ),

  dailinghongbao: startedByLobby('move', iconPart(packet, SMALL, shake)),
  penwoldbang: undoPlacement(
    { y: PEARL_SIZE / 2 - 30 },
    atPlaybackRate(1.2, startedByLobby('move', iconPart('1st-place-medal', SMALL, swing))),
  ),
  qiandao: undoPlacement({ x: 2, y: -5 }, singleClip(GESTURE, iconPart('spiral-calendar', SMALL, HOP))),
  yingshouji: undoPlacement({ y: 28 }, singleClip(GESTURE, iconPart('mobile-phone', SMALL, shake))),

  hongbao: undoPlacement(
    { scaleX: 0.7 },
    withGesture('ting', 'dong', iconPart(pinwheel, SMALL, { dong: HOP })),
  ),
  yaoyiyao: atPlaybackRate(1.2, withGesture('idle', 'yao', iconPart(phone, CORNER, { yao: shake }))),
  hongbaolingqu: atPlaybackRate(
    1.2,
    withGesture('idle', 'yao', { ...iconPart(packet, 108, { yao: shake }), y: 0, turn: 6 }),
  ),
  lingzi: {
    clips: { move: GESTURE, idle: loop(1) },
    parts: [{ ...iconPart(packet, 92, { move: HOP }), y: 0, turn: -8 }],
  },
};
