/*
 * Shows a stored random amount and hands it over after a video. The amount lives in `GameDataMgr`,
 * not in the window, so it outlasts closing and reopening. A tap and the automatic start both go
 * through `_askForVideo`, and a watched video ends in `_handOver`, which pays, deletes the amount
 * and calls the visitor's callback.
 */
import { qj_common } from '../../../../com/index.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { doubleForAdTap } from '../../../control/game/videos/adTap.ts';
import { Offer } from '../../../control/game/videos/Offer.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { OpenInterstitialType } from '../../../def/OpenInterstitialType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { Effect } from '../../component/Effect.ts';
import { fui_winRandomRedBag } from '../../fui/game.ts';
import WinHasGetRedBag from '../reward/WinHasGetRedBag.ts';
import { Attention } from '../shared/Attention.ts';
import WindowBase from '../WindowBase.ts';

interface RipePacket {
  /** Called when the player has taken the packet. */
  callBack?: () => void;
}

/**
 * Offers a red packet with a random amount for watching a video. The amount stays the same until the player takes the packet.
 */
export default class WinRandomRedBag extends WindowBase<RipePacket> {
  declare contentPane: fui_winRandomRedBag;
  private readonly _offer = this.use(new Offer());
  private _stars!: Effect;
  private _callBack: RipePacket['callBack'];

  override onConstructor(): void {
    this.contentPane = fui_winRandomRedBag.createInstance();
    this._stars = new Effect(this.contentPane.effectContainer, LoadDef.SK_zhuanpan2);
    this.use(new Attention(this.contentPane.btn_getRedBag));
  }

  override onAllEvent(): void {
    this.contentPane.btn_getRedBag.onClick(this._askForVideo, this);
    this.contentPane.btn_close.onClick(this.hide, this);
  }

  override show(packet?: RipePacket): void {
    super.show();
    this._callBack = packet?.callBack;
    const fields = GameDataMgr.Inst;
    // Draws an amount only if none is stored. A stored 0.5 is shown again at the next visit, while
    // 0 or a missing value leads to a new draw.
    if (!fields.getRandomRedBagValue()) fields.setRandomRedBagValue(fields.getCommonRedbagValue());
    const value = fields.getRandomRedBagValue();
    this.contentPane.numComp.t_num.text = `${value}元`;
    this.contentPane.numComp.out.play();
    qj_common.tovik.reportEvent(ReportDef.EVENT_RandomRedBagInLobby_Open, value);
    this._stars.loop();
    QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.reward);
    this._offer.autoplayVideoWhenDue(() => this._askForVideo());
    qj_common.rule_banner.show();
  }

  override hide(): void {
    super.hide();
    this._stars.hide();
  }

  private _askForVideo(): void {
    this._offer.playVideo({
      id: ReportDef.EVENT_RandomRedBagInLobby_Video,
      isSilent: true,
      // Reads the stored amount when asked, not when the window was shown, so a packet that has
      // been used up in the meantime isn't offered.
      isStillAvailable: () => GameDataMgr.Inst.getRandomRedBagValue() > 0,
      watched: isClickAd => this._handOver(isClickAd),
    });
  }

  private _handOver(isClickAd: boolean): void {
    // Must be read before `removeRandomRedBag` below deletes the stored amount. The result can
    // differ from the amount on show, because `doubleForAdTap` is applied only now.
    const value = doubleForAdTap(GameDataMgr.Inst.getRandomRedBagValue(), isClickAd);
    const from = EnumRedBagChangeType.RandomRedBagInLobby;
    this.hide();
    ViewMgr.Inst.showWindow(WinHasGetRedBag, { value, from, isVideo: true, isClickAd });
    GameDataMgr.Inst.removeRandomRedBag();
    // Runs only after the packet has been handed over. Closing the window doesn't call it, and the
    // amount stays stored.
    this._callBack?.();
  }
}
