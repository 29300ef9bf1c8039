// If a payment gets no reply, the player can request it again. By then, the sum can have changed: the backend can offer to double
// a withdrawal, and videos fill red packets.
import { expect, test } from 'vitest';
import type { Order } from '../../services/control/Control.ts';
import { atCenter, DRAW } from '../cashOut/steps.ts';
import { play } from '../player/play.ts';
import { MINUTE } from '../player/time.ts';
import { OPENED_MS, wallet } from './steps.ts';

const BUTTON = 'winNewPlayerCashOut.itemList.0.btn_cashOut';
const COUNTERS_REQUEST = 'vrkGetPlayerShow2.action';
/** The backend's id of the ladder's first step, which pays 1 yuan or 2 yuan. */
const STEP = 11;

interface Case {
  /** The sums that the game requests, one after the other. */
  sums: [number, number];
  /** What happens to the first request. By default, the backend pays, but its reply is lost. */
  first?: Order;
  /** What happens to the second request. By default, it arrives and is answered. */
  second?: Order;
  paid: number;
}

test.each<[string, Case]>([
  ['the double sum was paid, and the backend refuses to pay again', { sums: [2, 1], paid: 2 }],
  ['the double sum was paid, and the second request is lost', { sums: [2, 1], second: 'nothing', paid: 2 }],
  [
    'the double sum was paid, and the second request is refused because of a limit',
    { sums: [2, 1], second: { error: 2002 }, paid: 2 },
  ],
  ['the request for the double sum was lost', { sums: [2, 1], first: 'nothing', paid: 1 }],
  ['the single sum was paid, and the backend refuses to pay again', { sums: [1, 2], paid: 1 }],
  ['the request for the single sum was lost', { sums: [1, 2], first: 'nothing', paid: 2 }],
])(
  'exactly what was paid is taken off the balance, even if the game requests two different sums: %s',
  async (_, { sums, first = 'lost', second, paid }) => {
    const doubled = { doubled: { [STEP]: 1 }, doubleDays: { [STEP]: 1 }, doubleVideos: { [STEP]: 20 } };
    const cashOut = { ladderDays: { [STEP]: 1 }, videos: { [STEP]: 30 }, ...doubled };
    const save = { currency: { RedBag: 50 } };
    const player = await atCenter({ profile: { loginDays: 20 }, cashOut }, { save });
    await player.tap('wincash.btn_newPlayer', 500);
    for (const [index, order] of [first, second].entries()) {
      // These counters don't tell whether the backend has paid.
      const DoubleCashTimes = { [STEP]: sums[index] - 1 };
      player.services.lift();
      player.services.answer(COUNTERS_REQUEST, { reply: { error: 0, DoubleCashTimes } });
      player.game.GameMgr.Inst.cashServerMessage.DoubleCashTimes = DoubleCashTimes;
      if (order) player.services.answer(DRAW, order, 1);
      await player.tap(BUTTON, 5000);
    }
    const requested = player.services.requests(DRAW).map(({ params }) => 1 + Number(params.isDouble));
    expect(requested).toEqual(sums);
    player.services.lift();
    await player.restart();
    await player.advance(MINUTE);
    const { RedBag, RedBaged } = player.stored.currency;
    expect([wallet(player), RedBag, RedBaged]).toEqual([[paid], 50 - paid, paid]);
  },
);

test('if a request for the main red packet was lost, and the packet has grown since, the list of payments names the larger sum', async () => {
  const player = await play({ save: { level: 10 }, switches: { active: '0' } });
  for (const [cents, order] of [
    [30, 'nothing'],
    [46, 'lost'],
  ] as const) {
    player.services.setPlayer(player.openid, { cashOut: { packetCents: cents } });
    player.game.GameMgr.Inst.cashServerMessage.LevelFailReward = cents / 100;
    player.services.answer('levelUpFailDraw.action', order, 1);
    await player.open('WinGetLevelUpRedBag');
    await player.tap('winGetLevelUpRedBag', OPENED_MS);
    player.closeWindows();
  }
  await player.advance(MINUTE);
  expect([wallet(player), player.stored.levelUpCashList]).toMatchObject([[0.46], [{ money: 0.46 }]]);
});
