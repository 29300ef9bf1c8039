// The lobby's entrances. Each shows its picture alone, in the middle of a container as large as its pearl.
import { cashClock, packet, phone, wheel } from '../../pictures/pieces/things.ts';
import { pinwheel } from '../../pictures/pieces/toys.ts';
import { GESTURE_SECONDS, iconPart, livingIcon, placedAt, playedAt } from '../generators/livingIcon.ts';
import { falling } from '../generators/particles.ts';
import { PACKET } from '../generators/sprites.ts';
import { lettering } from '../generators/words.ts';
import type { Catalog } from '../rig/files.ts';
import { breathe, hop, shake, spin, swing, throb } from '../rig/motion.ts';
import { loop, once, type Part, type Rig, single } from '../rig/rig.ts';

const PEARL = 72;
/** Of the pictures: in the columns, in the top row, in the lower corners. */
const [SMALL, LARGE, CORNER] = [55, 67, 73];
const HOP = hop(9);
const GESTURE = once(GESTURE_SECONDS);

/** The lobby's own timer starts the gesture. */
const onCall = (clip: string, part: Part): Rig => ({ clips: { [clip]: GESTURE }, parts: [part] });
const restless = (rest: string, gesture: string, part: Part): Rig => ({
  clips: { [rest]: once(1), [gesture]: GESTURE },
  parts: [part],
});

export const entrances: Catalog = {
  renwu: livingIcon('scroll', SMALL, swing, 0.2),
  zongmen: playedAt(1.2, livingIcon('japanese-castle', SMALL, HOP, 0.7)),
  zhuanpan: playedAt(1.2, livingIcon(wheel, SMALL, spin, 1.2)),
  tixianicon: livingIcon(cashClock, LARGE, shake, 1.7),
  zhenjiahouwang: livingIcon('open-book', SMALL, throb, 2.2),
  gengduowanfa: livingIcon('compass', SMALL, spin, 2.6),
  baiyuanxianjin: livingIcon('trophy', SMALL, HOP, 3),
  jindan: livingIcon('egg', SMALL, shake, 3.3),
  wufushen: placedAt({ x: -5, y: 18 }, livingIcon('red-paper-lantern', SMALL, swing, 1)),
  yaoqingpenwold: playedAt(1.2, livingIcon('handshake', SMALL, throb, 2)),
  xianjintixian: placedAt({ y: PEARL / 2, scaleX: 0.5 }, livingIcon('shopping-bags', SMALL, HOP, 3)),
  kaijiangle: single(loop(1), { art: lettering('开奖啦', 20, 'red'), motion: breathe(0.12) }),
  hongbaoyu: single(
    loop(2.4),
    falling({ count: 4, size: 24, arts: [PACKET], width: 64, height: 56, tumble: 70 }),
  ),

  dailinghongbao: onCall('move', iconPart(packet, SMALL, shake)),
  penwoldbang: placedAt(
    { y: PEARL / 2 - 30 },
    playedAt(1.2, onCall('move', iconPart('1st-place-medal', SMALL, swing))),
  ),
  qiandao: placedAt({ x: 2, y: -5 }, single(GESTURE, iconPart('spiral-calendar', SMALL, HOP))),
  yingshouji: placedAt({ y: 28 }, single(GESTURE, iconPart('mobile-phone', SMALL, shake))),

  hongbao: placedAt({ scaleX: 0.7 }, restless('ting', 'dong', iconPart(pinwheel, SMALL, { dong: HOP }))),
  yaoyiyao: playedAt(1.2, restless('idle', 'yao', iconPart(phone, CORNER, { yao: shake }))),
  hongbaolingqu: playedAt(
    1.2,
    restless('idle', 'yao', { ...iconPart(packet, 108, { yao: shake }), y: 0, turn: 6 }),
  ),
  lingzi: {
    clips: { move: GESTURE, idle: loop(1) },
    parts: [{ ...iconPart(packet, 92, { move: HOP }), y: 0, turn: -8 }],
  },
};
