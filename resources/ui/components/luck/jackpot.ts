import {
  anchor,
  BUTTON_Y,
  breathing,
  button,
  COLOR,
  CONTENT,
  component,
  cross,
  detail,
  digits,
  edgeOf,
  entrance,
  face,
  fitted,
  glory,
  group,
  ink,
  label,
  largeWindow,
  note,
  nothing,
  numbered,
  type Options,
  picture,
  pill,
  price,
  prizeDialog,
  progressBar,
  put,
  quietButton,
  scrollList,
  sweepPlace,
  timerChip,
  title,
  tool,
  videoButton,
  WINDOW_CORNER,
} from '../../kit.ts';
import { banner } from '../common/banner.ts';
import { drifting } from '../common/drifting.ts';
import { festiveLight, STAGE_CORNER, STAGE_HELP } from '../common/festive.ts';
import { PLACE_COLUMN, pageOfRows, paging, ruleLines, tableHead, tableRow } from '../common/ranking.ts';
import { twoTabs } from '../common/twoTabs.ts';
import { boundPhone } from '../missions/personalDialogs.ts';
import { receipt } from '../payout/cashDialog.ts';
import { cashPacket } from '../payout/cashPacket.ts';

export const SuperReward_Video = component('SuperReward_Video', {
  like: progressBar('red', { width: 580, height: 36, writes: 'fraction' }),
});

export const Btn_Main_01 = component('Btn_Main_01', {
  controllers: { c1: ['open', 'closed'] },
  like: videoButton('看视频领奖券', { width: 480, when: { c1: { closed: face('暂停领券', 'grey') } } }),
  pivot: 'center',
  children: { effectContainer: sweepPlace() },
  transitions: { breathing: breathing() },
});

const RUNNING: Options = { on: { activeIsOpen: 'running' } };

export const SuperRewardMain = component('SuperRewardMain', {
  controllers: { activeIsOpen: ['waiting', 'running'] },
  page: { activeIsOpen: 'running' },
  move: 1 / 3,
  children: {
    ...festiveLight(420),
    effectContainer: anchor({ top: 0, height: 1064 }),
    hoard: drifting('jackpot-hoard', { size: 560, y: 432 }),
    clouds: picture('luck-clouds', { y: 650 }),
    heading: picture('jackpot-title', { y: 116, size: 530 }),
    round: pill('red', { y: 216, width: 190, height: 42 }),
    before: ink('第', { center: 298, y: 216, size: 24 }),
    phase: digits('1', { y: 216, width: 84, size: 26 }),
    after: ink('期', { center: 422, y: 216, size: 24 }),
    frame: picture('frame', { width: 680, top: 660, bottom: 1064 }),
    plaque: picture('panel-ink', { width: 500, top: 596, height: 116 }),
    totalAwardLabel: ink('实时奖池：', { y: 636, size: 38, width: 460, rich: true }),
    playerCountLabel: ink('实时参与人数：', { y: 683, size: 22, width: 460, rich: true }),
    clock: timerChip('距开奖', { left: 70, y: 758, width: 270, height: 48, ...RUNNING }),
    countDownLabel: digits('00:00:00', { right: 326, y: 758, width: 124, size: 26, ...RUNNING }),
    waiting: title('活动暂未开始', { left: 70, y: 758, color: COLOR.faint, on: { activeIsOpen: 'waiting' } }),
    tickets: pill('ink', { left: 380, y: 758, width: 270, height: 48 }),
    ticket: picture('jackpot-ticket', { center: 412, y: 758, size: 54 }),
    ticketsLabel: ink('我的奖券', { left: 444, y: 758, size: 20, color: COLOR.pale }),
    lotteryCountLabel: digits('0', { right: 634, y: 758, width: 90, size: 26 }),
    awardTips: title({ y: 826, width: 580, rich: true }),
    videoProcess: put('SuperReward_Video', { y: 872 }),
    btn_lottery: put('Btn_Main_01', { y: 972 }),
    btn_awardList: entrance('icon-1st-place-medal', '中奖名单', { center: 64, y: 252, size: 96 }),
    btn_bind: entrance('icon-mobile-phone', '绑定手机', { center: 656, y: 252, size: 96 }),
    btn_rule: tool('?', '', STAGE_HELP),
    btn_back: cross(STAGE_CORNER),
  },
});

const EXTRA_RED = { top: 848 };

export const SuperRewardReward = component('SuperRewardReward', {
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    ...prizeDialog('获得奖券', glory('jackpot-ticket', { y: 400, size: 250 })),
    message: title('奖券 +1', { y: 576, size: 48, color: COLOR.money }),
    hint: detail('奖券越多，中奖机会越大', { y: 638, size: 24 }),
    btn_sure: put('btn_sure', '好的', { y: BUTTON_Y }),
    g_All: group(),
    extraRed: put('extraRed', EXTRA_RED),
  },
});

export const SuperRewardPhoneNum = component('SuperRewardPhoneNum', {
  move: 1 / 3,
  children: { ...boundPhone(), extraRed: put('extraRed', EXTRA_RED) },
});

const AWARD = { heading: '奖金', place: { center: 270, width: 190 } };
const AFTER_TAX = { heading: '税后', place: { center: 490, width: 190 } };
const prizeRow = tableRow('rank', { height: 52 });

export const SuperRewardDetailItem = component('SuperRewardDetailItem', {
  ...prizeRow,
  children: {
    ...prizeRow.children,
    award: price({ ...AWARD.place, size: 28 }),
    afterTax: title({ ...AFTER_TAX.place, size: 25 }),
  },
});

const STEPS = [
  ['clapper', '看视频'],
  ['jackpot-ticket', '得奖券'],
  ['icon-trophy', '赢大奖'],
];
const stepAt = (index: number) => CONTENT.width / 2 + (index - 1) * 196;

const wayToWin = banner(
  {
    ...numbered('pearl', STEPS.length, index => picture('pearl', { center: stepAt(index), y: 60, size: 96 })),
    ...numbered('emblem', STEPS.length, index =>
      picture(STEPS[index][0], { center: stepAt(index), y: 58, size: 72 }),
    ),
    ...numbered('step', STEPS.length, index =>
      label(STEPS[index][1], { center: stepAt(index), y: 120, size: 28, edge: edgeOf('red') }),
    ),
    ...numbered('arrow', STEPS.length - 1, index => picture('arrow', { center: stepAt(index + 0.5), y: 62 })),
  },
  { top: 160 },
);

const RULES = [
  '每看一次视频得一张奖券，奖券越多越容易中奖',
  '每期开奖前5分钟停止领券，未中奖可在下期换仙玉',
  '累计看满视频次数必得幸运奖',
];

// This window and the one with the winners end above the banner ad, which still shows from the main window.
export const SuperRewardDetail = component('SuperRewardDetail', {
  move: 1 / 3,
  children: {
    frame: largeWindow('大奖规则', { bottom: 1064 }),
    wayToWin,
    rules: ruleLines(RULES, { top: 322 }),
    head: tableHead([PLACE_COLUMN, AWARD, AFTER_TAX], { y: 482 }),
    awardList: scrollList('SuperRewardDetailItem', { top: 496, bottom: 950, gapY: 4, virtual: true }),
    hint: note('首次绑定，可去个人中心领仙玉', { left: 60, y: 996, size: 22 }),
    btn_bind: button('绑定手机', 'jade', { right: 664, y: 996, width: 220, height: 72 }),
    btn_back: cross(WINDOW_CORNER),
  },
});

const winnerRow = tableRow('rank', { height: 84 });

/** Returns the name and phone number of a winner, for one of the two layouts of a row. `c3` is the page with this layout. */
function person(suffix: string, left: number, c3: string) {
  const below = { left, y: 61, width: 240 };
  return {
    [`playername${suffix}`]: title({ left, y: 27, width: 240, ...fitted(26), on: { c3 } }),
    [`phoneNum${suffix}`]: detail({ ...below, on: { c3, c1: 'phone' } }),
    [`tips${suffix}`]: detail('未绑定手机', { ...below, color: COLOR.faint, on: { c3, c1: 'none' } }),
  };
}

export const SuperRewardRankItem = component('SuperRewardRankItem', {
  ...winnerRow,
  controllers: { ...winnerRow.controllers, c1: ['phone', 'none'], c3: ['big', 'lucky'] },
  children: {
    ...winnerRow.children,
    head: put('headicon', { center: 134, scale: 0.8, pivot: 'center', on: { c3: 'big' } }),
    packet: picture('packet', { center: 52, size: 64, on: { c3: 'lucky' } }),
    ...person('', 182, 'big'),
    ...person('2', 100, 'lucky'),
    money: price({ right: 604, size: 32, width: 176 }),
  },
});

export const winnersTabs = twoTabs('SuperRewardPageBtn', [
  ['btn_bigAward', 'SuperRewardPage1', '大奖名单'],
  ['btn_lucky', 'SuperRewardPage2', '幸运奖名单'],
]);

/** Lies in the place of the sixth row, because the list of lucky prizes has only five rows. */
const luckyHint = banner(
  {
    emblem: picture('jackpot-ticket', { center: 76, size: 96 }),
    words: label('看满视频次数，必得幸运奖', { center: 356, size: 32, edge: edgeOf('red') }),
  },
  { height: 84, top: 696, on: { c1: 'lucky' } },
);

const ROOM = { top: 246, bottom: 780 };

export const SuperRewardRank = component('SuperRewardRank', {
  controllers: { c1: ['big', 'lucky'] },
  move: 1 / 3,
  children: {
    frame: largeWindow('上期中奖名单', { bottom: 1064 }),
    pageBtn: put('SuperRewardPageBtn', { top: 164 }),
    luckyHint,
    awardList: pageOfRows('SuperRewardRankItem', ROOM),
    me: put('SuperRewardRankItem', {
      y: 856,
      page: { paper: 'own', c3: 'lucky' },
      inner: { playername2: { width: 190 } },
    }),
    ...paging(976, ROOM, '还没有中奖名单', '本期开奖后在这里公布'),
    btn_bind: quietButton('绑定手机', { center: 426, y: 856, width: 148, height: 56, size: 24 }),
    btn_back: cross(WINDOW_CORNER),
  },
});

export const winGetAllServerAwardRedBag = component(
  'winGetAllServerAwardRedBag',
  cashPacket('恭喜中奖', '万元大奖的现金红包'),
);

export const winGetAllServerAwardRedBagSuccess = component(
  'winGetAllServerAwardRedBagSuccess',
  receipt('恭喜中奖'),
);
