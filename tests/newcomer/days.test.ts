import { expect, test } from 'vitest';
import { june } from '../../services/game/testBackend.ts';
import type { Skeleton } from '../../src/engine/index.ts';
import { LoadDef } from '../../src/game/def/LoadDef.ts';
import type { fui_newCashMainOne } from '../../src/game/view/fui/game.ts';
import {
  BOWL,
  buyLevel,
  FREE_COINS,
  LEVEL_UP,
  openLevelPacket,
  PACKET,
  takeDoubleOffer,
} from '../lobby/steps.ts';
import { wallet } from '../payout/steps.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import { type HeadlessPlayer, type PlayOptions, play } from '../player/play.ts';
import { openPacket, sleepOverNight } from '../player/steps.ts';
import { DAY, HOUR, MINUTE } from '../player/time.ts';
import { World } from '../player/World.ts';
import { countLate } from '../player/wording.ts';

const CASH_OUT_BUTTON = 'lobbyscene.btn_newCashEnter';
const FIRST_DAY_ROW = 'newCashMainOne.first_list.0';
const SECOND_DAY_ROW = 'newCashMainTwo.cash_list.0';
const WINDOW_OPENED_MS = 800;
const GUIDE = 'lobbyscene.guide.finger';
const FINGERS_AND_CONTROLS = [
  ...[BOWL, LEVEL_UP, PACKET, FREE_COINS].map(control => [GUIDE, control]),
  [`${PACKET}.finderComp`, PACKET],
  [`${LEVEL_UP}.hand`, LEVEL_UP],
  [`${BOWL}.finderComp`, BOWL],
  ['lobbyscene.btn_shake.hand', 'lobbyscene.btn_shake'],
];

const withVideos = (videos: number, options: PlayOptions = {}) =>
  play({
    save: { level: 5, currency: { RedBag: 1 } },
    before: ({ services, device }) => services.setPlayer(device.phone.user.openid, { newcomer: { videos } }),
    ...options,
  });
const balance = (player: HeadlessPlayer) => player.stored.currency.RedBag;

test.each([false, true])(
  'a new player can withdraw 0.3 yuan after a few levels and two videos (visitor: %s)',
  async visitor => {
    const player = await play({ visitor, save: { level: 1, currency: { Coin: 140_000 } } });
    while (balance(player) < 0.3) {
      await buyLevel(player);
      if (player.game.GameDataMgr.Inst.getRedBagCache().length) await openLevelPacket(player);
    }
    const before = balance(player);
    await player.tap(CASH_OUT_BUTTON, WINDOW_OPENED_MS);
    expect(player.text(FIRST_DAY_ROW)).toContain('再看2次视频可立即提现');
    for (const _video of [1, 2]) await player.tap(`${FIRST_DAY_ROW}.btn_goto`, VIDEO_OVER_MS);
    await player.doubleTap(`${FIRST_DAY_ROW}.btn_cashout`);
    if (visitor) await player.tap('winBindWx.btn_go');
    await player.waitFor('winGetCashSuccess');
    expect([wallet(player), balance(player)]).toEqual([[0.3], expect.closeTo(before - 0.3)]);
    expect(player.stored.level).toBeLessThanOrEqual(6);
    expect(player.text('newCashMainOne.first_list.1')).toContain('已提现');
  },
);

test('a new player who always taps where the finger points can withdraw money at the first try', async () => {
  const player = await play({ trueStart: true });
  const pointed = () =>
    FINGERS_AND_CONTROLS.find(([hand, control]) => player.sees(hand) && player.canTap(control))?.[1];
  while (!player.sees('newCashMainOne')) {
    const offer = ['winGetCoinDouble', 'winGetCoinDoubleCommon'].find(panel => player.sees(panel));
    if (offer) await takeDoubleOffer(player, offer);
    else if (player.sees('winGetRedBag')) await openPacket(player);
    else {
      await player.waitFor(() => pointed() || player.windows.length);
      if (!player.windows.length) await player.tap(pointed()!);
    }
    await player.advance(500);
  }
  for (const _video of [1, 2]) await player.tap(`${FIRST_DAY_ROW}.btn_goto`, VIDEO_OVER_MS);
  await player.tap(`${FIRST_DAY_ROW}.btn_cashout`, 1000);
  expect(wallet(player)).toEqual([0.3]);
});

test.each([{ error: 1 }, 'nonsense', 'nothing'] as const)(
  'if a first-day withdrawal is answered with %j, the balance stays the same and the window can be closed',
  async order => {
    const player = await withVideos(2);
    player.services.answer('newPlayerDrawNew.action', order, 1);
    await player.tap(CASH_OUT_BUTTON, WINDOW_OPENED_MS);
    await player.tap(`${FIRST_DAY_ROW}.btn_cashout`, 3000);
    await player.tap('newCashMainOne.btn_back');
    expect([wallet(player), balance(player), player.windows]).toEqual([[], 1, []]);
  },
);

test('a video counts toward the first-day withdrawals even if the reply to its report was lost', async () => {
  const player = await withVideos(1);
  player.services.answer('vrkendVideo2.action', 'lost', 1);
  await player.tap(CASH_OUT_BUTTON, WINDOW_OPENED_MS);
  await player.tap(`${FIRST_DAY_ROW}.btn_goto`, VIDEO_OVER_MS + 2500);
  expect(player.text(FIRST_DAY_ROW)).toBe('0.30元 条件已达成 提现');
});

test("if a video for a first-day withdrawal can't be confirmed, a message says that it will be counted later", async () => {
  const player = await withVideos(1);
  await player.tap(CASH_OUT_BUTTON, WINDOW_OPENED_MS);
  player.services.answer('*', 'lost');
  await player.tap(`${FIRST_DAY_ROW}.btn_goto`);
  await player.waitFor(() => player.words.includes('网络不稳定，视频已看完，奖励稍后自动到账'));
  player.services.lift();
  await player.waitFor(() => player.text(FIRST_DAY_ROW).includes('条件已达成'), 60_000);
});

test.each([0, 200, 1500, 5000])(
  'when the list of the first withdrawals is complete, the scroll behind it is open, even if it loads %i ms late',
  async lateMs => {
    const player = await withVideos(0, {
      before: ({ files }) => void files.late.set(LoadDef.SK_newcashout_juanzhou, lateMs),
    });
    await player.tap(CASH_OUT_BUTTON, 700);
    const [scroll] = player.find('newCashMainOne.effectContainer').displayObject.children as Skeleton[];
    const isOpen = () => scroll.visible && scroll.animation === 'idle';
    const gaps: number[] = [];
    for (let ms = 700; ms < 6000; ms += 100) {
      if (!isOpen() && !player.sees('newCashMainOne.paper')) gaps.push(ms);
      await player.advance(100);
    }
    expect([gaps, isOpen()]).toEqual([[], true]);
  },
);

test('a single first-day withdrawal is shown 59 px lower than the first of several', async () => {
  const player = await withVideos(0);
  await player.tap(CASH_OUT_BUTTON, WINDOW_OPENED_MS);
  const offers = player.find('newCashMainOne.n227');
  const { y } = offers;
  player.find<fui_newCashMainOne>('newCashMainOne').c2.selectedPage = 'one';
  expect(offers.y - y).toBe(59);
});

test('if the reply to a first-day withdrawal is lost, the next try marks it as paid, and it is paid only once', async () => {
  const player = await withVideos(2);
  player.services.answer('newPlayerDrawNew.action', 'lost', 1);
  await player.tap(CASH_OUT_BUTTON, WINDOW_OPENED_MS);
  await player.tap(`${FIRST_DAY_ROW}.btn_cashout`, 30_000);
  await player.tap(`${FIRST_DAY_ROW}.btn_cashout`, 1000);
  expect([wallet(player), player.stored.newCashOutList.length]).toEqual([[0.3], 1]);
  expect(player.text('newCashMainOne.first_list.1')).toContain('已提现');
});

test('if a first-day withdrawal gets no reply, the game repeats the request only once per login', async () => {
  const player = await withVideos(2);
  player.services.answer('newPlayerDrawNew.action', 'nothing');
  await player.tap(CASH_OUT_BUTTON, WINDOW_OPENED_MS);
  await player.tap(`${FIRST_DAY_ROW}.btn_cashout`, MINUTE);
  player.services.clearRequests();
  for (let opening = 0; opening < 3; opening++) {
    await player.tap('newCashMainOne.btn_back');
    await player.tap(CASH_OUT_BUTTON, MINUTE);
  }
  await player.restart();
  await player.advance(10 * MINUTE);
  expect(player.services.requests('newPlayerDrawNew.action')).toHaveLength(2);
});

test('a first-day withdrawal is paid and taken off the balance only once, even if the backend replies after 6 s', async () => {
  const player = await withVideos(2);
  player.services.answer('newPlayerDrawNew.action', { delay: 6000 });
  await player.tap(CASH_OUT_BUTTON, WINDOW_OPENED_MS);
  const { RedBag } = player.stored.currency;
  await player.tap(`${FIRST_DAY_ROW}.btn_cashout`, MINUTE);
  await player.restart();
  await player.advance(MINUTE);
  const { currency, openDraws } = player.stored;
  expect([wallet(player), currency.RedBag, openDraws]).toEqual([[0.3], RedBag - 0.3, []]);
});

test.each([
  ['a video for a first-day withdrawal', 0, 'vrkendVideo2.action', FIRST_DAY_ROW, 'btn_goto', '条件已达成'],
  ['a paid second-day withdrawal', DAY, 'newPlayerDrawNew.action', SECOND_DAY_ROW, 'btn_cashout', '0.50元'],
])(
  'the cash-out window is updated within ten seconds after %s, even if the backend records it late',
  async (_, awayMs, action, row, button, words) => {
    const player = await withVideos(1);
    player.services.setPlayer(player.openid, { newcomer: { videosSinceDraw: 10 } });
    await player.restart({ awayMs });
    countLate(player, action);
    await player.tap(CASH_OUT_BUTTON, WINDOW_OPENED_MS);
    await player.tap(`${row}.${button}`, VIDEO_OVER_MS + 10_000);
    expect(player.text(row)).toContain(words);
  },
);

test("after all first-day withdrawals, the lobby says what tomorrow's withdrawal needs, including the balance", async () => {
  const save = { level: 5, newCashOutList: [1, 2], currency: { RedBag: 0.3 } };
  const player = await withVideos(20, { save });
  player.services.setPlayer(player.openid, { newcomer: { videosSinceDraw: 20 } });
  await player.restart();
  expect(player.text(CASH_OUT_BUTTON)).toBe('0.30元 明日登录即可提现');
  player.game.GameDataMgr.Inst.ReduceRedBag(0.1);
  await player.advance(100);
  expect(player.text(CASH_OUT_BUTTON)).toBe('0.30元 再攒0.1元，明日可提现');
});

test('the first-day window shows the time left, and says if the balance is too low or an offer is for tomorrow', async () => {
  const player = await withVideos(10, { save: { level: 5, currency: { RedBag: 0.29 } } });
  await player.tap(CASH_OUT_BUTTON, WINDOW_OPENED_MS);
  expect(player.text('newCashMainOne.countDown')).toMatch(/^13:59:5\d$/);
  await player.tap(`${FIRST_DAY_ROW}.btn_cashout`);
  expect(player.words).toContain('红包余额不足,无法提现');
  expect(player.text('newCashMainOne.second_list')).toBe('18.80元 分多次提现，首笔0.3元 明日再来');
  await player.tap('newCashMainOne.second_list.0.btn_cashout');
  expect(player.words).toContain('明日登录即可提现到微信');
  expect(player.services.requests('newPlayerDrawNew.action')).toEqual([]);
});

test.each([
  ['in the morning', 9, '今日', '明日'],
  ['in the evening', 20, '今明两日', '后天'],
])(
  'to a player who has registered %s, the first-day window names the days of all withdrawals',
  async (_, hour, offerDays, drawDay) => {
    const player = await withVideos(0, { world: new World(june(11, hour)) });
    await player.tap(CASH_OUT_BUTTON, WINDOW_OPENED_MS);
    expect(player.words).toEqual(expect.arrayContaining([`${offerDays}共可提现`, `${drawDay}起可提现`]));
    player.game.GameMgr.Inst.data.newCashOutList = [1, 2];
    await player.tap('newCashMainOne.btn_back');
    await player.tap(CASH_OUT_BUTTON, WINDOW_OPENED_MS);
    expect(player.words).toEqual(expect.arrayContaining([`${offerDays}已提完`, `${drawDay}再来，还有更多`]));
  },
);

test('from the second day on, each withdrawal needs the one before it, some hours of waiting and some videos', async () => {
  const player = await withVideos(10);
  player.services.setPlayer(player.openid, { newcomer: { videosSinceDraw: 10 } });
  await player.restart({ awayMs: DAY });
  await player.tap(CASH_OUT_BUTTON, WINDOW_OPENED_MS);
  await player.tap('newCashMainTwo.cash_list.1.btn_cashout');
  expect(player.words).toContain('提现上一档后可立即提现');
  await player.doubleTap(`${SECOND_DAY_ROW}.btn_cashout`, 1000);
  expect([wallet(player), balance(player)]).toEqual([[0.3], 0.7]);
  expect(player.text(SECOND_DAY_ROW)).toMatch(/^0.50元 0[34]:\d\d:\d\d/);
  await player.tap('winGetCashSuccess.btn_sure');
  await player.tap(`${SECOND_DAY_ROW}.btn_cashout`);
  expect(player.words.join()).toMatch(/0[34]:\d\d:\d\d后，再看10次视频可提现/);

  // Spend an hour in the background, where no timer runs.
  player.run.host.jumpWallTime(HOUR);
  await player.advance(1100);
  expect(player.text(SECOND_DAY_ROW)).toMatch(/^0.50元 02:59:\d\d/);

  await player.restart({ awayMs: 3 * HOUR - 7000 });
  await player.tap(CASH_OUT_BUTTON, 8000);
  await player.tap(`${SECOND_DAY_ROW}.btn_cashout`);
  expect(player.words).toEqual(expect.arrayContaining(['再看10次视频可提现', '再看10次视频后可立即提现']));
});

test('after a second-day withdrawal, the next one is shown even if the first request for its conditions gets no reply', async () => {
  const player = await withVideos(10);
  player.services.setPlayer(player.openid, { newcomer: { videosSinceDraw: 10 } });
  await player.restart({ awayMs: DAY });
  player.services.answer('newPlayerDataLogin.action', 'nothing', 1);
  await player.tap(CASH_OUT_BUTTON, WINDOW_OPENED_MS);
  await player.tap(`${SECOND_DAY_ROW}.btn_cashout`, 7000);
  expect(player.text(SECOND_DAY_ROW)).toMatch(/^0.50元 03:59:\d\d/);
});

test.each([
  ['the first-day withdrawals', CASH_OUT_BUTTON, undefined, '两次提现至少间隔'],
  [
    'the first-week tasks',
    'lobbyscene.btn_newPlayerWelfare',
    'winNewPlayerWelfare.btnList.1',
    '等级达到20级',
  ],
])(
  "if the window with %s is open at midnight, it then shows the content for the player's second day",
  async (_, way, tap, words) => {
    const player = await withVideos(10, { save: { level: 10 }, switches: { active: '0' } });
    await player.tap(way, WINDOW_OPENED_MS);
    await sleepOverNight(player);
    if (tap) await player.tap(tap);
    await player.waitFor(() => player.words.includes(words), 2000);
  },
);

test('each claimed first-week task adds to a progress bar, and the full bar pays 5 yuan once', async () => {
  const player = await play({ save: { level: 10 }, switches: { active: '0' } });
  const TASK = 'winNewPlayerWelfare.itemList.0';
  await player.tap('lobbyscene.btn_newPlayerWelfare');
  await player.tap('winNewPlayerWelfare.btnList.1');
  expect(player.words).toContain('第2天开启');
  await player.tap(`${TASK}.btn_get`, 1200);
  expect(player.text('winNewPlayerWelfareAward.tips')).toBe('提现进度+5');
  await player.tap('winNewPlayerWelfareAward.btn_sure');
  await player.tap('winNewPlayerWelfare.itemList.3.btn_get');
  await player.tap('winNewPlayerWelfare.btn_welfare');
  expect(player.text('winNewPlayerWelfareAward.value')).toBe('提现进度：5/100');

  await player.restart({ awayMs: 6 * DAY });
  player.game.NewPlayerWelfareMgr.Inst.welfareData!.progress = 100;
  await player.tap('lobbyscene.btn_newPlayerWelfare');
  await player.doubleTap('winNewPlayerWelfare.btn_welfare', 1000);
  expect([wallet(player), player.windows]).toEqual([[5], ['winGetCashSuccess']]);
  expect(player.sees('lobbyscene.btn_newPlayerWelfare')).toBe(false);
});

test('if the reply to the first-week withdrawal was lost, the next attempt finds it paid, and the first-week tasks disappear', async () => {
  const player = await play({ save: { level: 10 }, switches: { active: '0' } });
  await player.restart({ awayMs: 6 * DAY });
  player.game.NewPlayerWelfareMgr.Inst.welfareData!.progress = 100;
  player.services.answer('missionDraw.action', 'lost', 1);
  await player.tap('lobbyscene.btn_newPlayerWelfare');
  await player.tap('winNewPlayerWelfare.btn_welfare', 3000);
  await player.tap('winNewPlayerWelfare.btn_welfare');
  expect(player.words).toContain('已提现过，无法重复提现');
  expect([wallet(player), player.windows, player.stored.newPlayerWelfareCashOut]).toEqual([[5], [], 1]);
  expect(player.sees('lobbyscene.btn_newPlayerWelfare')).toBe(false);
});
