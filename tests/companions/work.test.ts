/*
 * Tests the work that companions do for pay: choosing them for four places, waiting two hours,
 * collecting coins, and unlocking the fourth place with a video. The tests act through taps on
 * named parts of the windows, then compare the screen with the stored data. Several share
 * `fishingWithSlowAd`, which leaves a video running so that the test can do something else before
 * it ends. The kinds of work keep separate flags for the fourth place, and many expectations check
 * that one kind doesn't affect another.
 */
import { expect, test } from 'vitest';
import { WorkType } from '../../src/game/def/WorkType.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import type { HeadlessPlayer } from '../player/play.ts';
import { inHall, VIDEO_COINS } from '../sect/steps.ts';
import { ids, owning, start, takeCoins } from './steps.ts';

const TWO_HOURS = 7_200_000;
const PILGRIMS = ['tang', 'sunwukong', 'bajie', 'wujing'] as const;
const CLOCK = 'WinWork.countDown';
/**
 * Places count from 0, so index 3 is the fourth place, which stays locked until a video has been
 * watched.
 */
const LOCK = 'WinWork.workList.3.btn_lock';
const UNLOCK = 'winGetWorkChance.btn_videoGet';

async function choose(player: HeadlessPlayer, ...positions: number[]): Promise<void> {
  // The taps must run one after the other, because the order of choice decides who gets a free
  // place and who is left for the locked one.
  for (const position of positions) await player.tap(`WinWork.list.${position}.btn_work`);
}

/** Fills the three free places for fishing, and starts a slow video that unlocks the fourth. */
async function fishingWithSlowAd(): Promise<HeadlessPlayer> {
  const player = await start({ save: owning(...PILGRIMS) });
  await player.open('WinWork', WorkType.fishing);
  // The first three choices fill the free places. The fourth finds only the locked place, and so
  // leads to the window with the `UNLOCK` button.
  await choose(player, 0, 1, 2, 3);
  // The outcome must be set before the tap that starts the video.
  player.screen.adOutcomes.rewarded = 'slow';
  await player.tap(UNLOCK);
  await player.tap('winGetWorkChance.btn_close');
  return player;
}

test('companions who were sent to work earn coins even while the game is closed', async () => {
  // The flag in the save opens the fourth place from the start, so the four pilgrims fit without a
  // video and the fifth companion finds no place.
  const player = await inHall({ save: { ...owning(...PILGRIMS, 'yutu'), patrolingExtraChanceFlag: true } });
  const call = () => player.text('SectScene.btn_patroling.call');
  expect(call()).toBe('有活儿');
  await player.tap('SectScene.btn_patroling');
  await player.tap('WinWork.btnWork');
  expect(player.words).toContain('请先上阵仙友');
  await choose(player, 0, 1, 2, 3, 4);
  expect(player.words).toContain('工位已满');
  await player.tap('WinWork.btnWork');
  expect(call()).toBe('');
  const { startTime } = player.stored.patrolingData;

  // The game is closed for 7,180 of the 7,200 seconds, so that about 20 seconds of work remain
  // after the restart. This is short enough for the clock to show `00:00:` and the seconds.
  await player.restart({ awayMs: TWO_HOURS - 20_000 });
  await player.open('SectScene');
  await player.tap('SectScene.btn_patroling');
  // Measures the remaining time by the game's own clock, because the restart and the taps have
  // also taken some time. The label shows whole seconds, hence the tolerance of one second below.
  const left = startTime + TWO_HOURS - player.game.QJCommonMgr.Inst.nowTime;
  expect(
    Math.abs(Number(player.text(`${CLOCK}.countDown`).replace('00:00:', '')) - left / 1000),
  ).toBeLessThan(1);
  // One second before the end, a tap on the clock must not pay yet: no window opens over
  // `WinWork`, and the lobby still announces nothing.
  await player.tap(CLOCK, left - 1000);
  expect([player.windows, call()]).toEqual([['WinWork'], '']);
  // Moves from one second before the end to about 1.1 seconds after it, so that the work is surely
  // finished.
  await player.advance(2100);
  expect(call()).toBe('有收获');

  await player.tap(CLOCK);
  await player.tap('winGetCoinDoubleCommon.btn_get');
  // The factor 2.1 is 1 plus three bonuses: 0.15 for the monk, 0.35 for the monkey, and 0.6 for the complete set of four.
  expect(await takeCoins(player)).toBe(Math.floor((VIDEO_COINS * 0.3 * 2.1) / 2));
  // Collecting the pay frees the companions: the stored work is empty again, and the button that
  // starts work is back.
  expect([player.stored.patrolingData, player.sees('WinWork.btnWork')]).toEqual([
    { arr: [], startTime: 0 },
    true,
  ]);
});

test('a watched video permanently unlocks the fourth work slot for companions, but only for one kind of work', async () => {
  const player = await start({ save: owning(...PILGRIMS) });
  await player.open('WinWork', WorkType.fishing);
  await choose(player, 0, 1, 2, 3);
  // A video that the player skips must leave the lock in place, and the same button must then work
  // for a second attempt.
  player.screen.adOutcomes.rewarded = 'skipped';
  await player.tap(UNLOCK, VIDEO_OVER_MS);
  expect(player.sees(LOCK)).toBe(true);
  player.screen.adOutcomes.rewarded = 'watched';
  await player.tap(UNLOCK, VIDEO_OVER_MS);
  // The companion whose choice led to the video takes the new place without another tap.
  expect([player.sees('WinWork.workList.3.role'), player.stored.fishingExtraChanceFlag]).toEqual([
    true,
    true,
  ]);

  // Felling has its own flag and its own places, so here the fourth place is still locked and the
  // first one is empty.
  await player.open('WinWork', WorkType.felling);
  expect([player.sees(LOCK), player.sees('WinWork.workList.0.role')]).toEqual([true, false]);
});

// The fishing place must be unlocked whatever the player does during the video. `seated` tells
// whether the chosen companion also appears in it, which is expected only if the player just
// waits.
test.each<{ meanwhile: string; act(player: HeadlessPlayer): Promise<void>; seated?: boolean }>([
  { meanwhile: 'the player waits', act: async () => {}, seated: true },
  { meanwhile: 'the three other companions start to work', act: player => player.tap('WinWork.btnWork') },
  { meanwhile: 'the player closes the window', act: player => player.tap('WinWork.btn_close') },
  {
    meanwhile: 'the player opens another kind of work',
    // Fills the places of the other work too, so that a companion waits for its locked fourth
    // place when the fishing video ends. The video must not seat that companion or set the flag
    // for felling.
    async act(player) {
      await player.open('WinWork', WorkType.felling);
      await choose(player, 0, 1, 2, 3);
    },
  },
])(
  'a slow video unlocks the fourth work slot for companions who go fishing (during the video, $meanwhile)',
  async ({ act, seated = false }) => {
    const player = await fishingWithSlowAd();
    await act(player);
    // Keeps the windows that are open before the video ends, as they differ from case to case. The
    // end of the video may add just the reward window on top of them.
    const before = player.windows;
    await player.advance(10_000);
    expect(player.stored).toMatchObject({ fishingExtraChanceFlag: true, fellingExtraChanceFlag: false });
    expect([player.windows, player.sees('WinWork.workList.3.role')]).toEqual([
      [...before, 'winAddExtraRedProgCommon'],
      seated,
    ]);
  },
);

test('a new fourth work slot stays empty if the companion chosen for it has taken another slot meanwhile', async () => {
  const player = await fishingWithSlowAd();
  // Tapping companion 0 again takes that companion off the work, and companion 3 then gets the
  // free place. The video's end must not seat companion 3 a second time, so the fourth place stays
  // empty.
  await choose(player, 0, 3);
  await player.advance(10_000);
  const seats = [0, 1, 2, 3].map(place => player.sees(`WinWork.workList.${place}.role`));
  expect(seats).toEqual([true, true, true, false]);
});

test.each([
  ['switches to another kind of work', (player: HeadlessPlayer) => player.open('WinWork', WorkType.felling)],
  ['sends the others to work', (player: HeadlessPlayer) => player.tap('WinWork.btnWork')],
])(
  "the companion chosen for the fourth work slot isn't added if the player %s before a video unlocks the slot",
  async (_, act) => {
    const player = await fishingWithSlowAd();
    await act(player);
    // Reads both the text and the state of the fourth companion's row, since a late choice would
    // change how the row looks.
    const seen = () => [player.text('WinWork.list.3'), player.page('WinWork.list.3', 'select')];
    const before = seen();
    // Counts the messages instead of looking for one, because the same words may have appeared
    // before the video ended.
    const toast = player.words.filter(words => words === '工作中').length;
    // Waits for the stored flag, which proves that the video has ended. Otherwise the comparison
    // could pass just because nothing had happened yet.
    await player.waitFor(() => player.stored.fishingExtraChanceFlag);
    expect([seen(), player.words.filter(words => words === '工作中').length]).toEqual([before, toast]);
  },
);

test('after a video has unlocked the fourth work slot for fishing, another video can unlock the one for felling trees', async () => {
  const player = await start({ save: owning(...PILGRIMS) });
  player.screen.adOutcomes.rewarded = 'slow';
  // The first round starts the slow video for fishing. The second opens the window for felling
  // while that video is still running, so the window has to survive the end of a video that
  // belongs to other work.
  for (const workType of [WorkType.fishing, WorkType.felling]) {
    await player.open('WinGetWorkChance', { workType, wifeId: 0 });
    if (workType === WorkType.fishing) await player.tap(UNLOCK);
  }
  await player.advance(10_000);
  // The reward window of the first video has to be confirmed before the second video can be
  // started from the window for felling.
  await player.tap('winAddExtraRedProgCommon.btn_sure');
  player.screen.adOutcomes.rewarded = 'watched';
  await player.tap(UNLOCK, VIDEO_OVER_MS);
  expect(player.stored).toMatchObject({ fishingExtraChanceFlag: true, fellingExtraChanceFlag: true });
});

test("a companion whose pay for felling trees is still due can't be chosen for fishing", async () => {
  // A start time of 1 is one millisecond after the epoch, so the two hours are long over. The
  // stored companion is still listed in `arr`, which means that the pay hasn't been collected.
  const player = await start({
    save: { ...owning('tang', 'bajie'), fellingData: { arr: ids('tang'), startTime: 1 } },
  });
  // The pages of `select` tell the states apart: 2 for a companion who is busy elsewhere, 1 for a
  // chosen one, and 0 for a free one.
  const looks = () => [0, 1].map(position => player.page(`WinWork.list.${position}`, 'select'));
  await player.open('WinWork', WorkType.fishing);
  await choose(player, 0, 1);
  expect(looks()).toEqual([2, 1]);
  // The first place holds the second companion, because the busy one was refused. Tapping the
  // place frees that companion, so the looks go from 2 and 1 to 2 and 0.
  await player.tap('WinWork.workList.0.btn');
  expect(looks()).toEqual([2, 0]);
});
