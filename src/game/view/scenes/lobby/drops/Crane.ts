/*
 * Flies a crane from right to left in waves and trades its red packet for a video. `Drop` times
 * the visits and calls `_cross`, which starts one sideways tween and a chain of vertical ones on
 * the same view. A tap plays the video, and only a watched one ends the visit early, gives the
 * packet and raises the daily count. Otherwise the visit ends when the crane has left the lobby.
 */
import { MathUtils, qj_common } from '../../../../../com/index.ts';
import { Ease, tweens } from '../../../../../engine/index.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../../../control/game/QJCommonMgr.ts';
import { onlyOnSameDay } from '../../../../control/game/save/access.ts';
import { Offer } from '../../../../control/game/videos/Offer.ts';
import { screens } from '../../../../control/screens.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EnumRedBagChangeType } from '../../../../def/EnumRedBagChangeType.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import { LoadDef } from '../../../../def/LoadDef.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import { SoundDef } from '../../../../def/SoundDef.ts';
import { Effect } from '../../../component/Effect.ts';
import { fui_Crane, type fui_lobbyscene } from '../../../fui/game.ts';
import type { LobbyPart } from '../LobbyPart.ts';
import { addToLobby, Drop } from './Drop.ts';

const MS_PER_PX = 20;
/** The crane starts at most this many px above or below the middle of the lobby. */
const MAX_START_OFFSET_PX = 200;
const SWAY_COUNT = 5;
const SWAY_HEIGHT_PX = 250;

/** A crane that flies across the lobby with a red packet. The player gets the packet for a video. */
export class Crane implements LobbyPart {
  private readonly _view = fui_Crane.createInstance();
  private readonly _offer = new Offer();
  /**
   * `tick` has to be called from outside to drive the visits. Once the daily count reaches the
   * maximum, `isOffered` turns false.
   */
  private readonly _drop = new Drop(
    this._view,
    {
      pauseSeconds: [20, 30],
      isOffered: () => GameDataMgr.Inst.getDailyCraneCount() < GameDef.Crane_DailyCountMax,
      fly: () => this._cross(),
    },
    new Effect(this._view.effectContainer, LoadDef.Sk_n1),
  );

  constructor(private readonly _lobby: fui_lobbyscene) {
    addToLobby(_lobby, this._view, () => this._playVideoForPacket());
  }

  tick(): void {
    this._drop.tick();
  }

  private _cross(): void {
    const { width, height } = this._lobby;
    const view = this._view;
    // A lobby 750 px wide gives 15 seconds for the crossing, so each of the five sways lasts 3
    // seconds.
    const swayMs = (width * MS_PER_PX) / SWAY_COUNT;
    const top = height / 2 + MathUtils.randomBetween_Int(-MAX_START_OFFSET_PX, MAX_START_OFFSET_PX);
    // Passed to the first sway alone, so the crane cries once per crossing, when that sway ends.
    // It stays silent if something covers the lobby at that moment.
    const cry = () => {
      if (ViewMgr.Inst.isSceneUncovered(screens.LobbyScene)) qj_common.sound.playSound(SoundDef.crane);
    };
    // Starts one crane width beyond the right edge and leaves as far beyond the left one, so it
    // neither pops up nor vanishes in sight.
    view.setXY(width + view.width, top);
    tweens.to(view, { x: -view.width }, SWAY_COUNT * swayMs, { done: () => this._drop.endVisit() });
    for (let sway = 0; sway < SWAY_COUNT; sway++) {
      // Each delay equals the time of all sways before it, so the vertical tweens follow one
      // another without overlapping, while the sideways tween runs beside them.
      const timing = { delay: sway * swayMs, ease: Ease.quadInOut, done: sway === 0 ? cry : undefined };
      // Sways 0, 2 and 4 sink to 250 px below `top`, and 1 and 3 climb back. With `top` at 800 the
      // crane moves between 800 and 1050 and leaves at the lower end.
      tweens.to(view, { y: sway % 2 ? top : top + SWAY_HEIGHT_PX }, swayMs, timing);
    }
  }

  private _playVideoForPacket(): void {
    const fields = GameDataMgr.Inst;
    // Wrapped at the tap, before the video starts. The stored count is read inside the callback,
    // so a value that changes during the video isn't overwritten with an old one.
    const count = onlyOnSameDay(() => fields.setDailyCraneCount(fields.getDailyCraneCount() + 1));
    // An unfinished video leads to neither a packet nor a count, and the crane flies on.
    const watched = (isClickAd: boolean) => {
      this._givePacket(isClickAd);
      count();
    };
    qj_common.sound.playSound(SoundDef.COIN2);
    this._offer.playVideo({ id: ReportDef.EVENT_Crane_Video, watched, isRepeatable: true, isSilent: true });
  }

  private _givePacket(isClickAd: boolean): void {
    // Takes the crane away before the packet is given, so it can't be tapped again for the same
    // visit.
    this._drop.endVisit();
    QJCommonMgr.Inst.playGetRedBagMisleadVideo();
    GameMgr.Inst.GetCommonRedBag(null, EnumRedBagChangeType.crane, true, isClickAd);
  }
}
