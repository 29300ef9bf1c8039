// What a game has earned is the player's, whatever is lost between the backend and him.
import { expect, test } from 'vitest';
import type { Order } from '../../services/control/Control.ts';
import { ExtraRedType } from '../../src/game/def/ExtraRedType.ts';
import { closeWindows } from '../lobby/steps.ts';
import { OPENED_MS, pickPacket, wallet } from '../payout/steps.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { sleepOverNight } from '../player/steps.ts';
import { DAY } from '../player/time.ts';
import { drop, START, smallest, stack } from '../turtle/steps.ts';
import { atGame, BEGIN, launches, MORE, SCENES, STATES } from './steps.ts';

const FIELD = 'CattleGame.clickMask';
const WITHOUT_BLESSINGS = { switches: { active: '0' } };
const GAME_LASTS_MS = 8000;

const IS_PLAYED = {
  pinball: (player: HeadlessPlayer) => player.stored.HoodleAllCount === 1,
  turtle: (player: HeadlessPlayer) => player.sees('TurtleScene.t_countdown'),
};

async function restartInGame(player: HeadlessPlayer, game: keyof typeof SCENES, awayMs = 0): Promise<void> {
  await player.restart({ ...WITHOUT_BLESSINGS, awayMs });
  await player.open(SCENES[game]);
  await player.advance(3000);
}

const REPLY_LOSSES: [string, Order, boolean][] = [
  ['answered late', { delay: 3000 }, false],
  ['never answered', 'lost', false],
  ['cut off by the end of the app', { delay: 3000 }, true],
];
const CASES = (['pinball', 'turtle'] as const).flatMap(game =>
  REPLY_LOSSES.map(loss => [game, ...loss] as const),
);

test.each(CASES)('a try of the %s that is %s is played, and costs one', async (game, _, order, ends) => {
  const { player, onBackend } = await atGame(game, { tries: 2 });
  player.services.answer(STATES[game], order, 1);
  await BEGIN[game](player);
  if (ends) {
    await restartInGame(player, game);
    await BEGIN[game](player);
  }
  await player.advance(GAME_LASTS_MS);
  expect([IS_PLAYED[game](player), onBackend().tries]).toEqual([true, 1]);
});

test.each(['pinball', 'turtle'] as const)(
  'a try of the %s that the backend never heard of is taken by the next tap',
  async game => {
    const { player, onBackend } = await atGame(game, { tries: 2 });
    player.services.answer(STATES[game], 'nothing', 2);
    await BEGIN[game](player);
    await player.advance(4500);
    await BEGIN[game](player);
    await player.advance(GAME_LASTS_MS);
    expect([IS_PLAYED[game](player), onBackend().tries]).toEqual([true, 1]);
  },
);

test.each(['pinball', 'turtle'] as const)(
  'a try of the %s that was cut off is played beside the one that a video brings',
  async game => {
    const { player, onBackend } = await atGame(game, { tries: 1 });
    player.services.answer(STATES[game], 'lost', 1);
    await BEGIN[game](player);
    await restartInGame(player, game);
    await player.tap(MORE[game]);
    await player.tap(`${player.windows[0]}.btn_VideoGet`, VIDEO_OVER_MS);
    await player.tap(`${player.windows[0]}.btn_sure`);
    await BEGIN[game](player);
    await player.advance(GAME_LASTS_MS);
    expect([IS_PLAYED[game](player), onBackend().tries]).toEqual([true, 1]);
  },
);

test('a try that is bought before the backend could tell of the last one does not hide it', async () => {
  const { player, onBackend } = await atGame('turtle', { tries: 2 }, { save: { currency: { RedBag: 2 } } });
  player.services.answer(STATES.turtle, 'lost');
  await player.tap(START, 4500);
  player.services.lift();
  await player.tap(MORE.turtle);
  await player.tap(`${player.windows[0]}.btn_dealCount`, 1000);
  await player.tap(`${player.windows[0]}.btn_sure`);
  await player.tap(START, 1000);
  expect([player.sees('TurtleScene.t_countdown'), onBackend().tries]).toEqual([true, 2]);
});

test.each<[string, string[]]>([
  ['is taken before the backend could tell of that video', ['video', 'try']],
  ['was taken before it, and not heard of', ['try', 'video']],
])('a try beside that of a video is played when it %s', async (_, deeds) => {
  const { player, onBackend } = await atGame('turtle', { tries: 2 });
  player.services.answer(STATES.turtle, 'lost');
  for (const deed of deeds) {
    if (deed === 'try') await player.tap(START, 4500);
    else {
      await player.tap(MORE.turtle);
      await player.tap(`${player.windows[0]}.btn_VideoGet`, VIDEO_OVER_MS + 2000);
      await player.tap(`${player.windows[0]}.btn_sure`);
    }
  }
  player.services.lift();
  await player.tap(START, 1000);
  expect([player.sees('TurtleScene.t_countdown'), onBackend().tries]).toEqual([true, 2]);
});

test('a hidden try is begun once, however often he asks while it is looked for', async () => {
  const { player, onBackend } = await atGame('pinball', { tries: 0 });
  player.services.setPlayer(player.openid, { arcade: { pinball: { tries: 2 } } });
  player.services.answer(STATES.pinball, { delay: 1500 }, 2);
  for (let pull = 0; pull < 2; pull++) await BEGIN.pinball(player);
  await player.advance(GAME_LASTS_MS);
  expect([launches(player), IS_PLAYED.pinball(player), onBackend().tries]).toEqual([1, true, 1]);
});

test('a throw that the end of the app cuts off is paid at the next entry, once', async () => {
  const { player } = await atGame('cattle');
  const assets = () => player.stored.currency.Coin + player.stored.currency.RedBag;
  await player.tap(FIELD, 1000);
  const before = assets();
  await restartInGame(player, 'cattle');
  await player.advance(500);
  expect(player.windows).toHaveLength(1);
  player.closeWindows();
  const after = assets();
  expect(after).toBeGreaterThan(before);
  await restartInGame(player, 'cattle');
  expect([player.windows, assets()]).toEqual([[], after]);
});

/** In each, a reply is lost on the way to the cash of an ox, and he who looks in again finds it. */
test.each<[string, (player: HeadlessPlayer) => Promise<void>]>([
  ['the app ends', async () => {}],
  [
    'the draw is lost',
    async player => {
      player.services.answer('cattleDraw.action', 'nothing', 1);
      await player.tap('winGetExtraRedBag', OPENED_MS);
    },
  ],
  [
    'the reply to the draw is lost',
    async player => {
      player.services.answer('cattleDraw.action', 'lost', 1);
      await player.tap('winGetExtraRedBag', OPENED_MS);
    },
  ],
])('the yuan of a cash ox is paid once when %s, though its catch was not heard of', async (_, lose) => {
  const { player } = await atGame('cattle', { cashCattle: 9, outcome: 1 });
  await player.tap(FIELD, 1000);
  player.services.answer('cattle.action', 'nothing', 1);
  await player.tap(FIELD);
  await player.waitFor('winGetExtraRedBag');
  await player.advance(300);
  await lose(player);
  await restartInGame(player, 'cattle');
  await player.tap('winGetExtraRedBag', OPENED_MS);
  await closeWindows(player);
  await restartInGame(player, 'cattle');
  expect([wallet(player), player.stored.cattleCashList.length, player.windows]).toEqual([[1], 1, []]);
});

test.each([
  ['the throw is never heard of', 'nothing', 1],
  ['the answer to its throw is lost', 'lost', 1],
  ['the answers to throw and catch are lost', 'lost', 2],
  ['the throw is answered, but was not taken', 'empty', 1],
] as const)('a cash ox pays, and costs one try, when %s', async (_, order, times) => {
  const { player, onBackend } = await atGame('cattle', {
    cashCattle: 9,
    outcome: 1,
    // The outcome of a throw at another ox is not told.
    isUnderWay: true,
  });
  player.services.answer('cattle.action', order, times);
  await player.tap(FIELD, 1000);
  await player.tap(FIELD);
  await player.waitFor('winGetExtraRedBag');
  await player.advance(300);
  await player.tap('winGetExtraRedBag', OPENED_MS);
  expect([wallet(player), onBackend().tries]).toEqual([[1], 4]);
});

test('a cash ox that was just caught when the app ends pays its yuan alone', async () => {
  const { player } = await atGame('cattle', { cashCattle: 9, outcome: 1 });
  await player.tap(FIELD, 1000);
  await player.tap(FIELD, 3000);
  expect([player.stored.cashPrizes.length, player.windows]).toEqual([1, []]);
  await restartInGame(player, 'cattle');
  expect(player.windows).toEqual(['winGetExtraRedBag']);
});

test('the yuan of an ox whose catch was heard unanswered costs no try of the next day', async () => {
  const { player, onBackend } = await atGame('cattle', { cashCattle: 9, outcome: 1 });
  await player.tap(FIELD, 1000);
  player.services.answer('cattle.action', 'lost');
  await player.tap(FIELD);
  await player.waitFor('winGetExtraRedBag');
  player.services.lift();
  await restartInGame(player, 'cattle', DAY);
  await player.tap('winGetExtraRedBag', OPENED_MS);
  expect([wallet(player), onBackend().tries]).toEqual([[1], 5]);
});

test.each([
  ['once', 1, [1]],
  ['until it gives up', 9, []],
])('a cash ox whose catch the backend refuses %s is listed only if it is paid', async (_, times, paid) => {
  const { player } = await atGame('cattle', { cashCattle: 9, outcome: 1, hasDrawnPrize: true });
  await player.tap(FIELD, 1000);
  player.services.answer('cattle.action', { error: 1 }, times);
  await player.tap(FIELD);
  await player.waitFor('winGetExtraRedBag');
  await player.advance(300);
  player.services.answer('cattleDraw.action', 'lost', 1);
  for (let visit = 0; visit < 2; visit++) {
    await player.tap('winGetExtraRedBag', OPENED_MS);
    player.services.lift();
    await restartInGame(player, 'cattle');
  }
  expect([wallet(player), player.stored.cattleCashList.map(({ money }) => money)]).toEqual([paid, paid]);
});

test('a catch that an older record holds as untold is told at the start', async () => {
  const untold = { kind: ExtraRedType.Cattle, yuan: 1, pull: 1 };
  const player = await play({ save: { level: 12, cashPrizes: [untold] } });
  await player.advance(1000);
  const [told] = player.services.requests('cattle.action');
  expect(told.params).toMatchObject({ type: '2', isClick: '1' });
});

const ANOTHER_HERD = { isHerdOld: false, cashCattle: 0, outcome: 0 };

test.each([
  ['was heard unanswered', 'lost', ANOTHER_HERD, 5],
  ['was not heard of', 'nothing', {}, 4],
] as const)('the yuan of an ox whose throw %s is paid on the next day', async (_, order, herd, triesLeft) => {
  const { player, onBackend } = await atGame('cattle', { cashCattle: 9, outcome: 1, isUnderWay: true });
  player.services.answer('cattle.action', order, 1);
  await player.tap(FIELD, 1000);
  player.services.answer('cattle.action', 'nothing');
  await player.tap(FIELD);
  await player.waitFor('winGetExtraRedBag');
  player.services.lift();
  player.services.setPlayer(player.openid, { arcade: { cattle: herd } });
  await restartInGame(player, 'cattle', DAY);
  await player.tap('winGetExtraRedBag', OPENED_MS);
  expect([wallet(player), onBackend().tries]).toEqual([[1], triesLeft]);
});

test.each(['pinball', 'turtle'] as const)(
  'a try of the %s that was taken unheard is played on the next day, though purchases count anew',
  async game => {
    const { player, onBackend } = await atGame(game, { tries: 8, exchanges: 1 });
    player.services.answer(STATES[game], 'lost', 1);
    await BEGIN[game](player);
    await restartInGame(player, game, DAY);
    await BEGIN[game](player);
    await player.advance(GAME_LASTS_MS);
    expect([IS_PLAYED[game](player), onBackend().tries]).toEqual([true, 7]);
  },
);

test('the cash of a shot that was taken unheard is won on the next day', async () => {
  const { player, onBackend } = await atGame('pinball');
  player.services.answer(STATES.pinball, 'lost', 1);
  await BEGIN.pinball(player);
  const cash = { slot: 5, wonCents: 30, prizes: [30], hasWonToday: true };
  player.services.setPlayer(player.openid, { arcade: { pinball: cash } });
  await restartInGame(player, 'pinball', DAY);
  await BEGIN.pinball(player);
  await player.advance(GAME_LASTS_MS);
  expect([player.windows, onBackend().tries]).toEqual([['winGetRedBagCashByHoodle'], 5]);
});

test.each(['pinball', 'turtle'] as const)(
  'a try of the %s that is taken unheard right after midnight is played',
  async game => {
    const { player, onBackend } = await atGame(game, { tries: 2 });
    player.services.answer(STATES[game], 'nothing');
    await sleepOverNight(player);
    player.services.lift();
    player.services.answer(STATES[game], 'lost', 1);
    for (let taps = 0; taps < 2 && !IS_PLAYED[game](player); taps++) {
      await BEGIN[game](player);
      await player.advance(GAME_LASTS_MS);
    }
    expect([IS_PLAYED[game](player), onBackend().tries]).toEqual([true, 4]);
  },
);

test.each([
  ['he throws again', false],
  ['the scene was left while he pulled, and the throw was not heard of either', true],
])('the catch of a cash ox that was not heard of is told before %s', async (_, leaves) => {
  const { player, onBackend } = await atGame('cattle', { cashCattle: 9, outcome: 1 });
  if (leaves) player.services.answer('cattle.action', 'nothing', 1);
  await player.tap(FIELD, 1000);
  player.services.answer('cattle.action', 'nothing', 1);
  await player.tap(FIELD);
  if (leaves) await player.open('LobbyScene');
  await player.waitFor('winGetExtraRedBag');
  if (!leaves) {
    player.closeWindows();
    await player.advance(3000);
    player.services.answer('cattle.action', { delay: 1000 }, 2);
    for (let tap = 0; tap < 2; tap++) await player.tap(FIELD, 500);
    await player.advance(GAME_LASTS_MS);
    player.closeWindows();
    expect(onBackend().tries).toBe(3);
  }
  await restartInGame(player, 'cattle');
  await player.tap('winGetExtraRedBag', OPENED_MS);
  expect(wallet(player)).toEqual([1]);
});

test.each([
  ['cash', 50, ['winGetRedBagCashByTurtle']],
  ['none', 0, [expect.stringMatching(/^winGet(RedBag|CoinDoubleCommon)$/)]],
])(
  'six floors whose report was cut off by the end of the app are paid at the next entry, with %s',
  async (_, sixFloorsCents, windows) => {
    const { player } = await atGame('turtle', { hasWonToday: true });
    await player.tap(START);
    player.services.setPlayer(player.openid, { arcade: { turtle: { sixFloorsCents } } });
    for (let floor = 2; floor <= 6; floor++) {
      await drop(player, smallest);
      await player.advance(500);
    }
    player.services.answer('tortoise.action', 'lost', 1);
    await player.waitFor(() => player.services.requests('tortoise.action').at(-1)?.params.isSix === '1');
    await restartInGame(player, 'turtle');
    expect(player.windows).toEqual(windows);
    player.closeWindows();
    await player.tap(START, 1000);
    expect(player.sees('TurtleScene.t_countdown')).toBe(true);
  },
);

test.each<[string, Order]>([
  ['late', { delay: 1900 }],
  ['never', 'lost'],
])(
  'nobody can begin or leave while six floors are reported, and what is answered %s is paid',
  async (_, order) => {
    const { player, onBackend } = await atGame('turtle', { tries: 5 });
    await player.tap(START);
    player.services.setPlayer(player.openid, { arcade: { turtle: { sixFloorsCents: 50 } } });
    const reported = () =>
      player.services.requests('tortoise.action').some(({ params }) => params.isSix === '1');
    const played = stack(player, smallest);
    player.services.answer('tortoise.action', order, 1);
    await played;
    expect([reported(), player.windows, onBackend().tries]).toEqual([true, ['winGetRedBagCashByTurtle'], 4]);
    await player.tap('winGetRedBagCashByTurtle.btn_close');
    await restartInGame(player, 'turtle');
    await player.tap('winGetRedBagCashByTurtle.btn_GetCash');
    await pickPacket(player);
    await player.tap('winCashLottery.btn_cash', 1000);
    expect(wallet(player)).toEqual([0.5]);
  },
);

test('the cash of six floors that could not be reported is found by the next tap', async () => {
  const { player, onBackend } = await atGame('turtle');
  await player.tap(START);
  player.services.setPlayer(player.openid, { arcade: { turtle: { sixFloorsCents: 50 } } });
  for (let floor = 2; floor <= 6; floor++) {
    await drop(player, smallest);
    await player.advance(500);
  }
  player.services.answer('tortoise.action', 'nothing');
  await player.waitFor(() => player.words.includes('网络异常，下次进入可再领取'));
  player.services.lift();
  await player.tap(START, 1000);
  expect([player.windows, onBackend().tries]).toEqual([['winGetRedBagCashByTurtle'], 4]);
});

test('six floors that are being reported as the scene is left are paid once, and end no later game', async () => {
  const { player, onBackend } = await atGame('turtle');
  await player.tap(START);
  player.services.setPlayer(player.openid, { arcade: { turtle: { sixFloorsCents: 50 } } });
  player.services.answer('tortoise.action', { delay: 1500 });
  const played = stack(player, smallest);
  await player.waitFor(() => player.services.requests('tortoise.action').at(-1)?.params.isSix === '1');
  await player.open('LobbyScene');
  await player.open(SCENES.turtle);
  player.services.lift();
  await played;
  await player.tapWhenThere('winGetRedBagCashByTurtle.btn_close', 3000);
  await player.tap(START, 4000);
  expect([
    player.stored.cashPrizes.length,
    onBackend().prizes,
    player.sees('TurtleScene.t_countdown'),
  ]).toEqual([1, [50], true]);
});
