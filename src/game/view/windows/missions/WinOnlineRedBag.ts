/*
 * Presents a red packet with two ways to take it: once as it is, or twice the amount after a
 * video. `show` stores the packet, and both buttons end in `_onRedBag`, which closes this window,
 * runs the caller's callback and opens the result window. Closing without taking the packet does
 * not run the callback, so the caller can offer the same reward again.
 */
import { qj_common } from '../../../../com/index.ts';
import { roundToCents } from '../../../control/game/save/money.ts';
import { Offer } from '../../../control/game/videos/Offer.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import type { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { SoundDef } from '../../../def/SoundDef.ts';
import { Effect } from '../../component/Effect.ts';
import { Notice } from '../../component/Notice.ts';
import { yuanText } from '../../component/wording.ts';
import { fui_winOnlineRedBag } from '../../fui/game.ts';
import WinHasGetRedBag from '../reward/WinHasGetRedBag.ts';
import { Attention } from '../shared/Attention.ts';
import WindowBase from '../WindowBase.ts';

interface OnlinePacket {
  /** In yuan. */
  redBagValue: number;
  /** Called when the player takes the packet. */
  callBack?: () => void;
  from: EnumRedBagChangeType;
  isVideo?: boolean;
  isClickAd?: boolean;
}

/** A red packet that rewards the player for time spent in the game. The player takes it as it is, or doubled for a video. */
export default class WinOnlineRedBag extends WindowBase<OnlinePacket> {
  declare contentPane: fui_winOnlineRedBag;
  private readonly _offer = this.use(new Offer());
  private _glow!: Effect;
  private _packet!: OnlinePacket;

  override onConstructor(): void {
    this.contentPane = fui_winOnlineRedBag.createInstance();
    const { effectContainer, still, btn_doubleGet } = this.contentPane;
    this._glow = new Effect(effectContainer, LoadDef.SK_zaixianhongbao, { rate: 0.5, placeholder: still });
    this.use(new Attention(btn_doubleGet));
  }

  override onAllEvent(): void {
    const id = ReportDef.EVENT_OnlineRedBag_DoubleVideo;
    this.contentPane.btn_singleGet.onClick(() => this._offer.takeWithoutVideo(() => this._onRedBag(1)));
    // Doubles only in `watched`, so starting the video is not enough.
    this.contentPane.btn_doubleGet.onClick(() =>
      this._offer.playVideo({ id, watched: () => this._onRedBag(2) }),
    );
  }

  override show(packet?: OnlinePacket): void {
    super.show();
    this._glow.loop();
    qj_common.sound.playSound(SoundDef.COIN2);
    if (!this.checkParamOrClose(packet, packet?.redBagValue, 'WinOnlineRedBag')) return;
    // Stored only after the check, because `_onRedBag` reads it without testing for a missing
    // packet.
    this._packet = packet;
    this.contentPane.popComp.t_num.text = yuanText(packet.redBagValue);
    this.contentPane.popComp.out.play();
  }

  override hide(): void {
    super.hide();
    this._glow.hide();
  }

  /**
   * `times` is 1 for the plain packet and 2 after a video.
   */
  private _onRedBag(times: number): void {
    const { redBagValue, callBack, from, isVideo = false, isClickAd = false } = this._packet;
    // Rounded once, so the notice and the result window show the same amount: 0.38 doubled gives
    // 0.76.
    const value = roundToCents(redBagValue * times);
    this.hide();
    Notice.showNearTop(`红包+${value}元`);
    // Runs before the result window opens, so the reward counts as taken even if the player leaves
    // that window at once.
    callBack?.();
    ViewMgr.Inst.showWindow(WinHasGetRedBag, { value, from, isVideo, isClickAd });
  }
}
