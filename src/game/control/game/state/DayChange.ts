import { TimeUtils } from '../../../../com/index.ts';
import { device } from '../../../../engine/index.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { atHour } from '../../../utils/atHour.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { TimeBindType, TimeMgr } from '../../TimeMgr.ts';
import { activityPeriod } from '../blessings/ActivityPeriod.ts';
import { dividends } from '../dividends/Dividends.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { gameTime, record, store } from '../save/access.ts';
import { dailyReset } from '../save/dailyReset.ts';
import { retryAllNow } from '../shared/RepeatedRequest.ts';
import { backend } from './backend.ts';
import { session } from './Session.ts';

const CHECK_INTERVAL_MS = 5000;
/** A phone's clock can be fast by up to this much before the game notices and corrects it. */
const MAX_CLOCK_LEAD_MS = 180_000;
/**
 * The player gets new spins of the lucky wheel at these times of the day: 00:00, 12:00 and 18:00 at UTC+8. The dates don't
 * matter.
 */
const SPIN_REFRESH_ANCHORS = [1_588_262_400_000, 1_588_305_600_000, 1_588_327_200_000];

/** Whether a stored time is slightly in the future. This happens if the phone's clock was fast when the time was stored. */
export function isFromFastClock(noted: number, now = gameTime()): boolean {
  return noted > now && noted - now < MAX_CLOCK_LEAD_MS;
}

/**
 * Checks every few seconds, and when the phone wakes up, whether a new day has begun. Also updates the dividends, the five
 * blessings and the wheel, which change at times of their own.
 */
class DayChange {
  startTimeChecks(): void {
    TimeMgr.Inst.addNativeTimer(CHECK_INTERVAL_MS, TimeBindType.Loop, this.CheckByTime, this);
    device.on('show', this.wake, this);
  }

  /** Timers don't run in the background, so catch up on everything that depends on the time. */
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
    // If `loginTime` is a few minutes in the future, the phone's clock was fast. The game has then already begun the next day,
    // so don't reset the daily data again.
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

  /** Returns 1 on the day when the account was created, 2 on the next day, and so on. */
  getDayByCreatTime(): number {
    const { CreateTime } = backend;
    if (!CreateTime) return 1;
    // Count from midnight of the first day to noon of today. The extra hours make up for a day of 23 hours, when the clocks
    // change.
    const noonToday = atHour(gameTime(), 12);
    return TimeUtils.GetDayCntFromTime2(noonToday, atHour(CreateTime, 0)) + 1;
  }
}

export const dayChange = new DayChange();
