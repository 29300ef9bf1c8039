import { EventDef } from '../../../def/EventDef.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { LotteryMgr } from '../LotteryMgr.ts';
import { MissionMgr } from '../MissionMgr.ts';
import { activityPoints } from '../missions/TaskActivity.ts';
import { OnlineMgr } from '../OnlineMgr.ts';
import { SectMgr } from '../SectMgr.ts';
import { session } from '../state/Session.ts';
import { record } from './access.ts';

/** Resets all daily counters. Uses their setters, because these send events that update open screens. */
export function dailyReset(): void {
  const fields = GameDataMgr.Inst;
  MissionMgr.Inst.clearGotDailyMissionAward();

  fields.setDailyShakeCount(0);
  fields.setDailyShakeValue();
  // Start at -1 if a paid red packet rain hasn't come yet, so that it doesn't use up one of today's rains.
  fields.setDailyRedBagRainCount(record().isRedBagRainPaid ? -1 : 0);
  fields.setDailyAirDropCount(0);
  fields.isAirDropAdByClick = false;
  fields.setDailyFreeMoneyColdCount(0);
  fields.setDailyFreeMoneyCount(0);
  fields.setDailyTimeMoneyCount(0);
  fields.setLastRedBagRainTime(0);
  record().clickAirDropCnt = 0;
  fields.setDailyGetRandomRedBagCount(0);
  fields.setDailyPlayVideoCount(0);
  fields.setDailyVideoCountByLimit(0);

  fields.setDailyTaskIsGetVideoReward(0);
  fields.setDailyTaskIsGetAirDropReward(0);
  fields.setDailyTaskIsGetRedBagReward(0);
  fields.setDailyTaskIsGetLevelUpReward(0);
  fields.setDailyLevelUpCount(0);
  fields.setDailyGetRedBagCount(0);
  fields.setDailyGetBoxRedBagCount(0);
  LotteryMgr.inst.hasSigned = false;
  fields.setDailyShareCount(0);
  fields.setDailyTaskShareRewardCount(0);
  fields.setDailyIsShowNoCoinWin(true);

  record().dailyFBTaskGetCounts = [];
  EventMgr.Inst.SendEvent(EventDef.Game_FiveBlessCar_TaskComplete);
  fields.setDailyFBDownloadPlayOtherGame(0);
  fields.setDailyFBPlayVideoCount(0);
  activityPoints.resetMissionActiveProcess();

  fields.setDailyCraneCount(0);
  fields.setSect_dailyVisitCount(0);
  fields.setSect_dailyPlunderCount(0);
  SectMgr.Inst.setSect_isGetDailySalary(false);
  fields.setDailyJudgeCount(0);
  fields.setDailyHoodleCount(0);
  fields.setDailyHoodleVideoCount(0);
  OnlineMgr.Inst.clearOnlineTime();
  session.setLoginCountToday(0);
  fields.setDailySpinTableCount(0);
  fields.setAllServerAwardVideoPerDay(0);
  fields.setCoinNotEnoughVideoPerDay(0);
  fields.setAllServerAwardDailyCount(0);
  fields.setDailyCattleCount(0);
  fields.setDailyCattleVideoCount(0);

  EventMgr.Inst.SendEvent(EventDef.UI_MISSION_RED_POINT);
}
