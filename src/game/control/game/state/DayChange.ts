import { TimeUtils } from '../../../../com/index.ts';
import { device } from '../../../../engine/index.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { atHour } from '../../../utils/atHour.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { TimeBindType, TimeMgr } from '../../TimeMgr.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { gameTime, record, store } from '../save/access.ts';
import { dailyReset } from '../save/dailyReset.ts';
import { retryAllNow } from '../shared/RepeatedRequest.ts';
import { activityPeriod } from './ActivityPeriod.ts';
import { backend } from './backend.ts';
import { dividends } from './Dividends.ts';
import { session } from './Session.ts';

const CHECK_INTERVAL_MS = 5000;
/** By as much a phone's clock may go ahead unnoticed. */
const MAX_CLOCK_LEAD_MS = 180_000;
/** 00:00, 12:00 and 18:00 of some day at UTC+8: the wheel refills at these hours wherever the player is. */
const SPIN_REFRESH_ANCHORS = [1_588_262_400_000, 1_588_305_600_000, 1_588_327_200_000];

/** The phone's clock was fast when this moment was noted, and has been set right: what began then doesn't begin again. */
export function isFromFastClock(noted: number, now = gameTime()): boolean {
  return noted > now && noted - now < MAX_CLOCK_LEAD_MS;
}

/** Watches the clock for whatever comes at its time, and is the first to hear when a phone wakes up. */
class DayChange {
  startTimeChecks(): void {
    TimeMgr.Inst.addNativeTimer(CHECK_INTERVAL_MS, TimeBindType.Loop, this.CheckByTime, this);
    device.on('show', this.wake, this);
  }

  /** No timer runs in the background: the clock has gone on alone. */
  wake(): void {
    retryAllNow();
    this.CheckByTime();
    EventMgr.Inst.SendEvent(EventDef.GAME_AWAKE);
  }

  CheckByTime(): void {
    this.checkDailyData();
    dividends.checkUpdateShareBonus();
    activityPeriod.checkActivityPeriod();
    this.checkResetSpinTableCount();
  }

  checkDailyData(): void {
    const now = gameTime();
    const { loginTime } = record();
    if (TimeUtils.IsSameDay(loginTime, now) || isFromFastClock(loginTime)) return;
    record().loginTime = now;
    GameDataMgr.Inst.addRedCarPbBySign();
    GameDataMgr.Inst.setNewSignDataIsSign(false);
    this.resetDailyData();
    store(EventDef.GAME_NEXTDAY);
    EventMgr.Inst.SendEvent(EventDef.UI_MISSION_RED_POINT);
    EventMgr.Inst.SendEvent(EventDef.UI_SIGN_REDPOINT);
    session.loginAgain();
  }

  resetDailyData(): void {
    dailyReset();
  }

  checkResetSpinTableCount(): void {
    const now = gameTime();
    const last = record().spinTableLastRefreshTime;
    if (isFromFastClock(last)) return;
    if (SPIN_REFRESH_ANCHORS.every(anchor => TimeUtils.IsSameDayByStart(anchor, last, now))) return;
    GameDataMgr.Inst.setSpinTableCount(0);
    GameDataMgr.Inst.setSpinTableLastRefreshTime(now);
  }

  /** 1 on the day on which the account was made, 2 on the next. */
  getDayByCreatTime(): number {
    const { CreateTime } = backend;
    if (!CreateTime) return 1;
    // From midnight to noon, so that a day of 23 hours still counts.
    const noonToday = atHour(gameTime(), 12);
    return TimeUtils.GetDayCntFromTime2(noonToday, atHour(CreateTime, 0)) + 1;
  }
}

export const dayChange = new DayChange();
