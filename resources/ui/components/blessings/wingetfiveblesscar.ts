import {
  anchor,
  button,
  component,
  cross,
  detail,
  type Key,
  loader,
  picture,
  put,
  ribbon,
  through,
  title,
  transition,
} from '../../kit.ts';
import { festiveLight } from '../common/festive.ts';
import { calling } from '../reward/buttons.ts';

const PRIZE_Y = 490;

export const five_car = component('five_car', {
  width: 480,
  height: 520,
  pivot: 'center',
  children: { god: picture('wufu-god') },
});

export const five_car_part = component('five_car_part', {
  width: 340,
  height: 340,
  pivot: 'center',
  children: { car_image: loader() },
});

export const btn_five_get = calling('btn_five_get', button('开心收下', 'gold', { width: 330 }));
export const btn_five_compose = calling('btn_five_compose', button('去合成', 'jade', { width: 214 }));

const landing: Key[] = [
  [0, 0.2],
  [380, 1.14, 'quadOut'],
  [620, 1, 'sineInOut'],
];

export const wingetfiveblesscar = component('wingetfiveblesscar', {
  controllers: { c1: ['god', 'part'] },
  move: 0.4,
  children: {
    ...festiveLight(PRIZE_Y),
    sk: anchor({ center: 360, y: PRIZE_Y }),
    clouds: picture('wufu-clouds', { y: 730 }),
    frame: picture('frame', { width: 640, top: 760, bottom: 1070 }),
    five_car: put('five_car', { y: PRIZE_Y + 10, on: { c1: 'god' } }),
    car_image: put('five_car_part', { y: PRIZE_Y, on: { c1: 'part' } }),
    godHeading: ribbon('五福临门', { top: 120, height: 92, on: { c1: 'god' } }),
    partHeading: ribbon('神仙驾到', { top: 120, height: 92, on: { c1: 'part' } }),
    title: title({ y: 834, size: 36, width: 570, rich: true }),
    hint: detail('本期内集齐福禄寿喜财，即可合成五福神', {
      y: 886,
      size: 24,
      width: 570,
      when: { c1: { god: { text: '五福神越多，排名越高，奖励越丰厚' } } },
    }),
    btn_compose: put('btn_five_compose', { left: 80, y: 980 }),
    btn_get: put('btn_five_get', { right: 640, y: 978 }),
    btn_five_close: cross({ center: 656, y: 162 }),
  },
  transitions: {
    t0: transition({ five_car: { scale: landing }, rays: { alpha: through([1, 0.45], 900) } }),
    t2: transition({ car_image: { scale: landing, rotation: through([-24, 6, 0], 620) } }),
  },
});
