import { tweens } from '../../../engine/index.ts';
import type { UIObject } from '../../../ui/index.ts';

/** The pop-up animation of windows, and of pages inside a window. */
export function pop(object: UIObject, done?: () => void): void {
  tweens.clearAll(object);
  object.setScale(0.8);
  tweens.to(object, { scaleX: 1.1, scaleY: 1.1 }, 100);
  tweens.to(object, { scaleX: 1, scaleY: 1 }, 60, { delay: 100, done });
}
