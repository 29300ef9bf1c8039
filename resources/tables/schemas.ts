// Which values each row can contain. Rules that concern several rows are in conditions.ts.
import * as v from 'valibot';
import { EnumFunctionOpenID } from '../../src/game/def/EnumFunctionOpenID.ts';
import type { RowOf, TableName } from './Table.ts';

/**
 * A schema with the same type for input and output. So a cell can check a value, but not turn it
 * into another type.
 */
type Cell<Value> = v.GenericSchema<Value>;

/** Makes the schema of a row. The compiler checks that it has the same columns as the game's row type. */
const columns = <Name extends TableName>(
  cells: { [Column in keyof Required<RowOf<Name>>]: Cell<RowOf<Name>[Column]> },
): v.GenericSchema => v.strictObject(cells as v.ObjectEntries);

/**
 * Zero is allowed. `finite` is needed because `v.number()` refuses NaN but lets Infinity through.
 */
const amount = v.pipe(v.number(), v.finite(), v.minValue(0));
/**
 * For values where 0 makes no sense, such as a prize or a factor. Fractions pass.
 */
const positive = v.pipe(amount, v.gtValue(0));
/**
 * A fraction from 0 to 1, with both ends allowed. A chance of 80 percent is 0.8, and 80 is
 * refused. The percentages in `pro` use `id` instead.
 */
const chance = v.pipe(amount, v.maxValue(1));
/** A sum of money for the player. Its limit refuses sums that were written in fen by mistake. */
const yuanUpTo = (limit: number) =>
  v.pipe(positive, v.maxValue(limit, `the sum must be in yuan, and at most ${limit}`));
/**
 * The limit for one withdrawal, shared by three tables. 5 yuan pass, but the same sum written as
 * 500 fen fails.
 */
const withdrawal = yuanUpTo(20);
/**
 * A whole number from 0, for columns where 0 is a real value, such as a weight or a number of
 * videos.
 */
const count = v.pipe(amount, v.integer());
/**
 * A whole number from 1. Besides ids, it guards levels, prices and other numbers that must not be
 * 0. For example, pace.ts divides by `gold_speed`, so a 0 there would break the simulation.
 */
const id = v.pipe(count, v.minValue(1));
/** The id of a companion. It can't be 0, which `ids` returns for an unknown name. */
const companion = v.pipe(count, v.minValue(1, 'resources/tables/names.ts has no such companion'));
/**
 * Whole numbers only, and both ends are allowed: `between(1, 3)` takes 1, 2 and 3, but not 1.5.
 */
const between = (low: number, high: number) => v.pipe(count, v.minValue(low), v.maxValue(high));
/**
 * The number 0 or 1, not a boolean. As `awardType`, 0 stands for coins and 1 for a red packet, as
 * in sources/awards.ts.
 */
const flag = between(0, 1);
/**
 * Refuses the empty string. Columns where an empty name has a meaning, such as the effects in
 * `LevelUpEffect`, use `v.string()` instead.
 */
const text = v.pipe(v.string(), v.nonEmpty());
/**
 * Checks only that the text ends with the unit, not that its number agrees with `money` in the
 * same row.
 */
const yuanText = v.pipe(v.string(), v.endsWith('元'));
/**
 * A list with at least one item. `mean` in pace.ts relies on this for `shake_rate` and
 * `drop_rate`, because its `reduce` has no start value and throws on an empty list.
 */
const some = <Value>(item: Cell<Value>) => v.pipe(v.array(item), v.minLength(1));
/**
 * A pair whose ends both follow the schema `end`. Equal ends are fine: the rank [1, 1] is a prize
 * for the first place alone, and [0, 0] is the `dau` of the first row of `Active`. [10, 4] fails,
 * and so does a list of three numbers.
 */
const rangeOf = (end: Cell<number>) =>
  v.pipe(
    v.strictTuple([end, end]),
    v.check(([low, high]) => low <= high, 'a range goes from low to high'),
  );
/**
 * Its ends can be 0 or fractions. For whole numbers or sums in yuan, call `rangeOf` with a
 * stricter schema.
 */
const range = rangeOf(amount);
/**
 * A list of pairs, with at least one pair. Both numbers of a pair must be above 0, so a pair can't
 * be switched off with a 0 but has to be removed.
 */
const weighted = some(v.strictTuple([positive, positive]));
/**
 * The codes for patrol (1), felling (2) and fishing (3), which sources/companions.ts defines. A
 * new kind of work needs a higher limit here.
 */
const work = between(1, 3);
/**
 * Takes rows with any columns. Tables with this schema skip `columns`, so the compiler doesn't
 * compare them with the game's row types either.
 */
const unread = v.record(v.string(), v.unknown());

/**
 * The literal `type` lets `v.variant` below pick the schema for `num`. Ranks start at 1, so `{
 * rank: [4, 10], type: 2, num: 5 }` passes as 5 yuan for the places 4 to 10.
 */
const prize = (type: number, num: Cell<number>) =>
  v.strictObject({ rank: rangeOf(id), type: v.literal(type), num });
/**
 * Shared by both rankings, so a change here affects the blessings and the quiz. `cash` is optional
 * because the first row of `Active` has only `dau`. 20,000 passes as a prize of type 1, but would
 * fail as type 2, where 500 is the limit.
 */
const ranking = columns<'Active'>({
  dau: rangeOf(count),
  // Prizes of type 1 are in coins, and those of type 2 in yuan.
  cash: v.optional(v.array(v.variant('type', [prize(1, positive), prize(2, yuanUpTo(500))]))),
});
/**
 * The columns that both mission tables share. These are plain cells and not a schema, so that they
 * can be spread into the calls of `columns`. An `icon` must also name a picture, which
 * references.ts checks.
 */
const mission = { award: id, awardType: flag, icon: text, order: count };

/**
 * The type `Record` makes the compiler demand an entry for each table name, so a new table can't
 * be forgotten here. `columns` does the same for the columns of a row, and its strict object also
 * refuses unknown columns when the check runs. A schema sees one row at a time and can't notice,
 * for example, that two rows have the same id.
 */
export const SCHEMAS: Record<TableName, v.GenericSchema> = {
  Car: columns<'Car'>({
    ID: id,
    level: id,
    name: v.pipe(text, v.maxLength(5)),
    model: text,
    icon: text,
    money: v.optional(rangeOf(yuanUpTo(5))),
    gold_lv: count,
    gold_speed: id,
    gold_output: id,
    gold_limit: id,
    gold_click: id,
    gold_video: id,
    gold_reward: id,
    task_reward_1: id,
    task_reward_2: id,
    task_reward_3: id,
    task_reward_4: id,
    wife: v.optional(some(companion)),
    shake: id,
    shake_rate: some(positive),
    shake_reward: v.strictTuple([count, count, count]),
    drop: id,
    drop_rate: some(positive),
    LevelUpEffect: id,
    bgm_1: text,
    bgm_2: text,
    bgm_3: text,
  }),
  SceneBg: columns<'SceneBg'>({
    id,
    skin: text,
    level: id,
    effects: between(1, 2),
    friend: v.pipe(v.array(companion), v.maxLength(2)),
  }),
  LevelUpEffect: columns<'LevelUpEffect'>({
    id,
    ball: v.string(),
    riseBehind: v.string(),
    riseFront: v.string(),
    riseCloud: v.string(),
    synthetizeBoom: v.string(),
    outBoom: v.string(),
    lightning: v.string(),
  }),
  FunctionOpen: columns<'FunctionOpen'>({
    id: v.enum(EnumFunctionOpenID, 'src/game/def/EnumFunctionOpenID.ts has no such id'),
    level: id,
  }),

  RedMain: columns<'RedMain'>({
    balance: range,
    red: rangeOf(v.pipe(yuanUpTo(1), v.minValue(0.01))),
    rain: yuanUpTo(0.05),
  }),
  CashOut: columns<'CashOut'>({
    id,
    type: count,
    money: withdrawal,
    moneyDes: yuanText,
    doubleMoneyDes: v.string(),
    friendid: count,
    isOnlyOne: v.literal(
      1,
      'it must be 1. If players could withdraw a tier twice, the game would book the second time as paid even without a reply',
    ),
    sendToServer: count,
  }),
  NewPlayerCashOut: columns<'NewPlayerCashOut'>({
    id,
    serverID: id,
    money: withdrawal,
    days: count,
    video: count,
    login: count,
    doubleVideo: count,
    newplayer: v.optional(v.never()),
  }),
  NewCashOut: columns<'NewCashOut'>({
    id,
    money: withdrawal,
    moneyDes: yuanText,
    des: text,
    moneyArr: v.array(positive),
    awardInterval: v.array(amount),
    valid: flag,
    video: count,
  }),
  Haggle: columns<'Haggle'>({
    id,
    money: between(1, 99),
    tips: text,
    watch: id,
    income: some(v.strictObject({ range, videoIncome: range, friendIncome: range })),
  }),
  Red: columns<'Red'>({ id, total_redCar: count, today_redCar: count }),

  DailyMission: columns<'DailyMission'>({ id, condition: id, des: text, ...mission }),
  AchievementMission: columns<'AchievementMission'>({
    id,
    baseCondition: id,
    addCondition: id,
    des: v.pipe(text, v.regex(/^[^x]*x[^x]*$/, 'one "x" stands for the target')),
    ...mission,
  }),
  NewPlayerWelfare: columns<'NewPlayerWelfare'>({
    id,
    welfare: some(v.strictObject({ id: between(1, 4), award: id, condition: positive })),
  }),
  Sign: columns<'Sign'>({ id, type: between(1, 2), num: id }),
  SignExtra: columns<'SignExtra'>({ minLv: id, maxLv: id, extra: count }),

  Active: ranking,
  JudgeActive: ranking,
  ActiveRate: columns<'ActiveRate'>({ low: chance, high: chance }),
  AllServerAward: columns<'AllServerAward'>({ id, award: yuanUpTo(50_000), afterTax: positive }),
  Luck: columns<'Luck'>({
    type: between(1, 4),
    num: v.array(positive),
    gold_type: between(0, 3),
    weight_1: count,
    weight_2: count,
  }),
  Iphone: columns<'Iphone'>({
    times: id,
    type: some(between(1, 3)),
    red_num: count,
    iphone_num: count,
    reward: some<number>(v.picklist([103, 105, 108])),
    phone_reward: some<number>(v.picklist([201, 202, 205])),
  }),

  Wife: columns<'Wife'>({
    id: companion,
    name: text,
    skin: text,
    add: work,
    pro: id,
    dialog: some(text),
    intro: text,
    LiteraryQuotation: text,
  }),
  WifeMatch: columns<'WifeMatch'>({
    id,
    name: text,
    des: text,
    wifes: v.pipe(some(companion), v.maxLength(4)),
    award: id,
    awardType: flag,
    add: work,
    pro: id,
  }),
  WifeDrama: columns<'WifeDrama'>({
    id,
    dialog: some(v.strictObject({ id, des: text, pos: flag })),
    gold_des: text,
    red_des: text,
    gold: positive,
  }),
  Wifeob: columns<'Wifeob'>({
    friend: id,
    video: v.array(id),
    fishing: count,
    felling: count,
    patroling: count,
  }),
  Sect: columns<'Sect'>({ id, sect: text, name: text, tips: text, difference: flag }),
  SectAdvanced: columns<'SectAdvanced'>({
    id,
    title: text,
    point: count,
    salary: v.strictTuple([flag, positive]),
    moneyDes: text,
    moneyshow: rangeOf(yuanUpTo(40)),
    addition: chance,
  }),
  VF_Config: columns<'VF_Config'>({
    show: v.pipe(v.string(), v.regex(/^\{"nickName":"[^"\\<[]+"\}$/, 'a name holds no markup')),
  }),

  judge_list: columns<'judge_list'>({
    id,
    type: v.picklist([0, 1, 2]),
    word: v.pipe(text, v.length(4)),
    fill: between(0, 3),
    err: v.pipe(text, v.length(1)),
  }),
  Hoodle: columns<'Hoodle'>({
    ID: id,
    Pillar: chance,
    Wall: chance,
    Top: chance,
    Mass: positive,
    BaseForce: positive,
    StepForce: positive,
    MaxForce: positive,
  }),
  HoodleMarbles: columns<'HoodleMarbles'>({
    ID: count,
    Weight: count,
    Forces: some(v.strictTuple([id, positive])),
  }),
  TurtlesBaseSetting: columns<'TurtlesBaseSetting'>({
    Difficulty: id,
    TurtleID: between(1, 6),
    BaseScale: positive,
    ScaleFloor: weighted,
    ScaleCeil: weighted,
    ScaleTime: positive,
    ScaleRound: positive,
  }),
  TurtlesStageDifficulty: columns<'TurtlesStageDifficulty'>({
    Stages: count,
    MoneyRegion: range,
    InitialDifficulty: id,
    ConsecutiveVictoryNum: count,
    ContinuousFailureNum: count,
    LowestDifficulty: id,
    HighestDifficulty: id,
  }),
  TurtleReward: columns<'TurtleReward'>({
    Floor: between(1, 6),
    type: between(1, 3),
    acquisition: count,
    Magnification: range,
  }),
  CattleReward: columns<'CattleReward'>({
    ID: between(1, 4),
    CellID: between(1, 5),
    Stages: count,
    AwardType: between(1, 3),
    Weight: count,
    MultipleWeight: chance,
  }),
  CattleStage: columns<'CattleStage'>({
    Stages: count,
    NumsOfMultiple: rangeOf(count),
    MultipleProbability: weighted,
  }),

  Rank: unread,
  TransferList: unread,
  ActiveTime: unread,
  CattlesBaseSetting: unread,
  CattlesRedPacket: unread,
};
