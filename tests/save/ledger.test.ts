import { expect, test } from 'vitest';
import { EnumRedBagChangeType } from '../../src/game/def/EnumRedBagChangeType.ts';
import { overhearEvents } from '../player/overhear.ts';
import { play } from '../player/play.ts';
import { SYNC_REQUEST } from './steps.ts';

test('adding or spending coins and money accepts numbers as text, and ignores invalid amounts', async () => {
  const player = await play({ save: { currency: { Coin: 100, RedBag: 1 } } });
  const fields = player.game.GameDataMgr.Inst;
  fields.AddCoin('50.5');
  fields.ReduceCoin('20');
  fields.AddRedBag('0.5');
  fields.ReduceRedBag('0.2');
  const heard = overhearEvents(
    player,
    'GAME_COINCHANGE',
    'GAME_REDBAGCHANGE',
    'Game_DailyMission_UpdateData',
  );
  for (const amount of ['many', '', Number.NaN, Number.POSITIVE_INFINITY, null, undefined] as string[]) {
    for (const change of ['AddCoin', 'ReduceCoin', 'AddRedBag', 'ReduceRedBag'] as const)
      fields[change](amount);
  }
  fields.AddCoin(-1);
  fields.AddRedBag(-1);
  fields.ReduceRedBag(-1);
  fields.ReduceCoin(131);
  expect(heard).toEqual([]);
  expect(player.stored.currency).toMatchObject({ Coin: 130.5, RedBag: 1.3 });
  expect(player.stored.redBagChangeRecord.map(change => change.value)).toEqual([0.5, 0.2]);
});

test('the balance is rounded to cents, while its log keeps the amount as given', async () => {
  const player = await play();
  const cases = [
    { before: 0.2, credit: 0.1, after: 0.3 },
    { before: 0, credit: 0.123, after: 0.12 },
    { before: 0, credit: 0.125, after: 0.13 },
    { before: 0, credit: 0.015, after: 0.01 },
    { before: 5, credit: 0, after: 5 },
  ];
  for (const { before, credit, after } of cases) {
    player.game.GameMgr.Inst.data.currency.RedBag = before;
    player.game.GameDataMgr.Inst.AddRedBag(credit);
    expect(player.stored.currency.RedBag).toBe(after);
    expect(player.stored.redBagChangeRecord.at(-1)).toMatchObject({ type: 1, value: credit });
  }
  expect(player.stored.dailyGetRedBagCount).toBe(cases.length);
});

test('paying more than the balance leaves 0 yuan, logs the full amount and informs the backend', async () => {
  const player = await play({ save: { level: 6, currency: { RedBag: 3 } } });
  player.services.answer(SYNC_REQUEST, 'nothing');
  player.game.GameDataMgr.Inst.ReduceRedBag(5);
  await player.advance(2500);
  expect(player.stored).toMatchObject({
    currency: { RedBag: 0, RedBaged: 0 },
    redBagChangeRecord: [{ type: 0, value: 5 }],
    dailyGetRedBagCount: 0,
  });
  expect(player.services.requests(SYNC_REQUEST).at(-1)?.params).toMatchObject({ level: '6', redBag: '0' });
});

test('if a purchase costs more than the balance, only the money that was there counts as spent', async () => {
  const player = await play({ save: { currency: { RedBag: 3 } } });
  player.game.GameDataMgr.Inst.ReduceRedBag(5, EnumRedBagChangeType.cattleChangeTime);
  expect(player.stored).toMatchObject({ currency: { RedBag: 0 }, redBagSpent: 3 });
});

test('the log of the balance keeps only the last twenty changes', async () => {
  const player = await play();
  for (let yuan = 1; yuan <= 21; yuan++) player.game.GameDataMgr.Inst.AddRedBag(yuan);
  const values = player.stored.redBagChangeRecord.map(change => change.value);
  expect([values.length, values[0], values.at(-1)]).toEqual([20, 2, 21]);
});

test('the message that coins are missing appears only if the calling code asks for it', async () => {
  const player = await play({ save: { currency: { Coin: 99 } } });
  const fields = player.game.GameDataMgr.Inst;
  expect([fields.MoreThanCoin(99, true), fields.MoreThanCoin(100)]).toEqual([true, false]);
  await player.advance(300);
  expect(player.words).not.toContain('仙玉不足');
  fields.MoreThanCoin(100, true);
  await player.advance(300);
  expect(player.words).toContain('仙玉不足');
});

test('the coins in the bowl never exceed the limit of the player’s level', async () => {
  const { game } = await play();
  game.GameDataMgr.Inst.TimeCoin = 1e9;
  expect(game.GameDataMgr.Inst.TimeCoin).toBe(game.LevelMgr.Inst.config.gold_limit);
});

test('withdrawals are listed separately for each kind of extra red packet, and for level-ups', async () => {
  const player = await play();
  const { cashServerMessage } = player.game.GameMgr.Inst;
  Object.assign(cashServerMessage, { LevelFailReward: 30, LevelFailRewardState: 1 });
  for (const kind of [0, 1, 2, 3, 4, 5, 999])
    player.game.GameDataMgr.Inst.AddOtherRedBagCashRecord(kind, kind + 1);
  player.game.GameDataMgr.Inst.AddLevelUpRedBagCashRecord(7);
  const owners = ['hoodle', 'wanyuan', 'judge', 'sect', 'cattle', 'turtle', 'levelUp'] as const;
  const sums = owners.map(owner => player.stored[`${owner}CashList`].map(entry => entry.money));
  expect(sums).toEqual([[1], [2], [3], [4], [5], [6], [7]]);
  expect(cashServerMessage).toMatchObject({ LevelFailReward: 0, LevelFailRewardState: 0 });
});
