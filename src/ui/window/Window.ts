import { timers, tweens } from '../../engine/index.ts';
import { Component } from '../object/Component.ts';
import { uiRoot } from './uiRoot.ts';

/** A window that lies in front of the scene. It shows its `contentPane`, and has the same size. */
export class Window extends Component {
  /** Set this before the first `show`. Subclasses can declare a more exact type. */
  declare contentPane: Component;
  /** If true, everything behind the window is dimmed and receives no taps. */
  modal = false;
  #isInitialised = false;
  #isClosing = false;

  /** True while the window is open, and also during its closing animation. */
  get isShowing(): boolean {
    return this.parent !== null;
  }

  /**
   * Opens the window. Calls `init` the first time, then `doShowAnimation`. If the window is open already, only brings it to the
   * front.
   */
  show(): void {
    if (this.#isClosing) this.#endHideAnimation();
    const wasShowing = this.isShowing;
    this.#addPane();
    uiRoot.raiseWindow(this);
    if (wasShowing) return;
    if (!this.#isInitialised) {
      this.#isInitialised = true;
      this.init();
      this.#addPane();
    }
    this.doShowAnimation();
  }

  hide(): void {
    if (!this.isShowing || this.#isClosing) return;
    this.#isClosing = true;
    this.doHideAnimation();
  }

  /** Closes the window at once. `doHideAnimation` calls this at its end. */
  hideImmediately(): void {
    this.#isClosing = false;
    if (!this.isShowing) return;
    this.removeFromParent();
    this.onHide();
  }

  init(): void {
    this.onInit();
  }

  protected onInit(): void {}

  /** Override this to animate the opening window, and call `onShown` at the end. */
  protected doShowAnimation(): void {
    this.onShown();
  }

  protected onShown(): void {}

  /** Override this to animate the closing window or its pane, and call `hideImmediately` at the end. */
  protected doHideAnimation(): void {
    this.hideImmediately();
  }

  protected onHide(): void {}

  protected override onResize(): void {
    this.contentPane?.setSize(this.width, this.height);
  }

  #endHideAnimation(): void {
    tweens.clearAll(this);
    tweens.clearAll(this.contentPane);
    timers.clear(this.hideImmediately, this);
    this.hideImmediately();
  }

  #addPane(): void {
    const pane = this.contentPane;
    if (!pane || pane.parent === this) return;
    this.addChildAt(pane, 0);
    pane.on('layout', this.#fitToPane, this);
    this.#fitToPane();
  }

  #fitToPane(): void {
    this.setSize(this.contentPane.width, this.contentPane.height);
  }
}
