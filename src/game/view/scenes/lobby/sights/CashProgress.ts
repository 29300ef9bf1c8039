import { listen } from '../../../../control/event/listen.ts';
import { MainRedMgr } from '../../../../control/game/MainRedMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import { LoadDef } from '../../../../def/LoadDef.ts';
import { Effect } from '../../../component/Effect.ts';
import { onTap } from '../../../component/taps.ts';
import type { fui_lobbyscene, fui_ProgressComp } from '../../../fui/game.ts';
import WinCashProgress from '../../../windows/newcomer/WinCashProgress.ts';
import type { Guide } from '../guides/Guide.ts';
import type { LobbyPart } from '../LobbyPart.ts';
import { gatherPackets } from './gatherPackets.ts';

const GROWING_MS = 500;

/** How far videos have filled the main red packet. A ring of light shows when it is full. */
export class CashProgress implements LobbyPart {
  private readonly _view: fui_ProgressComp;
  private readonly _ring: Effect;

  constructor(
    private readonly _lobby: fui_lobbyscene,
    private readonly _guide: Guide,
  ) {
    this._view = _lobby.btn_cashcomp;
    const look = { scaleX: 1.5, scaleY: 2 };
    this._ring = new Effect(this._view.effectGuangquanContainer, LoadDef.Sk_guangquan3, look);
    const rings = new Effect(this._view.effectContainer, LoadDef.Sk_dianjijiaqiang, { rate: 1.2 });
    rings.repeat(GameDef.ClickSke_Interval_Time_ByGuide_ms);
    onTap(this._view, () => this.open());
    listen([EventDef.UI_MAINRED_UPDATE], this.refresh, this);
    listen([EventDef.Game_toUpdateMainWorthyMessage], this._gather, this);
  }

  refresh(): void {
    const percent = MainRedMgr.Inst.getMainRedProgress;
    this._view.progress_redbag.tweenValue(percent, GROWING_MS);
    if (percent >= 100) this._ring.loop('move');
    else this._ring.hide();
  }

  open(): void {
    ViewMgr.Inst.showWindow(WinCashProgress, () => this._guide.pointAtLevelUp());
  }

  private _gather(): void {
    if (this._view.shown) gatherPackets(this._lobby, this._view);
  }
}
