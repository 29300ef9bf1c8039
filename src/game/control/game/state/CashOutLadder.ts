import type { NewPlayerCashOutRow } from '../../../model/confvo/moneyRows.ts';
import { NewPlayerCashOutData } from '../../../model/datavo/NewPlayerCashOutData.ts';
import { ConfigMgr } from '../../ConfigMgr.ts';
import { standingOfStep } from '../cashOut/standing.ts';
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
    const { conditions, isDouble } = standingOfStep(row);
    const [days, videos] = conditions;
    if (days.left > 0) return { state: 0, tips: '登陆天数不足，无法提现' };
    if (videos.left > 0) return { state: 0, tips: '观看视频次数不足，无法提现' };
    return { state: isDouble ? 2 : 1, tips: '' };
  }

  /** The condition that the player has to meet next: days come before videos. */
  newPlayerCashOutConditionDes(step?: NewPlayerCashOutData | null): string {
    if (!step) return '';
    const { conditions, doubled, missing } = standingOfStep(step.config);
    const [days, videos] = doubled ?? conditions;
    if (step.state === 0 && missing[0]?.need === 'balance') return `再攒${missing[0].left}元可立即提现`;
    if (days.asked === 0 && videos.asked === 0) return '可立即提现到微信';
    if (days.left > 0) return `额外登录${days.asked}天(${days.has}/${days.asked})可立即提现`;
    return `观看视频${videos.asked}次(${videos.has}/${videos.asked})可立即提现`;
  }
}
