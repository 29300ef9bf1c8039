import { fui_newCashInfo } from '../../fui/game.ts';
import { closeOnAnyButton } from '../shared/closeOnAnyButton.ts';
import WindowBase from '../WindowBase.ts';

/** The rules for a newcomer's withdrawals. */
export default class WinNewCashOutInfo extends WindowBase {
  declare contentPane: fui_newCashInfo;

  override onConstructor(): void {
    this.contentPane = fui_newCashInfo.createInstance();
    closeOnAnyButton(this);
  }
}
