import {
  anchor,
  BUTTON_Y,
  button,
  COLOR,
  CONTENT,
  caption,
  card,
  cardLook,
  component,
  cross,
  detail,
  dialog,
  edgeOf,
  glory,
  ink,
  label,
  mark,
  note,
  numbered,
  type PictureOptions,
  paper,
  picture,
  piece,
  pill,
  prizeDialog,
  progressBar,
  put,
  quietButton,
  ribbon,
  sectionTitle,
  shape,
  through,
  title,
  tool,
  transition,
  vignette,
  word,
} from '../../kit.ts';
import { drifting } from '../common/drifting.ts';
import { festiveLight, STAGE_CORNER, STAGE_HELP } from '../common/festive.ts';
import { rulesPage } from '../common/rulesPage.ts';

const DAY = { width: 84, height: 122 };
/** A day's card is designed larger and then scaled down, because its rounded corners are too large for this width. */
const DAY_SCALE = 0.8;
const CELL = { width: 172, height: 128 };
const BOARD_Y = 502;
const RED_PIECES = { top: 812, height: 176 };
/** Columns and rows of the eight cells around the middle, clockwise from the upper left. */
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
/** Space for shadows at both sides of the page. */
const SHADOW_MARGIN = 8;
const PAGE_WIDTH = CONTENT.width + 2 * SHADOW_MARGIN;

export const winGetIphoneReward = component('winGetIphoneReward', {
  ...DAY,
  controllers: { c1: ['locked', 'today', 'done'] },
  children: {
    face: card('', 'plain', {
      width: DAY.width / DAY_SCALE,
      height: DAY.height / DAY_SCALE,
      scale: DAY_SCALE,
      when: { c1: { today: cardLook('chosen'), done: cardLook('done') } },
    }),
    emblem: picture('piece-phone', { center: 44, y: 34, size: 56, when: { c1: { done: { alpha: 0.5 } } } }),
    label_txt: title({ y: 74, size: 18, width: 78, when: { c1: { done: { color: COLOR.faint } } } }),
    label_day: label({
      size: 19,
      y: DAY.height - 17,
      width: 80,
      edge: '#4a359a',
      when: { c1: { today: { edge: edgeOf('gold') }, done: { edge: '#8a7148' } } },
    }),
    tick: mark('done', { y: 36, size: 36, on: { c1: 'done' } }),
    effectContainer: anchor(),
  },
});

const prize = (name: string, page: string) => picture(name, { y: 48, size: 80, on: { c1: page } });

export const cpt_lottery_item = component('cpt_lottery_item', {
  ...CELL,
  pivot: 'center',
  controllers: { c1: ['packet pieces', 'phone pieces', 'coins', 'phone'], c2: ['dark', 'lit'] },
  children: {
    light: picture('glow', { width: 330, height: 260, color: '#ffd45c', additive: true, on: { c2: 'lit' } }),
    face: paper('plain', { when: { c2: { lit: { picture: 'row-chosen', color: '#ffe45c' } } } }),
    packetPieces: prize('piece-packet', 'packet pieces'),
    phonePieces: prize('piece-phone', 'phone pieces'),
    coins: prize('coins-3', 'coins'),
    phone: picture('lottery-phone', { y: 48, size: 80, alpha: 0.4, on: { c1: 'phone' } }),
    // No draw brings a phone.
    closed: label('暂未开放', { y: 50, size: 30, edge: '#8a7148', on: { c1: 'phone' } }),
    label_txt: title({ y: 104, size: 22, width: 150, when: { c2: { lit: { color: COLOR.money } } } }),
    glare: shape({ radius: 20, color: COLOR.white, alpha: 0 }),
  },
  transitions: {
    flash: transition({
      self: { scale: through([1, 1.12, 1], 360, 'quadOut') },
      glare: { alpha: through([0.95, 0], 420, 'quadOut') },
    }),
  },
});

export const winGetSignBtn_1 = component('winGetSignBtn_1', {
  kind: 'button',
  ...CELL,
  pivot: 'center',
  children: {
    face: picture('lottery-button'),
    emblem: picture('clapper', { center: 36, y: 46, size: 42 }),
    title: label('抽奖', { center: 108, width: 108, y: 46, size: 44 }),
    counter: pill('red', { y: 96, width: 104, height: 32 }),
    label_count: ink('0次', { y: 96, width: 88 }),
  },
});

export const winGetIphoneProgressBar_2 = component('winGetIphoneProgressBar_2', {
  like: progressBar('gold', { width: 340, height: 34, writes: 'fraction' }),
});

const lamps = (options: PictureOptions) =>
  picture('lottery-lamps', { y: BOARD_Y, additive: true, ...options });

const scrollHint = piece(
  {
    width: 196,
    height: 38,
    children: { face: pill('floating'), title: caption('上滑查看更多', { size: 22 }) },
  },
  { right: PAGE_WIDTH - SHADOW_MARGIN, y: RED_PIECES.top - 32, touchable: false, on: { c1: 'top' } },
);

export const cptWelfareLottery = component('cptWelfareLottery', {
  width: PAGE_WIDTH,
  height: RED_PIECES.top - 8,
  scroll: 'vertical',
  controllers: { c1: ['scrolled', 'top'] },
  page: { c1: 'top' },
  children: {
    signTitle: sectionTitle('签到领碎片', { left: SHADOW_MARGIN, y: 36 }),
    signHint: note('每天一次，七天共70片', { left: 212, y: 38, size: 21 }),
    btn_sign: button('签到', 'jade', {
      right: PAGE_WIDTH - SHADOW_MARGIN,
      y: 36,
      width: 156,
      height: 64,
      icon: 'clapper',
    }),
    ...numbered('phone', 7, index =>
      put('winGetIphoneReward', { left: SHADOW_MARGIN + index * (DAY.width + 6), top: 76 }),
    ),
    drawTitle: sectionTitle('幸运抽奖', { left: SHADOW_MARGIN, y: 232 }),
    drawHint: note('每提升一级修为，可抽奖一次', { right: PAGE_WIDTH - SHADOW_MARGIN, y: 234, size: 21 }),
    board: picture('lottery-board', { y: BOARD_Y }),
    evenLamps: lamps({}),
    oddLamps: lamps({ alpha: 0, flipX: true }),
    ...numbered('item', RING.length, index =>
      put('cpt_lottery_item', {
        center: PAGE_WIDTH / 2 + RING[index][0] * (CELL.width + 8),
        y: BOARD_Y + RING[index][1] * (CELL.height + 6),
      }),
    ),
    btn_lottery: put('winGetSignBtn_1', { y: BOARD_Y }),
    redHeading: sectionTitle('红包碎片', { left: SHADOW_MARGIN, y: RED_PIECES.top - 32 }),
    redFace: paper('plain', { width: CONTENT.width, ...RED_PIECES }),
    redLight: picture('halo', { center: 100, y: 900, size: 190 }),
    redEmblem: picture('piece-packet', { center: 100, y: 900, size: 124 }),
    redTitle: word('收集红包碎片', { left: 184, y: 866, size: 34 }),
    progress_red: put('winGetIphoneProgressBar_2', { left: 184, width: 276, y: 932 }),
    btn_red_get: button('暂未开放', 'grey', { right: PAGE_WIDTH - 26, y: 932, width: 140, height: 68 }),
    foot: anchor({ top: RED_PIECES.top + RED_PIECES.height, width: 1, height: 30 }),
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

/** The pieces that fly to the phone: x, y, size and rotation. */
const FLYING = [
  [52, 186, 66, -18],
  [268, 160, 54, 22],
  [44, 306, 48, 14],
];
const OFFER = { center: 496 };

export const winWelfareLottery = component('winWelfareLottery', {
  move: 0.45,
  children: {
    ...festiveLight(260),
    phone: drifting('lottery-phone', {
      center: 164,
      y: 266,
      size: 290,
      rotation: -10,
      pivot: 'center',
    }),
    ...numbered('piece', FLYING.length, index => {
      const [center, y, size, rotation] = FLYING[index];
      return picture('piece-phone', { center, y, size, rotation });
    }),
    clouds: picture('luck-clouds', { y: 420 }),
    heading: ribbon('碎片抽奖', { top: 22, height: 92 }),
    frame: picture('frame', { width: 680, top: 404, bottom: 1256 }),
    plaque: picture('panel-ink', { ...OFFER, width: 392, top: 146, height: 220 }),
    lead: label('收集手机碎片', { ...OFFER, y: 192, size: 42, color: COLOR.amber, edge: COLOR.ink }),
    prorgress_phone: put('winGetIphoneProgressBar_2', { ...OFFER, y: 248 }),
    btn_phone: button('暂未开放', 'grey', { left: 324, y: 314, width: 168, height: 64 }),
    btn_adress: quietButton('兑换说明', { right: 668, y: 314, width: 168 }),
    page: put('cptWelfareLottery', { top: 428 }),
    btn_tip: tool('?', '', STAGE_HELP),
    btn_close: cross(STAGE_CORNER),
  },
});

const notYet = detail('暂时无法兑换', { y: 638, size: 24, width: 540 });

const PIECE = { y: 400, size: 200 };
const pictured = (show: typeof glory) => ({
  phone: show('piece-phone', { ...PIECE, on: { c1: 'phone' } }),
  packet: show('piece-packet', { ...PIECE, on: { c1: 'packet' } }),
});
const gained = pictured(glory);
const { frame, heading } = prizeDialog('恭喜获得', gained.phone);

export const winGetIphonePop_Get = component('winGetIphonePop_Get', {
  controllers: { c1: ['phone', 'packet'] },
  move: 1 / 3,
  children: {
    frame,
    ...gained,
    heading,
    label_txt: title({ y: 576, size: 48, width: 540, color: COLOR.money }),
    hint: notYet,
    btn_sure: put('btn_sure', '开心收下', { y: BUTTON_Y }),
  },
});

export const winGetIphonePop_NotEnoughTips = component('winGetIphonePop_NotEnoughTips', {
  controllers: { c1: ['packet', 'phone'] },
  move: 1 / 3,
  children: {
    frame: dialog('碎片不足'),
    ...pictured(vignette),
    message: title('手机碎片还没集齐', {
      y: 576,
      size: 40,
      width: 540,
      when: { c1: { packet: { text: '红包碎片还没集齐' } } },
    }),
    hint: notYet,
    btn_sure: put('btn_sure', '继续收集', { y: BUTTON_Y }),
  },
});

export const winGetIphonePop_Rule = rulesPage(
  'winGetIphonePop_Rule',
  '活动规则',
  [
    ['签到', '每天观看视频签到一次，可领手机碎片，共可签到7天。', 'icon-spiral-calendar'],
    [
      '抽奖',
      '每提升一级修为获得一次抽奖机会，观看视频即可抽奖。目前抽不到整部手机。',
      'icon-chart-increasing',
    ],
    ['兑换', '集齐100片才能兑换。进度最多到99片，手机和碎片红包目前都无法兑换。', 'piece-phone'],
  ],
  { confirm: 'btn_sure' },
);
