// The backend's counters can be some seconds old. The game must not pay, promise or book anything because of old counters.
import { expect, test } from 'vitest';
import type { Patch } from '../../services/Players.ts';
import type { PlayerRecord } from '../../services/playerRecord.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { DAY, HOUR, MINUTE } from '../player/time.ts';
import { FLOWS, type Flow } from './flows.ts';
import { wallet } from './steps.ts';

const COUNTED_LATE_MS = 4900;

const SECOND_DAY_DRAW: Flow = {
  save: { level: 10, currency: { RedBag: 5 } },
  backend: () => ({ newcomer: { videos: 10, videosSinceDraw: 10 } }),
  async take(player) {
    await player.open('WinNewCashOutSecondDay');
    await player.tap('newCashMainTwo.cash_list.0.btn_cashout');
  },
  left: record => record.newCashOutSecondDayIndex,
};

const MILESTONE: Flow = {
  save: { level: 12 },
  backend: () => ({ arcade: { turtle: { videos: 66 } } }),
  async take(player) {
    await player.open('TurtleScene');
    await player.advance(2500);
    await player.tap('TurtleScene.topCamp.btn_redbagTouch');
    await player.tapWhenThere('winCashLottery.red1');
    await player.tapWhenThere('winCashLottery.btn_cash');
  },
  left: (_, { arcade }) => arcade.turtle.isMilestoneDrawn,
};

/** The lobby's red packet, which fills up with each video. Opens it only if it is full, as the game does. */
const MAIN_PACKET: Flow = {
  ...FLOWS['the main packet'],
  async take(player) {
    if (player.game.MainRedMgr.Inst.getMainRedProgress === 100) await FLOWS['the main packet'].take(player);
  },
};

const bookedPayouts = ({ stored }: HeadlessPlayer) => ({
  balance: stored.currency.RedBag,
  listed: Object.entries(stored).flatMap(([name, list]) =>
    /cash(list|log)$/i.test(name) && Array.isArray(list) ? list.map(entry => [name, entry.money]) : [],
  ),
});

test.each<[string, string, Flow, number?]>([
  ['a second-day withdrawal', 'newPlayerDrawNew.action', SECOND_DAY_DRAW, DAY],
  ['the main packet', 'levelUpFailDraw.action', MAIN_PACKET],
  ["a feature's packet", 'sectDraw.action', FLOWS["a feature's packet"]],
  ["the sect's prize", 'sectDraw.action', FLOWS["the sect's prize"]],
  ["the jackpot's prize", 'millionCashDraw.action', FLOWS["the jackpot's prize"]],
  ["a cash game's prize for many videos", 'tortoiseDraw.action', MILESTONE],
])('%s is paid and recorded only once, even if the app ends right after the payment', async (...row) => {
  const [, action, flow, awayMs] = row;
  const player = await play({ save: { level: 8, ...flow.save }, switches: { active: '0' } });
  player.services.setPlayer(player.openid, flow.backend!(player.run.world.now()));
  await player.restart({ awayMs });
  await player.advance(COUNTED_LATE_MS);
  player.services.setManner({ countsLateMs: COUNTED_LATE_MS });
  await flow.take(player);
  await player.waitFor(() => wallet(player).length);
  await player.advance(400);
  const before = bookedPayouts(player);
  await player.restart();
  player.services.answer(action, 'lost', 1);
  // The tap may fail, because the game may rightly have stopped offering the reward.
  await flow.take(player).catch(() => {});
  await player.advance(MINUTE);
  expect([player.services.requests(action).length, bookedPayouts(player)]).toEqual([1, before]);
});

/**
 * The next request for this action gets no reply. For some seconds afterwards, the backend reports the outdated state
 * `earlier`.
 */
function loseRequest(
  { run, services, openid }: HeadlessPlayer,
  action: string,
  earlier: Patch<PlayerRecord>,
) {
  const served = run.world.services;
  const { handle } = served;
  served.handle = request => {
    if (!request.url?.includes(action)) return handle(request);
    served.handle = handle;
    const now = services.player(openid);
    services.setPlayer(openid, earlier);
    run.engine.clock.setTimeout(() => services.setPlayer(openid, now), COUNTED_LATE_MS);
    return undefined;
  };
}

test.each<[string, string, Patch<PlayerRecord>]>([
  ['a bargain', 'vrkBarginDraw', { bargains: { goals: { 1: { cents: 990 } } } }],
  ["the sect's prize", 'sectDraw', { sect: { post: 1, prizeCents: 0 } }],
  ["a feature's packet", 'sectDraw', { sect: { packetCents: 29 } }],
  ['the main packet', 'levelUpFailDraw', { cashOut: { packetCents: 29 } }],
])(
  "if the payment request for %s is lost, the game shows no payment, although the backend's outdated data looks like one",
  async (kind, action, earlier) => {
    const { save, backend, take } = FLOWS[kind];
    const player = await play({ save: { level: 12, ...save }, switches: { active: '0' } });
    const { services, openid } = player;
    services.setPlayer(openid, { sect: { post: 2 } });
    services.setPlayer(openid, backend!(player.run.world.now()));
    await player.restart();
    loseRequest(player, action, earlier);
    await take(player);
    await player.advance(MINUTE);
    expect([player.words.filter(word => word.includes('提现成功')), bookedPayouts(player).listed]).toEqual([
      [],
      [],
    ]);
    player.closeWindows();
    await take(player);
    await player.advance(4000);
    expect([wallet(player).length, player.stored.openDraws]).toEqual([1, []]);
  },
);

test.each([
  ['the main packet', 'levelUpFailDraw.action', { cashOut: { packetCents: 18 } }],
  ["a feature's packet", 'sectDraw.action', { sect: { packetCents: 18 } }],
])(
  'if the reply to the payment of %s is lost, the payout list shows the payment after a restart an hour later',
  async (kind, action, later) => {
    const { save, backend, take } = FLOWS[kind];
    const player = await play({ save: { level: 8, ...save }, switches: { active: '0' } });
    player.services.setPlayer(player.openid, backend!(player.run.world.now()));
    await player.restart();
    player.services.answer(action, 'lost', 1);
    await take(player);
    await player.waitFor(() => wallet(player).length);
    player.services.setPlayer(player.openid, later);
    await player.restart({ awayMs: HOUR });
    await player.advance(MINUTE);
    expect(bookedPayouts(player).listed).toHaveLength(1);
  },
);
