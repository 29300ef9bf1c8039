import { strToU8, zipSync } from 'fflate';
import { afterEach, expect, test, vi } from 'vitest';
import { freshEngine } from '../../engine/platform/headless/startHeadless.ts';
import { ConfigDef } from '../def/ConfigDef.ts';
import { LoadDef } from '../def/LoadDef.ts';

const zip = (texts: Record<string, string>) =>
  zipSync(Object.fromEntries(Object.entries(texts).map(([name, text]) => [name, strToU8(text)])));

/**
 * Serves the same bytes for every requested file; undefined stands for an archive that can't be
 * found.
 */
async function withArchive(bytes: Uint8Array | undefined) {
  const { host, engine } = await freshEngine({ files: () => bytes });
  // `init` is synchronous and takes the bytes from the loader, so the archive has to be loaded
  // before it. Time advances alongside the request instead of after it.
  if (bytes) await Promise.all([engine.loader.bytes(LoadDef.ConfigUrl), host.advance(100)]);
  // Imported only after `freshEngine`, because ConfigMgr.ts itself imports the engine's loader.
  return (await import('./ConfigMgr.ts')).ConfigMgr.Inst;
}

async function withTables(tables: Record<string, object[]>) {
  const texts = Object.entries(tables).map(([name, rows]) => [name, JSON.stringify(rows)]);
  const config = await withArchive(zip(Object.fromEntries(texts)));
  expect(config.init()).toBe(true);
  return config;
}

afterEach(() => vi.restoreAllMocks());

test('the table row of a level is found by its number, even if the number is given as text', async () => {
  const config = await withTables({
    [ConfigDef.Car]: [{ level: 7 }, { level: 3, name: 'first' }, { level: 3 }],
  });
  // The text '3' matches the number 3, and of the two rows with level 3 the first one wins.
  expect(config.GetLevelConfigByLevel('3')?.deepClone()).toEqual({ level: 3, name: 'first' });
  expect(config.GetLevelConfigByLevel(4)).toBeNull();
  expect(config.MaxLevel).toBe(7);
});

test('searching a missing table, or searching without an id, finds nothing', async () => {
  const config = await withTables({ [ConfigDef.Wife]: [{ name: 'without an id' }] });
  // The only row has no id either, so a plain comparison of undefined with undefined would find
  // it.
  expect(config.GetWifeConfigById(undefined)).toBeNull();
  expect(config.GetCashOutConfigByID(1)).toBeNull();
  expect(config.GetConfigByName(ConfigDef.Car)).toBeUndefined();
  expect(config.GetSignConfigList()).toEqual([]);
  // With no levels at all the maximum is 0, not the -Infinity that `Math.max` returns without
  // arguments.
  expect(config.MaxLevel).toBe(0);
});

test.each([
  ['missing', undefined],
  ['not a zip file', strToU8('<html>')],
  ['cut off inside a table', zip({ [ConfigDef.Red]: '[]', [ConfigDef.Car]: '[{"level":' })],
  ['without a list of rows', zip({ [ConfigDef.Car]: '{}' })],
])('no tables are loaded from an archive that is %s', async (_, bytes) => {
  const config = await withArchive(bytes);
  expect(config.init()).toBe(false);
  // In the archive that is cut off, the first table is intact, but it must not be kept without the
  // other one.
  expect(config.allConfig).toEqual({});
});

test.each([
  [1, 1],
  [9, 2],
])('day %i of the dividends uses row %i of a table that has two rows', async (day, id) => {
  const config = await withTables({ [ConfigDef.Red]: [{ id: 1 }, { id: 2 }] });
  config.player = { data: { dau: 0 }, GetShareRedDay: () => day };
  // Day 9 has no row with that id, so the last row, id 2, is used.
  expect(config.GetNowRedConfig()).toEqual({ id });
});

test.each([
  [0, undefined, 0],
  [10, 10, 10],
  [99, 10, 10],
  [100, undefined, undefined],
])(
  'the prizes of the five blessings and of the quiz depend on the number of daily players: %i',
  async (dau, blessings, quiz) => {
    // Both tables get the same rows, but the blessings ignore their first row. With 0 players only
    // the quiz finds a prize; with 10 or 99 both find the second row, as the limits are inclusive;
    // 100 is beyond both.
    const rows = [{ dau: [0, 9] }, { dau: [10, 99] }];
    const config = await withTables({ [ConfigDef.Active]: rows, [ConfigDef.JudgeActive]: rows });
    config.player = { data: { dau }, GetShareRedDay: () => 1 };
    expect(config.GetCurActiveConfig()?.dau[0]).toBe(blessings);
    expect(config.GetCurJudgeActiveConfig()?.dau[0]).toBe(quiz);
  },
);

test('new players get one list of withdrawals for the first day, and another list for the days after it', async () => {
  const config = await withTables({
    [ConfigDef.NewCashOut]: [
      { id: 1, moneyArr: [], valid: 0 },
      { id: 2, moneyArr: [], valid: 1 },
      { id: 3, moneyArr: [1], valid: 0 },
    ],
  });
  // Row 1 is in neither list: it has no amounts and isn't valid. Row 3 is in the second list
  // although its `valid` is 0.
  expect(config.GetNewCashOutConfigList_FirstDay().map(row => row.id)).toEqual([2]);
  expect(config.GetNewCashOutConfigList_SecondDay().map(row => row.id)).toEqual([3]);
});

test('the quiz gets its idioms in three lists, from easy to hard', async () => {
  const config = await withTables({
    [ConfigDef.judge_list]: [
      { id: 1, type: 2 },
      { id: 2, type: 0 },
      { id: 3, type: 2 },
    ],
  });
  expect(config.judgeWordsHash.map(words => words.map(word => word.id))).toEqual([[2], [], [1, 3]]);
});

test.each([
  [[], '未知玩家'],
  [['{"city":"杭州"}'], '未知玩家'],
  [['{"nickName":"100%风&雨&"}'], '100风雨'],
  [['{broken', '', '{}', '{"nickName":"清风"}'], '清风'],
])(
  'the name of a simulated player comes from a list of profiles, or is a default name: profiles %j, name "%s"',
  async (shows, name) => {
    const config = await withTables({ [ConfigDef.VF_Config]: shows.map(show => ({ show })) });
    // Draws 30 times because one draw could hit the right name by chance. If '{}' stayed in the
    // pool, the default name would turn up among the draws.
    expect(new Set(Array.from({ length: 30 }, () => config.getRandomName()))).toEqual(new Set([name]));
  },
);

test('the random profile picture of a player has a number of at most 1599', async () => {
  const config = await withTables({});
  // Just below 1, so the highest possible number is drawn. A result of 1600 would mean that the
  // upper limit is included.
  vi.spyOn(Math, 'random').mockReturnValue(0.999999);
  expect(config.getRandomHeadIcon()).toBe(`${config.headIconURL}aratar_1599.jpg`);
});
