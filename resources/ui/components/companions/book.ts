// The book that lists all companions and their sets.
import {
  anchor,
  badge,
  button,
  CHOSEN_TAB,
  COLOR,
  card,
  cardLook,
  component,
  cross,
  detail,
  dot,
  face,
  LIST_BODY,
  LIST_TOP,
  label,
  largeWindow,
  list,
  listWell,
  loader,
  paper,
  picture,
  price,
  put,
  scrollList,
  stamp,
  tab,
  tabGroove,
  tabPlace,
  title,
  WINDOW_CORNER,
  WITHOUT_FACE,
  word,
} from '../../kit.ts';

/**
 * Holds the span of the well in `WinWife`. The tabs above it start at 164 and are 68 high, so they
 * end at 232 and leave 16 free before 248. Move both together.
 */
const LIST_ROOM = { top: 248, bottom: 938, ...LIST_BODY };
/**
 * Both lists of `WinWife` lie on this same place, so changing the tab swaps the entries without
 * moving anything.
 */
const LIST = { ...LIST_ROOM, virtual: true };

/**
 * Also used for the heads in `dramaItem` and `workItem`, so a change of size shows up there too.
 * The portrait of 80 starts at 4 on a tile of 88, which leaves a rim of 4. Without the companion,
 * only the portrait and the name fade; the tile stays as it is.
 */
export const handbookHeadIcon = component('handbookHeadIcon', {
  width: 96,
  height: 116,
  controllers: { has: ['no', 'yes'] },
  children: {
    tile: picture('tile', { size: 88, top: 0 }),
    headIcon: loader({ size: 80, top: 4, fit: 'cover', radius: 18, when: { has: { no: { alpha: 0.55 } } } }),
    mName: title({ y: 103, size: 19, width: 100, when: { has: { no: { color: COLOR.faint } } } }),
  },
});

/**
 * The three controllers are independent: the badge looks only at `inLobby` and the dot only at
 * `redPoint`, whatever `state` says. The figure's pivot is its bottom centre, so another `scale`
 * makes it grow upwards while its feet stay at 216.
 */
export const winWifeItem = component('winWifeItem', {
  width: 200,
  height: 256,
  tapped: true,
  controllers: { state: ['missing', 'owned'], inLobby: ['no', 'yes'], redPoint: ['none', 'box'] },
  children: {
    body: card('', 'plain', { width: 200, height: 256, when: { state: { missing: cardLook('done') } } }),
    light: picture('halo', { y: 108, size: 230, on: { state: 'owned' } }),
    role: put('comp_onerole2', {
      bottom: 216,
      scale: 0.96,
      pivot: [0.5, 1],
    }),
    t_Name: label({
      y: 235,
      size: 25,
      width: 180,
      edge: '#4a359a',
      when: { state: { missing: { edge: '#8a7148' } } },
    }),
    present: badge('相伴', { left: 2, top: 2, on: { inLobby: 'yes' } }),
    dot: dot({ center: 184, y: 16, on: { redPoint: 'box' } }),
  },
});

/**
 * In `taken`, the button loses its face and the stamp takes its place. The effect belongs to
 * `ready` alone.
 */
export const btn_matchGet = component('btn_matchGet', {
  controllers: { state: ['ready', 'incomplete', 'taken'] },
  like: button('领取', 'jade', {
    width: 140,
    height: 68,
    when: { state: { incomplete: face('未集齐', 'grey'), taken: WITHOUT_FACE } },
  }),
  children: {
    effectContainer: anchor({ center: 128, y: -2, scale: 0.75, on: { state: 'ready' } }),
    taken: stamp('已领取', { on: { state: 'taken' } }),
  },
});

/**
 * The sum of coins and the words for a packet share this place, as only one of them shows. The
 * emblem before them is centred at 474: the coin of 32 ends at 490 and the packet of 38 at 493,
 * both short of 496.
 */
const AWARD = { left: 496, y: 88, size: 23, width: 116 };

/**
 * The box of the list is left, top, width and height. Four heads take 4 * 96 + 3 * 8 = 408 of its
 * 420, so a fifth wouldn't fit.
 */
export const handbookMatchItem = component('handbookMatchItem', {
  width: 624,
  height: 216,
  controllers: { awardType: ['coins', 'packet'] },
  children: {
    body: paper(),
    matchName: word({ left: 24, y: 38, size: 30, width: 150 }),
    des: detail({ left: 160, y: 40, width: 310 }),
    t_bonus: title({ right: 604, y: 40, size: 22, width: 126, color: COLOR.done }),
    list: list('handbookHeadIcon', { box: [20, 76, 420, 120], layout: 'row', gapX: 8, fixed: true }),
    emblem: picture('coin', {
      center: 474,
      y: 88,
      size: 32,
      when: { awardType: { packet: { picture: 'packet', size: 38 } } },
    }),
    awardValue: title({ ...AWARD, color: COLOR.coins, on: { awardType: 'coins' } }),
    awardLabel: price('红包', { ...AWARD, on: { awardType: 'packet' } }),
    btn_get: put('btn_matchGet', { right: 604, y: 158 }),
  },
});

/**
 * `name` becomes a key of `when`, so it must be spelled exactly like a page of the `state`
 * controller in `heroMatchSwitch`. Otherwise, the tab would never look chosen.
 */
const page = (words: string, index: number, name: string) =>
  tab(words, { ...tabPlace(index, 2), when: { state: { [name]: CHOSEN_TAB } } });

/**
 * This `state` marks the chosen tab, while the one in `WinWife` picks the list and the hint. Both
 * have the same pages and need to show the same one.
 */
export const heroMatchSwitch = component('heroMatchSwitch', {
  width: 624,
  height: 68,
  controllers: {
    state: ['companions', 'sets'],
    wifeRedPoint: ['none', 'box'],
    matchRedPoint: ['none', 'reward'],
  },
  children: {
    groove: tabGroove(),
    btn_heroList: page('仙友', 0, 'companions'),
    btn_Match: page('羁绊', 1, 'sets'),
    boxDot: dot({ center: 296, y: 8, on: { wifeRedPoint: 'box' } }),
    rewardDot: dot({ center: 604, y: 8, on: { matchRedPoint: 'reward' } }),
  },
});

export const btn_handbookDraw = component('btn_handbookDraw', {
  like: button('群仙图', 'violet', { width: 240, height: 72, icon: 'icon-scroll' }),
  controllers: { redPoint: ['none', 'new'] },
  children: { dot: dot({ center: 228, y: 8, on: { redPoint: 'new' } }) },
});

/**
 * The hint's own words belong to `companions`; only `sets` replaces them. It ends at 60 + 360 =
 * 420, and the button of 240 that ends at 668 starts at 428, so neither has room to grow.
 */
export const WinWife = component('WinWife', {
  controllers: { state: ['companions', 'sets'] },
  children: {
    frame: largeWindow('仙友录', { bottom: 1064, ...LIST_BODY }),
    switch: put('heroMatchSwitch', { top: 164, ...LIST_TOP }),
    field: listWell(LIST_ROOM),
    list: scrollList('winWifeItem', { ...LIST, layout: 'grid', columns: 3, on: { state: 'companions' } }),
    matchList: scrollList('handbookMatchItem', { ...LIST, on: { state: 'sets' } }),
    hint: detail('每结识一位仙友，都有见面礼', {
      left: 60,
      y: 992,
      size: 23,
      width: 360,
      move: 1,
      when: { state: { sets: { text: '整组去干擅长的活，收获更多' } } },
    }),
    btn_draw: put('btn_handbookDraw', { right: 668, y: 992, move: 1 }),
    btn_close: cross({ ...WINDOW_CORNER, ...LIST_TOP }),
  },
});
