import { qj_common } from '../../../../com/index.ts';
import { EventMgr } from '../../../control/event/EventMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { Draw } from '../../../control/game/payout/Draw.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import { CSLevelUpFailDrawNetVO } from '../../../model/netvo/cashOut.ts';
import type { Reply } from '../../../model/netvo/reply.ts';
import { Notice } from '../../component/Notice.ts';
import { fui_winGetLevelUpRedBag } from '../../fui/game.ts';
import { CashPacket } from '../payout/CashPacket.ts';
import WindowBase from '../WindowBase.ts';
import WinGetLevelUpRedBagSuccess from './WinGetLevelUpRedBagSuccess.ts';

interface FullPacket {
  /** In yuan. */
  value: number;
  /** Runs once, however the offer ends. */
  callback?: () => void;
}

/** The main red packet, full. Opening it sends its money to the wallet; it stays until the backend has answered. */
export default class WinGetLevelUpRedBag extends WindowBase<FullPacket> {
  declare contentPane: fui_winGetLevelUpRedBag;
  private readonly _draw = new Draw();
  private _yuan = 0;
  private _callback: FullPacket['callback'];

  override onConstructor(): void {
    this.contentPane = fui_winGetLevelUpRedBag.createInstance();
    const opening = { gated: true, opened: () => this._withdraw(), putOff: () => this._callBack() };
    this.use(new CashPacket(this, this.contentPane, opening));
  }

  override show(packet?: FullPacket): void {
    super.show();
    this._yuan = packet?.value ?? this._yuan;
    this._callback = packet?.callback ?? this._callback;
  }

  private _withdraw(): void {
    const failed = () => {
      this._callBack();
      Notice.show('提现失败');
      this.hide();
    };
    const paid = (reply: Reply) => this._onPaid(numberOf(reply.VideoCount) ?? 0);
    this._draw.send(CSLevelUpFailDrawNetVO.creat(), {
      paid,
      refused: failed,
      unreadable: failed,
      lost: failed,
    });
  }

  private _onPaid(videos: number): void {
    this._callBack();
    qj_common.tovik.reportEvent(ReportDef.EVENT_LevelUp_Cash, this._yuan, videos);
    GameDataMgr.Inst.AddLevelUpRedBagCashRecord(this._yuan);
    EventMgr.Inst.SendEvent(EventDef.UI_MAINRED_UPDATE);
    ViewMgr.Inst.showWindow(WinGetLevelUpRedBagSuccess, { value: this._yuan });
    this.hide();
  }

  private _callBack(): void {
    const callback = this._callback;
    this._callback = undefined;
    callback?.();
  }
}
