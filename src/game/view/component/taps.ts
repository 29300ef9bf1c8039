import type { UIObject } from '../../../ui/index.ts';
import { QJCommonMgr } from '../../control/game/QJCommonMgr.ts';

export const withClickSound = (action: () => void) => (): void => {
  QJCommonMgr.Inst.playButton();
  action();
};

/** Runs `action` at each tap on the button, after the button sound. */
export function onTap(button: UIObject, action: () => void): void {
  button.onClick(withClickSound(action));
}
