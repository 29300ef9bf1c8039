import {
  anchor,
  button,
  type Child,
  COLOR,
  component,
  cross,
  nothing,
  numbered,
  picture,
  piece,
  progressBar,
  put,
  ribbon,
  shape,
  speech,
  through,
  title,
  transition,
} from '../../kit.ts';
import { festiveLight } from '../common/festive.ts';

const BAR = { width: 500, height: 40 };
const BOX = { y: 470, width: 260, height: 260, scale: 1.5, pivot: 'center' } as const;

export const boxProgressBar = component('boxProgressBar', {
  like: progressBar('gold', BAR),
  children: {
    effectContainer: anchor(),
    notch: shape({ center: BAR.width * 0.65, width: 6, height: 52, radius: 3, color: COLOR.white }),
    goal: speech('到这就开', { center: BAR.width * 0.65, bottom: -14 }),
  },
});

export const btn_clickBox = component('btn_clickBox', {
  like: button('狂点开箱', 'gold', { width: 460, height: 132 }),
  children: {
    effectContainer: anchor(),
    finderComp: put('fingerAniComp', { left: 380, top: 70, touchable: false }),
  },
});

/** Coins and red packets that float around the box: picture, x, y, size and rotation. */
const TREASURES = [
  ['coin', 96, 330, 72, -20],
  ['packet', 624, 330, 110, 18],
  ['packet', 84, 520, 92, -22],
  ['coin', 640, 520, 64, 14],
  ['coin', 210, 262, 48, 10],
  ['coin', 512, 256, 54, -12],
] as const;

function treasure(index: number): Child {
  const [name, center, y, size, rotation] = TREASURES[index];
  const children = { thing: picture(name, { size, rotation }) };
  const hover = transition({ thing: { dy: through([8, -8, 8], 1500 + index * 190) } }, { endless: true });
  return piece({ width: size, height: size, children, transitions: { hover } }, { center, y });
}

const jolting = { rotation: through([0, -5, 4, 0], 120), scale: through([1.5, 1.64, 1.5], 120) };

export const winGetBox = component('winGetBox', {
  move: 1 / 2,
  children: {
    bg_black: nothing(),
    ...festiveLight(BOX.y),
    ...numbered('treasure', TREASURES.length, treasure),
    png_box: picture('treasure-box', BOX),
    effectContainer: anchor(BOX),
    i111: picture('gold-cloud', { center: 200, y: 676, width: 300, flipX: true }),
    rightCloud: picture('gold-cloud', { center: 520, y: 676, width: 300 }),
    heading: ribbon('天降宝箱', { top: 120, height: 100 }),
    g_BoxPng: nothing(),
    board: picture('frame', { top: 730, bottom: 1190, width: 640 }),
    png_redbag: picture('packet', { center: 184, y: 806, size: 68 }),
    redBagEffectContainer: anchor({
      center: 184,
      y: 806,
      width: 68,
      height: 68,
      scale: 0.6,
      pivot: 'center',
    }),
    t_desc: title('再开7次，必得红包', { left: 230, y: 806, width: 380, size: 34, rich: true }),
    progress_box: put('boxProgressBar', { y: 932 }),
    btn_click: put('btn_clickBox', { y: 1070 }),
    btn_close: cross({ center: 650, y: 168 }),
    g_All: nothing(),
  },
  transitions: { jolt: transition({ png_box: jolting, effectContainer: jolting }) },
});
