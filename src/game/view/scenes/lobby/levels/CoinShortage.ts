import { MathUtils, platform, qj_common } from '../../../../../com/index.ts';
import { timers } from '../../../../../engine/index.ts';
import { LevelMgr } from '../../../../control/game/LevelMgr.ts';
import { QJCommonMgr } from '../../../../control/game/QJCommonMgr.ts';
import { Offer } from '../../../../control/game/shared/Offer.ts';
import { screens } from '../../../../control/screens.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { OpenInterstitialType } from '../../../../def/OpenInterstitialType.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import { SoundDef } from '../../../../def/SoundDef.ts';
import { Notice } from '../../../component/Notice.ts';
import WinGetCoinByNoCoinNew from '../../../windows/reward/WinGetCoinByNoCoinNew.ts';
import { playNoCoinVideo } from '../../../windows/shared/noCoinVideo.ts';

/** Of all taps, the share that brings the offer at once, and the share that brings it at all. */
const IMMEDIATE_OFFER_SHARE = 0.6;
const OFFER_SHARE = 0.8;

/** What the main button does when the next level is too dear: coins for a video. */
export class CoinShortage {
  private readonly _offer = new Offer();

  get isOfferPending(): boolean {
    return timers.has(this._showOffer, this);
  }

  offerSometimes(): void {
    const draw = Math.random();
    if (draw >= OFFER_SHARE) return;
    if (draw < IMMEDIATE_OFFER_SHARE) this._showOffer();
    else timers.once(MathUtils.randomBetween_Int(300, 800), this._showOffer, this);
    QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.reward);
  }

  /** For a player who has asked not to see the offer again today. */
  playVideo(): void {
    const coins = LevelMgr.Inst.config.gold_video;
    const jingle = () => qj_common.sound.playSound(SoundDef.COIN2);
    this._offer.reset();
    playNoCoinVideo(this._offer, ReportDef.EVENT_LevelUp_NoCoin_Video_New, coins, jingle, { silent: true });
  }

  private _showOffer(): void {
    // The player may have gone on meanwhile.
    if (!ViewMgr.Inst.isSceneUncovered(screens.LobbyScene) || !ViewMgr.Inst.canInterruptPlayer) return;
    if (platform.noMoney) Notice.show('金钱不足,请先攒够钱哦~');
    else ViewMgr.Inst.showWindow(WinGetCoinByNoCoinNew, { value: LevelMgr.Inst.config.gold_video });
  }
}
