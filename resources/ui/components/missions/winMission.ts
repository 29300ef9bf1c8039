import {
  anchor,
  COLOR,
  CONTENT,
  component,
  cross,
  dot,
  LIST_BODY,
  LIST_TOP,
  largeWindow,
  listWell,
  mark,
  note,
  nothing,
  numbered,
  picture,
  price,
  progressBar,
  put,
  tabGroove,
  tabPlace,
  title,
  WINDOW_CORNER,
  well,
} from '../../kit.ts';
import { PALE } from './taskRow.ts';
import { missionTab } from './winNewMission.ts';

export const tabs = [
  missionTab('btn_normalMission', '每日任务', 307),
  missionTab('btn_fiveCarMission', '五福任务', 307),
];

const PACKET_PAGES = ['packet waiting', 'packet ready', 'packet taken'];
const TAKEN = ['coins taken', 'packet taken'];
const CHEST = { y: 62, size: 72 };

export const missionActiveAward = component('missionActiveAward', {
  width: 104,
  height: 160,
  tapped: true,
  controllers: { c1: ['coins waiting', 'coins ready', 'coins taken', ...PACKET_PAGES] },
  children: {
    award: note({ y: 16, size: 18, color: COLOR.coins }),
    packetWords: note('红包', { y: 16, size: 18, color: COLOR.money, on: { c1: PACKET_PAGES } }),
    chest: picture('chest-silver', {
      ...CHEST,
      on: { c1: ['coins waiting', 'packet waiting', ...TAKEN] },
      when: {
        c1: {
          'packet waiting': { picture: 'chest-gold' },
          'coins taken': { ...PALE, picture: 'chest-silver-open' },
          'packet taken': { ...PALE, picture: 'chest-gold-open' },
        },
      },
    }),
    effectContainer: anchor({ center: 52, y: CHEST.y, on: { c1: ['coins ready', 'packet ready'] } }),
    ready: dot({ center: 86, y: 38, on: { c1: ['coins ready', 'packet ready'] } }),
    tick: mark('done', { center: 78, y: 82, size: 30, on: { c1: TAKEN } }),
    n18: nothing(),
    active: title({ y: 144, size: 21, color: COLOR.detail }),
  },
});

const POINTS = { left: 128, width: 440 };

export const missionActiveProgress = component('missionActiveProgress', {
  width: CONTENT.width,
  height: 176,
  children: {
    field: well(),
    total: price('0', { center: 68, width: 100, y: 74, size: 48, color: COLOR.done }),
    lead: note('今日活跃度', { center: 68, width: 110, y: 120 }),
    n1: progressBar('jade', { ...POINTS, y: 120, height: 22 }),
    ...numbered('progress_', 4, box =>
      put('missionActiveAward', { center: POINTS.left + (POINTS.width * (box + 1)) / 4, top: 8 }),
    ),
  },
});

const PAGE = { width: CONTENT.width + 16, height: 986 };

export const normalMission = component('normalMission', {
  ...PAGE,
  children: {
    field: listWell({ top: 192, bottom: PAGE.height - 8, move: 0, grow: 1 }),
    n0: put('pcMissionComp', { top: 192, bottom: PAGE.height - 8 }),
    n1: put('missionActiveProgress', { top: 0 }),
  },
});

export const winMission = component('winMission', {
  controllers: { c1: ['daily', 'five blessings'] },
  children: {
    bg: largeWindow('任务', LIST_BODY),
    groove: tabGroove({ ...LIST_TOP, ...CONTENT, top: 164 }),
    btn_normalMission: put('btn_normalMission', { ...LIST_TOP, ...tabPlace(0, 2, CONTENT.left, 164) }),
    btn_fiveCarMission: put('btn_fiveCarMission', { ...LIST_TOP, ...tabPlace(1, 2, CONTENT.left, 164) }),
    normalMission: put('normalMission', { ...LIST_BODY, top: 248, on: { c1: 'daily' } }),
    fiveCarMission: put('fbTaskGroup', {
      ...LIST_TOP,
      top: 250,
      touchable: false,
      on: { c1: 'five blessings' },
    }),
    btn_back: cross({ ...WINDOW_CORNER, ...LIST_TOP }),
  },
});
