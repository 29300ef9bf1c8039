import { trace } from '../../../../com/index.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { type RedTowerRank, readRedTowerRank } from '../../../model/datavo/RedTowerRank.ts';
import { CSRedTowerRankNetVO } from '../../../model/netvo/activities.ts';
import { ConfigMgr } from '../../ConfigMgr.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { NetMgr } from '../../NetMgr.ts';
import { gameTime } from '../save/access.ts';
import { RepeatedRequest } from '../shared/RepeatedRequest.ts';

/** Fetches the backend's report about dividend gods whenever a new dividend day begins. */
class Dividends {
  /** A new dividend day begins every 24 hours from this moment, not at midnight. */
  readonly ShareRedStartTime = 1_597_042_769_000;

  /** The dividend day of the last request. */
  private _shareRedDay = 0;
  private _redTowerRank?: RedTowerRank;
  private readonly _report = new RepeatedRequest(answered => fetchReport(answered));

  /** Undefined before the first reply. */
  get getRedTowerRankData(): RedTowerRank | undefined {
    return this._redTowerRank;
  }

  /** Returns 1 on the first day of the dividends, 2 on the next day, and so on. Stops at the last day in the dividend table. */
  GetShareRedDay(): number {
    const day = Math.floor((gameTime() - this.ShareRedStartTime) / GameDef.ONEDAY) + 1;
    return Math.max(1, Math.min(day, ConfigMgr.Inst.GetRedConfigList().length));
  }

  checkUpdateShareBonus(): void {
    if (this.GetShareRedDay() !== this._shareRedDay) this.refreshRedTowerData();
  }

  refreshRedTowerData(): void {
    this._shareRedDay = this.GetShareRedDay();
    this._report.send();
  }

  takeRedTowerRank(report: RedTowerRank): void {
    this._redTowerRank = report;
    EventMgr.Inst.SendEvent(EventDef.REDBAG_UPDATESHAREBAG);
  }
}

export const dividends = new Dividends();

function fetchReport(answered: () => void): void {
  const onReply = (text: string) => {
    trace('分红数据!!!!!', text);
    const report = readRedTowerRank(text);
    if (!report) return;
    answered();
    dividends.takeRedTowerRank(report);
  };
  NetMgr.Inst.sendMsg(CSRedTowerRankNetVO.creat()).then(onReply, () => {});
}
