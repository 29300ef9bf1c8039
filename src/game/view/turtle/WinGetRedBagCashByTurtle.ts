/*
 * Shows one cash prize of the turtle game. Once `CashPrize` calls back with the paid amount, it
 * reports that amount and calls `openNextPrize` with this same window class, as `paySixFloors`
 * does after adding a prize.
 */
import { qj_common } from '../../../com/index.ts';
import { TurtleMgr } from '../../control/game/TurtleMgr.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import { fui_winGetRedBagCashByTurtle } from '../fui/game.ts';
import { CashPrize, openNextPrize } from '../windows/payout/CashPrize.ts';
import WindowBase from '../windows/WindowBase.ts';

/** Pays the cash prize for a complete tower. */
export default class WinGetRedBagCashByTurtle extends WindowBase<{ value: number }> {
  declare contentPane: fui_winGetRedBagCashByTurtle;
  private _prize!: CashPrize;

  override onConstructor(): void {
    this.contentPane = fui_winGetRedBagCashByTurtle.createInstance();
    const { game } = TurtleMgr.Inst;
    const paid = (yuan: number) => {
      // '3' matches the number of `Ending.cash`, sent as a string here, while `getClentReward`
      // sends numbers for the same event.
      qj_common.tovik.reportEvent(ReportDef.EVENT_TURTLE_REWARD, '3', yuan);
      openNextPrize(game, WinGetRedBagCashByTurtle);
    };
    this._prize = this.use(new CashPrize(this, this.contentPane, game, paid));
  }

  override show(prize?: { value: number }): void {
    super.show();
    // A missing prize or a negative value closes the window; zero passes.
    if (this.checkParamOrClose(prize, prize?.value, 'WinGetRedBagCashByTurtle'))
      this._prize.present(prize.value);
  }
}
