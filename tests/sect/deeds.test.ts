import { expect, test, vi } from 'vitest';
import type { Order } from '../../services/index.ts';
import type { SectMessage } from '../../src/game/model/datavo/entries.ts';
import { closeWindows } from '../lobby/steps.ts';
import { overhearWindows } from '../player/overhear.ts';
import type { HeadlessPlayer } from '../player/play.ts';
import { openPacket, withoutBlessings } from '../player/steps.ts';
import { DAY, MINUTE } from '../player/time.ts';
import { countLate } from '../player/wording.ts';
import { doDeed, FOE, FRIEND, inHall, OPERATE, onTerrace, STORY, travelTo, VIDEO_COINS } from './steps.ts';

const TAKE_BUTTON = `${STORY}.btn_sure`;
const END_OF_VIDEO = 'vrkendVideo2.action';
const WAITING_SIGN = 'winloading';
const canLeaveScene = (player: HeadlessPlayer) => player.canTap('SectScene.btn_close');

/** Delays the ad tag, by which the game decides whether a visit or plunder starts by itself. Returns a function that tells it. */
function delayAdTag({ game }: HeadlessPlayer): (tag: number) => void {
  let tell = (_tag: number) => {};
  vi.spyOn(game.qj_common.tovik, 'getADTag').mockReturnValue(new Promise(resolve => (tell = resolve)));
  return tag => tell(tag);
}

test('the first visit to another sect each day is free, and the second visit costs a video', async () => {
  const player = await inHall();
  vi.spyOn(player.game.GameDataMgr.Inst, 'getCommonRedbagValue').mockReturnValue(0.25);
  player.screen.adOutcomes.rewarded = 'tapped';
  for (const windowsAfter of [[], ['winAddExtraRedProgCommon']]) {
    await travelTo(player, FRIEND);
    expect(player.sees(`${OPERATE}.emblem`)).toBe(windowsAfter.length > 0);
    await doDeed(player);
    expect(player.text(`${STORY}.t_Desc`)).toMatch(/^你拜访了丹霞宫的.+，与其坐而论道/);
    await player.tap(TAKE_BUTTON);
    await openPacket(player);
    expect(player.windows).toEqual(windowsAfter);
  }
  expect([player.reports(4502), player.reports(4503)]).toEqual([
    ['0.25 1', '0.5 1'],
    ['0', '1'],
  ]);
  expect(player.text('SectScene.t_visitCount')).toBe('2');
  expect(player.stored).toMatchObject({
    currency: { RedBag: 0.75 },
    sect_dailyVisitCount: 2,
    sect_curContribution: 2,
    sect_totalContribution: 2,
  });
});

test.each([
  ['successful', 0.9, 0.5, '获得了大量仙玉'],
  ['failed', 0.175, 0.75, '匆忙遁走'],
])('a %s plunder of another sect pays %d times as many coins as a video', async (_, share, luck, story) => {
  const player = await inHall();
  await travelTo(player, FOE);
  const random = vi.spyOn(Math, 'random').mockReturnValue(luck);
  await doDeed(player);
  random.mockRestore();
  expect(player.text(`${STORY}.t_Desc`)).toContain(story);
  const before = player.stored.currency.Coin;
  await player.doubleTap(TAKE_BUTTON);
  expect(player.stored.currency.Coin - before).toBeCloseTo(share * VIDEO_COINS, -1);
});

test('tapping several times starts only one plunder, and only when its scene is visible', async () => {
  const player = await inHall({ switches: { forceVideoConfig: '3,1' }, save: { curForceVideoFuncCount: 1 } });
  const tellTag = delayAdTag(player);
  await travelTo(player, FOE);
  const opened = overhearWindows(player);
  await player.doubleTap(OPERATE, 1500);
  expect([player.canTap(OPERATE), player.canTap('SectInteractionScene.btn_close')]).toEqual([false, false]);
  tellTag(3);
  await player.advance(100);
  expect(player.sees('SectInteractionScene.playerFlyComp')).toBe(false);
  await player.advance(6000);
  expect([opened().length, player.stored.sect_dailyPlunderCount]).toEqual([1, 1]);
});

test('after the player has ignored enough video offers, the next visit to another sect starts by itself', async () => {
  const player = await inHall({ switches: { forceVideoConfig: '3,1' }, save: { curForceVideoFuncCount: 1 } });
  vi.spyOn(player.game.qj_common.tovik, 'getADTag').mockResolvedValue(3);
  await player.tap(`SectScene.btn_sect${FRIEND}`);
  await player.tap('winSect.btn_operate');
  await player.waitFor(STORY, 8000);
});

test("a plunder that should start by itself doesn't start if the player has already left the other sect", async () => {
  const player = await inHall({ switches: { forceVideoConfig: '3,1' }, save: { curForceVideoFuncCount: 1 } });
  const tellTag = delayAdTag(player);
  await travelTo(player, FOE);
  await player.tap('SectInteractionScene.btn_close', 3000);
  tellTag(3);
  await player.advance(8000);
  expect([player.windows, player.stored.sect_dailyPlunderCount]).toEqual([[], 0]);
});

test("a plunder that the backend refuses, or whose required video isn't available, isn't counted as one of the day's plunders", async () => {
  const player = await inHall();
  const counted = () => player.stored.sect_dailyPlunderCount;
  const setOut = async (mishap: () => void) => {
    await travelTo(player, FOE);
    mishap();
    await player.tap(OPERATE, 10_000);
    player.services.lift();
    player.screen.adOutcomes.rewarded = 'watched';
  };
  const fails = async (mishap: () => void, before: number) => {
    await setOut(mishap);
    expect([player.windows, canLeaveScene(player), counted()]).toEqual([[], true, before]);
  };
  const succeeds = async (mishap: () => void, after: number) => {
    await setOut(mishap);
    await player.waitFor(STORY);
    expect(counted()).toBe(after);
    await player.tap(TAKE_BUTTON);
    await player.tap('winGetCoin.btn_sure');
    await closeWindows(player);
  };
  await fails(() => player.services.answer('sectLevel.action', { error: 1 }), 0);
  await succeeds(() => player.services.answer('sectLevel.action', 'lost', 1), 1);
  await fails(() => Object.assign(player.screen.adOutcomes, { rewarded: 'none' }), 1);
  await succeeds(() => player.services.answer(END_OF_VIDEO, 'lost'), 2);
  await fails(() => player.services.answer(END_OF_VIDEO, 'nothing'), 2);
  await player.waitFor(STORY);
  expect(counted()).toBe(3);
});

test('what a plunder has won can still be taken after a restart of the app', async () => {
  const player = await inHall();
  await travelTo(player, FOE);
  await doDeed(player);
  await player.restart();
  const { Coin } = player.stored.currency;
  await player.tapWhenThere(TAKE_BUTTON);
  await player.tapWhenThere('winGetCoin.btn_sure');
  expect(player.stored.currency.Coin).toBeGreaterThan(Coin);
  expect([player.stored.sect_VisitPlunderMessageList.length, player.windows]).toEqual([1, []]);
});

test.each([
  ['free visit', FRIEND, 'sectLevel.action', 0, 'android'],
  ['free plunder on the day before', FOE, 'sectLevel.action', DAY, 'ios'],
  ['plunder for a video', FOE, END_OF_VIDEO, 0, 'android'],
  ['visit for a video on the day before', FRIEND, END_OF_VIDEO, DAY, 'messenger'],
] as const)(
  'a %s whose reply was lost when the app ended is shown once after the restart',
  async (_, sect, action, awayMs, host) => {
    const player = await inHall({ host });
    const isPaid = action === END_OF_VIDEO;
    const done = () => player.stored.sect_totalVisitCount + player.stored.sect_totalPlunderCount;
    if (isPaid) {
      await travelTo(player, sect);
      await doDeed(player);
      await closeWindows(player);
    }
    player.screen.adOutcomes.rewarded = 'tapped';
    await travelTo(player, sect);
    const before = done();
    const { length: asked } = player.services.requests(action);
    player.services.answer(action, 'lost');
    await player.tap(OPERATE, 0);
    await player.waitFor(() => player.services.requests(action).length > asked + (isPaid ? 0 : 1));
    player.services.lift();
    await player.restart({ awayMs });
    withoutBlessings(player);
    await player.waitFor(STORY);
    await closeWindows(player);
    await player.restart();
    await player.advance(5000);
    expect([done() - before, player.services.player(player.openid).sect.points]).toEqual([1, done()]);
  },
);

test.each([
  ['was counted, but its reply was lost', 'lost'],
  ['never reached the backend', 'nothing'],
] as const)(
  'a free plunder that is tried again because there was no reply takes place only once (the first request %s)',
  async (_, order) => {
    const player = await inHall();
    const isSent = () => player.services.requests('sectLevel.action').at(-1)?.params.type === '3';
    await travelTo(player, FOE);
    // Disturb two requests, because the scene sends one of its own before the one for the plunder.
    player.services.answer('sectLevel.action', order, 2);
    await player.tap(OPERATE, 0);
    await player.waitFor(isSent);
    player.services.answer('sectLevel.action', 'nothing');
    await player.advance(4000);
    await travelTo(player, FOE);
    await player.tap(OPERATE, 1900);
    player.services.lift();
    player.services.answer('sectLevel.action', 'nothing', 1);
    await player.waitFor(STORY);
    await closeWindows(player);
    await player.advance(MINUTE);
    expect([player.windows, player.stored.sect_dailyPlunderCount]).toEqual([[], 1]);
  },
);

test('a failed free visit and a failed free plunder show one error message each', async () => {
  const player = await inHall();
  const told = () => player.words.filter(words => words === '网络异常，请重试').length;
  for (const sect of [FRIEND, FOE]) {
    await travelTo(player, sect);
    await player.tap(OPERATE, sect === FRIEND ? 1900 : 2100);
    player.services.answer('sectLevel.action', 'nothing', 2);
    await player.waitFor(told);
    expect(told()).toBe(1);
    await player.advance(3000);
  }
});

test.each([
  ['visit', FRIEND],
  ['plunder', FOE],
])(
  'if the video for a sect %s exceeds the daily limit, the message names the limit, not the network',
  async (_, sect) => {
    const player = await inHall();
    await travelTo(player, sect);
    await doDeed(player);
    await closeWindows(player);
    player.services.answer(END_OF_VIDEO, { error: 102 });
    await travelTo(player, sect);
    await player.tap(OPERATE);
    await player.waitFor(() => player.words.includes('今日视频次数已达上限，请明日再来哦！'));
    await player.advance(1000);
    expect(player.words.join()).not.toContain('网络');
  },
);

test.each<[string, Order, number, string]>([
  ['comes late', { delay: 1500 }, 0, '领取奖励'],
  ['is a late refusal', { delay: 1500 }, 1, '数据错误'],
  ['never comes', 'nothing', 0, '网络异常，请重试'],
])(
  'after a free plunder, a sign shows that the game is waiting, and then disappears (the reply %s)',
  async (_, order, plunders, outcome) => {
    const player = await inHall();
    await travelTo(player, FOE);
    player.services.setPlayer(player.openid, { today: { plunders } });
    player.services.answer('sectLevel.action', order);
    await player.tap(OPERATE, 0);
    await player.waitFor(WAITING_SIGN);
    expect(player.words).not.toContain(outcome);
    await player.waitFor(() => !player.sees(WAITING_SIGN), 5000);
    expect(player.words).toContain(outcome);
  },
);

test('while the backend counts the video for a visit to another sect, a sign shows that the game is waiting, until the player leaves', async () => {
  const player = await inHall();
  await travelTo(player, FRIEND);
  await doDeed(player);
  await closeWindows(player);
  await travelTo(player, FRIEND);
  player.services.answer(END_OF_VIDEO, { delay: 1900 });
  await player.tap(OPERATE, 0);
  await player.waitFor(WAITING_SIGN);
  await player.tap('SectScene.btn_close', 100);
  expect([player.sees(WAITING_SIGN), player.sees('lobbyscene')]).toEqual([false, true]);
});

test('if the backend counts late, a second visit to another sect on the same day still costs a video', async () => {
  const player = await inHall();
  countLate(player, 'sectLevel.action');
  for (const _ of ['free', 'paid']) {
    await travelTo(player, FRIEND);
    await doDeed(player);
    await closeWindows(player);
  }
  expect([player.reports(4503), player.services.player(player.openid).sect.points]).toEqual([['0', '1'], 2]);
});

test('if the request for a visit to another sect is lost, the player gets no reward for the visit', async () => {
  const player = await inHall();
  player.services.setManner({ countsLateMs: 3000 });
  for (const _ of ['free', 'paid']) {
    await travelTo(player, FOE);
    await doDeed(player);
    await closeWindows(player);
  }
  const { services } = player.run.world;
  const { handle } = services;
  services.handle = request => (request.url.includes('type=2') ? undefined : handle(request));
  await travelTo(player, FRIEND);
  await player.tap(OPERATE, MINUTE);
  expect([player.windows, player.stored.sect_totalVisitCount]).toEqual([[], 0]);
});

test("the day's free sect visit is rewarded only once, even if the player tries it ten times during an outage", async () => {
  const player = await inHall();
  player.services.answer('game', 'lost');
  for (let visit = 0; visit < 10; visit++) {
    await travelTo(player, FRIEND);
    await player.tap(OPERATE, 6000);
  }
  await player.advance(MINUTE);
  player.services.clearRequests();
  await player.advance(MINUTE);
  expect(player.services.requests('sectLevel.action').length).toBeLessThanOrEqual(2);
  player.services.lift();
  await player.waitFor(STORY, MINUTE);
  await closeWindows(player);
  await player.advance(MINUTE);
  expect([player.windows, player.stored.sect_dailyVisitCount]).toEqual([[], 1]);
});

test('a visit to another sect shows its result even if the background picture and the animation are missing', async () => {
  const player = await inHall();
  for (const { skin } of player.game.ConfigMgr.Inst.GetSceneBgConfigList())
    player.run.files.broken.add(`res/bg/${skin}.jpg`);
  player.run.files.broken.add('res/ani/guangzhu.sk');
  await travelTo(player, FRIEND);
  await doDeed(player);
});

test('the message about a plunder stays until the player takes revenge on the plunderer', async () => {
  const name = '[size=99]大&盗%';
  const message = (time: number, type: number, sectId: number): SectMessage => ({
    time,
    type,
    sectId,
    name,
    value: 12.9,
    clickCount: 0,
    headIcon: '',
  });
  const player = await inHall({
    save: {
      sect_showMessageList: [message(1, 1, FOE), message(2, 0, FRIEND)],
      sect_ShowMessageRedPoint: true,
    },
  });
  const OLDEST = 'winSectMessage.list_message.1';
  const setOut = async () => {
    await player.tap('SectScene.btn_message');
    expect(player.text(`${OLDEST}.t_Dsec`)).toBe('星月楼的［size=99]大盗掠夺了你，你损失惨重，失去了12仙玉');
    await player.tap(`${OLDEST}.btn_revenge`);
    await onTerrace(player);
  };
  await setOut();
  await player.tap('SectInteractionScene.btn_close');
  expect(player.page('SectScene.btn_message', 'redPoint')).toBe(0);
  await setOut();
  await doDeed(player);
  await player.tap(TAKE_BUTTON);
  await player.tap('winGetCoin.btn_sure');
  expect(player.reports(4508)).toHaveLength(1);

  await player.tap('SectScene.btn_message');
  expect([player.sees('winSectMessage.list_message.0.btn_returnVisit'), player.sees(OLDEST)]).toEqual([
    true,
    false,
  ]);
  await player.open('WinSectContributionMessage');
  expect(player.text('winSectContributionMessage.list_message.0.t_Dsec')).toBe(
    '对星月楼的［size=99]大盗发起了掠夺',
  );
});
