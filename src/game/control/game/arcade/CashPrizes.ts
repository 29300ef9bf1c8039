import type { CashPrize } from '../../../model/datavo/entries.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { NetMgr } from '../../NetMgr.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { UNANSWERED, wasPaidBefore } from '../payout/refusals.ts';
import { record, store } from '../save/access.ts';
import { SingleRequest } from '../shared/SingleRequest.ts';
import type { CashGame } from './CashGame.ts';
import { CashId } from './terms.ts';

/** What the backend has refused on so many days will not be paid. */
const MOST_REFUSALS = 5;

/** The cash that was won in play and is not paid yet. A draw names no prize: the backend pays the oldest. */
export class CashPrizes {
  private readonly _draw = new SingleRequest();

  constructor(private readonly _game: CashGame) {}

  /** From the oldest on. */
  get all(): CashPrize[] {
    return record().cashPrizes.filter(({ kind }) => kind === this._game.terms.kind);
  }

  /** The one that is to be offered: none while one is being paid. */
  get next(): CashPrize | undefined {
    return this._draw.isOut ? undefined : this.all[0];
  }

  win(prize: Omit<CashPrize, 'kind'>): void {
    record().cashPrizes.push({ ...prize, kind: this._game.terms.kind });
    store();
  }

  /** Those that a draw can have paid. */
  get told(): CashPrize[] {
    return this.all.filter(({ isUntold }) => !isUntold);
  }

  /** The backend has heard of what was won, or may have. */
  noteTold(): void {
    for (const prize of this.all) delete prize.isUntold;
    store();
  }

  /** Of the next one, which stays owed, and is offered again, until the backend has paid it or refused it for days. */
  draw(paid: (yuan: number) => void): void {
    const { next: prize, _game: game } = this;
    if (!prize) return;
    const { kind, drawRequest, pot } = game.terms;
    const { unheard = 0 } = prize;
    const onPaid = () => {
      this._end(prize);
      GameDataMgr.Inst.AddOtherRedBagCashRecord(kind, prize.yuan);
      paid(prize.yuan);
    };
    const refused = (error?: number) => {
      // Only an earlier draw, whose reply was lost, can have been paid before.
      if (unheard && wasPaidBefore(error)) {
        this._note(unheard - 1);
        return onPaid();
      }
      Notice.show(pot.refused);
      this._countRefusal(prize);
    };
    this._note(Math.min(unheard + 1, this.told.length));
    const ended = () => this._note(unheard);
    // Who comes back for it hears also of a slow backend whether it was paid.
    NetMgr.Inst.patiently(() =>
      this._draw.send(drawRequest(CashId.prize), { ended, paid: onPaid, refused, lost: UNANSWERED }),
    );
  }

  /** With each prize, since nobody knows which of them was paid. */
  private _note(unheard: number): void {
    for (const prize of this.all) prize.unheard = unheard;
    store();
  }

  /** Once for a day: its limits are another's tomorrow. */
  private _countRefusal(prize: CashPrize): void {
    const { loginTime } = record();
    if (prize.refusedOn === loginTime) return;
    prize.refusedOn = loginTime;
    prize.refusals = (prize.refusals ?? 0) + 1;
    if (prize.refusals >= MOST_REFUSALS) this._end(prize);
    store();
  }

  private _end(prize: CashPrize): void {
    record().cashPrizes = record().cashPrizes.filter(other => other !== prize);
    store();
  }
}
