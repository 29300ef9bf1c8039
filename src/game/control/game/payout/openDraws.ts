// Withdrawals that may have been paid without the game having heard of it: the answer was lost, or the app ended before it.
// The save record holds them until the backend's counters, or its answer to the same request, have told.
import type { OpenDraw } from '../../../model/datavo/entries.ts';
import type { CSBaseNetVO } from '../../../model/netvo/CSBaseNetVO.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { record, store } from '../save/access.ts';
import { DRAWN_BEFORE, type Draw } from './Draw.ts';

export const openDraws = (kind: OpenDraw['kind']): OpenDraw[] =>
  record().openDraws.filter(draw => draw.kind === kind);

/** Before it is sent. Gives the earlier request for the same money, if it is still open. */
export function noteDraw(draw: OpenDraw): OpenDraw | undefined {
  const earlier = openDraws(draw.kind).find(({ id }) => id === draw.id);
  forgetDraw(draw);
  record().openDraws.push(draw);
  return earlier;
}

export function forgetDraw({ kind, id }: OpenDraw): void {
  record().openDraws = record().openDraws.filter(draw => draw.kind !== kind || draw.id !== id);
  store();
}

/** Takes off the balance what the backend has paid from it. */
export function debit(draw: OpenDraw): void {
  forgetDraw(draw);
  // The debit has the first week's tasks judged by the sum of both, which must not dip meanwhile.
  record().currency.RedBaged += draw.yuan;
  GameDataMgr.Inst.ReduceRedBag(draw.yuan);
}

/** For a player who waits for it no more. */
export function tellPaid({ yuan }: OpenDraw): void {
  Notice.show(`提现成功+${yuan}元`);
}

/** For money of which no counter tells. The backend pays it once, however often it is asked. */
export function askAgain(draw: OpenDraw, sender: Draw, request: CSBaseNetVO, paid: () => void): void {
  sender.send(request, {
    paid,
    refused: error => (error === DRAWN_BEFORE ? paid() : forgetDraw(draw)),
  });
}
