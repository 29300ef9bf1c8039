import { qj_common } from '../../../../com/index.ts';
import type { EnumFunctionOpenID } from '../../../def/EnumFunctionOpenID.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { ConfigMgr } from '../../ConfigMgr.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { reportBalanceAndLevel } from '../fields/MoneyFields.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { LevelMgr } from '../LevelMgr.ts';
import { LotteryMgr } from '../LotteryMgr.ts';
import { record, upload } from '../save/access.ts';

const LAST_LANDSCAPE = 14;

/** Level-ups, and what each level unlocks. */
class Levels {
  /**
   * Raises the level. The caller must already have subtracted the coins. The new level's red packet waits until the player
   * opens it.
   */
  LevelUp(level = record().level + 1): void {
    const fields = GameDataMgr.Inst;
    record().level = level;
    if (ConfigMgr.Inst.GetLevelConfigByLevel(level)?.money) fields.AddRedBagCache(level);
    fields.setDailyLevelUpCount(fields.getDailyLevelUpCount() + 1);
    LevelMgr.Inst.UpdateLevelData();
    EventMgr.Inst.SendEvent(EventDef.GAME_LEVELUP);
    EventMgr.Inst.SendEvent(EventDef.Game_NewPlayerWelfare_UpdateData);
    fields.addRedCarPbByLevelUp();
    reportBalanceAndLevel();
    reportLevelToStatistics(level);
    LotteryMgr.inst.lotteryCount++;
    upload();
  }

  CanLevelUpByCoin(): boolean {
    const next = ConfigMgr.Inst.GetLevelConfigByLevel(record().level + 1);
    return next !== null && GameDataMgr.Inst.MoreThanCoin(next.gold_lv);
  }

  /** Whether the player's level is high enough to move up to the next landscape. */
  UpHourse(level = record().level): boolean {
    const stage = GameDataMgr.Inst.BgLevel;
    if (stage === LAST_LANDSCAPE) return false;
    const next = ConfigMgr.Inst.GetSceneBgConfigById(stage + 1);
    return next !== null && next.level <= level;
  }

  checkFunctionOpenById(id: EnumFunctionOpenID): boolean {
    return record().level >= (ConfigMgr.Inst.GetFunctionOpenConfigById(id)?.level ?? 0);
  }

  getSignExtraAwardByLevel(): number {
    const { level } = record();
    const bands = ConfigMgr.Inst.GetSignExtraConfigList();
    return (bands.find(({ minLv, maxLv }) => minLv <= level && level <= maxLv) ?? bands.at(-1))?.extra ?? 0;
  }

  /**
   * Returns the levels at which the player can still pick a companion. Each of them offers a free companion, and then sometimes
   * a second companion for a video.
   */
  getCanGetWifeLevelList(): number[] {
    const { level, wifes, openPicks, paidPicks } = record();
    const hasSecond = (at: number) => openPicks.includes(at) || paidPicks.includes(at);
    const isPicked = (at: number) => wifes.some(({ getLevel }) => getLevel === at) && !hasSecond(at);
    return ConfigMgr.Inst.GetLevelConfigList()
      .filter(row => row.wife && row.level <= level && !isPicked(row.level))
      .map(row => row.level);
  }
}

export const levels = new Levels();

function reportLevelToStatistics(level: number): void {
  const { tovik } = qj_common;
  if (level % 5 === 0) tovik.reportEvent(ReportDef.EVENT_LEVELUP_10, level);
  tovik.reportEvent(ReportDef.EVENT_LEVELUP, level, record().cashlist?.length ? '1' : '0');
  if (level === 10) tovik.reportEvent(ReportDef.EVENT_level10);
  if (level === 20) tovik.reportEvent(ReportDef.EVENT_level20);
}
