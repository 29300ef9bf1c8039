import { isRecord } from '../../../com/index.ts';
import { numberOf } from './numberOf.ts';

export enum HaggleStatus {
  fresh,
  running,
  reached,
  /** It can be started anew. */
  drawn,
}

/** The `helpState` of a helper whose name is shown. */
export const NAMED_HELPER = 1;

/** One helper of a bargain. */
export interface HaggleFriendInfo {
  headIcon: string;
  name: string;
  openId: string;
  /** His cut, in yuan. */
  money: number;
  /** The bargain. */
  id: number;
  helpState: number;
}

const amountOf = (value: unknown) => Number((numberOf(value) ?? 0).toFixed(2));

/** The bargain for one goal, as the backend last told it. */
export class HaggleData {
  id = 0;
  /** Yuan cut so far. */
  money = 0;
  startTime = 0;
  endTime = 0;
  videoCount = 0;
  status = HaggleStatus.fresh;
  haggleFriendArr: HaggleFriendInfo[] = [];

  readListEntry(entry: Record<string, unknown>): void {
    this.id = numberOf(entry.id) ?? 0;
    this.money = amountOf(entry.money);
    this.status = statusOf(entry.status);
  }

  readDetails(data: Record<string, unknown>): void {
    const helpers = Array.isArray(data.helpList) ? data.helpList.filter(isRecord) : [];
    this.money = amountOf(data.cutAmount);
    this.startTime = numberOf(data.startTime) ?? 0;
    this.endTime = numberOf(data.endTime) ?? 0;
    this.videoCount = numberOf(data.videoCount) ?? 0;
    this.status = statusOf(data.status);
    this.haggleFriendArr = helpers.map(helper => ({
      headIcon: String(helper.avatarUrl ?? ''),
      name: String(helper.nickName ?? ''),
      openId: String(helper.openId ?? ''),
      money: amountOf(helper.cutAmount),
      id: this.id,
      helpState: numberOf(helper.helpState) ?? 0,
    }));
  }
}

function statusOf(value: unknown): HaggleStatus {
  const status = numberOf(value) ?? HaggleStatus.fresh;
  return status in HaggleStatus ? status : HaggleStatus.fresh;
}
