/*
 * Plays bargains through the game's windows and compares what the screen shows with what the
 * simulated backend has stored and what was paid out. The first entry of the list on screen is
 * goal 1 in the store. A bargain is complete at 1000 cents, which the screen and the wallet count
 * as 10 yuan. Many tests begin with startBargainWith, which makes the first cut by play and then
 * overwrites stored fields, so game time has to pass before the page shows them. Replies are
 * prepared before the tap or wait that triggers the request.
 */
import { expect, test, vi } from 'vitest';
import type { TextField } from '../../src/ui/index.ts';
import { BOWL, returnToLobby } from '../lobby/steps.ts';
import { wallet } from '../payout/steps.ts';
import { atLobby, VIDEO_OVER_MS } from '../player/atLobby.ts';
import { type HeadlessPlayer, type PlayOptions, play } from '../player/play.ts';
import { DAY, MINUTE } from '../player/time.ts';
import { newDevice } from '../player/World.ts';
import { reword } from '../player/wording.ts';
import { ANSWER_MS, byLinkOf, EVIL_NAME, followLink } from './steps.ts';

/**
 * The list of bargains and the page of one bargain share the window winHaggle, so the list of open
 * windows can't tell them apart. Tests check whether this pane is visible instead.
 */
const BARGAIN_PANE = 'winHaggle.info';
/**
 * Added to the length of a video, this is long enough for the digits of that video's cut to come
 * to rest: the first test reads them straight afterwards.
 */
const ROLL_MS = 5000;

/**
 * Entries are numbered from 0 on the screen and from 1 in the store, so this is the bargain behind
 * money_0. Call it again after each cut to get the current values.
 */
const bargainOf = (player: HeadlessPlayer) => player.services.player(player.openid).bargains.goals[1]!;
/**
 * The text is a percentage of 1000 cents, so a tenth of it is the amount in yuan: 85 becomes 8.5,
 * which equals 850 cents / 100. parseFloat drops whatever follows the number.
 */
const barOf = (player: HeadlessPlayer) =>
  Number.parseFloat(player.text(`${BARGAIN_PANE}.info_progress`)) / 10;

/** The number that the four rolling digits show. */
function rolledNumber(player: HeadlessPlayer): number {
  // Each wheel moves three labels, and the one at y 0 is taken as its digit. The result is
  // undefined while no label is exactly there.
  const digitOf = (wheel: number) =>
    [0, 1, 2]
      .map(label => player.find<TextField>(`winHaggle.red.num${wheel}.t_number${label}`))
      .find(({ y }) => y === 0)?.text;
  // Wheels at 0, 8, 5 and 0 give "0850" and thus 850 cents. join turns an undefined digit into
  // nothing, which would shorten the number, so call this after the wheels have stopped.
  return Number([0, 1, 2, 3].map(digitOf).join(''));
}

/**
 * Returns with the digits of the first cut still open on top of the page. The caller has to close
 * winHaggle.red before using the page.
 */
async function startBargain(options: PlayOptions = {}) {
  const { player } = await atLobby(options);
  await player.open('WinHaggle');
  await player.tap('winHaggle.money_0.n1', ROLL_MS);
  return player;
}

/**
 * The fields are merged into the stored bargain after the first cut, so `cents: 1000` is the exact
 * total and not a base for that cut. An empty object keeps the cut as it was. The 6 s at the end
 * let the page pick up the new values.
 */
async function startBargainWith(fields: object = {}, options: PlayOptions = {}) {
  const player = await startBargain(options);
  await player.tap('winHaggle.red.n0');
  player.services.setPlayer(player.openid, { bargains: { goals: { 1: fields } } });
  await player.advance(6000);
  return player;
}

test('the first price cut of a bargain, and the one for a video, are shown as rolling digits and then move the progress bar', async () => {
  const player = await startBargain();
  const first = bargainOf(player).cents;
  await player.advance(6000);
  // The bar has to stay at 0 while the digits are open, although the backend has already stored
  // the cut.
  expect([rolledNumber(player), barOf(player)]).toEqual([first, 0]);
  await player.tap('winHaggle.red.n0', 600);
  expect(barOf(player)).toBeCloseTo(first / 100);

  // A double tap must still count as one video, which the expected videoCount of 1 checks.
  await player.doubleTap(`${BARGAIN_PANE}.btn_haggleVideo`, VIDEO_OVER_MS + ROLL_MS);
  const { cents, videoCount } = bargainOf(player);
  // The digits show the latest cut and not the total: if the cuts bring 850 cents to 900, they
  // read 50.
  expect([rolledNumber(player), videoCount]).toEqual([cents - first, 1]);
  // Each report holds the total in yuan and the number of videos, such as "8.5 0" after the first
  // cut.
  expect(player.reports(3704)).toEqual([`${first / 100} 0`, `${cents / 100} 1`]);

  await player.tap('winHaggle.red.n0');
  await player.tap('winHaggle.btn_back', ANSWER_MS);
  await player.tap('winHaggle.money_0.n1', ANSWER_MS);
  // Opening the bargain again must lead straight to its page, without rolling the digits of an old
  // cut again.
  expect([player.sees('winHaggle.red'), player.text(`${BARGAIN_PANE}.info_haggle`)]).toEqual([
    false,
    `${cents / 100}元`,
  ]);
});

test("a visitor can lower the price of a friend's bargain once before and once after binding an account", async () => {
  const player = await startBargainWith();
  await player.tap(`${BARGAIN_PANE}.btn_haggleFriend`);
  await player.tap('winpromotion.btn_wechat', ANSWER_MS);
  await player.tap('winHaggleShareInfo.n73');
  await player.tap('winpromotion.btn_close');

  const friend = await followLink(player, { visitor: true, trueStart: true });
  expect(friend.windows).toEqual(['winHaggleWX']);
  await friend.tap('winHaggleWX.n73', ANSWER_MS);
  expect(friend.windows).not.toContain('winHaggleWX');
  expect(friend.services.requests('bindWX.action')).toMatchObject([
    { params: { openId: friend.openid, nickName: EVIL_NAME, extId: '101' } },
  ]);

  // The friend's two cuts arrive as two pieces of news in this order: first under the name for
  // visitors, then under the name of the bound account. The opening brackets of that name are
  // expected in full-width form, so that the text field shows them and doesn't read them as
  // markup.
  for (const name of ['游客', '［color=#f00]＜b>&openId=1']) {
    await player.waitFor('winHaggleFriend');
    await player.advance(200);
    // Splitting at the phrase with the amount must leave the name before it and nothing after it,
    // so the name can't add text of its own.
    expect(player.text('winHaggleFriend.nameAndMoney').split(/帮你砍了\d\.\d\d元/)).toEqual([name, '']);
    await player.tap('winHaggleFriend.btn_back', 100);
  }
  await player.advance(6000);
  // Both cuts come from one friend, so the list has one row.
  expect(player.find(`${BARGAIN_PANE}.infoList`)).toHaveProperty('numItems', 1);
  expect(player.services.player(friend.openid).profile.master).toBe(player.openid);
});

test.each([
  ['there are no texts to share', []],
  ['the text to share has no picture', [{ id: 1, text: '帮我砍一刀', table: 1 }]],
])('a request for help with a bargain can be sent in the messenger even if %s', async (_, reply) => {
  const before: PlayOptions['before'] = ({ services }) => services.answer('share.json', { reply });
  const player = await startBargainWith({}, { host: 'messenger', before });
  await player.tap(`${BARGAIN_PANE}.btn_haggleFriend`);
  await player.tap('winpromotion.btn_wechat', ANSWER_MS);
  expect(player.screen.shares).toHaveLength(1);
});

test('the messenger tells no names, so players from there are called visitors', async () => {
  const player = await startBargainWith({}, { host: 'messenger' });
  await player.tap(`${BARGAIN_PANE}.btn_haggleFriend`);
  await player.tap('winpromotion.btn_wechat', ANSWER_MS);
  const friend = await followLink(player, { host: 'messenger' });
  await friend.restart();
  await friend.open('WinShortId');
  await friend.advance(ANSWER_MS);
  expect(friend.text('winShortId.txt_name')).toBe('游客');

  await player.waitFor('winHaggleFriend');
  expect(player.text('winHaggleFriend.nameAndMoney')).toMatch(/^游客帮你砍了/);
  player.closeWindows();
  await player.open('WinHaggle');
  await player.tap('winHaggle.money_0.n1', ANSWER_MS);
  expect(player.text(`${BARGAIN_PANE}.infoList.0`)).toMatch(/^游客 砍掉了/);
});

test('if the player leaves while a bargain loads, they see the list of all bargains the next time', async () => {
  const { player } = await atLobby();
  await player.open('WinHaggle');
  // Waiting 0 ms after the tap closes the window while the bargain is still loading. The reply
  // then comes during the next ROLL_MS and must not decide which page the window opens with.
  await player.tapWhenThere('winHaggle.money_0.n1', 0);
  player.closeWindows();
  await player.advance(ROLL_MS);
  await player.open('WinHaggle');
  await player.advance(ANSWER_MS);
  expect(player.canTap('winHaggle.money_0.n1')).toBe(true);
});

test("the news of a friend's price cut waits until all windows are closed and a running game is over", async () => {
  const { player } = await atLobby();
  const list = [{ nickName: '阿青', cutAmount: 0.5, barginId: 1 }];
  player.services.answer('vrkBarginHelpTip.action', { reply: { list } }, 1);
  await player.open('WinGetCoin', { value: 1 });
  // Wait until the news has reached the game's queue. Otherwise the checks below would pass merely
  // because it had not arrived yet.
  await player.waitFor(() => player.game.GameMgr.Inst.haggleFriendArr.length, 31_000);
  await player.advance(3000);
  expect(player.windows).toEqual(['winGetCoin']);
  // Pretend that a game is running before the last window closes, so that the two reasons for
  // holding back the news are tested one after the other.
  const game = vi.spyOn(player.game.ViewMgr.Inst.currentScene!, 'isInPlay', 'get').mockReturnValue(true);
  await player.tap('winGetCoin.btn_sure', 1200);
  expect(player.windows).toEqual([]);
  game.mockRestore();
  await player.advance(1200);
  expect(player.windows).toEqual(['winHaggleFriend']);
});

test("the news that a friend has lowered a bargain's price is shown once, even if the backend sends it twice", async () => {
  const { player } = await atLobby({ save: { level: 20 } });
  const cutBy = (nickName: string, newBalance: number) => ({
    reply: { list: [{ openId: `o${nickName}`, nickName, cutAmount: 0.5, barginId: 1, newBalance }] },
  });
  // The two replies differ in newBalance alone, so comparing whole entries would not reveal the
  // repetition.
  for (const newBalance of [5, 4])
    player.services.answer('vrkBarginHelpTip.action', cutBy('阿青', newBalance), 1);
  await player.waitFor('winHaggleFriend', MINUTE);
  await player.open('GarageScene');
  await player.open('LobbyScene');
  await player.advance(MINUTE);
  // An empty list of orders shows that both prepared replies were used up. Without this check, the
  // test would also pass if the second had never been fetched.
  expect([player.windows, player.services.orders()]).toEqual([[], []]);
  // News from another friend about the same bargain must still appear, so the filter may not
  // silence the whole bargain.
  player.services.answer('vrkBarginHelpTip.action', cutBy('小白', 3), 1);
  await player.waitFor('winHaggleFriend', MINUTE);
  expect(player.text('winHaggleFriend.nameAndMoney')).toContain('小白');
});

test('the news that a friend has finished a bargain leads to its money, even from the page of another bargain', async () => {
  for (const isElsewhere of [false, true]) {
    const player = await startBargainWith({ cents: 1000 });
    if (isElsewhere) await player.tap('winHaggle.btn_back', ANSWER_MS);
    // Opens the second bargain, so that the news about the first one arrives on the wrong page.
    if (isElsewhere) await player.tap('winHaggle.money_1.n1', ROLL_MS);
    else player.closeWindows();
    const list = [{ nickName: '阿青', cutAmount: 0.5, barginId: 1, newBalance: 0 }];
    player.services.answer('vrkBarginHelpTip.action', { reply: { list } }, 1);
    await player.waitFor('winHaggleFriend', MINUTE);
    await player.tap('winHaggleFriend.btn_cashout', ANSWER_MS);
    await player.tap('winHaggle.money_0.n1', ANSWER_MS);
    await player.tap(`${BARGAIN_PANE}.btn_cashout`, ANSWER_MS);
    expect(wallet(player)).toEqual([10]);
  }
});

test('after a video that finishes a bargain, the player is led to the money instead of further price cuts', async () => {
  // One cent is missing from 1000, so the smallest possible cut by the video completes the
  // bargain.
  const player = await startBargainWith({ cents: 999, passersBy: 99 });
  await player.tap(`${BARGAIN_PANE}.btn_haggleVideo`, VIDEO_OVER_MS + ROLL_MS);
  expect(player.text('winHaggle.red')).toContain('现金已备好 去提现');
  await player.tap('winHaggle.red.n0');
  expect(player.canTap(`${BARGAIN_PANE}.btn_cashout`)).toBe(true);
});

test.each([
  { who: 'a visitor', visitor: true, asked: ['winHaggleWX'] },
  { who: 'a player with an account', visitor: false, asked: [] },
])(
  "$who who follows a bargain's link is asked to bind an account at most once",
  async ({ visitor, asked }) => {
    const player = await startBargainWith();
    await player.tap(`${BARGAIN_PANE}.btn_haggleFriend`);
    await player.tap('winpromotion.btn_wechat', ANSWER_MS);

    const friend = await followLink(player, { visitor, trueStart: true });
    expect(friend.windows).toEqual(asked);
    // Declining here must be remembered: the question may not come back when the friend returns to
    // the lobby.
    if (visitor) await friend.tap('winHaggleWX.n74');
    expect(friend.canTap(BOWL)).toBe(true);
    await returnToLobby(friend);
    expect(friend.windows).toEqual([]);
  },
);

test("a visitor who binds an account before following a bargain's link lowers the price as much as any player", async () => {
  const player = await startBargainWith();
  await player.tap(`${BARGAIN_PANE}.btn_haggleFriend`);
  await player.tap('winpromotion.btn_wechat', ANSWER_MS);

  const options = { visitor: true, trueStart: true };
  // The friend joins the same world on a new device without the link, binds the account, and
  // follows the link only at the restart. This order makes the first visit count as one by a
  // player with an account.
  const friend = await play({ world: player.run.world, device: newDevice(), ...options });
  await friend.open('WinHaggleWX');
  await friend.tap('winHaggleWX.n73', ANSWER_MS);
  await friend.restart({ ...options, ...byLinkOf(player) });
  await friend.advance(ANSWER_MS);
  expect(friend.windows).toEqual([]);
  const [helper] = bargainOf(player).helpers;
  expect(helper).toMatchObject({ openId: friend.openid, helpState: 1 });
  // A friend with an account lowers the price by at least 0.8 yuan. A visitor would lower it by only half as much.
  expect(helper.cutAmount).toBeGreaterThanOrEqual(0.8);
});

test('a finished bargain is shown as paid only after the visitor has bound an account and the wallet has confirmed the payment', async () => {
  const player = await startBargainWith({ cents: 1000 }, { visitor: true });
  await player.tap(`${BARGAIN_PANE}.btn_cashout`);
  await player.tap('winBindWx.btn_go', ANSWER_MS);
  // The outer `error: 0` says that the request worked, while the inner result says that the
  // payment failed. The page must stay open without a message of success.
  player.services.answer(
    'vrkBarginDraw.action',
    { reply: { error: 0, Draw: { data: { result_code: 'FAIL' } } } },
    1,
  );
  await player.tap(`${BARGAIN_PANE}.btn_cashout`, ANSWER_MS);
  expect([player.windows, player.sees(BARGAIN_PANE)]).toEqual([['winHaggle'], true]);

  await player.doubleTap(`${BARGAIN_PANE}.btn_cashout`, ANSWER_MS);
  await player.tap('winGetCashSuccess.btn_sure');
  // toMatchObject also compares the length of the list, so the double tap must have led to a
  // single payout.
  expect(player.services.player(player.openid).payouts).toMatchObject([{ yuan: 10 }]);
  expect(player.text('winHaggle.money_0')).toMatch(/^已提现.*免费砍价$/);
});

test.each([
  ['at once, even if the outcome comes as text', 0],
  ['even on the day after its end', 2 * DAY],
])(
  'a bargain that was finished in time is paid %s, and no new bargain starts by itself',
  async (_, agoMs) => {
    const { player } = await atLobby();
    // A bargain lasts one day, so a start two days ago means that it ended a day ago.
    const startTime = player.run.world.now() - agoMs;
    player.services.setPlayer(player.openid, { bargains: { goals: { 1: { startTime, cents: 1000 } } } });
    reword(player, 'vrkBarginDraw.action', ({ Draw, ...reply }) => ({
      ...reply,
      Draw: JSON.stringify(Draw),
    }));
    await player.open('WinHaggle');
    await player.tap('winHaggle.money_0.n1', 12_000);
    await player.tap(`${BARGAIN_PANE}.btn_cashout`, 12_000);
    expect([player.windows.at(-1), wallet(player)]).toEqual(['winGetCashSuccess', [10]]);
    // An unchanged startTime proves that this is still the old bargain and that no new one has
    // replaced it.
    expect(bargainOf(player)).toMatchObject({ startTime, isDrawn: true });
  },
);

// In the normal case the mark must appear within 1 s, before the backend's list catches up after 3
// s, so it has to come from the reply. The other two cases get 10 s, because the game must learn
// of the payment in another way.
test.each<[string, PlayOptions['host'], (player: HeadlessPlayer) => void, number]>([
  ['normal', 'android', () => {}, 1000],
  ['lost', 'ios', ({ services }) => services.answer('vrkBarginDraw.action', 'lost', 1), 10_000],
  ['incomplete', 'messenger', player => reword(player, 'vrkBarginDraw.action', () => ({ error: 0 })), 10_000],
])(
  "a bargain is marked as paid after the player has withdrawn its money (backend's reply: %s, host: %s)",
  async (_, host, spoil, ms) => {
    const player = await startBargainWith({ cents: 1000 }, { host });
    player.services.setManner({ countsLateMs: 3000 });
    spoil(player);
    await player.tap(`${BARGAIN_PANE}.btn_cashout`, ms);
    expect(player.text('winHaggle.money_0')).toMatch(/^已提现.*免费砍价$/);
    expect([player.sees(BARGAIN_PANE), wallet(player)]).toEqual([false, [10]]);
  },
);

test("a new bargain stays on the screen, although the backend's list still shows the previous one", async () => {
  const player = await startBargainWith({ cents: 1000 });
  await player.tap(`${BARGAIN_PANE}.btn_cashout`, ANSWER_MS);
  await player.tap('winGetCashSuccess.btn_sure', 4000);
  player.services.setManner({ countsLateMs: 3000 });
  await player.tap('winHaggle.money_0.n1', 400);
  // Asks for the list while it is still up to 3 s behind. The paid bargain in it must not push the
  // new one off the screen.
  player.game.EventMgr.Inst.SendEvent('UI_HAGGLE_LIST');
  await player.advance(ROLL_MS);
  await player.tap('winHaggle.red.n0');
  player.services.setPlayer(player.openid, { bargains: { goals: { 1: { cents: 700 } } } });
  await player.advance(6000);
  expect([player.sees(BARGAIN_PANE), player.text(`${BARGAIN_PANE}.info_haggle`)]).toEqual([true, '7元']);
});

test("the player sees that a bargain was paid, even if the backend's reply to the payment is lost or late", async () => {
  for (const order of ['lost', { delay: 7000 }] as const) {
    const player = await startBargainWith({ cents: 1000 });
    const { startTime } = bargainOf(player);
    player.services.answer('vrkBarginDraw.action', order, 1);
    // 2.3 s is well before the delayed reply at 7 s, so the message of success can't depend on
    // that reply. The 12 s that follow let it arrive, and it must change nothing.
    await player.tap(`${BARGAIN_PANE}.btn_cashout`, 2300);
    expect(player.words).toContain('提现成功');
    await player.advance(12_000);
    expect(player.text('winHaggle.money_0')).toMatch(/^已提现/);
    expect(bargainOf(player)).toMatchObject({ startTime, isDrawn: true });
  }
});

test.each(['lost', 'nothing'] as const)(
  'if the report of a video for a bargain gets the reply %j, the video still cuts the price exactly once',
  async order => {
    const player = await startBargainWith();
    const before = bargainOf(player).cents;
    player.services.answer('vrkendVideo2.action', order, 1);
    await player.tap(`${BARGAIN_PANE}.btn_haggleVideo`, 15_000);
    const { cents, videoCount } = bargainOf(player);
    // The count of 1 rules out a second cut from a repeated report, and the larger total rules out
    // a lost one.
    expect([videoCount, cents > before, player.text(`${BARGAIN_PANE}.info_haggle`)]).toEqual([
      1,
      true,
      `${cents / 100}元`,
    ]);
  },
);

test('a video cuts the price of a bargain even if the player leaves the bargain before the video is reported', async () => {
  const player = await startBargainWith();
  player.services.answer('vrkendVideo2.action', 'nothing', 1);
  await player.tap(`${BARGAIN_PANE}.btn_haggleVideo`);
  // Leave only once the first report is on its way. It gets no usable reply, so the cut has to be
  // completed while the list is showing.
  await player.waitFor(() => player.services.requests('vrkendVideo2.action').length);
  await player.tap('winHaggle.btn_back', 12_000);
  const { cents, videoCount } = bargainOf(player);
  expect([player.sees(BARGAIN_PANE), player.sees('winHaggle.red'), videoCount]).toEqual([false, false, 1]);
  expect(player.reports(3704).at(-1)).toBe(`${cents / 100} 1`);
});

test('the cash of a finished bargain is offered soon, even if the first list of bargains was lost', async () => {
  const { player } = await atLobby();
  const startTime = player.run.world.now();
  player.services.setPlayer(player.openid, { bargains: { goals: { 1: { startTime, cents: 1000 } } } });
  // Spoils one reply, so the button can offer the cash within 6 s only if the game asks for the
  // list again.
  player.services.answer('vrkBarginList.action', 'nothing', 1);
  await player.open('WinHaggle');
  await player.waitFor(() => player.text('winHaggle.money_0.n1') === '立即提现', 6000);
});

test('the number of videos for a bargain is limited, and the bargain ends after one day', async () => {
  const player = await startBargainWith({ videoCount: 10, passersBy: 99 });
  await player.tap(`${BARGAIN_PANE}.btn_haggleVideo`);
  expect(player.words).toContain('观看次数已用完');
  // Leaves 7 s of the day, so the 15 s below pass the end of the bargain while its page is open.
  const startTime = player.run.world.now() - DAY + 7000;
  player.services.setPlayer(player.openid, { bargains: { goals: { 1: { startTime } } } });
  await player.advance(15_000);
  expect([player.sees(BARGAIN_PANE), player.text('winHaggle.money_0.n1')]).toEqual([false, '免费砍价']);
});

test.each(['nothing', 'nonsense'] as const)(
  'if the backend replies with "%s", the player can still leave the window of bargains',
  async order => {
    const { player } = await atLobby();
    // No count is given here, so the bad reply isn't used up by the first request, as it is in
    // tests that pass 1.
    player.services.answer('game', order);
    await player.open('WinHaggle');
    await player.advance(2500);
    await player.tap('winHaggle.money_2.n1', 2500);
    await player.tap('winHaggle.btn_back');
    expect(player.windows).toEqual([]);
  },
);

test('a bargain opens after two taps at most, even if the backend takes 3 s for each reply', async () => {
  const { player } = await atLobby();
  player.services.answer('vrkBargin.action', { delay: 3000 });
  await player.open('WinHaggle');
  // The second tap happens only if the first has not opened the page. Each tap gets 6 s, enough
  // for two replies of 3 s in a row.
  for (let tap = 0; tap < 2; tap++)
    if (!player.sees(BARGAIN_PANE)) await player.tap('winHaggle.money_0.n1', 6000);
  expect(player.sees(BARGAIN_PANE)).toBe(true);
});
