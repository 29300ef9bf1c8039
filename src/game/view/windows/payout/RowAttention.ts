import { LoadDef } from '../../../def/LoadDef.ts';
import { Attention, type VideoButton } from '../shared/Attention.ts';
import type { WindowPart } from '../WindowBase.ts';

/** Highlights buttons in the rows of a list, such as those of withdrawals that are possible now. */
export class RowAttention implements WindowPart {
  private readonly _buttons = new Map<VideoButton, Attention>();

  /** Call this for each row in the list's `itemRenderer`, because the list reuses rows for other entries. */
  highlight(button: VideoButton, isOn: boolean): void {
    let attention = this._buttons.get(button);
    if (!attention) {
      attention = new Attention(button, { file: LoadDef.SK_saoguang });
      this._buttons.set(button, attention);
      attention.onShow();
    }
    attention.isOn = isOn;
  }

  onShow(): void {
    for (const attention of this._buttons.values()) attention.onShow();
  }

  onHide(): void {
    for (const attention of this._buttons.values()) attention.onHide();
  }
}
