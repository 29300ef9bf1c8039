// Rules for the tables that concern several rows or several tables. The game relies on them. Each function throws an error at
// the first mistake.
import { FIELD_ACCESSOR_RULES, type FieldRule } from '../../src/game/control/game/fields/fieldRules.ts';
import { AchievementMissionID } from '../../src/game/def/AchievementMissionID.ts';
import { DailyMissionID } from '../../src/game/def/DailyMissionID.ts';
import { EnumFunctionOpenID } from '../../src/game/def/EnumFunctionOpenID.ts';
import { EventDef } from '../../src/game/def/EventDef.ts';
import { GameDef } from '../../src/game/def/GameDef.ts';
import type { RankPrize } from '../../src/game/model/confvo/activityRows.ts';
import type { Weighted } from '../../src/game/model/confvo/cells.ts';
import { BARGAIN_GOALS, COMPANIONS, LEVEL_COUNT, POSTS, SECTS } from './names.ts';
import type { Tables } from './tables.ts';

/** A new player's coins, and the coins in their bowl. */
export const NEW_PLAYER = { coins: 45_000, bowl: 33_800 };

/** The window of the first day shows this sum as a fixed text, so the table must contain the same sum. */
const SECOND_DAY_YUAN = 18.8;
/** The windows of the first day contain this time as a fixed text, too. */
const LONGEST_WAIT_HOURS = 24;
const WELFARE_GOAL = 100;
const SERVER_ID_OF_TIER = { 1: 1, 2: 2, 3: 3, 30: 8, 31: 9, 29: 10, 18: 1 };
const MAIN_TIERS = [1, 2, 3, 30, 31];

const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0);
const cents = (yuan: number) => Math.round(yuan * 100);
const span = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, index) => first + index);
const distinct = (items: unknown[]) => new Set(items).size === items.length;
/** Returns the number of members. The object of a numeric enum has two entries for each: one by name, one by number. */
const sizeOf = (enumeration: object) => Object.keys(enumeration).length / 2;
const valuesOf = (list: Weighted) => list.map(([value]) => value);

function checkLevels({ Car, SceneBg, LevelUpEffect, FunctionOpen }: Tables) {
  Car.numbered('level', 1, LEVEL_COUNT);
  Car.unique('ID');
  Car.eachAfter('a level must cost more than the one before', (row, above) => row.gold_lv > above.gold_lv);
  Car.eachAfter('a level-up must not shrink the bowl', (row, above) => row.gold_limit >= above.gold_limit);
  Car.each(
    "the first bowl must hold a new player's coins",
    row => row.level > 1 || row.gold_limit >= NEW_PLAYER.bowl,
  );
  Car.each(
    'the guide buys level 2 with the starting coins',
    row => row.level !== 2 || row.gold_lv <= NEW_PLAYER.coins + NEW_PLAYER.bowl,
  );
  Car.each('the guide opens the red packet of level 2', row => row.level !== 2 || row.money !== undefined);
  Car.each(
    "shake_reward must add up to a day's shakes",
    row => sum(row.shake_reward) === GameDef.Shake_DailyCountMax,
  );
  Car.each(
    'nobody reaches the last level, so it must offer no red packet and no companion',
    row => row.level < LEVEL_COUNT || !(row.money || row.wife),
  );
  Car.each('its LevelUpEffect has no row', row => LevelUpEffect.has('id', row.LevelUpEffect));
  LevelUpEffect.unique('id');

  SceneBg.numbered('id', 1, 14);
  SceneBg.eachAfter(
    'its level must lie above that of the stage before',
    (row, above) => row.level > above.level,
  );
  SceneBg.each('nobody reaches the last level', row => row.level < LEVEL_COUNT);

  FunctionOpen.unique('id');
  // The levels from which the lobby marks these buttons as new. A lock without such a mark needs no entry here.
  const hints = [
    [EnumFunctionOpenID.sect, 'SectGuideLevel'],
    // Below this level, the player gets no parts of the five blessings.
    [EnumFunctionOpenID.fiveBless, 'OpenActiveLevel'],
    [EnumFunctionOpenID.fiveBless, 'FiveBlessLevel'],
    [EnumFunctionOpenID.judge, 'MonkeyLevel'],
    [EnumFunctionOpenID.hoodle, 'PinballLevel'],
    [EnumFunctionOpenID.allServerAward, 'TenThousand'],
  ] as const;
  for (const [feature, constant] of hints) {
    FunctionOpen.each(
      `its level must be the same as ${constant} in src/game/def/GameDef.ts`,
      row => row.id !== feature || row.level === GameDef[constant],
    );
  }
}

function checkCashOut({ CashOut, NewPlayerCashOut, NewCashOut, Car }: Tables) {
  CashOut.unique('id');
  for (const [id, serverId] of Object.entries(SERVER_ID_OF_TIER)) {
    CashOut.must(`it needs tier ${id}`, CashOut.has('id', Number(id)));
    CashOut.each(
      `the server knows tier ${id} as ${serverId}`,
      row => row.id !== Number(id) || row.sendToServer === serverId,
    );
  }
  CashOut.each(
    'a new tier needs code in src/game/control/game/cashOut (tierTerms.ts, goal.ts) and in resources/tables/conditions.ts',
    row => row.id in SERVER_ID_OF_TIER,
  );
  CashOut.must('tier 18 must stand first, or the game adds it a second time', CashOut.rows[0].id === 18);
  const tierBefore = (id: number) =>
    CashOut.rows.find(row => row.id === MAIN_TIERS[MAIN_TIERS.indexOf(id) - 1]);
  CashOut.each('it must pay more than the tier before', row => row.money > (tierBefore(row.id)?.money ?? 0));

  NewPlayerCashOut.numbered('id', 1, 7);
  NewPlayerCashOut.unique('serverID');
  NewPlayerCashOut.each(
    'its serverID would share its counters with a tier',
    row => row.serverID !== 18 && !CashOut.has('sendToServer', row.serverID),
  );
  NewPlayerCashOut.each('the double needs login days or videos', row => row.login + row.doubleVideo > 0);
  const topStep = Math.max(...NewPlayerCashOut.rows.map(row => row.money));
  CashOut.each(
    `tier 29 must have the highest sum of NewPlayerCashOut, which is ${topStep}`,
    row => row.id !== 29 || row.money === topStep,
  );

  const secondDay = NewCashOut.rows.filter(row => row.moneyArr.length > 0);
  const firstDay = NewCashOut.rows.filter(row => row.moneyArr.length === 0 && row.valid);
  NewCashOut.unique('id');
  NewCashOut.must(
    'it needs first-day rows and one second-day row',
    firstDay.length > 0 && secondDay.length === 1,
  );
  NewCashOut.each(
    `money and the sum of moneyArr must both be ${SECOND_DAY_YUAN}`,
    row =>
      row !== secondDay[0] ||
      (row.money === SECOND_DAY_YUAN && cents(sum(row.moneyArr)) === cents(row.money)),
  );
  NewCashOut.each(
    'each draw needs its awardInterval',
    row => row.awardInterval.length === row.moneyArr.length,
  );
  NewCashOut.each(
    'one awardInterval must lie above 0',
    row => row !== secondDay[0] || sum(row.awardInterval) > 0,
  );
  NewCashOut.each(
    `no awardInterval can exceed ${LONGEST_WAIT_HOURS} hours, because the newcomer's windows name this limit`,
    row => row.awardInterval.every(hours => hours <= LONGEST_WAIT_HOURS),
  );
  const firstTier = CashOut.rows.find(row => row.id === 1)?.money;
  NewCashOut.each(
    `a draw must pay ${firstTier} like tier 1, or the cash-out guide offers this tier for ever after the last draw`,
    row => row !== secondDay[0] || row.moneyArr.some(yuan => yuan === firstTier),
  );
  const earned = sum(Car.rows.slice(0, GameDef.ForceOpenNewCashOutLevel).map(row => row.money?.[0] ?? 0));
  NewCashOut.each(
    'the level packets must cover the first offer when its window opens',
    row => row !== firstDay[0] || cents(row.money) <= cents(earned),
  );
}

function checkPackets({ RedMain, Red, Haggle }: Tables) {
  RedMain.must('the first range must begin at 0', RedMain.rows[0]?.balance[0] === 0);
  RedMain.eachAfter(
    'its range must begin where the one before ends',
    (row, above) => row.balance[0] === above.balance[1],
  );
  Red.numbered('id', 1);
  Haggle.numbered('id', 1, BARGAIN_GOALS.length);
  Haggle.unique('money');
}

const NOT_COUNTED_MESSAGE =
  'nothing in src/game/control/game/fields/fieldRules.ts tells when its count rises';

/** Returns the ids of all missions that get this event when one of the counters rises. */
const missionsCountedBy = (
  event: string,
  counters: readonly FieldRule[] = Object.values(FIELD_ACCESSOR_RULES),
) =>
  counters
    .flatMap(({ only, sends = [] }) => (only === 'get' ? [] : sends))
    .filter(([name]) => name === event)
    .map(([, id]) => id);

function checkMissions({ DailyMission, AchievementMission, NewPlayerWelfare, Sign, SignExtra }: Tables) {
  const daily = missionsCountedBy(EventDef.Game_DailyMission_UpdateData);
  DailyMission.each('src/game/def/DailyMissionID.ts has no such id', row => row.id in DailyMissionID);
  DailyMission.each(NOT_COUNTED_MESSAGE, row => daily.includes(row.id));
  DailyMission.numbered('id', 1, sizeOf(DailyMissionID));
  const dailyLimits: [counter: FieldRule, limit: number][] = [
    [FIELD_ACCESSOR_RULES.spinTableCount, GameDef.SpinTable_MaxCount],
    [FIELD_ACCESSOR_RULES.dailySpinTableCount, GameDef.SpinTable_MaxCount],
    [FIELD_ACCESSOR_RULES.dailyShakeCount, GameDef.Shake_DailyCountMax],
    [FIELD_ACCESSOR_RULES.dailyCraneCount, GameDef.Crane_DailyCountMax],
    [FIELD_ACCESSOR_RULES.dailyAirDropCount, GameDef.AirDrop_DailyCountMax],
    [FIELD_ACCESSOR_RULES.dailyFreeMoneyCount, GameDef.ClickRewardMax_ByBtnGetCoin],
  ];
  for (const [counter, limit] of dailyLimits) {
    const limited = missionsCountedBy(EventDef.Game_DailyMission_UpdateData, [counter]);
    DailyMission.each(
      `its target lies above the day's limit of ${limit}`,
      row => row.condition <= limit || !limited.includes(row.id),
    );
  }
  const achievements = missionsCountedBy(EventDef.Game_AchievementMission_UpdateData);
  AchievementMission.each(
    'src/game/def/AchievementMissionID.ts has no such id',
    row => row.id in AchievementMissionID,
  );
  AchievementMission.each(NOT_COUNTED_MESSAGE, row => achievements.includes(row.id));
  AchievementMission.numbered('id', 1, sizeOf(AchievementMissionID));

  const tasks = NewPlayerWelfare.rows.flatMap(row => row.welfare);
  const tasksBefore = (day: number) => NewPlayerWelfare.rows.slice(0, day - 1).flatMap(row => row.welfare);
  NewPlayerWelfare.numbered('id', 1, 7);
  NewPlayerWelfare.each('a day has each kind of task once', row =>
    distinct(row.welfare.map(task => task.id)),
  );
  NewPlayerWelfare.each('targets must grow from day to day', row =>
    row.welfare.every(task =>
      tasksBefore(row.id).every(old => old.id !== task.id || old.condition < task.condition),
    ),
  );
  NewPlayerWelfare.must(
    `the awards must reach ${WELFARE_GOAL}`,
    sum(tasks.map(task => task.award)) >= WELFARE_GOAL,
  );
  NewPlayerWelfare.must(
    'the goal must need the seventh day',
    sum(tasksBefore(7).map(task => task.award)) < WELFARE_GOAL,
  );

  Sign.numbered('id', 1, 7);
  SignExtra.must(
    'the bands must cover all levels',
    SignExtra.rows[0]?.minLv === 1 && SignExtra.has('maxLv', LEVEL_COUNT),
  );
  SignExtra.eachAfter('its band must follow the one before', (row, above) => row.minLv === above.maxLv + 1);
}

/**
 * Checks that the prizes cover all ranks without gaps. The first three must each be for a single rank, because the first three
 * rows show medals.
 */
const inRankOrder = (prizes: RankPrize[] = []) =>
  prizes.every(
    ({ rank: [first, last] }, index) =>
      first === (prizes[index - 1]?.rank[1] ?? 0) + 1 && (index > 2 || last === first),
  );

const MORE_PLAYERS_THAN_EVER = 100_000_000;
/** The game always pays this sum, which it has in `blessings/ranking.ts`. */
const CONSOLATION_COINS = 20_000;

const neverRises = (sums: number[]) => sums.every((sum, index) => index === 0 || sum <= sums[index - 1]);
const sumsInYuan = (prizes: RankPrize[] = []) =>
  prizes.filter(({ type }) => type === 2).map(({ num }) => num);

function checkActivities({ Active, JudgeActive, ActiveRate, AllServerAward, Luck, Iphone }: Tables) {
  for (const [table, firstRead] of [
    [Active, 1],
    [JudgeActive, 0],
  ] as const) {
    table.must(`row ${firstRead + 1} must begin at dau 0`, table.rows[firstRead]?.dau[0] === 0);
    table.each(
      'its dau must follow that of the row before',
      (row, index) => index <= firstRead || row.dau[0] === table.rows[index - 1].dau[1] + 1,
    );
    table.each('prizes go to ranks 1, 2 and 3, then to bands without gaps', row => inRankOrder(row.cash));
    table.each('a lower rank must not get more yuan', row => neverRises(sumsInYuan(row.cash)));
    table.each(
      `the last dau must reach ${MORE_PLAYERS_THAN_EVER}, because the game hides the activity if there are more players`,
      (row, index) => index < table.rows.length - 1 || row.dau[1] >= MORE_PLAYERS_THAN_EVER,
    );
  }
  Active.each(`a prize in coins must be ${CONSOLATION_COINS}, because the game always pays this`, row =>
    (row.cash ?? []).every(({ type, num }) => type === 2 || num === CONSOLATION_COINS),
  );
  JudgeActive.each('the quiz pays no coins for a rank', row =>
    (row.cash ?? []).every(({ type }) => type === 2),
  );
  ActiveRate.must('it needs a row for each of the 14 sources', ActiveRate.rows.length >= 14);
  AllServerAward.numbered('id', 1);
  AllServerAward.eachAfter('a lower place must not get more', (row, above) => row.award <= above.award);
  AllServerAward.each('tax cannot raise a prize', row => row.afterTax <= row.award);

  Luck.must('the wheel has six sectors', Luck.rows.length === 6);
  Luck.must('it needs a coin sector and the ten-times sector', Luck.has('type', 1) && Luck.has('type', 3));
  Luck.each('coins and red packets need multipliers', row => row.type > 2 || row.num.length > 0);
  Luck.each(
    'the ten-times spin multiplies only coins, so weight_2 must be 0 here',
    row => row.type === 1 || row.weight_2 === 0,
  );
  Iphone.must('it needs a row', Iphone.rows.length > 0);
  Iphone.each('it allows more prizes than it has draws', row => row.red_num + row.iphone_num <= row.times);
}

function checkCompanions({ Wife, WifeMatch, WifeDrama, Wifeob, Car, SceneBg }: Tables) {
  const known = (ids: number[] = []) => distinct(ids) && ids.every(id => Wife.has('id', id));
  Wife.numbered('id', 1, Object.keys(COMPANIONS).length);
  Wife.unique('skin');
  Car.each('it offers a companion twice, or one without a row', row => known(row.wife));
  SceneBg.each('it shows a companion twice, or one without a row', row => known(row.friend));
  WifeMatch.unique('id');
  WifeMatch.each('it names a companion twice, or one without a row', row => known(row.wifes));
  WifeMatch.eachAfter('larger bonuses must stand first', (row, above) => row.pro <= above.pro);
  WifeDrama.numbered('id', 1);

  const picks = Car.rows.filter(row => row.wife).length;
  Wifeob.unique('friend');
  for (const owned of span(picks, picks * 2)) {
    Wifeob.must(
      `the free picks can bring ${owned} companions, which has no row`,
      Wifeob.has('friend', owned),
    );
  }
  Wifeob.each(
    'every further companion needs its videos',
    row => row.friend + row.video.length >= Wife.rows.length,
  );
}

function checkSects({ Sect, SectAdvanced, VF_Config }: Tables) {
  Sect.numbered('id', 1, SECTS.length);
  Sect.must('it needs both camps', Sect.has('difference', 0) && Sect.has('difference', 1));
  SectAdvanced.numbered('id', 1, POSTS.length);
  SectAdvanced.eachAfter(
    'a post must need more than the one before',
    (row, above) => row.point > above.point,
  );
  VF_Config.must('it needs more than 200 names', VF_Config.rows.length > 200);
  VF_Config.unique('show');
}

function checkQuiz({ judge_list }: Tables) {
  judge_list.must('one game asks 20 idioms', judge_list.rows.length >= 20);
  judge_list.unique('id');
  judge_list.unique('word');
  judge_list.each('the wrong character is the right one', row => row.err !== row.word[row.fill]);
}

function checkPinball({ Hoodle, HoodleMarbles }: Tables) {
  Hoodle.numbered('ID', 1, 1);
  Hoodle.each('the calibration goes up from BaseForce to MaxForce', row => row.BaseForce < row.MaxForce);
  HoodleMarbles.numbered('ID', 0, 5);
  const longest = Math.max(...HoodleMarbles.rows.flatMap(row => valuesOf(row.Forces)));
  HoodleMarbles.each(`it needs a force for every pull from 3 to ${longest}`, row =>
    span(3, longest).every(pull => valuesOf(row.Forces).includes(pull)),
  );
}

function checkTurtles({ TurtlesBaseSetting: sizes, TurtlesStageDifficulty: stages, TurtleReward }: Tables) {
  const turtle = (difficulty: number, floor: number) =>
    sizes.rows.find(row => row.Difficulty === difficulty && row.TurtleID === floor);
  const playable = (difficulty: number) => span(1, 6).every(floor => turtle(difficulty, floor));
  const narrowest = (row: (typeof sizes.rows)[number]) =>
    row.BaseScale * Math.min(...valuesOf(row.ScaleFloor));
  sizes.must('difficulty 1 needs six turtles', playable(1));
  sizes.each(
    'ScaleFloor must lie below ScaleCeil',
    row => Math.max(...valuesOf(row.ScaleFloor)) < Math.min(...valuesOf(row.ScaleCeil)),
  );
  sizes.each('it cannot shrink below the turtle beneath', row => {
    const beneath = turtle(row.Difficulty, row.TurtleID - 1);
    return !beneath || narrowest(row) < narrowest(beneath);
  });
  stages.numbered('Stages', 0);
  stages.each('it can set a difficulty that lacks turtles', row =>
    [row.InitialDifficulty, ...span(row.LowestDifficulty, row.HighestDifficulty)].every(playable),
  );
  for (const floor of span(1, 6)) {
    TurtleReward.must(
      `floor ${floor} has nothing to draw`,
      TurtleReward.rows.some(row => row.Floor === floor && row.type !== 3 && row.acquisition > 0),
    );
  }
}

function checkCattle({ CattleReward, CattleStage }: Tables) {
  CattleReward.unique('ID');
  CattleReward.must('it needs the cash cattle, ID 4', CattleReward.has('ID', 4));
  CattleReward.each('the cash cattle alone has CellID 4', row => (row.ID === 4) === (row.CellID === 4));
  CattleReward.each(
    'ID 1 needs AwardType 1 (coins), ID 2 needs 2 (red packet), ID 4 needs 3 (cash), and ID 3 must be left out',
    row => row.AwardType === { 1: 1, 2: 2, 4: 3 }[row.ID],
  );
  CattleReward.each('cash must not be rolled', row => row.AwardType !== 3 || row.Weight === 0);
  CattleStage.numbered('Stages', 0);
}

export const CONDITIONS = [
  checkLevels,
  checkCashOut,
  checkPackets,
  checkMissions,
  checkActivities,
  checkCompanions,
  checkSects,
  checkQuiz,
  checkPinball,
  checkTurtles,
  checkCattle,
];
