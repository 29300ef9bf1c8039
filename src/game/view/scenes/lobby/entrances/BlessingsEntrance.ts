import { qj_common } from '../../../../../com/index.ts';
import { ConfigMgr } from '../../../../control/ConfigMgr.ts';
import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
import { ActiveMgr } from '../../../../control/game/ActiveMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { isBound, logInAndBind } from '../../../../control/game/payout/binding.ts';
import { markEnteredIfUnlocked } from '../../../../control/game/shared/levelGate.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EnumFunctionOpenID } from '../../../../def/EnumFunctionOpenID.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { onTap } from '../../../component/taps.ts';
import type { fui_BtnFiveCar } from '../../../fui/game.ts';
import WinFiveBlessCar from '../../../windows/blessings/WinFiveBlessCar.ts';
import WinBindWx from '../../../windows/payout/WinBindWx.ts';
import type { LobbyPart } from '../LobbyPart.ts';

/** The entrance to the five blessings, visible during the event. Players must bind a messenger account to enter. */
export class BlessingsEntrance implements LobbyPart {
  constructor(private readonly _view: fui_BtnFiveCar) {
    onTap(_view, enter);
    addPermanentListener([EventDef.Game_OpenFiveBlessCar], enter, this);
    addPermanentListener([EventDef.UI_ACTIVE_CHANGE], this._showPhaseText, this);
  }

  refresh(): void {
    const { activeStatus, canGetFIveCar } = GameMgr.Inst.data;
    const hasPrize = Boolean(ConfigMgr.Inst.GetCurActiveConfig()?.cash);
    this._view.visible = hasPrize && ActiveMgr.Inst.isShowActive() && Boolean(activeStatus);
    this._view.c1.selectedPage = this._view.visible ? 'on' : 'off';
    this._showPhaseText(canGetFIveCar);
  }

  tick(): void {
    this.refresh();
  }

  private _showPhaseText(isCollecting: boolean): void {
    const { startDataTime, endDataTime } = GameMgr.Inst.data;
    const phase = isCollecting ? '活动开启中' : '活动结算中';
    this._view.t_Desc.text = endDataTime > startDataTime ? phase : '活动已结束';
  }
}

function enter(): void {
  if (!markEnteredIfUnlocked(EnumFunctionOpenID.fiveBless)) return;
  const open = () => ViewMgr.Inst.showWindow(WinFiveBlessCar);
  if (isBound() || qj_common.platform.userInfo?.openid) open();
  else ViewMgr.Inst.showWindow(WinBindWx, () => logInAndBind({ onLogin: open }));
}
