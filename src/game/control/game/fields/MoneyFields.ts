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
import { sendReportOnce } from '../payout/requests.ts';
import { gameTime, record, store } from '../save/access.ts';
import { debugCheck } from '../save/debugCheck.ts';
import { CENT, randomYuan, redPacketBandOf, roundToCents } from '../save/money.ts';
import { backend } from '../state/backend.ts';

const MAX_CHANGES_KEPT = 20;

/** Some servers send amounts as text. */
type Amount = number | string;

const balanceReports = new PendingRequests('balance', {
  send: (_, ...outcome) =>
    sendReportOnce(CSSyncUserDataNetVO.creat(record().level, record().currency.RedBag), ...outcome),
  onSuccess() {
    const isLevelCounted = () => backend.cashServerMessage.UserLevel >= record().level;
    if (!isLevelCounted()) countersRequest.sendUntil(isLevelCounted);
  },
});

/** Call this after each change of the balance or level. The backend pays out no more than the balance that it knows. */
export function reportBalanceAndLevel(): void {
  balanceReports.reportInsteadOfEarlier({ kind: 'balance', id: 0, yuan: 0 });
}

/** Changes the player's coins, the coins in the bowl, and the balance in yuan. */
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

  ReduceCoin(amount: Amount): void {
    const coins = toNumber(amount, 'coin type error');
    if (coins === undefined) return;
    debugCheck(this.Coin >= coins, 'coin is not enough');
    if (this.Coin < coins) return;
    const { currency, uploaded } = record();
    currency.Coin -= coins;
    // The record is uploaded if its coins differ from `uploaded.coins`. Change both, so that spending coins causes no upload.
    if (uploaded) uploaded.coins -= coins;
    store(EventDef.GAME_COINCHANGE);
  }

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

  /** Adds money to the balance. Each call counts as one of today's red packets, even if the amount is 0. */
  AddRedBag(amount: Amount, source = EnumRedBagChangeType.LevelUp): void {
    const yuan = toNumber(amount, 'AddRedBag type error');
    if (yuan === undefined) return;
    debugCheck(yuan >= 0, 'AddRedBag error');
    if (yuan < 0) return;
    record().currency.RedBag = roundToCents(this.RedBag + yuan);
    GameDataMgr.Inst.setDailyGetRedBagCount(record().dailyGetRedBagCount + 1);
    this._recordAndReportChange(source, yuan);
  }

  /**
   * Takes money from the balance. If there is too little, sets the balance to 0, because the backend has already paid the money
   * out.
   */
  ReduceRedBag(amount: Amount, source = EnumRedBagChangeType.getCash): void {
    const yuan = toNumber(amount, 'ReduceRedBag type error');
    if (yuan === undefined || yuan < 0) return;
    debugCheck(this.RedBag >= yuan, 'ReduceRedBag error');
    if (source !== EnumRedBagChangeType.getCash) record().redBagSpent += Math.min(this.RedBag, yuan);
    record().currency.RedBag = roundToCents(Math.max(0, this.RedBag - yuan));
    this._recordAndReportChange(source, yuan);
  }

  AddRedBagChangeRecord(type: EnumRedBagChangeType, value: number, time: number): void {
    const changes = record().redBagChangeRecord;
    changes.push({ type, value, time });
    changes.splice(0, changes.length - MAX_CHANGES_KEPT);
    store();
  }

  /** Returns the latest changes of the balance, oldest first. */
  GetRedBagChangeRecord(): readonly Readonly<RedBagChange>[] {
    return record().redBagChangeRecord;
  }

  /** Picks a random value for a red packet. The range depends on the player's balance. */
  getCommonRedbagValue(): number {
    const row = redPacketBandOf(this.RedBag);
    return row ? randomYuan(row.red) : CENT;
  }

  /** Returns the levels whose red packets the player hasn't opened yet, oldest first. */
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

  private _recordAndReportChange(source: EnumRedBagChangeType, yuan: number): void {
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
