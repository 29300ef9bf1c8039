/*
 * Checks when the game hands out blessing parts and how a full set of them becomes a god. The
 * tests start a headless player with `collector`, change single fields of its save, and then call
 * the game's managers directly instead of playing through each video or purchase. Results are read
 * from the live data, from the save, or from the simulated backend. Tests that depend on luck
 * replace `Math.random`, which is shared by the whole process and therefore restored after each
 * test. The later tests cover reports to the backend that fail or come late, and the red dot of
 * the tasks.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { ActiveFrom } from '../../src/game/def/ActiveFrom.ts';
import { EnumFBTaskID } from '../../src/game/def/EnumFBTaskID.ts';
import { MathType } from '../../src/game/def/MathType.ts';
import { closeWindows } from '../lobby/steps.ts';
import { overhearReports } from '../player/overhear.ts';
import type { HeadlessPlayer } from '../player/play.ts';
import { NONSENSE, REFUSAL, REPLY_MS, SILENCE, TIMEOUT_MS } from '../player/replies.ts';
import { MINUTE } from '../player/time.ts';
import { watchVideo } from '../videos/steps.ts';
import { collector } from './steps.ts';

/**
 * `Math.random` returns values from 0 up to, but not including, 1. The unlucky value is the
 * largest number below 1 that a double can hold, so it fails every chance smaller than 1.
 */
const LUCKIEST_RANDOM = 0.001;
const UNLUCKIEST_RANDOM = 1 - Number.EPSILON / 2;
/**
 * Puts the first rare part far beyond the number of videos that these tests count. Otherwise, a
 * rare part could take the place of an ordinary one and change the expected lists.
 */
const NO_HIGH_PART = { highFiveBlessCarPartVideo1: 9999 };

afterEach(() => void vi.restoreAllMocks());

/**
 * `body` is the only rare kind. The counts come from the live data, so they also include parts
 * that haven't been saved yet.
 */
function countOwnedParts({ game }: HeadlessPlayer) {
  const { body, chassis, engine, gear, tyre } = game.GameMgr.Inst.data.fiveBlessCarPart;
  return { high: body, low: chassis + engine + gear + tyre };
}

/**
 * Makes the game count `count` watched videos. Returns the numbers of the videos that brought a collectible part, separately
 * for rare parts (`high`) and ordinary ones (`low`).
 */
function countVideos(player: HeadlessPlayer, count: number) {
  // The numbers start at 1 in each call, while the game's own counters go on. In a second call
  // after 7 videos, the number 13 therefore means the 20th video.
  const { GameDataMgr, ActiveMgr } = player.game;
  const paid = { high: [] as number[], low: [] as number[] };
  for (let video = 1; video <= count; video++) {
    // Both counters must go up before the game is asked for a part, because it compares them with
    // the numbers at which parts are due.
    const before = countOwnedParts(player);
    GameDataMgr.Inst.addLowFiveBlessCarPartVideo();
    GameDataMgr.Inst.addHighFiveBlessCarPartVideo();
    ActiveMgr.Inst.getFiveBlessCarPart(ActiveFrom.Video);
    for (const grade of ['high', 'low'] as const)
      if (countOwnedParts(player)[grade] > before[grade]) paid[grade].push(video);
  }
  return paid;
}

test('the first video during the five-blessings activity brings a blessing part, which is saved, reported and ready to be shown', async () => {
  const player = await collector();
  const reports = overhearReports(player, 3402);
  await watchVideo(player);
  // The kind of the part is random, so the test reads it from the save and expects the same kind
  // in the report and in the display.
  const [[id]] = Object.entries(player.stored.fiveBlessCarPart).filter(([, count]) => count > 0);
  expect(countOwnedParts(player)).toEqual({ high: 0, low: 1 });
  expect(reports()).toEqual([`3402 ${id} 15`]);
  expect(player.game.ActiveMgr.getfivecar).toEqual({ type: 1, id });
  expect(player.game.ActiveMgr.Inst.getLowFiveBlessVideo()).toBe(5);
});

test('ordinary blessing parts come at fixed numbers of videos, spread evenly over the four kinds', async () => {
  const player = await collector(NO_HIGH_PART);
  // These are eleven parts, the last of them at video 160. The 40 videos after it bring nothing.
  // Eleven parts over four kinds make 3 + 3 + 3 + 2, and the 0 in the next line is the rare kind.
  expect(countVideos(player, 200).low).toEqual([1, 5, 10, 20, 40, 60, 80, 100, 120, 140, 160]);
  expect(Object.values(player.stored.fiveBlessCarPart).sort()).toEqual([0, 2, 3, 3, 3]);
  expect(player.game.ActiveMgr.Inst.getLowFiveBlessVideo()).toBe(160);
});

test("blessing parts that videos earn before the activity's dates have loaded are given with the next videos", async () => {
  const player = await collector(NO_HIGH_PART);
  const { data } = player.game.GameMgr.Inst;
  data.activeStatus = false;
  // The videos are counted although they bring nothing yet. Parts were due at videos 1 and 5.
  // Videos 8 and 9 deliver these two, one part per video, video 10 brings its own, and video 20
  // the next. In the second call, these are the numbers 1, 2, 3 and 13.
  expect(countVideos(player, 7).low).toEqual([]);
  data.activeStatus = true;
  expect(countVideos(player, 13).low).toEqual([1, 2, 3, 13]);
});

test('taking free coins does not always bring a blessing part', async () => {
  const player = await collector(NO_HIGH_PART);
  // Uses up all eleven parts that videos can bring, so that no part is still owed that the free
  // coins could deliver.
  countVideos(player, 160);
  vi.spyOn(Math, 'random').mockReturnValue(UNLUCKIEST_RANDOM);
  player.game.ActiveMgr.Inst.getFiveBlessCarPart(ActiveFrom.FreeMoney);
  expect(countOwnedParts(player).low).toBe(11);
});

test('rare blessing parts come after set numbers of videos, and each replaces an ordinary part that is due at the same time', async () => {
  const player = await collector({
    highFiveBlessCarPartVideo1: 20,
    highFiveBlessCarPartVideo2: 25,
    highFiveBlessCarPartVideo3: 7,
  });
  // Each field is the distance from the previous rare part: 20, then 20 + 25 = 45, then 45 + 7 =
  // 52. An ordinary part is also due at video 20, but the rare one takes its place, so 20 is
  // missing from `low`.
  expect(countVideos(player, 52)).toEqual({ high: [20, 45, 52], low: [1, 5, 10, 40] });
  // After the third rare part, the counters start again at 0, and new, much longer distances
  // replace the 25 and the 7.
  expect(player.stored).toMatchObject({ highFiveBlessCarPartVideo: 0, highFiveBlessCarPartVideoNum: 0 });
  expect(player.stored.highFiveBlessCarPartVideo2).toBeGreaterThanOrEqual(80);
  expect(player.stored.highFiveBlessCarPartVideo3).toBeGreaterThanOrEqual(140);
});

// Each row closes a single gate, so a failure shows which condition is no longer checked. With all
// gates open, 30 videos would bring several parts.
test.each([
  { gate: 'the level is below 8', fields: { level: 7 } },
  { gate: 'the period is unknown', fields: { activeStatus: false } },
  { gate: 'the period is being settled', fields: { canGetFIveCar: false } },
  { gate: 'blessings are switched off', switches: { active: '0' } },
  { gate: 'the build is under review', noMoney: true },
])(
  'while $gate, the player gets blessing parts for tasks, but not for videos',
  async ({ fields, switches, noMoney = false }) => {
    const player = await collector(fields, { switches });
    player.game.platform.noMoney = noMoney;
    expect(countVideos(player, 30)).toEqual({ high: [], low: [] });
    player.game.ActiveMgr.Inst.getPartByTask(ActiveFrom.TaskInvited);
    expect(countOwnedParts(player).low).toBe(1);
  },
);

test('a rare blessing part earned in the pause before a new blessings period is given after the pause', async () => {
  const player = await collector({ canGetFIveCar: false });
  countVideos(player, 30);
  player.game.GameMgr.Inst.data.canGetFIveCar = true;
  // No further video is counted here. The rare part has been owed since the pause, so it comes
  // without any luck, and before the ordinary parts that are also due.
  player.game.ActiveMgr.Inst.getFiveBlessCarPart(ActiveFrom.FreeMoney);
  expect(countOwnedParts(player)).toEqual({ high: 1, low: 0 });
});

test('even with the worst luck, every eighth purchase of a level brings a blessing part', async () => {
  const player = await collector();
  const { ActiveMgr } = player.game;
  vi.spyOn(Math, 'random').mockReturnValue(UNLUCKIEST_RANDOM);
  const purchases = Array.from({ length: 17 }, (_, index) => index + 1);
  // The filter calls the game once per purchase, in order, and keeps the numbers of those that
  // returned a part. The 17 purchases cover two full rounds of eight and the first miss of a
  // third.
  expect(purchases.filter(() => ActiveMgr.Inst.giveFiveBlessCarPart(ActiveFrom.BuyCar1048))).toEqual([8, 16]);
  // This method only returns the part. Unlike a part from a video, it isn't queued for display.
  expect(ActiveMgr.getfivecar).toBeNull();
  // This is the chance after the part at purchase 16 and the miss at purchase 17.
  expect(player.stored.lowProbability).toBeCloseTo(0.4);
});

test('at the top level, failed level-ups are rewarded with at most four rare blessing parts per blessings period', async () => {
  const player = await collector();
  vi.spyOn(Math, 'random').mockReturnValue(LUCKIEST_RANDOM);
  for (let tries = 0; tries < 10; tries++)
    player.game.ActiveMgr.Inst.getFiveBlessCarPart(ActiveFrom.BuyCar49);
  // All ten tries bring a part. Once the limit of four rare ones is reached, the other six bring
  // ordinary parts instead of nothing.
  expect(countOwnedParts(player)).toEqual({ high: 4, low: 6 });
});

test('a sign-in by video brings a blessing part with the chance that the table gives for sign-ins', async () => {
  const { game } = await collector();
  const { low } = game.ConfigMgr.Inst.GetConfigByName('ActiveRate_ActiveRate.json')![3];
  const signWithLuck = (luck: number) => {
    vi.spyOn(Math, 'random').mockReturnValue(luck);
    return game.ActiveMgr.Inst.giveFiveBlessCarPart(ActiveFrom.SignVideo);
  };
  expect(signWithLuck(LUCKIEST_RANDOM)).toBe('body');
  // The limit itself still wins, and 0.001 above it gets nothing. The same random value may also
  // choose the kind, so any of the four ordinary kinds is accepted.
  expect(signWithLuck(low)).toMatch(/chassis|engine|gear|tyre/);
  expect(signWithLuck(low + 0.001)).toBeUndefined();
});

test('an ordinary blessing part is always one of the kinds that the player has fewest of, with equal chances', async () => {
  const { game } = await collector({
    fiveBlessCarPart: { body: 0, chassis: 2, engine: 0, gear: 0, tyre: 1 },
  });
  // The draw doesn't add the part to the player's parts. Otherwise, the counts would shift, and
  // other kinds would appear among the 400 results. `body` also stands at 0 but must never be
  // drawn, because it is the rare kind.
  const drawn = Array.from({ length: 400 }, () => game.ActiveMgr.Inst.randomFiveCarPart());
  expect([...new Set(drawn)].sort()).toEqual(['engine', 'gear']);
  // With equal chances, 200 of 400 are expected, with a standard deviation of 10. A fair draw
  // practically never misses by 50.
  expect(Math.abs(drawn.filter(part => part === 'gear').length - 200)).toBeLessThan(50);
});

test('several blessing parts from one task are shown one after the other, and the rest still come after a restart', async () => {
  const player = await collector();
  player.game.ActiveMgr.Inst.getPartByTaskByNum(2, ActiveFrom.TaskInvited);
  // The second task must add its parts to those still waiting, not replace them: 2 + 2 = 4 at the
  // end.
  player.game.ActiveMgr.Inst.getPartByTaskByNum(2, ActiveFrom.TaskInvited);
  await player.tap('wingetfiveblesscar.btn_get', 1000);
  expect(countOwnedParts(player).low).toBe(2);
  await player.restart();
  await player.advance(1000);
  await closeWindows(player);
  expect(countOwnedParts(player).low).toBe(4);
});

test.each([
  { backend: 'has counted one god less', order: undefined, gods: 1 },
  { backend: 'counts -1', order: { reply: { error: 0, CarNum: -1 } }, gods: 2 },
  { backend: 'names no count', order: { reply: { error: 0 } }, gods: 2 },
  { ...REFUSAL, order: { reply: { error: 7, CarNum: 0 } }, gods: 2 },
  { ...NONSENSE, gods: 2 },
  { ...SILENCE, gods: 2 },
])(
  "the number of gods (full sets of blessing parts) follows the backend's count, but unusable replies are ignored (the backend $backend)",
  async ({ order, gods }) => {
    // The save starts with one god that the backend doesn't know. After the next one, the game has
    // 2 and the backend 1. A usable reply brings the game down to 1, and any other reply leaves it
    // at 2.
    const player = await collector({ fiveBlessCar: 1 });
    if (order) player.services.answer('vrkSynthesis.action', order);
    player.game.ActiveMgr.Inst.changeCurrencyFiveBlessCar(MathType.add);
    // The new god is ready to be shown at once, before the backend has replied.
    expect(player.game.ActiveMgr.getfivecar).toEqual({ type: 0 });
    await player.advance(order === SILENCE.order ? TIMEOUT_MS : REPLY_MS);
    expect(player.stored.fiveBlessCar).toBe(gods);
  },
);

test.each([
  { situation: 'first god, request lost', earlier: 0, order: 'nothing', next: 'opens the blessings' },
  { situation: 'first god, reply lost', earlier: 0, order: 'lost', next: 'opens the blessings' },
  { situation: 'second god, request lost', earlier: 1, order: 'nothing', next: 'opens the blessings' },
  { situation: 'second god, reply lost', earlier: 1, order: 'lost', next: 'opens the blessings' },
  {
    situation: 'second god, request lost, then a third god',
    earlier: 1,
    order: 'nothing',
    next: 'makes another',
  },
  { situation: 'second god, reply lost, then a third god', earlier: 1, order: 'lost', next: 'makes another' },
] as const)(
  'a full set of blessing parts gives the player exactly one god, even if the report to the backend fails ($situation)',
  async ({ earlier, order, next }) => {
    const player = await collector();
    const make = async (waitMs = REPLY_MS) => {
      player.game.ActiveMgr.Inst.changeCurrencyFiveBlessCar(MathType.add);
      await player.advance(waitMs);
    };
    if (earlier) await make();
    // With 'nothing', the backend never hears of the god, so the game must report it again. With
    // 'lost', the backend has already counted it, so a repeated report must not add another. The
    // order applies to one request, so later reports get through.
    player.services.answer('vrkSynthesis.action', order, 1);
    await make(TIMEOUT_MS);
    await player.restart();
    if (next === 'makes another') await make();
    else await player.open('WinFiveBlessCar');
    await player.advance(10_000);
    // For example, one earlier god, one with a failed report and one more make 1 + 2 = 3. The
    // backend and the save must both arrive at this number.
    const gods = earlier + (next === 'makes another' ? 2 : 1);
    expect(player.services.player(player.openid).blessings.gods).toBe(gods);
    expect(player.stored.fiveBlessCar).toBe(gods);
  },
);

test('if replies always come late, a new blessings god is reported to the backend at most twice', async () => {
  const player = await collector();
  const list = JSON.stringify([{ openId: 'rival', show: '白鹤', dataValue: 99 }]);
  player.services.answer('vrkGetActiveRank.action', { reply: { error: 0, list } });
  player.services.answer('vrkSynthesis.action', { delay: 3000 });
  player.game.ActiveMgr.Inst.changeCurrencyFiveBlessCar(MathType.add);
  // Leaves plenty of time for repeated reports. A late reply doesn't undo the count in the
  // backend, so endless repeats would show up as extra gods.
  await player.advance(10 * MINUTE);
  expect(player.services.player(player.openid).blessings.gods).toBeLessThanOrEqual(2);
});

const { all, invite, playOtherGame, video } = EnumFBTaskID;
const claims = (...tasks: number[]) => ({
  dailyFBTaskGetCounts: tasks.map(taskId => ({ taskId, getCount: 1 })),
});

// The reward for videos needs 80 of them on one day. With the other three tasks claimed, the task
// `all` becomes claimable itself, which lights the dot without any new activity. A
// `stopReportDataTime` of 1 lies in 1970, so the period is long over.
test.each([
  { day: '79 videos', fields: { dailyFBPlayVideoCount: 79 }, isLit: false },
  { day: '80 videos', fields: { dailyFBPlayVideoCount: 80 }, isLit: true },
  {
    day: '80 videos, already claimed',
    fields: { dailyFBPlayVideoCount: 80, ...claims(video) },
    isLit: false,
  },
  {
    day: '80 videos, but the period is over',
    fields: { dailyFBPlayVideoCount: 80, stopReportDataTime: 1 },
    isLit: false,
  },
  { day: '80 videos at level 7', fields: { dailyFBPlayVideoCount: 80, level: 7 }, isLit: false },
  { day: 'a friend invited', friends: 1, isLit: true },
  { day: 'other games played', fields: { dailyFBDownloadPlayOtherGame: 3 }, isLit: false },
  { day: 'three tasks claimed', fields: claims(invite, playOtherGame, video), isLit: true },
  { day: 'all four claimed', fields: claims(all, invite, playOtherGame, video), friends: 1, isLit: false },
])(
  'the blessings tasks have a red dot only while the player can claim a reward ($day)',
  async ({ fields, friends = 0, isLit }) => {
    const { game } = await collector(fields);
    // The number of invited friends is set on the running game, because it isn't one of the fields
    // passed to `collector`.
    game.GameMgr.Inst.dailyInviteNewCount = friends;
    expect(game.ActiveMgr.Inst.hasFBTaskCanGet()).toBe(isLit);
  },
);
