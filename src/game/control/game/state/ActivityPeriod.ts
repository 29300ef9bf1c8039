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

/** Gives the backend time to open the next period after one has ended. */
const NEXT_PERIOD_WAIT_MS = 5000;
/** A period that is over, or that nobody has told of, is asked for again after this. */
const RETRY_AFTER_MS = 60_000;
/** The reward of this one ranking is offered a second time. */
const REOPENED_RANKING_SUFFIX = '_ActivityRank_10009';

type ActivityReply = NonNullable<ReturnType<typeof readActivity>>;

/** Follows the backend's periods of the five blessings. */
class ActivityPeriod {
  private _hasAskedForPeriod = false;
  private _requestedAt = 0;
  private readonly _request = new RepeatedRequest(
    answered =>
      NetMgr.Inst.sendMsg(CSGetActiveDataNetVO.creat()).then(text => {
        if (this.takeActivityReply(text)) answered();
      }, noteFailure),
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

  /** A period's phases come by the clock, whatever is on the screen. */
  checkActivityPeriod(): void {
    const { now } = qj_common.servertime;
    const data = record();
    data.canGetFIveCar = isCollecting();
    const isKnown = data.activeStatus && now < data.endDataTime;
    if (!isKnown && Math.abs(now - this._requestedAt) >= RETRY_AFTER_MS) this.initActiveData();
  }

  /** Ends the collection of parts. Doesn't store, because the window calls this every second until the period ends. */
  endPartCollection(): void {
    record().canGetFIveCar = false;
  }

  /** Begins a new period: the collection starts over, and the last one's reward waits. */
  clearFiveBlessCar({ activityData }: Pick<ActivityReply, 'activityData'>): void {
    const data = record();
    data.lastFiveBlessCar = data.fiveBlessCar;
    Object.assign(data, freshCollection(), activityData);
    data.getActiveGift = false;
    data.lastActiveGet = false;
    upload();
  }

  /** False when it tells of no period. */
  takeActivityReply(text: string): boolean {
    const reply = readReply(text);
    const activity = reply && readActivity(reply);
    if (!activity) {
      noteFailure(reply ? ` error = ${reply.error}` : text);
      return false;
    }
    const data = record();
    const { activityData, ...lastPeriod } = activity;
    // One that is announced early doesn't end the one that runs.
    if (isCollecting() && activityData.startDataTime > qj_common.servertime.now) return true;
    rememberTakenCash();
    if (data.activeRankKey !== activityData.activeRankKey) this.clearFiveBlessCar(activity);
    // A draw that nobody has answered would be taken for this ranking's.
    if (data.lastActiveKey !== lastPeriod.lastActiveKey)
      data.openDraws = data.openDraws.filter(({ kind }) => kind !== 'blessings');
    Object.assign(data, activityData, lastPeriod);
    // Where nothing was won the player has had coins. Cash that was settled later is his all the same.
    if (data.lastActiveReward > 0) data.lastActiveGet &&= data.drawnRankings.includes(data.lastActiveKey);
    reopenLastReward();
    data.canGetFIveCar = isCollecting();
    data.activeStatus = true;
    trace('初始化活动数据成功====> ', text);
    EventMgr.Inst.SendEvent(EventDef.GAME_OVER_INIT_ACTIVE);
    return true;
  }
}

export const activityPeriod = new ActivityPeriod();

/**
 * A reply that names no period has failed: taken for a new period, it would wipe the collection. What it leaves out of a known
 * one stays as it is.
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
 * Earlier versions, which may still run on his other phone, keep no list. Cash that was settled before the next period began they
 * call taken without having offered it.
 */
function rememberTakenCash(): void {
  const { activeRankKey, lastActiveKey, lastActiveReward, lastActiveGet, drawnRankings } = record();
  const isTaken = lastActiveGet && lastActiveReward > 0 && lastActiveKey !== activeRankKey;
  if (isTaken && !drawnRankings.includes(lastActiveKey)) drawnRankings.push(lastActiveKey);
}

function reopenLastReward(): void {
  const data = record();
  if (data.resetLastActiveNum > 0 || !isLastRewardTaken()) return;
  if (data.lastActiveKey !== `${GameDef.GAMEID}${REOPENED_RANKING_SUFFIX}`) return;
  data.lastActiveGet = false;
  data.drawnRankings = data.drawnRankings.filter(key => key !== data.lastActiveKey);
  data.resetLastActiveNum++;
}

/** A period that is known to run goes on. */
function noteFailure(reason: unknown): void {
  trace('初始化活动数据失败!!! =====>', reason);
  record().activeStatus &&= qj_common.servertime.now < record().endDataTime;
}
