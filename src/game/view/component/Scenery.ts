import { insist, loader, type Skeleton, timers, tweens } from '../../../engine/index.ts';
import { ConfigMgr } from '../../control/ConfigMgr.ts';
import { LoadMgr } from '../../control/LoadMgr.ts';
import type { BgEffectPlacement } from '../../def/backgroundEffects.ts';
import { AniMgr } from '../../utils/AniMgr.ts';
import type { fui_lobby_bg } from '../fui/game.ts';

const EFFECTS_AFTER_MS = 500;
const SETTLED_AFTER_MS = 1000;
const MAX_WAIT_MS = 3500;

/** A landscape picture with its moving effects. */
export class Scenery {
  private _skin = '';
  private _effects: Skeleton[] = [];
  private _isSettled = false;
  private _onReady?: () => void;

  constructor(private readonly _view: fui_lobby_bg) {}

  /** True when the latest picture has been visible long enough for its effects to appear. */
  get isFullyShown(): boolean {
    return this._isSettled;
  }

  /** `ready` runs once: when the picture and its effects are shown, or after `MAX_WAIT_MS`. */
  show(skin: string, ready?: () => void): void {
    const url = LoadMgr.Inst.getBgUrlByName(skin);
    timers.clearAll(this);
    this._skin = skin;
    this._isSettled = false;
    this._onReady = ready;
    timers.once(MAX_WAIT_MS, this._runOnReady, this);
    // Keep the old picture until the new one is loaded.
    this._view.loader.url ||= url;
    const arrival = insist(
      () => loader.image(url, 0),
      () => skin === this._skin,
    );
    void arrival.then(picture => picture && this._showPicture(url));
  }

  clear(): void {
    timers.clearAll(this);
    // This cancels the loading of a picture.
    this._skin = '';
    this._removeEffects();
  }

  private _showPicture(url: string): void {
    this._view.loader.url = url;
    this._removeEffects();
    timers.once(EFFECTS_AFTER_MS, this._showEffects, this);
    timers.once(SETTLED_AFTER_MS, this._markShownAndNotify, this);
  }

  private _markShownAndNotify(): void {
    this._isSettled = true;
    this._runOnReady();
  }

  private _runOnReady(): void {
    const ready = this._onReady;
    this._onReady = undefined;
    ready?.();
  }

  private _removeEffects(): void {
    for (const effect of this._effects.splice(0)) effect.destroy();
  }

  private _showEffects(): void {
    this._effects = (ConfigMgr.Inst.GetBgEffPosByLvKey(this._skin) ?? []).map(this._createEffect, this);
  }

  private _createEffect(placement: BgEffectPlacement): Skeleton {
    const { name, comm, x, y, scale = 1, scaleX, bPlay } = placement;
    const url = AniMgr.urlSubPkg(name, comm ? 'bgcommon' : this._skin);
    const effect = AniMgr.createAni(x, y, url, this._view.displayObject, true);
    if (scaleX === undefined) effect.scale.set(scale);
    else effect.scaleX = scaleX;
    if (bPlay) moveRepeatedly(effect, placement);
    return effect;
  }
}

/** Continues until the effect is destroyed. */
function moveRepeatedly(effect: Skeleton, placement: BgEffectPlacement): void {
  const { x, y, endX = x, endY = y, dur = 0 } = placement;
  effect.position.set(x, y);
  tweens.to(effect, { x: endX, y: endY }, dur, { done: () => moveRepeatedly(effect, placement) });
}
