import { Node, Shape, stage, Text } from '../../src/engine/index.ts';
import type { View } from './Exhibit.ts';

const GAP = 20;
const CAPTION_HEIGHT = 24;
/** A medium tone, on which both dark and light texts are readable. */
const SHEET_COLOR = '#8f9bbd';
/** As dark as the scene behind an open window. */
const WINDOW_BACKDROP_COLOR = '#15161f';

/** Arranges views in rows, on as many sheets as they need. A view that is as high as the stage gets a sheet of its own. */
export function layOut(views: View[]): Node[] {
  const sheets: Node[] = [];
  let open: Node | undefined;
  let [x, y, rowHeight] = [GAP, GAP, 0];

  for (const view of views) {
    const caption = new Text({ size: 15, color: '#ffffff', edgeColor: '#1c1546', edgeWidth: 2 });
    caption.text = view.caption;
    const { width, height } = view.node;
    if (height > stage.height - 2 * GAP - CAPTION_HEIGHT) {
      sheets.push(newSheet(WINDOW_BACKDROP_COLOR, view.node, caption));
      continue;
    }
    const taken = Math.max(width, caption.width);
    if (x > GAP && x + taken > stage.width - GAP) [x, y, rowHeight] = [GAP, y + rowHeight + GAP, 0];
    if (!open || y + CAPTION_HEIGHT + height > stage.height - GAP) {
      open = newSheet(SHEET_COLOR);
      sheets.push(open);
      [x, y, rowHeight] = [GAP, GAP, 0];
    }
    const place = open.addChild(new Node());
    place.position.set(Math.min(x, Math.max(0, stage.width - width) / 2 + x - GAP), y + CAPTION_HEIGHT);
    caption.y = -CAPTION_HEIGHT;
    place.addChild(view.node, caption);
    x += taken + GAP;
    rowHeight = Math.max(rowHeight, CAPTION_HEIGHT + height);
  }
  return sheets;
}

function newSheet(color: string, ...content: Node[]): Node {
  const ground = new Shape();
  ground.drawRect(0, 0, stage.width, stage.height, { fill: color });
  const sheet = new Node();
  sheet.addChild(ground, ...content);
  return sheet;
}
