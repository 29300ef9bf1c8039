import { expect, test } from 'vitest';
import { Sign, SignExtra } from '../../resources/tables/sources/missions.ts';
import { atLobby, VIDEO_OVER_MS } from '../player/atLobby.ts';
import { sleepOverNight } from '../player/steps.ts';

const COINS = 1;

test('seven daily sign-ins pay the rewards in the table, and the eighth starts over', async () => {
  const { player, coinsGained } = await atLobby();
  const gains: (number | string)[] = [];
  for (let day = 1; day <= 8; day++) {
    const before = coinsGained();
    await player.open('WinSign');
    await player.advance(2500);
    expect(player.page(`winSign.list_sign.${(day - 1) % 7}`, 'state')).toBe(1);
    await player.tap(player.sees('winSign.btn_normalGet') ? 'winSign.btn_normalGet' : 'winSign.btn_videoGet');
    const [dialog] = player.windows;
    gains.push(dialog === 'winGetCoin' ? coinsGained() - before : 'packet');
    await player.tap(`${dialog}.btn_sure`);
    await sleepOverNight(player);
  }
  const week = Sign.rows.map(({ type, num }) => (type === COINS ? num + SignExtra.rows[0].extra : 'packet'));
  expect(gains).toEqual([...week, week[0]]);
  expect([player.screen.ads.filter(ad => ad.kind === 'rewarded'), player.reports(1702).length]).toEqual([
    [],
    2,
  ]);
});

test('a player who watches a video at the daily sign-in gets three times the coins, but only once', async () => {
  const { player, coinsGained } = await atLobby();
  await player.open('WinSign');
  expect([player.canTap('winSign.btn_normalGet'), player.canTap('winSign.btn_close')]).toEqual([
    false,
    false,
  ]);
  await player.advance(2000);
  await player.doubleTap('winSign.btn_videoGet');
  await player.tap('winSign.btn_normalGet', VIDEO_OVER_MS);
  expect([coinsGained(), player.stored.newSignData]).toEqual([
    3 * (Sign.rows[0].num + SignExtra.rows[0].extra),
    { signDay: 2, isSign: true },
  ]);

  await player.tap('winGetCoin.btn_sure');
  await player.open('WinSign');
  await player.advance(2500);
  const seen = ['btn_videoGet', 'btn_normalGet', 'btn_Sure'].filter(name => player.sees(`winSign.${name}`));
  expect([seen, player.page('winSign.list_sign.0', 'state')]).toEqual([['btn_Sure'], 2]);
  await sleepOverNight(player);
  expect([player.sees('winSign.btn_Sure'), player.page('winSign.list_sign.1', 'state')]).toEqual([false, 1]);
});

test('the cards of past sign-ins name no sum, because the sums rise with the level', async () => {
  const { player } = await atLobby({ save: { level: 30, newSignData: { signDay: 8, isSign: true } } });
  await player.open('WinSign');
  const cards = [0, 1, 2, 3, 4, 5, 6].map(index => player.text(`winSign.list_sign.${index}`));
  expect(cards.filter(words => !words.includes('已领取') || /\d\d/.test(words))).toEqual([]);
});

test('a sign-in pays only once, even if a new design of the window still showed its buttons afterwards', async () => {
  const { player, coinsGained } = await atLobby();
  await player.open('WinSign');
  await player.advance(2500);
  await player.tap('winSign.btn_normalGet');
  const before = coinsGained();
  await player.tap('winGetCoin.btn_sure');
  for (const button of ['btn_normalGet', 'btn_videoGet']) {
    await player.open('WinSign');
    player.find(`winSign.${button}`).displayObject.emit('tap');
    await player.advance(VIDEO_OVER_MS);
  }
  expect([coinsGained(), player.stored.newSignData.signDay]).toEqual([before, 2]);
});

test('playing time earns four red packets in a fixed order, and again on the next day', async () => {
  const { player } = await atLobby();
  const online = player.game.OnlineMgr.Inst;
  const take = async (button: string) => {
    await player.tap('winSign.btn_get');
    const shown = Number.parseFloat(player.text('winOnlineRedBag.popComp'));
    await player.doubleTap(`winOnlineRedBag.${button}`, VIDEO_OVER_MS);
    const paid = Number.parseFloat(player.text('winHasGetRedBag.t_number'));
    await player.tap('winHasGetRedBag.btn_sure');
    return paid / shown;
  };
  online.setOnlineTime(90_000);
  await player.open('WinSign');
  expect(player.find<never>('winSign.prog_onlineTime')).toHaveProperty('value', expect.closeTo(3150));
  expect(await take('btn_doubleGet')).toBe(2);
  expect(player.text('winSign.btn_get')).toMatch(/^还需 00:00:2\d$/);
  await player.tap('winSign.btn_get');
  expect(player.words).toContain('还不够时间，请稍后再领');

  online.setOnlineTime(600_000);
  for (let step = 1; step <= 3; step++) expect(await take('btn_singleGet')).toBe(1);
  expect([player.sees('winSign.btn_get'), player.page('winSign.prog_onlineTime', 'state')]).toEqual([
    false,
    4,
  ]);
  expect(player.stored.dailyGetRedBagCount).toBe(4);

  await sleepOverNight(player);
  expect([player.sees('winSign.btn_get'), player.page('winSign.prog_onlineTime', 'state')]).toEqual([
    true,
    0,
  ]);
});

test("after midnight, a player who takes yesterday's red packet for playing time can still earn today's red packets", async () => {
  const { player } = await atLobby({ save: { onlineData: { time: 90_000, task: {} } } });
  await player.open('WinSign');
  await player.tap('winSign.btn_get');
  await sleepOverNight(player);
  await player.tap('winOnlineRedBag.btn_singleGet');
  expect([player.windows.at(-1), player.stored.onlineData.task]).toEqual(['winHasGetRedBag', {}]);
});

test("a sign-in or a salary that was offered yesterday and is taken today doesn't use up today's", async () => {
  const { player } = await atLobby({ save: { level: 11, sect_belong: 1 } });
  await player.open('WinGetSectSalaryMuch');
  await player.open('WinSign');
  await sleepOverNight(player);
  await player.tap('winSign.btn_normalGet');
  await player.tap('winGetCoin.btn_sure');
  await player.tap('winGetSectSalaryMuch.btn_get');
  expect(player.windows).toEqual(['winGetCoin']);
  expect(player.stored).toMatchObject({
    newSignData: { signDay: 2, isSign: false },
    sect_isGetDailySalary: false,
  });
});

test('if a sign-in video starts only after the player has already signed in, the video pays nothing', async () => {
  const { player, coinsGained } = await atLobby();
  const open = async () => {
    await player.open('WinSign');
    await player.advance(2500);
  };
  player.screen.adOutcomes.rewarded = 'waiting';
  await open();
  await player.tap('winSign.btn_videoGet');
  await player.tap('winSign.btn_close', 61_000);
  await open();
  await player.tap('winSign.btn_normalGet');
  await player.tap('winGetCoin.btn_sure');
  const [before] = [coinsGained()];
  await open();
  const video = player.screen.ads.find(({ kind }) => kind === 'rewarded')!;
  video.start();
  video.finish();
  await player.advance(100);
  expect([coinsGained() - before, player.stored.newSignData.signDay]).toEqual([0, 2]);
  expect(player.words).toContain('该奖励已领取，无法再次领取');
});

test('a sign-in video that ends after midnight counts for its own day, and the player can still sign in for the new day', async () => {
  const { player } = await atLobby();
  player.screen.adOutcomes.rewarded = 'waiting';
  await player.open('WinSign');
  await player.tap('winSign.btn_videoGet', 2500);
  await sleepOverNight(player);
  await player.tap('winSign.btn_close');
  await player.open('WinSign');
  const video = player.screen.ads.find(({ kind }) => kind === 'rewarded')!;
  video.start();
  video.finish();
  await player.advance(100);
  expect(player.stored.newSignData).toEqual({ signDay: 2, isSign: false });
});
