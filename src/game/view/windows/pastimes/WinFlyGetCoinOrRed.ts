import { qj_common } from '../../../../com/index.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { LevelMgr } from '../../../control/game/LevelMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { withAdTap } from '../../../control/game/shared/adTap.ts';
import { Offer } from '../../../control/game/shared/Offer.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { SoundDef } from '../../../def/SoundDef.ts';
import { fui_winFlyGetCoinOrRed } from '../../fui/game.ts';
import WinGetCoin from '../reward/WinGetCoin.ts';
import { misleadPage } from '../shared/misleadPage.ts';
import { NativeAd } from '../shared/NativeAd.ts';
import WindowBase from '../WindowBase.ts';

/** The gift of an ascension: coins or a red packet, each for a video. */
export default class WinFlyGetCoinOrRed extends WindowBase {
  declare contentPane: fui_winFlyGetCoinOrRed;
  override showbanner = false;
  private readonly _ad = this.use(new NativeAd());
  private readonly _offer = this.use(new Offer());

  override onConstructor(): void {
    this.contentPane = fui_winFlyGetCoinOrRed.createInstance();
  }

  override onAllEvent(): void {
    const { btn_back, btn_getCoin, btn_getRedBag } = this.contentPane;
    btn_back.onClick(this._leave, this);
    btn_getCoin.onClick(this._chooseCoins, this);
    btn_getRedBag.onClick(this._choosePacket, this);
  }

  override show(): void {
    super.show();
    this._ad.showUnder(this.contentPane.g_All);
    this.contentPane.c1.selectedIndex = misleadPage();
    QJCommonMgr.Inst.playGetRedBagMisleadVideo();
  }

  private _leave(): void {
    this.hide();
    qj_common.sound.playSound(SoundDef.CLICK);
  }

  private _chooseCoins(): void {
    const watched = (isClickAd: boolean) => {
      const value = withAdTap(LevelMgr.Inst.config.gold_video, isClickAd);
      this.hide();
      ViewMgr.Inst.showWindow(WinGetCoin, { value, isVideo: true, isClickAd });
    };
    this._offer.video({ id: ReportDef.EVENT_FlyGetCoin_Video, silent: true, watched });
  }

  private _choosePacket(): void {
    const watched = (isClickAd: boolean) => {
      this.hide();
      GameMgr.Inst.GetCommonRedBag(null, EnumRedBagChangeType.flyGetRedBag, true, isClickAd);
    };
    this._offer.video({ id: ReportDef.EVENT_FlyGetRedBag_Video, silent: true, watched });
  }
}
