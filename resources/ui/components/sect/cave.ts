// The player's own page in the sect, and the window for the daily salary.
import {
  ACCEPTING,
  anchor,
  breathing,
  button,
  type Child,
  COLOR,
  component,
  cross,
  DECLINING,
  detail,
  dot,
  edgeOf,
  entrance,
  face,
  finger,
  glory,
  group,
  halo,
  label,
  largeWindow,
  loader,
  note,
  nothing,
  passing,
  picture,
  prizeDialog,
  progressBar,
  put,
  scene,
  sectionTitle,
  shape,
  strip,
  ticket,
  videoButton,
  WINDOW_CORNER,
} from '../../kit.ts';
import { calling } from '../reward/buttons.ts';
import { coinSum } from '../reward/prize.ts';

const way = (icon: string, words: string) => ({
  like: entrance(icon, words, { size: 84 }),
  transitions: { breathing: breathing() },
});

export const btnSectPost = component('btnSectPost', way('icon-crown', '职位'));
export const btnMyContribution = component('btnMyContribution', way('icon-scroll', '贡献'));
export const btnSectSalary = component('btnSectSalary', {
  ...way('coins-2', '俸禄'),
  controllers: { redPoint: ['taken', 'waiting'] },
  children: { dot: dot({ center: 88, y: 10, on: { redPoint: 'waiting' } }) },
});

export const btnSectUp = calling(
  'btnSectUp',
  button('晋升', 'gold', { width: 420, when: { state: { short: face('晋升', 'grey') } } }),
  { state: ['short', 'ready'] },
);

export const sect_ProgressBar2 = component('sect_ProgressBar2', {
  like: progressBar('jade', { width: 624, height: 40, writes: 'fraction' }),
});

export const sect_ProgressBar = component('sect_ProgressBar', {
  like: progressBar('gold', { width: 520, height: 36 }),
  tapped: true,
  controllers: { guide: ['waiting', 'ready'] },
  children: {
    light: picture('halo', { center: 516, y: 10, size: 190 }),
    png_redbag: picture('packet', { center: 516, y: 10, size: 84 }),
    effectContainer: anchor({ center: 516, y: 10 }),
    // Catches taps on the packet, which is larger than the bar.
    reach: shape({ box: [470, -40, 100, 100], blocking: true }),
    hand: finger({ left: 524, top: 22, on: { guide: 'ready' } }),
  },
});

const STRIP = { width: 600, height: 52 };
const LONGEST_NEWS = 1000;

export const SectBroadcast = component('SectBroadcast', {
  ...STRIP,
  clip: true,
  children: {
    face: strip('odd', STRIP),
    t_desc: note({ size: 21, left: STRIP.width, width: LONGEST_NEWS, rich: true }),
  },
  transitions: { t0: passing('t_desc', STRIP.width + LONGEST_NEWS) },
});

const atTheSide = (name: string, index: number): Child => put(name, { center: 610, top: 290 + index * 124 });

export const winSectPersonalMessage = component('winSectPersonalMessage', {
  // Moves down as far as the notices do on a taller stage. Otherwise, the notices would cover the avatar's face.
  move: 1 / 2,
  children: {
    frame: largeWindow('我的洞府'),
    bg: picture('view-cave', { top: 160 }),
    bgEffectContainer: anchor({ center: 360, y: 460, scale: 0.55 }),
    g_bg: group('bg'),
    roleComp: put('comp_onerole2', { bottom: 652, scale: 0.8, pivot: [0.5, 1] }),
    img_sectName: loader({ box: [277, 180, 166, 48] }),
    img_postName: loader({ box: [250, 616, 220, 64] }),
    btn_salary: atTheSide('btnSectSalary', 0),
    btn_post: atTheSide('btnSectPost', 1),
    btn_contribution: atTheSide('btnMyContribution', 2),
    broadcast: put('SectBroadcast', { top: 178, visible: false }),
    t_levelDesc: scene({ y: 703, size: 23, width: 590, rich: true }),
    contribution: sectionTitle('宗门贡献', { y: 770 }),
    howTo: detail('每次拜访或掠夺 +1', { right: 668, y: 772, width: 300 }),
    prog_contribution: put('sect_ProgressBar2', { y: 822 }),
    prizePanel: ticket({ top: 880, width: 624, height: 190 }),
    prize: label('晋升大奖', {
      left: 84,
      y: 922,
      size: 38,
      width: 200,
      color: COLOR.amber,
      edge: edgeOf('red'),
    }),
    t_remainDesc: scene({ left: 86, y: 972, size: 25, width: 460, edge: edgeOf('red'), rich: true }),
    prog_reward: put('sect_ProgressBar', { left: 82, y: 1024 }),
    btn_sectUp: put('btnSectUp', { y: 1158 }),
    upEffectContainer: anchor({ center: 360, y: 540 }),
    btn_close: cross(WINDOW_CORNER),
  },
});

export const btn_getMuchSectSalaryByVideo = calling(
  'btn_getMuchSectSalaryByVideo',
  videoButton('十倍领取', { width: ACCEPTING.width }),
);

const COINS = { on: { state: 'coins' } };
const MONEY = { on: { state: 'money' } };

export const winGetSectSalaryMuch = component('winGetSectSalaryMuch', {
  controllers: { state: ['coins', 'money'] },
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    ...prizeDialog('今日俸禄', halo('coins-3', { y: 404, size: 230, ...COINS })),
    packet: glory('packet', { y: 410, size: 190, ...MONEY }),
    t_count: coinSum({ when: { state: { money: { color: COLOR.money } } } }),
    hint: detail('职位越高，俸禄越厚，每日可领一次', { y: 638, size: 24 }),
    btn_get: put('btn_getMoneyOne', DECLINING),
    btn_videoGet: put('btn_getMuchSectSalaryByVideo', { ...ACCEPTING, ...COINS }),
    btn_doubleGet: put('btn_getMuchSectSalaryByVideo', '双倍领取', { ...ACCEPTING, ...MONEY }),
    extraRed: put('extraRed', { top: 848 }),
    g_All: group(),
  },
});
