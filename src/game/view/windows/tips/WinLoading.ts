import { stage, timers } from '../../../../engine/index.ts';
import { fui_winloading } from '../../fui/game.ts';

const MAX_SHOWN_MS = 2000;
/** `showWhile` shows no spinner for a shorter wait. Otherwise, the spinner would flash up at each fast reply. */
const SHOW_AFTER_MS = 300;
const CHECK_EVERY_MS = 50;

/** A spinner above all windows, shown while the game waits for a server. It disappears by itself. */
export default class WinLoading {
  private static _instance: WinLoading | undefined;

  static get instance(): WinLoading {
    WinLoading._instance ??= new WinLoading();
    return WinLoading._instance;
  }

  readonly view = fui_winloading.createInstance();

  show(text = '拉取数据中...'): void {
    const { view } = this;
    if (view.onStage) return;
    view.setSize(stage.width, stage.height);
    stage.addChild(view.displayObject);
    view.t0.loop();
    view.t_desc.text = text;
    timers.once(MAX_SHOWN_MS, this.close, this);
  }

  /** Shows the spinner until `isWaiting` returns false, even if that takes long. */
  showWhile(isWaiting: () => boolean): void {
    timers.once(SHOW_AFTER_MS, this._showOrClose, this, isWaiting);
  }

  close(): void {
    timers.clear(this.close, this);
    this.view.displayObject.removeFromParent();
    this.view.t0.stop();
  }

  private _showOrClose(isWaiting: () => boolean): void {
    if (!isWaiting()) {
      this.close();
      return;
    }
    this.show();
    // Postpone the automatic end, because the game still waits.
    timers.once(MAX_SHOWN_MS, this.close, this);
    timers.once(CHECK_EVERY_MS, this._showOrClose, this, isWaiting);
  }
}
