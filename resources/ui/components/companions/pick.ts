// The scene in which the player picks one of three palanquins, with a companion in each.
import {
  ACCEPTING,
  anchor,
  button,
  component,
  cross,
  DECLINING,
  detail,
  dialog,
  edgeOf,
  type Key,
  label,
  picture,
  pill,
  put,
  quietButton,
  ribbon,
  scene,
  shade,
  speech,
  through,
  title,
  transition,
  turning,
  videoButton,
  vignette,
} from '../../kit.ts';
import { STAGE_CORNER } from '../common/festive.ts';
import { calling } from '../reward/buttons.ts';

/**
 * Bottom centre. The type is needed because TypeScript would otherwise infer `number[]`, not a
 * pair.
 */
const FOOT: [number, number] = [0.5, 1];
/**
 * Spread only into children that depend on `state` alone. Those that depend on `fate` too write
 * out their whole `on`, since a second `on` would replace this one rather than add to it.
 */
const OPEN = { on: { state: 'open' } };
/**
 * The companion's name lands on its plate 400 ms after the palanquin has opened. `JOLTED` moves the plate then, and `STAMPED`
 * scales the name.
 */
const JOLTED: Key[] = [
  [0, 0],
  [390, 0],
  [430, 14],
  [560, 0, 'sineInOut'],
];
/**
 * The `spring` transition applies these to the plate. It rests at 1 until 390 ms, jumps to 1.3 and
 * settles at 1.16, not at 1, so its width grows from 196 to about 227 and suits the name, which
 * ends at 1.36.
 */
const STAMPED: Key[] = [
  [0, 1],
  [390, 1],
  [430, 1.3],
  [560, 1.16, 'sineInOut'],
];

/**
 * `spring` belongs to the change to `open`. The name stays invisible for 280 ms at 3.6 times its
 * size, then drops to 1.2 at 400 ms, just as the plate, the palanquin and the cloud are pushed
 * down together by `JOLTED`. The figure ends at 1.5, the scale it has at rest, so change both
 * numbers together. `hailed` adds the rays and `missed` the farewell; `won` shows neither. `state`
 * alone doesn't hide the gourd. The pivot lies at 0.9 * 360 = 324, so `shake` rocks the whole near
 * its foot.
 */
export const GetWiifeComp = component('GetWiifeComp', {
  width: 300,
  height: 360,
  tapped: true,
  pivot: [0.5, 0.9],
  controllers: { state: ['closed', 'open'], fate: ['missed', 'won', 'hailed'] },
  children: {
    rays: picture('halo', { size: 640, y: 160, on: { state: 'open', fate: 'hailed' } }),
    ride: picture('cloud', { y: 352, width: 370 }),
    palanquin: picture('palanquin', { bottom: 360 }),
    png_gourd: picture('wish-gourd', { bottom: 308, pivot: FOOT }),
    role: put('comp_onerole2', { bottom: 312, scale: 1.5, pivot: FOOT, ...OPEN }),
    plate: pill('ink', { y: 333, width: 196, height: 42 }),
    secret: label('有缘人', {
      y: 332,
      size: 25,
      width: 170,
      edge: edgeOf('violet'),
      on: { state: 'closed' },
    }),
    t_Name: label({ y: 332, size: 30, width: 170, edge: edgeOf('red'), pivot: 'center', ...OPEN }),
    passing: speech('下次再会', { center: 236, y: 30, on: { state: 'open', fate: 'missed' } }),
    gourdEffect: anchor({ center: 150, y: 178 }),
    getEffect: anchor(),
  },
  transitions: {
    shake: transition({
      self: { rotation: through([0, -1.6, 0, 1.6, 0], 2400) },
      png_gourd: { rotation: through([0, -5, 5, -3, 3, 0], 600) },
    }),
    spring: transition({
      role: {
        scale: [
          [0, 0.5],
          [260, 1.75, 'quadOut'],
          [520, 1.5, 'sineInOut'],
        ],
        dy: through([30, -26, 0], 520),
      },
      rays: {
        scale: [
          [0, 0.3],
          [340, 1.1, 'quadOut'],
          [520, 1],
        ],
      },
      t_Name: {
        scale: [
          [0, 3.6],
          [280, 3.6],
          [400, 1.2, 'quadIn'],
          [500, 1.36, 'quadOut'],
        ],
        alpha: [
          [0, 0],
          [280, 0],
          [340, 1],
        ],
      },
      plate: { scale: STAMPED, dy: JOLTED },
      palanquin: { dy: JOLTED },
      ride: { dy: JOLTED },
    }),
    turn: turning('rays', 9000),
  },
});

/**
 * Used in the scene, which overrides the width with 420, and in `winSureGiveUpGetNextWife`, which
 * takes the place `ACCEPTING`.
 */
export const BtnGetNextByWife = calling(
  'BtnGetNextByWife',
  videoButton('再选一位', { width: ACCEPTING.width }),
);

/**
 * The shade follows the palanquins and so lies above all three; the one that opens has to be
 * raised over it to stay bright. It starts at alpha 0 and lets taps through, so it doesn't disturb
 * the choice before `darken` plays. In `choose`, there is no button, only the palanquins. `second`
 * offers another pick or the way out, and `back` only the way home. The two large buttons can
 * share one place because their pages differ.
 */
export const GetWifeScene = component('GetWifeScene', {
  controllers: { state: ['choose', 'second', 'back'] },
  move: 1,
  children: {
    comp_bg: put('lobby_bg', { top: -320, move: 1, grow: 0 }),
    leftLotus: picture('garden-lotus', { left: -30, bottom: 1290 }),
    rightLotus: picture('garden-lotus', { right: 760, bottom: 1300, flipX: true }),
    winTitle: ribbon('天赐仙缘', { top: 100, height: 100, width: 460, move: 0.5 }),
    palanquin1: put('GetWiifeComp', { left: 210, top: 262 }),
    palanquin2: put('GetWiifeComp', { left: 20, top: 640 }),
    palanquin3: put('GetWiifeComp', { left: 400, top: 640 }),
    // Darkens everything except the palanquin that opens.
    dusk: shade({ color: '#1c1040', fillAlpha: 0.66, alpha: 0, blocking: false, touchable: false }),
    t_Desc: scene('轻点宝葫芦，看看谁与你有缘', {
      y: 1072,
      size: 32,
      width: 640,
      when: {
        state: { second: { text: '缘分未尽，还有一位仙友在等你' }, back: { text: '两位仙友愿随你同行' } },
      },
    }),
    btn_getNext: put('BtnGetNextByWife', { top: 1124, width: 420, on: { state: 'second' } }),
    btn_Get: button('携手同归', 'gold', { top: 1124, width: 420, on: { state: 'back' } }),
    btn_close: cross({ ...STAGE_CORNER, move: 0, on: { state: 'second' } }),
  },
  transitions: { darken: transition({ dusk: { alpha: through([0, 1], 260) } }) },
});

/**
 * Takes its size from `DECLINING`, the place it gets in the dialog below.
 */
export const btngiveup = component('btngiveup', {
  like: quietButton('忍痛放弃', { width: DECLINING.width, height: DECLINING.height, size: 34 }),
});

/**
 * Accepting uses the same button as the scene, so a change to `BtnGetNextByWife` affects both.
 */
export const winSureGiveUpGetNextWife = component('winSureGiveUpGetNextWife', {
  move: 1 / 3,
  children: {
    frame: dialog('且慢'),
    gourd: vignette('wish-gourd', { y: 406, size: 240 }),
    question: title('葫芦里还有一位仙友呢', { y: 580, size: 36 }),
    hint: detail('这一走，就要等下一段仙缘了', { y: 634, size: 24 }),
    btn_giveup: put('btngiveup', DECLINING),
    btn_getNext: put('BtnGetNextByWife', ACCEPTING),
  },
});
