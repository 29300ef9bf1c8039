import { isRecord } from '../../../com/index.ts';
import { nameOf } from './nameOf.ts';
import { numberOf } from './numberOf.ts';

export enum HaggleStatus {
  fresh,
  running,
  reached,
  /** The prize was paid. The player can start this bargain again. */
  drawn,
}

/** The `helpState` of a helper with a messenger account. Only these helpers are shown by name. */
export const NAMED_HELPER = 1;

/** A friend who has helped with a bargain. */
export interface HaggleFriendInfo {
  headIcon: string;
  name: string;
  openId: string;
  /** How many yuan the friend has taken off the price. */
  money: number;
  /** The bargain's id. */
  id: number;
  helpState: number;
}

const amountOf = (value: unknown, known = 0) => Number((numberOf(value) ?? known).toFixed(2));

/** A prize whose price friends can lower (bargain). If a reply of the backend leaves out a field, the old value stays. */
export class HaggleData {
  id = 0;
  /** How many yuan were taken off the price so far. */
  money = 0;
  startTime = 0;
  endTime = 0;
  videoCount = 0;
  status = HaggleStatus.fresh;
  haggleFriendArr: HaggleFriendInfo[] = [];

  readListEntry(entry: Record<string, unknown>): void {
    this.id = numberOf(entry.id) ?? this.id;
    this.money = amountOf(entry.money, this.money);
    this.status = statusOf(entry.status, this.status);
  }

  readDetails(data: Record<string, unknown>): void {
    const helpers = Array.isArray(data.helpList) ? data.helpList.filter(isRecord) : [];
    this.money = amountOf(data.cutAmount, this.money);
    this.startTime = numberOf(data.startTime) ?? this.startTime;
    this.endTime = numberOf(data.endTime) ?? this.endTime;
    this.videoCount = numberOf(data.videoCount) ?? this.videoCount;
    this.status = statusOf(data.status, this.status);
    this.haggleFriendArr = helpers.map(helper => ({
      headIcon: String(helper.avatarUrl ?? ''),
      name: nameOf(helper.nickName),
      openId: String(helper.openId ?? ''),
      money: amountOf(helper.cutAmount),
      id: this.id,
      helpState: numberOf(helper.helpState) ?? 0,
    }));
  }
}

function statusOf(value: unknown, known: HaggleStatus): HaggleStatus {
  const status = numberOf(value) ?? known;
  return status in HaggleStatus ? status : HaggleStatus.fresh;
}
