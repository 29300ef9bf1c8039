import { qj_common } from '../../../../com/index.ts';
import { clock, stage, timers } from '../../../../engine/index.ts';
import { uiRoot } from '../../../../ui/index.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { addListeners } from '../../event/addListeners.ts';
import { ViewMgr } from '../../ViewMgr.ts';

/** An ad that never ends must not keep all others away for ever. */
export const LONGEST_AD_MS = 60_000;
/** Another window may follow the one that was closed. */
const CHECK_EVERY_MS = 100;
/** Coins and packets fly from their dialog to the counter, which then adds them. */
const REWARD_FLIGHT_MS = 1500;

/** Keeps the ads that fill the screen apart, and those that nobody has asked for away from what the player reads. */
export class AdScreen {
  /** By ad: one that loads slowly may still come when the next has been asked for. */
  private readonly _occupiedUntil = new Map<unknown, number>();
  /** When the last reward will have reached its counter. */
  private _rewardLandsAt = 0;
  /** An interstitial waits for the player to close what he reads. */
  private _isInterstitialWaiting = false;

  constructor() {
    addListeners([EventDef.FLY_MONEY_INLOBBY, EventDef.FLY_REDBAG_INLOBBY], this._onRewardFlight, this);
  }

  /** An ad shows, or is on its way. */
  get isOccupied(): boolean {
    return [...this._occupiedUntil.values()].some(until => clock.now < until);
  }

  occupy(ad: unknown): void {
    this._occupiedUntil.set(ad, clock.now + LONGEST_AD_MS);
  }

  release(ad: unknown): void {
    this._occupiedUntil.delete(ad);
  }

  /** For an ad that is over but for its last word, which may not come: no finger reaches the game before it has gone. */
  releaseAtNextPress(ad: unknown): void {
    stage.once('press', () => this.release(ad));
  }

  /**
   * Left out when its moment finds another ad, or a game. One that finds a window waits until the player has read, and only
   * one does, unless that takes long. What he has taken lands first.
   */
  showInterstitial(canInterruptPlay: boolean): void {
    if (!this._isPlayerBusy) this._show(canInterruptPlay);
    else if (!this._isInterstitialWaiting) {
      this._isInterstitialWaiting = true;
      this._showOnceIdle(canInterruptPlay, clock.now + LONGEST_AD_MS);
    }
  }

  /** The player reads, or looks after what flies to its counter. */
  private get _isPlayerBusy(): boolean {
    return ViewMgr.Inst.showWindowNum > 0 || clock.now < this._rewardLandsAt;
  }

  private _showOnceIdle(canInterruptPlay: boolean, latest: number, wasIdle = false): void {
    const isIdle = !this._isPlayerBusy;
    if (clock.now < latest && !(isIdle && wasIdle)) {
      const next = () => this._showOnceIdle(canInterruptPlay, latest, isIdle);
      timers.once(CHECK_EVERY_MS, () => uiRoot.whenFree(next), this);
      return;
    }
    this._isInterstitialWaiting = false;
    if (isIdle) this._show(canInterruptPlay);
  }

  private _show(canInterruptPlay: boolean): void {
    if (this.isOccupied || !(ViewMgr.Inst.canInterruptPlayer || canInterruptPlay)) return;
    const ad = {};
    const error = () => this.release(ad);
    const end = () => {
      this.release(ad);
      // One that had to load first would come when the player reads something else.
      qj_common.rule_interstitial.preload();
    };
    this.occupy(ad);
    qj_common.rule_interstitial.show({ end, error });
  }

  private _onRewardFlight(): void {
    this._rewardLandsAt = clock.now + REWARD_FLIGHT_MS;
  }
}
