import { platform } from '../../../../../com/index.ts';
import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { QJCommonMgr } from '../../../../control/game/QJCommonMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import type { fui_lobbyscene, fui_MessageComp } from '../../../fui/game.ts';
import WinHasGetRedBag from '../../../windows/reward/WinHasGetRedBag.ts';
import { CashHint } from '../../../windows/shared/CashHint.ts';
import type { LobbyPart } from '../LobbyPart.ts';
import { flyPacketsTo } from './flyPacketsTo.ts';

export class Balance implements LobbyPart {
  private readonly _view: fui_MessageComp;
  private readonly _hint: CashHint;

  constructor(private readonly _lobby: fui_lobbyscene) {
    this._view = _lobby.btn_messageComp;
    this._hint = new CashHint(this._view.effectContainer, { rate: 1.2 });
    addPermanentListener([EventDef.GAME_REDBAGCHANGE], this._onChange, this);
    addPermanentListener([EventDef.FLY_REDBAG_INLOBBY], this._flyPackets, this);
  }

  refresh(): void {
    this._view.visible = !platform.noMoney;
    this._view.t_RedbagNumDesc.text = `${GameDataMgr.Inst.RedBag}元`;
    this._hint.updateSoon();
  }

  /** `WinHasGetRedBag` sends flying packets when it closes. Until they arrive, keep the old number. */
  private _onChange(): void {
    if (!ViewMgr.Inst.isWindowShow(WinHasGetRedBag)) this.refresh();
  }

  private _flyPackets(): void {
    // The packets wait until an ad is over. But while the ad only loads, the player sees the lobby, so show the new number now.
    if (QJCommonMgr.Inst.adScreen.isOccupied) this.refresh();
    flyPacketsTo(this._lobby, this._view, () => this._arrive());
  }

  private _arrive(): void {
    this.refresh();
    this._view.swell.play();
  }
}
