import type { UIObject } from '../../../ui/index.ts';
import { QJCommonMgr } from '../../control/game/QJCommonMgr.ts';

/** The action, after the button's sound. For `setClick`, and wherever else a handler is handed over. */
export const withClickSound = (action: () => void) => (): void => {
  QJCommonMgr.Inst.playButton();
  action();
};

/** A tap that is answered with the button's sound. */
export function onTap(button: UIObject, action: () => void): void {
  button.onClick(withClickSound(action));
}
