/*
 * Arranges promoted apps in rows on a panel that is created on first use and then shared. `Create`
 * passes the items to the inherited `fill`, which calls `place` for each icon once it has loaded.
 */
import type { Node } from '../../../../engine/index.ts';
import type { BoxItem } from '../types.ts';
import { EnginePanel } from './EnginePanel.ts';

const [COLUMNS, ROWS] = [3, 2];

/** A panel of promoted apps, with three apps in a row. All callers share one panel. */
export class EngineADGridUI extends EnginePanel {
  private static _instance?: EngineADGridUI;

  private constructor() {
    super(600, 500, { x: 30, y: 50, width: 540, height: 400 });
  }

  static Create(items: BoxItem[], bgColor = '#000000', lineColor = ''): Node {
    EngineADGridUI._instance ??= new EngineADGridUI();
    return EngineADGridUI._instance.fill(items, bgColor, lineColor);
  }

  protected place(icon: Node, index: number): void {
    // The largest square that fits both ways: min(540 / 3, 400 / 2) = 180 px.
    const cell = Math.min(this.viewport.width / COLUMNS, this.viewport.height / ROWS);
    const scale = cell / icon.height;
    const [width, gap] = [icon.width * scale, cell - icon.width];
    icon.scale.set(scale);
    icon.pivot.set(icon.width / 2, cell / 2);
    icon.position.set(
      width / 2 + (width + gap) * (index % COLUMNS),
      cell / 2 + (cell + gap) * Math.floor(index / COLUMNS),
    );
  }
}
