import {
  anchor,
  breathing,
  button,
  COLOR,
  CONTENT,
  component,
  cross,
  DIALOG_CORNER,
  detail,
  face,
  glory,
  group,
  largeWindow,
  list,
  nothing,
  paper,
  picture,
  price,
  prizeDialog,
  put,
  sectionTitle,
  sum,
  title,
  videoButton,
  WINDOW_CORNER,
  well,
} from '../../kit.ts';

const MAIN = { width: 440, height: 104 };

export const btnGuideCash = component('btnGuideCash', {
  ...MAIN,
  pivot: 'center',
  controllers: { state: ['video', 'center', 'wait'] },
  children: {
    watch: videoButton('观看视频', { ...MAIN, on: { state: 'video' } }),
    go: button('立即提现', 'gold', {
      ...MAIN,
      on: { state: ['center', 'wait'] },
      when: { state: { wait: face('暂未达成', 'grey') } },
    }),
    g_noReduce: group('watch'),
    effectContainer: anchor({ top: 0, bottom: 95, alpha: 0.5, on: { state: ['video', 'center'] } }),
  },
  transitions: { t0: breathing() },
});

export const winGuideToCash = component('winGuideToCash', {
  controllers: { c1: ['sign', 'tier1', 'tier2', 'tier3', 'tier30', 'tier31'] },
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    ...prizeDialog(
      '限时提现',
      glory('packets', {
        y: 440,
        size: 250,
        when: { c1: { sign: { inner: { prize: { picture: 'packet' } } } } },
      }),
      { top: 200, height: 790 },
    ),
    t_money: sum({ y: 616, size: 72, width: 550 }),
    field: well({ y: 740, width: 552, height: 124 }),
    t_desc: title({ y: 740, size: 32, width: 520, height: 100, lines: 2 }),
    btn_signup: put('btnGuideCash', { y: 890 }),
    btn_close: cross({ ...DIALOG_CORNER, y: 250 }),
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
    frame: largeWindow('预约提现', { top: 150, bottom: 1110 }),
    a0: glory('icon-egg', {
      y: 320,
      size: 170,
      when: { state: { due: { inner: { prize: { picture: 'icon-hatching-chick' } } } } },
    }),
    line: title('今天预约，明天来提现', {
      y: 456,
      size: 36,
      width: 600,
      when: {
        state: { reserved: { text: '预约成功，记得明天回来' }, due: { text: '时间已到，去提现中心看看吧' } },
      },
    }),
    crowd: detail('已预约人数', { right: 340, y: 512, size: 24 }),
    t_addPeopleNum: price({ left: 352, y: 512, size: 28, width: 240 }),
    odds: sectionTitle('金额与概率', { y: 584 }),
    list: list('CashReserveRankItem', {
      ...CONTENT,
      top: 620,
      height: 236,
      layout: 'grid',
      columns: 3,
      gapX: 12,
      gapY: 12,
      fixed: true,
    }),
    fine: detail('实际金额以提现中心的档位为准', { y: 896, color: COLOR.faint }),
    btn_cashReserve: put('btn_cashReserve', { y: 1000 }),
    btn_close: cross({ ...WINDOW_CORNER, y: 152 }),
    g_All: group(),
  },
});
