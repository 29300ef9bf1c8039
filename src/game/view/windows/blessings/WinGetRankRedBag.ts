import { qj_common } from '../../../../com/index.ts';
import { drawPrize } from '../../../control/game/blessings/prize.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { RANK_FAILURES, UNANSWERED } from '../../../control/game/payout/refusals.ts';
import { SingleRequest } from '../../../control/game/shared/SingleRequest.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { Notice } from '../../component/Notice.ts';
import { fui_winGetRankRedBag } from '../../fui/game.ts';
import { CashPacket } from '../payout/CashPacket.ts';
import WindowBase from '../WindowBase.ts';
import WinRankGetRedBag from './WinRankGetRedBag.ts';

/** The last period's cash prize, still closed. The backend pays it; the game's balance is not touched. */
export default class WinGetRankRedBag extends WindowBase {
  declare contentPane: fui_winGetRankRedBag;
  private readonly _draw = new SingleRequest();

  override onConstructor(): void {
    this.contentPane = fui_winGetRankRedBag.createInstance();
    this.use(
      new CashPacket(this, this.contentPane, { tapped: reportNewcomer, opened: () => this._drawPrize() }),
    );
  }

  override show(): void {
    // While it is being paid, the record still has it on offer.
    if (!this._draw.isOut) super.show();
  }

  private _drawPrize(): void {
    this.hide();
    drawPrize(this._draw, {
      ...RANK_FAILURES,
      paid: confirmPrize,
      unreadable: text => Notice.show(`提现出错:${text}`),
      lost: UNANSWERED,
    });
  }
}

function reportNewcomer(): void {
  if (GameMgr.Inst.isNewUser) qj_common.tovik.reportEvent(ReportDef.GAME_NEWUSER_GET_REDPACK);
}

function confirmPrize(): void {
  Notice.showOverDialog('提现成功');
  ViewMgr.Inst.showWindow(WinRankGetRedBag);
}
