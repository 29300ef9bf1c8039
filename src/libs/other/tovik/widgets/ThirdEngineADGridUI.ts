import type { ThirdColor, ThirdNode } from '../foreign/ThirdEngine.ts';
import type { BoxItem } from '../types.ts';
import { FILL_PARENT, ThirdEnginePanel } from './ThirdEnginePanel.ts';

const MAX_ITEMS = 6;
const FULL_SIZE = { width: 600, height: 500 };
/** Width of the panel if it has a single row, by the number of apps. */
const WIDTHS_OF_ONE_ROW: Record<number, number | undefined> = { 1: 220, 2: 410, 3: 600 };

class Grid extends ThirdEnginePanel {
  create(items: BoxItem[], bgColor: ThirdColor, frameColor?: ThirdColor): ThirdNode {
    const shown = items.slice(0, MAX_ITEMS);
    const root = this.build(shown, bgColor, frameColor);
    root.on('size-changed', () => this.itemAdapt(shown.length));
    this.itemAdapt(shown.length);
    return root;
  }

  itemAdapt(count: number): void {
    const width = WIDTHS_OF_ONE_ROW[count];
    Object.assign(this.root!, width ? { width, height: 260 } : FULL_SIZE);
    this.realign();
    this.arrangeIcons();
  }
}

/** A panel with up to six promoted apps, three in a row. */
export const ThirdEngineADGridUI = new Grid({
  size: FULL_SIZE,
  scrollSides: FILL_PARENT,
  scrolls: false,
  contentSides: FILL_PARENT,
  layout: {
    type: 'grid',
    growsNode: true,
    padding: { left: 20, right: 20, top: 15, bottom: 15 },
    spacing: 10,
  },
  item: { side: 180, titleHeight: 50, fontSize: 28 },
});
