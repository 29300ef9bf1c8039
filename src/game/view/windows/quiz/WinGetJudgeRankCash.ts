import { JudgeMgr } from '../../../control/game/JudgeMgr.ts';
import { RANKING_PRIZE_FAILURES, UNANSWERED_TEXT } from '../../../control/game/payout/refusals.ts';
import { SingleRequest } from '../../../control/game/shared/SingleRequest.ts';
import { Notice } from '../../component/Notice.ts';
import { fui_winGetJudgeRankCash } from '../../fui/game.ts';
import { CashPacket } from '../payout/CashPacket.ts';
import { showPayoutSuccess } from '../payout/Receipt.ts';
import WindowBase from '../WindowBase.ts';

interface RankCash {
  /** In yuan. */
  redBagValue?: number;
}

/** The closed red packet for the player's rank in the last season of the quiz. */
export default class WinGetJudgeRankCash extends WindowBase<RankCash> {
  declare contentPane: fui_winGetJudgeRankCash;
  private readonly _withdrawal = new SingleRequest();
  private _yuan = 0;

  override onConstructor(): void {
    this.contentPane = fui_winGetJudgeRankCash.createInstance();
    this.use(new CashPacket(this, this.contentPane, { onOpened: () => this._withdraw(this._yuan) }));
  }

  override show(cash?: RankCash): void {
    // While the payment is under way, the backend still offers the prize. Don't show it a second time.
    if (this._withdrawal.isUnderWay) return;
    super.show();
    this._yuan = cash?.redBagValue ?? 0;
    this.contentPane.t_amount.text = `${this._yuan}元`;
  }

  private _withdraw(yuan: number): void {
    this.hide();
    JudgeMgr.Inst.withdrawRankCash(this._withdrawal, yuan, {
      ...RANKING_PRIZE_FAILURES,
      unreadable: text => Notice.show(`提现出错:${text}`),
      lost: UNANSWERED_TEXT,
      paid: () => showPayoutSuccess(`提现成功+${yuan}元`),
    });
  }
}
