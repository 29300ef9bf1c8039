import {
  anchor,
  breathing,
  button,
  COLOR,
  CONTENT,
  component,
  cross,
  detail,
  face,
  group,
  iconTile,
  LIST_BODY,
  LIST_TOP,
  largeWindow,
  listWell,
  mark,
  note,
  nothing,
  numbered,
  type Options,
  paper,
  picture,
  price,
  progressBar,
  put,
  scene,
  scrollList,
  stamp,
  sweepPlace,
  WINDOW_CORNER,
} from '../../kit.ts';
import { drifting } from '../common/drifting.ts';

const STEPS = 7;
const VIEW = { ...CONTENT, top: 162, height: 340 };
/** The line from the lowest rock to the highest. Each step of the ladder stands on a rock. */
const STAIR = { left: 104, y: 428, across: 510, up: 150 };
const ROWS = { top: 518, bottom: 1184, ...LIST_BODY };
const ACTION = { width: 156, height: 68 };
const current = { on: { isCurrent: 'yes' } };
const WORDS = { left: 118, width: 330 };

export const btn_newPlayerCashOut = component('btn_newPlayerCashOut', {
  kind: 'button',
  ...ACTION,
  pivot: 'center',
  controllers: { cashOutState: ['single', 'double'], isCurrent: ['no', 'yes'], ready: ['no', 'yes'] },
  children: {
    claim: button('提现', 'red', {
      ...ACTION,
      ...current,
      when: { cashOutState: { double: { text: '双倍提现' } }, ready: { no: face(undefined, 'grey') } },
    }),
    lock: picture('icon-locked', { size: 48, on: { isCurrent: 'no' } }),
    effectContainer: sweepPlace(62),
  },
  transitions: { breathing: breathing() },
});

const faded = { drawn: { yes: { color: COLOR.faint } } };

export const cashOutItem = component('cashOutItem', {
  width: CONTENT.width,
  height: 114,
  controllers: { c1: ['other', 'current'], drawn: ['no', 'yes'] },
  children: {
    face: paper('plain', { when: { c1: { current: { picture: 'row-chosen' } } }, on: { drawn: 'no' } }),
    itemMask: paper('done', { on: { drawn: 'yes' } }),
    packet: iconTile('redBag', { left: 14, when: { drawn: { yes: { alpha: 0.5 } } } }),
    money: price({ ...WORDS, y: 39, when: { ...faded, c1: { current: { y: 30 } } } }),
    des: detail({ ...WORDS, y: 80, on: { c1: 'other' }, when: faded }),
    des1: detail({ ...WORDS, y: 78, height: 54, lines: 2, size: 21, on: { c1: 'current' }, rich: true }),
    btn_cashOut: put('btn_newPlayerCashOut', { right: 608 }),
    flag: stamp('已提现', { center: 530, on: { drawn: 'yes' } }),
  },
});

const packetLook = {
  y: 36,
  pivot: [0.5, 1],
  when: { showVFX: { next: { scale: 1.3 } } },
} satisfies Options;

/** One step of the ladder: a red packet on a floating rock. The top of the rock is in the middle of the component. */
export const cashoutProcessItem = component('cashoutProcessItem', {
  width: 84,
  height: 132,
  controllers: { c1: ['open', 'drawn'], showVFX: ['other', 'next'] },
  children: {
    light: picture('halo', { y: 28, size: 170, on: { showVFX: 'next' } }),
    rock: picture('stair-rock', { top: 57 }),
    still: picture('redBag', { size: 58, ...packetLook }),
    effectContainer: anchor({ width: 56, height: 56, ...packetLook }),
    tick: mark('done', { center: 62, y: 50, size: 32, on: { c1: 'drawn' } }),
    money: scene({ y: 98, size: 26, width: 84, when: { showVFX: { next: { color: COLOR.yellow } } } }),
  },
});

/** The progress bar that leads along all rocks. */
export const cashoutProgress = component('cashoutProgress', {
  like: progressBar('gold', { width: Math.round(Math.hypot(STAIR.across, STAIR.up)), height: 14 }),
});

const onStair = (share: number): Options => ({
  center: STAIR.left + share * STAIR.across,
  y: STAIR.y - share * STAIR.up,
  ...LIST_TOP,
});
const SLOPE = (-Math.atan2(STAIR.up, STAIR.across) * 180) / Math.PI;
const markers = numbered('item_', STEPS, index => put('cashoutProcessItem', onStair(index / (STEPS - 1))));

export const winNewPlayerCashOut = component('winNewPlayerCashOut', {
  controllers: { tipsVisible: ['no', 'yes'] },
  children: {
    frame: largeWindow('新人专享', LIST_BODY),
    view: picture('view-stair', { ...VIEW, ...LIST_TOP }),
    attendant: drifting('attendant', { center: 138, y: 252, size: 160, ...LIST_TOP }),
    cashOutProcess: put('cashoutProgress', {
      ...onStair(0.5),
      rotation: SLOPE,
      inner: { track: { alpha: 0.3 } },
      pivot: 'center',
    }),
    ...markers,
    items: group(...Object.keys(markers)),
    effectContainer: anchor({ ...VIEW, alpha: 0.3, ...LIST_TOP }),
    stepWell: listWell(ROWS),
    itemList: scrollList('cashOutItem', { ...ROWS, virtual: true }),
    tips: note('每档的天数和视频，轮到该档才开始算', {
      y: 1212,
      size: 21,
      width: 600,
      move: 1,
      on: { tipsVisible: 'yes' },
    }),
    btn_close: cross({ ...WINDOW_CORNER, ...LIST_TOP }),
    g_All: nothing(),
  },
});
