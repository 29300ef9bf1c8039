import { isRecord, qj_common, trace } from '../../../../com/index.ts';
import { timers } from '../../../../engine/index.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { freshCollection } from '../../../model/datavo/defaultFields.ts';
import { CSGetActiveDataNetVO } from '../../../model/netvo/activities.ts';
import { copyNumbers, type Reply, readReply } from '../../../model/netvo/reply.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { NetMgr } from '../../NetMgr.ts';
import { record, upload } from '../save/access.ts';
import { RepeatedRequest, RetryQueue } from '../shared/RepeatedRequest.ts';
import { isLastRewardTaken } from './ranking.ts';

/** The activity "five blessings" takes place in periods. After one period, the backend needs some seconds to open the next. */
const NEXT_PERIOD_WAIT_MS = 5000;
/** While the current period is unknown or over, the game asks the backend again at this interval. */
const ASK_FOR_PERIOD_EVERY_MS = 60_000;
/** The key of one ranking ends with this text. Players can claim the reward of this ranking a second time. */
const TWICE_CLAIMABLE_RANKING_SUFFIX = '_ActivityRank_10009';

type ActivityReply = NonNullable<ReturnType<typeof readActivity>>;

/** Updates the save record when a period of the activity "five blessings" begins or ends. */
class ActivityPeriod {
  private _requestedAt = 0;
  private readonly _request = new RepeatedRequest(
    answered =>
      NetMgr.Inst.sendMsg(CSGetActiveDataNetVO.creat()).then(text => {
        if (this.takeActivityReply(text)) answered();
      }, logAndEndExpiredPeriod),
    new RetryQueue(),
  );

  initActive(): void {
    if (this._requestedAt) timers.once(NEXT_PERIOD_WAIT_MS, this.initActiveData, this);
    else this.initActiveData();
  }

  initActiveData(): void {
    this._requestedAt = qj_common.servertime.now;
    this._request.send();
  }

  /** Runs every few seconds, to notice when a period of the activity has begun or ended. */
  checkActivityPeriod(): void {
    const { now } = qj_common.servertime;
    const data = record();
    data.canGetFIveCar = isCollecting();
    const isKnown = data.activeStatus && now < data.endDataTime;
    if (!isKnown && Math.abs(now - this._requestedAt) >= ASK_FOR_PERIOD_EVERY_MS) this.initActiveData();
  }

  /**
   * Ends the collecting phase of the activity. Doesn't store the save record, because the activity's window calls this every
   * second.
   */
  endPartCollection(): void {
    record().canGetFIveCar = false;
  }

  /**
   * Empties the player's collection for a new period of the activity. `lastFiveBlessCar` keeps the old number of complete sets
   * for the ranking window.
   */
  clearFiveBlessCar({ activityData }: Pick<ActivityReply, 'activityData'>): void {
    const data = record();
    data.lastFiveBlessCar = data.fiveBlessCar;
    Object.assign(data, freshCollection(), activityData);
    data.getActiveGift = false;
    data.lastActiveGet = false;
    upload();
  }

  /** Updates the save record from the backend's reply. Returns false if the reply describes no period of the activity. */
  takeActivityReply(text: string): boolean {
    const reply = readReply(text);
    const activity = reply && readActivity(reply);
    if (!activity) {
      logAndEndExpiredPeriod(reply ? ` error = ${reply.error}` : text);
      return false;
    }
    const data = record();
    const { activityData, ...lastPeriod } = activity;
    // If the reply already describes the next period, ignore it while players can still collect parts in the current period.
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
 * Earlier releases of the game don't know `drawnRankings`. After a withdrawal, they only set `lastActiveGet`. So this adds the
 * missing entry to `drawnRankings`.
 */
function convertOldTakenFlag(): void {
  const { activeRankKey, lastActiveKey, lastActiveReward, lastActiveGet, drawnRankings } = record();
  // Ignore the flag while the last ranking is also the current one. Earlier releases can then set it without a withdrawal.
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

function logAndEndExpiredPeriod(reason: unknown): void {
  trace('初始化活动数据失败!!! =====>', reason);
  record().activeStatus &&= qj_common.servertime.now < record().endDataTime;
}
