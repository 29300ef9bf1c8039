import {
  BUTTON_Y,
  button,
  component,
  cross,
  DIALOG_CORNER,
  detail,
  glory,
  group,
  nothing,
  prizeDialog,
  sum,
} from '../../kit.ts';
import { arriving } from '../reward/prize.ts';

export interface CashDialog {
  heading: string;
  /** The text of `t_number`, for windows in which the game doesn't write the amount. */
  amount?: string;
  /** The text below the amount (`extraTitle`). */
  line?: string;
  /** The text of `btn_GetCash`. */
  action?: string;
  /** Adds a close button (`btn_close`). */
  closable?: boolean;
}

/** A dialog that offers money. Its button starts the withdrawal. */
export function cashDialog({
  heading,
  amount,
  line = '现金红包，可立即提现到微信',
  action = '提现到微信',
  closable,
}: CashDialog) {
  return {
    move: 1 / 3,
    children: {
      bg_black: nothing(),
      ...prizeDialog(heading, glory('packet-open', { y: 390, size: 236 })),
      t_number: sum(amount ?? '0.00元', { y: 568, size: amount ? 72 : 96, width: 540, pivot: 'center' }),
      extraTitle: detail(line, { y: 642, size: 24, width: 552 }),
      btn_GetCash: button(action, 'gold', { width: 420, y: BUTTON_Y }),
      ...(closable && { btn_close: cross(DIALOG_CORNER) }),
      g_All: group(),
    },
    transitions: { reveal: arriving('t_number') },
  };
}

/** A dialog about money that the backend has already paid. The button only closes the dialog. */
export const receipt = (heading: string) =>
  cashDialog({ heading, line: '现金正转入微信零钱', action: '好的' });

export const winGetExtraRedBagSuccess = component('winGetExtraRedBagSuccess', receipt('恭喜获得'));
