import {
  anchor,
  breathing,
  component,
  type Draft,
  list,
  picture,
  put,
  shape,
  tapArea,
  title,
} from '../kit.ts';

// Buttons and windows of older versions. The game never shows them, so they have no design. They keep their classes, because the
// names and parts of most components were given to us, and must stay.

/** Describes components that have the same parts. `names` are separated by spaces. */
const spare = (names: string, draft: Draft = {}) =>
  names
    .trim()
    .split(/\s+/)
    .map(name => component(name, { width: 100, height: 100, ...draft }));

const TWO_PAGES = ['page0', 'page1'];
const bar = picture('dot');

const buttons = [
  ...spare(
    `
    Btn_Main_02 Btn_Main_03 Btn_Main_04 Btn_Phone BtnExplain BtnGm BtnGm111 BtnHoodleAddCount BtnService BtnShow BtnWeChat
    btn_acceptBuy btn_back btn_back2 btn_back3 btn_back_hoodle btn_Cash_01 btn_Cash_03 btn_Cash_Info btn_closeCashOut btn_copy
    btn_download btn_friendredbag_money btn_friendredbag_rule btn_getCashDouble btn_getCashSingle btn_getRed btn_getRedShake
    btn_goon btn_goonGame btn_haggleWX btn_hasSign btn_iknow btn_leave btn_look btn_nocash btn_question btn_question2
    btn_question3 btn_question4 btn_setting btn_ShareInfo friendredbag_inputshortid hoodleQuestion personcenter_btn_copy
    promotion_btn_copy promotion_btn_pyq promotion_btn_qq promotion_btn_qzone promotion_btn_wechat rank_btn_left rank_btn_right
    winGetIphoneBtn_1 winGetIphoneBtn_2 winGetIphoneBtn_3 winGetIphoneBtn_4 winGetIphoneBtn_5 winGetIphoneBtn_6 winSignBtn_1
    `,
    { kind: 'button' },
  ),
  ...spare('BtnCashNew_01 btn_videosign', { kind: 'button', controllers: { c1: TWO_PAGES } }),
  ...spare('btn_get3 btn_sign', { kind: 'button', controllers: { state: TWO_PAGES } }),
  ...spare('btn_get', { kind: 'button', controllers: { state: [...TWO_PAGES, 'page2'] } }),
  ...spare('btn_haggleFriend2', { kind: 'button', transitions: { breathing: breathing() } }),
  ...spare('btnActNotice', { kind: 'button', children: { g_noReduce: anchor() } }),
  ...spare('btnGetByHero', {
    kind: 'button',
    children: { effectContainer: anchor() },
    transitions: { breathing: breathing() },
  }),
];

const progressBars = [
  ...spare('activeProgress levelRewardProgressBar1 levelRewardProgressBar2 playothergame_prog ProgressBar2', {
    kind: 'progress',
    children: { bar },
  }),
  ...spare('activeProgress2 ProgressBarInFBTask RedBagProgressBar RedProgressBar', {
    kind: 'progress',
    children: { bar, title: title() },
  }),
  ...spare('welfareProgress1', { kind: 'progress', children: { bar, effectContainer: anchor() } }),
];

const parts = [
  ...spare(`
    Comp_rulerdesc getredcarrender lingquComp otherGameComp1 otherGameComp2 phone_btn_queren phone_btn_sure tip_inGetPhone
    wincashNew_Red winfriendredbagDefine
  `),
  ...spare('judgeBuff', { controllers: { state: TWO_PAGES } }),
  ...spare('wincashNew_Content', { controllers: { c1: TWO_PAGES } }),
  ...spare('friendredbag_btn_getcash20', { children: { btn_getcash: tapArea() } }),
  ...spare('popupNum2', { children: { t_num: title() }, transitions: { out: breathing() } }),
  ...spare('starblink', { transitions: { t2: breathing() } }),
  ...spare('fingerAniComp2', { children: { hand: picture('dot') }, transitions: { t0: breathing() } }),
  ...spare('house', {
    children: { img_house: picture('dot') },
    transitions: { out: breathing(), down: breathing() },
  }),
  ...spare('fbMissionGroup', {
    children: {
      task_all: put('fbTask_All'),
      task_invite: put('fbTask_invite'),
      task_video: put('fbTask_video'),
      task_playOtherGame: put('fbTask_playOtherGame'),
    },
  }),
];

const windows = [
  ...spare('wincashNew', { children: { bg_black: shape(), btn_close: tapArea(), g_All: anchor() } }),
  ...spare('winFiveBlessTask', {
    children: { bg_black: shape(), btn_close: tapArea(), taskGroup: anchor(), g_All: anchor() },
  }),
  ...spare('winfiveblesscarrank', {
    controllers: { c1: TWO_PAGES },
    children: {
      btn_back: tapArea(),
      list: list('fiveblesscaritem'),
      myself: anchor(),
      last_list: list('fiveblesscaritem'),
      last_myself: anchor(),
      rank_left: tapArea(),
      rank_right: tapArea(),
    },
  }),
  ...spare('winGetBaby', {
    controllers: { state: TWO_PAGES },
    children: {
      bg_black: shape(),
      i111: picture('dot'),
      effectContainer: anchor(),
      babyContainer: anchor(),
      g_BoxPng: anchor(),
      btn_back: tapArea(),
      g_All: anchor(),
    },
  }),
  ...spare('winGetCashDouble', {
    children: {
      bg_black: shape(),
      t_DescTitle: title(),
      btn_get: tapArea(),
      btn_doubleGet: tapArea(),
      t_DescCur: title(),
      btn_close: tapArea(),
      g_All: anchor(),
    },
  }),
  ...spare('winGetCoinByNoCoin', {
    controllers: { c1: TWO_PAGES },
    children: {
      bg_black: shape(),
      t_count: title(),
      btn_videoGet: tapArea(),
      btn_close: tapArea(),
      t_descVideo: title(),
      g_All: anchor(),
    },
  }),
  ...spare('winTimeLimitGetCash', {
    controllers: { state: TWO_PAGES },
    children: {
      bg_black: shape(),
      btn_close: tapArea(),
      btn_signup: tapArea(),
      btn_actNotice: tapArea(),
      effectContainer: anchor(),
      t_nextDesc: title(),
      t_activityTimeDesc: title(),
      guide1: anchor(),
      guide2: anchor(),
      g_All: anchor(),
    },
    transitions: { shake: breathing() },
  }),
];

export const spares = [buttons, progressBars, parts, windows].flat();
