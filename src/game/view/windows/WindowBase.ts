import { EngineUtility, qj_common } from '../../../com/index.ts';
import { hitTest } from '../../../engine/index.ts';
import { uiRoot, Window } from '../../../ui/index.ts';
import { SoundDef } from '../../def/SoundDef.ts';
import type { RewardWindow } from '../../model/datavo/entries.ts';
import { pop } from '../component/pop.ts';

/** The height of the highest banner ad at the foot of the stage, in px. */
const MAX_BANNER_HEIGHT = 240;
/** The foot of the window is searched for controls at points this far apart, in px. No control is smaller. */
const CONTROL_SEARCH_STEP = 60;

/** Implement this for everything that must know when its window or scene opens and closes. */
export interface WindowPart {
  onShow?(): void;
  onHide?(): void;
}

/** Tells its parts when the window opens and closes. Extend this class for a part that consists of other parts. */
export class PartHolder implements WindowPart {
  private readonly _parts: WindowPart[] = [];

  use<Part extends WindowPart>(part: Part): Part {
    this._parts.push(part);
    return part;
  }

  onShow(): void {
    for (const part of this._parts) part.onShow?.();
  }

  onHide(): void {
    for (const part of this._parts) part.onHide?.();
  }
}

/**
 * A modal pop-up. `ViewMgr` builds each window once and shows it many times. So create the pane in `onConstructor`, bind its
 * controls in `onAllEvent`, and set everything that the player sees in `show`.
 */
export default class WindowBase<Param = void> extends Window {
  /** Windows that announce a reward set this to their own class name. Only one such window opens at a time. */
  readonly announces?: RewardWindow;
  /** True while an animation runs in the window. Windows that announce a reward wait until it has ended. */
  get isInPlay(): boolean {
    return false;
  }

  /** Called whenever a window closes, at the end of `WindowBase.hide`. */
  static afterHide?: () => void;
  /** The window that was opened last. The ads on the screen belong to it, and are hidden when it closes. */
  private static _adsOwner?: WindowBase<unknown>;

  /** Set to false to hide banner ads while this window is open. */
  showbanner = true;
  playShowAnim = true;
  /** Whether the pane is resized to fill the stage. */
  autoSize = true;
  isHide = true;
  override modal = true;

  private readonly _parts = new PartHolder();

  get showbannerstatus(): boolean {
    return this.showbanner && !this._hasControlsAtFoot;
  }

  onConstructor(): void {}

  onAllEvent(): void {}

  offAllEvent(): void {}

  override show(_param?: Param): void {
    super.show();
    this._hideAdsOfWindowBeneath();
    this.isHide = false;
    this._parts.onShow();
  }

  override hide(): void {
    super.hide();
    this.isHide = true;
    qj_common.sound.playSound(SoundDef.BTN2);
    this._parts.onHide();
    this._hideOwnAds();
    WindowBase.afterHide?.();
  }

  /**
   * Closes the window with the sound of coins. Call `this.hide()` as well, which also stops the window's timers and hides its
   * ads.
   */
  playGetCoinSound(): void {
    super.hide();
    qj_common.sound.playSound(SoundDef.COIN2);
  }

  Dispose(): void {
    this.offAllEvent();
    this.dispose();
  }

  /** Called when the opening animation has ended. */
  refresh(): void {}

  protected use<Part extends WindowPart>(part: Part): Part {
    return this._parts.use(part);
  }

  protected checkParamOrClose(
    record: Param | undefined,
    amount: number | undefined,
    name: string,
  ): record is Param {
    if (record && amount !== undefined && amount >= 0) return true;
    this.hide();
    EngineUtility.assert(false, `${name} no param`);
    return false;
  }

  /**
   * Hides the ads of the window beneath. A banner stays if it covers no controls of this window. In the messenger,
   * `hideExpressAd` would hide the banner too, so don't call it there.
   */
  private _hideAdsOfWindowBeneath(): void {
    const { platform } = qj_common;
    const isFirst = !WindowBase._adsOwner;
    WindowBase._adsOwner = this;
    if (isFirst) return;
    if (!this.showbannerstatus) platform.hideBannerAd();
    if (!platform.iswxgame) platform.hideExpressAd();
  }

  /** Hides the ads when this window closes. If another window was opened later, the ads belong to that window and stay. */
  private _hideOwnAds(): void {
    if (WindowBase._adsOwner && WindowBase._adsOwner !== this) return;
    WindowBase._adsOwner = undefined;
    qj_common.platform.hideBannerAd();
    qj_common.platform.hideExpressAd();
  }

  private get _hasControlsAtFoot(): boolean {
    for (let y = this.height - MAX_BANNER_HEIGHT; y < this.height; y += CONTROL_SEARCH_STEP)
      for (let x = CONTROL_SEARCH_STEP / 2; x < this.width; x += CONTROL_SEARCH_STEP) {
        const point = this.localToStage(x, y);
        if (this.displayObject.contains(hitTest(point.x, point.y))) return true;
      }
    return false;
  }

  protected override onInit(): void {
    super.onInit();
    if (this.autoSize) this.contentPane.setSize(uiRoot.width, uiRoot.height);
    this.setPivot(0.5, 0.5);
  }

  protected override doShowAnimation(): void {
    super.doShowAnimation();
    if (this.playShowAnim) pop(this, () => this.refresh());
  }
}
