/*
 * Shows app icons in a clipped area on a translucent background and keeps them animated. A
 * subclass calls `fill`, which removes the old icons, starts loading the new ones and has
 * `_update` run on each frame. Icons can finish loading in any order; `createMovieItem` then adds
 * each one and asks the subclass to `place` it.
 */
import { Clip, Node, type Rect, Shape, timers } from '../../../../engine/index.ts';
import { Ad } from '../Ad.ts';
import type { EngineAtlasAnim } from '../gif/EngineAtlasAnim.ts';
import type { BoxItem } from '../types.ts';
import { loadIcon } from './loadIcon.ts';

const BACKGROUND_ALPHA = 0.6;

/** Base class for panels that show icons of promoted apps on a dark background. Each `Create` replaces the icons. */
export abstract class EnginePanel {
  readonly View = new Node();
  protected readonly viewport = new Clip();
  protected readonly iconPanel = this.viewport.content;
  private readonly _background = new Shape();
  private _movieList: EngineAtlasAnim[] = [];

  constructor(width: number, height: number, viewport: Rect) {
    this.View.setSize(width, height);
    this.View.addChild(this._background, this.viewport);
    this._background.alpha = BACKGROUND_ALPHA;
    this.viewport.position.set(viewport.x, viewport.y);
    for (const node of [this.viewport, this.iconPanel]) node.setSize(viewport.width, viewport.height);
  }

  /** Sets the icon's position and size for its place in the panel. */
  protected abstract place(icon: Node, index: number): void;

  /**
   * Runs on each frame before the icons are updated. `EngineADListUI` overrides it to scroll.
   */
  protected updateIconPanel(_elapsed: number): void {}

  protected fill(items: BoxItem[], bgColor: string, lineColor: string): Node {
    const { width, height } = this.View;
    this.removeMovieList();
    this._background.clear().drawRect(0, 0, width, height, { fill: bgColor, border: lineColor || undefined });
    for (const [index, item] of items.entries()) void this.createMovieItem(item, index);
    timers.frameLoop(1, this._update, this);
    return this.View;
  }

  private removeMovieList(): void {
    for (const movie of this._movieList) movie.Destroy();
    // This must be a new array. Loads that are still under way compare it with the one they
    // started with.
    this._movieList = [];
  }

  private async createMovieItem(item: BoxItem, index: number): Promise<void> {
    const { _movieList: movieList } = this;
    const movie = await loadIcon(item);
    if (!movie) return;
    // Another `fill` ran during the load, so this icon is outdated. Nothing else holds it yet, so
    // it has to be destroyed here.
    if (movieList !== this._movieList) return movie.Destroy();
    const icon = this.iconPanel.addChild(movie.View);
    this.place(icon, index);
    // The icon is centred on `x`, so half its width reaches its right edge. The fifth icon of
    // `EngineADListUI` gives 602.5 + 125 / 2 = 665.
    this.iconPanel.width = icon.x + (icon.width * icon.scaleX) / 2;
    icon.on('tap', () => Ad.click(item));
    movieList.push(movie);
  }

  private _update(elapsed: number): void {
    this.updateIconPanel(elapsed);
    for (const movie of this._movieList) movie.Update();
  }
}
