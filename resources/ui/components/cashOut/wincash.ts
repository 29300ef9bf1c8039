import {
  anchor,
  badge,
  button,
  COLOR,
  CONTENT,
  card,
  component,
  cross,
  edgeOf,
  face,
  glory,
  group,
  label,
  largeWindow,
  list,
  mark,
  type PaperLook,
  picture,
  piece,
  price,
  put,
  quietButton,
  sectionTitle,
  title,
  WINDOW_CORNER,
  well,
} from '../../kit.ts';
import { rulesPage } from '../common/rulesPage.ts';
import { attendedTicket, ticketAmount } from '../payout/moneyTicket.ts';
import { wayToCash } from '../payout/wayToCash.ts';
import { TIP_HEIGHT } from './tierTip.ts';

const CARD = { width: 116, height: 166 };
const CARDS_TOP = 424;
/** Padding of the list, so that it doesn't cut off the ticks and shadows of its cards. */
const ROOM = { left: 8, right: 8, top: 12, bottom: 8 };
const TIP_TOP = CARDS_TOP + CARD.height + 10;
const LADDER = { top: 850, height: 190 };
const LADDER_Y = LADDER.top + LADDER.height / 2;
const TIERS = ['none', 'tier1', 'tier2', 'tier3', 'tier30', 'tier31', 'ladder', 'unset'];

/** Higher tiers have richer pictures. */
const EMBLEMS = {
  tier3: { picture: 'packets' },
  tier30: { picture: 'packets' },
  tier31: { picture: 'packet-open' },
  ladder: { picture: 'icon-wrapped-gift' },
};
const body = (look: PaperLook, ready: string, select: string) =>
  card('', look, { ...CARD, on: { ready, select } });

export const BtnMoney = component('BtnMoney', {
  kind: 'button',
  ...CARD,
  controllers: {
    new: TIERS,
    ready: ['no', 'yes'],
    select: ['no', 'yes'],
    isDoubleState: ['single', 'double'],
  },
  children: {
    body: body('plain', 'no', 'no'),
    chosenBody: body('chosen', 'no', 'yes'),
    readyBody: body('ready', 'yes', 'no'),
    readyChosenBody: body('chosen', 'yes', 'yes'),
    light: picture('halo', { y: 46, size: 112, on: { ready: 'yes' } }),
    emblem: picture('redBag', { y: 46, size: 64, when: { new: EMBLEMS } }),
    txt_money: price({ y: 102, size: 32, width: 100 }),
    doubleMark: badge('双倍', { left: -4, y: 2, on: { isDoubleState: 'double' } }),
    foot: label('', {
      size: 22,
      bottom: CARD.height - 5,
      width: 108,
      edge: '#4a359a',
      when: { select: { yes: { edge: edgeOf('gold') } } },
    }),
    tick: mark('done', { center: 102, y: 10, on: { select: 'yes' } }),
  },
});

export const BtnCashOut = component('BtnCashOut', {
  controllers: { ready: ['no', 'yes'] },
  like: button('立即提现', 'gold', { width: 480, when: { ready: { no: face(undefined, 'grey') } } }),
  children: { effectContainer: anchor() },
});

export const BtnBindWxTxt = component('BtnBindWxTxt', {
  width: 200,
  height: 56,
  tapped: true,
  controllers: { c1: ['unbound', 'bound'] },
  children: {
    bind: button('绑定微信', 'jade', { width: 180, height: 56, right: 200, on: { c1: 'unbound' } }),
    tick: mark('done', { left: 34, size: 28, on: { c1: 'bound' } }),
    bound: title('已绑定微信', { right: 196, width: 128, size: 24, color: COLOR.done, on: { c1: 'bound' } }),
  },
});

const ladderRow = piece(
  {
    kind: 'button',
    pressScale: 1,
    width: CONTENT.width,
    height: LADDER.height,
    children: {
      face: picture('view-band', { box: [0, 0, CONTENT.width, LADDER.height], pressed: { alpha: 0.7 } }),
      arrow: picture('arrow', { right: 608, size: 32, color: COLOR.title }),
    },
  },
  { top: LADDER.top },
);
const beside = { left: 196, width: 430, touchable: false };
const small = { width: 108, height: 56, y: 386 };

export const wincash = component('wincash', {
  move: 1 / 3,
  blocking: true,
  children: {
    frame: largeWindow('提现中心'),
    ticket: attendedTicket('红包余额', { top: 168 }),
    txt_hasnum: ticketAmount('0元', CONTENT.left + 16, 168),
    btn_redbagDetails: quietButton('明细', { right: 650, y: 216, width: 128, height: 56 }),
    choose: sectionTitle('选择金额', { y: 386 }),
    btn_info: quietButton('规则', { ...small, right: 556 }),
    btn_contact: quietButton('客服', { ...small, right: 672 }),
    list: list('BtnMoney', {
      left: CONTENT.left - ROOM.left,
      width: CONTENT.width + ROOM.left + ROOM.right,
      top: CARDS_TOP - ROOM.top,
      height: CARD.height + ROOM.top + ROOM.bottom,
      padding: ROOM,
      layout: 'row',
      gapX: 11,
    }),
    more: picture('arrow', { left: 672, y: CARDS_TOP + CARD.height / 2, size: 26, color: COLOR.title }),
    place: well({ ...CONTENT, top: TIP_TOP + 10, bottom: TIP_TOP + TIP_HEIGHT }),
    standing: title({ y: TIP_TOP + 62, size: 28, width: 580, height: 84, lines: 2, rich: true }),
    allDone: piece(
      {
        width: CONTENT.width,
        height: TIP_TOP + TIP_HEIGHT - CARDS_TOP,
        children: {
          face: well(),
          prize: glory('packet-open', { center: 150, size: 170 }),
          tick: mark('done', { center: 430, y: 110, size: 64 }),
          title: title('各档金额都已提现', { center: 430, y: 184, size: 32, width: 300, color: COLOR.done }),
        },
      },
      { top: CARDS_TOP },
    ),
    btn_GetCash: put('BtnCashOut', { y: 782 }),
    ladderRow,
    btn_newPlayer: put('BtnMoney', { left: 62, y: LADDER_Y }),
    t_newPlayerCashTitleDesc: title({ ...beside, y: LADDER_Y - 20, size: 25, rich: true }),
    t_newPlayerCashCurDesc: title({ ...beside, left: 184, y: LADDER_Y + 22, size: 23, rich: true }),
    t_newPlayerCashTitleDesc1: title({ ...beside, y: LADDER_Y, size: 25, height: 76, lines: 2, rich: true }),
    g_newPlayerDesc: group('t_newPlayerCashTitleDesc', 't_newPlayerCashCurDesc', 't_newPlayerCashTitleDesc1'),
    ladderDone: title('新人专享已全部提现', { ...beside, y: LADDER_Y, color: COLOR.done }),
    notes: sectionTitle('提现说明', { y: 1080 }),
    txt_bindWx: put('BtnBindWxTxt', { right: 672, y: 1080 }),
    steps: wayToCash(
      [
        ['redBag', '选择金额'],
        ['icon-spiral-calendar', '达成条件'],
        ['chat-bubbles', '转入微信零钱'],
      ],
      { top: 1114 },
    ),
    btn_back: cross(WINDOW_CORNER),
    cashTip: put('cashTip', { top: TIP_TOP, visible: false }),
  },
});

export const wincashInfo = rulesPage('wincashInfo', '提现规则', [
  ['余额从哪里来', '升级、签到、任务等领到的红包都存入余额。提现时从余额中扣除相应金额。', 'redBag'],
  [
    '每一档的条件',
    '每档有自己的登录天数、等级和视频次数，点击金额即可查看。每档只能提现一次，1元起须先提现上一档。',
    'icon-spiral-calendar',
  ],
  [
    '能提现多少',
    '到账的就是所选档位的金额，获得双倍资格时加倍。拆红包时，其他四个红包里的数字仅作展示。',
    'packet-open',
  ],
  ['新人专享', '累计登录20天后开启，共7档，须按顺序提现，每档另有登录和视频条件。', 'icon-wrapped-gift'],
  [
    '到账与限额',
    '款项转入绑定的微信零钱。每天的次数和金额有上限；提现被拒绝时，余额不会减少。',
    'chat-bubbles',
  ],
]);
