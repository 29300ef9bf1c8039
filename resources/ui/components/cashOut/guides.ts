import {
  breathing,
  button,
  COLOR,
  CONTENT,
  component,
  cross,
  DIALOG_CORNER,
  detail,
  digits,
  face,
  glory,
  group,
  ink,
  largeWindow,
  list,
  nothing,
  paper,
  picture,
  pill,
  price,
  prizeDialog,
  put,
  sectionTitle,
  shaking,
  sum,
  sweepPlace,
  title,
  videoButton,
  WINDOW_CORNER,
  well,
  word,
} from '../../kit.ts';

const MAIN = { width: 440, height: 104 };

export const btnGuideCash = component('btnGuideCash', {
  kind: 'button',
  ...MAIN,
  pivot: 'center',
  controllers: { state: ['video', 'center', 'wait', 'ask'] },
  children: {
    watch: videoButton('观看视频', { ...MAIN, on: { state: 'video' } }),
    go: button('立即提现', 'gold', {
      ...MAIN,
      on: { state: ['center', 'wait', 'ask'] },
      when: { state: { wait: face('暂未达成', 'grey'), ask: face('请稍候', 'grey') } },
    }),
    g_noReduce: group('watch'),
    effectContainer: sweepPlace(95, { on: { state: ['video', 'center'] } }),
  },
  transitions: { t0: breathing() },
});

export const winGuideToCash = component('winGuideToCash', {
  controllers: { c1: ['sign', 'tier1', 'tier2', 'tier3', 'tier30', 'tier31'] },
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    ...prizeDialog('提现目标', glory('attendant', { y: 406, size: 270 }), { height: 790 }),
    clock: picture('icon-alarm-clock', { center: 506, y: 484, size: 92, rotation: 12 }),
    t_money: sum({ y: 588, size: 72, width: 550 }),
    field: well({ y: 710, width: 552, height: 136 }),
    t_desc: title({ y: 710, size: 32, width: 530, height: 124, lines: 3, rich: true }),
    btn_signup: put('btnGuideCash', { y: 860 }),
    btn_close: cross(DIALOG_CORNER),
    g_All: group(),
  },
});

export const CashReserveRankItem = component('CashReserveRankItem', {
  width: 200,
  height: 112,
  children: {
    face: paper(),
    packet: picture('redBag', { center: 46, size: 62 }),
    txt_money: price({ left: 84, y: 40, size: 34, width: 104 }),
    txt_prob: detail({ left: 86, y: 80, size: 23, width: 100 }),
  },
});

export const btn_cashReserve = component('btn_cashReserve', {
  controllers: { state: ['open', 'reserved', 'due'] },
  like: button('立即预约', 'gold', {
    ...MAIN,
    when: { state: { reserved: face('已预约', 'grey'), due: face('去提现', 'gold') } },
  }),
});

export const winCashReserve = component('winCashReserve', {
  controllers: { state: ['open', 'reserved', 'due'] },
  move: 1 / 3,
  children: {
    frame: largeWindow('预约提现', { bottom: 1160 }),
    view: picture('view-tomorrow', { top: 162 }),
    rays: picture('halo', { y: 300, size: 300 }),
    leftPacket: picture('packet', { center: 214, y: 340, size: 84, rotation: -18 }),
    rightPacket: picture('packet', { center: 506, y: 340, size: 84, rotation: 18 }),
    a0: picture('egg', { y: 298, pivot: [0.5, 0.9], when: { state: { due: { picture: 'egg-hatched' } } } }),
    leftNest: picture('gold-cloud', { center: 276, y: 414, width: 180, flipX: true }),
    rightNest: picture('gold-cloud', { center: 444, y: 414, width: 180 }),
    line: word('今天预约，明天来提现', {
      y: 510,
      size: 42,
      width: 600,
      when: {
        state: { reserved: { text: '预约成功，记得明天回来' }, due: { text: '时间已到，去提现中心看看吧' } },
      },
    }),
    chip: pill('ink', { y: 574, width: 380, height: 46 }),
    crowd: ink('已预约人数', { left: 200, y: 574, width: 120, color: COLOR.pale }),
    t_addPeopleNum: digits('', { right: 520, y: 574, size: 28, width: 190 }),
    odds: sectionTitle('奖金示例', { y: 644 }),
    list: list('CashReserveRankItem', {
      ...CONTENT,
      top: 680,
      height: 236,
      layout: 'grid',
      columns: 3,
      gapX: 12,
      gapY: 12,
      fixed: true,
    }),
    fine: detail('仅作展示，不会抽奖', { y: 954, color: COLOR.faint }),
    btn_cashReserve: put('btn_cashReserve', { y: 1052 }),
    btn_close: cross(WINDOW_CORNER),
    g_All: group(),
  },
  transitions: { stirring: shaking('a0', { endless: true }) },
});
