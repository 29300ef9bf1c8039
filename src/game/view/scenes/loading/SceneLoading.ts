import { uiRoot } from '../../../../ui/index.ts';
import { fui_loadingscene } from '../../fui/loading.ts';
import { SceneBase } from '../SceneBase.ts';

/** What the player sees while the game logs in and loads. */
export class SceneLoading extends SceneBase {
  declare view: fui_loadingscene;

  init(): void {
    this.view = fui_loadingscene.createInstance();
    this.view.setSize(uiRoot.width, uiRoot.height);
    uiRoot.addChild(this.view);
    this.view.btn_loginbyguest.visible = false;
    this.view.btn_loginbywx.visible = false;
  }

  /** The scene shows no progress: most of the wait is for logins, which report none. */
  OnProgress(_loaded: number, _total: number): void {}
}
