import { fui_wincashInfo } from '../../fui/game.ts';
import { closeOnAnyButton } from '../shared/closeOnAnyButton.ts';
import WindowBase from '../WindowBase.ts';

export default class WinCashOutInfo extends WindowBase {
  declare contentPane: fui_wincashInfo;

  override onConstructor(): void {
    this.contentPane = fui_wincashInfo.createInstance();
    closeOnAnyButton(this);
  }
}
