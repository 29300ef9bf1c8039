import { fui_winfriendredbagruletips } from '../../../fui/game.ts';
import { closeOnAnyButton } from '../../shared/closeOnAnyButton.ts';
import WindowBase from '../../WindowBase.ts';

export default class WinFriendRedBagRuleTip extends WindowBase {
  declare contentPane: fui_winfriendredbagruletips;

  override onConstructor(): void {
    this.contentPane = fui_winfriendredbagruletips.createInstance();
    closeOnAnyButton(this, { clicks: true });
  }
}
