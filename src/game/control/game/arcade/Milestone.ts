import type { PendingRequest } from '../../../model/datavo/entries.ts';
import { type Reply, testNumber } from '../../../model/netvo/reply.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { screens } from '../../screens.ts';
import { ViewMgr } from '../../ViewMgr.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { type OnOutcome, PendingRequests } from '../payout/PendingRequests.ts';
import { PAID_BEFORE_ERROR, PAID_BEFORE_TEXT, UNANSWERED_TEXT } from '../payout/refusals.ts';
import { showPaidNotice } from '../payout/requests.ts';
import { SingleRequest } from '../shared/SingleRequest.ts';
import type { CashGame } from './CashGame.ts';
import { USUAL_MILESTONE_VIDEOS } from './MiniGameServerMessage.ts';
import { CashId, reportIfDefined } from './terms.ts';

/** The milestone of a cash game: a guaranteed cash prize for watching a number of videos. */
export class Milestone {
  private readonly _withdrawalRequest = new SingleRequest();
  private readonly _withdrawals: PendingRequests;

  constructor(private readonly _game: CashGame) {
    const { kind, milestone, changeEvent } = _game.terms;
    const isPaid = ({ topCashTag }: Reply) => testNumber(topCashTag, tag => tag === 1);
    const check = (_: PendingRequest, onOutcome: OnOutcome, lost: () => void) =>
      _game.extraPacket.check(isPaid, onOutcome, lost);
    const onSuccess = (withdrawal: PendingRequest, isInBackground: boolean) => {
      this.markTakenIfJustPaid();
      EventMgr.Inst.SendEvent(changeEvent);
      GameDataMgr.Inst.AddOtherRedBagCashRecord(kind, withdrawal.yuan);
      reportIfDefined(milestone.reportOfPayout, String(withdrawal.yuan));
      if (isInBackground) showPaidNotice(withdrawal);
    };
    this._withdrawals = new PendingRequests('milestone', { check, onSuccess }, kind);
  }

  /**
   * Call this after every new state. Marks the prize as taken for some seconds after its payment, while the backend still
   * offers it.
   */
  markTakenIfJustPaid(): void {
    if (this._withdrawals.recentlyPaid.has(() => true)) this._game.state.topCashTag = 1;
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

  /** True while the prize is being paid, and afterwards. */
  get isTaken(): boolean {
    return this._game.state.topCashTag !== 0 || this._withdrawals.isReplyAwaited;
  }

  get canClaim(): boolean {
    const { topVideoCount, topVideoCountLimit, topValue } = this._game.state;
    const hasPrize = topValue > 0 || !this._game.terms.milestone.needsPrize;
    return topVideoCount >= topVideoCountLimit && !this.isTaken && hasPrize;
  }

  get yuan(): number {
    return this._game.state.topValue / 100;
  }

  withdraw(): void {
    const { terms, state } = this._game;
    const { kind, drawRequest } = terms;
    const paid = () => {
      ViewMgr.Inst.showWindow(screens.WinGetCashSuccess);
      this._game.refresh();
    };
    this._withdrawals.requestPayment(
      this._withdrawalRequest,
      drawRequest(CashId.milestone),
      { kind: 'milestone', id: kind, yuan: this.yuan, before: state.topVideoCount },
      {
        paid,
        refusals: { [PAID_BEFORE_ERROR]: PAID_BEFORE_TEXT },
        refused: '提现失败',
        lost: UNANSWERED_TEXT,
      },
    );
  }
}
