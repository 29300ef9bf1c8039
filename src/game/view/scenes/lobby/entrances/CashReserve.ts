import { TimeUtils } from '../../../../../com/index.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../../../control/game/QJCommonMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { LoadDef } from '../../../../def/LoadDef.ts';
import { atHour } from '../../../../utils/atHour.ts';
import { Effect } from '../../../component/Effect.ts';
import { onTap } from '../../../component/taps.ts';
import type { fui_BtnReserve } from '../../../fui/game.ts';
import WinCashReserve from '../../../windows/cashOut/WinCashReserve.ts';
import type { LobbyPart } from '../LobbyPart.ts';

const FINGER_FROM_LEVEL = 5;

/**
 * An egg-shaped button. On their first day, players can reserve money there and withdraw it on the second day. The lobby hides
 * this button at present, so `tick` does nothing.
 */
export class CashReserve implements LobbyPart {
  private readonly _egg: Effect;

  constructor(private readonly _view: fui_BtnReserve) {
    this._egg = new Effect(_view.effectContainer, LoadDef.SK_jindan, { placeholder: _view.png_icon });
    onTap(_view, () => ViewMgr.Inst.showWindow(WinCashReserve));
  }

  tick(): void {
    const { CreateTime, data, level } = GameMgr.Inst;
    if (!this._view.visible || !CreateTime) return;
    const day = GameMgr.Inst.getDayByCreatTime();
    const isReserved = data.cashReserveState === 1;
    const mayReserve = day === 1 && !isReserved;
    const mayWithdraw = day === 2 && isReserved && !data.cashlist?.length;
    const untilMidnight = atHour(CreateTime, 24) - QJCommonMgr.Inst.nowTime;
    if (day === 1 || mayWithdraw) this._egg.loop();
    this._view.g_time.visible = !mayReserve;
    this._view.finger.visible = (mayReserve || mayWithdraw) && level >= FINGER_FROM_LEVEL;
    if (mayWithdraw) this._view.t_time.text = '可提现';
    else if (day === 1) this._view.t_time.text = `${TimeUtils.getHHMMSS(untilMidnight)}后提现`;
  }
}
