import { qj_common } from '../../../com/index.ts';
import { type Node, type Point, pools, stage, timers, tweens } from '../../../engine/index.ts';
import type { Component, TextField } from '../../../ui/index.ts';
import { EventMgr } from '../../control/event/EventMgr.ts';
import { ViewMgr } from '../../control/ViewMgr.ts';
import { EventDef } from '../../def/EventDef.ts';
import { GameDef } from '../../def/GameDef.ts';
import { LoadDef } from '../../def/LoadDef.ts';
import { fui_Tips, fui_Tips2, fui_Tips3 } from '../fui/game.ts';

/** Distance above the middle of the stage, in px. Puts a toast into the free space above the avatar's head. */
const ABOVE_CENTRE = 280;
/** Where a toast in front of a dialog starts: its distance from the top, as a share of the stage's height. */
const OVER_DIALOG_Y_SHARE = 0.13;
const PAUSE_MS = 1200;
const FONT_SIZE = 30;
/** Long text shrinks down to this size before it wraps. */
const MIN_FONT_SIZE = 26;
/** The background is wider and higher than the text by this many px. */
const TOTAL_PADDING = 40;
const MIN_WIDTH = 200;

/** A message that floats up above everything and doesn't block taps. Toasts are pooled. */
abstract class Toast<View extends Component & { txtNotice: TextField }> {
  constructor(
    private readonly _pool: string,
    readonly view: View,
  ) {
    view.touchable = false;
    view.sortingOrder = GameDef.NOTICE_UI_LAYER_INDEX;
  }

  protected place(text: string, fontSize: number, layer: Node = stage): void {
    const { view } = this;
    view.txtNotice.fontSize = fontSize;
    view.txtNotice.text = text;
    view.setXY((stage.width - view.width) / 2, (stage.height - view.height) / 2 - ABOVE_CENTRE);
    view.alpha = 0;
    view.visible = true;
    layer.addChild(view.displayObject);
  }

  protected floatUp(wait: number): void {
    const { view } = this;
    const { y } = view;
    tweens.to(view, { y: y - 60, alpha: 1 }, 200);
    tweens.to(view, { y: y - 120 }, 600, { delay: 200 + wait });
    tweens.to(view, { y: y - 180, alpha: 0 }, 300, { delay: 800 + wait, done: () => this.hideAndRecycle() });
  }

  protected hideAndRecycle(): void {
    this.view.visible = false;
    pools.give(this._pool, this);
  }
}

function fitBackground(
  { imgNotice, txtNotice, width, height }: fui_Tips | fui_Tips3,
  backWidth: number,
): void {
  imgNotice.setSize(backWidth, txtNotice.textHeight + TOTAL_PADDING);
  imgNotice.setCorner((width - imgNotice.width) / 2, (height - imgNotice.height) / 2);
}

/** The usual toast. Its background is as wide as the text, which wraps at the edge of the screen. */
export class Notice extends Toast<fui_Tips> {
  static show(text: string, wait = PAUSE_MS, fontSize = FONT_SIZE): void {
    // Replies to start-up requests can arrive before the toast's UI package is loaded. Then use the host's toast.
    const isReady = ViewMgr.Inst.pkgBinded(LoadDef.PkgName_Game);
    if (isReady) pools.take('Notice', Notice).setData(text, wait, fontSize);
    else qj_common.platform.showToast(text);
  }

  /** Shows a toast near the top edge, where it doesn't cover the dialog that opens with it. */
  static showNearTop(text: string): void {
    pools.take('Notice', Notice).setData(text, PAUSE_MS, FONT_SIZE, stage.height * OVER_DIALOG_Y_SHARE);
  }

  constructor() {
    super('Notice', fui_Tips.createInstance());
  }

  private setData(text: string, wait: number, fontSize: number, middleY?: number): void {
    const oneLineFontSize = Math.floor(this.view.txtNotice.width / text.length);
    this.place(text, oneLineFontSize < MIN_FONT_SIZE ? fontSize : Math.min(fontSize, oneLineFontSize));
    if (middleY !== undefined) this.view.y = middleY - this.view.height / 2;
    fitBackground(this.view, Math.max(MIN_WIDTH, this.view.txtNotice.textWidth + TOTAL_PADDING));
    this.floatUp(wait);
  }
}

/** Shows how many coins the player has gained, then lets a coin fly to the lobby's counter. Windows cover this toast. */
export class NoticeType2 extends Toast<fui_Tips2> {
  static show(text: string, point?: Point | null, wait = 1000, fontSize = FONT_SIZE): void {
    pools.take('NoticeType2', NoticeType2).setData(text, point, wait, fontSize);
  }

  constructor() {
    super('NoticeType2', fui_Tips2.createInstance());
    this.view.sortingOrder = 0;
  }

  private setData(text: string, point: Point | null | undefined, wait: number, fontSize: number): void {
    const { view } = this;
    const { png_Money: coin, txtNotice: words } = view;
    this.place(text, fontSize, ViewMgr.Inst.currentScene?.view.displayObject);
    const reach = (coin.width + words.textWidth) / 2;
    coin.visible = true;
    coin.x = view.width / 2 - reach;
    words.x = coin.x + coin.width;
    // Don't let large amounts leave the screen at the left edge.
    if (point) view.setXY(Math.max(point.x, reach) - view.width / 2, point.y - view.height);
    tweens.to(view, { y: view.y - 30, alpha: 1 }, 300);
    timers.once(300 + wait, this.onDisappear, this);
  }

  private onDisappear(): void {
    const coin = this.view.png_Money;
    tweens.to(this.view, { alpha: 0 }, 600, { done: () => this.hideAndRecycle() });
    const start = coin.localToStage(coin.width / 2 - 15, coin.height / 2);
    EventMgr.Inst.SendEvent(EventDef.FLY_MONEY_INLOBBY, [GameDef.dollar, start, 5, 30]);
    coin.visible = false;
  }
}

/** A toast for longer messages, which can contain markup. Its background has a fixed width. */
export class NoticeType3 extends Toast<fui_Tips3> {
  static show(text: string, wait = 1500, fontSize = FONT_SIZE): void {
    pools.take('NoticeType3', NoticeType3).setData(text, wait, fontSize);
  }

  constructor() {
    super('NoticeType3', fui_Tips3.createInstance());
  }

  private setData(text: string, wait: number, fontSize: number): void {
    this.place(text, fontSize);
    fitBackground(this.view, this.view.imgNotice.width);
    this.floatUp(wait);
  }
}
