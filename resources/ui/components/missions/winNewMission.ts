import {
  CHOSEN_TAB,
  CONTENT,
  component,
  cross,
  dot,
  LIST_BODY,
  LIST_TOP,
  largeWindow,
  listWell,
  put,
  scrollList,
  tab,
  tabGroove,
  tabPlace,
  WINDOW_CORNER,
  wellHills,
} from '../../kit.ts';
import { recipe } from '../blessings/recipe.ts';

export const missionTab = (name: string, words: string, width = 204) =>
  component(name, {
    controllers: { state: ['current', 'other'], redpoint: ['hidden', 'shown'] },
    like: tab(words, { width, when: { state: { current: CHOSEN_TAB } } }),
    children: { mark: dot({ center: width - 14, y: 2, on: { redpoint: 'shown' } }) },
  });

export const tabs = [
  missionTab('btn_dailyMission', '每日任务'),
  missionTab('btn_achievementMission', '成就'),
  missionTab('btn_fiveBlessMission', '五福任务'),
];

export const missionPageBtn = component('missionPageBtn', {
  width: CONTENT.width,
  height: 68,
  children: {
    groove: tabGroove(),
    btn_daily: put('btn_dailyMission', tabPlace(0, 3)),
    btn_achievement: put('btn_achievementMission', { ...tabPlace(1, 3), page: { state: 'other' } }),
    btn_fiveBless: put('btn_fiveBlessMission', { ...tabPlace(2, 3), page: { state: 'other' } }),
  },
});

const FIVE_BLESSINGS = { ...LIST_TOP, on: { c1: 'five blessings' } };

const ROWS = { ...LIST_BODY, top: 248, bottom: 1034 };
/** The list on the page of the five blessings. It begins lower, because only this page shows the `recipe`. */
const BLESSING_ROWS = { ...LIST_BODY, top: 408, bottom: 1034 };

const missions = (page: string) => scrollList('missionItem', { ...ROWS, virtual: true, on: { c1: page } });

export const winNewMission = component('winNewMission', {
  controllers: { c1: ['daily', 'achievements', 'five blessings'] },
  children: {
    bg: largeWindow('任务', { ...LIST_BODY, bottom: 1064 }),
    field: listWell({ ...ROWS, on: { c1: ['daily', 'achievements'] } }),
    blessingField: listWell({ ...BLESSING_ROWS, ...FIVE_BLESSINGS }),
    hills: wellHills(ROWS.bottom),
    dailyMission: missions('daily'),
    achievementMission: missions('achievements'),
    collection: recipe('集齐五神即可合成，任务每日0点刷新', { ...FIVE_BLESSINGS, top: 243 }),
    fiveCarMission: put('fbTaskGroup', { ...FIVE_BLESSINGS, top: BLESSING_ROWS.top + 7 }),
    btnPage: put('missionPageBtn', { ...LIST_TOP, top: 164 }),
    btn_back: cross({ ...WINDOW_CORNER, ...LIST_TOP }),
  },
});
