import { isRecord, parseRecord, qj_common, trace } from '../../../../com/index.ts';
import { timers } from '../../../../engine/index.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { freshCollection } from '../../../model/datavo/defaultFields.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import { CSGetActiveDataNetVO } from '../../../model/netvo/activities.ts';
import type { Reply } from '../../../model/netvo/reply.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { NetMgr } from '../../NetMgr.ts';
import { GameMgr } from '../GameMgr.ts';
import { gameTime, record } from '../save/access.ts';
import { Line, Question } from '../shared/Question.ts';

/** Gives the backend time to open the next period after one has ended. */
const NEXT_PERIOD_WAIT_MS = 5000;
/** A period that is over, or that nobody has told of, is asked for again after this. */
const ASK_AGAIN_MS = 60_000;
/** The reward of this one ranking is offered a second time. */
const REOPENED_RANKING = '_ActivityRank_10009';

type ActivityReply = NonNullable<ReturnType<typeof readActivity>>;

/** Follows the backend's periods of the five blessings. */
export class ActivityPeriod {
  private _hasAskedForPeriod = false;
  private _askedAt = 0;
  private readonly _question = new Question(
    answered =>
      NetMgr.Inst.sendMsg(CSGetActiveDataNetVO.creat()).then(text => {
        answered();
        GameMgr.Inst.takeActivityReply(text);
      }, fail),
    new Line(),
  );

  initActive(): void {
    if (this._hasAskedForPeriod) timers.once(NEXT_PERIOD_WAIT_MS, this.initActiveData, this);
    else this.initActiveData();
    this._hasAskedForPeriod = true;
  }

  initActiveData(): void {
    this._askedAt = gameTime();
    this._question.ask();
  }

  /** The end of collecting, and of the period, come by the clock, whatever is on the screen. */
  checkActivityPeriod(): void {
    const data = record();
    const now = gameTime();
    data.canGetFIveCar &&= now < data.stopReportDataTime;
    const isKnown = data.activeStatus && now < data.endDataTime;
    if (!isKnown && Math.abs(now - this._askedAt) >= ASK_AGAIN_MS) this.initActiveData();
  }

  /** Begins a new period: the collection starts over, and the last one's reward waits. */
  clearFiveBlessCar({ activityData }: Pick<ActivityReply, 'activityData'>): void {
    const data = record();
    data.lastFiveBlessCar = data.fiveBlessCar;
    Object.assign(data, freshCollection(), activityData);
    // It would be taken for this period's.
    data.openDraws = data.openDraws.filter(({ kind }) => kind !== 'blessings');
    data.getActiveGift = false;
    data.lastActiveGet = false;
    GameMgr.Inst.SaveData(true);
  }

  takeActivityReply(text: string): void {
    const reply = parseRecord(text);
    const activity = reply && readActivity(reply);
    if (!activity) {
      fail(reply ? ` error = ${reply.error}` : text);
      return;
    }
    const data = record();
    const { activityData, ...lastPeriod } = activity;
    if (data.activeRankKey !== activityData.activeRankKey) this.clearFiveBlessCar(activity);
    Object.assign(data, activityData, lastPeriod);
    reopenLastReward();
    const { now } = qj_common.servertime;
    data.canGetFIveCar = data.startDataTime <= now && now < data.stopReportDataTime;
    data.activeStatus = true;
    trace('初始化活动数据成功====> ', text);
    EventMgr.Inst.SendEvent(EventDef.GAME_OVER_INIT_ACTIVE);
  }
}

/** A reply that names no period has failed: taken for a new period, it would wipe the collection. */
function readActivity(reply: Reply) {
  const period = reply.activityData;
  if (numberOf(reply.error) !== 0 || !isRecord(period) || !period.activeRankKey) return undefined;
  return {
    activityData: {
      activeRankKey: String(period.activeRankKey),
      startDataTime: numberOf(period.startDataTime) ?? 0,
      endDataTime: numberOf(period.endDataTime) ?? 0,
      stopReportDataTime: numberOf(period.stopReportDataTime) ?? 0,
    },
    lastActiveKey: String(reply.lastActiveKey ?? ''),
    lastActiveReward: numberOf(reply.lastActiveReward) ?? 0,
    dau: numberOf(reply.dau) ?? 0,
    isOldConfig: numberOf(reply.isOldConfig) ?? 1,
  };
}

function reopenLastReward(): void {
  const data = record();
  if (data.resetLastActiveNum > 0 || !data.lastActiveGet) return;
  if (data.lastActiveKey !== `${GameDef.GAMEID}${REOPENED_RANKING}`) return;
  data.lastActiveGet = false;
  data.resetLastActiveNum++;
}

function fail(reason: unknown): void {
  trace('初始化活动数据失败!!! =====>', reason);
  record().activeStatus = false;
}
