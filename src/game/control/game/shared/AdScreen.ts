import { qj_common } from '../../../../com/index.ts';
import { clock, stage, timers } from '../../../../engine/index.ts';
import { uiRoot } from '../../../../ui/index.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { listen } from '../../event/listen.ts';
import { ViewMgr } from '../../ViewMgr.ts';

/** An ad that never ends must not keep all others away for ever. */
export const LONGEST_WAIT_MS = 60_000;
/** Another window may follow the one that was closed. */
const GLANCE_MS = 100;
/** Coins and packets fly from their dialog to the counter, which then adds them. */
const LANDING_MS = 1500;

/** Keeps the ads that fill the screen apart, and those that nobody has asked for away from what the player reads. */
export class AdScreen {
  /** By ad: one that loads slowly may still come when the next has been asked for. */
  private readonly _takenUntil = new Map<unknown, number>();
  /** When the last reward will have reached its counter. */
  private _landsAt = 0;
  /** An interstitial waits for the player to close what he reads. */
  private _isAwaited = false;

  constructor() {
    listen([EventDef.FLY_MONEY_INLOBBY, EventDef.FLY_REDBAG_INLOBBY], this._letLand, this);
  }

  /** An ad shows, or is on its way. */
  get isTaken(): boolean {
    return [...this._takenUntil.values()].some(until => clock.now < until);
  }

  take(ad: unknown): void {
    this._takenUntil.set(ad, clock.now + LONGEST_WAIT_MS);
  }

  leave(ad: unknown): void {
    this._takenUntil.delete(ad);
  }

  /** For an ad that is over but for its last word, which may not come: no finger reaches the game before it has gone. */
  leaveAtTouch(ad: unknown): void {
    stage.once('press', () => this.leave(ad));
  }

  /**
   * Left out when its moment finds another ad, or a game. One that finds a window waits until the player has read, and only
   * one does, unless that takes long. What he has taken lands first.
   */
  showInterstitial(comesInPlay: boolean): void {
    if (!this._isRead) this._show(comesInPlay);
    else if (!this._isAwaited) {
      this._isAwaited = true;
      this._await(comesInPlay, clock.now + LONGEST_WAIT_MS);
    }
  }

  /** The player reads, or looks after what flies to its counter. */
  private get _isRead(): boolean {
    return ViewMgr.Inst.showWindowNum > 0 || clock.now < this._landsAt;
  }

  private _await(comesInPlay: boolean, latest: number, wasFree = false): void {
    const isFree = !this._isRead;
    if (clock.now < latest && !(isFree && wasFree)) {
      const next = () => this._await(comesInPlay, latest, isFree);
      timers.once(GLANCE_MS, () => uiRoot.whenFree(next), this);
      return;
    }
    this._isAwaited = false;
    if (isFree) this._show(comesInPlay);
  }

  private _show(comesInPlay: boolean): void {
    if (this.isTaken || !(ViewMgr.Inst.mayAnnounce || comesInPlay)) return;
    const ad = {};
    const error = () => this.leave(ad);
    const end = () => {
      this.leave(ad);
      // One that had to load first would come when the player reads something else.
      qj_common.rule_interstitial.preload();
    };
    this.take(ad);
    qj_common.rule_interstitial.show({ end, error });
  }

  private _letLand(): void {
    this._landsAt = clock.now + LANDING_MS;
  }
}
