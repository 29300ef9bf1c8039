import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { strFromU8, unzipSync } from 'fflate';
import { expect, test, vi } from 'vitest';
import { ConfigDef } from '../../src/game/def/ConfigDef.ts';
import { ROOT } from '../build/cache.ts';
import { archiveOf } from './archive.ts';
import { TABLES, type Tables } from './tables.ts';

test('the archive contains every table under the file name that the game expects', () => {
  const entries = unzipSync(archiveOf(TABLES));
  expect(Object.keys(entries)).toEqual(Object.values(ConfigDef));
  expect(JSON.parse(strFromU8(entries['Car_Car.json']))).toEqual(TABLES.Car.rows);
  expect(strFromU8(entries['Rank_Rank.json'])).toBe('[]');
});

type Slip = [name: string, slip: (tables: Tables) => unknown, told: string, sourceLine: string];
const set = (row: object, cells: object) => Object.assign(row, cells);

const SLIPS: Slip[] = [
  ['a cell of the wrong kind', t => set(t.Sign.rows[2], { num: '6万' }), 'Sign: num', 'id: 3, type: COINS'],
  ['a misspelt column', t => set(t.Red.rows[1], { totl: 1 }), 'no such column', 'total_redCar: 30'],
  [
    'a range with its ends swapped',
    t => set(t.Car.rows[5], { money: [0.3, 0.1] }),
    'from low to high',
    'level(6,',
  ],
  [
    'a prize that is not on the wheel',
    t => set(t.Iphone.rows[2], { reward: [104] }),
    'reward.0',
    'times: 25',
  ],
  ['a missing top level', t => t.Car.rows.pop(), 'rows 1 to 50', "new Table('Car'"],
  [
    'a missing red packet for the guide',
    t => set(t.Car.rows[1], { money: undefined }),
    'red packet of level 2',
    'level(2,',
  ],
  [
    'an unknown level-up animation',
    t => set(t.Car.rows[20], { LevelUpEffect: 99 }),
    'LevelUpEffect has no row',
    'level(21,',
  ],
  [
    'a lock that opens after its button is marked as new',
    t => set(t.FunctionOpen.rows[0], { level: 7 }),
    'SectGuideLevel in',
    'EnumFunctionOpenID.sect',
  ],
  [
    'blessings that open before the player can get parts',
    t => set(t.FunctionOpen.rows[1], { level: 7 }),
    'OpenActiveLevel in',
    'EnumFunctionOpenID.fiveBless',
  ],
  [
    'a companion at the level that nobody reaches',
    t => set(t.Car.rows[49], { wife: [5] }),
    'no companion',
    'level(50,',
  ],
  ['an unknown companion', t => set(t.SceneBg.rows[3], { friend: [999] }), 'without a row', 'stage(4,'],
  [
    'more free picks than Wifeob has rows for',
    t => set(t.Car.rows[39], { wife: [5] }),
    '17 companions',
    "new Table('Wifeob'",
  ],
  [
    'a gap between balances',
    t => set(t.RedMain.rows[2], { balance: [4, 6] }),
    'must begin where',
    'balance: [3, 6]',
  ],
  [
    "a ladder step with a tier's id",
    t => set(t.NewPlayerCashOut.rows[3], { serverID: 8 }),
    'share its counters',
    'serverID: 14',
  ],
  [
    'a tier that each player could withdraw several times',
    t => set(t.CashOut.rows[2], { isOnlyOne: 0 }),
    'isOnlyOne: it must be 1',
    'tier(2,',
  ],
  ['a tier below the one before', t => set(t.CashOut.rows[4], { money: 1 }), 'must pay more', 'tier(30,'],
  [
    'a tier that the game does not know',
    t => t.CashOut.rows.push({ ...t.CashOut.rows[6], id: 32 }),
    'new tier',
    "new Table('CashOut'",
  ],
  [
    'a sum that no step of the ladder pays',
    t => set(t.CashOut.rows[6], { money: 20 }),
    'highest sum',
    'tier(29,',
  ],
  [
    'a longer wait for a draw than the windows say',
    t => set(t.NewCashOut.rows[2].awardInterval, { 7: 48 }),
    'exceed 24 hours',
    'row({',
  ],
  [
    "draws without the first tier's sum",
    t => t.NewCashOut.rows[2].moneyArr.splice(0, 2, 0.4, 0.4),
    'like tier 1',
    'row({',
  ],
  [
    'a quiz without prizes for many players',
    t => set(t.JudgeActive.rows[1], { dau: [10_000, 50_000] }),
    'last dau',
    'row({',
  ],
  [
    'more coins for a rank than the game pays',
    t => set(t.Active.rows[1].cash![5], { num: 50_000 }),
    'must be 20000',
    'row({',
  ],
  [
    'coins for a rank in the quiz',
    t => set(t.JudgeActive.rows[0].cash![4], { type: 1 }),
    'pays no coins',
    'row({',
  ],
  [
    'a red packet in the ten-times spin',
    t => set(t.Luck.rows[1], { weight_2: 10 }),
    'multiplies only coins',
    'type: PACKET',
  ],
  [
    'an ox whose coins are never multiplied',
    t => set(t.CattleReward.rows[0], { AwardType: 2 }),
    'ID 1 needs AwardType 1',
    'ID: 1, CellID: 1',
  ],
  [
    'a mission beyond the daily limit',
    t => set(t.DailyMission.rows[5], { condition: 21 }),
    "day's limit",
    'daily(6,',
  ],
  [
    'a week that cannot be finished',
    t => t.NewPlayerWelfare.rows[6].welfare.splice(1),
    'must reach 100',
    "new Table('NewPlayerWelfare'",
  ],
  [
    'a mission without an id of its own',
    t => set(t.DailyMission.rows[10], { id: 99 }),
    'DailyMissionID.ts',
    'daily(11,',
  ],
  ['a misspelt icon', t => set(t.DailyMission.rows[5], { icon: 'fone' }), 'no picture "fone"', 'daily(6,'],
  [
    'a companion without a drawing',
    t => set(t.Wife.rows[1], { skin: 'longnv' }),
    'companions.ts draws no "longnv"',
    'row({',
  ],
  ['music that does not exist', t => set(t.Car.rows[7], { bgm_2: 'bgm.ogg' }), 'bgm.ogg', 'level(8,'],
  [
    'a quiz question with two right answers',
    t => set(t.judge_list.rows[0], { err: '意' }),
    'is the right one',
    'idiom(1,',
  ],
  ['a missing turtle', t => t.TurtlesBaseSetting.rows.pop(), 'lacks turtles', 'row({'],
  [
    'a pinball pull without a force',
    t => t.HoodleMarbles.rows[4].Forces.splice(4, 4),
    'every pull',
    'slot(4,',
  ],
];

function mistakeOf(tables: Tables): string {
  try {
    archiveOf(tables);
    return 'no mistake';
  } catch (error) {
    return (error as Error).message;
  }
}

test.each(SLIPS)('the build reports %s with its line', async (_, slip, told, sourceLine) => {
  vi.resetModules();
  const { TABLES: tables } = await import('./tables.ts');
  slip(tables);
  const mistake = mistakeOf(tables);
  expect(mistake).toContain(told);
  const [file, line] = mistake.split(':');
  expect(readFileSync(join(ROOT, file), 'utf8').split('\n')[Number(line) - 1]).toContain(sourceLine);
});

/** All objects and ranges that contain a sum of money, and the key of this sum. For a range, this is its upper end. */
const SUMS: [name: string, key: string, holders: (tables: Tables) => object[]][] = [
  ["a level's packet", '1', t => t.Car.rows.flatMap(({ money }) => (money ? [money] : []))],
  ['a red packet', '1', t => t.RedMain.rows.map(({ red }) => red)],
  ['a packet in the rain', 'rain', t => t.RedMain.rows],
  ['a tier', 'money', t => t.CashOut.rows],
  ['a step of the ladder', 'money', t => t.NewPlayerCashOut.rows],
  ["a newcomer's offer", 'money', t => t.NewCashOut.rows],
  [
    "a newcomer's draw",
    '0',
    t => t.NewCashOut.rows.flatMap(({ moneyArr }) => (moneyArr.length ? [moneyArr] : [])),
  ],
  ['a bargain', 'money', t => t.Haggle.rows],
  ['a promotion in the sect', '1', t => t.SectAdvanced.rows.map(({ moneyshow }) => moneyshow)],
  ['a place in the jackpot', 'award', t => t.AllServerAward.rows],
  [
    'a rank in an activity',
    'num',
    t =>
      [...t.Active.rows, ...t.JudgeActive.rows].flatMap(({ cash = [] }) =>
        cash.filter(({ type }) => type === 2),
      ),
  ],
];

test.each(SUMS)('the build refuses the sum for %s if it is in fen', async (_, key, holders) => {
  vi.resetModules();
  const { TABLES: tables } = await import('./tables.ts');
  for (const holder of holders(tables) as Record<string, number>[]) {
    const yuan = holder[key];
    holder[key] = yuan * 100;
    expect(mistakeOf(tables), `${yuan} yuan`).toMatch(/sources.\w+\.ts:\d+: /);
    holder[key] = yuan;
  }
});
