import {
  button,
  type Child,
  COLOR,
  component,
  iconTile,
  note,
  paper,
  picture,
  piece,
  progressBar,
  put,
  quietButton,
  stamp,
  title,
} from '../../kit.ts';
import { ACTION, ACTION_SIZE, filledWith, PALE, ROW, WORDS } from './taskRow.ts';

/** The game places a card every 156 px. */
const STEP = 156;
const CARD = { width: ROW.width, height: STEP - 12 };

export const buttons = [
  component('btn_getInFB', { like: button('领取', 'jade', ACTION_SIZE) }),
  component('btn_goingInFB', { like: quietButton('进行中', { ...ACTION_SIZE, size: 28 }) }),
  component('btn_shareInFB', { like: button('邀请', 'blue', ACTION_SIZE) }),
  component('btn_toGoInFB', { like: quietButton('观看', { ...ACTION_SIZE, size: 28, icon: 'clapper' }) }),
  component('btn_hasGetInFb', { kind: 'button', ...ACTION_SIZE, children: { taken: stamp('已领取') } }),
];

interface Task {
  icon: string;
  goal: string;
  reward: [picture: string, words: string];
  own: Record<string, Child>;
}

const whileWaiting = (name: string) => put(name, { ...ACTION, on: { taskState: 'waiting' } });
const fading = { taskState: { taken: { color: COLOR.faint } } };

const taskCard = (name: string, { icon, goal, reward, own }: Task) =>
  component(name, {
    ...CARD,
    controllers: { taskState: ['waiting', 'ready', 'taken'] },
    children: {
      body: paper('plain', {
        when: { taskState: { ready: { picture: 'row-ready' }, taken: { picture: 'row-done' } } },
      }),
      tile: iconTile(icon, { left: 14, when: { taskState: { taken: PALE } } }),
      goal: title(goal, { ...WORDS, right: 366, y: 42, when: fading }),
      prize: picture(reward[0], { center: 410, y: 56, size: 76, when: { taskState: { taken: PALE } } }),
      reward: title(reward[1], {
        center: 410,
        width: 104,
        y: 112,
        size: 19,
        color: COLOR.coins,
        when: fading,
      }),
      progress_task: progressBar('gold', {
        writes: 'fraction',
        left: WORDS.left,
        width: 228,
        y: 84,
        when: { taskState: { ready: filledWith('jade'), taken: filledWith('grey') } },
      }),
      ...own,
      btn_get: put('btn_getInFB', { ...ACTION, on: { taskState: 'ready' } }),
      btn_hasGet: put('btn_hasGetInFb', { ...ACTION, on: { taskState: 'taken' } }),
    },
  });

const GOD: Task['reward'] = ['wufu-god', '五福神×1'];
const PARTS: Task['reward'] = ['wufu_engine', '神仙×1~4'];

export const cards = [
  taskCard('fbTask_All', {
    icon: 'icon-crown',
    goal: '完成其余所有任务',
    reward: GOD,
    own: {
      t_time: note('刷新时间：00:00:00', { ...WORDS, right: 372, y: 118, size: 18 }),
      btn_going: whileWaiting('btn_goingInFB'),
    },
  }),
  taskCard('fbTask_playOtherGame', {
    icon: 'pinwheel',
    goal: '看视频时下载试玩，共3次',
    reward: PARTS,
    own: { btn_toGo: whileWaiting('btn_toGoInFB') },
  }),
  taskCard('fbTask_invite', {
    icon: 'icon-handshake',
    goal: '邀请1位新好友',
    reward: PARTS,
    own: { btn_share: whileWaiting('btn_shareInFB') },
  }),
  taskCard('fbTask_video', {
    icon: 'clapper',
    goal: '观看80次视频',
    reward: GOD,
    own: { btn_toGo: whileWaiting('btn_toGoInFB') },
  }),
];

/** Shown instead of the task "try other apps" while that feature is switched off. */
const absent = piece(
  {
    ...CARD,
    children: {
      body: paper('done'),
      tile: iconTile('icon-locked', { left: 14, ...PALE }),
      words: title('今日没有试玩任务', { ...WORDS, color: COLOR.faint }),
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
