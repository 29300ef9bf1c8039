import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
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
import { flyPacketsTo } from './flyPacketsTo.ts';

const GROWTH_MS = 500;

/** Shows how far videos have filled the main packet, a red packet with cash. When it is full, a ring of light appears. */
export class CashProgress implements LobbyPart {
  private readonly _view: fui_ProgressComp;
  private readonly _ring: Effect;

  constructor(
    private readonly _lobby: fui_lobbyscene,
    private readonly _guide: Guide,
  ) {
    this._view = _lobby.btn_cashcomp;
    const options = { scaleX: 1.5, scaleY: 2 };
    this._ring = new Effect(this._view.effectGuangquanContainer, LoadDef.Sk_guangquan3, options);
    const rings = new Effect(this._view.effectContainer, LoadDef.Sk_dianjijiaqiang, { rate: 1.2 });
    rings.repeatWithPauses(GameDef.ClickSke_Interval_Time_ByGuide_ms);
    onTap(this._view, () => this.open());
    addPermanentListener([EventDef.UI_MAINRED_UPDATE], this.refresh, this);
    addPermanentListener([EventDef.Game_toUpdateMainWorthyMessage], this._flyPackets, this);
  }

  refresh(): void {
    const percent = MainRedMgr.Inst.getMainRedProgress;
    this._view.progress_redbag.tweenValue(percent, GROWTH_MS);
    if (percent >= 100) this._ring.loop('move');
    else this._ring.hide();
  }

  open(): void {
    ViewMgr.Inst.showWindow(WinCashProgress, () => this._guide.pointAtLevelUp());
  }

  private _flyPackets(): void {
    flyPacketsTo(this._lobby, this._view);
  }
}
