import { clock, Picture, stage, textures, timers } from '../../../../engine/index.ts';
import { traceError } from '../../inner_utils/trace.ts';

const SET_UP_DELAY_MS = 1000;
const LAST_COPY_DELAY_MS = 200;
const FRAMES_PER_COPY = 2;

/**
 * Shows a canvas that a separate script draws, because the messenger gives the data of the player's friends only to that
 * script.
 */
export class qj_platform_sharecanvas_wx {
  readonly shareSprite = Object.assign(new Picture(), { name: 'guntain', zIndex: 10086, touchable: false });
  private _stoptime = 0;
  private _startstop = 0;
  private _cleared = true;

  constructor(private readonly _canvas: { width: number; height: number }) {
    timers.once(SET_UP_DELAY_MS, this._setUp, this);
  }

  /** Stops copying the canvas after this many ms. 0 means never. */
  set stopTime(ms: number) {
    this._stoptime = ms;
    this._startstop = clock.wallTime;
  }

  dispose(): void {
    const { texture } = this.shareSprite;
    timers.clearAll(this);
    this.shareSprite.texture = null;
    texture?.destroy(true);
  }

  private _setUp(): void {
    const texture = textures.createFromCanvas(
      Object.assign(this._canvas, { width: stage.width, height: stage.height }),
    );
    if (!texture) {
      traceError('OpenDataMgr:webgl not found!');
      return;
    }
    this.shareSprite.texture = texture;
    timers.frameLoop(FRAMES_PER_COPY, this._refresh, this);
  }

  private _refresh(): void {
    if (!this.shareSprite.onStage) {
      // When the picture is closed, the script that draws the canvas clears it. Copy the empty canvas, so that the old picture
      // doesn't appear the next time.
      if (!this._cleared) timers.once(LAST_COPY_DELAY_MS, this._copyCanvas, this);
      this._cleared = true;
      return;
    }
    if (this._stoptime > 0 && clock.wallTime - this._startstop > this._stoptime) return;
    this._cleared = false;
    this._copyCanvas();
  }

  private _copyCanvas(): void {
    this.shareSprite.texture?.source.update();
  }
}
