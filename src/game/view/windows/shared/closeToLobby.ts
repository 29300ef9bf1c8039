import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { OpenInterstitialType } from '../../../def/OpenInterstitialType.ts';

/** The way out of a feature's main window, which may bring an interstitial. */
export function closeToLobby(window: { hide(): void }): void {
  window.hide();
  QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.lobby);
}
