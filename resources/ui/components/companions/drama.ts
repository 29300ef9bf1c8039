// A short chat with a companion.
import {
  blinking,
  type Child,
  component,
  cross,
  detail,
  group,
  LIST_BODY,
  LIST_TOP,
  largeWindow,
  nothing,
  paper,
  picture,
  piece,
  put,
  scrollList,
  tapArea,
  title,
  WINDOW_CORNER,
  well,
  word,
} from '../../kit.ts';

const WORDS = { y: 50, size: 26, width: 400, lines: 2 };

export const dramaItem = component('dramaItem', {
  width: 600,
  height: 100,
  controllers: { pos: ['companion', 'player'] },
  children: {
    left_head: put('handbookHeadIcon', { left: 0, top: 6 }),
    leftPointer: picture('speech-pointer', { center: 104, y: 50, rotation: 90 }),
    leftBubble: paper('plain', { box: [106, 2, 444, 96] }),
    left_des: title({ ...WORDS, left: 130 }),
    left: group('left_head', 'leftPointer', 'leftBubble', 'left_des', { on: { pos: 'companion' } }),
    right_head: put('handbookHeadIcon', { right: 600, top: 6 }),
    rightBubble: picture('bubble-met', { box: [50, 2, 444, 96] }),
    right_des: title({ ...WORDS, right: 470 }),
    right: group('right_head', 'rightBubble', 'right_des', { on: { pos: 'player' } }),
  },
});

export const dramaTip = component('dramaTip', {
  width: 400,
  height: 40,
  children: { words: detail('轻点屏幕，接着聊', { size: 25 }) },
  transitions: { t0: blinking('words', { duration: 1600, endless: true }) },
});

export const btnDramaAward = component('btnDramaAward', {
  width: 600,
  height: 88,
  tapped: true,
  children: {
    body: paper('chosen', { pressed: { picture: 'row-done' } }),
    emblem: picture('icon-speech-balloon', { left: 24, size: 48 }),
    des: title({ size: 29, width: 440 }),
  },
});

const CHAT = { top: 164, bottom: 950, ...LIST_BODY };
const CHOICE = { move: 1, on: { state: 'choice' } };
const prompt: Child = piece(
  { kind: 'button', width: 400, height: 48, children: { title: word('你要怎么回答？') } },
  { y: 988, ...CHOICE },
);

export const WinWifeDrama = component('WinWifeDrama', {
  controllers: { state: ['chat', 'choice'], replied: ['no', 'yes'] },
  children: {
    mmmask: nothing(),
    frame: largeWindow('仙友闲话', LIST_BODY),
    field: well({ ...CHAT, width: 624 }),
    list: scrollList('dramaItem', { ...CHAT, top: 176, bottom: 940, width: 616, virtual: true }),
    tip: put('dramaTip', { y: 1090, move: 1, on: { state: 'chat', replied: 'no' } }),
    btn_mask: tapArea({
      top: 164,
      bottom: 1220,
      width: 624,
      ...LIST_BODY,
      on: { state: 'chat', replied: 'no' },
    }),
    btn_openAward: prompt,
    btnGold: put('btnDramaAward', { y: 1066, ...CHOICE }),
    btnRed: put('btnDramaAward', { y: 1168, ...CHOICE }),
    award: group('btnGold', 'btnRed'),
    btn_close: cross({ ...WINDOW_CORNER, ...LIST_TOP }),
  },
});
