/*
 * Builds the strip from engine objects, loads the icons in the background and runs an endless
 * cycle: wait, scroll the next icon into view, let it pulse, wait again. The strip is returned
 * before the icons have loaded, so each icon joins the scrolled container when its texture
 * arrives. The timer and the pulse never overlap, because the timer restarts only when the pulse
 * is done.
 */
import { Ad } from '../Ad.ts';
import {
  type SecondObject,
  type SecondScrollView,
  type SecondTexture,
  type SecondTimer,
  secondEngine,
} from '../foreign/SecondEngine.ts';
import type { BoxItem } from '../types.ts';

const WHITE = 0xffffff;
const PAUSE_MS = 5000;
const SCROLL_MS = 200;
const PULSE_STEPS = [
  { scale: 1.2, ms: 700 },
  { scale: 1, ms: 700 },
];

/**
 * Shows a strip of promoted apps, and highlights one icon after the other. For games that are built on another engine
 * (`SecondEngine`) instead of ours.
 */
export class SecondEngineSuggestBar {
  width = 0;
  height = 0;
  /** The icons by the index of their apps. Undefined until the icon has loaded. */
  readonly scrollItemList: (SecondObject | undefined)[] = [];
  showIndex = 0;

  private readonly _engine = secondEngine();
  private readonly _icons = this._engine.createContainer();
  private readonly _scrollView: SecondScrollView = this._engine.createScrollView(this._icons);
  private readonly _timer: SecondTimer = this._engine.createTimer(() => this._highlightNext());

  showSuggestBottom(
    items: BoxItem[],
    width = 600,
    height = 120,
    bgColor = WHITE,
    lineColor = WHITE,
  ): SecondObject {
    const { _engine: engine } = this;
    this.width = width;
    this.height = height;
    const ground = engine.createRoundRect(width, height, {
      radius: 20,
      fill: bgColor,
      fillAlpha: 0.3,
      line: { width: 2, color: lineColor },
    });
    const caption = engine.createText('猜你喜欢', { width: 30, size: 20, color: WHITE, lineSpacing: 5 });
    Object.assign(caption, { x: 15, y: (height - caption.height) / 2 });
    // A width of 600 gives a view of 530 px that starts at 50, right of the caption, and leaves 20
    // px free at the right.
    Object.assign(this._scrollView, { x: 50, width: width - 70, height });

    const strip = engine.createContainer();
    for (const part of [ground, caption, this._scrollView]) strip.addChild(part);
    this.addIcon(items);
    this.setTimeIcon();
    return strip;
  }

  /**
   * Needs `height` and the view's size, so `showSuggestBottom` sets them first. With ten apps and
   * the default size, an icon is 100 px wide, five fit into 530 px, and the gap is (530 - 500) / 4
   * = 7.5 px. The centres then lie at 50, 157.5, 265 and so on.
   */
  addIcon(items: BoxItem[]): void {
    const { width, height } = this._scrollView;
    const side = this.height - 20;
    const perView = Math.min(Math.floor(width / side), items.length);
    const gap = perView > 1 ? (width - perView * side) / (perView - 1) : 0;
    items.forEach((item, index) => {
      const place = (texture: SecondTexture) => {
        const cell = Object.assign(this._cellOf(texture, side), {
          x: index * (side + gap) + side / 2,
          y: height / 2,
        });
        cell.on('tap', () => Ad.click(item));
        this._icons.addChild(cell);
        // Stores by the app's index, not by loading order, so late icons leave holes until they
        // arrive.
        this.scrollItemList[index] = cell;
      };
      // An icon that fails to load keeps its empty place and is skipped by the highlighting.
      this.imageLoader(item.icon ?? '').then(place, () => {});
    });
  }

  setTimeIcon(): void {
    this._timer.stop();
    this._timer.start(PAUSE_MS);
  }

  imageLoader(url: string): Promise<SecondTexture> {
    return this._engine.loadTexture(url);
  }

  private _cellOf(texture: SecondTexture, side: number): SecondObject {
    const { _engine: engine } = this;
    const size = { width: side, height: side };
    const mask = engine.createRoundRect(side, side, { radius: 25, fill: WHITE });
    // The anchor in the centre makes the cell grow evenly to all sides when it pulses.
    const cell = Object.assign(engine.createContainer(), { ...size, anchorX: side / 2, anchorY: side / 2 });
    cell.addChild(Object.assign(engine.createBitmap(), { ...size, texture, mask }));
    cell.addChild(mask);
    return cell;
  }

  private _highlightNext(): void {
    const cell = this.scrollItemList[this.showIndex];
    const goOn = () => {
      this.setTimeIcon();
      this.showIndex = this.showIndex + 1 < this.scrollItemList.length ? this.showIndex + 1 : 0;
    };
    // Without an icon at this index, waits for another pause and moves on, so the cycle also
    // survives a strip with no icons yet.
    if (!cell) {
      goOn();
      return;
    }
    this._bringIntoView(cell);
    // Keeps the enlarged icon from being covered by its neighbours.
    this._icons.setChildIndex(cell, -1);
    this._engine.tweenScale(cell, PULSE_STEPS, () => {
      this._icons.setChildIndex(cell, 1);
      goOn();
    });
  }

  private _bringIntoView({ x, width: side }: SecondObject): void {
    const view = this._scrollView;
    // The furthest useful scroll position, with the last loaded icon at the right edge. The last
    // entry can't be a hole, because the list only grows when an icon is stored. With twelve icons
    // loaded it is 1232.5 + 50 - 530 = 752.5.
    const end = this.scrollItemList.at(-1)!.x + side / 2 - view.width;
    if (x > view.scrollLeft + view.width) view.scrollTo(Math.min(x - side / 2, end), SCROLL_MS);
    else if (x < view.scrollLeft) view.scrollTo(x - side / 2, SCROLL_MS);
  }
}
