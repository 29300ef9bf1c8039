/*
 * Confirms a cash-out with a dialog whose opening does the work: it sends the counters request,
 * places a native ad and plays the firework effect. All three run after the base class has shown
 * the window, and they repeat at each opening.
 */
import { countersRequest } from '../../../control/game/cashOut/counters.ts';
import { redPacketEffects } from '../../component/RedPacketEffects.ts';
import { fui_winGetCashSuccess } from '../../fui/game.ts';
import { showNativeAd } from '../shared/showNativeAd.ts';
import WindowBase from '../WindowBase.ts';

export default class WinGetCashSuccess extends WindowBase {
  declare contentPane: fui_winGetCashSuccess;

  override onConstructor(): void {
    this.contentPane = fui_winGetCashSuccess.createInstance();
  }

  override onAllEvent(): void {
    this.contentPane.btn_sure.onClick(this.hide, this);
  }

  override show(): void {
    super.show();
    countersRequest.send();
    showNativeAd(this.contentPane.g_All);
    redPacketEffects.playFireworkIcon(true);
  }
}
