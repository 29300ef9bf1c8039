import { Node, timers } from '../../../../engine/index.ts';
import { Ad } from '../Ad.ts';
import type { EngineAtlasAnim } from '../gif/EngineAtlasAnim.ts';
import type { BoxItem } from '../types.ts';
import { loadIcon } from './loadIcon.ts';

type ClickCallback = (opened: boolean, isFirst: boolean) => void;

/** One promoted app in a square box. `size` and `clickCallback` of the latest `Create` apply to all boxes. */
export class EngineADSingleUI {
  private static _size = 0;
  private static _clickCallback?: ClickCallback;
  private static readonly _movies = new Map<Node, EngineAtlasAnim>();

  /**
   * Creates a box that shows one promoted app. Add the box to a parent at once. Otherwise its icon is destroyed in the next
   * frame.
   */
  static Create(item: BoxItem, size = 100, showName = true, clickCallback?: ClickCallback): Node {
    EngineADSingleUI._size = size;
    EngineADSingleUI._clickCallback = clickCallback;
    timers.frameLoop(1, EngineADSingleUI.update, EngineADSingleUI);
    const box = new Node();
    box.setSize(size, size);
    void EngineADSingleUI.createMovieItem(box, item, showName);
    return box;
  }

  private static async createMovieItem(box: Node, item: BoxItem, showName: boolean): Promise<void> {
    const movie = await loadIcon(item, showName);
    if (!movie) return;
    const icon = box.addChild(movie.View);
    icon.scale.set(EngineADSingleUI._size / icon.width);
    icon.on('tap', () => Ad.clickSync(item, 0, EngineADSingleUI._clickCallback));
    EngineADSingleUI._movies.set(box, movie);
  }

  private static update(): void {
    for (const [box, movie] of EngineADSingleUI._movies) {
      if (box.parent) movie.Update();
      else {
        movie.Destroy();
        EngineADSingleUI._movies.delete(box);
      }
    }
  }
}
