import { fui_winfriendredbagruletips } from '../../../fui/game.ts';
import { bindRulesPage } from '../../shared/rulesPage.ts';
import WindowBase from '../../WindowBase.ts';

/** How the friends' red packets work. */
export default class WinFriendRedBagRuleTip extends WindowBase {
  declare contentPane: fui_winfriendredbagruletips;

  override onConstructor(): void {
    this.contentPane = fui_winfriendredbagruletips.createInstance();
    bindRulesPage(this, { clicks: true });
  }
}
