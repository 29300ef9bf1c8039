import { type Component, uiRoot } from '../../../ui/index.ts';
import type { WindowPart } from '../windows/WindowBase.ts';
import { PartHolder } from '../windows/WindowBase.ts';

/** A full-screen scene. `ViewMgr` creates each scene once, then shows and hides it. */
export abstract class SceneBase<Param = void> {
  declare view: Component;

  private readonly _usedParts = new PartHolder();
  private _isShowing = false;

  get isShowing(): boolean {
    return this._isShowing;
  }

  /** True while a game or an animation needs the player's attention. Rewards from other features wait until this is false. */
  get isInPlay(): boolean {
    return false;
  }

  /** Runs once, before the first `show`. Must create `view` and give it the size of `uiRoot`. */
  abstract init(): void;

  /**
   * Loads what the scene needs besides its pictures, after each `show`. `ViewMgr` covers the screen until the promises resolve.
   * The promises must not reject.
   */
  load(): Promise<unknown>[] {
    return [];
  }

  show(_param?: Param): void {
    this.view.visible = true;
    // Put the scene beneath all open windows.
    uiRoot.addChildAt(this.view, 0);
    this._isShowing = true;
    this._usedParts.onShow();
  }

  /** A scene with timers or sounds must override this method and stop them. */
  hide(): void {
    this._isShowing = false;
    this._usedParts.onHide();
    this.view.removeFromParent();
  }

  dispose(): void {
    this.view.dispose();
  }

  /** Adds a part. The scene calls the part's `onShow` and `onHide`. */
  protected use<Part extends WindowPart>(part: Part): Part {
    return this._usedParts.use(part);
  }
}
