import { isRecord, qj_common, trace } from '../../../../com/index.ts';
import { timers } from '../../../../engine/index.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { freshCollection } from '../../../model/datavo/defaultFields.ts';
import { CSGetActiveDataNetVO } from '../../../model/netvo/activities.ts';
import { copyNumbers, type Reply, readReply } from '../../../model/netvo/reply.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { NetMgr } from '../../NetMgr.ts';
import { isLastRewardTaken } from '../blessings/ranking.ts';
import { record, upload } from '../save/access.ts';
import { RepeatedRequest, RetryQueue } from '../shared/RepeatedRequest.ts';

/** After the end of a period of the five blessings, the backend needs some seconds to open the next one. */
const NEXT_PERIOD_WAIT_MS = 5000;
/** While no current period is known, the game asks the backend again at this interval. */
const RETRY_AFTER_MS = 60_000;
/** The key of one ranking ends with this text. Players can claim the reward of this ranking a second time. */
const TWICE_CLAIMABLE_RANKING_SUFFIX = '_ActivityRank_10009';

type ActivityReply = NonNullable<ReturnType<typeof readActivity>>;

/** Updates the save record when the backend begins or ends a period of the five blessings. */
class ActivityPeriod {
  private _hasAskedForPeriod = false;
  private _requestedAt = 0;
  private readonly _request = new RepeatedRequest(
    answered =>
      NetMgr.Inst.sendMsg(CSGetActiveDataNetVO.creat()).then(text => {
        if (this.takeActivityReply(text)) answered();
      }, logAndEndExpiredPeriod),
    new RetryQueue(),
  );

  initActive(): void {
    if (this._hasAskedForPeriod) timers.once(NEXT_PERIOD_WAIT_MS, this.initActiveData, this);
    else this.initActiveData();
    this._hasAskedForPeriod = true;
  }

  initActiveData(): void {
    this._requestedAt = qj_common.servertime.now;
    this._request.send();
  }

  /** Runs every few seconds, because a period begins and ends at fixed times. */
  checkActivityPeriod(): void {
    const { now } = qj_common.servertime;
    const data = record();
    data.canGetFIveCar = isCollecting();
    const isKnown = data.activeStatus && now < data.endDataTime;
    if (!isKnown && Math.abs(now - this._requestedAt) >= RETRY_AFTER_MS) this.initActiveData();
  }

  /**
   * Ends the time in which the player can collect parts of gods. Doesn't store the record, because the window calls this every
   * second.
   */
  endPartCollection(): void {
    record().canGetFIveCar = false;
  }

  /**
   * Begins a new period of the five blessings, in which the player has no parts or gods yet. Remembers how many gods they had
   * in the old period, because the ranking window still shows this number.
   */
  clearFiveBlessCar({ activityData }: Pick<ActivityReply, 'activityData'>): void {
    const data = record();
    data.lastFiveBlessCar = data.fiveBlessCar;
    Object.assign(data, freshCollection(), activityData);
    data.getActiveGift = false;
    data.lastActiveGet = false;
    upload();
  }

  /** Updates the save record from the backend's reply. Returns false if the reply contains no period of the five blessings. */
  takeActivityReply(text: string): boolean {
    const reply = readReply(text);
    const activity = reply && readActivity(reply);
    if (!activity) {
      logAndEndExpiredPeriod(reply ? ` error = ${reply.error}` : text);
      return false;
    }
    const data = record();
    const { activityData, ...lastPeriod } = activity;
    // If the reply already contains the next period, keep the current one until it ends.
    if (isCollecting() && activityData.startDataTime > qj_common.servertime.now) return true;
    convertOldTakenFlag();
    if (data.activeRankKey !== activityData.activeRankKey) this.clearFiveBlessCar(activity);
    // Drop unanswered withdrawals for the previous ranking. Otherwise they would be taken for withdrawals from the new one.
    if (data.lastActiveKey !== lastPeriod.lastActiveKey)
      data.openDraws = data.openDraws.filter(({ kind }) => kind !== 'blessings');
    Object.assign(data, activityData, lastPeriod);
    // If the player has taken only coins for the last ranking, and there is cash now, let them claim the cash as well.
    if (data.lastActiveReward > 0) data.lastActiveGet &&= data.drawnRankings.includes(data.lastActiveKey);
    reopenTwiceClaimableReward();
    data.canGetFIveCar = isCollecting();
    data.activeStatus = true;
    trace('初始化活动数据成功====> ', text);
    EventMgr.Inst.SendEvent(EventDef.GAME_OVER_INIT_ACTIVE);
    return true;
  }
}

export const activityPeriod = new ActivityPeriod();

/**
 * Reads the period of the five blessings from the reply. Returns undefined if there is none, so that the caller doesn't empty
 * the player's collection of parts.
 */
function readActivity(reply: Reply) {
  const period = reply.activityData;
  if (reply.error !== 0 || !isRecord(period) || !period.activeRankKey) return undefined;
  const data = record();
  const activeRankKey = String(period.activeRankKey);
  const known = data.activeRankKey === activeRankKey ? data : undefined;
  const {
    startDataTime = 0,
    endDataTime = 0,
    stopReportDataTime = 0,
    dau = 0,
    isOldConfig = 1,
  } = known ?? {};
  const lastActiveKey = String(reply.lastActiveKey ?? known?.lastActiveKey ?? '');
  const lastActiveReward = data.lastActiveKey === lastActiveKey ? data.lastActiveReward : 0;
  return {
    activityData: {
      activeRankKey,
      ...copyNumbers({ startDataTime, endDataTime, stopReportDataTime }, period),
    },
    lastActiveKey,
    ...copyNumbers({ lastActiveReward, dau, isOldConfig }, reply),
  };
}

function isCollecting(): boolean {
  const { startDataTime, stopReportDataTime } = record();
  const { now } = qj_common.servertime;
  return startDataTime <= now && now < stopReportDataTime;
}

/**
 * Adds the last ranking to `drawnRankings` if its cash was taken. Earlier versions of the game only set `lastActiveGet`. They
 * can set it too early, so ignore it while the last ranking is still the current one.
 */
function convertOldTakenFlag(): void {
  const { activeRankKey, lastActiveKey, lastActiveReward, lastActiveGet, drawnRankings } = record();
  const isTaken = lastActiveGet && lastActiveReward > 0 && lastActiveKey !== activeRankKey;
  if (isTaken && !drawnRankings.includes(lastActiveKey)) drawnRankings.push(lastActiveKey);
}

function reopenTwiceClaimableReward(): void {
  const data = record();
  if (data.resetLastActiveNum > 0 || !isLastRewardTaken()) return;
  if (data.lastActiveKey !== `${GameDef.GAMEID}${TWICE_CLAIMABLE_RANKING_SUFFIX}`) return;
  data.lastActiveGet = false;
  data.drawnRankings = data.drawnRankings.filter(key => key !== data.lastActiveKey);
  data.resetLastActiveNum++;
}

/**
 * Logs why the period of the five blessings couldn't be fetched. If the last known period hasn't ended yet, it stays active.
 */
function logAndEndExpiredPeriod(reason: unknown): void {
  trace('初始化活动数据失败!!! =====>', reason);
  record().activeStatus &&= qj_common.servertime.now < record().endDataTime;
}
