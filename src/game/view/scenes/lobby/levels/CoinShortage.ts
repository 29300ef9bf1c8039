import { MathUtils, platform, qj_common } from '../../../../../com/index.ts';
import { timers } from '../../../../../engine/index.ts';
import { LevelMgr } from '../../../../control/game/LevelMgr.ts';
import { QJCommonMgr } from '../../../../control/game/QJCommonMgr.ts';
import { Offer } from '../../../../control/game/videos/Offer.ts';
import { screens } from '../../../../control/screens.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { OpenInterstitialType } from '../../../../def/OpenInterstitialType.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import { SoundDef } from '../../../../def/SoundDef.ts';
import { Notice } from '../../../component/Notice.ts';
import WinGetCoinByNoCoinNew from '../../../windows/reward/WinGetCoinByNoCoinNew.ts';
import { playNoCoinVideo } from '../../../windows/shared/noCoinVideo.ts';

/** The chance that a player who can't afford the next level is offered coins at once. */
const IMMEDIATE_OFFER_CHANCE = 0.6;
/** The chance that the player is offered coins either at once or a moment later. */
const OFFER_CHANCE = 0.8;

/** Offers coins for a video if the player taps the main button but can't afford the next level. */
export class CoinShortage {
  private readonly _offer = new Offer();

  get isOfferScheduled(): boolean {
    return timers.has(this._showOffer, this);
  }

  offerSometimes(): void {
    const draw = Math.random();
    if (draw >= OFFER_CHANCE) return;
    if (draw < IMMEDIATE_OFFER_CHANCE) this._showOffer();
    else timers.once(MathUtils.randomBetween_Int(300, 800), this._showOffer, this);
    QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.reward);
  }

  /** Starts the video without showing the offer, for players who don't want to see the offer again today. */
  playVideo(): void {
    const coins = LevelMgr.Inst.config.gold_video;
    const jingle = () => qj_common.sound.playSound(SoundDef.COIN2);
    this._offer.reset();
    playNoCoinVideo(this._offer, ReportDef.EVENT_LevelUp_NoCoin_Video_New, coins, jingle, { silent: true });
  }

  private _showOffer(): void {
    // The player can have opened a window or another scene during the delay.
    if (!ViewMgr.Inst.isSceneUncovered(screens.LobbyScene) || !ViewMgr.Inst.canInterruptPlayer) return;
    if (platform.noMoney) Notice.show('金钱不足,请先攒够钱哦~');
    else ViewMgr.Inst.showWindow(WinGetCoinByNoCoinNew, { value: LevelMgr.Inst.config.gold_video });
  }
}
