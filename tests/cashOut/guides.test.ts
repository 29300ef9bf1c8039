import { expect, test } from 'vitest';
import type { Patch } from '../../services/Players.ts';
import type { PlayerRecord } from '../../services/playerRecord.ts';
import { closeWindows } from '../lobby/steps.ts';
import { pickPacket, wallet } from '../payout/steps.ts';
import { atLobby, VIDEO_OVER_MS } from '../player/atLobby.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { DAY, HOUR } from '../player/time.ts';
import { atDraws, oldPlayer } from './steps.ts';

const GUIDE_BUTTON = 'winGuideToCash.btn_signup';
const draws = { 18: 1 };
const LOBBY_BUTTON = 'lobbyscene.btn_timeLimitGetCash';
const FIRST_OFFER = 'newCashMainOne.first_list.0.btn_cashout';
/** Fields of a player who has met the conditions for 0.3 yuan and 0.5 yuan. The backend can double the first sum. */
const READY_FOR_TWO = {
  profile: { loginDays: 5, level: 40 },
  cashOut: { draws, videos: { 1: 1, 2: 10 }, doubled: { 1: 1 } },
};
const advice = (player: HeadlessPlayer) => player.text('winGuideToCash.t_desc').replace(/\s/g, '');

/** Starts the game for a new player who can withdraw their first 0.3 yuan. */
async function newcomer(known: Patch<PlayerRecord> = {}): Promise<HeadlessPlayer> {
  const player = await play({
    save: { level: 5, currency: { RedBag: 0.7 } },
    before: ({ services, device }) =>
      services.setPlayer(device.phone.user.openid, { newcomer: { videos: 2 }, ...known }),
  });
  await player.advance(500);
  return player;
}

async function withdrawFirst(player: HeadlessPlayer): Promise<void> {
  await player.open('WinNewCashOutFirstDay');
  await player.advance(800);
  await player.tap(FIRST_OFFER, 1000);
  await closeWindows(player);
}

test.each<[string, Patch<PlayerRecord>, string]>([
  ['for signing in', {}, '视频打卡1次'],
  ['for the first regular withdrawal', { profile: { loginDays: 2 }, cashOut: { draws } }, '观看视频1次'],
])(
  'the cash-out guide asks for a video %s, and leads to the cash-out center after the video',
  async (_, fields, task) => {
    const player = await oldPlayer(fields);
    await player.open('WinGuideToCash');
    expect(advice(player)).toBe(`${task}可立即提现0.3元`);
    await player.tap(GUIDE_BUTTON, VIDEO_OVER_MS + 500);
    expect([advice(player), player.reports(6002)]).toEqual(['可立即提现0.3元', ['1']]);
    await player.tap(GUIDE_BUTTON);
    expect(player.windows).toEqual(['wincash']);
  },
);

test('after a video, the cash-out guide offers the withdrawal within ten seconds, even if the backend counts the video late', async () => {
  const player = await oldPlayer({});
  player.services.setManner({ countsLateMs: 3000 });
  await player.open('WinGuideToCash');
  await player.tap(GUIDE_BUTTON, VIDEO_OVER_MS + 10_000);
  expect(advice(player)).toBe('可立即提现0.3元');
});

test.each<[string, Patch<PlayerRecord>, number[], number?]>([
  [
    '再登录2天，等级达到40级，观看视频10次可立即提现0.5元',
    { profile: { loginDays: 3 }, cashOut: { draws } },
    [1],
  ],
  [
    '再登录3天，观看视频120次可立即提现2元',
    { profile: { loginDays: 7, level: 49 }, cashOut: { draws } },
    [1, 2, 3],
  ],
  ['提现上一次档位后，可提现', READY_FOR_TWO, []],
  // The first withdrawal leaves only 0.3 yuan for the second one.
  ['提现上一次档位，再攒0.2元可立即提现0.5元', READY_FOR_TWO, [], 0.6],
])(
  "the cash-out guide's button says what is missing for the next withdrawal: %s",
  async (toast, fields, cashlist, balance = 5) => {
    const player = await oldPlayer(fields, { save: { cashlist, currency: { RedBag: balance } } });
    await player.open('WinGuideToCash');
    await player.tap(GUIDE_BUTTON);
    expect(player.words.at(-1)).toBe(toast);
  },
);

test('after the first withdrawal, the cash-out guide says what the player must do for the next withdrawal', async () => {
  const player = await newcomer({ cashOut: { draws } });
  await withdrawFirst(player);
  expect(player.text(`${LOBBY_BUTTON}.t_amount`)).toBe('0.5元');
  await player.tap(LOBBY_BUTTON);
  expect(advice(player)).toBe('观看视频18次，再攒0.1元可立即提现0.5元');
});

test("the lobby's cash-out button shows a sum that is ready, until the new player's next draw becomes ready", async () => {
  const player = await atDraws({ level: 40, next: 2, videosSinceLast: 10, waitedMs: 12 * HOUR - 3000 });
  const sum = () => player.text(`${LOBBY_BUTTON}.t_amount`);
  const { GameDataMgr } = player.game;
  expect(sum()).toBe('0.5元');
  await player.advance(5000);
  expect(sum()).toBe('1元');
  GameDataMgr.Inst.ReduceRedBag(4.5);
  expect(sum()).toBe('0.5元');
});

test("if a withdrawal is confirmed only after a restart, the lobby's cash-out button then shows the next sum to withdraw", async () => {
  const player = await newcomer({ cashOut: { draws } });
  player.services.answer('newPlayerDrawNew.action', 'nothing', 1);
  await player.open('WinNewCashOutFirstDay');
  await player.advance(800);
  await player.tap(FIRST_OFFER);
  await player.restart();
  await player.waitFor(() => wallet(player).length > 0);
  await player.advance(500);
  expect(player.text(`${LOBBY_BUTTON}.t_amount`)).toBe('0.5元');
});

test('cash earned by a video in the cash-out guide can still be withdrawn after another payout', async () => {
  const player = await newcomer();
  await player.tap(LOBBY_BUTTON);
  expect(advice(player)).toBe('视频打卡1次可立即提现0.3元');
  await player.tap(GUIDE_BUTTON, VIDEO_OVER_MS);
  await player.tap('winGuideToCash.btn_close');
  await withdrawFirst(player);
  await player.tap(LOBBY_BUTTON);
  expect(advice(player)).toBe('可立即提现0.3元');
  await player.tap(GUIDE_BUTTON, 1000);
  await player.tap('wincash.btn_GetCash');
  await pickPacket(player);
  await player.tap('winCashLottery.btn_cash', 500);
  expect(wallet(player)).toEqual([0.3, 0.3]);
});

test('after a withdrawal, the cash-out guide shows no new sum until the backend has replied', async () => {
  const player = await newcomer({ cashOut: { draws } });
  player.services.answer('vrkGetPlayerShow2.action', 'nothing');
  await withdrawFirst(player);
  await player.tap(LOBBY_BUTTON, 3000);
  expect(player.text('winGuideToCash')).not.toContain('元');
  expect(advice(player)).toBe('网络连接失败，正在重试…');
  player.services.lift('vrkGetPlayerShow2.action');
  await player.waitFor(() => advice(player).endsWith('可立即提现0.5元'));
});

test("the cash-out guide doesn't ask for a second video while it waits until the first one is counted", async () => {
  const player = await oldPlayer({});
  await player.open('WinGuideToCash');
  player.services.answer('vrkGetPlayerShow2.action', 'nothing');
  await player.tap(GUIDE_BUTTON, 0);
  await player.waitFor(() => player.services.requests('vrkendVideo2.action').length);
  await player.advance(100);
  expect(advice(player)).toBe('正在查询提现条件…');
  player.services.lift('vrkGetPlayerShow2.action');
  await player.waitFor(() => advice(player) === '可立即提现0.3元');
});

test('the cash-out guide closes if there is nothing left to withdraw', async () => {
  const player = await oldPlayer({ cashOut: { draws } }, { save: { cashlist: [1, 2, 3, 30, 31] } });
  await player.open('WinGuideToCash');
  expect(player.windows).toEqual([]);
});

test('a withdrawal reserved on the first day can be made on the second, and the reservation is gone on the third', async () => {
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
