import { expect, test, vi } from 'vitest';
import { closeWindows } from '../lobby/steps.ts';
import { OPENED_MS, pickPacket, wallet } from '../payout/steps.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { sleepOverNight } from '../player/steps.ts';
import { DAY, MINUTE } from '../player/time.ts';
import { doDeed, FRIEND, inHall, travelTo, VIDEO_COINS } from './steps.ts';

const SECT_PAGE = 'winSectPersonalMessage';
const PROMOTION_BUTTON = `${SECT_PAGE}.btn_sectUp`;
const PRIZE_BUTTON = `${SECT_PAGE}.prog_reward`;
const SALARY_BUTTON = `${SECT_PAGE}.btn_salary`;

async function openSectPage(options: Parameters<typeof inHall>[0]): Promise<HeadlessPlayer> {
  const player = await inHall(options);
  await player.tap('SectScene.btn_sectUp');
  return player;
}

test("a double tap promotes the player in the sect only once, and the promotion's cash can be withdrawn", async () => {
  const player = await openSectPage({ post: { points: 200 } });
  await player.doubleTap(PROMOTION_BUTTON);
  expect([player.reports(4512), player.text(`${SECT_PAGE}.t_remainDesc`)]).toEqual([['2'], '已达成领取条件']);
  expect(player.text(`${SECT_PAGE}.broadcast`)).toMatch(/成功晋升为内门弟子$/);

  await player.tap(PRIZE_BUTTON);
  await pickPacket(player);
  await player.tap('winCashLottery.btn_cash', 1000);
  const [yuan] = wallet(player);
  expect(yuan).toBeGreaterThanOrEqual(0.3);
  expect([player.reports(4513), player.windows.at(-1)]).toEqual([
    [String(Math.round(yuan * 100))],
    'winGetCashSuccess',
  ]);
  expect(player.page(PRIZE_BUTTON, 'guide')).toBe(0);
});

test.each([
  {
    who: 'a player with too few points',
    post: { points: 8 },
    line: '再进行2次拜访或掠夺可获得现金大奖',
    toasts: ['宗门贡献不足，参与每日拜访与掠夺可获得贡献', '晋升之后才能领取奖励哦'],
  },
  {
    who: 'a player at the highest post',
    post: { post: 8 },
    line: false,
    toasts: ['已达到最高职务,无法晋升', '暂无奖励可领'],
  },
])('the sect page says why there is no promotion and no cash (for $who)', async ({ post, line, toasts }) => {
  const player = await openSectPage({ post });
  expect(player.sees(`${SECT_PAGE}.t_remainDesc`) && player.text(`${SECT_PAGE}.t_remainDesc`)).toBe(line);
  for (const [index, path] of [PROMOTION_BUTTON, PRIZE_BUTTON].entries()) {
    await player.tap(path);
    expect(player.words).toContain(toasts[index]);
  }
});

test.each([
  [PRIZE_BUTTON, 'png_redbag'],
  ['SectScene.btn_message', 'title'],
  ['SectScene.btn_fishing', 'title'],
  ['SectScene.btn_fishing', 'call'],
])('a tap anywhere on %s.%s reaches the button, even beside its frame', async (path, part) => {
  const player = await inHall();
  if (path === PRIZE_BUTTON) await player.tap('SectScene.btn_sectUp');
  const { displayObject: button } = player.find(path);
  const { x, y, width, height } = player.find(`${path}.${part}`).stageBounds();
  const { hitTest } = player.run.engine;
  for (const across of [0.25, 0.75])
    for (const down of [0.25, 0.75])
      expect(button.contains(hitTest(x + across * width, y + down * height)), `${across} ${down}`).toBe(true);
});

test.each([
  [1, '再进行10次拜访或掠夺可获得现金大奖'],
  [4, '再进行110次拜访或掠夺可获得现金大奖'],
  [8, false],
])(
  'before the backend has replied, a player at sect post %i can read what the next promotion needs',
  async (post, line) => {
    const player = await play({
      save: { level: 11, sect_belong: 1, sect_level: post },
      before: ({ services }) => services.answer('sectLevel.action', 'nothing'),
    });
    await player.open('WinSectPersonalMessage');
    expect(player.sees(`${SECT_PAGE}.t_remainDesc`) && player.text(`${SECT_PAGE}.t_remainDesc`)).toBe(line);
  },
);

test("the game announces the cash for a promotion in the sect, even if the backend's reply is lost", async () => {
  const player = await openSectPage({ post: { prizeCents: 30 } });
  player.services.answer('sectDraw.action', 'lost', 1);
  await player.tap(PRIZE_BUTTON);
  await pickPacket(player);
  await player.tap('winCashLottery.btn_cash', 2500);
  expect([wallet(player), player.page(PRIZE_BUTTON, 'guide'), player.windows.at(-1)]).toEqual([
    [0.3],
    0,
    'winGetCashSuccess',
  ]);
  expect([player.stored.sectCashList, player.reports(4513)]).toMatchObject([[{ money: 0.3 }], ['30']]);
});

test('the payout list shows the cash for a promotion in the sect only once, even if the app was restarted', async () => {
  const player = await openSectPage({ post: { prizeCents: 30 } });
  player.services.answer('sectDraw.action', 'lost', 1);
  await player.tap(PRIZE_BUTTON);
  await pickPacket(player);
  await player.tap('winCashLottery.btn_cash', 1000);
  for (const _ of ['settled', 'known']) {
    await player.restart();
    await player.advance(1000);
    expect([wallet(player), player.stored.sectCashList, player.reports(4513)]).toMatchObject([
      [0.3],
      [{ money: 0.3 }],
      ['30'],
    ]);
  }
  expect(player.stored.openDraws).toEqual([]);
});

test('if the cash for a promotion in the sect was already paid, the payout list shows the payment', async () => {
  const player = await openSectPage({ post: { prizeCents: 30 } });
  player.services.answer('sectLevel.action', 'nothing');
  for (const order of ['lost', { error: 44 }] as const) {
    player.services.answer('sectDraw.action', order, 1);
    await player.tap(PRIZE_BUTTON);
    await pickPacket(player);
    await player.tap('winCashLottery.btn_cash', 4500);
  }
  expect([wallet(player), player.stored.sectCashList, player.reports(4513)]).toMatchObject([
    [0.3],
    [{ money: 0.3 }],
    ['30'],
  ]);
});

async function withdraw(player: HeadlessPlayer, hesitationMs = 0): Promise<void> {
  await player.tap(PRIZE_BUTTON);
  await pickPacket(player);
  await player.advance(hesitationMs);
  await player.tap('winCashLottery.btn_cash', 2500);
}

test('paid cash leaves the sect page at once, even if the backend still reports it, and the next promotion brings new cash', async () => {
  const player = await openSectPage({ post: { prizeCents: 120, points: 200 } });
  player.services.setManner({ countsLateMs: 4500 });
  await withdraw(player);
  await player.tap('winGetCashSuccess.btn_sure');
  player.game.SectMgr.Inst.reqSectServerMessage();
  await player.advance(500);
  expect([player.services.requests('sectLevel.action').length, player.page(PRIZE_BUTTON, 'guide')]).toEqual([
    2, 0,
  ]);
  await player.tap(PROMOTION_BUTTON, 1000);
  await withdraw(player);
  expect(player.stored.sectCashList.map(({ money }) => money)).toEqual(wallet(player));
  expect(wallet(player)).toHaveLength(2);
});

test('the payout list shows the same sum for a promotion in the sect as the backend has paid to the wallet', async () => {
  const player = await openSectPage({ post: { prizeCents: 200 } });
  player.services.answer('sectDraw.action', { gateway: 504 }, 1);
  player.services.answer('sectLevel.action', 'nothing');
  await withdraw(player);
  await player.tap(PRIZE_BUTTON);
  await pickPacket(player);
  player.services.lift();
  player.game.SectMgr.Inst.reqSectServerMessage();
  await player.waitFor(() => player.game.SectMgr.Inst.sectServerMessage.CanDraw !== 0);
  await player.tap('winCashLottery.btn_cash', MINUTE);
  expect([wallet(player), player.stored.sectCashList.map(({ money }) => money)]).toEqual([[2], [2]]);
});

test('the payout list shows the cash for a promotion in the sect only once, even after two requests', async () => {
  const player = await openSectPage({ post: { prizeCents: 30 } });
  player.services.setManner({ countsLateMs: 4500 });
  player.services.answer('sectDraw.action', 'lost', 2);
  await withdraw(player);
  await withdraw(player, 30_000);
  await player.advance(MINUTE);
  expect([wallet(player), player.stored.sectCashList.length]).toEqual([[0.3], 1]);
});

test.each(['late', 'lost'] as const)(
  "the sect's extra red packet isn't offered again after its payment, even if new data about it is %s",
  async looks => {
    const player = await inHall({ post: { packetCents: 30 } });
    await player.waitFor('winGetExtraRedBag');
    await player.advance(5000);
    if (looks === 'late') player.services.setManner({ countsLateMs: 4500 });
    else player.services.answer('sectLevel.action', 'nothing');
    await player.tap('winGetExtraRedBag', OPENED_MS);
    while (player.windows.length) player.closeWindows();
    await player.advance(looks === 'late' ? 0 : 12_000);
    const { extraPacket } = player.game.SectMgr.Inst;
    extraPacket.refresh();
    await player.advance(500);
    extraPacket.offer(false);
    await player.advance(500);
    expect([player.sees('winGetExtraRedBag'), wallet(player)]).toEqual([false, [0.3]]);
  },
);

test('after a lost request for a promotion in the sect, the player can tap the promotion button again', async () => {
  const player = await openSectPage({ post: { points: 50, prizeCents: 30 }, visitor: true });
  player.services.answer('sectLevel.action', 'nothing', 1);
  await player.tap(PROMOTION_BUTTON, 3000);
  expect([player.canTap(PROMOTION_BUTTON), player.reports(4512)]).toEqual([true, []]);
  await player.tap(PRIZE_BUTTON);
  expect(player.windows.at(-1)).toBe('winBindWx');
});

test("the game congratulates the player on a promotion in the sect, even if the backend's reply is lost", async () => {
  const player = await openSectPage({ post: { points: 50 } });
  player.services.answer('sectLevel.action', 'lost', 1);
  await player.tap(PROMOTION_BUTTON, 2500);
  expect([player.reports(4512), player.words.includes('晋升成功')]).toEqual([['2'], true]);
});

test.each(['nothing', 'nonsense'] as const)(
  "the player can't take the sect's salary before the game knows their rank there (backend's first replies: \"%s\")",
  async order => {
    const player = await openSectPage({ post: { post: 6 } });
    await player.restart();
    player.services.answer('sectLevel.action', order, 2);
    await player.open('SectScene');
    await player.tap('SectScene.btn_sectUp');
    await player.tap(SALARY_BUTTON, 2200);
    expect([player.windows, player.words.at(-1)]).toEqual([[SECT_PAGE], '网络异常，请稍后再试']);
    await player.advance(5000);
    expect(player.text('SectScene.t_postDesc')).toBe('职位:长老');
    await player.tap(SALARY_BUTTON);
    expect(player.text('winGetSectSalaryMuch.t_count')).toBe(String(VIDEO_COINS));
  },
);

test("if the backend refuses to name the player's post, the salary of the last known post can still be taken", async () => {
  const player = await openSectPage({ post: { post: 6 } });
  await player.advance(6000);
  await player.restart();
  player.services.answer('sectLevel.action', { error: 5 });
  await player.open('SectScene');
  await player.tap('SectScene.btn_sectUp');
  await player.tap(SALARY_BUTTON, 500);
  expect(player.text('winGetSectSalaryMuch.t_count')).toBe(String(VIDEO_COINS));
});

test("if the sect's screen stays open past midnight, it shows the new day's salary and number of visits", async () => {
  const player = await inHall({ save: { sect_isGetDailySalary: true } });
  await travelTo(player, FRIEND);
  await doDeed(player);
  await closeWindows(player);
  await player.tap('SectScene.btn_sectUp');
  const shown = () => [player.text('SectScene.t_visitCount'), player.page(SALARY_BUTTON, 'redPoint')];
  expect(shown()).toEqual(['1', 0]);
  await sleepOverNight(player);
  expect(shown()).toEqual(['0', 1]);
});

test("the sect's salary can be taken once a day, and a video makes it ten times as large", async () => {
  const player = await openSectPage({});
  await player.tap(SALARY_BUTTON);
  await player.doubleTap('winGetSectSalaryMuch.btn_get');
  expect(player.reports(4511)).toEqual([`${0.2 * VIDEO_COINS} 1`]);
  await player.tap('winGetCoin.btn_sure');
  await player.tap(SALARY_BUTTON);
  expect([player.page(SALARY_BUTTON, 'redPoint'), player.words.at(-1)]).toEqual([
    0,
    '今日俸禄已领取，请明日再来',
  ]);

  await player.restart({ awayMs: DAY });
  await player.open('WinSectPersonalMessage');
  expect(player.page(SALARY_BUTTON, 'redPoint')).toBe(1);
  await player.tap(SALARY_BUTTON);
  await player.tap('winGetSectSalaryMuch.btn_videoGet', VIDEO_OVER_MS);
  expect(player.text('winGetCoin.t_count')).toBe(String(2 * VIDEO_COINS));
  expect(player.windows).toContain('winAddExtraRedProgCommon');
});

test('at the highest post in the sect, the salary is money, and the player can double it by watching a video', async () => {
  const player = await openSectPage({ post: { post: 8 } });
  vi.spyOn(player.game.GameDataMgr.Inst, 'getCommonRedbagValue').mockReturnValue(0.25);
  await player.tap(SALARY_BUTTON);
  expect(player.text('winGetSectSalaryMuch.t_count')).toBe('0.50元');
  for (const outcome of ['skipped', 'watched'] as const) {
    player.screen.adOutcomes.rewarded = outcome;
    await player.tap('winGetSectSalaryMuch.btn_doubleGet', VIDEO_OVER_MS);
  }
  expect([player.stored.currency.RedBag, player.reports(4514)]).toEqual([1, ['0', '2', '0', '1']]);
});

test("the sect's news congratulate nobody on the first post, because every member begins with it", async () => {
  const player = await openSectPage({});
  // Makes the game choose the first post in its list.
  vi.spyOn(Math, 'random').mockReturnValue(0);
  await player.waitFor(`${SECT_PAGE}.broadcast`, MINUTE);
  expect(player.text(`${SECT_PAGE}.broadcast`)).toMatch(/成功晋升为内门弟子$/);
});

test("the list of sect posts (ranks) shows the details of the player's next post, but hides those of higher posts", async () => {
  const player = await openSectPage({ post: { post: 6 } });
  await player.tap(`${SECT_PAGE}.btn_post`);
  expect([5, 6, 7].map(row => player.text(`winSectPost.list_post.${row}`))).toEqual([
    `长老 贡献 180+ 晋升红包 最高8元 每日俸禄 ${VIDEO_COINS} 现任`,
    '副宗主 贡献 290+ 晋升红包 最高10元 每日俸禄 红包',
    '宗主 贡献 ??? 晋升红包 ??? 每日俸禄 ???',
  ]);
});
