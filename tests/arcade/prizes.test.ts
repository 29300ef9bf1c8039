// A draw of cash names no prize. So each has to be told to the backend, kept, offered and booked on its own.
import { expect, test } from 'vitest';
import type { Order } from '../../services/control/Control.ts';
import { ExtraRedType } from '../../src/game/def/ExtraRedType.ts';
import { OPENED_MS, pickPacket, wallet } from '../payout/steps.ts';
import type { HeadlessPlayer } from '../player/play.ts';
import { DAY, MINUTE } from '../player/time.ts';
import { reword } from '../player/wording.ts';
import { START, smallest, stack } from '../turtle/steps.ts';
import { atGame, PACKETS, SCENES, STATES } from './steps.ts';

type Game = keyof typeof SCENES;

const WITHOUT_BLESSINGS = { switches: { active: '0' } };
const FIELD = 'CattleGame.clickMask';
const SPRING = 'hoodleScene.hoodleView.progForce';

const GAMES = {
  cattle: {
    dialog: 'winGetExtraRedBag',
    list: 'cattleCashList',
    yuan: [1, 1],
    luck: () => ({ cashCattle: 9, outcome: 1, isHerdOld: false, hasWonToday: false }),
    async play(player: HeadlessPlayer) {
      await player.tap(FIELD, 1000);
      await player.tap(FIELD);
    },
  },
  pinball: {
    dialog: 'winGetRedBagCashByHoodle',
    list: 'hoodleCashList',
    yuan: [0.3, 0.5],
    luck: (yuan: number[]) => ({ prizes: yuan.map(amount => amount * 100), hasWonToday: true }),
    async play(player: HeadlessPlayer, value: number) {
      player.services.answer('pelletNew.action', { reply: { error: 0, index: 5, leftCount: 4, value } }, 1);
      await player.drag(SPRING, { y: 100 });
    },
  },
  turtle: {
    dialog: 'winGetRedBagCashByTurtle',
    list: 'turtleCashList',
    yuan: [0.5, 0.8],
    luck: () => ({}),
    async play(player: HeadlessPlayer, yuan: number) {
      await player.tap(START);
      player.services.setPlayer(player.openid, { arcade: { turtle: { sixFloorsCents: yuan * 100 } } });
      await stack(player, smallest);
    },
  },
} as const;

/** The cash packet of an ox lets him go when he has been asked to bind. */
async function postponePayout(player: HeadlessPlayer, dialog: string): Promise<void> {
  await player.waitFor(dialog);
  await player.advance(400);
  if (dialog === 'winGetExtraRedBag') {
    await player.tap(dialog);
    await player.tap('winBindWx.btn_no');
    await player.tap(`${dialog}.btn_later`);
  } else await player.tap(`${dialog}.btn_close`);
}

async function withdrawPrize(player: HeadlessPlayer, dialog: string): Promise<void> {
  await player.waitFor(dialog);
  await player.advance(400);
  if (dialog === 'winGetExtraRedBag') {
    await player.tap(dialog, OPENED_MS);
    await player.tap('winGetExtraRedBagSuccess.btn_GetCash');
  } else {
    await player.tap(`${dialog}.btn_GetCash`);
    await pickPacket(player);
    await player.tap('winCashLottery.btn_cash', 1000);
  }
  await player.tap('winGetCashSuccess.btn_sure');
}

async function reenterGame(player: HeadlessPlayer, game: Game): Promise<void> {
  await player.open('LobbyScene');
  player.closeWindows();
  await player.open(SCENES[game]);
  await player.advance(3000);
}

test.each(['cattle', 'pinball', 'turtle'] as const)(
  'a visitor who puts off the cash of the %s on two days finds both, each with its own amount',
  async game => {
    const { dialog, list, yuan, luck, play } = GAMES[game];
    const { player } = await atGame(game, {}, { visitor: true });
    for (const [day, amount] of yuan.entries()) {
      player.services.setPlayer(player.openid, { arcade: { [game]: luck(yuan.slice(0, day + 1)) } });
      await reenterGame(player, game);
      if (day > 0) await postponePayout(player, dialog);
      await play(player, amount);
      await postponePayout(player, dialog);
      await player.restart({ ...WITHOUT_BLESSINGS, visitor: true, awayMs: DAY });
    }
    player.services.setPlayer(player.openid, { profile: { wxId: 'bound' } });
    await player.restart({ ...WITHOUT_BLESSINGS, visitor: true });
    await reenterGame(player, game);
    await withdrawPrize(player, dialog);
    await withdrawPrize(player, dialog);
    await reenterGame(player, game);
    const booked = player.stored[list].map(({ money }) => money);
    expect([wallet(player), booked, player.windows]).toEqual([yuan, yuan, []]);
  },
);

test.each<[string, number[], (Order | undefined)[], number[]]>([
  [
    'until all of it was paid',
    [30, 50],
    [{ error: 999 }, { error: 1 }, 'lost', undefined, undefined],
    [0.3, 0.5],
  ],
  ['and one unheard draw has paid but one', [30], ['lost', undefined, undefined], [0.3]],
])('cash whose draw is refused or not answered is offered again, %s', async (_, prizes, orders, paid) => {
  const [kind, dialog] = [ExtraRedType.Tanqiu, GAMES.pinball.dialog];
  const cashPrizes = [0.3, 0.5].map(yuan => ({ kind, yuan }));
  const { player } = await atGame('pinball', { prizes }, { save: { cashPrizes } });
  for (const order of orders) {
    if (order) player.services.answer('pelletDraw.action', order, 1);
    await player.waitFor(dialog);
    await player.advance(400);
    await player.tap(`${dialog}.btn_GetCash`);
    await pickPacket(player);
    await player.tap('winCashLottery.btn_cash', 2500);
    await reenterGame(player, 'pinball');
  }
  const booked = player.stored.hoodleCashList.map(({ money }) => money);
  expect([wallet(player), booked, player.sees(dialog)]).toEqual([
    paid,
    paid,
    paid.length < cashPrizes.length,
  ]);
});

test.each([
  ['paid before, though it never was', 44],
  ['not to be paid', 1],
])(
  'cash that the backend calls %s is not celebrated, can be put off, and stays away after some days',
  async (_, error) => {
    const ox = GAMES.cattle.dialog;
    const cashPrizes = [{ kind: ExtraRedType.Cattle, yuan: 1 }];
    const { player } = await atGame('cattle', {}, { save: { cashPrizes } });
    player.services.answer('cattleDraw.action', { error });
    const days = [];
    for (let day = 0; day < 7; day++) {
      days.push(player.sees(ox) && player.canTap(`${ox}.btn_later`) ? 'again' : player.windows.length);
      // His second tap of a day changes nothing.
      for (let visit = 0; visit < 2; visit++) {
        if (player.sees(ox)) await player.tap(ox, OPENED_MS);
        expect([player.windows, player.stored.cattleCashList]).toEqual([[], []]);
        await reenterGame(player, 'cattle');
      }
      if (player.sees(ox)) await player.tap(`${ox}.btn_later`);
      expect(player.windows).toEqual([]);
      await player.restart({ ...WITHOUT_BLESSINGS, awayMs: DAY });
      await reenterGame(player, 'cattle');
    }
    expect(days).toEqual([1, 'again', 'again', 'again', 'again', 0, 0]);
  },
);

const PAYMENT_REQUESTS = {
  cattle: 'cattleDraw.action',
  pinball: 'pelletDraw.action',
  turtle: 'tortoiseDraw.action',
};

const LOST_REPLY_ORDERS = ['lost', 'nothing'] as const;
const SHORT_BREAK_MS = 10_000;

test.each([
  ...(['cattle', 'pinball', 'turtle'] as const).flatMap(game =>
    LOST_REPLY_ORDERS.map(order => [game, order, SHORT_BREAK_MS] as const),
  ),
  ['turtle', 'nothing', DAY] as const,
])(
  'the milestone of the %s is paid and booked once though the app ends with its draw "%s" for %d ms',
  async (game, order, awayMs) => {
    const { player } = await atGame(game, { videos: 66 });
    player.services.answer(PAYMENT_REQUESTS[game], order, 1);
    for (let draw = 0; draw < 2; draw++) {
      await player.tap(PACKETS[game]);
      if (!player.windows.length) continue;
      await pickPacket(player);
      await player.tap('winCashLottery.btn_cash', draw ? 1000 : 100);
      await player.restart({ ...WITHOUT_BLESSINGS, awayMs });
      await reenterGame(player, game);
    }
    const booked = player.stored[GAMES[game].list].map(({ money }) => money);
    expect([booked.length, booked, player.stored.openDraws]).toEqual([1, wallet(player), []]);
  },
);

test.each(['cattle', 'pinball', 'turtle'] as const)(
  'a milestone of the %s that was paid unheard is listed though he comes back to the game only on the next day',
  async game => {
    const { player } = await atGame(game, { videos: 66 });
    player.services.answer(PAYMENT_REQUESTS[game], 'lost', 1);
    await player.tap(PACKETS[game]);
    await pickPacket(player);
    await player.tap('winCashLottery.btn_cash', 100);
    await player.restart(WITHOUT_BLESSINGS);
    await player.advance(MINUTE);
    await player.restart({ ...WITHOUT_BLESSINGS, awayMs: DAY });
    await reenterGame(player, game);
    expect([wallet(player)]).toEqual([player.stored[GAMES[game].list].map(({ money }) => money)]);
    expect(wallet(player)).toHaveLength(1);
  },
);

test.each(['cattle', 'pinball', 'turtle'] as const)(
  'the milestone of the %s is not on offer again while no count shows that it was paid',
  async game => {
    const { player } = await atGame(game, { videos: 66 });
    reword(player, STATES[game], reply => ({ ...reply, topCashTag: 0 }));
    await player.tap(PACKETS[game]);
    await pickPacket(player);
    await player.tap('winCashLottery.btn_cash', 1000);
    player.services.answer(STATES[game], 'nothing');
    for (const pauseMs of [0, 12_000]) {
      player.closeWindows();
      await player.advance(pauseMs);
      await player.tap(PACKETS[game]);
      expect([player.windows, wallet(player).length]).toEqual([[], 1]);
    }
  },
);

test.each<[string, Order]>([
  ['answered late', { delay: 1900 }],
  ['lost, and looked for', 'lost'],
])('a milestone whose draw is %s is not on offer meanwhile', async (_, order) => {
  const { player } = await atGame('turtle', { videos: 66 });
  player.services.answer(PAYMENT_REQUESTS.turtle, order, 1);
  player.services.answer(STATES.turtle, { delay: 1900 });
  await player.tap(PACKETS.turtle);
  await pickPacket(player);
  await player.tap('winCashLottery.btn_cash', 100);
  for (let taps = 0; taps < 20 && !player.windows.length; taps++) await player.tap(PACKETS.turtle, 200);
  expect([player.windows, wallet(player).length]).toEqual([['winGetCashSuccess'], 1]);
});

test('a milestone that nobody has paid is not listed, though an answer comes without its fields', async () => {
  const { player } = await atGame('turtle', { videos: 66 });
  player.services.answer(PAYMENT_REQUESTS.turtle, 'nothing', 1);
  await player.tap(PACKETS.turtle);
  await pickPacket(player);
  player.services.answer('tortoise.action', { reply: { error: 0 } });
  await player.tap('winCashLottery.btn_cash', 60_000);
  expect([player.stored.turtleCashList, wallet(player)]).toEqual([[], []]);
});
