import { EventDef } from '../../../def/EventDef.ts';
import type { Reply } from '../../../model/netvo/reply.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { GameMgr } from '../GameMgr.ts';
import { Question } from '../shared/Question.ts';
import { askForCounters } from './askForCounters.ts';

/** By what the backend counts, withdrawals are judged. A payout changes it, and no sum is promised while this is open. */
export const counters = new Question(answered =>
  askForCounters(reply => {
    answered();
    takeCounters(reply);
  }),
);

export function takeCounters(reply: Reply): void {
  GameMgr.Inst.updateCashServerMessage(reply);
  announceCounters();
}

/** To all that shows withdrawals. */
export function announceCounters(): void {
  EventMgr.Inst.SendEvent(EventDef.UI_NEWCASHOUT_UPDATE);
  EventMgr.Inst.SendEvent(EventDef.UI_NEWPLAYERCASHOUT);
  EventMgr.Inst.SendEvent(EventDef.UI_NEWCASHOUTENTER);
}
