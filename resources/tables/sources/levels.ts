// The levels. After a change of prices or rewards, `npm run balance` shows how long players need for each level.
import { EnumFunctionOpenID } from '../../../src/game/def/EnumFunctionOpenID.ts';
import {
  avatarOf,
  backgroundOf,
  type EffectColour,
  type EffectKind,
  effectOf,
  LEVEL_UP_EFFECT_KINDS,
  MUSIC,
} from '../names.ts';
import { type RowOf, Table } from '../Table.ts';
import { ids } from './companions.ts';

/** The realms, each with its first level (`from`), its row in `LevelUpEffect`, and its music in the lobby. */
const REALMS = [
  { from: 1, name: '凡尘俗世', effect: 1, music: MUSIC.lobby.early },
  { from: 4, name: '练气之境', effect: 2, music: MUSIC.lobby.early },
  { from: 14, name: '筑基之境', effect: 3, music: MUSIC.lobby.middle },
  { from: 22, name: '金丹之境', effect: 4, music: MUSIC.lobby.middle },
  { from: 32, name: '元婴之境', effect: 5, music: MUSIC.lobby.high },
  { from: 37, name: '化神之境', effect: 5, music: MUSIC.lobby.high },
  { from: 41, name: '合体之境', effect: 6, music: MUSIC.lobby.high },
  { from: 46, name: '大乘之境', effect: 6, music: MUSIC.lobby.high },
  { from: 50, name: '位列仙班', effect: 6, music: MUSIC.lobby.high },
];
const SECONDS_PER_COIN = 2;
/** In an hour, the bowl fills with as many coins as the player would get for this many videos. */
const VIDEOS_PER_HOUR = 3;

/**
 * How many hours it takes to fill the bowl. It is small at first, so that newcomers empty it often. Later it is larger, so that
 * it pays to come back in the morning.
 */
const hoursOfBowl = (level: number) => Math.min(4, 1 + Math.floor(level / 5) / 2);

/** Makes the row of a level. All its rewards are calculated from `video`, the coins for a video. */
function level(
  level: number,
  name: string,
  price: number,
  video: number,
  gifts: Pick<RowOf<'Car'>, 'money' | 'wife'> = {},
): RowOf<'Car'> {
  const realm = REALMS.findLast(({ from }) => from <= level) ?? REALMS[0];
  const coinsPerHour = 3600 / SECONDS_PER_COIN;
  const output = Math.round((video * VIDEOS_PER_HOUR) / coinsPerHour);
  const share = (part: number) => Math.round(video * part);
  return {
    ID: level,
    level,
    name,
    model: realm.name,
    icon: avatarOf(level),
    ...gifts,
    gold_lv: price,
    gold_speed: SECONDS_PER_COIN,
    gold_output: output,
    gold_limit: output * coinsPerHour * hoursOfBowl(level),
    gold_click: share(0.15),
    gold_video: video,
    gold_reward: share(0.5),
    task_reward_1: share(2),
    task_reward_2: share(1),
    task_reward_3: share(1),
    task_reward_4: share(0.5),
    shake: share(0.4),
    shake_rate: [0.8, 1, 1, 1.2, 2],
    shake_reward: [3, 12, 5],
    drop: share(0.4),
    drop_rate: [0.8, 1, 1, 1.2, 2],
    LevelUpEffect: realm.effect,
    bgm_1: realm.music,
    bgm_2: MUSIC.gallery,
    bgm_3: MUSIC.companionPick,
  };
}

// The arguments of `level`: level, title, price of reaching it, coins for a video. Then, for some levels, the yuan in the red
// packet and the free companions.
export const Car = new Table('Car', row => [
  row(level(1, '凡人', 0, 18_000)),
  // The packets of these two levels always add up to 0.3 yuan or more, because the next level offers the first withdrawal, of
  // 0.3 yuan.
  row(level(2, '寻仙少年', 15_000, 20_000, { money: [0.14, 0.17] })),
  row(level(3, '引气入体', 22_000, 22_000, { money: [0.16, 0.2] })),
  row(level(4, '练气初期', 30_000, 24_000, { money: [0.26, 0.34] })),
  row(level(5, '吐纳有成', 43_000, 26_000, { money: [0.1, 0.18] })),
  row(level(6, '练气中期', 80_000, 29_000, { money: [0.15, 0.25] })),
  row(level(7, '周天运转', 120_000, 32_000, { wife: ids('xiannv', 'yutu') })),
  row(level(8, '练气后期', 150_000, 35_000, { money: [0.15, 0.25] })),
  row(level(9, '练气圆满', 190_000, 39_000)),
  row(level(10, '洗髓伐骨', 220_000, 42_000, { money: [0.2, 0.3] })),
  row(level(11, '灵台清明', 250_000, 47_000, { wife: ids('bajie', 'wujing') })),
  row(level(12, '气海初开', 280_000, 51_000, { money: [0.15, 0.25] })),
  row(level(13, '半步筑基', 310_000, 56_000)),
  row(level(14, '筑基初期', 360_000, 62_000, { money: [0.25, 0.4] })),
  row(level(15, '筑基中期', 520_000, 68_000, { wife: ids('ZXXZ', 'sunwukong') })),
  row(level(16, '筑基后期', 710_000, 75_000, { money: [0.2, 0.3] })),
  row(level(17, '筑基巅峰', 900_000, 83_000)),
  row(level(18, '筑基圆满', 1_100_000, 91_000, { money: [0.2, 0.35] })),
  row(level(19, '御剑凌空', 1_400_000, 100_000, { wife: ids('tang', 'xiaobailong') })),
  row(level(20, '真元化液', 1_600_000, 110_000, { money: [0.3, 0.5] })),
  row(level(21, '半步金丹', 2_000_000, 120_000)),
  row(level(22, '金丹初期', 2_300_000, 130_000, { money: [0.3, 0.5] })),
  row(level(23, '金丹三转', 2_600_000, 150_000, { wife: ids('chang', 'tiesan') })),
  row(level(24, '金丹中期', 3_200_000, 160_000, { money: [0.2, 0.35] })),
  row(level(25, '金丹后期', 3_500_000, 180_000)),
  row(level(26, '金丹九转', 4_100_000, 200_000, { wife: ids('neza', 'erlang') })),
  row(level(27, '金丹圆满', 4_900_000, 210_000, { money: [0.3, 0.5] })),
  row(level(28, '丹火炼心', 5_500_000, 240_000)),
  row(level(29, '碎丹问道', 6_600_000, 260_000, { wife: ids('King', 'baigujing') })),
  row(level(30, '紫府洞开', 7_500_000, 290_000, { money: [0.4, 0.6] })),
  row(level(31, '半步元婴', 9_000_000, 310_000)),
  row(level(32, '元婴初期', 10_000_000, 350_000, { money: [0.4, 0.6] })),
  row(level(33, '元婴中期', 12_000_000, 380_000)),
  row(level(34, '元婴后期', 14_000_000, 420_000, { wife: ids('pusa', 'puti') })),
  row(level(35, '元婴圆满', 16_000_000, 460_000, { money: [0.3, 0.5] })),
  row(level(36, '半步化神', 19_000_000, 510_000)),
  row(level(37, '化神初期', 22_000_000, 560_000, { money: [0.4, 0.6] })),
  row(level(38, '化神中期', 25_000_000, 610_000)),
  row(level(39, '化神后期', 29_000_000, 670_000, { money: [0.3, 0.5] })),
  row(level(40, '化神圆满', 34_000_000, 740_000, { money: [0.5, 0.8] })),
  row(level(41, '合体初期', 41_000_000, 810_000, { money: [0.4, 0.6] })),
  row(level(42, '合体中期', 49_000_000, 900_000, { money: [0.3, 0.5] })),
  row(level(43, '合体后期', 61_000_000, 990_000, { money: [0.3, 0.5] })),
  row(level(44, '合体圆满', 75_000_000, 1_100_000, { money: [0.4, 0.6] })),
  row(level(45, '半步大乘', 94_000_000, 1_200_000, { money: [0.5, 0.8] })),
  row(level(46, '大乘初期', 120_000_000, 1_300_000, { money: [0.5, 0.8] })),
  row(level(47, '大乘后期', 140_000_000, 1_400_000, { money: [0.6, 0.9] })),
  row(level(48, '大乘圆满', 180_000_000, 1_600_000, { money: [0.6, 0.9] })),
  row(level(49, '九天渡劫', 230_000_000, 1_700_000, { money: [1, 1.5] })),
  row(level(50, '飞升成仙', 280_000_000, 1_900_000)),
]);

const LOTUS = 2;
const CRANE = 1;
const stage = (id: number, level: number, effects: number, friend: number[]) => ({
  id,
  skin: backgroundOf(id),
  level,
  effects,
  friend,
});

// The arguments of `stage`: number, level at which the player can reach it, how the player rides up, and the companions who
// stand there when the player visits a sect with this landscape.
export const SceneBg = new Table('SceneBg', row => [
  row(stage(1, 1, CRANE, ids('xiannv'))),
  row(stage(2, 3, CRANE, ids('wujing'))),
  row(stage(3, 9, LOTUS, ids('yutu', 'xiannv'))),
  row(stage(4, 13, CRANE, ids('tslj', 'bajie'))),
  row(stage(5, 17, LOTUS, ids('chang', 'yutu'))),
  row(stage(6, 20, CRANE, ids('King', 'tang'))),
  row(stage(7, 24, LOTUS, ids('puti', 'renshenwawa'))),
  row(stage(8, 28, CRANE, ids('sunwukong', 'ZXXZ'))),
  row(stage(9, 31, LOTUS, ids('xiaobailong', 'neza'))),
  row(stage(10, 35, CRANE, ids('erlang', 'taibaijinxing'))),
  row(stage(11, 38, LOTUS, ids('huangfengguai', 'dapeng'))),
  row(stage(12, 42, CRANE, ids('baigujing', 'zhizhujing'))),
  row(stage(13, 45, LOTUS, ids('tiesan', 'niumowang'))),
  row(stage(14, 48, LOTUS, ids('pusa', 'qingshi'))),
]);

function levelUpShow(id: number, colour: EffectColour, ...without: EffectKind[]) {
  const names = LEVEL_UP_EFFECT_KINDS.map(kind => [
    kind,
    without.includes(kind) ? '' : effectOf(kind, colour),
  ]);
  return { id, ...(Object.fromEntries(names) as Record<EffectKind, string>) };
}

// The level-up animations of the realms. Each names the effects that it leaves out. Higher realms have more effects and richer
// colours.
export const LevelUpEffect = new Table('LevelUpEffect', row => [
  row(levelUpShow(1, 'jade', 'riseCloud', 'lightning')),
  row(levelUpShow(2, 'jade', 'lightning')),
  row(levelUpShow(3, 'blue', 'lightning')),
  row(levelUpShow(4, 'blue')),
  row(levelUpShow(5, 'violet')),
  row(levelUpShow(6, 'gold')),
]);

// The levels at which locked features open. src/game/view/scenes/lobby/README.md explains how to add a lock.
export const FunctionOpen = new Table('FunctionOpen', row => [
  row({ id: EnumFunctionOpenID.sect, level: 6 }),
  row({ id: EnumFunctionOpenID.fiveBless, level: 8 }),
  row({ id: EnumFunctionOpenID.judge, level: 10 }),
  row({ id: EnumFunctionOpenID.hoodle, level: 12 }),
  row({ id: EnumFunctionOpenID.allServerAward, level: 14 }),
]);
