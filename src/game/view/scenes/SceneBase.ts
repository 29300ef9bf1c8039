import { type Component, uiRoot } from '../../../ui/index.ts';

/** A full-screen scene. `ViewMgr` builds it once and then only shows and hides it. */
export abstract class SceneBase<Param = void> {
  declare view: Component;

  /** Once, before the first `show`: creates `view` in the root's size. */
  abstract init(): void;

  show(_param?: Param): void {
    this.view.visible = true;
    uiRoot.addChild(this.view);
  }

  hide(): void {
    this.view.removeFromParent();
  }

  dispose(): void {
    this.view.dispose();
  }
}
