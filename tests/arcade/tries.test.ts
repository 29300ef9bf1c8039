import { describe, expect, test } from 'vitest';
import type { Order } from '../../services/control/Control.ts';
import { OPENED_MS, pickPacket, wallet } from '../payout/steps.ts';
import { atLobby, VIDEO_OVER_MS } from '../player/atLobby.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { sleepOverNight, wakeAt } from '../player/steps.ts';
import { atGame, BEGIN, CASH_GAMES, MORE, PACKETS, SCENES, STATES, TRIES } from './steps.ts';

describe.each([
  {
    game: 'cattle',
    bar: 'CattleGame.cattle_top',
    offer: 'winToVideoPlayCattle',
    button: 'btn_cattle',
    start: 'CattleGame.clickMask',
  },
  {
    game: 'turtle',
    bar: 'TurtleScene.topCamp',
    offer: 'winTurtleToGetCount',
    button: 'btn_turtle',
    start: 'TurtleScene.btn_start',
  },
] as const)('the $game game', ({ game, bar, offer, button, start }) => {
  /** Opens the offer of more tries. The player has no try left, but enough money for two. */
  async function atOffer() {
    const visit = await atGame(game, { tries: 0 }, { save: { currency: { RedBag: 2.5 } } });
    await visit.player.tap(`${bar}.btn_addGameCount`);
    return visit;
  }

  test('when the player closes a cash game, the menu of all cash games opens again', async () => {
    const player = await play({ save: { level: 30 } });
    await player.tap('lobbyscene.btn_gameCity');
    await player.tap(`winGameCity.${button}`, 1000);
    expect([player.windows, player.text(`${bar}.t_remainCount`)]).toEqual([[], '5次']);
    await player.tap(`${bar}.btn_close`);
    expect([player.windows, player.sees('lobbyscene')]).toEqual([['winGameCity'], true]);
  });

  test("if the backend can't be reached after a video, the player can close the offer, and gets the extra try later", async () => {
    const { player, onBackend } = await atGame(game, { tries: 0 });
    await player.tap(`${bar}.btn_addGameCount`);
    player.services.answer('game', 'nothing');
    await player.tap(`${offer}.btn_VideoGet`, VIDEO_OVER_MS);
    await player.tap(`${offer}.btn_close`, 5000);
    expect([player.windows, player.text(`${bar}.t_remainCount`)]).toEqual([[offer], '0次']);
    await player.tap(`${offer}.btn_close`);
    player.services.lift();
    await player.advance(20_000);
    expect([player.windows, player.text(`${bar}.t_remainCount`), onBackend().tries]).toEqual([[], '1次', 1]);
  });

  test.each(['lost', 'nothing'] as const)(
    'the player gets the extra try for a video, even if the first report of the video fails (reply: %s)',
    async order => {
      const { player } = await atGame(game, { tries: 0 });
      await player.tap(`${bar}.btn_addGameCount`);
      player.services.answer('vrkendVideo2.action', order, 1);
      await player.tap(`${offer}.btn_VideoGet`, VIDEO_OVER_MS + 2000);
      expect([player.sees(offer), player.text(`${bar}.t_remainCount`)]).toEqual([false, '1次']);
    },
  );

  test('an extra try costs money only if the backend really sold it, even if replies are lost', async () => {
    const { player, onBackend } = await atGame(game, { tries: 0 }, { save: { currency: { RedBag: 2.5 } } });
    const buy = () => player.tap(`${offer}.btn_dealCount`, 1900);
    await player.tap(`${bar}.btn_addGameCount`);
    player.services.answer(STATES[game], 'nothing', 1);
    await buy();
    player.services.answer(STATES[game], { error: 1 }, 1);
    await player.advance(50_000);
    expect([player.stored.currency.RedBag, onBackend().tries]).toEqual([2.5, 0]);
    player.services.answer(STATES[game], 'lost', 1);
    await buy();
    player.services.answer(STATES[game], 'nothing', 1);
    await player.advance(6000);
    expect([player.stored.currency.RedBag, onBackend().tries]).toEqual([1.5, 1]);
  });

  test('if the request to buy an extra try is lost, the player pays nothing', async () => {
    const { player, onBackend } = await atOffer();
    player.services.answer(STATES[game], 'nothing', 1);
    await player.tap(`${offer}.btn_dealCount`, 100);
    player.services.answer(STATES[game], { reply: { error: 0 } });
    await player.advance(10_000);
    player.services.lift();
    await player.restart();
    await player.open(SCENES[game]);
    await player.advance(60_000);
    expect([player.stored.currency.RedBag, onBackend().tries, player.stored.openDraws]).toEqual([2.5, 0, []]);
  });

  test('if the request to buy a second extra try is lost, the player pays only for the first one', async () => {
    const { player, onBackend } = await atOffer();
    player.services.clearRequests();
    await player.tap(`${offer}.btn_dealCount`, 0);
    await player.waitFor(() => onBackend().tries === 1);
    player.services.answer(STATES[game], 'nothing');
    await player.advance(3000);
    player.closeWindows();
    await player.open(offer === 'winTurtleToGetCount' ? 'WinTurtleToGetCount' : 'WinToVideoPlayCattle', {});
    await player.tap(`${offer}.btn_dealCount`, 1000);
    player.services.lift();
    await player.advance(20_000);
    expect([player.stored.currency.RedBag, onBackend().tries]).toEqual([1.5, 1]);
  });

  test('if the first reply after a watched video is lost, the offer of extra tries stays open until the new try is confirmed', async () => {
    const { player, onBackend } = await atGame(game, { tries: 0 });
    await player.tap(`${bar}.btn_addGameCount`);
    player.services.answer(STATES[game], 'lost', 1);
    await player.tap(`${offer}.btn_VideoGet`, VIDEO_OVER_MS - 2000);
    await player.waitFor(() => onBackend().tries === 1);
    expect(player.windows).toEqual([offer]);
    await player.waitFor(() => !player.sees(offer));
    await player.advance(300);
    await player.tap(`${player.windows.at(-1)}.btn_sure`);
    await player.waitFor(() => player.text(`${bar}.t_remainCount`) === '1次');
    await player.tap(start, 1000);
    expect([player.windows, onBackend().tries]).toEqual([[], 0]);
  });

  test('tapping "buy" and "close" again and again during a purchase sells one try for one yuan', async () => {
    const { player, onBackend } = await atOffer();
    player.services.answer(STATES[game], { delay: 1000 }, 2);
    for (const button of ['btn_dealCount', 'btn_close', 'btn_dealCount', 'btn_close'])
      await player.tap(`${offer}.${button}`, 450);
    expect(player.windows).toEqual([offer]);
    await player.advance(1000);
    expect([player.windows.length, player.stored.currency.RedBag, onBackend().tries]).toEqual([1, 1.5, 1]);
  });

  test('a player who buys an extra try on two days pays for both, even if the second reply is lost', async () => {
    const { player, onBackend } = await atOffer();
    player.services.setPlayer(player.openid, { arcade: { [game]: { exchanges: 1 } } });
    await player.tap(`${offer}.btn_dealCount`, 10_000);
    player.closeWindows();
    await sleepOverNight(player);
    player.closeWindows();
    await player.tap(`${bar}.btn_addGameCount`);
    player.services.answer(STATES[game], 'lost', 1);
    await player.tap(`${offer}.btn_dealCount`, 60_000);
    expect([player.stored.currency.RedBag, onBackend().tries]).toEqual([0.5, 6]);
  });

  test('if the reply to a purchase is lost, tapping "buy" again finds the bought try instead of selling another', async () => {
    const { player, onBackend } = await atOffer();
    player.services.answer(STATES[game], 'lost', 2);
    await player.tap(`${offer}.btn_dealCount`);
    await player.waitFor(() => player.words.includes('网络异常，请重试'));
    await player.tap(`${offer}.btn_dealCount`, 1000);
    expect([player.stored.currency.RedBag, onBackend().tries]).toEqual([1.5, 1]);
  });

  test('if the request to buy a try was lost, tapping "buy" again sells exactly one try', async () => {
    const { player, onBackend } = await atOffer();
    player.services.answer(STATES[game], 'nothing', 1);
    await player.tap(`${offer}.btn_dealCount`);
    await player.waitFor(() => player.words.includes('网络异常，请重试'));
    await player.doubleTap(`${offer}.btn_dealCount`, 1000);
    await player.advance(60_000);
    expect([player.stored.currency.RedBag, onBackend().tries]).toEqual([1.5, 1]);
  });

  test('tapping "buy" again sells no second try, even if the game learns only later that the first purchase has succeeded', async () => {
    const { player, onBackend } = await atOffer();
    player.services.answer(STATES[game], 'lost', 1);
    player.services.answer(STATES[game], 'nothing', 2);
    await player.tap(`${offer}.btn_dealCount`);
    await player.waitFor(() => player.words.includes('网络异常，请重试'));
    await player.tap(`${offer}.btn_dealCount`);
    wakeAt(player, player.run.world.now());
    await player.advance(60_000);
    expect([player.stored.currency.RedBag, onBackend().tries]).toEqual([1.5, 1]);
  });

  test.each([
    ['lost', 1.5, 1],
    ['nothing', 2.5, 0],
  ] as const)(
    'if the app closes during a purchase, the player pays only for a try that was really sold (reply: %s)',
    async (order, left, tries) => {
      const { player, onBackend } = await atGame(game, { tries: 0 }, { save: { currency: { RedBag: 2.5 } } });
      await player.tap(`${bar}.btn_addGameCount`);
      player.services.answer(STATES[game], order, 1);
      await player.tap(`${offer}.btn_dealCount`, 500);
      await player.restart();
      await player.open(SCENES[game]);
      await player.advance(1000);
      expect([player.stored.currency.RedBag, onBackend().tries]).toEqual([left, tries]);
    },
  );

  test("when a video has filled a cash game's red packet, the player can open the packet at once", async () => {
    const { player } = await atGame(game, { videos: 66, packetCents: 28 });
    await player.tap(`${bar}.btn_redbagTouch`);
    await pickPacket(player);
    await player.tap('winCashLottery.btn_cash', 1000);
    player.closeWindows();
    await player.tap(`${bar}.btn_redbagTouch`);
    expect([wallet(player).length, player.windows]).toEqual([1, []]);

    await player.tap(`${bar}.btn_addGameCount`);
    await player.tap(`${offer}.btn_VideoGet`, VIDEO_OVER_MS);
    await player.tap(`${player.windows.at(-1)}.btn_sure`);
    await player.tap('winGetExtraRedBag', OPENED_MS);
    expect(wallet(player).slice(1)).toEqual([0.3]);
  });
});

test.each(CASH_GAMES)(
  'the %s game shows how many tries the backend counts, even after lost replies and on the next day',
  async game => {
    const { player } = await atGame(game, { tries: 0 });
    await player.open('LobbyScene');
    player.services.setPlayer(player.openid, { arcade: { [game]: { tries: 3 } } });
    player.services.answer(STATES[game], 'nothing', 2);
    await player.open(SCENES[game]);
    await player.advance(11_000);
    expect(player.text(TRIES[game])).toBe('3次');
    await sleepOverNight(player);
    expect(player.text(TRIES[game])).toBe('5次');
  },
);

/** Returns whether the game shows the sign for waiting, now and after each change during the next eight seconds. */
async function signsOfWaiting(player: HeadlessPlayer): Promise<boolean[]> {
  const signs = [player.sees('winloading')];
  for (let ms = 0; ms < 8000; ms += 100) {
    await player.advance(100);
    if (player.sees('winloading') !== signs.at(-1)) signs.push(!signs.at(-1));
  }
  return signs;
}

test.each<[string, Order, number, object]>([
  ['comes late', { delay: 1900 }, 2, {}],
  ['is a late refusal', { delay: 1900 }, 1, { exchanges: 0 }],
  ['is lost', 'lost', 1, {}],
  ['and the reply to the next request never come', 'nothing', 2, {}],
])(
  'while a player buys an extra try, a sign shows that the game is waiting, and then disappears (the reply %s)',
  async (_, order, times, record) => {
    const { player } = await atGame('pinball', { tries: 0 }, { save: { currency: { RedBag: 2.5 } } });
    await player.tap(MORE.pinball);
    player.services.setPlayer(player.openid, { arcade: { pinball: record } });
    player.services.answer(STATES.pinball, order, times);
    await player.tap('winToVideoPlayHoodle.btn_dealCount', 0);
    expect(await signsOfWaiting(player)).toEqual([false, true, false]);
  },
);

test('a sign shows that the turtle game is waiting for the backend before it begins', async () => {
  const { player } = await atGame('turtle', { tries: 1 });
  player.services.answer(STATES.turtle, { delay: 1500 }, 1);
  await BEGIN.turtle(player);
  expect(await signsOfWaiting(player)).toEqual([false, true, false]);
});

const TRIES_UNKNOWN_CASES: [string, Order, boolean][] = [
  ['is silent', 'nothing', false],
  ['refuses', { error: 1 }, false],
  ['last replied yesterday', 'nothing', true],
];

test.each(CASH_GAMES.flatMap(game => TRIES_UNKNOWN_CASES.map(silence => [game, ...silence] as const)))(
  'while the number of tries is unknown, the %s game shows "…" in its place and offers no try (the backend %s)',
  async (game, _, order, isNextDay) => {
    const { player } = isNextDay
      ? await atGame(game, { tries: 0 })
      : await atLobby({ switches: { active: '0' }, save: { level: 12 } });
    await player.open('LobbyScene');
    if (isNextDay) await sleepOverNight(player);
    player.services.answer(STATES[game], order);
    await player.open(SCENES[game]);
    await player.advance(3000);
    const tellsNothing = () => [
      player.text(TRIES[game]),
      player.windows,
      player.words.includes('网络异常，请重试'),
    ];
    await BEGIN[game](player);
    await player.advance(2000);
    expect(tellsNothing()).toEqual(['…', [], true]);
    await player.advance(5000);
    for (const button of [MORE[game], PACKETS[game]]) {
      await player.tap(button, 2100);
      expect(tellsNothing()).toEqual(['…', [], true]);
      await player.advance(5000);
    }
    player.services.lift();
    await player.advance(60_000);
    expect(player.text(TRIES[game])).toBe('5次');
  },
);

test.each(CASH_GAMES)(
  'if the player leaves the %s game while it still asks the backend for tries, no window of the game opens in the lobby',
  async game => {
    const { player } = await atGame(game, { tries: 0 });
    for (const isThere of [false, true]) {
      if (isThere) player.services.setPlayer(player.openid, { arcade: { [game]: { tries: 1 } } });
      player.services.answer(STATES[game], { delay: 1500 }, 1);
      await BEGIN[game](player);
      await player.open('LobbyScene');
      await player.advance(3000);
      expect(player.windows).toEqual([]);
      await player.open(SCENES[game]);
      await player.advance(3000);
    }
    expect(player.text(TRIES[game])).toBe('1次');
  },
);

test.each([
  ['more tries', MORE.pinball],
  ['the prize for many videos', PACKETS.pinball],
])(
  'if the player taps the button for %s and leaves the pinball game before the backend replies, no window opens in the lobby',
  async (_, button) => {
    const { player } = await atLobby({ switches: { active: '0' }, save: { level: 12 } });
    player.services.setPlayer(player.openid, { arcade: { pinball: { videos: 66 } } });
    player.services.answer(STATES.pinball, { delay: 1500 }, 2);
    await player.open(SCENES.pinball);
    await player.tap(button);
    await player.open('LobbyScene');
    await player.advance(3000);
    expect(player.windows).toEqual([]);
  },
);

test.each(['pinball', 'turtle'] as const)(
  'the %s game shows how many tries the backend counts, even after a lost reply or a refused try',
  async game => {
    const { player } = await atGame(game, { tries: 2 });
    player.services.answer(STATES[game], 'lost', 2);
    await BEGIN[game](player);
    await player.advance(15_000);
    expect(player.text(TRIES[game])).toBe('1次');
    await player.restart({ switches: { active: '0' } });
    await player.open(SCENES[game]);
    await player.advance(1000);
    player.services.setPlayer(player.openid, { arcade: { [game]: { tries: 0 } } });
    player.game.GameMgr.Inst.data.openTries = [];
    await BEGIN[game](player);
    await player.advance(1000);
    expect(player.text(TRIES[game])).toBe('0次');
  },
);

test("a slow reply from before a pinball shot doesn't bring the used try back on the screen", async () => {
  const { player } = await atGame('pinball', { tries: 1 });
  await player.open('LobbyScene');
  player.services.answer(STATES.pinball, { delay: 1900 }, 1);
  await player.open(SCENES.pinball);
  await player.drag('hoodleScene.hoodleView.progForce', { y: 100 });
  await player.advance(4000);
  expect(player.text(TRIES.pinball)).toBe('0次');
});

test('the payout list that the cattle and pinball games share shows only the payouts of the game that opened it', async () => {
  const player = await play();
  const { ExtraRedType } = await import('../../src/game/def/ExtraRedType.ts');
  const payouts = [
    [ExtraRedType.Cattle, 1.23],
    [ExtraRedType.Tanqiu, 4.56],
  ] as const;
  for (const [kind, yuan] of payouts) player.game.GameDataMgr.Inst.AddOtherRedBagCashRecord(kind, yuan);
  for (const [showType, yuan] of payouts) {
    await player.open('WinHasGetCount', { showType });
    await player.tap('winHasGetCount.extraRed.btn_cashlist');
    expect(player.words.filter(text => /^\+\d/.test(text))).toEqual([`+${yuan}元`]);
    player.closeWindows();
  }
});
