import {
  anchor,
  badge,
  button,
  COLOR,
  caption,
  component,
  edgeOf,
  type Key,
  type Moves,
  picture,
  popping,
  put,
  ribbon,
  sum,
  through,
  transition,
  violetGlow,
  violetRays,
} from '../../kit.ts';
import { drifting } from '../common/drifting.ts';
import { twinkling } from '../reward/closedPacket.ts';

const PACKET = { width: 200, height: 300 };
/** The middle of each red packet: three above, two below. */
const PLACES = [
  [134, 586],
  [360, 586],
  [586, 586],
  [247, 934],
  [473, 934],
];
const STARS = [
  [96, 130, 64],
  [630, 96, 48],
  [664, 340, 60],
  [52, 330, 40],
  [70, 900, 72],
  [650, 980, 64],
];
const DEAL_MS = 70;

export const cashLottery = component('cashLottery', {
  ...PACKET,
  pivot: 'center',
  blocking: true,
  controllers: { c1: ['closed', 'open'], role: ['none', 'picked', 'other'] },
  children: {
    light_container: anchor(),
    n1: picture('packet', { size: 240, when: { c1: { open: { picture: 'packet-open' } } } }),
    open1_container: anchor(),
    t_money: sum({
      y: 74,
      size: 44,
      width: 144,
      alpha: 0,
      pivot: 'center',
      when: { role: { other: { color: COLOR.faint } } },
    }),
    cloud: picture('gold-cloud', { center: 108, y: 272, width: 210 }),
    mine: badge('我的红包', { y: 280, scale: 1.3, pivot: 'center', on: { role: 'picked' } }),
  },
  transitions: {
    rising: transition({ self: { scale: through([1, 1.16], 400, 'backOut') } }),
    receding: transition({ self: { scale: through([1, 0.84], 400) } }),
    t0: transition({
      t_money: {
        alpha: [
          [0, 0],
          [200, 0],
          [400, 1],
        ],
        dy: through([70, 0], 500, 'quadOut'),
      },
    }),
  },
});

export const btnCash = component('btnCash', {
  like: button('立即提现', 'gold', { width: 440 }),
  kind: 'component',
  pivot: 'center',
});

/** The red packets fly from the middle of the table to their places, one after another. */
function dealt([center, y]: number[], index: number): [string, Moves] {
  const start = 120 + index * DEAL_MS;
  const from = (value: number, to: number): Key[] => [
    [0, value],
    [start, value],
    [start + 300, to, 'backOut'],
  ];
  return [`red${index + 1}`, { dx: from(360 - center, 0), dy: from(760 - y, 0), scale: from(0.6, 1) }];
}

const hint = (words: string, stage: string) =>
  caption(words, { y: 358, size: 34, color: COLOR.amber, edge: edgeOf('red'), on: { stage } });

export const winCashLottery = component('winCashLottery', {
  controllers: { stage: ['picking', 'picked'] },
  move: 1 / 3,
  children: {
    glow: violetGlow({ y: 640, size: 1500, alpha: 1 }),
    rays: violetRays({ y: 200, size: 900 }),
    leftBank: picture('gold-cloud', { center: 0, y: 1250, width: 320, move: 1 }),
    rightBank: picture('gold-cloud', { center: 720, y: 1250, width: 320, flipX: true, move: 1 }),
    ...twinkling(STARS),
    attendant: drifting('attendant', { y: 150, size: 290 }),
    heading: ribbon('拆红包', { top: 246, height: 92, width: 500 }),
    ask: hint('任选一个，拆开即可提现', 'picking'),
    done: hint('红包到手，快去提现吧', 'picked'),
    ...Object.fromEntries(
      PLACES.map(([center, y], index) => [`red${index + 1}`, put('cashLottery', { center, y })]),
    ),
    btn_cash: put('btnCash', { y: 1196 }),
  },
  transitions: { t0: transition(Object.fromEntries(PLACES.map(dealt))), offering: popping('btn_cash') },
});
