import type { CashPrize } from '../../../model/datavo/entries.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { NetMgr } from '../../NetMgr.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { UNANSWERED_TEXT, wasPaidBefore } from '../payout/refusals.ts';
import { record, store } from '../save/access.ts';
import { SingleRequest } from '../shared/SingleRequest.ts';
import type { CashGame } from './CashGame.ts';
import { CashId } from './terms.ts';

/** If the backend has refused a prize on this many days, it will never pay it. The prize is removed then. */
const MAX_REFUSAL_DAYS = 5;

/**
 * The cash that the player has won in a cash game and that isn't paid yet. A withdrawal request doesn't name a prize: the
 * backend pays the oldest one.
 */
export class CashPrizes {
  private readonly _withdrawalRequest = new SingleRequest();

  constructor(private readonly _game: CashGame) {}

  /** All unpaid prizes, oldest first. */
  get all(): CashPrize[] {
    return record().cashPrizes.filter(({ kind }) => kind === this._game.terms.kind);
  }

  /** The prize to offer next, or undefined while a withdrawal is under way. */
  get next(): CashPrize | undefined {
    return this._withdrawalRequest.isUnderWay ? undefined : this.all[0];
  }

  add(prize: Omit<CashPrize, 'kind'>): void {
    record().cashPrizes.push({ ...prize, kind: this._game.terms.kind });
    store();
  }

  /** The prizes that the backend knows about. Only these can have been paid. */
  get reported(): CashPrize[] {
    return this.all.filter(({ isUntold }) => !isUntold);
  }

  /** Call this after the player's wins were sent to the backend, even if there was no reply. */
  markAllReported(): void {
    for (const prize of this.all) delete prize.isUntold;
    store();
  }

  /**
   * Withdraws the oldest prize. The prize is offered until the backend has paid it, or has refused it on `MAX_REFUSAL_DAYS`
   * days.
   */
  withdraw(paid: (yuan: number) => void): void {
    const { next: prize, _game: game } = this;
    if (!prize) return;
    const { kind, drawRequest, extraPacket } = game.terms;
    const { unheard: unanswered = 0 } = prize;
    const onPaid = () => {
      this._remove(prize);
      GameDataMgr.Inst.AddOtherRedBagCashRecord(kind, prize.yuan);
      paid(prize.yuan);
    };
    const refused = (error?: number) => {
      // The backend says that it has paid before. So an earlier request was successful, and only its reply was lost.
      if (unanswered && wasPaidBefore(error)) {
        this._setUnanswered(unanswered - 1);
        return onPaid();
      }
      Notice.show(extraPacket.refusedText);
      this._countRefusalOrDrop(prize);
    };
    // Count this request as unanswered until its reply arrives, in case the app closes first.
    this._setUnanswered(Math.min(unanswered + 1, this.reported.length));
    const beforeOutcome = () => this._setUnanswered(unanswered);
    // If the reply comes too late, the next attempt waits longer for it.
    NetMgr.Inst.withGrowingTimeout(() =>
      this._withdrawalRequest.send(drawRequest(CashId.prize), {
        beforeOutcome,
        paid: onPaid,
        refused,
        lost: UNANSWERED_TEXT,
      }),
    );
  }

  /**
   * Saves how many withdrawal requests got no reply. They might have paid any of the prizes, so each prize gets this number.
   */
  private _setUnanswered(unanswered: number): void {
    for (const prize of this.all) prize.unheard = unanswered;
    store();
  }

  private _countRefusalOrDrop(prize: CashPrize): void {
    const { loginTime } = record();
    if (prize.refusedOn === loginTime) return;
    prize.refusedOn = loginTime;
    prize.refusals = (prize.refusals ?? 0) + 1;
    if (prize.refusals >= MAX_REFUSAL_DAYS) this._remove(prize);
    store();
  }

  private _remove(prize: CashPrize): void {
    record().cashPrizes = record().cashPrizes.filter(other => other !== prize);
    store();
  }
}
