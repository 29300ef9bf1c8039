import { GameMgr } from '../../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { OpenInterstitialType } from '../../../def/OpenInterstitialType.ts';
import { onTap } from '../../component/taps.ts';
import { fui_winHasGetRankRedBag } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';

/** Confirms that the player's cash prize from the previous ranking has been paid. */
export default class WinRankGetRedBag extends WindowBase {
  declare contentPane: fui_winHasGetRankRedBag;

  override onConstructor(): void {
    this.contentPane = fui_winHasGetRankRedBag.createInstance();
  }

  override onAllEvent(): void {
    onTap(this.contentPane.btn_sure, () => this.hide());
  }

  override show(): void {
    super.show();
    this.contentPane.t_number.text = `${GameMgr.Inst.data.lastActiveReward}元`;
    QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.sure);
  }
}
