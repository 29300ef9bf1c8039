import { EngineUtility, qj_common } from '../../../com/index.ts';
import { hitTest } from '../../../engine/index.ts';
import { uiRoot, Window } from '../../../ui/index.ts';
import { SoundDef } from '../../def/SoundDef.ts';
import type { RewardWindow } from '../../model/datavo/entries.ts';
import { pop } from '../component/pop.ts';

/** The highest banner reaches so many px up from the foot of the stage. */
const MAX_BANNER_HEIGHT = 240;
/** Between two points at which a finger looks for controls: none is smaller. */
const CONTROL_SEARCH_STEP = 60;

/** Something that a window uses and that must know when the window opens and closes. */
export interface WindowPart {
  onShow?(): void;
  onHide?(): void;
}

/** Tells the parts that it has taken of every show and close. A part that is made of parts extends it. */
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
 * A modal pop-up. `ViewMgr` builds it once and shows it many times, so `onConstructor` creates the pane,
 * `onAllEvent` binds its controls, and `show` sets everything that the player sees.
 */
export default class WindowBase<Param = void> extends Window {
  /** The window's own name, if it announces a reward: it then waits until no other does, and the reward is owed. */
  readonly announces?: RewardWindow;
  /** As of a scene: rewards wait for the end of a show that fills it. */
  get isInPlay(): boolean {
    return false;
  }

  /** Runs at every close, before the window's own closing code. */
  static afterHide?: () => void;
  /** The window that was opened last. What ads there are lie over it, and go with it. */
  private static _adsOwner?: WindowBase<unknown>;

  /** False where no banner of a window beneath is to show. */
  showbanner = true;
  playShowAnim = true;
  /** The pane takes the size of the stage. */
  autoSize = true;
  isHide = true;
  override modal = true;

  private readonly _parts = new PartHolder();

  /** Whether a banner may stay at its foot: nothing that a finger could want lies there. */
  get showbannerstatus(): boolean {
    return this.showbanner && !this._hasControlsAtFoot;
  }

  onConstructor(): void {}

  onAllEvent(): void {}

  offAllEvent(): void {}

  /** An override calls this first and then reads its record. A window that is open does not pop again. */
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

  /** Takes the window off the screen to the sound of coins. Always goes with `hide`, which does the closing. */
  playGetCoinSound(): void {
    super.hide();
    qj_common.sound.playSound(SoundDef.COIN2);
  }

  Dispose(): void {
    this.offAllEvent();
    this.dispose();
  }

  /** Runs when the pop has ended. */
  refresh(): void {}

  protected use<Part extends WindowPart>(part: Part): Part {
    return this._parts.use(part);
  }

  /** For windows that hand something out: without a record, or with an amount below 0, they close at once. */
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

  /** Of the window beneath. Only a banner can stay, and in the messenger every ad is one. */
  private _hideAdsOfWindowBeneath(): void {
    const { platform } = qj_common;
    const isFirst = !WindowBase._adsOwner;
    WindowBase._adsOwner = this;
    if (isFirst) return;
    if (!this.showbannerstatus) platform.hideBannerAd();
    if (!platform.iswxgame) platform.hideExpressAd();
  }

  /** Unless another window has been opened since, whose ads they are now. */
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
