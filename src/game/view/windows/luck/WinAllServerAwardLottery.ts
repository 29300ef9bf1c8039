import { AllServerAwardActiveMgr } from '../../../control/game/AllServerAwardActiveMgr.ts';
import { ExtraRedType } from '../../../def/ExtraRedType.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { ExtraRed } from '../../component/ExtraRed.ts';
import { fui_SuperRewardReward } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';
import { offerExtraRed } from './jackpotRewards.ts';

/** The yuan in the extra red packet before and after the ticket. */
interface PacketIncrease {
  old: number;
  new: number;
}

/** Follows every new ticket. */
export default class WinAllServerAwardLottery extends WindowBase<PacketIncrease> {
  declare contentPane: fui_SuperRewardReward;
  private _bar!: ExtraRed;

  override onConstructor(): void {
    this.contentPane = fui_SuperRewardReward.createInstance();
    this._bar = ExtraRed.create(this.contentPane.extraRed, ExtraRedType.Wanyuan);
  }

  override onAllEvent(): void {
    this.contentPane.btn_sure.onClick(this._confirm, this);
  }

  override show(rise: PacketIncrease): void {
    super.show();
    // A packet that was drawn meanwhile holds less than before, and shows that at once.
    this._bar.updateProgress(rise.new, GameDef.ExtraRedMax, true, Math.min(rise.old, rise.new));
    AllServerAwardActiveMgr.Inst.startLotteryCountDown();
  }

  private _confirm(): void {
    this.hide();
    if (!offerExtraRed()) AllServerAwardActiveMgr.Inst.openBindPhone(false);
  }
}
