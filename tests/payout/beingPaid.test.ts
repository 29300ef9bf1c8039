// While a prize is being paid, the backend still reports it as unpaid. The game must not offer it again.
import { expect, test } from 'vitest';
import { play } from '../player/play.ts';
import { FLOWS, type Flow } from './flows.ts';
import { holdUp, wallet } from './steps.ts';

const JACKPOT = 'WinAllServerAwardActive';
const JACKPOT_PACKET: Flow = {
  ...FLOWS["the jackpot's prize"],
  // The packet has its own state in the backend and its own way to be taken. The rest of the flow
  // is shared with the jackpot's prize.
  backend: () => ({ jackpot: { packetCents: 30 } }),
  async take(player) {
    await player.open(JACKPOT);
    await player.tapWhenThere('winGetExtraRedBag');
  },
};

// The last column lists the windows that the entrance shows even when it has nothing to offer. One
// more window than these would be the prize offered a second time.
test.each<[string, Flow, string, string, string[]]>([
  ["a cash game's prize", FLOWS["a cash game's prize"], 'pelletDraw.action', 'HoodleScene', []],
  [
    "the jackpot's prize",
    FLOWS["the jackpot's prize"],
    'millionCashDraw.action',
    JACKPOT,
    ['SuperRewardMain'],
  ],
  ["the jackpot's packet", JACKPOT_PACKET, 'millionCashDraw.action', JACKPOT, ['SuperRewardMain']],
  [
    "the blessings' prize",
    FLOWS["the blessings' prize"],
    'vrkActiveRankDraw.action',
    'WinFiveBlessCar',
    ['winfiveblesscar'],
  ],
])("%s isn't offered again while it is being paid", async (_, flow, action, entrance, windows) => {
  const player = await play({ save: { level: 8, ...flow.save } });
  player.services.setPlayer(player.openid, flow.backend!(player.run.world.now()));
  await player.restart();
  await player.advance(1000);
  // The payment is held up for 1900 ms, so that the second visit with its 600 ms falls into this
  // time. The empty wallet confirms that nothing has been paid yet.
  holdUp(player, action, 1900);
  await flow.take(player);
  await player.waitFor(() => player.windows.length === windows.length);
  player.closeWindows();
  // A scene is left for the lobby first, so that opening it again is a new visit.
  if (entrance.endsWith('Scene')) await player.open('LobbyScene');
  await player.open(entrance);
  await player.advance(600);
  expect([player.windows, wallet(player)]).toEqual([windows, []]);
  await player.advance(2000);
  expect(wallet(player)).toHaveLength(1);
});

test("the sect's prize can't be revealed again while it is being paid", async () => {
  const { save, backend, take } = FLOWS["the sect's prize"];
  const player = await play({ save });
  player.services.setPlayer(player.openid, backend!(0));
  holdUp(player, 'sectDraw.action', 1900);
  await take(player);
  // This tap on the reward comes while the first draw is still held up, and it must neither open a
  // window nor lead to a second payment.
  await player.tap('winSectPersonalMessage.prog_reward', 600);
  expect([player.windows, wallet(player)]).toEqual([['winSectPersonalMessage'], []]);
  await player.advance(2000);
  expect(wallet(player)).toEqual([0.3]);
});
