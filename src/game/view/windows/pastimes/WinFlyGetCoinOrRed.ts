/*
 * Offers a gift that is paid only after a video, either as coins or as a red packet. `show` stores
 * the gift, and the two reward buttons both go through `_playVideo`, each with its own report id
 * and its own way to pay. Once the video has been watched, the owed entry of the gift on show is
 * removed and the window closes before the reward is paid. The back button ends the gift in the
 * same way, but pays nothing.
 */
import { qj_common } from '../../../../com/index.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { LevelMgr } from '../../../control/game/LevelMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { type Reward, removeOwed } from '../../../control/game/save/owed.ts';
import { doubleForAdTap } from '../../../control/game/videos/adTap.ts';
import { Offer } from '../../../control/game/videos/Offer.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { SoundDef } from '../../../def/SoundDef.ts';
import { fui_winFlyGetCoinOrRed } from '../../fui/game.ts';
import WinGetCoin from '../reward/WinGetCoin.ts';
import { adTapHintPage } from '../shared/adTapHintPage.ts';
import { showNativeAd } from '../shared/showNativeAd.ts';
import WindowBase from '../WindowBase.ts';

/** The gift when the avatar has ascended to a new landscape: coins or a red packet, each for a video. */
export default class WinFlyGetCoinOrRed extends WindowBase<Reward> {
  declare contentPane: fui_winFlyGetCoinOrRed;
  override readonly announces = 'WinFlyGetCoinOrRed';
  override showbanner = false;
  private readonly _offer = this.use(new Offer());
  private _gift?: Reward;

  override onConstructor(): void {
    this.contentPane = fui_winFlyGetCoinOrRed.createInstance();
  }

  override onAllEvent(): void {
    const { btn_back, btn_getCoin, btn_getRedBag } = this.contentPane;
    btn_back.onClick(this._leaveWithoutReward, this);
    btn_getCoin.onClick(this._watchForCoins, this);
    btn_getRedBag.onClick(this._watchForPacket, this);
  }

  override show(gift?: Reward): void {
    super.show();
    this._gift = gift;
    showNativeAd(this.contentPane.g_All);
    this.contentPane.c1.selectedIndex = adTapHintPage();
    QJCommonMgr.Inst.playGetRedBagMisleadVideo();
  }

  private _leaveWithoutReward(): void {
    this._dropOwedAndClose();
    qj_common.sound.playSound(SoundDef.CLICK);
  }

  private _watchForCoins(): void {
    this._playVideo(ReportDef.EVENT_FlyGetCoin_Video, isClickAd => {
      const value = doubleForAdTap(LevelMgr.Inst.config.gold_video, isClickAd);
      ViewMgr.Inst.showWindow(WinGetCoin, { value, isVideo: true, isClickAd });
    });
  }

  private _watchForPacket(): void {
    // No amount is worked out here. The plain `isClickAd` goes on to `GetCommonRedBag`, whereas
    // the coin path applies `doubleForAdTap` itself.
    this._playVideo(ReportDef.EVENT_FlyGetRedBag_Video, isClickAd =>
      GameMgr.Inst.GetCommonRedBag(null, EnumRedBagChangeType.flyGetRedBag, true, isClickAd),
    );
  }

  private _playVideo(id: number, pay: (isClickAd: boolean) => void): void {
    // Remembers which gift the video was asked for, because `show` can replace `_gift` in the
    // meantime. If the video was for gift A and gift B is now on show, the test below fails: B
    // stays owed and open, and A's reward is still paid.
    const gift = this._gift;
    const watched = (isClickAd: boolean) => {
      // A late video can belong to an earlier gift. Then leave the current gift open.
      if (gift === this._gift) this._dropOwedAndClose();
      pay(isClickAd);
    };
    this._offer.playVideo({ id, isSilent: true, watched });
  }

  private _dropOwedAndClose(): void {
    // The entry is removed here and not in `hide`, so closing the window by a plain `hide` leaves
    // the gift owed.
    removeOwed(this._gift);
    this.hide();
  }
}
