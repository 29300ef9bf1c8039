import type { CashPrize } from '../../../model/datavo/entries.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { DRAWN_BEFORE, UNANSWERED } from '../payout/refusals.ts';
import { record, store } from '../save/access.ts';
import { SingleRequest } from '../shared/SingleRequest.ts';
import type { CashGame } from './CashGame.ts';
import { CashId } from './terms.ts';

/** The cash that was won in play and is not paid yet. A draw names no prize: the backend pays the oldest. */
export class CashPrizes {
  private readonly _draw = new SingleRequest();

  constructor(private readonly _game: CashGame) {}

  /** From the oldest on. */
  get all(): CashPrize[] {
    return record().cashPrizes.filter(({ kind }) => kind === this._game.terms.kind);
  }

  /** The one that is to be offered. */
  get next(): CashPrize | undefined {
    return this.all[0];
  }

  win(prize: Omit<CashPrize, 'kind'>): void {
    record().cashPrizes.push({ ...prize, kind: this._game.terms.kind });
    store();
  }

  /** Of the next one, which stays owed, and is offered again, until the backend has paid it. */
  draw(paid: (yuan: number) => void): void {
    const { next: prize, _game: game } = this;
    if (!prize) return;
    const { kind, drawRequest, pot } = game.terms;
    const onPaid = () => {
      record().cashPrizes = record().cashPrizes.filter(other => other !== prize);
      store();
      GameDataMgr.Inst.AddOtherRedBagCashRecord(kind, prize.yuan);
      paid(prize.yuan);
    };
    this._draw.send(drawRequest(CashId.prize), {
      paid: onPaid,
      refused(error) {
        // The reply to the draw that was paid had been lost.
        if (error === DRAWN_BEFORE) onPaid();
        else Notice.show(pot.refused);
      },
      lost: UNANSWERED,
    });
  }
}
