import { EventDef } from '../../../def/EventDef.ts';
import { fui_winTipAbandonRedBag } from '../../fui/game.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';

interface Abandoning {
  /** Called if the player gives up the packet. Usually closes the window with the packet. */
  callBack: () => void;
}

/** Asks for confirmation when the player wants to leave without a red packet. */
export default class WinTipAbandonRedBag extends WindowBase<Abandoning> {
  declare contentPane: fui_winTipAbandonRedBag;
  private _callBack?: () => void;

  override onConstructor(): void {
    this.contentPane = fui_winTipAbandonRedBag.createInstance();
    // Close this window when the player has got the packet for a video, because there is nothing left to give up.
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
