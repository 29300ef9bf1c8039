import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { OpenInterstitialType } from '../../../def/OpenInterstitialType.ts';

/** Closes the main window of a feature. An interstitial ad can follow. */
export function closeWithInterstitial(window: { hide(): void }): void {
  window.hide();
  QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.lobby);
}
