import { expect, test } from 'vitest';
import { june } from '../../services/game/testBackend.ts';
import { ActiveFrom } from '../../src/game/def/ActiveFrom.ts';
import { MathType } from '../../src/game/def/MathType.ts';
import { OPENED_MS, wallet } from '../payout/steps.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import type { HeadlessPlayer } from '../player/play.ts';
import { HOUR, MINUTE } from '../player/time.ts';
import { World } from '../player/World.ts';
import { collector, eachPart, enter, GRANT, MAIN } from './steps.ts';

const SYNTHESIS_FILE = 'res/ani/hecheng.sk';

async function makeGod(player: HeadlessPlayer): Promise<void> {
  await player.doubleTap(`${MAIN}.synthesis`);
  await player.waitFor(GRANT, 5100);
  await player.advance(300);
}

test('the player can combine one of each blessing part into a god, which counts in the ranking', async () => {
  const player = await collector({ fiveBlessCarPart: eachPart(2) });
  player.game.qj_common.platform.userInfo!.nickName = '[color=#f00]<b>&openId=1';
  await enter(player);
  expect(player.text(`${MAIN}.my_rank`)).toBe('实时排名:未上榜');

  await player.doubleTap(`${MAIN}.synthesis`);
  expect(player.stored).toMatchObject({ fiveBlessCarPart: eachPart(1), fiveBlessCar: 1 });
  expect(player.canTap(`${MAIN}.btn_five_close`)).toBe(false);
  await player.waitFor(GRANT, 2500);
  await player.advance(6000);
  expect(player.text(`${GRANT}.title`)).toBe('恭喜你！成功合成五福神');
  expect(player.text(`${MAIN}.my_five_car`)).toBe('我的五福神数量:1');
  expect(player.text(`${MAIN}.my_rank`)).toBe('实时排名:61');
  expect(player.reports(3403)).toHaveLength(1);

  await player.tap(`${GRANT}.btn_get`, 600);
  await makeGod(player);
  const news = player.services.requests('vrkActivePush.action').map(({ params }) => params);
  expect(news).toMatchObject([{ openId: player.openid, roleName: '[color=#f00]<b>&openId=1' }]);
  expect(news[0].show).not.toMatch(/\[color=#f00\]|<b>/);
  await player.tap(`${GRANT}.btn_five_close`, 600);
  await player.tap(`${MAIN}.btn_five_close`, 600);
  expect([player.windows, player.stored.fiveBlessCar]).toEqual([[], 2]);
});

test("a new god's place in the ranking is shown, even if the backend answers the question for it before it counts the god", async () => {
  const player = await collector({ fiveBlessCarPart: eachPart(1) });
  await enter(player);
  player.services.answer('vrkGetActiveRank.action', { reply: { error: 0, list: '[]' } }, 1);
  await makeGod(player);
  expect(player.text(`${MAIN}.my_rank`)).toBe('实时排名:61');
});

test("if a new god's first report to the backend is lost, its place in the ranking appears once the backend has counted it", async () => {
  const player = await collector({ fiveBlessCarPart: eachPart(1) });
  player.services.answer('vrkSynthesis.action', 'nothing', 1);
  await enter(player);
  await makeGod(player);
  await player.tap(`${GRANT}.btn_get`, 600);
  await player.tap(`${MAIN}.btn_rank`, MINUTE);
  expect(player.text('winfiveblesscarnewrank.myself')).toMatch(/^61 /);
  expect(player.text(`${MAIN}.my_rank`)).toBe('实时排名:61');
});

test('if a player without a name makes a god from blessing parts, the announcement calls the player a visitor', async () => {
  const player = await collector();
  player.game.qj_common.platform.userInfo!.nickName = undefined;
  await player.open('WinGetFiveBlessCar', { type: 0 });
  await player.advance(300);
  const news = player.services.requests('vrkActivePush.action').map(({ params }) => params);
  expect(news).toMatchObject([{ roleName: '游客', show: expect.stringContaining(']游客[') }]);
});

test.each([
  { why: 'a part is missing', gear: 0, told: '集五神之后才能合成哦~' },
  { why: 'the period is being settled', start: june(15, 23, 30), told: '结算期不能再合成' },
  { why: 'the animation is still loading', lateMs: 5000, told: '请稍候' },
])(
  "the player can't combine blessing parts into a god while $why",
  async ({ gear = 1, start, lateMs = 0, told }) => {
    const parts = { ...eachPart(1), gear };
    const player = await collector({ fiveBlessCarPart: { ...parts } }, { world: new World(start) });
    player.run.files.late.set(SYNTHESIS_FILE, lateMs);
    await enter(player);
    await player.tap(`${MAIN}.synthesis`);
    expect([...player.words, ...player.screen.toasts]).toContain(told);
    expect(player.game.GameMgr.Inst.data.fiveBlessCarPart).toEqual(parts);
  },
);

test.each([
  { file: 'cannot be loaded', hangs: false },
  { file: 'fails once and then never arrives', hangs: true },
])(
  'the player can combine blessing parts into a god even without the animation for it (its file $file)',
  async ({ hangs }) => {
    const player = await collector({ fiveBlessCarPart: eachPart(1) });
    player.run.files.broken.add(SYNTHESIS_FILE);
    await enter(player);
    await player.advance(5000);
    if (hangs) player.run.files.late.set(SYNTHESIS_FILE, 600_000);
    await makeGod(player);
    await player.tap(`${GRANT}.btn_get`, 6000);
    await player.tap(`${MAIN}.btn_five_close`);
    expect([player.windows, player.stored.fiveBlessCar]).toEqual([[], 1]);
  },
);

test('the first video in the blessings window brings a part at once, and the bar then counts toward the next part', async () => {
  const player = await collector();
  await enter(player);
  await player.doubleTap(`${MAIN}.btn_get_part`, VIDEO_OVER_MS);
  expect(player.text(`${GRANT}.title`)).toMatch(/^恭喜你！获得五神之一：[寿福喜禄]神$/);
  await player.tap(`${GRANT}.btn_get`, 600);
  await player.tap(`${MAIN}.btn_get_part`, VIDEO_OVER_MS);
  expect(player.text(`${MAIN}.five_prog_text`)).toBe('再看3次视频，必得五神之一');
  expect(player.text(`${MAIN}.progtext`)).toBe('2/5');
  expect(player.reports(3401)).toEqual(['0', '1', '0', '1']);
});

test('three blessing parts from one reward are shown one after the other, even if the player closes them in a hurry', async () => {
  const player = await collector();
  player.game.ActiveMgr.Inst.getPartByTaskByNum(3, ActiveFrom.TaskInvited);
  const owned = () => Object.values(player.stored.fiveBlessCarPart).reduce((sum, count) => sum + count);
  for (const parts of [1, 2, 3]) {
    await player.advance(300);
    expect([player.sees(GRANT), owned()]).toEqual([true, parts]);
    await player.doubleTap(`${GRANT}.btn_get`, 600);
  }
  await player.advance(3000);
  expect([player.windows, owned()]).toEqual([[], 3]);
});

test("a blessing part that arrives while the previous part's window fades out is fully visible", async () => {
  const player = await collector();
  await player.open('WinGetFiveBlessCar', { type: 1, id: 'gear' });
  await player.tap(`${GRANT}.btn_get`, 300);
  await player.open('WinGetFiveBlessCar', { type: 1, id: 'tyre' });
  await player.advance(1000);
  expect([player.text(`${GRANT}.title`), player.find(GRANT).alpha]).toEqual([
    '恭喜你！获得五神之一：喜神',
    1,
  ]);
  await player.tap(`${GRANT}.btn_compose`, 600);
  expect(player.windows).toEqual([MAIN]);
});

test.each(['android', 'messenger'] as const)(
  "on %s, a blessings period runs to its end: settlement, a new period, and the cash prize for the player's rank",
  async host => {
    const player = await collector(
      { fiveBlessCarPart: eachPart(1) },
      { host, world: new World(june(15, 22, 59)) },
    );
    player.services.setPlayer(player.openid, { blessings: { gods: 39 } });
    await enter(player);
    await makeGod(player);
    await player.tap(`${GRANT}.btn_get`, 600);
    expect([player.text(`${MAIN}.my_rank`), player.text(`${MAIN}.get_money`)]).toEqual([
      '实时排名:1',
      '88元',
    ]);
    expect(player.text(`${MAIN}.active_time`)).toMatch(/^活动结束倒计时 {2}0天0小时0分\d+秒$/);

    player.run.host.jumpWallTime(60_000);
    await player.waitFor(`${MAIN}.btn_get_redpack`, 1100);
    expect(player.text(`${MAIN}.active_time`)).toMatch(/^奖励结算中 {2}0天0小时59分/);
    expect(player.sees(`${MAIN}.btn_task`)).toBe(false);
    expect(player.text(`${MAIN}.five_prog_text`)).toBe('本期请神已结束，下期再来');

    player.run.host.jumpWallTime(HOUR);
    await player.waitFor('winGetRankRedBag', 7000);
    await player.advance(300);
    await player.doubleTap('winGetRankRedBag', OPENED_MS);
    expect([player.text('winHasGetRankRedBag.t_number'), wallet(player)]).toEqual(['88元', [88]]);
    expect(player.reports(3404)).toEqual(['1 88']);
    await player.tap('winHasGetRankRedBag.btn_sure');
    expect(player.text(`${MAIN}.my_five_car`)).toBe('我的五福神数量:0');
    await player.tap(`${MAIN}.btn_five_close`);
    await enter(player);
    expect(player.windows).toEqual([MAIN]);
  },
);

test('a player without a cash prize in the blessings ranking gets coins instead, and only once', async () => {
  const player = await collector({ lastActiveGet: false });
  const before = player.game.GameMgr.Inst.data.currency.Coin;
  await enter(player);
  await player.tap('winGetCoin.btn_sure');
  await player.tap(`${MAIN}.btn_five_close`);
  await enter(player);
  expect([player.windows, player.stored.currency.Coin - before]).toEqual([[MAIN], 20_000]);
});

test("a god made from blessing parts counts in the ranking, even if the backend's replies are unreadable for a while", async () => {
  const player = await collector({ fiveBlessCar: 0 });
  const compose = () => player.game.ActiveMgr.Inst.changeCurrencyFiveBlessCar(MathType.add);
  compose();
  await player.advance(MINUTE);
  player.services.answer('vrkSynthesis.action', 'nonsense');
  compose();
  await player.advance(MINUTE / 2);
  player.services.lift();
  await player.advance(5 * MINUTE);
  expect(player.services.player(player.openid).blessings.gods).toBe(2);
});

test.each([
  { order: { error: 43 }, told: /^请登录后再提现哦!$/ },
  { order: { error: 2009 }, told: /^已经领取过奖励啦~2009$/, isOver: true },
  { order: { error: 7 }, told: /^提现出错:7$/ },
  { order: 'nonsense' as const, told: /^提现出错:/ },
  { order: 'nothing' as const, told: /^未收到提现结果/ },
  { order: { delay: 8000 }, told: /^未收到提现结果/ },
])(
  'if the payment of a ranking prize is answered with $order, the prize is offered again unless it was already paid',
  async ({ order, told, isOver }) => {
    const player = await collector({ lastActiveGet: false, lastActiveReward: 5 });
    player.services.answer('vrkActiveRankDraw.action', order);
    await enter(player);
    await player.tap('winGetRankRedBag');
    await player.waitFor(() => player.words.some(words => told.test(words)), OPENED_MS);
    await player.tap(`${MAIN}.btn_five_close`);
    await enter(player);
    expect(player.windows).toEqual(isOver ? [MAIN] : [MAIN, 'winGetRankRedBag']);
  },
);

test('if a blessings period ends while the player is in another game, its prize is shown only when the blessings are opened again', async () => {
  const player = await collector({}, { world: new World(june(15, 22, 50)) });
  await enter(player);
  await player.tap(`${MAIN}.btn_five_close`);
  player.game.EventMgr.Inst.SendEvent('GAME_OVER_INIT_ACTIVE');
  await player.open('RedBagRainScene');
  await player.tap('redBagRainSecen.readyComp');
  player.game.GameMgr.Inst.data.lastActiveGet = false;
  player.game.EventMgr.Inst.SendEvent('GAME_OVER_INIT_ACTIVE');
  // Move the clock past 23:00, when the blessings period ends. Its prize must not be shown during the rain of red packets.
  player.run.host.jumpWallTime(HOUR / 4);
  await player.advance(1500);
  expect(player.windows).toEqual([]);
  player.game.ViewMgr.Inst.currentScene!.hide();
  await player.open('LobbyScene');
  await enter(player);
  expect(player.windows).toEqual([MAIN, 'winGetCoin']);
});
