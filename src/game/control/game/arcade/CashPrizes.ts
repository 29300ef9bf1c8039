import type { CashPrize } from '../../../model/datavo/entries.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { NetMgr } from '../../NetMgr.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { UNANSWERED_TEXT, wasPaidBefore } from '../payout/refusals.ts';
import { record, store } from '../save/access.ts';
import { SingleRequest } from '../shared/SingleRequest.ts';
import type { CashGame } from './CashGame.ts';
import { CashId } from './terms.ts';

/** What the backend has refused on so many days will not be paid. */
const MAX_REFUSAL_DAYS = 5;

/** The cash that was won in play and is not paid yet. A draw names no prize: the backend pays the oldest. */
export class CashPrizes {
  private readonly _withdrawalRequest = new SingleRequest();

  constructor(private readonly _game: CashGame) {}

  /** From the oldest on. */
  get all(): CashPrize[] {
    return record().cashPrizes.filter(({ kind }) => kind === this._game.terms.kind);
  }

  /** The one that is to be offered: none while one is being paid. */
  get next(): CashPrize | undefined {
    return this._withdrawalRequest.isUnderWay ? undefined : this.all[0];
  }

  add(prize: Omit<CashPrize, 'kind'>): void {
    record().cashPrizes.push({ ...prize, kind: this._game.terms.kind });
    store();
  }

  /** Those that a draw can have paid. */
  get reported(): CashPrize[] {
    return this.all.filter(({ isUntold }) => !isUntold);
  }

  /** The backend has heard of what was won, or may have. */
  markReported(): void {
    for (const prize of this.all) delete prize.isUntold;
    store();
  }

  /** Of the next one, which stays owed, and is offered again, until the backend has paid it or refused it for days. */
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
      // Only an earlier draw, whose reply was lost, can have been paid before.
      if (unanswered && wasPaidBefore(error)) {
        this._setUnanswered(unanswered - 1);
        return onPaid();
      }
      Notice.show(extraPacket.refusedText);
      this._countRefusal(prize);
    };
    this._setUnanswered(Math.min(unanswered + 1, this.reported.length));
    const beforeOutcome = () => this._setUnanswered(unanswered);
    // Who comes back for it hears also of a slow backend whether it was paid.
    NetMgr.Inst.withGrowingTimeout(() =>
      this._withdrawalRequest.send(drawRequest(CashId.prize), {
        beforeOutcome,
        paid: onPaid,
        refused,
        lost: UNANSWERED_TEXT,
      }),
    );
  }

  /** With each prize, since nobody knows which of them was paid. */
  private _setUnanswered(unanswered: number): void {
    for (const prize of this.all) prize.unheard = unanswered;
    store();
  }

  /** Once for a day: its limits are another's tomorrow. */
  private _countRefusal(prize: CashPrize): void {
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
