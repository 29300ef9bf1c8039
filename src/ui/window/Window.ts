import { timers, tweens } from '../../engine/index.ts';
import { Component } from '../object/Component.ts';
import { uiRoot } from './uiRoot.ts';

/** A content pane that is shown on top of the root. The window has the size of its pane. */
export class Window extends Component {
  /** Set before the first `show`. A plain field, so that a subclass can declare its own type for it. */
  declare contentPane: Component;
  /** Dims and blocks all that lies beneath. */
  modal = false;
  #isInitialised = false;
  #isClosing = false;

  /** Stays true until a hide animation has ended. */
  get isShowing(): boolean {
    return this.parent !== null;
  }

  /** Runs `init` (the first time) and `doShowAnimation` before it returns. A showing window is only raised. */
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

  /** Removes the window without an animation, or at the end of one. */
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

  /** An override calls `onShown`, or this base. */
  protected doShowAnimation(): void {
    this.onShown();
  }

  protected onShown(): void {}

  /** An override tweens the window or its pane and then calls `hideImmediately`. A `show` cuts that short. */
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
