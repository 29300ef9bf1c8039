import { qj_common } from '../../../../com/index.ts';
import { device, MIN_STAGE_HEIGHT, STAGE_WIDTH, stage, timers } from '../../../../engine/index.ts';
import { uiRoot } from '../../../../ui/index.ts';
import { LoadMgr } from '../../../control/LoadMgr.ts';
import { fui_loadingscene } from '../../fui/loading.ts';
import { SceneBase } from '../SceneBase.ts';

const SLOW_NOTICE_AFTER_MS = 15_000;

export class SceneLoading extends SceneBase {
  declare view: fui_loadingscene;

  init(): void {
    this.view = fui_loadingscene.createInstance();
    this.view.setSize(uiRoot.width, Math.max(uiRoot.height, heightOfMessengerScreen()));
    uiRoot.addChild(this.view);
    this.view.btn_loginbyguest.visible = false;
    this.view.btn_loginbywx.visible = false;
    this._showWords(false);
    LoadMgr.Inst.fonts?.then(() => this._showWords(true));
    timers.once(SLOW_NOTICE_AFTER_MS, this._showSlowNotice, this);
  }

  /** Shows no progress, because the game spends most of the loading time on logins, which report none. */
  OnProgress(_loaded: number, _total: number): void {}

  private _showSlowNotice(): void {
    this.view.words.text = '网络较慢，还在努力连接…';
  }

  /** Texts are hidden until the game's fonts are loaded. Otherwise their letters would change after a moment. */
  private _showWords(visible: boolean): void {
    this.view.words.visible = visible;
    this.view.advice.visible = visible;
  }
}

/**
 * Returns the height that fills the messenger's whole screen, in stage px. Returns 0 if the stage already fills the screen, and
 * outside the messenger.
 */
function heightOfMessengerScreen(): number {
  const { platform } = qj_common;
  if (!platform.iswxgame || stage.height !== MIN_STAGE_HEIGHT) return 0;
  const { screenWidth, screenHeight } = platform.getSystemInfoSync() ?? {};
  return (
    Math.ceil(((Number(screenHeight) - device.menuStripHeight) * STAGE_WIDTH) / Number(screenWidth)) || 0
  );
}
