import { type Point, type StageEvent, stage, timers } from '../../engine/index.ts';
import { Component } from '../object/Component.ts';
import { Graph } from '../object/Graph.ts';
import type { UIObject } from '../object/UIObject.ts';
import { uiConfig } from '../uiConfig.ts';
import { TapShield } from './TapShield.ts';
import type { Window } from './Window.ts';

/** How often `whenSafeForAds` checks whether the curtain still covers the windows. */
const CURTAIN_CHECK_MS = 100;

/** Contains all scenes, windows and pop-ups, the newest in front. It is always as large as the stage. */
class UIRoot extends Component {
  /** Dims everything behind the topmost modal window, and blocks all taps there. */
  readonly modalLayer = new Graph({ blocking: true });
  /** Covers all windows while it is on the stage, for example during a change of scenes. */
  curtain?: UIObject;
  readonly #windows = new WeakSet<UIObject>();
  /** Removed views that had the same size as the root. If they are added again, they get the root's current size. */
  readonly #fullSizeViews = new WeakSet<UIObject>();
  /**
   * The parent that each pop-up had before `showPopup` moved it to the root. When that parent is removed, the pop-up closes,
   * too.
   */
  readonly #popupOwners = new WeakMap<UIObject, Component>();
  readonly #shield = new TapShield();
  #popup: UIObject | null = null;
  /** The scene or window that the finger touched last. */
  #pressedView?: UIObject;

  /** The open windows, from back to front. */
  get windows(): Window[] {
    return this.children.filter((child): child is Window => this.#windows.has(child));
  }

  attach(): void {
    stage.addChild(this.displayObject);
    stage.on('resize', this.#fitToStage, this);
    stage.on('press', this.#notePress, this);
    stage.on('tap', this.#shieldIfClosed, this);
    this.#fitToStage();
  }

  /**
   * Runs `show` when no curtain covers the windows and the player has stopped tapping. Otherwise, the player could tap the ad
   * by accident.
   */
  whenSafeForAds(show: () => void): void {
    if (this.curtain?.onStage) timers.once(CURTAIN_CHECK_MS, () => this.whenSafeForAds(show), this);
    else this.#shield.whenFingerRests(show);
  }

  /** Called by `Window.show`. */
  raiseWindow(window: Window): void {
    this.#windows.add(window);
    this.addChild(window);
    this.#placeModalLayer();
  }

  /**
   * Shows an object in front of everything else, with its upper left corner at `corner`. It closes when the player presses
   * anywhere else.
   */
  showPopup(popup: UIObject, corner?: Point): void {
    this.hidePopup();
    if (popup.parent && popup.parent !== this) this.#popupOwners.set(popup, popup.parent);
    this.#popup = this.addChild(popup);
    popup.visible = true;
    popup.displayObject.blocking = true;
    if (corner) popup.setCorner(corner.x, corner.y);
    stage.on('press', this.#closePopupOnPress, this);
  }

  /** Closes the open pop-up. With an argument, does so only if that object is the open pop-up. */
  hidePopup(popup = this.#popup): void {
    if (popup && popup === this.#popup) this.removeChild(popup);
  }

  override addChildAt<Child extends UIObject>(child: Child, index: number): Child {
    if (this.#fullSizeViews.delete(child)) child.setSize(this.width, this.height);
    return super.addChildAt(child, index);
  }

  override removeChild(child: UIObject): void {
    if (child.parent !== this) return;
    super.removeChild(child);
    if (this.#isFullSize(child)) this.#fullSizeViews.add(child);
    if (this.#windows.has(child)) this.#placeModalLayer();
    if (child === this.#popup) {
      this.#popup = null;
      stage.off('press', this.#closePopupOnPress, this);
    }
    const home = this.#popup && this.#popupOwners.get(this.#popup);
    if (home && child.displayObject.contains(home.displayObject)) this.hidePopup();
  }

  #isFullSize(child: UIObject): boolean {
    return child.width === this.width && child.height === this.height;
  }

  #fitToStage(): void {
    const filling = this.children.filter(child => this.width > 0 && this.#isFullSize(child));
    for (const object of [this, this.modalLayer, ...filling]) object.setSize(stage.width, stage.height);
  }

  #placeModalLayer(): void {
    const { modalLayer } = this;
    super.removeChild(modalLayer);
    const top = this.windows.filter(window => window.modal).at(-1);
    if (!top) return;
    modalLayer.color = uiConfig.modalLayerColor;
    super.addChildAt(modalLayer, this.getChildIndex(top));
  }

  #notePress({ target }: StageEvent): void {
    this.#shield.notePress();
    this.#pressedView = this.children.find(child => child.displayObject.contains(target));
  }

  #shieldIfClosed({ stageX: x, stageY: y }: StageEvent): void {
    if (this.#pressedView && this.#pressedView.parent !== this) this.#shield.coverPoint({ x, y });
  }

  #closePopupOnPress({ target }: StageEvent): void {
    if (!this.#popup?.displayObject.contains(target)) this.hidePopup();
  }
}

export const uiRoot = new UIRoot();
