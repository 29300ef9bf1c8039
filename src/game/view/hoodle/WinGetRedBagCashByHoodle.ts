import { CashId, PINBALL } from '../../control/game/arcade/terms.ts';
import { fui_winGetRedBagCashByHoodle } from '../fui/game.ts';
import { CashPrize } from '../windows/payout/CashPrize.ts';
import WindowBase from '../windows/WindowBase.ts';

interface SlotCash {
  /** In yuan. */
  value: number;
}

/** The money of a cash slot. Closed without withdrawing, it is gone. */
export default class WinGetRedBagCashByHoodle extends WindowBase<SlotCash> {
  declare contentPane: fui_winGetRedBagCashByHoodle;
  private _prize!: CashPrize;

  override onConstructor(): void {
    this.contentPane = fui_winGetRedBagCashByHoodle.createInstance();
    const rules = { kind: PINBALL.kind, request: () => PINBALL.draw(CashId.prize) };
    this._prize = this.use(new CashPrize(this, this.contentPane, rules));
  }

  override show(cash?: SlotCash): void {
    super.show();
    if (this.accepts(cash, cash?.value, 'WinGetRedBagCashByHoodle')) this._prize.present(cash.value);
  }
}
