/*
 * Wraps tap actions so that the click sound comes before the action.
 */
import type { UIObject } from '../../../ui/index.ts';
import { QJCommonMgr } from '../../control/game/QJCommonMgr.ts';

export const withClickSound = (action: () => void) => (): void => {
  // Goes first, so an action that throws can't skip it.
  QJCommonMgr.Inst.playButton();
  action();
};

export function onTap(button: UIObject, action: () => void): void {
  button.onClick(withClickSound(action));
}
