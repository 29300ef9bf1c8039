import { tweens } from '../../../engine/index.ts';
import type { UIObject } from '../../../ui/index.ts';

/** Shows a page inside a window the way a window comes up. */
export function popIn(page: UIObject, done?: () => void): void {
  tweens.clearAll(page);
  page.visible = true;
  page.setScale(0.8);
  tweens.to(page, { scaleX: 1.1, scaleY: 1.1 }, 100);
  tweens.to(page, { scaleX: 1, scaleY: 1 }, 60, { delay: 100, done });
}
