import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { onTap } from '../../component/taps.ts';
import { fui_winGetCoin } from '../../fui/game.ts';
import { showNativeAd } from '../shared/showNativeAd.ts';
import WindowBase from '../WindowBase.ts';

/** Pays coins to a player who won no cash in the previous ranking. Credits the coins as soon as the window opens. */
export default class WinGetRankCoin extends WindowBase<{ value: number }> {
  declare contentPane: fui_winGetCoin;

  override onConstructor(): void {
    this.contentPane = fui_winGetCoin.createInstance();
  }

  override onAllEvent(): void {
    onTap(this.contentPane.btn_sure, () => this.hide());
  }

  override show(coins?: { value: number }): void {
    super.show();
    const pane = this.contentPane;
    showNativeAd(pane.g_All);
    if (!coins || !(coins.value >= 0)) return;
    GameDataMgr.Inst.AddCoin(coins.value);
    pane.t_count.text = Math.floor(coins.value);
    pane.t_decwords.text = '上期五福榜没有现金可领，送你仙玉';
    pane.reveal.play();
  }
}
