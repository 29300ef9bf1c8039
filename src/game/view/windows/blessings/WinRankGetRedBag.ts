import { GameMgr } from '../../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { OpenInterstitialType } from '../../../def/OpenInterstitialType.ts';
import { fui_winHasGetRankRedBag } from '../../fui/game.ts';
import { NativeAd } from '../shared/NativeAd.ts';
import WindowBase from '../WindowBase.ts';

/** The last period's cash prize has been paid out. */
export default class WinRankGetRedBag extends WindowBase {
  declare contentPane: fui_winHasGetRankRedBag;

  override onConstructor(): void {
    this.contentPane = fui_winHasGetRankRedBag.createInstance();
    this.use(new NativeAd());
  }

  override onAllEvent(): void {
    this.contentPane.btn_sure.onClick(this._confirm, this);
  }

  override show(): void {
    super.show();
    this.contentPane.t_number.text = `${GameMgr.Inst.data.lastActiveReward}元`;
    QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.sure);
  }

  private _confirm(): void {
    QJCommonMgr.Inst.playButton();
    this.hide();
  }
}
