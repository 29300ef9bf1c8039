/*
 * Shows a message window with a native ad placed relative to its content. A call that brings a
 * text also asks for an interstitial.
 */
import { QJCommonMgr } from '../../control/game/QJCommonMgr.ts';
import { OpenInterstitialType } from '../../def/OpenInterstitialType.ts';
import { fui_winWordTips } from '../fui/game.ts';
import { showNativeAd } from '../windows/shared/showNativeAd.ts';
import WindowBase from '../windows/WindowBase.ts';

const GAP_TO_AD = 50;

interface WordTips {
  wordTips?: string;
}

/** A short message with bad news from the lasso game. */
export default class WinWordTips extends WindowBase<WordTips> {
  declare contentPane: fui_winWordTips;

  override onConstructor(): void {
    this.contentPane = fui_winWordTips.createInstance();
  }

  override onAllEvent(): void {
    this.contentPane.btn_sure.onClick(this.hide, this);
  }

  override show({ wordTips }: WordTips = {}): void {
    super.show();
    const { g_All, t_wordTips } = this.contentPane;
    // The offset is the content's height plus the gap: a height of 400 gives 450.
    showNativeAd(g_All, g_All.height + GAP_TO_AD);
    // Without a text, the label keeps what it already shows and no interstitial is requested.
    if (!wordTips) return;
    t_wordTips.text = wordTips;
    QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.sure);
  }
}
