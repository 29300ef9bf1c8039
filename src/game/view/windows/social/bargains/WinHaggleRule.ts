import { fui_winHaggleRule } from '../../../fui/game.ts';
import { closeOnAnyButton } from '../../shared/closeOnAnyButton.ts';
import WindowBase from '../../WindowBase.ts';

export default class WinHaggleRule extends WindowBase {
  declare contentPane: fui_winHaggleRule;
  override showbanner = false;

  override onConstructor(): void {
    this.contentPane = fui_winHaggleRule.createInstance();
    closeOnAnyButton(this, { clicks: true });
  }
}
