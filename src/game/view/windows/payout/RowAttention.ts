import { LoadDef } from '../../../def/LoadDef.ts';
import { Attention, type VideoButton } from '../shared/Attention.ts';
import type { WindowPart } from '../WindowBase.ts';

/** Lets the buttons of those rows breathe and shine that have money ready. Rows are used again for other entries. */
export class RowAttention implements WindowPart {
  private readonly _buttons = new Map<VideoButton, Attention>();

  /** For the list's renderer, which runs in an open window. */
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
