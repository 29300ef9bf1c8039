import { fui_winGetIphonePop_Rule } from '../../fui/game.ts';
import { closeOnAnyButton } from '../shared/closeOnAnyButton.ts';
import WindowBase from '../WindowBase.ts';

/** The rules of the lottery in which players collect pieces of a phone. */
export default class WinGetIphonePop_Rule extends WindowBase {
  declare contentPane: fui_winGetIphonePop_Rule;

  override onConstructor(): void {
    this.contentPane = fui_winGetIphonePop_Rule.createInstance();
    closeOnAnyButton(this);
  }
}
