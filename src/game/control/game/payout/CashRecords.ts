import { qj_common } from '../../../../com/index.ts';
import { ExtraRedType } from '../../../def/ExtraRedType.ts';
import type { CashLogVO } from '../../../model/datavo/CashLogVO.ts';
import { record, store } from '../save/access.ts';
import { backend } from '../state/backend.ts';

/** The lists of withdrawals from red packets. Such withdrawals don't change the player's balance. */
export class CashRecords {
  /**
   * Saves a withdrawal of money that the player has won in a feature such as the quiz. For the lobby's red packet, use
   * `AddLevelUpRedBagCashRecord`.
   */
  AddOtherRedBagCashRecord(kind: ExtraRedType, money: number): void {
    withdrawalsOf(kind).push(newWithdrawal(money));
    store();
  }

  GetOtherRedBagCashRecord(kind: ExtraRedType): readonly Readonly<CashLogVO>[] {
    return withdrawalsOf(kind);
  }

  /**
   * Saves a withdrawal from the lobby's red packet. Also empties the packet at once, because the backend's new counters arrive
   * later.
   */
  AddLevelUpRedBagCashRecord(money: number): void {
    record().levelUpCashList.push(newWithdrawal(money));
    const counters = backend.cashServerMessage;
    counters.LevelFailRewardState = 0;
    counters.LevelFailReward = 0;
    store();
  }

  GetLevelUpRedBagCashRecord(): readonly Readonly<CashLogVO>[] {
    return record().levelUpCashList;
  }
}

function withdrawalsOf(kind: ExtraRedType): CashLogVO[] {
  const data = record();
  const lists: Partial<Record<ExtraRedType, CashLogVO[]>> = {
    [ExtraRedType.Tanqiu]: data.hoodleCashList,
    [ExtraRedType.Wanyuan]: data.wanyuanCashList,
    [ExtraRedType.Meihouwang]: data.judgeCashList,
    [ExtraRedType.Zongmen]: data.sectCashList,
    [ExtraRedType.Cattle]: data.cattleCashList,
    [ExtraRedType.Diewugui]: data.turtleCashList,
  };
  return lists[kind] ?? [];
}

function newWithdrawal(money: number): CashLogVO {
  return { money, timestamp: qj_common.servertime.now };
}
