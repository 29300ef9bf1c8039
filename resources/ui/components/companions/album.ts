// The album: all companions on a painted scroll, each on a cloud.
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
} from '../../kit.ts';

const COLUMNS = 4;
const CELL = { width: 150, height: 226 };
/** Every other column lies this much lower, so that the clouds don't form straight rows. */
const STAGGER = 44;

const CELLS = Object.entries(COMPANIONS).map(([skin, name], index) => {
  const center = 12 + CELL.width * ((index % COLUMNS) + 0.5);
  const top = 30 + CELL.height * Math.floor(index / COLUMNS) + (index % 2) * STAGGER;
  return { skin, name, at: (y: number) => ({ center, y: top + y, move: 0 }) };
});

/**
 * Returns one child for each companion. Its name is the skin plus `suffix`. Children of the same kind follow each other, so
 * that the renderer can draw them in one call.
 */
const layer = (suffix: string, make: (cell: (typeof CELLS)[number]) => Child) =>
  Object.fromEntries(CELLS.map(cell => [cell.skin + suffix, make(cell)]));

export const wifeDrawList = component('wifeDrawList', {
  width: 624,
  height: 900,
  scroll: 'vertical',
  children: {
    ...layer('Light', ({ at }) => picture('halo', { ...at(76), size: 250 })),
    ...layer('Cloud', ({ at }) => picture('cloud', { ...at(156), width: 176 })),
    ...layer('', ({ at }) => put('comp_onerole2', { ...at(80), scale: 0.8, pivot: 'center' })),
    // Tints the grey figure of a companion whom the player doesn't have yet.
    ...layer('Mist', ({ at }) => picture('glow', { ...at(86), size: 250, color: '#3a30b0', additive: true })),
    ...layer('Name', ({ name, at }) => caption(name, { ...at(176), size: 23, width: 140 })),
  },
});

export const btn_wifeDrawAward = component('btn_wifeDrawAward', {
  controllers: { got: ['ready', 'taken', 'early'] },
  like: button('领红包', 'red', {
    width: 200,
    height: 76,
    icon: 'packet',
    when: { got: { taken: face('已领取', 'grey'), early: face('领红包', 'grey') } },
  }),
});

export const wifeDrawProgress = component('wifeDrawProgress', {
  like: progressBar('gold', { width: 400, height: 36, writes: 'fraction' }),
  children: { btn_get: put('btn_wifeDrawAward', { left: 420, y: 0 }) },
});

export const btn_drawClose = component('btn_drawClose', { like: cross() });

const SCROLL = { top: 176, bottom: 1092, width: 624, ...LIST_BODY };

export const WinWifeDraw = component('WinWifeDraw', {
  children: {
    frame: largeWindow('群仙图', LIST_BODY),
    sky: picture('view-heaven', SCROLL),
    list: put('wifeDrawList', SCROLL),
    upperRoller: picture('scroll-roller', { y: SCROLL.top + 4, ...LIST_TOP }),
    lowerRoller: picture('scroll-roller', { y: SCROLL.bottom - 4, move: 1 }),
    hint: title('集齐全部仙友，可领一份红包', { left: 56, y: 1148, size: 25, width: 400, move: 1 }),
    drawProgress: put('wifeDrawProgress', { left: 50, top: 1174, move: 1 }),
    btn_close: put('btn_drawClose', { ...WINDOW_CORNER, ...LIST_TOP }),
  },
});
