// The task cards of the personal center. The first eight also appear, a little higher, in the window with the activity points.
import {
  anchor,
  type ButtonColour,
  button,
  type Child,
  COLOR,
  component,
  type Draft,
  detail,
  face,
  fitted,
  group,
  iconTile,
  note,
  nothing,
  type Options,
  paper,
  picture,
  progressBar,
  put,
  quietButton,
  stamp,
  title,
} from '../../kit.ts';
import { ACTION, ACTION_SIZE, filledWith, PALE, ROW, WORDS } from './taskRow.ts';

const onPage = (controller: string, page: string) => ({ ...ACTION_SIZE, on: { [controller]: page } });

export const btn_task = component('btn_task', {
  kind: 'button',
  ...ACTION_SIZE,
  controllers: { state: ['ready', 'waiting', 'taken'] },
  children: {
    claim: button('领取', 'jade', onPage('state', 'ready')),
    waiting: button('领取', 'grey', onPage('state', 'waiting')),
    taken: stamp('已领取', { on: { state: 'taken' } }),
  },
});

export const btn_goto2 = component('btn_goto2', {
  kind: 'button',
  ...ACTION_SIZE,
  controllers: { c1: ['open', 'reward', 'done'] },
  children: {
    go: quietButton('去完成', { ...onPage('c1', 'open'), size: 28 }),
    claim: button('领取', 'jade', onPage('c1', 'reward')),
    view: quietButton('查看', { ...onPage('c1', 'done'), size: 28 }),
  },
});

const fading = { look: { taken: { color: COLOR.faint } } };
const FIRST_LINE = { ...WORDS, y: 38, when: fading };
const SECOND_LINE = { ...WORDS, y: 82, when: fading };

const goal = (words: string) => title(words, { ...fitted(26), ...FIRST_LINE });
const about = (words: string) => detail(words, { ...SECOND_LINE, right: 456 });
const reward = () => detail({ ...SECOND_LINE, left: 260, size: 20, color: COLOR.coins });
const points = () => note({ center: 540, width: 140, bottom: ROW.height - 10, size: 18, color: COLOR.done });
const claim = (options?: Options) => put('btn_task', { ...ACTION, ...options });
const claimOr = (words: string, colour: ButtonColour) => claim({ inner: { waiting: face(words, colour) } });

const count = () =>
  progressBar('gold', {
    writes: 'fraction',
    left: WORDS.left,
    width: 130,
    y: SECOND_LINE.y,
    when: { look: { ready: filledWith('jade'), taken: filledWith('grey') } },
  });

const ON_TILE = { center: 92, y: 34, move: 0.5 };
/** The red packet on the icon of a task that brings money. */
const packet = () => ({
  still: picture('packet', { ...ON_TILE, size: 44, rotation: 6 }),
  effectContainer: anchor({ ...ON_TILE, scale: 0.41 }),
});

const taskCard = (name: string, icon: string, children: Record<string, Child>) =>
  component(name, {
    ...ROW,
    controllers: { look: ['ready', 'waiting', 'taken'] },
    page: { look: 'waiting' },
    children: {
      body: paper('plain', {
        when: { look: { ready: { picture: 'row-ready' }, taken: { picture: 'row-done' } } },
      }),
      tile: iconTile(icon, { left: 14, when: { look: { taken: PALE } } }),
      ...children,
    },
  });

const way = (words: string) => quietButton(words, { ...ACTION, ...ACTION_SIZE, size: 28 });

export const cards = [
  taskCard('task_sign', 'icon-spiral-calendar', {
    t_signDesc: goal('每日签到'),
    t_signDesc1: about('七天轮换，送仙玉和红包'),
    btn_sign: claim({ inner: { claim: face('签到', 'jade'), waiting: face('已签到', 'quiet') } }),
    ...packet(),
    t_active: points(),
  }),
  taskCard('task_levelUpRedBag', 'icon-crown', {
    goal: goal('升级红包'),
    txt_leveltips: about(''),
    btn_getLevelUpRedBag: claim(),
    ...packet(),
  }),
  taskCard('task_random', 'icon-wrapped-gift', {
    txt_airdroptips1: goal(''),
    txt_airdroptips2: about(''),
    btn_getAirdrop: claim(),
    ...packet(),
    t_active: points(),
  }),
  taskCard('task_share', 'icon-handshake', {
    t_taskDesc: goal(''),
    progress_taskShare: count(),
    t_descShareReward: reward(),
    btn_getShareReward: claimOr('去分享', 'blue'),
    ...packet(),
    t_active: points(),
  }),
  taskCard('task_video', 'clapper', {
    goal: goal('观看10次视频'),
    progress_taskVideo: count(),
    t_descVideoReward: reward(),
    btn_getVideoReward: claimOr('看视频', 'quiet'),
    t_active: points(),
  }),
  taskCard('task_getRedBag', 'packets', {
    goal: goal('领取5个红包'),
    progress_taskRedBag: count(),
    t_descGetRedBagCountReward: reward(),
    btn_getRedBagCountReward: claim(),
    t_active: points(),
  }),
  taskCard('task_levelUpCount', 'icon-glowing-star', {
    goal: goal('提升3次修为'),
    progress_taskLevelUp: count(),
    t_descLevelUpCountReward: reward(),
    btn_getLevelUpCountReward: claim(),
    t_active: points(),
  }),
  taskCard('task_clickAirDrop', 'chest-copper', {
    goal: goal('领取3次空投奖励'),
    progress_taskAirDrop: count(),
    t_descGetAirDropCountReward: reward(),
    btn_getAirDropCountReward: claim(),
    t_active: points(),
  }),
  taskCard('task_shareRed', 'ingot', {
    goal: goal('每日分红'),
    about: about('看看分红神昨日的收益'),
    btn_ShareBonusDetails: way('查看'),
  }),
  taskCard('task_authentication', 'icon-identification-card', {
    goal: goal('实名认证'),
    about: about('首次认证奖励20000仙玉'),
    btn_authentication: put('btn_goto2', ACTION),
  }),
  taskCard('task_bindPhone', 'icon-mobile-phone', {
    goal: goal('绑定手机'),
    about: about('首次绑定奖励20000仙玉'),
    btn_bindphone: put('btn_goto2', ACTION),
  }),
  taskCard('task_Kefu', 'icon-headphone', {
    goal: goal('联系客服'),
    about: about('遇到问题，或有建议'),
    btn_CS: way('反馈'),
  }),
];

const DAILY = [
  'task_sign',
  'task_levelUpRedBag',
  'task_random',
  'task_share',
  'task_video',
  'task_getRedBag',
  'task_levelUpCount',
  'task_clickAirDrop',
];
const PERSONAL = [...DAILY, 'task_shareRed', 'task_authentication', 'task_bindphone', 'task_Kefu'];
const GAP = 12;

/** Returns a scrolling column of cards. It is 16 px wider than the cards. Otherwise, it would cut off their shadows. */
function column(names: string[], options: (name: string) => Options): Draft {
  const placed = names.map((name, index) => [
    name,
    put(name === 'task_bindphone' ? 'task_bindPhone' : name, {
      top: 6 + index * (ROW.height + GAP),
      ...options(name),
    }),
  ]);
  return { width: ROW.width + 16, height: 620, scroll: 'vertical', children: Object.fromEntries(placed) };
}

const personal = column(PERSONAL, () => ({}));

export const pcTaskComp = component('pcTaskComp', {
  ...personal,
  children: { ...personal.children, group_task: group({ stack: { direction: 'vertical', gap: GAP } }) },
});

// The game sorts these cards and places them every 160 px. It has no task for the level's red packet, so that card is hidden.
const sorted = column(DAILY, name => ({ height: 148, visible: name !== 'task_levelUpRedBag' }));

export const pcMissionComp = component('pcMissionComp', {
  ...sorted,
  children: { ...sorted.children, group_task: nothing() },
});
