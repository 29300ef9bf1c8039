import { Table } from '../Table.ts';
import { type Award, coins, RED_PACKET } from './awards.ts';

const daily = (id: number, order: number, condition: number, des: string, icon: string, award: Award) => ({
  id,
  order,
  condition,
  des: des.replace('x', `${condition}`),
  icon,
  ...award,
});

// The arguments of `daily`: id (it decides what is counted), place in the list, target (replaces the "x" in the text), text,
// icon and award.
export const DailyMission = new Table('DailyMission', row => [
  row(daily(1, 10, 3, '玩x次弹球', 'icon-bullseye', RED_PACKET)),
  row(daily(2, 7, 3, '拜访或掠夺宗门x次', 'icon-japanese-castle', RED_PACKET)),
  row(daily(3, 4, 8, '领取x个红包', 'packet', coins(50_000))),
  row(daily(4, 9, 1, '参加x次真假猴王', 'monkey-king', coins(80_000))),
  row(daily(5, 5, 4, '转动x次幸运转盘', 'wheel', RED_PACKET)),
  row(daily(6, 2, 10, '摇一摇x次', 'phone', coins(30_000))),
  row(daily(7, 6, 3, '领取x次仙鹤红包', 'crane-emblem', RED_PACKET)),
  row(daily(8, 3, 5, '拾取x个空投', 'icon-wrapped-gift', coins(40_000))),
  row(daily(9, 8, 1, '分享给好友x次', 'icon-handshake', coins(50_000))),
  row(daily(10, 1, 15, '领取x次免费仙玉', 'coin', coins(20_000))),
  row(daily(11, 11, 2, '参与x次万元大奖', 'icon-trophy', RED_PACKET)),
]);

const achievement = (
  id: number,
  order: number,
  baseCondition: number,
  addCondition: number,
  des: string,
  icon: string,
  award: Award,
) => ({
  id,
  order,
  baseCondition,
  addCondition,
  des,
  icon,
  ...award,
});

// The arguments of `achievement`: id, place in the list, first target, how much the target rises after each reward, text, icon
// and award.
export const AchievementMission = new Table('AchievementMission', row => [
  row(achievement(1, 5, 10, 20, '累计玩x次弹球', 'icon-bullseye', RED_PACKET)),
  row(achievement(2, 3, 10, 20, '累计拜访或掠夺x次', 'icon-japanese-castle', RED_PACKET)),
  row(achievement(3, 4, 3, 5, '累计参加x次真假猴王', 'monkey-king', coins(200_000))),
  row(achievement(4, 2, 10, 20, '累计转动x次转盘', 'wheel', coins(100_000))),
  row(achievement(5, 1, 10, 20, '累计观看x次视频', 'clapper', RED_PACKET)),
  row(achievement(6, 6, 5, 15, '累计参与x次万元大奖', 'icon-trophy', RED_PACKET)),
]);

const task = (id: number) => (condition: number, award: number) => ({ id, condition, award });
const level = task(1);
const videos = task(2);
const missions = task(3);
const yuan = task(4);

// Each task has a target and points. All that the player has done since the first day counts toward the target. The withdrawal
// needs 100 points, which a player can't have before the seventh day.
export const NewPlayerWelfare = new Table('NewPlayerWelfare', row => [
  row({ id: 1, welfare: [level(10, 5), videos(10, 5), missions(3, 4), yuan(1, 4)] }),
  row({ id: 2, welfare: [level(20, 4), videos(40, 4), missions(8, 4), yuan(3, 4)] }),
  row({ id: 3, welfare: [level(25, 4), videos(70, 4), missions(14, 3), yuan(5, 3)] }),
  row({ id: 4, welfare: [level(29, 4), videos(100, 4), missions(20, 3), yuan(7, 3)] }),
  row({ id: 5, welfare: [level(32, 3), videos(130, 3), missions(26, 3), yuan(9, 3)] }),
  row({ id: 6, welfare: [level(35, 3), videos(160, 3), missions(32, 3), yuan(11, 3)] }),
  row({ id: 7, welfare: [level(38, 5), videos(200, 5), missions(38, 5), yuan(13, 5)] }),
]);

const COINS = 1;
const PACKET = 2;

export const Sign = new Table('Sign', row => [
  row({ id: 1, type: COINS, num: 20_000 }),
  row({ id: 2, type: PACKET, num: 1 }),
  row({ id: 3, type: COINS, num: 60_000 }),
  row({ id: 4, type: COINS, num: 100_000 }),
  row({ id: 5, type: PACKET, num: 1 }),
  row({ id: 6, type: COINS, num: 200_000 }),
  row({ id: 7, type: COINS, num: 880_000 }),
]);

// Extra coins for signing in. With them, the reward is worth about two videos at every level.
export const SignExtra = new Table('SignExtra', row => [
  row({ minLv: 1, maxLv: 9, extra: 20_000 }),
  row({ minLv: 10, maxLv: 19, extra: 100_000 }),
  row({ minLv: 20, maxLv: 29, extra: 300_000 }),
  row({ minLv: 30, maxLv: 39, extra: 800_000 }),
  row({ minLv: 40, maxLv: 50, extra: 2_400_000 }),
]);
