import { parseRecord, platform, qj_common } from '../../../../com/index.ts';
import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { RoleMgr } from '../../../control/game/RoleMgr.ts';
import { type Reward, removeOwed } from '../../../control/game/save/owed.ts';
import { Offer } from '../../../control/game/videos/Offer.ts';
import { NetMgr } from '../../../control/NetMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { PhoneAsker } from '../../../def/PhoneAsker.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { TOP_LEVEL } from '../../../def/topLevel.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import { CSSyncUserDataNetVO } from '../../../model/netvo/account.ts';
import { Effect } from '../../component/Effect.ts';
import { fui_winBuyFail } from '../../fui/game.ts';
import WinBindPhone from '../payout/WinBindPhone.ts';
import WindowBase from '../WindowBase.ts';
import WinGetRedBagByBuyFail from './WinGetRedBagByBuyFail.ts';

const REFUND_SHARE = 0.05;
const ASK_FOR_PHONE_FROM_FAILURE = 2;

interface Refund extends Reward {
  /** The number of failures, including this one. */
  failures: number;
}

/**
 * Opens when a player on the top level has tried to buy another level, which always fails. Refunds a part of the coins, and
 * the backend can add a red packet.
 */
export default class WinBuyFail extends WindowBase<Refund> {
  declare contentPane: fui_winBuyFail;
  override readonly announces = 'WinBuyFail';
  private readonly _offer = this.use(new Offer());
  private _refund?: Refund;
  private _coins = 0;
  /** The amount of the red packet that the backend adds to the refund, in yuan, or 0. */
  private _consolationYuan = 0;

  override onConstructor(): void {
    this.contentPane = fui_winBuyFail.createInstance();
    new Effect(this.contentPane.effectContainer, LoadDef.SK_xiayu, { dy: 80 }).loop();
  }

  override onAllEvent(): void {
    this.contentPane.btn_accept.onClick(() => this._offer.takeWithoutVideo(() => this._takeRefund()));
    this.contentPane.n76.onClick(this._dropRefundAndHide, this);
  }

  override show(refund?: Refund): void {
    super.show();
    this._refund = refund;
    const { data } = GameMgr.Inst;
    this._consolationYuan = 0;
    this._coins = REFUND_SHARE * (ConfigMgr.Inst.GetLevelConfigByLevel(data.level + 1)?.gold_lv ?? 0);
    this.contentPane.t_count.text = Math.floor(this._coins);
    GameDataMgr.Inst.setLevelUp50FailCount(refund?.failures ?? data.levelUp50FailCount + 1);
    qj_common.tovik.reportEvent(ReportDef.EVENT_LevelUp50_Fail, data.levelUp50FailCount);
    RoleMgr.Inst.setPlayer(data.level, this.contentPane.roleComp.roleContainer.displayObject);
    if (platform.noMoney) return;
    const request = CSSyncUserDataNetVO.creat(TOP_LEVEL + 1, data.currency.RedBag);
    NetMgr.Inst.sendMsg(request, this, this._readConsolation, () => this._readConsolation(''));
  }

  private _readConsolation(text: string): void {
    const { LevelFailReward } = GameMgr.Inst.cashServerMessage;
    this._consolationYuan = numberOf(parseRecord(text)?.LevelFailReward) ?? LevelFailReward;
    if (this.isHide) this._showConsolationPacket();
  }

  private _takeRefund(): void {
    GameDataMgr.Inst.AddCoin(this._coins);
    this._dropRefundAndHide();
    this._showConsolationPacket();
  }

  /** Closes the window. The refund isn't offered again after a restart, even if the player hasn't taken it. */
  private _dropRefundAndHide(): void {
    removeOwed(this._refund);
    this.hide();
  }

  private _showConsolationPacket(): void {
    const redBagValue = this._consolationYuan;
    const { data, cashServerMessage } = GameMgr.Inst;
    this._consolationYuan = 0;
    if (redBagValue <= 0) return;
    if (cashServerMessage.LevelFailRewardState === 1)
      ViewMgr.Inst.showWindowByQueue(WinGetRedBagByBuyFail, { redBagValue });
    if (data.levelUp50FailCount >= ASK_FOR_PHONE_FROM_FAILURE && !data.phoneNum)
      ViewMgr.Inst.showWindowByQueue(WinBindPhone, PhoneAsker.consolation);
  }
}
