// The values of red packets, and the conditions of withdrawals. All sums are in yuan.
import type { Range } from '../../../src/game/model/confvo/cells.ts';
import type { BargainGoal } from '../names.ts';
import { Table } from '../Table.ts';

// The higher the player's balance, the less a red packet contains. After a withdrawal, packets are larger again.
export const RedMain = new Table('RedMain', row => [
  row({ balance: [0, 1], red: [0.1, 0.2], rain: 0.01 }),
  row({ balance: [1, 3], red: [0.08, 0.16], rain: 0.008 }),
  row({ balance: [3, 6], red: [0.06, 0.12], rain: 0.005 }),
  row({ balance: [6, 10], red: [0.04, 0.1], rain: 0.004 }),
  row({ balance: [10, 20], red: [0.03, 0.07], rain: 0.003 }),
  row({ balance: [20, 50], red: [0.02, 0.04], rain: 0.002 }),
  row({ balance: [50, 1_000_000], red: [0.01, 0.02], rain: 0.001 }),
]);

const tier = (id: number, sendToServer: number, money: number) => ({
  id,
  type: 1,
  money,
  moneyDes: `${money}元`,
  doubleMoneyDes: `${money * 2}元`,
  friendid: 0,
  isOnlyOne: 1,
  sendToServer,
});

// The arguments of `tier`: id, `sendToServer`, and sum. Most conditions for withdrawing it are in `GameDef`.
export const CashOut = new Table('CashOut', row => [
  // The tier that the player earns by signing in. It comes first, so that lists show it before the other tier of the same sum.
  row({ ...tier(18, 1, 0.3), doubleMoneyDes: '' }),
  row(tier(1, 1, 0.3)),
  row(tier(2, 2, 0.5)),
  row(tier(3, 3, 1)),
  row(tier(30, 8, 2)),
  row(tier(31, 9, 3)),
  row(tier(29, 10, 10)),
]);

export const NewPlayerCashOut = new Table('NewPlayerCashOut', row => [
  row({ id: 1, serverID: 11, money: 1, days: 1, video: 30, login: 1, doubleVideo: 20 }),
  row({ id: 2, serverID: 12, money: 2, days: 2, video: 60, login: 1, doubleVideo: 40 }),
  row({ id: 3, serverID: 13, money: 3, days: 2, video: 100, login: 2, doubleVideo: 60 }),
  row({ id: 4, serverID: 14, money: 4, days: 3, video: 150, login: 2, doubleVideo: 80 }),
  row({ id: 5, serverID: 15, money: 6, days: 3, video: 200, login: 3, doubleVideo: 120 }),
  row({ id: 6, serverID: 16, money: 8, days: 4, video: 260, login: 3, doubleVideo: 160 }),
  row({ id: 7, serverID: 17, money: 10, days: 5, video: 320, login: 5, doubleVideo: 200 }),
]);

const offer = (id: number, money: number, video: number, des: string) => ({
  id,
  money,
  moneyDes: `${money}元`,
  des,
  valid: 1,
  video,
  moneyArr: [],
  awardInterval: [],
});

// The arguments of `offer`: id, sum, how many videos the player needs for it, and a description that no screen shows.
export const NewCashOut = new Table('NewCashOut', row => [
  row(offer(1, 0.3, 2, '新人见面礼')),
  row(offer(2, 0.5, 20, '首日加赠')),
  row({
    ...offer(3, 18.8, 10, '次日起分次提现'),
    // The player gets the largest sum on the seventh day.
    moneyArr: [0.3, 0.5, 1, 2, 2, 3, 4, 6],
    awardInterval: [0, 4, 12, 12, 24, 24, 24, 24],
  }),
]);

function bargain(id: number, money: BargainGoal, watch: number) {
  const part = (low: number, high: number): Range => [(money * low) / 100, (money * high) / 100];
  // The ranges are in percent of the prize. At first, each video or friend cuts the price a lot. For the last few percent, the
  // player needs friends.
  const income = [
    { range: part(0, 80), videoIncome: part(4, 8), friendIncome: part(8, 15) },
    { range: part(80, 95), videoIncome: part(0.5, 1), friendIncome: part(2, 4) },
    { range: part(95, 100), videoIncome: part(0.1, 0.2), friendIncome: part(0.5, 1) },
  ];
  return { id, money, tips: `邀请好友帮忙砍价，${money}元现金带回家`, watch, income };
}

// The arguments of `bargain`: id, prize, and how many videos the player can watch for it.
export const Haggle = new Table('Haggle', row => [
  row(bargain(1, 10, 10)),
  row(bargain(2, 20, 15)),
  row(bargain(3, 30, 20)),
  row(bargain(4, 50, 30)),
]);

// How many dividend gods there are on each day. After the last row, its numbers stay the same.
export const Red = new Table('Red', row => [
  row({ id: 1, total_redCar: 12, today_redCar: 12 }),
  row({ id: 2, total_redCar: 30, today_redCar: 18 }),
  row({ id: 3, total_redCar: 56, today_redCar: 26 }),
  row({ id: 4, total_redCar: 88, today_redCar: 32 }),
]);
