import {
  anchor,
  type Child,
  COLOR,
  component,
  digits,
  ink,
  numbered,
  picture,
  pill,
  pillBar,
  price,
  progressBar,
  put,
  shaking,
} from '../../kit.ts';
import { swelling } from './swelling.ts';

const HEIGHT = 54;
const CELL = { width: 21, height: 32 };

const numeral = (top: number): Child =>
  price('0', { size: 23, color: '#d0213f', align: 'center', changing: true, left: 0, top, ...CELL });

export const MessageComp = component('MessageComp', {
  like: pillBar('packet', { width: 208 }),
  kind: 'button',
  children: {
    t_RedbagNumDesc: digits('0元', { size: 28, left: 60, right: 196, align: 'center', pivot: 'center' }),
    effectContainer: anchor(),
  },
  transitions: { swell: swelling('emblem', 't_RedbagNumDesc') },
});

export const ProgressComp = component('ProgressComp', {
  kind: 'button',
  like: pillBar('packets', { width: 280 }),
  children: {
    progress_redbag: progressBar('red', { left: 64, right: 266, height: 32, writes: 'fine percent' }),
    effectGuangquanContainer: anchor(),
    effectContainer: anchor(),
  },
  transitions: { t0: shaking('emblem') },
});

export const ShareBonusComp = component('ShareBonusComp', {
  kind: 'button',
  width: 184,
  height: HEIGHT,
  controllers: { places: ['three', 'four', 'five'] },
  children: {
    face: pill('floating'),
    title: ink('分红', {
      size: 22,
      center: 54,
      width: 48,
      color: COLOR.amber,
      when: { places: { four: { center: 44 }, five: { center: 32, size: 19 } } },
    }),
    ...numbered('t_number', 5, slot => put('rollingNumber', { left: 54 + slot * 22.5 + (slot > 2 ? 6 : 0) })),
    point: picture('pip', { center: 123.5, y: 40, size: 5 }),
  },
});

export const rollingNumber = component('rollingNumber', {
  ...CELL,
  children: {
    face: picture('digit-cell'),
    t_number0: numeral(0),
    t_number1: numeral(CELL.height),
    t_number2: numeral(-CELL.height),
  },
});
