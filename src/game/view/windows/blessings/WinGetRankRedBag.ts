import { qj_common } from '../../../../com/index.ts';
import { withdrawRankingPrize } from '../../../control/game/blessings/prize.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { RANKING_PRIZE_FAILURES, UNANSWERED_TEXT } from '../../../control/game/payout/refusals.ts';
import { SingleRequest } from '../../../control/game/shared/SingleRequest.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { Notice } from '../../component/Notice.ts';
import { fui_winGetRankRedBag } from '../../fui/game.ts';
import { CashPacket } from '../payout/CashPacket.ts';
import WindowBase from '../WindowBase.ts';
import WinRankGetRedBag from './WinRankGetRedBag.ts';

/**
 * A closed red packet with the player's cash prize from the previous ranking. The backend pays the prize directly to the
 * player's messenger wallet.
 */
export default class WinGetRankRedBag extends WindowBase {
  declare contentPane: fui_winGetRankRedBag;
  private readonly _withdrawal = new SingleRequest();

  override onConstructor(): void {
    this.contentPane = fui_winGetRankRedBag.createInstance();
    this.use(
      new CashPacket(this, this.contentPane, {
        onTapped: reportIfNewUser,
        onOpened: () => this._withdraw(),
      }),
    );
  }

  override show(): void {
    // While the payment is under way, the save record still lists the prize. Don't offer it a second time.
    if (!this._withdrawal.isUnderWay) super.show();
  }

  private _withdraw(): void {
    this.hide();
    withdrawRankingPrize(this._withdrawal, {
      ...RANKING_PRIZE_FAILURES,
      paid: showPrizePaid,
      unreadable: text => Notice.show(`提现出错:${text}`),
      lost: UNANSWERED_TEXT,
    });
  }
}

function reportIfNewUser(): void {
  if (GameMgr.Inst.isNewUser) qj_common.tovik.reportEvent(ReportDef.GAME_NEWUSER_GET_REDPACK);
}

function showPrizePaid(): void {
  Notice.showNearTop('提现成功');
  ViewMgr.Inst.showWindow(WinRankGetRedBag);
}
