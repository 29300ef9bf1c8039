import type { NewPlayerCashOutRow } from '../../../model/confvo/moneyRows.ts';
import { NewPlayerCashOutData } from '../../../model/datavo/NewPlayerCashOutData.ts';
import { ConfigMgr } from '../../ConfigMgr.ts';
import { record } from '../save/access.ts';
import { type Condition, statusOfStep } from './withdrawalStatus.ts';

interface LadderCondition {
  /** 0: can't be withdrawn yet. 1: can be withdrawn. 2: can be withdrawn with the double sum. */
  state: 0 | 1 | 2;
  /** Why the player can't withdraw the sum yet. */
  tips: string;
}

/** The ladder: seven small withdrawals (steps) for newer players, one after the other. */
class CashOutLadder {
  private _steps: NewPlayerCashOutData[] = [];

  /** All steps of the ladder. Those that the player hasn't withdrawn yet come first. */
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
    const { conditions, isDouble } = statusOfStep(row);
    const [days, videos] = conditions;
    if (days.left > 0) return { state: 0, tips: '登陆天数不足，无法提现' };
    if (videos.left > 0) return { state: 0, tips: '观看视频次数不足，无法提现' };
    return { state: isDouble ? 2 : 1, tips: '' };
  }

  /**
   * Returns a text with the conditions that the player must still meet to withdraw this sum. If all are met, the text lists
   * those for the double sum. For a step that was withdrawn, returns the last condition that the player has met.
   */
  newPlayerCashOutConditionDes(step?: NewPlayerCashOutData | null): string {
    if (!step) return '';
    const { conditions, doubled = [], isDouble, missing, missingForDouble } = statusOfStep(step.config);
    const isOpen = step.state === 0;
    if (isOpen && missing.length > 0) return `${inTwoLines(missing)}可立即提现`;
    if (isOpen && missingForDouble.length > 0) return `${inTwoLines(missingForDouble)}可双倍提现`;
    // Only the first two entries of `doubled` are special conditions for the double sum. The rest repeats `conditions`, so
    // leave it out.
    const last = (isDouble ? doubled.slice(0, 2) : conditions).findLast(({ required }) => required > 0);
    if (!isOpen) return last ? progressIn(last) : '';
    return last ? `${progressIn(last)}可立即提现` : '可立即提现到微信';
  }
}

export const cashOutLadder = new CashOutLadder();

/** Lists the conditions. The number of videos still to watch goes on the second line. */
function inTwoLines(conditions: Condition[]): string {
  const words = (isOfVideos: boolean) =>
    conditions.filter(({ need }) => (need === 'videos') === isOfVideos).map(progressIn);
  return [words(false).join('，'), ...words(true)].filter(Boolean).join('，\n');
}

function progressIn({ need, has, required, left }: Condition): string {
  if (need === 'balance') return `再攒${left}元`;
  return need === 'days'
    ? `额外登录${required}天(${has}/${required})`
    : `观看视频${required}次(${has}/${required})`;
}
