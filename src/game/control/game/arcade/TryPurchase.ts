import type { PendingRequest } from '../../../model/datavo/entries.ts';
import { type Reply, testNumber } from '../../../model/netvo/reply.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { type OnOutcome, PendingRequests } from '../payout/PendingRequests.ts';
import { NO_ANSWER_TEXT } from '../payout/refusals.ts';
import { record } from '../save/access.ts';
import { SingleRequest } from '../shared/SingleRequest.ts';
import type { CashGame } from './CashGame.ts';
import { reportIfDefined } from './terms.ts';

const YUAN_PER_TRY = 1;

/** Buys tries of a cash game with money from the balance. */
export class TryPurchase {
  private readonly _purchaseRequest = new SingleRequest();
  private readonly _purchases: PendingRequests;
  /** True if the last check has shown that the backend hasn't sold the try. */
  private _isKnownUnsold = false;
  /**
   * How many tries could still be bought on `day`, after the last purchase. The backend's own count can be some seconds older.
   */
  private _lastSale?: { left: number; day: number };

  constructor(private readonly _game: CashGame) {
    const check = ({ before = 0 }: PendingRequest, onOutcome: OnOutcome, lost: () => void) =>
      _game.extraPacket.check(
        ({ ExchangeTimes }) => testNumber(ExchangeTimes, left => left < before),
        isSold => {
          this._isKnownUnsold = isSold === false;
          onOutcome(isSold);
        },
        lost,
      );
    const onSuccess = ({ yuan }: PendingRequest) => this._chargePrice(yuan);
    this._purchases = new PendingRequests('try', { check, onSuccess }, _game.terms.kind);
  }

  get isReplyAwaited(): boolean {
    return this._purchases.isReplyAwaited;
  }

  /** Buys a try. If the outcome of an earlier purchase isn't known, checks that first. */
  buy(bought: () => void): void {
    const [open] = this._purchases.pending;
    const afterCheck = (isSold?: boolean) => {
      if (isSold) bought();
      // The earlier purchase has failed. The new request replaces it.
      else if (this._isKnownUnsold) this._sendPurchase(bought);
      else Notice.show(NO_ANSWER_TEXT);
    };
    if (open) this._purchases.check(open, afterCheck);
    else this._sendPurchase(bought);
  }

  private _sendPurchase(bought: () => void): void {
    const { terms, state } = this._game;
    const { loginTime: day } = record();
    const left = this._lastSale?.day === day ? this._lastSale.left : Number.POSITIVE_INFINITY;
    const before = Math.min(state.ExchangeTimes, left);
    if (GameDataMgr.Inst.RedBag < YUAN_PER_TRY) Notice.show('红包余额不足');
    else if (state.ExchangeTimes < 1) Notice.show('兑换次数不足');
    else {
      const request = terms.stateRequest(terms.exchange.type);
      const purchase: PendingRequest = { kind: 'try', id: terms.kind, yuan: YUAN_PER_TRY, before };
      const paid = (reply: Reply) => {
        this._lastSale = { left: before - 1, day };
        // `reply` is empty if the real reply was lost and a check has confirmed the purchase. The check has already updated the
        // state.
        if (reply.error === 0) this._game.takeReply(reply);
        bought();
      };
      this._purchases.requestPayment(this._purchaseRequest, request, purchase, {
        paid,
        refused: '兑换失败',
        lost: NO_ANSWER_TEXT,
      });
    }
  }

  private _chargePrice(yuan: number): void {
    const { change, report: reportId } = this._game.terms.exchange;
    GameDataMgr.Inst.ReduceRedBag(yuan, change);
    Notice.show('兑换成功');
    reportIfDefined(reportId);
  }
}
