import {
  CHOSEN_TAB,
  CONTENT,
  component,
  cross,
  detail,
  dot,
  LIST_BODY,
  LIST_TOP,
  largeWindow,
  numbered,
  picture,
  piece,
  put,
  scrollList,
  tab,
  tabGroove,
  tabPlace,
  WINDOW_CORNER,
  well,
} from '../../kit.ts';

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

const BLESSINGS = ['engine', 'gear', 'chassis', 'tyre', 'body'];
const FIVE_BLESSINGS = { ...LIST_TOP, on: { c1: 'five blessings' } };

const collection = piece(
  {
    width: CONTENT.width,
    height: 148,
    children: {
      field: well(),
      ...numbered('blessing', BLESSINGS.length, index =>
        picture(`wufu_${BLESSINGS[index]}`, {
          center: CONTENT.width / 2 + (index - 2) * 104,
          y: 56,
          size: 88,
          move: 0.5,
        }),
      ),
      hint: detail('集齐五福即可合成五福神，任务每日0点刷新', { y: 120, move: 0.5 }),
    },
  },
  { ...FIVE_BLESSINGS, ...LIST_BODY, top: 882 },
);

const missions = (page: string) =>
  scrollList('missionItem', { ...LIST_BODY, top: 244, bottom: 1042, virtual: true, on: { c1: page } });

export const winNewMission = component('winNewMission', {
  controllers: { c1: ['daily', 'achievements', 'five blessings'] },
  children: {
    bg: largeWindow('任务', { ...LIST_BODY, bottom: 1064 }),
    dailyMission: missions('daily'),
    achievementMission: missions('achievements'),
    fiveCarMission: put('fbTaskGroup', { ...FIVE_BLESSINGS, top: 250 }),
    collection,
    btnPage: put('missionPageBtn', { ...LIST_TOP, top: 164 }),
    btn_back: cross({ ...WINDOW_CORNER, ...LIST_TOP }),
  },
});
