import {
  anchor,
  BUTTON_Y,
  breathing,
  button,
  type Child,
  component,
  cross,
  DIALOG_CORNER,
  detail,
  edgeOf,
  face,
  group,
  ink,
  label,
  note,
  nothing,
  type Options,
  picture,
  piece,
  pill,
  prizeDialog,
  put,
  ribbon,
  sum,
  sweepPlace,
  through,
  title,
  tool,
  transition,
} from '../../kit.ts';
import { festiveLight, STAGE_CORNER, STAGE_HELP, swingingLantern } from '../common/festive.ts';
import { rulesPage } from '../common/rulesPage.ts';

const HUB_Y = 500;
const RIM = 624;
const DISC = 540;
const FIELD = { width: 200, height: DISC / 2 };
const FIELD_EDGES = [
  edgeOf('gold'),
  edgeOf('red'),
  edgeOf('jade'),
  edgeOf('violet'),
  '#8f2458',
  edgeOf('blue'),
];

const prizePicture = (name: string, on: Options['on'], size = 104) => picture(name, { y: 126, size, on });

export const spin_item = component('spin_item', {
  ...FIELD,
  controllers: { c1: ['coins', 'packet', 'tenfold', 'blessing'], c2: ['few', 'many', 'heap'] },
  children: {
    few: prizePicture('coin', { c2: 'few' }, 88),
    many: prizePicture('coins-2', { c2: 'many' }),
    heap: prizePicture('coins-3', { c2: 'heap' }),
    g_coin: group({ on: { c1: 'coins' } }),
    packet: prizePicture('packet', { c1: 'packet' }),
    chest: prizePicture('chest-gold', { c1: 'tenfold' }),
    blessing: prizePicture('wufu_engine', { c1: 'blessing' }, 94),
    title: label('仙玉', {
      y: 50,
      size: 38,
      width: 140,
      when: { c1: { packet: { text: '红包' }, tenfold: { text: '十倍' }, blessing: { text: '神仙' } } },
    }),
  },
});

const fields = FIELD_EDGES.map((edge, index) => [
  `item${index + 1}`,
  put('spin_item', { top: 0, pivot: [0.5, 1], rotation: index * 60, inner: { title: { edge } } }),
]);

export const TurnTable = component('TurnTable', {
  width: DISC,
  height: DISC,
  pivot: 'center',
  children: {
    disc: picture('wheel-disc'),
    bottomEffectContainer: anchor({ center: DISC / 2, y: DISC / 2 }),
    ...Object.fromEntries(fields),
  },
});

export const btn_turn = component('btn_turn', {
  controllers: { state: ['free', 'video'], spins: ['left', 'spent'] },
  like: button('免费转动', 'gold', {
    width: 440,
    when: { state: { video: { text: '转动一次' } }, spins: { spent: face(undefined, 'grey') } },
  }),
  pivot: 'center',
  children: {
    emblem: picture('clapper', { center: 84, y: 47, size: 58, on: { state: 'video', spins: 'left' } }),
    effectContainer: sweepPlace(),
  },
  transitions: { breathing: breathing() },
});

export const BtnSpinRule = component('BtnSpinRule', { kind: 'component', like: tool('?') });

/** The lamps on the rim of the wheel. Every other lamp is on, then the others, and so on. */
function chasingLamps(ms: number, pages: string[]): Child {
  const children = {
    even: picture('wheel-lamps', { additive: true }),
    odd: picture('wheel-lamps', { additive: true, pivot: 'center', rotation: 15 }),
  };
  const chase = transition(
    { even: { alpha: through([1, 0, 1], ms) }, odd: { alpha: through([0, 1, 0], ms) } },
    { endless: true },
  );
  return piece(
    { width: RIM, height: RIM, children, transitions: { chase } },
    { y: HUB_Y, on: { phase: pages } },
  );
}

const POINTER = { center: 360, y: HUB_Y - RIM / 2 + 8 };

export const spin_ui = component('spin_ui', {
  width: 720,
  height: 1064,
  controllers: { phase: ['rest', 'turning', 'landed'] },
  children: {
    ...festiveLight(HUB_Y),
    leftLantern: swingingLantern('luck-lantern', 4, { center: 54, top: 100, scale: 0.8 }),
    rightLantern: swingingLantern('luck-lantern', -4, { center: 666, top: 100, scale: 0.8 }),
    frame: picture('frame', { width: 600, top: 720, bottom: 1064 }),
    petals: picture('wheel-petals', { y: HUB_Y }),
    rim: picture('wheel-rim', { y: HUB_Y }),
    slowLamps: chasingLamps(1400, ['rest']),
    fastLamps: chasingLamps(260, ['turning', 'landed']),
    boxTurn: put('TurnTable', { y: HUB_Y }),
    shade: picture('wheel-shade', { y: HUB_Y, on: { phase: 'landed' } }),
    hub: picture('wheel-hub', { y: HUB_Y }),
    clouds: picture('luck-clouds', { y: 776 }),
    zhuaningEffectContainer: anchor({ center: 360, y: HUB_Y }),
    heading: ribbon('幸运转盘', { top: 22, height: 92 }),
    img_Pointer: picture('wheel-pointer', POINTER),
    pointerEffectContainer: anchor(POINTER),
    boomEffectContainer: anchor({ center: 360, y: HUB_Y }),
    counter: pill('ink', { y: 864, width: 270, height: 44 }),
    t_remainCount: ink({ y: 864, size: 26, width: 240, rich: true }),
    btn_turn: put('btn_turn', { y: 944 }),
    hint: note('每日0点、12点、18点重置次数', { y: 1014, size: 20 }),
    btn_Rule: put('BtnSpinRule', STAGE_HELP),
  },
  transitions: { landing: transition({ shade: { alpha: through([0, 1], 300) } }) },
});

export const winSpinTable = component('winSpinTable', {
  move: 1 / 3,
  children: { spin_ui: put('spin_ui', { top: 0 }), btnClose: cross(STAGE_CORNER) },
});

export const winSpinTableRule = rulesPage('winSpinTableRule', '转盘规则', [
  ['转动次数', '每天0点、12点、18点重置次数，每个时段可转动10次。', 'wheel'],
  ['免费转动', '每个时段的前2次免费；之后每看一次视频，可转动一次，并再送一次免费转动。', 'clapper'],
  ['十倍好礼', '转到“十倍”后观看视频，下次的仙玉翻十倍。', 'chest-gold'],
  ['五福神仙', '修为达到8级后，还有机会转到五福神仙。', 'wufu_engine'],
]);

const GIFT = { center: 360, y: 400 };

export const winGetManySpinRewards = component('winGetManySpinRewards', {
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    ...prizeDialog('十倍好礼', anchor(GIFT)),
    i111: picture('chest-gold', { ...GIFT, size: 260 }),
    g_BoxPng: group('i111'),
    effectContainer: anchor(GIFT),
    times: sum('×10', { center: 510, y: 486, width: 220, size: 84, rotation: -8 }),
    message: title('下次转盘奖励翻十倍', { y: 590, size: 38 }),
    hint: detail('观看视频，下一次转到的仙玉翻十倍', { y: 642, size: 24 }),
    btn_videoGet: put('btn_getByVideo', { y: BUTTON_Y }),
    btn_close: cross(DIALOG_CORNER),
    g_All: group(),
  },
});
