import type { NewPlayerCashOutRow } from '../../../model/confvo/moneyRows.ts';
import type { ByTier } from '../../../model/datavo/CashServerMessage.ts';
import { NewPlayerCashOutData } from '../../../model/datavo/NewPlayerCashOutData.ts';
import { ConfigMgr } from '../../ConfigMgr.ts';
import { GameMgr } from '../GameMgr.ts';
import { record } from '../save/access.ts';

interface LadderCondition {
  /** 0 not yet, 1 may be withdrawn, 2 may be withdrawn doubled. */
  state: 0 | 1 | 2;
  /** Why not. */
  tips: string;
}

/** The new player's ladder of withdrawals. */
export class CashOutLadder {
  private _steps: NewPlayerCashOutData[] = [];

  /** Open steps first. */
  get newPlayerCashOutDatas(): NewPlayerCashOutData[] {
    if (this._steps.length === 0) {
      this._steps = ConfigMgr.Inst.GetNewPlayerCashOutConfigList().map(row => new NewPlayerCashOutData(row));
      for (const id of record().newPlayerCashOutList) this.setNewPlayerCashOutByID(id, 1);
    }
    return this._steps.sort((a, b) => a.state - b.state || a.config.id - b.config.id);
  }

  setNewPlayerCashOutByID(id: number, state: number): void {
    const step = this._steps.find(({ config }) => config.id === id);
    if (step) step.state = state;
  }

  checkCondition(row: NewPlayerCashOutRow): LadderCondition {
    const { days, videos, isDoubled, extraDays, extraVideos } = progressToward(row);
    if (days < row.days) return { state: 0, tips: '登陆天数不足，无法提现' };
    if (videos < row.video) return { state: 0, tips: '观看视频次数不足，无法提现' };
    return { state: isDoubled && extraDays >= row.login && extraVideos >= row.doubleVideo ? 2 : 1, tips: '' };
  }

  /** The condition that the player has to meet next: days come before videos. */
  newPlayerCashOutConditionDes(step?: NewPlayerCashOutData | null): string {
    if (!step) return '';
    const row = step.config;
    const { days, videos, isDoubled, extraDays, extraVideos } = progressToward(row);
    return isDoubled
      ? conditionText(extraDays, row.login, extraVideos, row.doubleVideo)
      : conditionText(days, row.days, videos, row.video);
  }
}

function progressToward({ serverID }: NewPlayerCashOutRow) {
  const counters = GameMgr.Inst.cashServerMessage;
  const count = (byTier: ByTier) => Number(byTier[serverID]) || 0;
  return {
    days: count(counters.CashOutNormalLoginDayCounts),
    videos: count(counters.CashOutNormalVideoCounts),
    isDoubled: Boolean(counters.DoubleCashTimes[serverID]),
    extraDays: count(counters.DoubleCashLoginDayCounts),
    extraVideos: count(counters.DoubleCashVideoCounts),
  };
}

function conditionText(days: number, daysNeeded: number, videos: number, videosNeeded: number): string {
  if (daysNeeded === 0 && videosNeeded === 0) return '可立即提现到微信';
  if (days < daysNeeded) return `额外登录${daysNeeded}天(${days}/${daysNeeded})可立即提现`;
  return `观看视频${videosNeeded}次(${videos}/${videosNeeded})可立即提现`;
}
