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
  emptyState,
  face,
  fitted,
  group,
  ink,
  LIST_BODY,
  LIST_TOP,
  label,
  largeWindow,
  loader,
  nothing,
  numbered,
  paper,
  picture,
  piece,
  price,
  progressBar,
  put,
  quietButton,
  scene,
  scrollList,
  sectionTitle,
  shade,
  shape,
  stamp,
  strip,
  sweepPlace,
  ticket,
  timerChip,
  title,
  tool,
  violetGlow,
  violetRays,
  WINDOW_CORNER,
  well,
  wellHills,
  word,
} from '../../kit.ts';

const STATUSES = ['fresh', 'running', 'reached', 'drawn'];

export const btn_haggle = component('btn_haggle', {
  controllers: { c1: STATUSES.slice(0, 3) },
  pivot: 'center',
  like: button('免费砍价', 'jade', {
    width: 236,
    height: 68,
    when: { c1: { running: face('继续砍价', 'blue'), reached: face('立即提现', 'red') } },
  }),
  children: { effectContainer: sweepPlace(62) },
  transitions: { t0: breathing() },
});

const CARD = { width: 306, height: 328 };
const GOAL = { center: CARD.width / 2, y: 92, move: 0.4 };

export const haggleItem = component('haggleItem', {
  ...CARD,
  controllers: { c1: STATUSES, vfx: ['off', 'on'] },
  children: {
    body: paper('plain', {
      when: { c1: { running: { picture: 'row-chosen' }, reached: { picture: 'row-ready' } } },
    }),
    rays: picture('halo', { ...GOAL, size: 230, alpha: 0.7 }),
    effectContainer: anchor({ ...GOAL, scale: 0.52, on: { vfx: 'on' } }),
    money: loader({ ...GOAL, picture: 'haggle_10', size: 160 }),
    tips: stamp('已提现', { center: 240, y: 40, move: 0, rotation: 12, on: { c1: 'drawn' } }),
    moneyLabel: title({ y: 192, size: 28, move: 0.7 }),
    getCount: price({ right: 160, width: 110, y: 226, move: 0.7, size: 22, changing: true }),
    getCountLabel: detail('人已领取', { left: 164, width: 110, y: 226, move: 0.7 }),
    n1: put('btn_haggle', { y: 281, move: 0.85 }),
  },
});

export const haggleFriendTmp = component('haggleFriendTmp', {
  width: CONTENT.width - 24,
  height: 62,
  controllers: { c1: ['visitor', 'named'] },
  children: {
    body: strip('even', { when: { c1: { named: { picture: 'strip-gold' } } } }),
    n0: loader({ picture: 'defaultHead', center: 40, size: 50, fit: 'cover', radius: 25 }),
    player_name: title({ ...fitted(25), left: 80, right: 370, align: 'left' }),
    money: price({ right: 578, width: 200, size: 25 }),
    tips: nothing(),
  },
});

export const buttons = [
  component('btn_haggleVideo', {
    controllers: { c1: ['open', 'used up'] },
    like: button('砍一刀', 'jade', {
      width: 260,
      icon: 'clapper',
      when: { c1: { 'used up': face(undefined, 'grey') } },
    }),
  }),
  component('btn_haggleFriend', {
    like: button('邀请好友砍', 'gold', { width: 332 }),
    pivot: 'center',
    children: { effectContainer: sweepPlace() },
    transitions: { breathing: breathing() },
  }),
  component('btn_haggleCashOut', {
    like: button('立即提现', 'gold', { width: 440 }),
    pivot: 'center',
    transitions: { breathing: breathing('self', { endless: true }) },
  }),
];

const RUNNING = { on: { c1: 'running' } };
const ON_RED = { align: 'left', color: '#fff3c4' } as const;
const [SUMS_Y, ACTION_Y] = [252, 424];
const HELPERS = { top: 536, bottom: 880, grow: 1 };

export const haggleInfo = component('haggleInfo', {
  width: CONTENT.width,
  height: HELPERS.bottom,
  pivot: 'center',
  move: 0,
  controllers: { c1: ['running', 'reached'], helpers: ['none', 'some'] },
  children: {
    info_title: title({ y: 14, size: 24, width: 610 }),
    ticket: ticket({ top: 40 }),
    info_money: loader({ picture: 'haggle_10', center: 108, y: 126, size: 146 }),
    info_title2: ink({ ...ON_RED, left: 200, width: 300, y: 84, size: 42 }),
    info_getCountLabel: ink('已领取人数', { ...ON_RED, left: 202, width: 110, y: 128, size: 20 }),
    info_getCount: ink({ ...ON_RED, left: 310, width: 140, y: 128, size: 20, changing: true }),
    info_timeLabel: timerChip('剩余', { ...RUNNING, left: 200, y: 176 }),
    info_time: digits('00:00:00', { ...RUNNING, left: 290, width: 116, y: 176 }),
    n224: quietButton('规则', { right: 604, y: 84, width: 96, height: 52, size: 24 }),
    info_haggleLabel: detail('已砍', { left: 4, width: 56, y: SUMS_Y + 2, size: 24 }),
    info_haggle: price({ left: 60, width: 200, y: SUMS_Y, color: COLOR.done }),
    info_leftLabel: detail('还差', { right: 486, width: 56, y: SUMS_Y + 2, size: 24 }),
    info_left: price({ right: 620, width: 130, y: SUMS_Y }),
    info_progress: progressBar('gold', {
      writes: 'fine percent',
      width: CONTENT.width,
      height: 36,
      y: 298,
      when: { c1: { reached: { inner: { bar: { picture: 'bar-jade' } } } } },
    }),
    info_inviteTitle: detail({ ...RUNNING, y: 344, size: 23 }),
    info_tips: title('砍价成功，现金已备好', { y: 344, color: COLOR.done, on: { c1: 'reached' } }),
    btn_haggleVideo: put('btn_haggleVideo', { ...RUNNING, left: 0, y: ACTION_Y + 2 }),
    btn_haggleFriend: put('btn_haggleFriend', { ...RUNNING, right: CONTENT.width - 8, y: ACTION_Y }),
    btn_cashout: put('btn_haggleCashOut', { y: ACTION_Y, on: { c1: 'reached' } }),
    heading: sectionTitle('好友助力', { left: 0, y: 508 }),
    field: well(HELPERS),
    hills: wellHills(HELPERS.bottom - 2),
    infoList: scrollList('haggleFriendTmp', {
      ...HELPERS,
      top: HELPERS.top + 6,
      bottom: HELPERS.bottom - 6,
      width: CONTENT.width - 8,
      gapY: 6,
      virtual: true,
    }),
    nobody: emptyState('bargain-axe', '还没有好友帮忙', '把链接发给新玩家，他一进游戏就帮你砍', {
      y: 708,
      move: 0.5,
      on: { helpers: 'none' },
    }),
    btn_back: tool('back', '', { center: 16, y: -66 }),
    info: nothing(),
  },
});

const DIGIT = { width: 76, height: 112 };
const numeral = (top: number) =>
  price('0', { size: 88, align: 'center', changing: true, left: 0, top, ...DIGIT });

export const rollingNumber2 = component('rollingNumber2', {
  ...DIGIT,
  clip: true,
  children: {
    field: well(),
    t_number2: numeral(-DIGIT.height),
    t_number0: numeral(0),
    t_number1: numeral(DIGIT.height),
  },
});

const PACKET_TOP = 430;
const DIGITS_Y = 668;

/** The lid `n12` covers the amount. The game opens it by moving it up by 285 px. */
export const haggleRed = component('haggleRed', {
  width: 720,
  height: 1280,
  pivot: 'center',
  controllers: { c1: ['running', 'reached'] },
  children: {
    // Covers the tallest stage, even while the component still grows.
    dark: shade({ box: [-200, -500, 1120, 2400], fillAlpha: 0.9 }),
    glow: violetGlow({ y: 560, size: 1300 }),
    rays: violetRays({ y: 560, size: 1200 }),
    pocket: picture('bargain-pocket', { top: PACKET_TOP }),
    slip: paper('plain', { top: 524, bottom: 748, width: 436 }),
    red_label: word('这一刀砍掉了', { y: 566, size: 34 }),
    ...numbered('num', 4, place =>
      put('rollingNumber2', { left: 162 + place * 80 + (place > 1 ? 20 : 0), y: DIGITS_Y }),
    ),
    red_money: shape({ shape: 'ellipse', color: COLOR.money, center: 330, y: DIGITS_Y + 32, size: 13 }),
    red_moneyLabel: price('元', { left: 508, width: 56, y: DIGITS_Y + 22, size: 44 }),
    red_label1: ink('离现金红包又近了一步', {
      y: 786,
      size: 26,
      color: '#fff3c4',
      when: { c1: { reached: { text: '砍价成功，现金已备好' } } },
    }),
    red_label2: nothing(),
    n0: button('继续砍价', 'gold', {
      width: 360,
      y: 932,
      when: { c1: { reached: face('去提现', 'gold') } },
    }),
    n12: piece(
      {
        width: 500,
        height: 360,
        children: {
          face: picture('bargain-lid'),
          title: label('好刀法！', { center: 264, y: 130, size: 76, edge: edgeOf('red') }),
        },
      },
      { top: PACKET_TOP },
    ),
    red: nothing(),
  },
});

const BESIDE_CUTTER = { center: 484, width: 350 };

export const winHaggle = component('winHaggle', {
  ...LIST_TOP,
  children: {
    frame: largeWindow('砍价领现金', { ...LIST_BODY, bottom: 1064 }),
    view: picture('view-woodcutter', { top: 160 }),
    call: label('砍完就提现', { ...BESIDE_CUTTER, y: 222, size: 56, edge: edgeOf('red') }),
    terms: scene('选个红包，请好友一起砍', { ...BESIDE_CUTTER, y: 284, size: 24 }),
    ...numbered('money_', 4, goal =>
      put('haggleItem', {
        left: CONTENT.left + (goal % 2) * (CARD.width + 12),
        top: 364 + Math.floor(goal / 2) * (CARD.height + 12),
        move: goal < 2 ? 1 / 6 : 7 / 12,
        grow: 5 / 12,
      }),
    ),
    items: group('view', 'call', 'terms', 'money_0', 'money_1', 'money_2', 'money_3'),
    info: put('haggleInfo', { ...LIST_BODY, top: 160, visible: false }),
    btn_back: cross(WINDOW_CORNER),
    red: put('haggleRed', { top: -30, move: 1 / 3, visible: false }),
  },
});
