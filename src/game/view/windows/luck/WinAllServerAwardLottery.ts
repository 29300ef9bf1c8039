import { AllServerAwardActiveMgr } from '../../../control/game/AllServerAwardActiveMgr.ts';
import { ExtraRedType } from '../../../def/ExtraRedType.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { ExtraRed } from '../../component/ExtraRed.ts';
import { fui_SuperRewardReward } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';
import { offerExtraRed } from './jackpotRewards.ts';

/** The amount in the jackpot's own red packet before and after the new ticket, in yuan. */
interface PacketIncrease {
  old: number;
  new: number;
}

/** Confirms a new lottery ticket. Also shows the red packet to which each ticket adds money. */
export default class WinAllServerAwardLottery extends WindowBase<PacketIncrease> {
  declare contentPane: fui_SuperRewardReward;
  private _bar!: ExtraRed;

  override onConstructor(): void {
    this.contentPane = fui_SuperRewardReward.createInstance();
    this._bar = ExtraRed.create(this.contentPane.extraRed, ExtraRedType.Wanyuan);
  }

  override onAllEvent(): void {
    this.contentPane.btn_sure.onClick(this._offerPacketOrPhoneBinding, this);
  }

  override show(increase: PacketIncrease): void {
    super.show();
    // If the packet was withdrawn in the meantime, it holds less than before. Then show the new amount without an animation.
    this._bar.updateProgress(increase.new, GameDef.ExtraRedMax, true, Math.min(increase.old, increase.new));
    AllServerAwardActiveMgr.Inst.startLotteryCountDown();
  }

  private _offerPacketOrPhoneBinding(): void {
    this.hide();
    if (!offerExtraRed()) AllServerAwardActiveMgr.Inst.openBindPhone(false);
  }
}
