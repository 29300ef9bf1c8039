import {
  anchor,
  button,
  COLOR,
  CONTENT,
  caption,
  card,
  cardLook,
  component,
  cross,
  detail,
  edgeOf,
  glory,
  ink,
  LIST_BODY,
  LIST_TOP,
  label,
  largeWindow,
  mark,
  note,
  nothing,
  numbered,
  type Options,
  type PictureOptions,
  paper,
  picture,
  piece,
  pill,
  prizeDialog,
  progressBar,
  put,
  quietButton,
  sectionTitle,
  through,
  ticket,
  title,
  tool,
  transition,
  WINDOW_CORNER,
} from '../../kit.ts';
import { rulesPage } from '../common/rulesPage.ts';
import { BUTTON_Y } from '../reward/prize.ts';

const DAY = { width: 147, height: 150 };
const CELL = 172;
const CELL_STEP = 180;
const BOARD = { y: 752, size: 624 };
/** Column and row of the cells, clockwise from the upper left. */
const RING = [
  [-1, -1],
  [0, -1],
  [1, -1],
  [1, 0],
  [1, 1],
  [0, 1],
  [-1, 1],
  [-1, 0],
];
/** The page is wider than its content by the room for shadows. */
const LEFT = 8;
const PAGE_WIDTH = CONTENT.width + 2 * LEFT;

export const winGetIphoneReward = component('winGetIphoneReward', {
  controllers: { c1: ['locked', 'today', 'done'] },
  like: card('', 'plain', { ...DAY, when: { c1: { today: cardLook('ready'), done: cardLook('done') } } }),
  children: {
    title: nothing(),
    emblem: picture('piece-phone', { y: 44, size: 68, when: { c1: { done: { alpha: 0.5 } } } }),
    label_txt: title({ y: 92, size: 21, width: 130 }),
    label_day: label({
      size: 22,
      bottom: DAY.height - 5,
      width: 130,
      edge: '#4a359a',
      when: { c1: { done: { edge: '#8a7148' } } },
    }),
    tick: mark('done', { center: 118, y: 28, on: { c1: 'done' } }),
    effectContainer: anchor(),
  },
});

const prize = (name: string, page: string) => picture(name, { y: 70, size: 104, on: { c1: page } });

export const cpt_lottery_item = component('cpt_lottery_item', {
  width: CELL,
  height: CELL,
  controllers: { c1: ['packet pieces', 'phone pieces', 'coins', 'phone'], c2: ['dark', 'lit'] },
  children: {
    light: picture('glow', { size: 330, color: '#ffd45c', additive: true, on: { c2: 'lit' } }),
    face: paper('plain', { when: { c2: { lit: { picture: 'row-chosen', color: '#ffe45c' } } } }),
    packetPieces: prize('piece-packet', 'packet pieces'),
    phonePieces: prize('piece-phone', 'phone pieces'),
    coins: prize('coins-3', 'coins'),
    phone: prize('lottery-phone', 'phone'),
    label_txt: title({ y: 140, size: 23, width: 150, when: { c2: { lit: { color: COLOR.money } } } }),
  },
});

export const winGetSignBtn_1 = component('winGetSignBtn_1', {
  kind: 'button',
  width: CELL,
  height: CELL,
  pivot: 'center',
  children: {
    face: picture('lottery-button', { size: CELL }),
    emblem: picture('clapper', { y: 38, size: 42 }),
    title: label('抽奖', { y: 84, size: 48 }),
    counter: pill('red', { y: 132, width: 92, height: 32 }),
    label_count: ink('0次', { y: 132, width: 80 }),
  },
});

export const winGetIphoneProgressBar_2 = component('winGetIphoneProgressBar_2', {
  like: progressBar('gold', { width: 340, height: 34, writes: 'fraction' }),
});

const dayPlace = (index: number): Options => ({
  left: LEFT + (index % 4) * (DAY.width + 12),
  top: 56 + Math.floor(index / 4) * (DAY.height + 12),
});
const lamps = (options: PictureOptions) =>
  picture('lottery-lamps', { y: BOARD.y, additive: true, ...options });

const scrollHint = piece(
  {
    width: 210,
    height: 44,
    children: { face: pill('floating'), title: caption('上滑查看更多', { size: 24 }) },
  },
  { right: PAGE_WIDTH - 4, y: 802, move: 1, touchable: false, on: { c1: 'top' } },
);

export const cptWelfareLottery = component('cptWelfareLottery', {
  width: PAGE_WIDTH,
  height: 830,
  scroll: 'vertical',
  move: 0,
  controllers: { c1: ['scrolled', 'top'] },
  page: { c1: 'top' },
  children: {
    signTitle: sectionTitle('签到领碎片', { left: LEFT, y: 26 }),
    signHint: note('每天一次，七天共70片', { right: PAGE_WIDTH - LEFT, y: 28, size: 22 }),
    ...numbered('phone', 7, index => put('winGetIphoneReward', dayPlace(index))),
    btn_sign: button('签到', 'jade', {
      ...dayPlace(7),
      top: 256,
      width: DAY.width,
      height: 72,
      icon: 'clapper',
      size: 28,
    }),
    drawTitle: sectionTitle('幸运抽奖', { left: LEFT, y: 408 }),
    drawHint: note('每提升一级修为，可抽奖一次', { right: PAGE_WIDTH - LEFT, y: 410, size: 22 }),
    board: picture('lottery-board', { y: BOARD.y }),
    evenLamps: lamps({}),
    oddLamps: lamps({ alpha: 0, flipX: true }),
    ...numbered('item', RING.length, index =>
      put('cpt_lottery_item', {
        center: PAGE_WIDTH / 2 + RING[index][0] * CELL_STEP,
        y: BOARD.y + RING[index][1] * CELL_STEP,
      }),
    ),
    btn_lottery: put('winGetSignBtn_1', { y: BOARD.y }),
    redFace: paper('plain', { left: LEFT, width: CONTENT.width, top: 1082, height: 116 }),
    redEmblem: picture('piece-packet', { center: 68, y: 1138, size: 84 }),
    redTitle: title('集齐红包碎片兑现金红包', { left: 122, y: 1116, size: 24 }),
    progress_red: put('winGetIphoneProgressBar_2', { left: 122, y: 1158 }),
    btn_red_get: button('兑换', 'red', { right: PAGE_WIDTH - 22, y: 1138, width: 140, height: 68 }),
    foot: anchor({ top: 1198, width: 1, height: 12 }),
    hint: scrollHint,
  },
  transitions: {
    t1: transition({
      evenLamps: { alpha: through([1, 0, 1], 1200) },
      oddLamps: { alpha: through([0, 1, 0], 1200) },
      btn_lottery: { scale: through([1, 1.06, 1], 1200) },
    }),
  },
});

export const winWelfareLottery = component('winWelfareLottery', {
  move: LIST_TOP.move,
  children: {
    frame: largeWindow('免费抽手机', LIST_BODY),
    ticket: ticket({ ...CONTENT, top: 164, height: 216 }),
    rays: picture('halo', { center: 168, y: 272, size: 250 }),
    phone: picture('lottery-phone', { center: 168, y: 272, rotation: -10 }),
    lead: label('集齐碎片兑手机', { left: 280, y: 208, size: 40, edge: edgeOf('red') }),
    prorgress_phone: put('winGetIphoneProgressBar_2', { left: 284, y: 264 }),
    btn_phone: button('兑换手机', 'jade', { left: 284, y: 330, width: 172, height: 64 }),
    btn_adress: quietButton('收货地址', { left: 468, y: 330, width: 160 }),
    page: put('cptWelfareLottery', { ...LIST_BODY, top: 394 }),
    btn_tip: tool('?', '', { center: 64, y: 94 }),
    btn_close: cross(WINDOW_CORNER),
  },
});

/** A dialog about one kind of pieces; `c1` has the two pages in the order given. */
function piecesDialog(heading: string, pages: string[]) {
  const pieces = (name: string, page: string) => glory(name, { y: 400, size: 200, on: { c1: page } });
  const { frame, prize: phone, heading: ribbon } = prizeDialog(heading, pieces('piece-phone', 'phone'));
  return {
    controllers: { c1: pages },
    move: 1 / 3,
    children: { frame, phone, packet: pieces('piece-packet', 'packet'), ribbon },
  };
}

const goal = (y: number) =>
  detail('集齐100片即可兑换手机', {
    y,
    size: 24,
    width: 540,
    when: { c1: { packet: { text: '集齐100片即可兑换现金红包' } } },
  });

const gained = piecesDialog('恭喜获得', ['phone', 'packet']);
export const winGetIphonePop_Get = component('winGetIphonePop_Get', {
  ...gained,
  children: {
    ...gained.children,
    label_txt: title({ y: 576, size: 48, width: 540, color: COLOR.money }),
    hint: goal(638),
    btn_sure: put('btn_sure', '开心收下', { y: BUTTON_Y }),
  },
});

const lacking = piecesDialog('碎片不足', ['packet', 'phone']);
export const winGetIphonePop_NotEnoughTips = component('winGetIphonePop_NotEnoughTips', {
  ...lacking,
  children: {
    ...lacking.children,
    message: title('手机碎片还没集齐', {
      y: 576,
      size: 40,
      width: 540,
      when: { c1: { packet: { text: '红包碎片还没集齐' } } },
    }),
    hint: goal(638),
    btn_sure: put('btn_sure', '继续收集', { y: BUTTON_Y }),
  },
});

export const winGetIphonePop_Rule = rulesPage(
  'winGetIphonePop_Rule',
  '活动规则',
  [
    ['签到', '每天观看视频签到一次，可领手机碎片，共可签到7天。', 'icon-spiral-calendar'],
    ['抽奖', '每提升一级修为获得一次抽奖机会，观看视频即可抽奖。', 'icon-chart-increasing'],
    ['兑换', '手机碎片或红包碎片集齐100片，可兑换对应的奖品。', 'piece-phone'],
  ],
  { cross: false, confirm: 'btn_sure' },
);
