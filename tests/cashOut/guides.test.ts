import { expect, test } from 'vitest';
import type { Patch } from '../../services/Players.ts';
import type { PlayerRecord } from '../../services/playerRecord.ts';
import { atLobby, VIDEO_OVER_MS } from '../player/atLobby.ts';
import type { HeadlessPlayer } from '../player/play.ts';
import { DAY } from '../player/time.ts';
import { oldPlayer } from './steps.ts';

const BUTTON = 'winGuideToCash.btn_signup';
const draws = { 18: 1 };
const advice = (player: HeadlessPlayer) => player.text('winGuideToCash.t_desc').replace(/\s/g, '');

test.each<[Patch<PlayerRecord>, string]>([
  [{}, '视频打卡1次'],
  [{ profile: { loginDays: 2 }, cashOut: { draws } }, '观看视频1次'],
])('with %j the guide asks for "%s", and after it leads to the center', async (fields, task) => {
  const player = await oldPlayer(fields);
  await player.open('WinGuideToCash');
  expect(advice(player)).toBe(`${task}可立即提现0.3元`);
  await player.tap(BUTTON, VIDEO_OVER_MS + 500);
  expect([advice(player), player.reports(6002)]).toEqual(['可立即提现0.3元', ['1']]);
  await player.tap(BUTTON);
  expect(player.windows).toEqual(['wincash']);
});

test.each<[Patch<PlayerRecord>, number[], string]>([
  [{ profile: { loginDays: 3 }, cashOut: { draws } }, [1], '再登录2天可立即提现0.5元'],
  [{ profile: { loginDays: 7 }, cashOut: { draws } }, [1, 2], '等级达到49级可立即提现1元'],
  [
    { profile: { loginDays: 2 }, cashOut: { draws, videos: { 1: 1 }, doubled: { 1: 1 } } },
    [],
    '提现上一次档位后，可提现',
  ],
])('with %j after the tiers %j its button toasts "%s"', async (fields, cashlist, toast) => {
  const player = await oldPlayer(fields, { save: { cashlist } });
  await player.open('WinGuideToCash');
  await player.tap(BUTTON);
  expect(player.words.at(-1)).toBe(toast);
});

test('with nothing left to guide toward it closes', async () => {
  const player = await oldPlayer({ cashOut: { draws } }, { save: { cashlist: [1, 2, 3, 30, 31] } });
  await player.open('WinGuideToCash');
  expect(player.windows).toEqual([]);
});

test('a reservation of the first day is due on the second, and gone on the third', async () => {
  const { player } = await atLobby();
  const button = 'winCashReserve.btn_cashReserve';
  const seen: unknown[] = [];
  for (const awayMs of [0, 0, DAY, DAY]) {
    if (awayMs) await player.restart({ awayMs });
    await player.open('WinCashReserve');
    seen.push(player.text(button));
    await player.tap(button);
    seen.push(...player.windows);
  }
  expect(seen).toEqual(['立即预约', '已预约', '去提现', 'wincash', '立即预约']);
});
