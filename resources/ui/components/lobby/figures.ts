// The player's avatar, the companions around it, and the scroll that announces a new level.
import {
  anchor,
  breathing,
  button,
  type Child,
  COLOR,
  component,
  edgeOf,
  group,
  label,
  type Moves,
  nothing,
  type Options,
  picture,
  pill,
  price,
  put,
  ribbon,
  scene,
  speech,
  type TextOptions,
  tapArea,
  through,
  transition,
  word,
} from '../../kit.ts';
import { fat } from './fat.ts';

/** Spreads the row of companions, so that they don't cover the avatar. */
const ROW_SPREAD = 1.26;
const SHADOW = { shadowState: ['none', 'shadow'] };

export const comp_onerole = component('comp_onerole', {
  width: 450,
  height: 440,
  pivot: [0.5, 1],
  controllers: { ...SHADOW, cloud: ['standing', 'riding'] },
  children: {
    n3: nothing(),
    vfx: anchor(),
    rideContainer: anchor({ top: 360, width: 450, height: 120 }),
    roleContainer: anchor(),
  },
});

/** A place as large as a companion. If the game puts an avatar here, it scales the avatar down. */
export const comp_onerole2 = component('comp_onerole2', {
  width: 190,
  height: 203,
  controllers: SHADOW,
  children: { roleContainer: anchor() },
});

/** The companion in the middle of the row would cover the avatar. So it hovers beside the avatar's shoulder, smaller. */
const HOVER = { dx: 128, dy: -236, scale: 0.8 };
const placed = (y: number, scale = 1): Options => ({
  center: 0,
  y,
  scale,
  pivot: 'center',
  when: {
    place: { middle: { center: HOVER.dx, y: HOVER.dy + y * HOVER.scale, scale: scale * HOVER.scale } },
  },
});

/** A companion in the lobby. Its x and y are the position of the companion's feet. */
export const comp_onehero = component('comp_onehero', {
  width: 1,
  height: 1,
  controllers: {
    ...SHADOW,
    dramaFlag: ['none', 'waiting'],
    cloud: ['standing', 'descending'],
    place: ['side', 'middle'],
  },
  children: {
    ride: picture('cloud', { width: 190, ...placed(-8), on: { cloud: 'descending' } }),
    roleContainer: anchor({ width: 190, height: 203, ...placed(-101 / ROW_SPREAD, 1 / ROW_SPREAD) }),
    body: tapArea({ width: 120, height: 166, ...placed(-83) }),
    call: speech('有话说', { ...placed(-188), on: { dramaFlag: 'waiting' } }),
  },
  transitions: { beckon: breathing('call', { endless: true }) },
});

export const comp_rolepanel = component('comp_rolepanel', {
  width: 720,
  height: 530,
  children: {
    roleComp: put('comp_onerole', { top: 20 }),
    // In front of the avatar. Otherwise, the avatar's wings and dragons would hide the companions.
    rolelist: anchor({ box: [0, 60, 720, 400], scale: ROW_SPREAD, pivot: [0.5, 1] }),
    n22: pill('ink', { box: [244, 446, 286, 48] }),
    t_title: label({ size: 30, center: 398, y: 469, width: 220, color: COLOR.amber, edge: '#1c1640' }),
    t_sectName: scene({ size: 19, center: 398, y: 510, width: 240 }),
    g_sectName: group('t_sectName', { visible: false }),
  },
});

export const BtnGarage = component('BtnGarage', {
  like: button('', 'jade', { width: 100, height: 58 }),
  children: {
    title: nothing(),
    png: nothing(),
    t_total: scene('Lv.1', { size: 25, width: 84, y: 26, edge: edgeOf('jade'), pressed: { y: 31 } }),
  },
});

export const lobbybtn_uplevel = component('lobbybtn_uplevel', {
  like: button('', 'violet', { width: 220, height: 62 }),
  controllers: { state: ['ascend', 'companion'] },
  children: {
    emblem: picture('crane-emblem', {
      size: 74,
      center: 45,
      y: 19,
      when: { state: { companion: { picture: 'icon-heart-with-ribbon' } } },
    }),
    title: fat('飞升', {
      size: 32,
      center: 132,
      y: 28,
      width: 110,
      edge: edgeOf('violet'),
      pressed: { y: 33 },
      when: { state: { companion: { text: '选仙友' } } },
    }),
    onward: picture('arrow', { size: 22, center: 196, y: 28, pressed: { y: 33 } }),
  },
  transitions: { breathing: breathing() },
});

/** The place of a line on the scroll. If the player has also got a companion, there is a third line, and the others move up. */
const line = (alone: number, together: number): TextOptions => ({
  y: alone,
  when: { company: { together: { y: together } } },
});
const LEVEL = line(168, 146);
const TITLE = line(282, 240);
const COMPANION = { y: 326, on: { company: 'together' } };
const lead = (words: string, options: TextOptions): Child =>
  word(words, { size: 36, left: 92, width: 90, color: COLOR.faint, ...options });
const VALUE = { left: 200, width: 320, align: 'center' } as const;
const appearing = (from: number): Moves => ({
  alpha: [
    [0, 0],
    [from, 0],
    [from + 300, 1],
  ],
});
/** The figures sit on the upper edge of the scroll. */
const ENTHRONED = { bottom: -8, pivot: [0.5, 1] as [number, number] };

export const CarInfoInLobby = component('CarInfoInLobby', {
  width: 600,
  height: 420,
  controllers: { company: ['alone', 'together'] },
  children: {
    glow: picture('glow', { y: -240, size: 1300, color: '#8a5cf0' }),
    rays: picture('beams', { y: -270, size: 1000, pivot: 'center' }),
    effectContainer: anchor(),
    mist: picture('cloud', { center: 440, y: 356, width: 190, color: '#fff2cf', alpha: 0.4 }),
    haze: picture('cloud', { center: 150, y: 84, width: 150, color: '#fff2cf', alpha: 0.4 }),
    wifeComp: put('comp_onerole2', { center: 540, ...ENTHRONED, on: { company: 'together' } }),
    roleComp: put('comp_onerole2', { center: 300, scale: 1.15, ...ENTHRONED }),
    heading: ribbon('修为提升', { y: 14, height: 92 }),
    ttt_level: lead('等级', LEVEL),
    t_levelNum: price({ size: 96, ...VALUE, ...LEVEL }),
    ttt_role: lead('境界', TITLE),
    t_roleName: fat('', { size: 72, color: '#fff0a8', edge: edgeOf('red'), ...VALUE, ...TITLE }),
    ttt_wife: lead('仙友', COMPANION),
    t_wifeName: word({ size: 44, ...VALUE, ...COMPANION }),
    g_allMessage: group('ttt_level', 't_levelNum', 'ttt_role', 't_roleName', 'ttt_wife', 't_wifeName'),
  },
  transitions: {
    unroll: transition({
      rays: { alpha: through([0, 0.9], 400), rotation: through([0, 40], 3500, 'linear') },
      roleComp: { scale: through([0.95, 1.15], 500, 'backOut') },
      wifeComp: appearing(500),
      heading: appearing(200),
      mist: appearing(800),
      haze: appearing(800),
    }),
  },
});
