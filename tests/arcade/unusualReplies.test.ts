// The cash games must work with every correct backend, even if it formats its replies differently or sends them late.
import { expect, test } from 'vitest';
import { holdUp, OPENED_MS, wallet } from '../payout/steps.ts';
import { atLobby, VIDEO_OVER_MS } from '../player/atLobby.ts';
import type { HeadlessPlayer } from '../player/play.ts';
import { MINUTE } from '../player/time.ts';
import { countLate, reword } from '../player/wording.ts';
import { smallest, stack } from '../turtle/steps.ts';
import { atGame, BEGIN, CASH_GAMES, MORE, SCENES, STATES, TRIES } from './steps.ts';

const GAMES_ON_HOSTS = [
  ['cattle', 'android'],
  ['pinball', 'ios'],
  ['turtle', 'messenger'],
] as const;
const FIELD = 'CattleGame.clickMask';
const OX_PACKET = 'winGetExtraRedBag';
const WITHOUT_BLESSINGS = { switches: { active: '0' } };
const GAME_LASTS_MS = 12_000;

const IS_PLAYED = {
  cattle: (player: HeadlessPlayer) => player.stored.CattleAllCount > 0,
  pinball: (player: HeadlessPlayer) => player.stored.HoodleAllCount > 0,
  turtle: (player: HeadlessPlayer) => player.reports(5808).length > 0,
};

test.each((['cattle', 'turtle'] as const).flatMap(game => [200, 500].map(status => [game, status] as const)))(
  'in the %s game, the player gets the cash and can play on, even if the backend replies with an empty HTTP %i',
  async (game, status) => {
    const { player, onBackend } = await atGame(game, { cashCattle: 9, outcome: 1 });
    const isReport = (query: URLSearchParams) => query.get('type') === '2' || query.get('isSix') === '1';
    reword(player, STATES[game], (reply, query) => (isReport(query) ? status : reply));
    await BEGIN[game](player);
    if (game === 'turtle') {
      player.services.setPlayer(player.openid, { arcade: { turtle: { sixFloorsCents: 50 } } });
      await stack(player, smallest);
      expect(player.windows).toEqual(['winGetRedBagCashByTurtle']);
    } else {
      await player.advance(1000);
      await player.tap(FIELD);
      await player.waitFor(OX_PACKET);
      await player.advance(300);
      await player.tap(OX_PACKET, OPENED_MS);
      expect(wallet(player)).toEqual([1]);
    }
    while (player.windows.length) player.closeWindows();
    await player.advance(3000);
    await BEGIN[game](player);
    await player.advance(1000);
    expect(onBackend().tries).toBe(3);
  },
);

test('in the cattle game, the player can throw again even if the backend never confirms that an ox with cash was caught', async () => {
  const { player, onBackend } = await atGame('cattle', { cashCattle: 9, outcome: 1 });
  await BEGIN.cattle(player);
  await player.advance(1000);
  const { run } = player;
  const { handle } = run.world.services;
  run.world.services.handle = request => (request.url.includes('type=2') ? undefined : handle(request));
  await player.tap(FIELD);
  await player.waitFor(OX_PACKET);
  player.closeWindows();
  await player.advance(3000);
  await player.tap(FIELD, 3000);
  expect(onBackend().tries).toBe(3);
});

const USUAL_REPLY = { leftCount: 3, topVideoCountLimit: 66, topCashTag: 0, topValue: 50, ExchangeTimes: 3 };

test.each(CASH_GAMES)(
  'the %s game shows the number of tries even from replies with an error code, and can be played when the errors stop',
  async game => {
    const { player } = await atLobby({ ...WITHOUT_BLESSINGS, save: { level: 12 } });
    player.services.answer(STATES[game], { reply: { ...USUAL_REPLY, error: 9 } });
    await player.open(SCENES[game]);
    await player.advance(3000);
    expect(player.text(TRIES[game])).toBe('3次');
    await player.tap(MORE[game], 1000);
    await player.tap(`${player.windows[0]}.btn_close`);
    player.services.lift();
    await player.advance(MINUTE);
    expect(player.text(TRIES[game])).toBe('5次');
    await BEGIN[game](player);
    await player.advance(GAME_LASTS_MS);
    expect(IS_PLAYED[game](player)).toBe(true);
  },
);

test.each(CASH_GAMES)(
  'the %s game keeps showing the tries left and the videos watched if a later reply lacks these fields',
  async game => {
    const { player } = await atGame(game, { tries: 3, videos: 66 });
    await player.open('LobbyScene');
    player.services.answer(STATES[game], { reply: { error: 0 } });
    await player.open(SCENES[game]);
    await player.advance(MINUTE);
    expect([player.text(TRIES[game]), player.words.includes('66/66')]).toEqual(['3次', true]);
  },
);

test.each(
  GAMES_ON_HOSTS.flatMap(([game, host]) => [[game, host, 3000, 2] as const, [game, host, 6000, 3] as const]),
)('the %s game on %s can be played even if every reply takes %i ms', async (game, host, delay, mostTaps) => {
  const { player } = await atLobby({ ...WITHOUT_BLESSINGS, host, save: { level: 12 } });
  player.services.answer(STATES[game], { delay });
  await player.open(SCENES[game]);
  await player.waitFor(() => player.text(TRIES[game]) === '5次', MINUTE);
  await player.advance(20_000);
  for (let tap = 0; tap < mostTaps && !IS_PLAYED[game](player); tap++) {
    await BEGIN[game](player);
    await player.advance(GAME_LASTS_MS);
  }
  const { tries } = player.services.player(player.openid).arcade[game];
  expect([IS_PLAYED[game](player), tries]).toEqual([true, 4]);
});

test.each(['pinball', 'turtle'] as const)(
  "in the %s game, a try that the backend accepted too late isn't lost: the next tap plays it",
  async game => {
    const { player, onBackend } = await atGame(game, { tries: 2 });
    holdUp(player, STATES[game], 3000);
    for (let tap = 0; tap < 2; tap++) {
      await BEGIN[game](player);
      await player.advance(GAME_LASTS_MS);
    }
    expect([IS_PLAYED[game](player), onBackend().tries]).toEqual([true, 1]);
  },
);

const asText = (value: unknown) => (typeof value === 'number' ? String(value) : value);

test.each(CASH_GAMES)(
  'in the %s game, a video earns an extra try, even if the backend sends all numbers as text',
  async game => {
    const { player, onBackend } = await atGame(game, { tries: 0 });
    reword(player, STATES[game], reply =>
      Object.fromEntries(Object.entries(reply).map(([name, value]) => [name, asText(value)])),
    );
    countLate(player, 'vrkendVideo2.action');
    await player.tap(MORE[game]);
    await player.tap(`${player.windows[0]}.btn_VideoGet`, VIDEO_OVER_MS);
    await player.tap(`${player.windows[0]}.btn_sure`, 10_000);
    expect(player.text(TRIES[game])).toBe('1次');
    await BEGIN[game](player);
    await player.advance(GAME_LASTS_MS);
    expect([IS_PLAYED[game](player), onBackend().tries]).toEqual([true, 0]);
  },
);

test.each(GAMES_ON_HOSTS)(
  'in the %s game on %s, a try earned by a video can be played before the backend counts it',
  async (game, host) => {
    const { player, onBackend } = await atGame(game, { tries: 0 }, { host });
    let isLate = true;
    reword(player, STATES[game], reply => (isLate ? { ...reply, leftCount: 0, topVideoCount: 0 } : reply));
    await player.tap(MORE[game]);
    await player.tap(`${player.windows[0]}.btn_VideoGet`, VIDEO_OVER_MS);
    await player.tap(`${player.windows[0]}.btn_sure`, 100);
    await BEGIN[game](player);
    isLate = false;
    await player.advance(GAME_LASTS_MS);
    expect([IS_PLAYED[game](player), onBackend().tries]).toEqual([true, 0]);
  },
);

test.each(['pinball', 'turtle'] as const)(
  'the %s game starts even if the reply that accepts the try has no error field',
  async game => {
    const { player, onBackend } = await atGame(game, { tries: 2 });
    reword(player, STATES[game], (reply, query) => (query.get('type') === '1' ? {} : reply));
    await BEGIN[game](player);
    await player.advance(GAME_LASTS_MS);
    expect([IS_PLAYED[game](player), onBackend().tries]).toEqual([true, 1]);
  },
);

test('the player pays nothing for a turtle game try if the purchase request never reached the backend', async () => {
  const { player, onBackend } = await atGame('turtle', { tries: 0 }, { save: { currency: { RedBag: 5 } } });
  const buy = (thenMs: number) => player.tap('winTurtleToGetCount.btn_dealCount', thenMs);
  let isLate = true;
  reword(player, STATES.turtle, reply => (isLate ? { ...reply, ExchangeTimes: 3 } : reply));
  await player.tap(MORE.turtle);
  await buy(1000);
  player.closeWindows();
  await player.tap(MORE.turtle);
  player.services.answer(STATES.turtle, 'nothing', 1);
  await buy(100);
  isLate = false;
  await player.advance(MINUTE);
  expect([onBackend().tries, player.stored.currency.RedBag]).toEqual([1, 4]);
});

test('if the backend grants no cash for a pinball shot, the ball lands in a slot for coins, even if the first reply is lost', async () => {
  const { player } = await atGame('pinball');
  player.services.answer(STATES.pinball, 'lost', 1);
  player.services.answer(STATES.pinball, { reply: { ...USUAL_REPLY, error: 0, index: 0, value: 0 } });
  await BEGIN.pinball(player);
  await player.waitFor(() => IS_PLAYED.pinball(player));
  await player.advance(1000);
  expect(player.windows).toEqual(['winGetCoin']);
});
