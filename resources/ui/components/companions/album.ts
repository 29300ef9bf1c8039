// All companions on one scroll, four to a cloud.
import { COMPANIONS } from '../../../tables/names.ts';
import {
  button,
  type Child,
  caption,
  component,
  cross,
  face,
  LIST_BODY,
  LIST_TOP,
  largeWindow,
  picture,
  progressBar,
  put,
  title,
  WINDOW_CORNER,
  well,
} from '../../kit.ts';

const COLUMNS = 4;
const CELL = { width: 152, height: 202 };

function cell([skin, name]: [string, string], index: number): [string, Child][] {
  const center = 8 + CELL.width * ((index % COLUMNS) + 0.5);
  const top = 18 + CELL.height * Math.floor(index / COLUMNS);
  return [
    [`cloud${index}`, picture('cloud', { center, y: top + 160, width: 166, move: 0 })],
    [skin, put('comp_onerole2', { center, y: top + 80, scale: 0.8, pivot: 'center', move: 0 })],
    [`name${index}`, caption(name, { center, y: top + 168, size: 22, width: 140, move: 0 })],
  ];
}

export const wifeDrawList = component('wifeDrawList', {
  width: 624,
  height: 900,
  scroll: 'vertical',
  children: Object.fromEntries(Object.entries(COMPANIONS).flatMap(cell)),
});

export const btn_wifeDrawAward = component('btn_wifeDrawAward', {
  controllers: { got: ['no', 'yes'] },
  like: button('领红包', 'red', {
    width: 200,
    height: 76,
    icon: 'packet',
    when: { got: { yes: face('已领取', 'grey') } },
  }),
});

export const wifeDrawProgress = component('wifeDrawProgress', {
  like: progressBar('gold', { width: 400, height: 36, writes: 'fraction' }),
  children: { btn_get: put('btn_wifeDrawAward', { left: 420, y: 0 }) },
});

export const btn_drawClose = component('btn_drawClose', { like: cross() });

const SCROLL = { top: 164, bottom: 1100, width: 624, ...LIST_BODY };

export const WinWifeDraw = component('WinWifeDraw', {
  children: {
    frame: largeWindow('群仙图', LIST_BODY),
    field: well(SCROLL),
    list: put('wifeDrawList', { ...SCROLL, top: 170, bottom: 1094 }),
    hint: title('集齐全部仙友，可领一份红包', { left: 56, y: 1144, size: 25, width: 400, move: 1 }),
    drawProgress: put('wifeDrawProgress', { left: 50, top: 1170, move: 1 }),
    btn_close: put('btn_drawClose', { ...WINDOW_CORNER, ...LIST_TOP }),
  },
});
