import { EventDef } from '../../../def/EventDef.ts';
import { fui_winTipAbandonRedBag } from '../../fui/game.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';

interface Abandoning {
  /** What giving up does: as a rule it closes the offer below. */
  callBack: () => void;
}

/** Asks whether the player really wants to leave a red packet behind. */
export default class WinTipAbandonRedBag extends WindowBase<Abandoning> {
  declare contentPane: fui_winTipAbandonRedBag;
  private _callBack?: () => void;

  override onConstructor(): void {
    this.contentPane = fui_winTipAbandonRedBag.createInstance();
    // A late video has paid the packet, and there is nothing left to ask.
    this.use(new WhileOpen(this)).on(EventDef.UI_VIDEO_SUCCESS, this.hide);
  }

  override onAllEvent(): void {
    this.contentPane.btn_goonGet.onClick(this.hide, this);
    this.contentPane.btn_giveup.onClick(this._giveUp, this);
  }

  override show(abandoning?: Abandoning): void {
    super.show();
    this._callBack = abandoning?.callBack;
  }

  private _giveUp(): void {
    this._callBack?.();
    this.hide();
  }
}
