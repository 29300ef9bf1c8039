// The gallery that shows the avatars of all levels.
import {
  anchor,
  COLOR,
  component,
  detail,
  fitted,
  group,
  list,
  type Moves,
  nothing,
  paper,
  picture,
  price,
  put,
  ribbon,
  scene,
  shape,
  through,
  title,
  tool,
  transition,
  well,
  word,
} from '../../kit.ts';

export const carGround = component('carGround', {
  width: 720,
  height: 740,
  children: {
    light: picture('glow', { y: 420, size: 760, color: '#fff3c4', alpha: 0.5, additive: true }),
    LotusEffectContainer: anchor({ box: [80, 590, 560, 130] }),
    leftCloud: picture('cloud', { center: 105, y: 562, width: 220 }),
    rightCloud: picture('cloud', { center: 615, y: 562, width: 220 }),
    hero2: put('comp_onerole2', { left: 520, top: 357 }),
    hero1: put('comp_onerole2', { left: 10, top: 357 }),
    role: put('comp_onerole2', { bottom: 650 }),
    g_roles: group('hero2', 'hero1', 'role'),
  },
});

const FIGURES = [
  ['ttt3', '每秒产出', 't_gold_output'],
  ['ttt1', '聚宝盆上限', 't_gold_limit'],
  ['ttt4', '升到此级', 't_gold_lv'],
];
const arrivingAt = (ms: number): Moves => ({
  alpha: [
    [0, 0],
    [ms, 0],
    [ms + 160, 1],
  ],
  scale: [
    [0, 1.5],
    [ms, 1.5],
    [ms + 220, 1, 'backOut'],
  ],
});

export const garageMessageComp = component('garageMessageComp', {
  width: 624,
  height: 230,
  children: {
    face: paper('chosen'),
    t_name: word({ left: 32, y: 44, size: 32, width: 300 }),
    t_model: detail({ left: 32, y: 84, size: 22, width: 380 }),
    ttt0: detail('相伴仙友', { right: 592, y: 42, width: 160 }),
    t_type: title({ right: 592, y: 78, width: 170, ...fitted(26) }),
    field: well({ box: [20, 112, 584, 96] }),
    ...Object.assign(
      {},
      ...FIGURES.map(([lead, words, value], column) => ({
        [lead]: detail(words, { center: 118 + column * 194, y: 136, width: 180 }),
        [value]: price({
          center: 118 + column * 194,
          y: 176,
          width: 180,
          size: 32,
          color: COLOR.coins,
          pivot: 'center',
        }),
      })),
    ),
  },
  transitions: {
    t0: transition({
      self: { dy: through([70, 0], 300, 'backOut'), alpha: through([0, 1], 160) },
      ...Object.fromEntries(FIGURES.map(([, , value], column) => [value, arrivingAt(220 + column * 140)])),
    }),
  },
});

export const carListItem = component('carListItem', {
  width: 164,
  height: 236,
  tapped: true,
  controllers: { state: ['normal', 'chosen', 'locked'] },
  children: {
    face: picture('card-plain', {
      when: { state: { chosen: { picture: 'card-chosen' }, locked: { picture: 'card-done' } } },
    }),
    role: put('comp_onerole2', { bottom: 184, scale: 0.35, pivot: [0.5, 1] }),
    lock: picture('icon-locked', { center: 138, y: 28, size: 36, on: { state: 'locked' } }),
    t_level: scene({ size: 24, y: 214, width: 140 }),
  },
});

export const garageSecen = component('garageSecen', {
  children: {
    comp_bg: put('lobby_bg', { top: -320, move: 1, grow: 0 }),
    carGround: put('carGround', { top: 0, move: 0.86, grow: 0 }),
    carMessage: put('garageMessageComp', { top: 740, move: 1 }),
    shelf: shape({ box: [0, 996, 720, 284], color: '#1c1546', fillAlpha: 0.55, move: 1 }),
    list_car: list('carListItem', {
      box: [0, 1010, 720, 256],
      layout: 'row',
      gapX: 12,
      padding: { left: 20, right: 20, top: 8, bottom: 8 },
      move: 1,
    }),
    heading: ribbon('境界图鉴', { top: 36, height: 80 }),
    btn_back: tool('back', '', { center: 56, y: 72 }),
    btn_question: tool('?', '', { center: 664, y: 72 }),
    group_main: nothing(),
    group_top: nothing(),
    group_bottom: nothing(),
  },
});
