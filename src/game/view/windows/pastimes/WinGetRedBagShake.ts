/*
 * Offers the money of one shaken packet for a video. `show` stores the packet, checks its amount
 * and passes it to `VideoPacket` together with `pay`, which books the money and tells the player.
 * `VideoPacket` also gets a callback that removes the owed entry and closes the window.
 */
import { qj_common } from '../../../../com/index.ts';
import { EventMgr } from '../../../control/event/EventMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { type Reward, removeOwed } from '../../../control/game/save/owed.ts';
import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { NoticeType3 } from '../../component/Notice.ts';
import { yuanText } from '../../component/wording.ts';
import { fui_winGetRedBagShake } from '../../fui/game.ts';
import { adTapHintPage } from '../shared/adTapHintPage.ts';
import { showNativeAd } from '../shared/showNativeAd.ts';
import { VideoPacket } from '../shared/VideoPacket.ts';
import WindowBase from '../WindowBase.ts';

interface ShakenPacket extends Reward {
  /** In yuan. */
  value: number;
}

/** The red packet for shaking the phone. When the player has watched a video, the packet's money is added to the balance. */
export default class WinGetRedBagShake extends WindowBase<ShakenPacket> {
  declare contentPane: fui_winGetRedBagShake;
  override readonly announces = 'WinGetRedBagShake';
  private _packet!: VideoPacket;
  private _shaken?: ShakenPacket;

  override onConstructor(): void {
    this.contentPane = fui_winGetRedBagShake.createInstance();
    this._packet = this.use(new VideoPacket(this.contentPane, () => this._dropOwedAndClose()));
  }

  override show(packet?: ShakenPacket): void {
    super.show();
    this._shaken = packet;
    showNativeAd(this.contentPane.g_All);
    // Nothing is offered if the check fails. When it passes, the type of `packet` is narrowed too,
    // so `packet.value` can be read below without a guard.
    if (!this.checkParamOrClose(packet, packet?.value, 'WinGetRedBagShake')) return;
    const yuan = packet.value;
    this._packet.present({
      id: ReportDef.EVENT_Shake_GetRedBag_Video,
      source: packet,
      yuan,
      amountText: yuanText(yuan),
      pay,
    });
  }

  private _dropOwedAndClose(): void {
    removeOwed(this._shaken);
    this.hide();
  }
}

/**
 * Books `yuan` exactly as it arrives. `isClickAd` changes only the report's flag and the toast
 * here, so any doubling must already be in the amount.
 */
function pay(yuan: number, isClickAd: boolean): void {
  GameDataMgr.Inst.AddRedBag(yuan, EnumRedBagChangeType.Shake);
  qj_common.tovik.reportEvent(ReportDef.EVENT_Shake_GetReward, yuan, isClickAd ? '1' : '0');
  NoticeType3.show(toastText(yuan, isClickAd));
  EventMgr.Inst.SendEvent(EventDef.FLY_REDBAG_INLOBBY);
}

function toastText(yuan: number, isClickAd: boolean): string {
  const gain = `红包 <font color='#FF4962'>+${yuanText(yuan)}</font>`;
  // Without a hint page, the toast names only the gain. Otherwise it credits the player's tap on
  // the ad or explains how to get the double reward next time.
  if (!adTapHintPage()) return gain;
  return isClickAd
    ? `您点击了视频下方下载按钮，获得双倍红包奖励，${gain}`
    : `${gain}（看视频时，点击视频下方下载按钮，可获得双倍奖励）`;
}
