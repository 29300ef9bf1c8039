/*
 * Plays the jackpot from the video that earns a ticket, through the daily draw, to the payment
 * into the wallet. startInJackpot prepares the player's state in the simulated backend and opens
 * the window, and the tests then tap through it or move the clock past a draw. Many of them let a
 * request or its reply get lost, fail or come late. They then compare three records that must
 * agree: the backend's state, the game's save and the reports. The central rule is that a ticket
 * or prize counts exactly once.
 */
import { expect, test } from 'vitest';
import type { SaveFields } from '../../hosts/saves.ts';
import { luckyPrize, roundAt } from '../../services/campaign/rounds.ts';
import { june } from '../../services/game/testBackend.ts';
import { OPENED_MS, wallet } from '../payout/steps.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import { type HeadlessPlayer, type PlayOptions, play } from '../player/play.ts';
import { wakeAt } from '../player/steps.ts';
import { DAY, MINUTE } from '../player/time.ts';
import { World } from '../player/World.ts';
import { reword } from '../player/wording.ts';

/**
 * The names of these windows also serve as the first part of the paths to their buttons and texts.
 */
const JACKPOT_WINDOW = 'SuperRewardMain';
const WINNERS_WINDOW = 'SuperRewardRank';
const PRIZE_WINDOW = 'winGetAllServerAwardRedBag';
const SAVE = { level: 30, phoneNum: '13812345678' };
const DRAW_TIME = june(11, 20);

async function openJackpot(player: HeadlessPlayer): Promise<void> {
  // The button is tapped only after the game has received the jackpot's data.
  await player.waitFor(() => player.game.AllServerAwardActiveMgr.Inst.allSerAwardActiveData);
  await player.tap('lobbyscene.btn_allServerAward', 600);
}

async function startInJackpot(
  jackpot = {},
  fields: SaveFields = {},
  options: PlayOptions = {},
): Promise<HeadlessPlayer> {
  // The options come last, so a save among them would replace SAVE as a whole.
  const player = await play({ save: SAVE, ...options });
  await player.advance(1000);
  // The backend's record can be set only now, because the openid comes from the running player. It
  // must be in place before the window opens and shows it.
  player.services.setPlayer(player.openid, { jackpot });
  // These fields go straight into the data of the running game and so override what SAVE has set,
  // for example the phone number.
  Object.assign(player.game.GameMgr.Inst.data, fields);
  await openJackpot(player);
  return player;
}

async function earnTicket(player: HeadlessPlayer): Promise<void> {
  // The double tap is deliberate: it must still bring only one video and one ticket. The jackpot
  // window has to be open already.
  await player.doubleTap(`${JACKPOT_WINDOW}.btn_lottery`, VIDEO_OVER_MS);
  await player.tap('SuperRewardReward.btn_sure');
}

test('a player can earn a jackpot ticket, win in the draw and have the prize paid to the wallet', async () => {
  // With 29 videos counted, a single one completes the 30. At 19:54 there is still time for it to
  // count in the draw at 20:00.
  const player = await startInJackpot({ videos: 29 }, {}, { world: new World(june(11, 19, 54)) });
  const round = player.text(`${JACKPOT_WINDOW}.phase`);
  await earnTicket(player);
  expect([
    player.text(`${JACKPOT_WINDOW}.videoProcess`),
    player.text(`${JACKPOT_WINDOW}.lotteryCountLabel`),
  ]).toEqual(['30/30', '1']);
  expect(player.reports(4801)).toEqual(['star', `end ${round}`]);
  expect(player.stored).toMatchObject({
    allServerAwardVideoPerDay: 1,
    allServerAwardDailyCount: 1,
    allServerAwardTotalCount: 1,
  });

  // The jump of 5 minutes and 45 seconds, added to the time already played since 19:54, leads to
  // the draw. The button must then report that the draw is being settled.
  player.run.host.jumpWallTime(345_000);
  await player.advance(1100);
  await player.tap(`${JACKPOT_WINDOW}.btn_lottery`);
  expect([player.words.includes('正在结算中'), player.page(`${JACKPOT_WINDOW}.btn_lottery`, 'c1')]).toEqual([
    true,
    1,
  ]);

  await player.waitFor(PRIZE_WINDOW);
  await player.advance(300);
  // Two taps on the prize must lead to one payment, so the wallet is checked for a single entry.
  await player.doubleTap(PRIZE_WINDOW, OPENED_MS);
  expect(wallet(player)).toHaveLength(1);
  expect(player.text(`${PRIZE_WINDOW}Success.t_number`)).toBe(`${wallet(player)[0].toFixed(2)}元`);
  await player.tap(`${PRIZE_WINDOW}Success.btn_GetCash`);
  await player.tap('winGetCashSuccess.btn_sure');
  expect([
    Number(player.text(`${JACKPOT_WINDOW}.phase`)),
    player.page(`${JACKPOT_WINDOW}.btn_lottery`, 'c1'),
  ]).toEqual([Number(round) + 1, 0]);
  await player.tap(`${JACKPOT_WINDOW}.btn_back`);
  // The video for the ticket has also brought a collectible part. Close the window that shows this part.
  await player.tap('wingetfiveblesscar.btn_get', 600);
  await openJackpot(player);
  // The jackpot window stands alone, so the prize that was paid isn't offered a second time.
  expect(player.windows).toEqual([JACKPOT_WINDOW]);
});

test('jackpot tickets that have won nothing bring coins once in a round, even if the game is restarted', async () => {
  const player = await startInJackpot({ lastTickets: 3 });
  const { gold_video } = player.game.LevelMgr.Inst.config;
  // Each losing ticket brings a tenth of gold_video, so three bring 0.3 of it. The precision of -1
  // allows a difference of less than 5 coins for rounding.
  expect(Number(player.text('winGetCoin.t_count'))).toBeCloseTo(gold_video * 0.3, -1);
  expect(player.text('winGetCoin.t_decwords')).toContain('未中奖');
  await player.tap('winGetCoin.btn_sure');
  await earnTicket(player);
  // The new ticket belongs to the current round, and the three old ones have been compensated.
  // Nothing may be offered after this restart.
  await player.restart();
  await openJackpot(player);
  expect(player.windows).toEqual([JACKPOT_WINDOW]);

  // A day later, the ticket earned above is one from the last round, and it brings a tenth of
  // gold_video by itself.
  await player.restart({ awayMs: DAY });
  await openJackpot(player);
  expect(Number(player.text('winGetCoin.t_count'))).toBeCloseTo(gold_video * 0.1, -1);
});

test('after the video for a jackpot ticket, the extra red packet opens if it is full, and otherwise the player is asked for a phone number', async () => {
  // The extra packet isn't full after the first video, so the empty phone number makes the game
  // ask for one. The second video fills the packet, and 0.30 yuan are paid.
  const player = await startInJackpot({ packetCents: 26 }, { phoneNum: '' });
  await earnTicket(player);
  expect(player.windows).toEqual([JACKPOT_WINDOW, 'winBindPhone']);
  await player.tap('winBindPhone.btn_close');
  await earnTicket(player);
  await player.tap('winGetExtraRedBag', OPENED_MS);
  expect(wallet(player)).toEqual([0.3]);
});

test.each([{ error: 7 }, 'nonsense' as const])(
  'if the payment of a jackpot prize is answered with %j, the prize is offered again',
  async order => {
    const player = await startInJackpot({ prizeCents: 150 });
    // The 1 limits this answer to a single request, so the second attempt below gets a normal
    // reply.
    player.services.answer('millionCashDraw.action', order, 1);
    await player.tap(PRIZE_WINDOW, 1600);
    expect([player.words.includes('提现失败'), wallet(player)]).toEqual([true, []]);
    // Closing and reopening the window makes the game offer the unpaid prize again.
    await player.tap(`${JACKPOT_WINDOW}.btn_back`);
    await openJackpot(player);
    await player.tap(PRIZE_WINDOW, OPENED_MS);
    expect(wallet(player)).toEqual([1.5]);
  },
);

test('if a jackpot prize is paid but the reply is lost, the game shows the payment as soon as the backend reports it', async () => {
  const player = await startInJackpot({ prizeCents: 150 });
  player.services.answer('millionCashDraw.action', 'lost', 1);
  await player.tap(PRIZE_WINDOW, OPENED_MS + 500);
  // The wallet shows what the backend paid, and wanyuanCashList what the game recorded. Both must
  // hold the 1.5 yuan once, although the game never got the direct reply.
  expect([wallet(player), player.stored.wanyuanCashList.map(({ money }) => money)]).toEqual([[1.5], [1.5]]);
  expect(player.windows.at(-1)).toBe('winGetAllServerAwardRedBagSuccess');
});

test.each(['lost', 'nothing', { reply: { error: 0 } }] as const)(
  'the player gets a jackpot ticket even if the reply to the report of the video is %j',
  async order => {
    const player = await startInJackpot();
    // Remove a field about a red packet from the replies. The game must add the ticket even if this field is missing.
    reword(player, 'millionCash.action', reply => ({ ...reply, WorthyDrawState: undefined }));
    player.services.answer('vrkendVideo2.action', order, 1);
    await player.tap(`${JACKPOT_WINDOW}.btn_lottery`);
    await player.tapWhenThere('SuperRewardReward.btn_sure');
    // The ten seconds leave time for a repeated report, which must not raise the count to two.
    await player.advance(10_000);
    expect([
      player.stored.allServerAwardDailyCount,
      player.text(`${JACKPOT_WINDOW}.lotteryCountLabel`),
    ]).toEqual([1, '1']);
    expect(player.windows).toEqual([JACKPOT_WINDOW]);
  },
);

test.each([
  ['reply lost, Android', 'lost', 0, 'android'],
  ['request lost, messenger', 'nothing', 0, 'messenger'],
  ['reply lost, a day passes, iOS', 'lost', DAY, 'ios'],
] as const)(
  'a jackpot ticket counts exactly once, even if the app restarts before its video is confirmed (%s)',
  async (_, order, awayMs, host) => {
    const player = await startInJackpot({}, {}, { host });
    player.services.answer('vrkendVideo2.action', order, 1);
    await player.tap(`${JACKPOT_WINDOW}.btn_lottery`);
    // The restart has to come after the report was sent and before the game has a confirmation.
    // Waiting for the request hits this moment.
    await player.waitFor(() => player.services.requests('vrkendVideo2.action').length);
    // The first restart lets the game settle the open video. The second, without any time away,
    // shows that a settled video isn't counted again.
    for (const away of [awayMs, 0]) {
      await player.restart({ awayMs: away });
      await player.advance(MINUTE);
    }
    // After a day away, the ticket may belong to the last round instead of the current one, so the
    // two counts are added.
    const { tickets, lastTickets } = player.services.player(player.openid).jackpot;
    expect([tickets + lastTickets, player.stored.allServerAwardTotalCount]).toEqual([1, 1]);
    expect(player.reports(4801)).toEqual(['star', expect.stringMatching(/^end \d+$/)]);
  },
);

test('if the game learns only at the next start that a jackpot prize was paid, it adds the prize to the payout list once', async () => {
  const player = await startInJackpot({ prizeCents: 150 });
  player.services.answer('millionCashDraw.action', 'lost', 1);
  // The tap doesn't wait, and the next line stops as soon as the money is in the wallet. The game
  // is then restarted before it can learn of the payment.
  await player.tap(PRIZE_WINDOW, 0);
  await player.waitFor(() => wallet(player).length);
  // The first start finds the payment and adds it to the list. The second already knows it and
  // must add nothing.
  for (const _ of ['found', 'known']) {
    await player.restart();
    await player.advance(5000);
  }
  expect([player.stored.wanyuanCashList, player.reports(4803)]).toMatchObject([[{ money: 1.5 }], ['1.5 1']]);
});

/**
 * Starts the game a minute before the jackpot's next draw. The player has an unpaid prize from the last draw, and wins the same
 * sum in the next one.
 */
async function startBeforeDraw() {
  const world = new World(DRAW_TIME - MINUTE);
  const player = await play({ save: SAVE, switches: { active: '0' }, world });
  const { number: round } = roundAt(world.now());
  // The prize follows from the round and the openid alone, so the test can compute the coming win
  // and give the player an unpaid prize of the same sum.
  const yuan = luckyPrize(`${round} ${player.openid}`);
  player.services.setPlayer(player.openid, { jackpot: { prizeCents: 100 * yuan, videos: 30, round } });
  // until takes a point in time, not a duration, and advances the game by whatever remains until
  // then.
  return { player, yuan, round, until: (time: number) => player.advance(time - world.now()) };
}

test('a player who withdraws a jackpot prize right before the next draw is offered the new prize too, even if it is the same sum', async () => {
  const { player, yuan, until } = await startBeforeDraw();
  // The old prize is withdrawn in the last eight seconds before the draw. The new one is equal in
  // amount, so the game can't tell them apart by the sum.
  await until(DRAW_TIME - 8000);
  await openJackpot(player);
  await player.tap(PRIZE_WINDOW, OPENED_MS);
  await player.tap(`${PRIZE_WINDOW}Success.btn_GetCash`);
  await until(DRAW_TIME + 10_000);
  await player.tap(PRIZE_WINDOW, OPENED_MS);
  expect(wallet(player)).toEqual([yuan, yuan]);
});

test("if the request for a jackpot prize is lost, an old reply about the previous round doesn't mark the prize as paid", async () => {
  const { player, round, until } = await startBeforeDraw();
  await until(DRAW_TIME + 5000);
  await openJackpot(player);
  // This request never reaches the backend, so no money is paid and the prize stays open.
  player.services.answer('millionCashDraw.action', 'nothing', 1);
  await player.tap(PRIZE_WINDOW, 1500);
  // The reply still names the round before the draw as the current one. Its mark for a paid prize
  // therefore concerns an older prize, not the one just requested.
  const reply = { error: 0, ActiveNumber: round, LastActiveReward: 1, LastActiveDrawTag: 1 };
  player.services.answer('millionCash.action', { reply }, 1);
  await player.advance(MINUTE);
  expect([wallet(player), player.stored.wanyuanCashList]).toEqual([[], []]);
});

test('a jackpot prize is paid exactly once, even if the backend takes four seconds for each reply', async () => {
  // Starting at 19:40 leaves enough time before the draw for a video whose replies take four
  // seconds each.
  const player = await startInJackpot({}, {}, { world: new World(june(11, 19, 40)) });
  player.services.setPlayer(player.openid, { jackpot: { videos: 29 } });
  // The delay begins only after the start. The window is then closed and opened again, so that its
  // data comes through the slow backend too.
  player.services.answer('campaign', { delay: 4000 });
  await player.tap(`${JACKPOT_WINDOW}.btn_back`);
  await openJackpot(player);
  await player.tap(`${JACKPOT_WINDOW}.btn_lottery`, MINUTE);
  await player.tap('SuperRewardReward.btn_sure');
  expect(player.text(`${JACKPOT_WINDOW}.videoProcess`)).toBe('30/30');
  wakeAt(player, june(11, 20, 1));
  await player.waitFor(PRIZE_WINDOW, MINUTE);
  await player.tap(PRIZE_WINDOW, MINUTE);
  expect([wallet(player).length, player.stored.wanyuanCashList.length]).toEqual([1, 1]);
});

test.each([
  { what: 'prize', jackpot: { prizeCents: 150 }, packet: PRIZE_WINDOW },
  { what: 'extra packet', jackpot: { packetCents: 30 }, packet: 'winGetExtraRedBag' },
])(
  "a jackpot $what that was paid isn't offered again, even if the backend counts the payment seconds later",
  async ({ jackpot, packet }) => {
    const player = await startInJackpot(jackpot);
    await player.waitFor(packet);
    await player.advance(5000);
    // The delay is switched on only when the packet is already on offer. For 4.5 seconds after the
    // payment, the backend still describes it as unpaid, and the window is reopened with this in
    // mind.
    player.services.setManner({ countsLateMs: 4500 });
    await player.tap(packet, OPENED_MS);
    while (player.windows.length) player.closeWindows();
    await openJackpot(player);
    expect([player.windows, wallet(player).length]).toEqual([[JACKPOT_WINDOW], 1]);
  },
);

test('if the report of a video for a jackpot ticket is lost, it is sent again, even if the backend counts tickets late', async () => {
  const player = await startInJackpot();
  player.services.setManner({ countsLateMs: 3000 });
  // The first ticket is reported normally but counted three seconds late. The report of the second
  // gets lost, so the final count of two is reached only if that report is sent again.
  await earnTicket(player);
  player.services.answer('vrkendVideo2.action', 'nothing', 1);
  await player.tap(`${JACKPOT_WINDOW}.btn_lottery`, MINUTE);
  expect(player.services.player(player.openid).jackpot.tickets).toBe(2);
});

test("videos count exactly once, and aren't confused with an earlier video that came too late for the jackpot draw", async () => {
  const player = await startInJackpot({}, {}, { world: new World(june(11, 19, 54)) });
  // This plays a video from outside the jackpot, which counts for the newcomer's videos instead of
  // tickets.
  const watch = async () => {
    player.game.QJCommonMgr.Inst.playVideo({ id: 601 });
    await player.advance(MINUTE);
  };
  // The video starts one second before 19:55 and ends after it, too late for this draw.
  await player.advance(june(11, 19, 55) - 1000 - player.run.world.now());
  await player.tap(`${JACKPOT_WINDOW}.btn_lottery`, MINUTE);
  player.closeWindows();
  player.services.clearRequests();
  await watch();
  const asked = player.services.requests('vrkGetPlayerShow2.action').length;
  player.services.answer('vrkendVideo2.action', 'lost', 1);
  await watch();
  // The values are one level request after the first ordinary video, one report 4202, and two
  // videos counted by the backend although the reply to the second was lost.
  expect([asked, player.reports(4202).length, player.services.player(player.openid).newcomer.videos]).toEqual(
    [1, 1, 2],
  );
});

test('if the backend fails, the report of a video for a jackpot ticket is repeated only once', async () => {
  const player = await startInJackpot();
  player.services.answer('vrkendVideo2.action', { status: 500 });
  await player.tap(`${JACKPOT_WINDOW}.btn_lottery`, VIDEO_OVER_MS + 10_000);
  // Two requests are the original report and one repetition. The failure lasts for the whole test,
  // so a third attempt would show up here.
  expect(player.services.requests('vrkendVideo2.action')).toHaveLength(2);
});

// Both replies arrive, but neither confirms a ticket. Here the limit is three reports, unlike the
// two after a status of 500.
test.each([{ error: 0 }, { reply: {} }])(
  'the report of a video that brings no jackpot ticket is sent at most three times (reply: %j)',
  async order => {
    const player = await startInJackpot();
    player.services.answer('vrkendVideo2.action', order);
    // Ten minutes are long enough to reveal any attempts beyond the third.
    await player.tap(`${JACKPOT_WINDOW}.btn_lottery`, 10 * MINUTE);
    expect(player.services.requests('vrkendVideo2.action')).toHaveLength(3);
  },
);

test.each([
  ['before the jackpot has started', '活动暂未开始', new Date(2024, 11, 24).getTime(), {}],
  [
    'after twenty videos in a day',
    '暂无可观看视频，请稍后再来',
    undefined,
    { allServerAwardVideoPerDay: 20 },
  ],
])('the button for jackpot tickets shows a message instead of a video %s', async (_, told, start, fields) => {
  const player = await startInJackpot({}, fields, { world: new World(start) });
  const said = () => player.words.filter(words => words === told).length;
  // The message may have appeared before the tap, so only the difference counts. The empty list of
  // 4801 reports shows that no video was begun.
  const before = said();
  await player.tap(`${JACKPOT_WINDOW}.btn_lottery`);
  expect([said() - before, player.reports(4801)]).toEqual([1, []]);
});

test('the game stops asking for news of the jackpot when its window is closed', async () => {
  const player = await startInJackpot();
  await player.tap(`${JACKPOT_WINDOW}.btn_back`);
  // Requests made while the window was open are removed, so that only those after closing it
  // count.
  player.services.clearRequests();
  await player.advance(11_000);
  expect(player.services.requests('millionCash.action')).toEqual([]);
});

test('the two lists of jackpot winners keep their pages until the window is opened again', async () => {
  const player = await startInJackpot();
  const page = () => player.text(`${WINNERS_WINDOW}.txt_page`);
  await player.tap(`${JACKPOT_WINDOW}.btn_awardList`);
  expect(player.text(`${WINNERS_WINDOW}.me.money`)).toBe('未参与');
  await player.tap(`${WINNERS_WINDOW}.btn_right`);
  // The rank continues from page one, and the winner's phone number is shown with four digits
  // hidden.
  expect([page(), player.text(`${WINNERS_WINDOW}.awardList.1`)]).toEqual([
    '2/2',
    expect.stringMatching(/^8 .+\*{4}\d{4} 10元$/),
  ]);
  // The second list starts on its own first page, although the first list stands on page two.
  // Going back finds that list where it was left.
  await player.tap(`${WINNERS_WINDOW}.pageBtn.btn_lucky`);
  expect([
    page(),
    player.sees(`${WINNERS_WINDOW}.awardList.4`),
    player.sees(`${WINNERS_WINDOW}.awardList.5`),
  ]).toEqual(['1/3', true, false]);
  await player.tap(`${WINNERS_WINDOW}.pageBtn.btn_bigAward`);
  expect(page()).toBe('2/2');

  await player.tap(`${WINNERS_WINDOW}.btn_bind`);
  expect(player.text('SuperRewardPhoneNum.t_phoneNum')).toBe('138****5678');
  await player.tap('SuperRewardPhoneNum.btn_sure');
  await player.tap(`${WINNERS_WINDOW}.btn_back`);
  await player.tap(`${JACKPOT_WINDOW}.btn_awardList`);
  // Only opening the window anew resets the page to one.
  expect(page()).toBe('1/2');
});
