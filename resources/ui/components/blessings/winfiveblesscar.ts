import {
  anchor,
  bar,
  breathing,
  button,
  COLOR,
  component,
  cross,
  digits,
  dot,
  edgeOf,
  entrance,
  ink,
  label,
  loader,
  note,
  picture,
  piece,
  pill,
  price,
  progressBar,
  put,
  quietButton,
  ribbon,
  through,
  title,
  transition,
  videoButton,
  well,
} from '../../kit.ts';
import { festiveLight, STAGE_CORNER, swingingLantern } from '../common/festive.ts';
import { calling } from '../reward/buttons.ts';

const CIRCLE = { y: 478, size: 572 };
const GOD = 136;
/** The game moves the gods on a circle that lies this much above the middle of the picture. */
const ORBIT_LIFT = 20;
const PARTS = ['chassis', 'engine', 'body', 'tyre', 'gear'];

export const five_num = component('five_num', {
  width: 60,
  height: 38,
  children: { face: pill('floating'), number: digits('0', { size: 27, width: 50 }) },
});

export const five_bless_dog_block = component('five_bless_dog_block', {
  width: GOD,
  height: GOD + 2 * ORBIT_LIFT,
  controllers: { c1: ['missing', 'owned'] },
  children: {
    light: picture('glow', {
      y: GOD / 2 + 2 * ORBIT_LIFT,
      size: 250,
      additive: true,
      alpha: 0.7,
      on: { c1: 'owned' },
    }),
    fivedog: loader({ top: 2 * ORBIT_LIFT, size: GOD }),
    number: put('five_num', { center: 34, bottom: GOD + 2 * ORBIT_LIFT }),
  },
});

export const five_magic = component('five_magic', {
  width: CIRCLE.size,
  height: CIRCLE.size,
  children: { magic: picture('wufu-circle', { size: CIRCLE.size }) },
});

const beckoning = piece(
  {
    width: 200,
    height: 200,
    children: { light: picture('halo', { size: 400, additive: true, alpha: 0.45 }) },
    transitions: {
      pulse: transition(
        { light: { scale: through([0.9, 1.1, 0.9], 1500), rotation: through([0, 30], 1500, 'linear') } },
        { endless: true },
      ),
    },
  },
  { on: { parts: 'complete' } },
);

export const btn_hecheng = component('btn_hecheng', {
  kind: 'button',
  width: 200,
  height: 200,
  controllers: { c1: ['composing', 'ready'], parts: ['missing', 'complete'] },
  page: { c1: 'ready' },
  children: {
    rays: beckoning,
    face: picture('wufu-seal', { size: 200 }),
    title: label('合成', { y: 88, size: 62, edge: edgeOf('red'), on: { c1: 'ready' } }),
    line: label('五福神', { y: 140, size: 26, color: COLOR.amber, edge: edgeOf('red'), on: { c1: 'ready' } }),
  },
});

export const btn_five_rank = component('btn_five_rank', {
  like: entrance('icon-trophy', '排行榜', { size: 108 }),
});
export const btn_five_task = component('btn_five_task', {
  controllers: { redPointState: ['hidden', 'shown'] },
  like: entrance('icon-scroll', '做任务', { size: 108 }),
  children: { mark: dot({ center: 108, y: 12, on: { redPointState: 'shown' } }) },
  transitions: { t0: breathing() },
});
export const btn_five_detail = component('btn_five_detail', { like: quietButton('奖励', { width: 112 }) });
export const btn_five_get_part = calling('btn_five_get_part', videoButton('看视频请神', { width: 460 }));
export const btn_five_happy = calling(
  'btn_five_happy',
  button('奖励结算中', 'red', { width: 460, height: 104 }),
);
export const five_bless_car_prog = component('five_bless_car_prog', {
  like: progressBar('gold', { width: 560, height: 32 }),
});

const block = (part: string, index: number) => {
  const angle = ((72 * index - 18) * Math.PI) / 180;
  const radius = CIRCLE.size / 2 - 60;
  const place = {
    center: 360 + radius * Math.cos(angle),
    y: CIRCLE.y - ORBIT_LIFT + radius * Math.sin(angle),
  };
  const inner = { fivedog: { picture: `wufu_${part}_off` } };
  return [
    `fivedogblock_${part}`,
    put('five_bless_dog_block', { ...place, inner, pivot: 'center', anchored: true }),
  ];
};

const shimmer = () => transition({ rays: { alpha: through([0.45, 0.7, 0.45], 2400) } });

export const winfiveblesscar = component('winfiveblesscar', {
  alias: 'winfiveBlessCar',
  controllers: { c1: ['settlement', 'collection'], c2: ['money', 'coins'] },
  page: { c1: 'collection', c2: 'coins' },
  move: 0.45,
  children: {
    ...festiveLight(CIRCLE.y),
    leftLantern: swingingLantern('wufu-lantern', 4, { center: 62, top: 108 }),
    rightLantern: swingingLantern('wufu-lantern', -4, { center: 658, top: 108 }),
    magic: put('five_magic', { y: CIRCLE.y, pivot: 'center', anchored: true }),
    clouds: picture('wufu-clouds', { y: 818, size: 520 }),
    synthesis: put('btn_hecheng', { y: CIRCLE.y }),
    ...Object.fromEntries(PARTS.map(block)),
    heading: ribbon('五福临门', { top: 22, height: 92 }),
    clock: pill('floating', { y: 148, width: 460, height: 44 }),
    active_time: digits('正在获取', { y: 148, size: 22, width: 430 }),
    frame: picture('frame', { width: 680, top: 822, bottom: 1256 }),
    btn_rank: put('btn_five_rank', { center: 76, y: 744 }),
    btn_task: put('btn_five_task', { center: 644, y: 744 }),
    field: well({ width: 624, top: 856, height: 128 }),
    emblem: picture('wufu-god', { center: 112, y: 918, size: 124 }),
    my_five_car: title('我的五福神数量:0', { left: 178, y: 894, width: 280 }),
    my_rank: title('实时排名:…', { left: 178, y: 946, width: 220, color: COLOR.done }),
    my_get: note('预计可得', { size: 22, left: 410, y: 947, width: 94 }),
    packet: picture('redBag', { center: 524, y: 946, size: 34, on: { c2: 'money' } }),
    coin: picture('coin', { center: 524, y: 946, size: 32, on: { c2: 'coins' } }),
    get_money: price('20000', {
      left: 546,
      y: 946,
      size: 30,
      width: 114,
      when: { c2: { coins: { color: COLOR.coins } } },
    }),
    btn_detail: put('btn_five_detail', { right: 660, y: 894 }),
    panel: picture('panel-ink', { width: 624, top: 996, height: 108 }),
    five_prog_text: ink({
      y: 1026,
      size: 24,
      width: 580,
      rich: true,
      when: { c1: { settlement: { y: 1050 } } },
    }),
    five_car_prog: put('five_bless_car_prog', { y: 1070, on: { c1: 'collection' } }),
    progtext: bar('0/1', { y: 1070, width: 200, changing: true, on: { c1: 'collection' } }),
    btn_get_part: put('btn_five_get_part', { y: 1174, on: { c1: 'collection' } }),
    btn_get_redpack: put('btn_five_happy', { y: 1174, on: { c1: 'settlement' } }),
    // Always hidden: this button would announce a part without giving it to the player.
    btn_get: button('领取', 'jade', { y: 1174, visible: false }),
    btn_five_close: cross(STAGE_CORNER),
    _sk1: anchor({ center: 360, y: CIRCLE.y }),
    _sk: anchor({ center: 360, y: CIRCLE.y }),
  },
  transitions: { t0: shimmer(), t2: shimmer(), t3: shimmer() },
});
