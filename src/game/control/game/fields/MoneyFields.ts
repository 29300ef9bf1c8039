import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { EventDef } from '../../../def/EventDef.ts';
import type { RedBagChange } from '../../../model/datavo/entries.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import { CSSyncUserDataNetVO } from '../../../model/netvo/account.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { countersRequest } from '../cashOut/counters.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { LevelMgr } from '../LevelMgr.ts';
import { PendingRequests } from '../payout/PendingRequests.ts';
import { sendReport } from '../payout/requests.ts';
import { gameTime, record, store } from '../save/access.ts';
import { debugCheck } from '../save/debugCheck.ts';
import { CENT, randomYuan, redPacketBandOf, roundToCents } from '../save/money.ts';
import { backend } from '../state/backend.ts';

const MAX_CHANGES_KEPT = 20;

/** Replies and operations settings carry amounts as text too. */
type Amount = number | string;

const balanceReports = new PendingRequests('balance', {
  send: (_, ...outcome) =>
    sendReport(CSSyncUserDataNetVO.creat(record().level, record().currency.RedBag), ...outcome),
  onSuccess() {
    // It may keep the highest that it was ever told.
    const isLevelCounted = () => backend.cashServerMessage.UserLevel >= record().level;
    if (!isLevelCounted()) countersRequest.sendUntil(isLevelCounted);
  },
});

/** Balance and level: the backend pays no more than it knows of. */
export function reportBalanceAndLevel(): void {
  balanceReports.reportLatest({ kind: 'balance', id: 0, yuan: 0 });
}

/** Coins, the bowl, and the balance in yuan. */
export class MoneyFields {
  get Coin(): number {
    return record().currency.Coin;
  }

  AddCoin(amount: Amount): void {
    const coins = toNumber(amount, 'coin type error');
    if (coins === undefined) return;
    debugCheck(coins >= 0, 'coin error');
    if (coins < 0) return;
    record().currency.Coin += coins;
    store(EventDef.GAME_COINCHANGE);
  }

  /** Takes nothing when the coins don't cover the amount. */
  ReduceCoin(amount: Amount): void {
    const coins = toNumber(amount, 'coin type error');
    if (coins === undefined) return;
    debugCheck(this.Coin >= coins, 'coin is not enough');
    if (this.Coin < coins) return;
    const { currency, uploaded } = record();
    currency.Coin -= coins;
    // What he loses, as to a plunder while he only looks in, is nothing to upload. What he has earned still is.
    if (uploaded) uploaded.coins -= coins;
    store(EventDef.GAME_COINCHANGE);
  }

  /** Whether the coins cover the amount. */
  MoreThanCoin(amount: number, tellPlayer = false): boolean {
    if (this.Coin >= amount) return true;
    if (tellPlayer) Notice.show('仙玉不足');
    return false;
  }

  get TimeCoin(): number {
    return record().currency.TimeCoin;
  }

  set TimeCoin(coins: number) {
    LevelMgr.Inst.setBowlCoins(coins);
  }

  get RedBag(): number {
    return record().currency.RedBag;
  }

  /** Every credit counts as one of the day's red packets, also one of 0. */
  AddRedBag(amount: Amount, source = EnumRedBagChangeType.LevelUp): void {
    const yuan = toNumber(amount, 'AddRedBag type error');
    if (yuan === undefined) return;
    debugCheck(yuan >= 0, 'AddRedBag error');
    if (yuan < 0) return;
    record().currency.RedBag = roundToCents(this.RedBag + yuan);
    GameDataMgr.Inst.setDailyGetRedBagCount(record().dailyGetRedBagCount + 1);
    this._recordBalanceChange(source, yuan);
  }

  /** The backend has already paid, so a debit without cover goes through and leaves 0. */
  ReduceRedBag(amount: Amount, source = EnumRedBagChangeType.getCash): void {
    const yuan = toNumber(amount, 'ReduceRedBag type error');
    if (yuan === undefined || yuan < 0) return;
    debugCheck(this.RedBag >= yuan, 'ReduceRedBag error');
    if (source !== EnumRedBagChangeType.getCash) record().redBagSpent += Math.min(this.RedBag, yuan);
    record().currency.RedBag = roundToCents(Math.max(0, this.RedBag - yuan));
    this._recordBalanceChange(source, yuan);
  }

  AddRedBagChangeRecord(type: EnumRedBagChangeType, value: number, time: number): void {
    const changes = record().redBagChangeRecord;
    changes.push({ type, value, time });
    changes.splice(0, changes.length - MAX_CHANGES_KEPT);
    store();
  }

  /** Oldest first. */
  GetRedBagChangeRecord(): readonly Readonly<RedBagChange>[] {
    return record().redBagChangeRecord;
  }

  /** Draws what a red packet is worth at the present balance. */
  getCommonRedbagValue(): number {
    const row = redPacketBandOf(this.RedBag);
    return row ? randomYuan(row.red) : CENT;
  }

  /** The levels whose red packet waits to be opened, oldest first. */
  getRedBagCache(): readonly number[] {
    return record().LevelRedBagCache;
  }

  AddRedBagCache(level: number): void {
    const isNew = !this.getRedBagCache().includes(level);
    debugCheck(isNew, 'AddRedBagCache error');
    if (!isNew) return;
    record().LevelRedBagCache.push(level);
    store(EventDef.REDBAG_CACHECHANGE);
  }

  removeRedBagCache(level: number): void {
    const index = this.getRedBagCache().indexOf(level);
    debugCheck(index >= 0, 'removeRedBagCache error');
    if (index < 0) return;
    record().LevelRedBagCache.splice(index, 1);
    store(EventDef.REDBAG_CACHECHANGE);
  }

  private _recordBalanceChange(source: EnumRedBagChangeType, yuan: number): void {
    this.AddRedBagChangeRecord(source, yuan, gameTime());
    EventMgr.Inst.SendEvent(EventDef.GAME_REDBAGCHANGE);
    reportBalanceAndLevel();
    EventMgr.Inst.SendEvent(EventDef.Game_NewPlayerWelfare_UpdateData);
  }
}

function toNumber(amount: Amount, complaint: string): number | undefined {
  const number = numberOf(amount);
  debugCheck(number !== undefined, complaint);
  return number;
}
