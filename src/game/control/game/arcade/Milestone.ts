import type { PendingRequest } from '../../../model/datavo/entries.ts';
import { type Reply, testNumber } from '../../../model/netvo/reply.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { screens } from '../../screens.ts';
import { ViewMgr } from '../../ViewMgr.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { type OnOutcome, PendingRequests } from '../payout/PendingRequests.ts';
import { DRAWN_BEFORE, PAID_BEFORE, UNANSWERED } from '../payout/refusals.ts';
import { tellPaid } from '../payout/requests.ts';
import { SingleRequest } from '../shared/SingleRequest.ts';
import type { CashGame } from './CashGame.ts';
import { USUAL_MILESTONE_VIDEOS } from './MiniGameServerMessage.ts';
import { CashId, report } from './terms.ts';

/** The sure cash prize for so many videos of a game. */
export class Milestone {
  private readonly _draw = new SingleRequest();
  private readonly _draws: PendingRequests;

  constructor(private readonly _game: CashGame) {
    const { kind, milestone, changed } = _game.terms;
    const isPaid = ({ topCashTag }: Reply) => testNumber(topCashTag, tag => tag === 1);
    const look = (_: PendingRequest, onOutcome: OnOutcome, lost: () => void) =>
      _game.pot.check(isPaid, onOutcome, lost);
    const book = (draw: PendingRequest, isLate: boolean) => {
      this.follow();
      EventMgr.Inst.SendEvent(changed);
      GameDataMgr.Inst.AddOtherRedBagCashRecord(kind, draw.yuan);
      report(milestone.reportOfPayout, String(draw.yuan));
      if (isLate) tellPaid(draw);
    };
    this._draws = new PendingRequests('milestone', { check: look, book }, kind);
  }

  /** To be told of every state that comes: for some seconds it offers what was just paid. */
  follow(): void {
    if (this._draws.recentlyPaid.has(() => true)) this._game.state.topCashTag = 1;
  }

  get needed(): number {
    return this._game.state.topVideoCountLimit || USUAL_MILESTONE_VIDEOS;
  }

  get videos(): number {
    return Math.min(this._game.state.topVideoCount, this.needed);
  }

  get isFull(): boolean {
    return this.videos >= this.needed;
  }

  /** Or being paid. */
  get isTaken(): boolean {
    return this._game.state.topCashTag !== 0 || this._draws.isOutcomeAwaited;
  }

  get canClaim(): boolean {
    const { topVideoCount, topVideoCountLimit, topValue } = this._game.state;
    const hasPrize = topValue > 0 || !this._game.terms.milestone.needsPrize;
    return topVideoCount >= topVideoCountLimit && !this.isTaken && hasPrize;
  }

  get yuan(): number {
    return this._game.state.topValue / 100;
  }

  draw(): void {
    const { terms, state } = this._game;
    const { kind, drawRequest } = terms;
    const paid = () => {
      ViewMgr.Inst.showWindow(screens.WinGetCashSuccess);
      this._game.refresh();
    };
    this._draws.send(
      this._draw,
      drawRequest(CashId.milestone),
      { kind: 'milestone', id: kind, yuan: this.yuan, before: state.topVideoCount },
      { paid, refusals: { [DRAWN_BEFORE]: PAID_BEFORE }, refused: '提现失败', lost: UNANSWERED },
    );
  }
}
