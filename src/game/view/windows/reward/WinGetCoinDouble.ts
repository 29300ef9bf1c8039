/*
 * Passes the coins and three callbacks to a `DoubleOffer`, which is created once with the pane and
 * gets new coins at each valid opening. The choice is reported as 2 with a video and 1 without.
 * When the offer is done, `offerBox` decides between the chest window and going straight on. The
 * caller's callback travels through both ways.
 */
import { platform, qj_common } from '../../../../com/index.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { isTreasureBoxAvailable } from '../../../control/game/shared/treasureBox.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { OpenInterstitialType } from '../../../def/OpenInterstitialType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { fui_winGetCoinDouble } from '../../fui/game.ts';
import WinGetBox from '../pastimes/WinGetBox.ts';
import { type DoubleCoins, DoubleOffer } from '../shared/DoubleOffer.ts';
import { showNativeAd } from '../shared/showNativeAd.ts';
import WindowBase from '../WindowBase.ts';

/**
 * The coins for a new level, to take as they are or doubled for a video. A treasure chest can follow. `callBack` runs after the
 * chest.
 */
export default class WinGetCoinDouble extends WindowBase<DoubleCoins> {
  declare contentPane: fui_winGetCoinDouble;
  override readonly announces = 'WinGetCoinDouble';
  private _offer!: DoubleOffer;

  override onConstructor(): void {
    this.contentPane = fui_winGetCoinDouble.createInstance();
    this._offer = this.use(new DoubleOffer(this, this.contentPane));
  }

  override show(coins?: DoubleCoins): void {
    super.show();
    showNativeAd(this.contentPane.g_All);
    if (!this.checkParamOrClose(coins, coins?.value, 'WinGetCoinDouble')) return;
    QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.reward);
    this._offer.present(coins, {
      videoId: ReportDef.EVENT_LevelUp_GetCoin_Video,
      onChoice: isVideo =>
        qj_common.tovik.reportEvent(ReportDef.EVENT_LevelUp_GetCoin_Mode, isVideo ? '2' : '1'),
      // The closure holds the coins of this opening, so a later `show` with other coins can't swap
      // the callback.
      callBack: () => offerBox(() => coins.callBack?.()),
    });
  }
}

function offerBox(callBack: () => void): void {
  // Read once, so that the report and the window rest on the same answer.
  const isDue = isTreasureBoxAvailable();
  if (isDue) qj_common.tovik.reportEvent(ReportDef.EVENT_WinBox_Open, '1');
  // Exactly one branch takes the callback. Without the `else`, the caller would wait forever when
  // no chest is shown.
  if (isDue && !platform.noMoney) ViewMgr.Inst.showWindow(WinGetBox, { callBack });
  else callBack();
}
