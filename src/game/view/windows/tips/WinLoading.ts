import { stage, timers } from '../../../../engine/index.ts';
import { fui_winloading } from '../../fui/game.ts';

const MAX_SHOWN_MS = 2000;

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

  close(): void {
    timers.clear(this.close, this);
    this.view.displayObject.removeFromParent();
    this.view.t0.stop();
  }
}
