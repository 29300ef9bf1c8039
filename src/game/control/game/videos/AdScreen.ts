import { qj_common } from '../../../../com/index.ts';
import { clock, stage, timers } from '../../../../engine/index.ts';
import { uiRoot } from '../../../../ui/index.ts';
import { ViewMgr } from '../../ViewMgr.ts';

/** After this time, an ad counts as over. Otherwise an ad that never reports its end would block all later ones. */
export const LONGEST_AD_MS = 60_000;
const CHECK_PLAYER_IDLE_EVERY_MS = 100;
/** Coins and red packets need this long to fly to their counter. */
const REWARD_FLIGHT_MS = 1500;

/** A full-screen ad that the player hasn't asked for. */
export interface Interstitial {
  /** Whether the ad can appear during a game, even while the player is tapping. The default is false. */
  canInterruptPlay?: boolean;
  /** Runs when the ad has closed or has failed. Doesn't run if the game has dropped the ad. */
  onOver?(): void;
}

/** Keeps full-screen ads from overlapping, and interstitials from covering something that the player is reading. */
export class AdScreen {
  /** The time at which each requested ad counts as over. */
  private readonly _occupiedUntil = new Map<unknown, number>();
  /** The time at which the last flying reward reaches its counter. */
  private _rewardLandsAt = 0;
  /** The time at which the waiting interstitial gives up. If none is waiting, this time has passed. */
  private _interstitialWaitsUntil = 0;
  /** Whether the app has reported that the player has left. Some apps also report this while an ad is on the screen. */
  hasPlayerLeft = false;

  /** True while an ad is loading or on the screen. */
  get isOccupied(): boolean {
    return [...this._occupiedUntil.values()].some(until => clock.now < until);
  }

  occupy(ad: unknown): void {
    this._occupiedUntil.set(ad, clock.now + LONGEST_AD_MS);
  }

  release(ad: unknown): void {
    this._occupiedUntil.delete(ad);
  }

  /**
   * Call this for an ad that has ended, but might never report that it was closed. When the game receives the next touch, the
   * ad must be gone.
   */
  releaseAtNextPress(ad: unknown): void {
    stage.once('press', () => this.release(ad));
  }

  /** Call this when coins or red packets start to fly. Interstitials then wait until the rewards have reached their counter. */
  delayInterstitials(): void {
    this._rewardLandsAt = clock.now + REWARD_FLIGHT_MS;
  }

  /**
   * Shows an interstitial as soon as the player is idle and has stopped tapping. Otherwise, they could tap the ad by accident.
   * Gives up at the time `latest`. Drops the interstitial if another one is already waiting, if another ad is on the screen, or
   * if a game is running.
   */
  showInterstitial(interstitial: Interstitial, latest: number): void {
    if (clock.now >= latest) return;
    if (interstitial.canInterruptPlay && this._isPlayerIdle) this._showInterstitial(interstitial);
    else if (clock.now >= this._interstitialWaitsUntil) {
      this._interstitialWaitsUntil = latest;
      this._showInterstitialOnceIdle(interstitial, latest, this._isPlayerIdle);
    }
  }

  /** Whether the player is in the app, no window is open and no reward is flying. */
  private get _isPlayerIdle(): boolean {
    // During an ad, the app's report proves nothing.
    const isAway = this.hasPlayerLeft && !this.isOccupied;
    return !isAway && ViewMgr.Inst.showWindowNum === 0 && clock.now >= this._rewardLandsAt;
  }

  private _showInterstitialOnceIdle(interstitial: Interstitial, latest: number, wasIdle: boolean): void {
    uiRoot.whenSafeForAds(() => {
      if (clock.now >= latest) return;
      const isIdle = this._isPlayerIdle;
      // Wait until the player is idle in two checks in a row, because another window can open right after one has closed.
      if (!(isIdle && wasIdle)) {
        const checkAgain = () => this._showInterstitialOnceIdle(interstitial, latest, isIdle);
        timers.once(CHECK_PLAYER_IDLE_EVERY_MS, checkAgain, this);
        return;
      }
      this._interstitialWaitsUntil = 0;
      if (ViewMgr.Inst.canInterruptPlayer) this._showInterstitial(interstitial);
    });
  }

  private _showInterstitial({ onOver }: Interstitial): void {
    if (this.isOccupied) return;
    const ad = {};
    const over = () => {
      this.release(ad);
      // Load the next interstitial now, even if this one has failed. Otherwise it would load when it is needed, and appear too
      // late.
      qj_common.rule_interstitial.preload();
      onOver?.();
    };
    this.occupy(ad);
    qj_common.rule_interstitial.show({ end: over, error: over });
  }
}
