import {
  button,
  type Child,
  COLOR,
  component,
  detail,
  iconTile,
  note,
  paper,
  piece,
  progressBar,
  put,
  quietButton,
  stamp,
  title,
  videoButton,
} from '../../kit.ts';
import { ACTION, ACTION_SIZE, filledWith, PALE, ROW, WORDS } from './taskRow.ts';

/** The window stacks the cards by this step. */
const STEP = 156;
const CARD = { width: ROW.width, height: STEP - 12 };

export const buttons = [
  component('btn_getInFB', { like: button('领取', 'jade', ACTION_SIZE) }),
  component('btn_goingInFB', { like: quietButton('进行中', { ...ACTION_SIZE, size: 28 }) }),
  component('btn_shareInFB', { like: button('邀请', 'blue', ACTION_SIZE) }),
  component('btn_toGoInFB', { like: videoButton('观看', { ...ACTION_SIZE, size: 28 }) }),
  component('btn_hasGetInFb', { ...ACTION_SIZE, children: { taken: stamp('已领取') } }),
];

interface Task {
  icon: string;
  goal: string;
  reward: string;
  own: Record<string, Child>;
}

const whileOpen = (name: string) => put(name, { ...ACTION, on: { taskState: 'open' } });
const fading = { taskState: { taken: { color: COLOR.faint } } };

const taskCard = (name: string, { icon, goal, reward, own }: Task) =>
  component(name, {
    ...CARD,
    controllers: { taskState: ['open', 'ready', 'taken'] },
    children: {
      body: paper('plain', {
        when: { taskState: { ready: { picture: 'row-ready' }, taken: { picture: 'row-done' } } },
      }),
      tile: iconTile(icon, { left: 14, when: { taskState: { taken: PALE } } }),
      goal: title(goal, { ...WORDS, y: 34, when: fading }),
      reward: detail(reward, { ...WORDS, y: 69, color: COLOR.coins, when: fading }),
      progress_task: progressBar('gold', {
        writes: 'fraction',
        left: WORDS.left,
        width: 260,
        y: 108,
        when: { taskState: { ready: filledWith('jade'), taken: filledWith('grey') } },
      }),
      ...own,
      btn_get: put('btn_getInFB', { ...ACTION, on: { taskState: 'ready' } }),
      btn_hasGet: put('btn_hasGetInFb', { ...ACTION, on: { taskState: 'taken' } }),
    },
  });

const GOD = '奖励：五福神 1 位';
const PARTS = '奖励：随机 1~4 个福';

export const cards = [
  taskCard('fbTask_All', {
    icon: 'icon-crown',
    goal: '完成其余3个任务',
    reward: GOD,
    own: {
      t_time: note('刷新时间：00:00:00', { right: CARD.width - 16, width: 220, y: 123, size: 18 }),
      btn_going: whileOpen('btn_goingInFB'),
    },
  }),
  taskCard('fbTask_playOtherGame', {
    icon: 'pinwheel',
    goal: '试玩3次视频里的应用',
    reward: PARTS,
    own: { btn_toGo: whileOpen('btn_toGoInFB') },
  }),
  taskCard('fbTask_invite', {
    icon: 'icon-handshake',
    goal: '邀请1位新好友',
    reward: PARTS,
    own: { btn_share: whileOpen('btn_shareInFB') },
  }),
  taskCard('fbTask_video', {
    icon: 'clapper',
    goal: '观看80次视频',
    reward: GOD,
    own: { btn_toGo: whileOpen('btn_toGoInFB') },
  }),
];

/** Holds the place of the task with other apps where that is switched off. */
const absent = piece(
  {
    ...CARD,
    children: {
      body: paper('done'),
      tile: iconTile('icon-locked', { left: 14, ...PALE }),
      words: title('试玩任务暂未开放', { ...WORDS, color: COLOR.faint }),
    },
  },
  { top: STEP, visible: false },
);

export const fbTaskGroup = component('fbTaskGroup', {
  width: CARD.width,
  height: 3 * STEP + CARD.height,
  children: {
    absent,
    task_all: put('fbTask_All', { top: 0 }),
    task_playOtherGame: put('fbTask_playOtherGame', { top: STEP }),
    task_invite: put('fbTask_invite', { top: 2 * STEP }),
    task_video: put('fbTask_video', { top: 3 * STEP }),
  },
});
