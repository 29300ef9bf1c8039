import {
  anchor,
  breathing,
  button,
  COLOR,
  CONTENT,
  component,
  cross,
  detail,
  group,
  LIST_BODY,
  LIST_TOP,
  largeWindow,
  mark,
  note,
  nothing,
  numbered,
  paper,
  picture,
  price,
  progressBar,
  put,
  scrollList,
  stamp,
  title,
  WINDOW_CORNER,
  well,
} from '../../kit.ts';

const STEPS = 7;
const BAR = { left: 96, width: 528 };
const ACTION = { width: 156, height: 68 };
const current = { on: { isCurrent: 'yes' } };
const WORDS = { left: 108, width: 340 };

export const btn_newPlayerCashOut = component('btn_newPlayerCashOut', {
  ...ACTION,
  pivot: 'center',
  controllers: { cashOutState: ['single', 'double'], isCurrent: ['no', 'yes'] },
  children: {
    claim: button('提现', 'red', {
      ...ACTION,
      ...current,
      when: { cashOutState: { double: { text: '双倍提现' } } },
    }),
    lock: picture('icon-locked', { size: 48, on: { isCurrent: 'no' } }),
    effectContainer: anchor({ top: 0, bottom: 62, alpha: 0.5 }),
  },
  transitions: { breathing: breathing() },
});

const faded = { drawn: { yes: { color: COLOR.faint } } };

export const cashOutItem = component('cashOutItem', {
  width: CONTENT.width,
  height: 112,
  controllers: { c1: ['other', 'current'], drawn: ['no', 'yes'] },
  children: {
    face: paper('plain', { when: { c1: { current: { picture: 'row-chosen' } } }, on: { drawn: 'no' } }),
    itemMask: paper('done', { on: { drawn: 'yes' } }),
    packet: picture('redBag', { center: 58, size: 76, when: { drawn: { yes: { alpha: 0.5 } } } }),
    money: price({ ...WORDS, y: 38, when: faded }),
    des: detail({ ...WORDS, y: 80, on: { c1: 'other' }, when: faded }),
    des1: detail({ ...WORDS, y: 80, on: { c1: 'current' }, rich: true }),
    btn_cashOut: put('btn_newPlayerCashOut', { right: 608 }),
    flag: stamp('已提现', { center: 530, on: { drawn: 'yes' } }),
  },
});

const packetLook = {
  y: 34,
  pivot: 'center',
  when: { c1: { drawn: { alpha: 0.5 } }, showVFX: { next: { scale: 1.25 } } },
} as const;

export const cashoutProcessItem = component('cashoutProcessItem', {
  width: 84,
  height: 132,
  controllers: { c1: ['open', 'drawn'], showVFX: ['other', 'next'] },
  children: {
    light: picture('halo', { y: 34, size: 140, on: { showVFX: 'next' } }),
    still: picture('redBag', { size: 56, ...packetLook }),
    effectContainer: anchor({ width: 56, height: 56, ...packetLook }),
    tick: mark('done', { center: 60, y: 54, size: 28, on: { c1: 'drawn' } }),
    money: title({ y: 114, size: 25, width: 84, when: { showVFX: { next: { color: COLOR.money } } } }),
  },
});

export const cashoutProgress = component('cashoutProgress', {
  like: progressBar('red', { width: BAR.width, height: 22 }),
});

const markers = numbered('item_', STEPS, index =>
  put('cashoutProcessItem', { center: BAR.left + (index * BAR.width) / (STEPS - 1), top: 178, ...LIST_TOP }),
);

export const winNewPlayerCashOut = component('winNewPlayerCashOut', {
  controllers: { tipsVisible: ['no', 'yes'] },
  children: {
    frame: largeWindow('新人提现', LIST_BODY),
    field: well({ ...CONTENT, top: 162, height: 160, ...LIST_TOP }),
    cashOutProcess: put('cashoutProgress', { y: 260, ...LIST_TOP }),
    ...markers,
    items: group(...Object.keys(markers)),
    effectContainer: anchor({ ...CONTENT, top: 162, height: 160, alpha: 0.5, ...LIST_TOP }),
    itemList: scrollList('cashOutItem', { top: 332, bottom: 1190, virtual: true, ...LIST_BODY }),
    tips: note('每一级的天数和视频，从轮到它时开始计算', {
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
