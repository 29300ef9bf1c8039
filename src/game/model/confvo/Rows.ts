/*
 * Ties each configuration table to the type of its rows. `Rows` is keyed by the names in
 * `ConfigDef`, and `RowsByEntry` derives the same types keyed by file name, so a row type is
 * written down only once. Everything here is a type and leaves no code at run time. A table that
 * is added to `ConfigDef` needs an entry in `Rows`, or `RowsByEntry` no longer compiles.
 */
import type { ConfigDef } from '../../def/ConfigDef.ts';
import type { ActiveRateRow, ActiveRow, AllServerAwardRow, IphoneRow, LuckRow } from './activityRows.ts';
import type { Columns } from './BaseVO.ts';
import type { CarConfig } from './CarConfig.ts';
import type { UnreadRow } from './cells.ts';
import type { JudgeWordVO } from './JudgeWordVO.ts';
import type { FunctionOpenRow, LevelUpEffectRow, SceneBgRow } from './levelRows.ts';
import type {
  CattleRewardRow,
  CattleStageRow,
  HoodleMarblesRow,
  HoodleRow,
  TurtleRewardRow,
  TurtlesBaseSettingRow,
  TurtlesStageDifficultyRow,
} from './miniGameRows.ts';
import type {
  AchievementMissionRow,
  DailyMissionRow,
  NewPlayerWelfareRow,
  SignExtraRow,
  SignRow,
} from './missionRows.ts';
import type {
  CashOutRow,
  HaggleRow,
  NewCashOutRow,
  NewPlayerCashOutRow,
  RedMainRow,
  RedRow,
} from './moneyRows.ts';
import type {
  PlayerNameRow,
  SectAdvancedRow,
  SectRow,
  WifeDramaRow,
  WifeMatchRow,
  WifeobRow,
  WifeRow,
} from './peopleRows.ts';

/**
 * The row type of every table, by the table's name in `ConfigDef`. The build checks the schemas of the tables against these
 * types.
 */
export interface Rows {
  /**
   * The class itself, so the type of these rows includes `deepClone`.
   */
  Car: CarConfig;
  Rank: UnreadRow;
  CashOut: CashOutRow;
  Red: RedRow;
  RedMain: RedMainRow;
  TransferList: UnreadRow;
  Sign: SignRow;
  Iphone: IphoneRow;
  Wife: WifeRow;
  Active: ActiveRow;
  ActiveRate: ActiveRateRow;
  ActiveTime: UnreadRow;
  Luck: LuckRow;
  Haggle: HaggleRow;
  NewPlayerCashOut: NewPlayerCashOutRow;
  SceneBg: SceneBgRow;
  NewCashOut: NewCashOutRow;
  LevelUpEffect: LevelUpEffectRow;
  Sect: SectRow;
  SectAdvanced: SectAdvancedRow;
  /**
   * The nickname is inside a JSON text, so `show` must be parsed first.
   */
  VF_Config: PlayerNameRow;
  SignExtra: SignExtraRow;
  /**
   * `Columns` takes away the members of `BaseVO`, which leaves the plain data without `deepClone`.
   */
  judge_list: Columns<JudgeWordVO>;
  Hoodle: HoodleRow;
  HoodleMarbles: HoodleMarblesRow;
  AllServerAward: AllServerAwardRow;
  DailyMission: DailyMissionRow;
  AchievementMission: AchievementMissionRow;
  NewPlayerWelfare: NewPlayerWelfareRow;
  /**
   * Has the same columns as `Active`: prizes by the number of daily players.
   */
  JudgeActive: ActiveRow;
  FunctionOpen: FunctionOpenRow;
  WifeMatch: WifeMatchRow;
  WifeDrama: WifeDramaRow;
  Wifeob: WifeobRow;
  TurtlesBaseSetting: TurtlesBaseSettingRow;
  TurtlesStageDifficulty: TurtlesStageDifficultyRow;
  TurtleReward: TurtleRewardRow;
  CattlesBaseSetting: UnreadRow;
  CattlesRedPacket: UnreadRow;
  CattleReward: CattleRewardRow;
  CattleStage: CattleStageRow;
}

/** The row type of every table, by the table's file name in the configuration archive. */
export type RowsByEntry = { [Table in keyof typeof ConfigDef as (typeof ConfigDef)[Table]]: Rows[Table] };
/**
 * A union of the file names, so a misspelled name is a compile error.
 */
export type EntryName = keyof RowsByEntry;
