import { type Component, uiRoot } from '../../../ui/index.ts';
import type { WindowPart } from '../windows/WindowBase.ts';
import { PartHolder } from '../windows/WindowBase.ts';

/** A full-screen scene. `ViewMgr` builds it once and then only shows and hides it. */
export abstract class SceneBase<Param = void> {
  declare view: Component;

  private readonly _usedParts = new PartHolder();
  private _isShowing = false;

  /** From `show` to `hide`. `ViewMgr.currentScene` is still empty while `show` runs. */
  get isShowing(): boolean {
    return this._isShowing;
  }

  /** A game or a show runs that takes the player's taps: rewards from elsewhere wait for its end. */
  get isInPlay(): boolean {
    return false;
  }

  /** Once, before the first `show`: creates `view` in the root's size. */
  abstract init(): void;

  /** Loads what the scene needs besides its pictures. `ViewMgr` calls this after each `show`. No promise may reject. */
  load(): Promise<unknown>[] {
    return [];
  }

  show(_param?: Param): void {
    this.view.visible = true;
    // Beneath the windows that are open.
    uiRoot.addChildAt(this.view, 0);
    this._isShowing = true;
    this._usedParts.onShow();
  }

  /** The scene can be left by more than its own button, so all that must end with it ends here. */
  hide(): void {
    this._isShowing = false;
    this._usedParts.onHide();
    this.view.removeFromParent();
  }

  dispose(): void {
    this.view.dispose();
  }

  /** Takes a part such as windows use, and tells it of every `show` and `hide`. */
  protected use<Part extends WindowPart>(part: Part): Part {
    return this._usedParts.use(part);
  }
}
