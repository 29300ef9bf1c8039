import { expect, test, vi } from 'vitest';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import { overhearEvents, overhearReports } from '../player/overhear.ts';
import { play } from '../player/play.ts';
import { askForVideo, watchVideo } from './steps.ts';

const START_REQUEST = 'vrkstartVideo.action';
const END_REQUEST = 'vrkendVideo2.action';
const COUNTERS_REQUEST = 'vrkGetPlayerShow2.action';

test.each([
  { outcome: 'watched', told: ['watched'], started: 1, completed: 1 },
  { outcome: 'tapped', told: ['tapped'], started: 1, completed: 1 },
  { outcome: 'skipped', told: ['skipped'], started: 1, completed: 0 },
  { outcome: 'none', told: ['failed'], started: 0, completed: 0 },
  { outcome: 'silent', told: [], started: 1, completed: 0 },
] as const)(
  'a video counts only if it was watched to the end (outcome: $outcome)',
  async ({ outcome, told, started, completed }) => {
    const player = await play({ save: { curForceVideoFuncCount: 2 } });
    const events = overhearEvents(player, 'UI_VIDEO_SUCCESS');
    player.screen.adOutcomes.rewarded = outcome;
    expect(await watchVideo(player)).toEqual(told);
    expect(player.stored).toMatchObject({
      playVideoCount: started,
      endVideoCount: completed,
      dailyPlayVideoCount: completed,
      totalPlayVideoCount: completed,
      dailyVideoCountByLimit: completed,
      curForceVideoFuncCount: completed ? 0 : 2,
    });
    expect(events).toHaveLength(completed);
    expect(player.services.requests(START_REQUEST)).toHaveLength(1);
    expect(player.services.requests(END_REQUEST)).toHaveLength(completed);
  },
);

test("in a plain browser, a request for a new video doesn't report the previous video as watched again", async () => {
  const player = await play({ host: 'browser' });
  const first = askForVideo(player);
  await player.advance(6000);
  const second = askForVideo(player);
  expect([first, second]).toEqual([['watched'], []]);
});

test("a video's reward is paid before the video is reported and counted, and an error in the reward prevents neither", async () => {
  const player = await play();
  const seen = vi.fn();
  const method = (param: unknown) => {
    const hasReported = player.run.host.requests.some(({ url }) => url.includes(END_REQUEST));
    seen(param, hasReported, player.stored.dailyPlayVideoCount);
    throw new Error('A fault of the window.');
  };
  player.game.QJCommonMgr.Inst.showVideo(301, '', null, { method, param: 'coins' });
  await player.advance(VIDEO_OVER_MS);
  expect(seen.mock.calls).toEqual([['coins', false, 0]]);
  expect(player.run.host.errors.splice(0)).toHaveLength(1);
  expect(player.services.requests(END_REQUEST)).toHaveLength(1);
  expect(player.stored.dailyPlayVideoCount).toBe(1);
});

test.each([
  [7, 0],
  [8, 1],
])(
  'from level 8, a video counts once for the five blessings, even if the player taps it twice (level %i, counted: %i)',
  async (level, counted) => {
    const player = await play({ save: { level } });
    player.screen.adOutcomes.rewarded = 'waiting';
    const told = askForVideo(player);
    await player.advance(500);
    const ad = player.screen.ads.findLast(({ kind }) => kind === 'rewarded')!;
    ad.start();
    ad.tap();
    ad.tap();
    ad.finish();
    await player.advance(500);
    expect(told).toEqual(['tapped']);
    expect(player.stored).toMatchObject({
      dailyFBDownloadPlayOtherGame: counted,
      dailyFBPlayVideoCount: counted,
      lowFiveBlessCarPartVideo: counted,
      highFiveBlessCarPartVideo: counted,
    });

    player.screen.adOutcomes.rewarded = 'watched';
    expect(await watchVideo(player)).toEqual(['watched']);
  },
);

test("at the daily limit of videos, only a message appears, except for videos that don't count toward the limit", async () => {
  const player = await play({ switches: { video_times: '1' } });
  await watchVideo(player);
  player.services.clearRequests();
  const told = askForVideo(player);
  await player.advance(300);
  expect(player.words).toContain('今日视频次数已用尽请明日再来');
  await player.advance(VIDEO_OVER_MS);
  expect(told).toEqual([]);
  expect(player.services.requests(START_REQUEST)).toEqual([]);

  expect(await watchVideo(player, { isCapped: false })).toEqual(['watched']);
  expect(player.stored).toMatchObject({ dailyPlayVideoCount: 2, dailyVideoCountByLimit: 1 });
});

test('a video pays nothing if other videos reach the daily limit while it plays', async () => {
  const player = await play({ switches: { video_times: '30' } });
  const events = overhearEvents(player, 'UI_VIDEO_SUCCESS');
  const told = askForVideo(player);
  player.game.GameDataMgr.Inst.setDailyVideoCountByLimit(30);
  await player.advance(VIDEO_OVER_MS);
  expect(told).toEqual([]);
  expect(events).toHaveLength(1);
  expect(player.services.requests(END_REQUEST)).toEqual([]);
  expect(player.stored).toMatchObject({
    endVideoCount: 1,
    dailyPlayVideoCount: 0,
    dailyVideoCountByLimit: 30,
  });
});

test.each([
  { effect: 'the video counts', order: { error: 0 }, heard: ['confirmed', 'UI_MAINRED_UPDATE'] },
  { effect: 'the video counts', order: { error: 7 }, heard: ['confirmed', 'UI_MAINRED_UPDATE'] },
  {
    effect: 'the video counts for the jackpot',
    order: { error: 301 },
    heard: ['confirmed', 'Game_AllServerAwardVideoAdd'],
  },
  { effect: 'a message says that the daily limit is reached', order: { error: 102 }, heard: [], toast: true },
  { effect: 'the video does not count', order: { reply: {} }, heard: [] },
  {
    effect: 'the game checks later whether the video was counted',
    order: 'nonsense',
    heard: ['UI_MAINRED_UPDATE'],
    logged: true,
  },
  {
    effect: 'the game checks later whether the video was counted',
    order: 'nothing',
    heard: ['UI_MAINRED_UPDATE'],
    logged: true,
  },
] as const)(
  'if the backend answers the report of a watched video with $order, $effect',
  async ({ order, heard, ...shown }) => {
    const player = await play();
    await player.advance(1000);
    player.services.answer(END_REQUEST, order);
    const events = overhearEvents(
      player,
      'Game_AllServerAwardVideoAdd',
      'UI_MAINRED_UPDATE',
      'Game_toUpdateMainWorthyMessage',
    );
    const told = await watchVideo(player, { end: { parma: 203, callBack: () => events.push('confirmed') } });
    expect(player.words.includes('今日视频次数已达上限，请明日再来哦！')).toBe('toast' in shown);
    await player.advance(2000);
    expect(told).toEqual(['watched']);
    expect(player.services.requests(END_REQUEST)[0].params.extId).toBe('203');
    // The game checks several times whether an unconfirmed video was counted, so events can repeat.
    expect([...new Set(events)]).toEqual(heard);
    expect(player.run.host.logs.some(({ text }) => text.includes('网络连接问题'))).toBe('logged' in shown);
  },
);

test.each(['nothing', 'lost'] as const)(
  'a video whose report gets the reply "%s" is counted exactly once, even if the backend\'s new counts come late',
  async order => {
    const player = await play();
    await player.advance(1000);
    const confirmed = vi.fn();
    player.services.answer(END_REQUEST, order, 1);
    player.services.answer(COUNTERS_REQUEST, 'lost', 1);
    await watchVideo(player, { end: { callBack: confirmed } });
    await player.advance(12_000);
    expect([player.services.player(player.openid).newcomer.videos, confirmed.mock.calls.length]).toEqual([
      1, 1,
    ]);
  },
);

test("a video whose report has failed is reported again, even if the game doesn't know the latest video count", async () => {
  const player = await play();
  await player.advance(1000);
  player.services.answer(COUNTERS_REQUEST, 'nothing', 1);
  await watchVideo(player);
  await player.advance(5000);
  player.services.answer(END_REQUEST, { status: 500 }, 1);
  await watchVideo(player);
  await player.advance(10_000);
  expect(player.services.player(player.openid).newcomer.videos).toBe(2);
  player.services.clearRequests();
  player.services.answer(END_REQUEST, { status: 500 });
  await watchVideo(player);
  await player.advance(10_000);
  expect(player.services.requests(END_REQUEST)).toHaveLength(2);
});

test("videos for the jackpot are reported to the jackpot's own service, not to the backend", async () => {
  const player = await play();
  await player.advance(1000);
  player.services.clearRequests();
  player.services.answer(END_REQUEST, { reply: { error: 0, RegisterUserSplitVideoCount: 4 } });
  player.services.answer(COUNTERS_REQUEST, {
    reply: { error: 0, RegisterUserVideoCount: 9, LevelFailReward: 0.15 },
  });
  const updates = [
    'Game_toUpdateMainWorthyMessage',
    'UI_NEWCASHOUT_UPDATE',
    'UI_NEWCASHOUTENTER',
    'UI_MAINRED_UPDATE',
  ] as const;
  const events = overhearEvents(player, ...updates);
  const reports = overhearReports(player, 4202);
  await watchVideo(player, { base: player.game.platform.URL_AllServerActive });

  const [start, end, counters] = [START_REQUEST, END_REQUEST, COUNTERS_REQUEST].map(
    action => player.services.requests(action)[0],
  );
  expect([start.service, end.service, counters.service]).toEqual(['campaign', 'campaign', 'game']);
  expect(end.params).not.toHaveProperty('extId');
  expect(player.game.GameMgr.Inst.cashServerMessage).toMatchObject({
    RegisterUserSplitVideoCount: 4,
    LevelFailReward: 0.15,
  });
  expect(events).toEqual(updates);
  expect(reports()).toEqual(['4202 9']);
});

test('the backend accepts the signed report of a video, and counts the video toward the first withdrawal', async () => {
  const player = await play();
  await watchVideo(player);
  await watchVideo(player);
  expect(player.game.GameMgr.Inst.cashServerMessage.RegisterUserVideoCount).toBe(2);
});

test('the statistics get a report for every second video, and an extra one for the tenth and the twentieth of a day', async () => {
  const player = await play({ save: { endVideoCount: 4 } });
  const reports = overhearReports(player, 98, 999_333, 999_334);
  for (const today of [9, 10, 19]) {
    player.game.GameDataMgr.Inst.setDailyPlayVideoCount(today);
    await watchVideo(player);
  }
  expect(reports()).toEqual(['98 5', '999333', '98 7', '999334']);
});
