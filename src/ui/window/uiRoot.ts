import { type Point, type StageEvent, stage, timers } from '../../engine/index.ts';
import { Component } from '../object/Component.ts';
import { Graph } from '../object/Graph.ts';
import type { UIObject } from '../object/UIObject.ts';
import { uiConfig } from '../uiConfig.ts';
import { TapShield } from './TapShield.ts';
import type { Window } from './Window.ts';

const CURTAIN_CHECK_MS = 100;

/** Holds scenes, windows and pop-ups, in the order in which they came, and has the stage's size. */
class UIRoot extends Component {
  /** Lies beneath the topmost modal window and swallows every tap. */
  readonly modalLayer = new Graph({ blocking: true });
  /** Hides all windows while it is on the stage. */
  curtain?: UIObject;
  readonly #windows = new WeakSet<UIObject>();
  /** Views that had the root's size when they left: they get its size of then when they come back. */
  readonly #fullSizeViews = new WeakSet<UIObject>();
  /** The component that each pop-up was designed in. */
  readonly #popupOwners = new WeakMap<UIObject, Component>();
  readonly #shield = new TapShield();
  #popup: UIObject | null = null;
  /** The scene or window on which the latest press came down. */
  #pressedView?: UIObject;

  /** The showing windows, from bottom to top. */
  get windows(): Window[] {
    return this.children.filter((child): child is Window => this.#windows.has(child));
  }

  /** Adds the root to the stage, whose size it keeps from now on. */
  attach(): void {
    stage.addChild(this.displayObject);
    stage.on('resize', this.#fitToStage, this);
    stage.on('press', this.#notePress, this);
    stage.on('tap', this.#shieldIfClosed, this);
    this.#fitToStage();
  }

  /**
   * For an ad, which lies over the canvas: the tap that brought it up, or the next of a fast row, must not hit it, and it
   * must not show before its window does.
   */
  whenFree(show: () => void): void {
    if (this.curtain?.onStage) timers.once(CURTAIN_CHECK_MS, () => this.whenFree(show), this);
    else this.#shield.whenFingerRests(show);
  }

  /** For `Window`. */
  raiseWindow(window: Window): void {
    this.#windows.add(window);
    this.addChild(window);
    this.#placeModalLayer();
  }

  /** Shows an object above everything, with its corner at a point of the stage, until the next press elsewhere. */
  showPopup(popup: UIObject, corner?: Point): void {
    this.hidePopup();
    if (popup.parent && popup.parent !== this) this.#popupOwners.set(popup, popup.parent);
    this.#popup = this.addChild(popup);
    popup.visible = true;
    popup.displayObject.blocking = true;
    if (corner) popup.setCorner(corner.x, corner.y);
    stage.on('press', this.#closePopupOnPress, this);
  }

  /** Closes the pop-up that shows; with an argument, only that one. */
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
