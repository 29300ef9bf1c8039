import { timers } from '../../../engine/index.ts';
import type { Component } from '../../../ui/index.ts';
import { CattleRules } from '../../control/game/CattleRules.ts';
import { RepeatedRequest } from '../../control/game/shared/RepeatedRequest.ts';
import type { CattleRewardRow } from '../../model/confvo/miniGameRows.ts';
import type { WindowPart } from '../windows/WindowBase.ts';
import { Cattle } from './Cattle.ts';

const SPAWN_EVERY_MS = 1200;
/** Distance from the sprite's left edge to the head, where the lasso aims. */
const HEAD_X = 50;
const FLEEING_SPEED_FACTOR = 5;
const SECOND_CATTLE_DISTANCE = 340;

/** The oxen on the field. They keep running in from the right until the player throws the lasso. */
export class Herd implements WindowPart {
  /** Runs once, when the next ox comes. */
  onNextArrival?: () => void;

  /** In order of arrival. */
  private readonly _members: Cattle[] = [];
  private _lineup: CattleRewardRow[] = [];
  private _nextInLineup = 0;
  private _multiplierIndex = -1;
  private _isSpawning = false;
  private _sinceSpawnMs = 0;
  /** Changes when spawning stops. Replies to earlier requests are then ignored. */
  private _epoch = 0;
  private readonly _lineupRequest = new RepeatedRequest(answered => this._fetchLineup(answered));

  constructor(private readonly _field: Component) {}

  /** The ox whose head is nearest to the middle of the field. If two are equally near, the one that arrived first. */
  get nearest(): Cattle | undefined {
    const distance = (cattle: Cattle) => Math.abs(cattle.view.x + HEAD_X - this._field.width / 2);
    return [...this._members].sort((a, b) => distance(a) - distance(b))[0];
  }

  onShow(): void {
    this._requestLineup();
    timers.frameLoop(1, this._update, this);
  }

  onHide(): void {
    timers.clearAll(this);
    this.stopSpawning();
    this._removeAll();
    this._lineup = [];
  }

  /** Replaces the herd. Two oxen are there from the start, so that the field isn't empty while the new lineup loads. */
  renew(): void {
    this._removeAll();
    this._multiplierIndex = -1;
    this._spawn(this._field.width / 2);
    this._spawn(this._field.width / 2 + SECOND_CATTLE_DISTANCE);
    this._requestLineup();
  }

  stopSpawning(): void {
    this._isSpawning = false;
    this._epoch++;
    this._lineupRequest.stop();
  }

  /** Brings the roped ox to the front and makes all others run away faster. */
  scatterAround(roped: Cattle): void {
    this._field.addChild(roped.view);
    for (const cattle of this._members) if (cattle !== roped) cattle.speedFactor = FLEEING_SPEED_FACTOR;
  }

  private _requestLineup(): void {
    this.stopSpawning();
    this._lineupRequest.send();
  }

  private _fetchLineup(answered: () => void): void {
    const rules = CattleRules.Inst;
    const epoch = this._epoch;
    rules.getCattleDataByServer(() => {
      if (epoch !== this._epoch) return;
      answered();
      this._lineup = rules.gameCattles;
      this._multiplierIndex = rules.getMulpIndex();
      this._nextInLineup = 0;
      this._sinceSpawnMs = 0;
      this._isSpawning = true;
    });
  }

  private _update(elapsedMs: number): void {
    for (const cattle of this._members) cattle.update(elapsedMs);
    for (const gone of this._members.filter(cattle => cattle.hasLeft)) {
      this._members.splice(this._members.indexOf(gone), 1);
      gone.recover();
    }
    if (!this._isSpawning) return;
    this._sinceSpawnMs += elapsedMs;
    if (this._sinceSpawnMs < SPAWN_EVERY_MS) return;
    this._sinceSpawnMs = 0;
    this._spawn(this._field.width);
  }

  private _spawn(x: number): void {
    if (!this._lineup.length) return;
    const multiplier = this._nextInLineup === this._multiplierIndex ? CattleRules.Inst.mulpPro : 1;
    const cattle = Cattle.take(this._lineup[this._nextInLineup].ID, multiplier);
    this._field.addChild(cattle.view).setXY(x, 0);
    this._members.push(cattle);
    this.onNextArrival?.();
    this.onNextArrival = undefined;
    this._nextInLineup = (this._nextInLineup + 1) % this._lineup.length;
  }

  private _removeAll(): void {
    for (const cattle of this._members.splice(0)) cattle.recover();
  }
}
