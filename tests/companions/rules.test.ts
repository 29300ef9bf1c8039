/*
 * Checks the rules about companions without using windows. The tests change the record through
 * `GameDataMgr`, ask `WifeMgr` for decisions, and take the expected values from the tables in
 * `ConfigMgr` where they can. Rules that depend on time are reached by moving the clock, and those
 * for older save records by starting the game with such a record and reading what it became.
 */
import { expect, test } from 'vitest';
import { overhearEvents } from '../player/overhear.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { MINUTE } from '../player/time.ts';

const [PATROL, FELLING, FISHING] = [1, 2, 3];
const FREE_LEVELS = [7, 11, 15, 19, 23, 26, 29, 34];

/**
 * IDs follow the position: the levels 7 and 11 give companions 1 and 2.
 */
const picked = (levels: number[]) => levels.map((getLevel, index) => ({ getLevel, id: index + 1 }));

/**
 * The jump alone runs no game code, so 1.1 seconds of play follow in which the game can check the
 * time. Each call thus lasts slightly longer than its minutes, and 59 plus 1 surely complete an
 * hour.
 */
async function letMinutesPass(player: HeadlessPlayer, minutes: number): Promise<void> {
  player.run.host.jumpWallTime(minutes * MINUTE);
  await player.advance(1100);
}

test('a fourth companion in the lobby replaces the first one', async () => {
  const player = await play();
  // Companion 5 came first and leaves the lobby when 8 arrives, but the player still owns it. The
  // set of 5 and 8 is therefore complete, while 9 was never won.
  for (const id of [5, 6, 7, 8]) player.game.GameDataMgr.Inst.addWife(id, 7);
  const companions = player.game.WifeMgr.Inst;
  expect(player.stored.wifesInLobby).toEqual([6, 7, 8]);
  expect([companions.checkMatchComplete([5, 8]), companions.checkMatchComplete([5, 9])]).toEqual([
    true,
    false,
  ]);
});

test("a companion's chat comes an hour after the first companion was won, and no other chat comes while it waits", async () => {
  const player = await play();
  const dramas = overhearEvents(player, 'Game_WifeDramaShow');
  // These 90 minutes pass without a companion and must not count towards the hour.
  await letMinutesPass(player, 90);
  player.game.GameDataMgr.Inst.addWife(1, 7);
  await letMinutesPass(player, 59);
  // The second companion arrives after 59 minutes and must not restart the hour: the chat comes
  // one minute later.
  player.game.GameDataMgr.Inst.addWife(2, 11);
  expect(dramas).toHaveLength(0);
  await letMinutesPass(player, 1);
  const { wifeDramaID } = player.stored;
  // The game chooses the chat, so the test only asks that the table has it. The ID is kept to
  // compare it after the restart.
  expect(player.game.ConfigMgr.Inst.GetWifeDramaConfigByID(wifeDramaID)).not.toBeNull();
  await letMinutesPass(player, 120);
  expect(dramas).toHaveLength(1);
  await player.restart();
  expect(player.stored.wifeDramaID).toBe(wifeDramaID);
});

test('an older save record that has companions but no chats yet gets its first chat after an hour', async () => {
  // This record says nothing about chats, so the hour has to begin when the game is started with
  // it.
  const player = await play({ save: { level: 11, wifes: picked([7, 11]) } });
  await letMinutesPass(player, 60);
  expect(player.stored.wifeDramaID).toBeGreaterThan(0);
});

test('the game reminds the player of work that no companion is doing, and of work that has lasted two hours', async () => {
  const player = await play();
  const companions = player.game.WifeMgr.Inst;
  const tips = () => [PATROL, FELLING, FISHING].map(kind => companions.checkWorkShowTips(kind));
  // The start time comes from the game's own clock, which is the one that the jumps move.
  player.game.GameDataMgr.Inst.setWorkData(
    { arr: [4], startTime: player.game.QJCommonMgr.Inst.nowTime },
    FISHING,
  );
  expect([companions.checkOnWork(4), companions.checkOnWork(5)]).toEqual([true, false]);
  await letMinutesPass(player, 119);
  // Nobody does the first two kinds of work, so their reminders are on all along. The one for
  // fishing comes only when 119 minutes become 120.
  expect(tips()).toEqual([true, true, false]);
  await letMinutesPass(player, 1);
  expect(tips()).toEqual([true, true, true]);
});

test('a companion, or a complete set of them, earns a bonus only at the kind of work that suits them', async () => {
  const { game } = await play();
  const companions = game.WifeMgr.Inst;
  const [wife] = game.ConfigMgr.Inst.GetWifeConfigList();
  const [set] = game.ConfigMgr.Inst.GetWifeMatchConfigList();
  // Returns a kind of work that differs from the given one: fishing for patrol, and patrol for
  // anything else.
  const otherThan = (kind: number) => (kind === PATROL ? FISHING : PATROL);
  expect(companions.getPersonalWorkExtraIncome(wife.add, wife.id)).toBe(wife.pro);
  expect(companions.getPersonalWorkExtraIncome(otherThan(wife.add), wife.id)).toBe(0);
  // The reversed list shows that the order of the companions doesn't matter. With the first one
  // left out, the set is incomplete and earns 0.
  expect(companions.getMatchWorkExtraIncome(set.add, set.wifes.toReversed())).toBe(set.pro);
  expect(companions.getMatchWorkExtraIncome(set.add, set.wifes.slice(1))).toBe(0);
  expect(companions.getMatchWorkExtraIncome(otherThan(set.add), set.wifes)).toBe(0);
});

// `noted` is the count in the save record, and `count` is what it must be after the start. In the
// last row, 17 includes the 9 companions won by video, so it has to become 8. With one free pick
// left, the count stays 0.
test.each([
  { picks: 'one is left', levels: FREE_LEVELS.slice(0, -1), count: 0, byVideo: false },
  { picks: 'none is left', levels: FREE_LEVELS, count: 8, byVideo: true },
  {
    picks: 'none is left, and nine companions came by video',
    levels: [...FREE_LEVELS, ...Array(9).fill(34)],
    won: 9,
    noted: 17,
    count: 8,
    byVideo: true,
  },
])(
  'players with an older save record can win companions by videos only after all their free picks ($picks)',
  async ({ levels, won = 0, noted, count, byVideo }) => {
    const wifes = { wifes: picked(levels), wifeCountAfterFree: noted, getWifeCountAfterFreeByVideo: won };
    const player = await play({ save: { level: 34, ...wifes } });
    expect(player.stored.wifeCountAfterFree).toBe(count);
    expect(player.game.WifeMgr.Inst.checkCanGetWifeByVideo()).toBe(byVideo);
  },
);

test('each further companion costs the next number of videos in the table, until none is left to win', async () => {
  const { game } = await play({ save: { level: 34, wifes: picked(FREE_LEVELS), wifeCountAfterFree: 8 } });
  const { video } = game.ConfigMgr.Inst.GetWifeOBConfigByWifeCount(8)!;
  // The added 0 stands for the case after the last price. With prices of 2 and 3, for example, 0,
  // 1 and 2 companions won would have to give 2, 3 and 0.
  const prices = [...video, 0].map((_, won) => {
    game.GameDataMgr.Inst.setGetWifeCountAfterFreeByVideo(won);
    return game.WifeMgr.Inst.getGetWifeNeedVideoCount();
  });
  expect(prices).toEqual([...video, 0]);
});
