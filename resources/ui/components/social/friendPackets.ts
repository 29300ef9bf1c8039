import {
  anchor,
  breathing,
  button,
  COLOR,
  CONTENT,
  component,
  cross,
  detail,
  digits,
  edgeOf,
  face,
  fitted,
  iconTile,
  ink,
  LIST_BODY,
  LIST_TOP,
  label,
  largeWindow,
  list,
  note,
  nothing,
  paper,
  picture,
  pill,
  progressBar,
  put,
  quietButton,
  scene,
  sectionTitle,
  shaking,
  ticket,
  title,
  WINDOW_CORNER,
} from '../../kit.ts';
import { rulesPage } from '../common/rulesPage.ts';
import { recordsPanel } from '../payout/records.ts';

const SLOTS = 10;
const SLOT = { width: CONTENT.width, height: 136 };
const GAP = 12;
const [EMPTY, FRIEND] = [{ on: { c1: 'empty' } }, { on: { c1: 'friend' } }];
const WORDS = { left: 124, right: 400, align: 'left' } as const;
const TAG = { width: 92, height: 30 };
const TAG_WORDS = { left: 0, size: 20, color: COLOR.detail, align: 'left' } as const;

export const comp_progtag = component('comp_progtag', { ...TAG, children: { txt: title(TAG_WORDS) } });

export const comp_progtag2 = component('comp_progtag2', {
  ...TAG,
  children: { ttt: nothing(), txt_lv: title(TAG_WORDS) },
});

const taggedBar = (name: string, tag: string) =>
  component(name, {
    like: progressBar('gold', { width: 190, height: 22 }),
    children: { tag: put(tag, { left: 200 }) },
  });

export const bars = [
  taggedBar('friendredbag_prog', 'comp_progtag'),
  taggedBar('friendredbag_prog2', 'comp_progtag2'),
];

const CASH_WORDS = { y: 31, width: 176, size: 25 };

export const friendredbag_btninvite = component('friendredbag_btninvite', {
  controllers: { c1: ['empty', 'ready', 'waiting'] },
  pivot: 'center',
  like: button('', 'blue', {
    width: 204,
    height: 68,
    when: { c1: { ready: face('', 'red'), waiting: face('', 'grey') } },
  }),
  children: {
    txt_invate: label('邀请好友', { ...CASH_WORDS, ...EMPTY, size: 30, edge: edgeOf('blue') }),
    txt_cash: scene({
      ...CASH_WORDS,
      edge: edgeOf('red'),
      on: { c1: ['ready', 'waiting'] },
      when: { c1: { waiting: { edge: edgeOf('grey') } } },
    }),
  },
  transitions: { t0: breathing() },
});

export const friendredbagrender = component('friendredbagrender', {
  ...SLOT,
  controllers: { c1: ['empty', 'friend'] },
  children: {
    body: paper('done', { when: { c1: { friend: { picture: 'row-plain' } } } }),
    seat: picture('pearl', { ...EMPTY, center: 62, y: 56, size: 80, alpha: 0.8 }),
    plus: picture('plus', { ...EMPTY, center: 62, y: 56 }),
    gload_head: put('headicon', { ...FRIEND, center: 62, y: 56, scale: 0.92, pivot: 'center' }),
    txt_index: note({ center: 62, width: 100, y: 113, size: 18 }),
    free: title('虚位以待', { ...EMPTY, ...WORDS, y: 50, color: COLOR.detail }),
    txt_desc: detail('好友成长，最高得2.9元', { ...EMPTY, ...WORDS, y: 88 }),
    txt_name: title({ ...FRIEND, ...WORDS, ...fitted(26), y: 34 }),
    prog1: put('friendredbag_prog2', { ...FRIEND, left: WORDS.left, y: 72 }),
    txt_tips: detail({ ...FRIEND, ...WORDS, y: 105 }),
    btn_get: put('friendredbag_btninvite', { right: SLOT.width - 14 }),
    flag: picture('packet', { ...FRIEND, center: 96, y: 28, size: 36, pivot: 'center' }),
  },
  transitions: { t0: shaking('flag') },
});

export const friendredbag_myinvatecode = component('friendredbag_myinvatecode', {
  width: 350,
  height: 56,
  tapped: true,
  blocking: true,
  pressScale: 0.96,
  children: {
    face: pill('ink'),
    lead: ink('邀请码', { left: 20, width: 70, size: 20, color: COLOR.pale }),
    txt_code: digits('', { left: 88, right: 276, size: 28, align: 'center' }),
    copy: ink('复制', { right: 332, width: 50 }),
  },
});

const SIDE = { y: 520, height: 52, size: 24 };
const TOP_FRIENDS_Y = 420;
const LIST = { top: 560, height: SLOTS * (SLOT.height + GAP) };

export const friendredbag_group = component('friendredbag_group', {
  width: CONTENT.width + 16,
  height: 888,
  scroll: 'vertical',
  move: 0,
  children: {
    view: picture('view-friends', { top: 6 }),
    light: picture('glow', { y: 170, size: 260, color: '#ffe9a8' }),
    still: picture('packet-open', { y: 168, size: 150 }),
    panel__redbagani: anchor({ center: 320, y: 184, scale: 0.44 }),
    call: label('邀好友 领现金', { y: 44, size: 38, edge: edgeOf('red') }),
    band: ticket({ top: 262, width: CONTENT.width, height: 84 }),
    terms: ink('每位好友最高2.9元，<br/>直接到微信', {
      left: 44,
      width: 210,
      y: 304,
      size: 21,
      lines: 2,
      rich: true,
      color: '#fff3c4',
    }),
    btn_mycode: put('friendredbag_myinvatecode', { right: 606, y: 304 }),
    topCard: paper('plain', { width: CONTENT.width, y: TOP_FRIENDS_Y, height: 116 }),
    crown: iconTile('icon-crown', { left: 22, y: TOP_FRIENDS_Y }),
    topGoal: title('10位好友49级（暂未开放）', { left: 132, width: 320, y: TOP_FRIENDS_Y - 22 }),
    prog_now: put('friendredbag_prog', { left: 132, y: TOP_FRIENDS_Y + 24 }),
    btn_getcash20: button('领取', 'grey', { right: 618, y: TOP_FRIENDS_Y, width: 150, height: 68 }),
    heading: sectionTitle('我的好友', { left: 8, y: SIDE.y }),
    btn_input: quietButton('填邀请码', { ...SIDE, right: 400, width: 152 }),
    btn_detail: quietButton('明细', { ...SIDE, right: 516, width: 104 }),
    btn_rule: quietButton('规则', { ...SIDE, right: 632, width: 104 }),
    list: list('friendredbagrender', { ...LIST, width: CONTENT.width, gapY: GAP, fixed: true }),
  },
});

export const winfriendredbag = component('winfriendredbag', {
  children: {
    frame: largeWindow('好友红包', { ...LIST_BODY, bottom: 1064 }),
    group_0: put('friendredbag_group', { ...LIST_BODY, top: 154 }),
    btn_back: cross({ ...WINDOW_CORNER, ...LIST_TOP }),
  },
});

export const winfriendredbagdetailtps = component(
  'winfriendredbagdetailtps',
  recordsPanel('好友红包明细', '邀请好友，他每成长一步你都能提现'),
);

export const rules = rulesPage('winfriendredbagruletips', '好友红包规则', [
  [
    '邀请好友',
    '新玩家从你的分享链接进入游戏，或在注册24小时内填写你的邀请码，就成为你的好友。前10位好友可以领奖。',
    'icon-handshake',
  ],
  [
    '六份红包',
    '好友首次提现、升到10级、20级各得0.3元，30级、40级各得0.5元，49级得1元。按顺序领取，直接提现到微信。',
    'packets',
  ],
  [
    '领取时间',
    '20级的红包从好友注册第2天起可领，30级和40级从第3天起，49级从第7天起。能否到账以服务器审核为准。',
    'icon-alarm-clock',
  ],
  ['满级好友', '进度条记录49级好友的人数。20元大奖目前无法领取。', 'icon-crown'],
]);
