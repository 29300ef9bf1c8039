/*
 * Reads the configuration tables from an archive that the loader already holds, and answers
 * lookups in them. `init` must succeed first: it parses all tables, turns some rows into objects,
 * and derives the highest level and the pool of player names. After that, most getters are thin
 * wrappers around `_rowsOf`, which returns a whole table, or `GetVOByNameAndID`, which finds one
 * row. A missing table gives them an empty list or null, not an error. The prizes and the current
 * dividend also need `player` to be set.
 */
import settings from '#settings';
import { isRecord, MathUtils, parseJson, parseRecord, trace, traceError } from '../../com/index.ts';
import { loader, readZip } from '../../engine/index.ts';
import { BACKGROUND_EFFECTS } from '../def/backgroundEffects.ts';
import { ConfigDef } from '../def/ConfigDef.ts';
import { LoadDef } from '../def/LoadDef.ts';
import type { ActiveRow } from '../model/confvo/activityRows.ts';
import { CarConfig } from '../model/confvo/CarConfig.ts';
import { JudgeWordVO } from '../model/confvo/JudgeWordVO.ts';
import type { NewCashOutRow } from '../model/confvo/moneyRows.ts';
import type { EntryName, RowsByEntry } from '../model/confvo/Rows.ts';
import { oneOf } from '../utils/chance.ts';

export { EnumFunctionOpenID } from '../def/EnumFunctionOpenID.ts';

/**
 * Null and undefined are allowed, so callers can pass an id that may not be there; the search then
 * returns null.
 */
type Key = number | string | null | undefined;
/**
 * A table is undefined if the archive has no entry with its name.
 */
type Tables = { [Name in EntryName]?: RowsByEntry[Name][] };

/** What `ConfigMgr` needs from the game's state. `dau` is how many people play the game per day. */
interface ConfigPlayer {
  readonly data: { readonly dau: number };
  GetShareRedDay(): number;
}

/**
 * Numbers start at 0, so the last picture is 1599.
 */
const HEAD_ICON_COUNT = 1600;

/** Gives access to the configuration tables. Don't change the rows that its methods return: they aren't copies. */
export class ConfigMgr {
  private static _inst: ConfigMgr | undefined;

  /**
   * Creates the shared instance on first use, but doesn't read any tables; that is left to `init`.
   */
  static get Inst(): ConfigMgr {
    ConfigMgr._inst ??= new ConfigMgr();
    return ConfigMgr._inst;
  }

  /**
   * `init` replaces the whole object, so don't hold on to it from before that call.
   */
  allConfig: Tables = {};
  /** The idioms of the quiz, grouped by their `type` (0, 1 or 2). */
  judgeWordsHash: JudgeWordVO[][] = [];
  /**
   * The file name is appended directly, so the value has to end with any slash that the address
   * needs.
   */
  readonly headIconURL: string = settings.game.headIconURL;
  /** Set by `Session` at the start, because importing the save record here would make the imports circular. */
  player!: ConfigPlayer;

  private _maxlevel = 0;
  /**
   * Parsed player profiles, without broken and empty ones.
   */
  private _allShows: Record<string, unknown>[] = [];
  /**
   * This list and the next one are filtered on the first request and then kept. Ask for them only
   * after `init`, because a list made from missing tables would stay empty.
   */
  private _newCashOutConfigList_FirstDay: NewCashOutRow[] | null = null;
  private _newCashOutConfigList_SecondDay: NewCashOutRow[] | null = null;

  /** Reads all tables from the loaded archive. If the archive is missing or damaged, changes nothing and returns false. */
  init(): boolean {
    trace('ConfigMgr::Init->开始读取配置表');
    const tables = this._readArchive();
    if (!tables) {
      traceError('ConfigMgr::Init->配置表读取失败');
      return false;
    }
    // Has to come before the steps below, because they read the tables through the getters.
    this.allConfig = tables;
    this._prepareRows();
    trace('ConfigMgr::Init->配置表读取完成');
    // The 0 covers an empty or missing table, for which `Math.max` would otherwise return
    // -Infinity. Rows may be in any order: levels 7, 3, 3 give 7.
    this._maxlevel = Math.max(0, ...this.GetLevelConfigList().map(row => row.level));
    this._buildNamePool();
    return true;
  }

  /**
   * Returns all tables or undefined, never a part of them, so `init` can fail without leaving a
   * mixture behind.
   */
  private _readArchive(): Tables | undefined {
    const bytes = loader.getBytes(LoadDef.ConfigUrl);
    const entries = bytes && readZip(bytes);
    if (!entries) return undefined;
    const tables: Record<string, unknown[]> = {};
    for (const { name, text } of entries) {
      trace('ConfigMgr::Init->开始读取配置表', name);
      const rows = parseJson(text);
      // One bad entry rejects the whole archive. The text '{}' is valid JSON but not a list, so it
      // fails here; an empty list passes.
      if (!Array.isArray(rows) || !rows.every(isRecord)) return undefined;
      // The entry's name is used unchanged as the key, so it has to equal the value in
      // `ConfigDef`.
      tables[name] = rows;
    }
    // The build has already checked the columns.
    return tables as Tables;
  }

  private _prepareRows(): void {
    // `&&=` leaves a missing table undefined. A plain assignment would turn it into an empty list,
    // and `GetConfigByName` could no longer tell the difference.
    this.allConfig[ConfigDef.Car] &&= this.GetLevelConfigList().map(row => new CarConfig(row));
    // Only the groups hold `JudgeWordVO` objects. The table keeps its plain rows, and
    // `GetJudgeWordVOById` returns those.
    const words = this.GetJudgeWordVOList().map(row => new JudgeWordVO(row));
    // The position in the outer list is the type. Ids 1, 2, 3 with types 2, 0, 2 become [[2], [],
    // [1, 3]]; a word with another type would be in no group.
    this.judgeWordsHash = [0, 1, 2].map(type => words.filter(word => word.type === type));
  }

  private _buildNamePool(): void {
    // Start from an empty pool, so that a repeated `init` doesn't add the same profiles twice.
    this._allShows = [];
    for (const { show } of this.VF_config) {
      if (!show) continue;
      const player = parseRecord(show);
      // A broken profile is only logged, since the game can do without it. An empty one is dropped
      // silently, because drawing it would just give the default name.
      if (!player) traceError('ConfigMgr::Init->玩家名字解析失败:', show);
      else if (Object.keys(player).length > 0) this._allShows.push(player);
    }
    MathUtils.randomSort(this._allShows);
  }

  /**
   * Returns undefined for a missing table, unlike `_rowsOf`, which returns an empty list.
   */
  GetConfigByName<Name extends EntryName>(name: Name): RowsByEntry[Name][] | undefined {
    return this.allConfig[name];
  }

  /** Returns the first row whose column `key` contains `value`, or null. */
  GetVOByNameAndID<Name extends EntryName>(
    name: Name,
    value: Key,
    key: keyof RowsByEntry[Name] | 'id' = 'id',
  ): RowsByEntry[Name] | null {
    const rows = this.GetConfigByName(name);
    // Without the check for null and undefined, the loose comparison below would match the first
    // row that lacks the column.
    if (!rows || value === null || value === undefined) {
      trace('ConfigMgr::GetVOByNameAndID->没有发现该名字的配置');
      return null;
    }
    // biome-ignore lint/suspicious/noDoubleEquals: replies and saves hold ids as numbers and as texts
    return rows.find(row => Reflect.get(row, key) == value) ?? null;
  }

  private _rowsOf<Name extends EntryName>(name: Name): RowsByEntry[Name][] {
    return this.GetConfigByName(name) ?? [];
  }

  get MaxLevel(): number {
    return this._maxlevel;
  }

  get VF_config() {
    return this._rowsOf(ConfigDef.VF_Config);
  }

  getRandomName(): string {
    // An empty pool, a profile without a `nickName` and an empty `nickName` all lead to the
    // default name.
    const name = oneOf(this._allShows)?.nickName;
    // Removes every & and %, so "100%风&雨&" becomes "100风雨".
    return String(name || '未知玩家').replace(/[&%]/g, '');
  }

  getRandomHeadIcon(): string {
    // The upper limit is exclusive: the numbers go from 0 to 1599.
    return `${this.headIconURL}aratar_${MathUtils.randomBetween_Int(0, HEAD_ICON_COUNT)}.jpg`;
  }

  /** Returns the row for a day of the dividends. Days after the end of the table get its last row. */
  GetRedConfigByDay(day: Key) {
    // With rows 1 and 2, day 9 gets row 2. A missing day also gets the last row; null is left for
    // an empty or missing table.
    return this.GetVOByNameAndID(ConfigDef.Red, day) ?? this.GetRedConfigList().at(-1) ?? null;
  }

  GetNowRedConfig() {
    return this.GetRedConfigByDay(this.player.GetShareRedDay());
  }

  /** Returns the prizes of the activity "five blessings". They depend on how many people play the game per day. */
  GetCurActiveConfig() {
    // The first row never takes part here, unlike in the quiz. With the ranges 0–9 and 10–99, 5
    // daily players get null from this method, but the first row from `GetCurJudgeActiveConfig`.
    return this._prizeRowForPlayerCount(this._rowsOf(ConfigDef.Active).slice(1));
  }

  GetCurJudgeActiveConfig() {
    return this._prizeRowForPlayerCount(this._rowsOf(ConfigDef.JudgeActive));
  }

  private _prizeRowForPlayerCount(rows: ActiveRow[]): ActiveRow | null {
    const { dau } = this.player.data;
    // Both limits belong to the range, and the first match wins. With 10–99 as the last range, 99
    // players still match, but 100 give null.
    return rows.find(({ dau: [low, high] }) => low <= dau && dau <= high) ?? null;
  }

  GetNewCashOutConfigList_FirstDay() {
    // Needs both conditions. A row without amounts whose `valid` isn't 1 appears in neither list.
    this._newCashOutConfigList_FirstDay ??= this.GetNewCashOutConfigList().filter(
      row => row.moneyArr.length === 0 && row.valid === 1,
    );
    return this._newCashOutConfigList_FirstDay;
  }

  GetNewCashOutConfigList_SecondDay() {
    // Any amount is enough here; `valid` isn't looked at.
    this._newCashOutConfigList_SecondDay ??= this.GetNewCashOutConfigList().filter(
      row => row.moneyArr.length > 0,
    );
    return this._newCashOutConfigList_SecondDay;
  }

  /**
   * Comes from a constant in the code and not from the archive, so it works without `init`. An
   * unknown skin gives undefined.
   */
  GetBgEffPosByLvKey(skin: string) {
    return BACKGROUND_EFFECTS[skin];
  }

  /**
   * Searches the `level` column, not `id`. After `init` the row is a `CarConfig`.
   */
  GetLevelConfigByLevel(level: Key) {
    return this.GetVOByNameAndID(ConfigDef.Car, level, 'level');
  }

  GetLevelConfigList() {
    return this._rowsOf(ConfigDef.Car);
  }

  GetRedConfigList() {
    return this._rowsOf(ConfigDef.Red);
  }

  GetTransferListConfigById(id: Key) {
    return this.GetVOByNameAndID(ConfigDef.TransferList, id);
  }

  GetTransferListConfigList() {
    return this._rowsOf(ConfigDef.TransferList);
  }

  GetSignConfigList() {
    return this._rowsOf(ConfigDef.Sign);
  }

  GetSignExtraConfigList() {
    return this._rowsOf(ConfigDef.SignExtra);
  }

  GetIphoneConfigList() {
    return this._rowsOf(ConfigDef.Iphone);
  }

  GetWifeConfigList() {
    return this._rowsOf(ConfigDef.Wife);
  }

  GetWifeConfigById(id: Key) {
    return this.GetVOByNameAndID(ConfigDef.Wife, id);
  }

  GetSpinTableConfigList() {
    return this._rowsOf(ConfigDef.Luck);
  }

  GetHaggleConfigList() {
    return this._rowsOf(ConfigDef.Haggle);
  }

  GetHaggleConfig(id: Key) {
    return this.GetVOByNameAndID(ConfigDef.Haggle, id);
  }

  GetNewPlayerCashOutConfigList() {
    return this._rowsOf(ConfigDef.NewPlayerCashOut);
  }

  GetSceneBgConfigList() {
    return this._rowsOf(ConfigDef.SceneBg);
  }

  GetSceneBgConfigById(id: Key) {
    return this.GetVOByNameAndID(ConfigDef.SceneBg, id);
  }

  GetLevelUpEffectById(id: Key) {
    return this.GetVOByNameAndID(ConfigDef.LevelUpEffect, id);
  }

  GetSectConfigList() {
    return this._rowsOf(ConfigDef.Sect);
  }

  GetSectConfigById(id: Key) {
    return this.GetVOByNameAndID(ConfigDef.Sect, id);
  }

  GetNewCashOutConfigList() {
    return this._rowsOf(ConfigDef.NewCashOut);
  }

  GetCashOutConfigByID(id: Key) {
    return this.GetVOByNameAndID(ConfigDef.CashOut, id);
  }

  GetHoodleConfigById(id: Key) {
    // The column is written `ID` in this table and in the marbles table; the default `id` would
    // find nothing there.
    return this.GetVOByNameAndID(ConfigDef.Hoodle, id, 'ID');
  }

  GetHoodleMarblesConfigById(id: Key) {
    return this.GetVOByNameAndID(ConfigDef.HoodleMarbles, id, 'ID');
  }

  GetHoodleMarblesConfigList() {
    return this._rowsOf(ConfigDef.HoodleMarbles);
  }

  GetJudgeWordVOList() {
    return this._rowsOf(ConfigDef.judge_list);
  }

  GetJudgeWordVOById(id: Key) {
    return this.GetVOByNameAndID(ConfigDef.judge_list, id);
  }

  GetAllServerAwardConfigList() {
    return this._rowsOf(ConfigDef.AllServerAward);
  }

  GetDailyMissionConfigList() {
    return this._rowsOf(ConfigDef.DailyMission);
  }

  GetAchievementMissionConfigList() {
    return this._rowsOf(ConfigDef.AchievementMission);
  }

  GetNewPlayerWelfareConfigList() {
    return this._rowsOf(ConfigDef.NewPlayerWelfare);
  }

  GetFunctionOpenConfigById(id: Key) {
    return this.GetVOByNameAndID(ConfigDef.FunctionOpen, id);
  }

  GetSectAdvancedConfigList() {
    return this._rowsOf(ConfigDef.SectAdvanced);
  }

  GetSectAdvancedConfigById(id: Key) {
    return this.GetVOByNameAndID(ConfigDef.SectAdvanced, id);
  }

  GetWifeMatchConfigList() {
    return this._rowsOf(ConfigDef.WifeMatch);
  }

  GetWifeDramaConfigList() {
    return this._rowsOf(ConfigDef.WifeDrama);
  }

  GetWifeDramaConfigByID(id: Key) {
    return this.GetVOByNameAndID(ConfigDef.WifeDrama, id);
  }

  GetWifeOBConfigList() {
    return this._rowsOf(ConfigDef.Wifeob);
  }

  GetWifeOBConfigByWifeCount(count: Key) {
    // Looks for an exact match in `friend`. A count between two rows gives null, not the nearest
    // lower row.
    return this.GetVOByNameAndID(ConfigDef.Wifeob, count, 'friend');
  }

  GetTurtlesBaseSettingConfigList() {
    return this._rowsOf(ConfigDef.TurtlesBaseSetting);
  }

  GetTurtlesStageDifficultyConfigList() {
    return this._rowsOf(ConfigDef.TurtlesStageDifficulty);
  }

  GetTurtlesStageDifficultyConfigByID(stage: Key) {
    // The stage is matched with the `Stages` column, so this doesn't search by an id despite the
    // method's name.
    return this.GetVOByNameAndID(ConfigDef.TurtlesStageDifficulty, stage, 'Stages');
  }

  GetTurtleRewardConfigList() {
    return this._rowsOf(ConfigDef.TurtleReward);
  }
}
