/*
 * Sends up a lantern with coins and pays for it on a tap, at once or after a video. `Drop` decides
 * when a visit happens and calls `_rise`; the visit ends at the top of the lobby or in `_pay`. The
 * run of free lanterns is counted in `GameMgr`, and an unpaid video is remembered in
 * `GameDataMgr`. Either one makes `_asksForVideo` true, and a watched video resets both.
 */
import { MathUtils, qj_common } from '../../../../../com/index.ts';
import { tweens } from '../../../../../engine/index.ts';
import { ActiveMgr } from '../../../../control/game/ActiveMgr.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { LevelMgr } from '../../../../control/game/LevelMgr.ts';
import { doubleForAdTap } from '../../../../control/game/videos/adTap.ts';
import { Offer } from '../../../../control/game/videos/Offer.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { ActiveFrom } from '../../../../def/ActiveFrom.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import { LoadDef } from '../../../../def/LoadDef.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import { SoundDef } from '../../../../def/SoundDef.ts';
import { oneOf } from '../../../../utils/chance.ts';
import { Effect } from '../../../component/Effect.ts';
import { fui_Airdrop, type fui_lobbyscene } from '../../../fui/game.ts';
import WinGetCoin from '../../../windows/reward/WinGetCoin.ts';
import type { LobbyPart } from '../LobbyPart.ts';
import { addToLobby, Drop } from './Drop.ts';

const MARGIN = 50;
const RISE_MS_PER_PX = 10;
const FREE_AIRDROPS_IN_A_ROW = 2;
const VIDEO_FACTOR = 1.5;

/** A sky lantern that rises with coins. Every third lantern asks for a video and brings more coins. */
export class Airdrop implements LobbyPart {
  private readonly _view = fui_Airdrop.createInstance();
  private readonly _offer = new Offer();
  /**
   * Initializers run in order, so `_view` has to be declared above. The callbacks read `_lobby`
   * only when a flight begins.
   */
  private readonly _drop = new Drop(
    this._view,
    {
      pauseSeconds: [15, 25],
      isOffered: () => GameDataMgr.Inst.getDailyAirDropCount() < GameDef.AirDrop_DailyCountMax,
      fly: () => this._rise(),
    },
    new Effect(this._view.effectContainer, LoadDef.Sk_jingshu, { placeholder: this._view.png_icon }),
  );

  constructor(private readonly _lobby: fui_lobbyscene) {
    addToLobby(_lobby, this._view, () => this._payOrPlayVideo());
  }

  tick(): void {
    this._drop.tick();
  }

  private get _asksForVideo(): boolean {
    // Free catches raise the count from 0 to 1 to 2, and the third lantern asks for a video.
    // Lanterns that drift away untouched don't count.
    return GameDataMgr.Inst.isAirDropAdByClick || GameMgr.Inst.clickAirDropCount >= FREE_AIRDROPS_IN_A_ROW;
  }

  private _rise(): void {
    const { width, height } = this._lobby;
    const view = this._view;
    view.clapper.visible = this._asksForVideo;
    // In a lobby 750 px wide, a lantern of 150 px starts with its left edge between 50 and 550. It
    // begins below the lower edge, out of sight.
    view.setXY(MathUtils.randomBetween_Int(MARGIN, width - view.width - MARGIN), height + view.height);
    // The time comes from the lobby's height alone: 1600 px give 16 seconds. The path is longer by
    // two lantern heights, which carry it fully out of view.
    tweens.to(view, { y: -view.height }, height * RISE_MS_PER_PX, { done: () => this._drop.endVisit() });
  }

  private _payOrPlayVideo(): void {
    qj_common.tovik.reportEvent(ReportDef.EVENT_AirDrop_Click);
    qj_common.sound.playSound(SoundDef.COIN2);
    if (!this._asksForVideo) {
      this._pay(false, false);
      return;
    }
    // Saved, so that the player can't avoid the video by restarting the game.
    GameDataMgr.Inst.isAirDropAdByClick = true;
    const watched = (isClickAd: boolean) => {
      // The order matters: `_pay` adds one to the run of catches, and the reset after it brings
      // the run back to 0. The other way round, the next run would start at 1 and hold one free
      // lantern less.
      this._pay(true, isClickAd);
      GameDataMgr.Inst.isAirDropAdByClick = false;
      GameMgr.Inst.clickAirDropCount = 0;
    };
    this._offer.playVideo({ id: ReportDef.EVENT_AirDrop_Video, watched, isRepeatable: true, isSilent: true });
  }

  private _pay(isVideo: boolean, hasTappedAd: boolean): void {
    const { drop, drop_rate } = LevelMgr.Inst.config;
    // A `drop` of 100 with a drawn factor of 2 gives 200, or 300 after a video. If nothing is
    // drawn, the factor is 1.
    const plain = drop * (oneOf(drop_rate) ?? 1) * (isVideo ? VIDEO_FACTOR : 1);
    const value = doubleForAdTap(plain, hasTappedAd);
    const caughtToday = GameDataMgr.Inst.getDailyAirDropCount() + 1;
    ActiveMgr.Inst.getFiveBlessCarPart(isVideo ? ActiveFrom.PackVideo : ActiveFrom.Pack);
    GameMgr.Inst.clickAirDropCount++;
    this._drop.endVisit();
    // A value above `plain` shows that the ad tap really raised the reward, so the window is told
    // the result and not just that a tap took place.
    ViewMgr.Inst.showWindow(WinGetCoin, { value, isVideo, isClickAd: value > plain });
    // Only paid lanterns count toward the daily maximum that `isOffered` checks.
    GameDataMgr.Inst.setDailyAirDropCount(caughtToday);
    qj_common.tovik.reportEvent(ReportDef.EVENT_AirDrop_GetReward, value, caughtToday);
  }
}
