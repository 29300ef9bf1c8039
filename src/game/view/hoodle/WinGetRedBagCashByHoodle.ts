import { HoodleMgr } from '../../control/game/HoodleMgr.ts';
import { fui_winGetRedBagCashByHoodle } from '../fui/game.ts';
import { CashPrize, openNextPrize } from '../windows/payout/CashPrize.ts';
import WindowBase from '../windows/WindowBase.ts';

interface SlotCash {
  /** In yuan. */
  value: number;
}

/** Pays the cash that the player wins in pinball when the ball lands in the cash slot. */
export default class WinGetRedBagCashByHoodle extends WindowBase<SlotCash> {
  declare contentPane: fui_winGetRedBagCashByHoodle;
  private _prize!: CashPrize;

  override onConstructor(): void {
    this.contentPane = fui_winGetRedBagCashByHoodle.createInstance();
    const { game } = HoodleMgr.Inst;
    const paid = () => openNextPrize(game, WinGetRedBagCashByHoodle);
    this._prize = this.use(new CashPrize(this, this.contentPane, game, paid));
  }

  override show(cash?: SlotCash): void {
    super.show();
    if (this.checkParamOrClose(cash, cash?.value, 'WinGetRedBagCashByHoodle'))
      this._prize.present(cash.value);
  }
}
