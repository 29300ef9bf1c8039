// Each cash prize of the pinball, turtle and cattle games must be paid and listed exactly once.
import { expect, test } from 'vitest';
import type { Order } from '../../services/control/Control.ts';
import { ExtraRedType } from '../../src/game/def/ExtraRedType.ts';
import { OPENED_MS, pickPacket, wallet } from '../payout/steps.ts';
import type { HeadlessPlayer } from '../player/play.ts';
import { DAY, MINUTE } from '../player/time.ts';
import { reword } from '../player/wording.ts';
import { START, smallest, stack } from '../turtle/steps.ts';
import { atGame, CASH_GAMES, PACKETS, SCENES, STATES } from './steps.ts';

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

async function postponePayout(player: HeadlessPlayer, dialog: string): Promise<void> {
  await player.waitFor(dialog);
  await player.advance(400);
  // In the cattle game, the player can postpone only after the game has asked them to link a messenger account.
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

test.each(CASH_GAMES)(
  'if a visitor postpones cash from the %s game on two days, both sums are paid after the visitor binds an account',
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
    'both of two prizes are paid in the end',
    [30, 50],
    [{ error: 999 }, { error: 1 }, 'lost', undefined, undefined],
    [0.3, 0.5],
  ],
  ['the backend owes only one of two prizes', [30], ['lost', undefined, undefined], [0.3]],
])(
  "cash is offered again if the backend refuses to pay it or doesn't reply (%s)",
  async (_, prizes, orders, paid) => {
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
  },
);

test.each([
  ['already paid', 44],
  ['not payable', 1],
])(
  'if the backend refuses every request to pay out cash, the game stops offering the cash after five days (reason: %s)',
  async (_, error) => {
    const ox = GAMES.cattle.dialog;
    const cashPrizes = [{ kind: ExtraRedType.Cattle, yuan: 1 }];
    const { player } = await atGame('cattle', {}, { save: { cashPrizes } });
    player.services.answer('cattleDraw.action', { error });
    const days = [];
    for (let day = 0; day < 7; day++) {
      days.push(player.sees(ox) && player.canTap(`${ox}.btn_later`) ? 'again' : player.windows.length);
      // A second visit on the same day must change nothing.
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

const PAYMENT_LOSSES = [
  ['the reply is lost', 'lost'],
  ['the request is lost', 'nothing'],
] as const;
const SHORT_BREAK_MS = 10_000;

test.each([
  ...CASH_GAMES.flatMap(game => PAYMENT_LOSSES.map(loss => [game, ...loss, SHORT_BREAK_MS] as const)),
  ['turtle', 'the request is lost, and the player returns the next day', 'nothing', DAY] as const,
])(
  "the %s game's prize for many videos is paid and listed exactly once, even if the app closes during the payout (%s)",
  async (game, _, order, awayMs) => {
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

test.each(CASH_GAMES)(
  "the %s game's prize for many videos is listed as paid, even if the reply was lost and the player returns only the next day",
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

test.each(CASH_GAMES)(
  "once the %s game has paid its cash prize for watching videos, the prize isn't offered again, and a tap on it shows a message",
  async game => {
    const message = game === 'cattle' ? '今日领取次数已达上限，请明日再来' : '数据错误';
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
      expect(player.words).toContain(message);
    }
  },
);

test.each<[string, Order]>([
  ['reply comes late', { delay: 1900 }],
  ['reply is lost', 'lost'],
])(
  "the turtle game's prize for many videos can't be requested twice while its payout is under way (%s)",
  async (_, order) => {
    const { player } = await atGame('turtle', { videos: 66 });
    player.services.answer(PAYMENT_REQUESTS.turtle, order, 1);
    player.services.answer(STATES.turtle, { delay: 1900 });
    await player.tap(PACKETS.turtle);
    await pickPacket(player);
    await player.tap('winCashLottery.btn_cash', 100);
    for (let taps = 0; taps < 20 && !player.windows.length; taps++) await player.tap(PACKETS.turtle, 200);
    expect([player.windows, wallet(player).length]).toEqual([['winGetCashSuccess'], 1]);
  },
);

test("if a cash game's prize was never paid, it isn't listed as paid, even if the backend's next reply lacks all fields", async () => {
  const { player } = await atGame('turtle', { videos: 66 });
  player.services.answer(PAYMENT_REQUESTS.turtle, 'nothing', 1);
  await player.tap(PACKETS.turtle);
  await pickPacket(player);
  player.services.answer('tortoise.action', { reply: { error: 0 } });
  await player.tap('winCashLottery.btn_cash', 60_000);
  expect([player.stored.turtleCashList, wallet(player)]).toEqual([[], []]);
});
