// Whatever the player has earned in a cash game must be paid, even if requests or replies get lost.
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
  ['interrupted because the app closes', { delay: 3000 }, true],
];
const CASES = (['pinball', 'turtle'] as const).flatMap(game =>
  REPLY_LOSSES.map(loss => [game, ...loss] as const),
);

test.each(CASES)(
  'in the %s game, a start that is %s costs exactly one try, and the game can then be played',
  async (game, _, order, ends) => {
    const { player, onBackend } = await atGame(game, { tries: 2 });
    player.services.answer(STATES[game], order, 1);
    await BEGIN[game](player);
    if (ends) {
      await restartInGame(player, game);
      await BEGIN[game](player);
    }
    await player.advance(GAME_LASTS_MS);
    expect([IS_PLAYED[game](player), onBackend().tries]).toEqual([true, 1]);
  },
);

test.each(['pinball', 'turtle'] as const)(
  'in the %s game, if the request to start never reached the backend, the next tap starts the game',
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
  'in the %s game, a try that was interrupted by a restart of the app is played before another try is used up',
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

test("if the reply to a turtle game's start is lost, the player can start again without using another try", async () => {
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
  ['the video is watched first', ['video', 'try']],
  ['the game is started first', ['try', 'video']],
])(
  'a turtle game costs only one try, even if the replies to its start and a watched video are lost (%s)',
  async (_, deeds) => {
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
  },
);

test('if the player pulls the pinball spring twice while the game still loads the number of tries, only one ball is shot', async () => {
  const { player, onBackend } = await atGame('pinball', { tries: 0 });
  player.services.setPlayer(player.openid, { arcade: { pinball: { tries: 2 } } });
  player.services.answer(STATES.pinball, { delay: 1500 }, 2);
  for (let pull = 0; pull < 2; pull++) await BEGIN.pinball(player);
  await player.advance(GAME_LASTS_MS);
  expect([launches(player), IS_PLAYED.pinball(player), onBackend().tries]).toEqual([1, true, 1]);
});

test('if the app closes during a lasso throw, the next visit to the cattle game pays the reward, and only once', async () => {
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

/** Each of these interrupts the payment for a caught ox. When the player comes back, the cash must be paid. */
test.each<[string, (player: HeadlessPlayer) => Promise<void>]>([
  ['the app closes', async () => {}],
  [
    'the payment request is lost',
    async player => {
      player.services.answer('cattleDraw.action', 'nothing', 1);
      await player.tap('winGetExtraRedBag', OPENED_MS);
    },
  ],
  [
    'the reply to the payment request is lost',
    async player => {
      player.services.answer('cattleDraw.action', 'lost', 1);
      await player.tap('winGetExtraRedBag', OPENED_MS);
    },
  ],
])(
  'the cash for a caught ox is paid exactly once, even if the report of the catch is lost and %s',
  async (_, lose) => {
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
  },
);

test.each([
  ['the report of the throw is lost', 'nothing', 1],
  ['the reply to the report of the throw is lost', 'lost', 1],
  ['the replies to the reports of throw and catch are lost', 'lost', 2],
  ['the reply to the report of the throw is empty, and the throw was not counted', 'empty', 1],
] as const)('a caught ox with cash pays its yuan and costs one try, even if %s', async (_, order, times) => {
  const { player, onBackend } = await atGame('cattle', {
    cashCattle: 9,
    outcome: 1,
    // On the backend, an earlier try is still open, because its outcome was never reported.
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

test('if the app closes right after an ox with cash is caught, the next visit offers its cash and no other reward', async () => {
  const { player } = await atGame('cattle', { cashCattle: 9, outcome: 1 });
  await player.tap(FIELD, 1000);
  await player.tap(FIELD, 3000);
  expect([player.stored.cashPrizes.length, player.windows]).toEqual([1, []]);
  await restartInGame(player, 'cattle');
  expect(player.windows).toEqual(['winGetExtraRedBag']);
});

test("if the reply to a catch was lost, the ox's cash is paid the next day without costing one of that day's tries", async () => {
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
  ['until the game gives up', 9, []],
])(
  "the payout list shows a caught ox's cash only if it was really paid (the backend refuses the report of the catch %s)",
  async (_, times, paid) => {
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
  },
);

test('a caught ox that an older save record marks as unreported is reported to the backend when the game starts', async () => {
  const untold = { kind: ExtraRedType.Cattle, yuan: 1, pull: 1 };
  const player = await play({ save: { level: 12, cashPrizes: [untold] } });
  await player.advance(1000);
  const [told] = player.services.requests('cattle.action');
  expect(told.params).toMatchObject({ type: '2', isClick: '1' });
});

const ANOTHER_HERD = { isHerdOld: false, cashCattle: 0, outcome: 0 };

test.each([
  ['the reply to the report of the lasso throw was lost', 'lost', ANOTHER_HERD, 5],
  ['the report of the lasso throw never reached the backend', 'nothing', {}, 4],
] as const)(
  'the player can still collect the cash for a caught ox on the next day, even if %s',
  async (_, order, herd, triesLeft) => {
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
  },
);

test.each(['pinball', 'turtle'] as const)(
  'in the %s game, if the reply to the start of a try was lost, the player can still play that try the next day',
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

test('if the app closes during a pinball shot, the next visit pays the sum that the shot has won', async () => {
  const { player } = await atGame('pinball');
  const shot = { error: 0, index: 5, value: 0.3, leftCount: 4 };
  player.services.answer(STATES.pinball, { reply: shot }, 1);
  await BEGIN.pinball(player);
  await player.advance(500);
  await restartInGame(player, 'pinball');
  await BEGIN.pinball(player);
  await player.advance(GAME_LASTS_MS);
  expect(player.stored.cashPrizes).toMatchObject([{ yuan: 0.3 }]);
});

test('if the reply to a pinball shot was lost, the cash that it won is offered on the next day', async () => {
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
  'in the %s game, a try that is started right after midnight can be played, even if the reply is lost',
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
  ['the player stays and throws again', false],
  ['the player left the scene, and the throw was lost too', true],
])(
  'if the report of a caught ox with cash is lost, it is sent again and the cash is paid (%s)',
  async (_, leaves) => {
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
  },
);

test.each([
  ['cash', 50, ['winGetRedBagCashByTurtle']],
  ['coins or a red packet', 0, [expect.stringMatching(/^winGet(RedBag|CoinDoubleCommon)$/)]],
])(
  "if the app closes right after the sixth floor of the turtle tower, the next visit gives that floor's reward: %s",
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
  'cash for the sixth floor of the turtle tower is paid even if the reply to its report comes %s',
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

test("if the backend wasn't told that the player reached the sixth turtle floor, its cash is offered before the next game", async () => {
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

test('if the player leaves the turtle game right after reaching the sixth floor, its cash is offered only once', async () => {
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
