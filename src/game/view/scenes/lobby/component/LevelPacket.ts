/*
 * Shows whether red packets wait in the cache and opens them on a tap. The cache decides the page,
 * the icon's shaking and the answer to a tap, and its change event calls `refresh`. `gather` is
 * decoration only: it sends packets flying from the main button to this one and leaves the cache
 * alone.
 */
import { BezierTween, platform, qj_common } from '../../../../../com/index.ts';
import { timers } from '../../../../../engine/index.ts';
import { EventMgr } from '../../../../control/event/EventMgr.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { LoadDef } from '../../../../def/LoadDef.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import { SoundDef } from '../../../../def/SoundDef.ts';
import { Effect } from '../../../component/Effect.ts';
import { Notice } from '../../../component/Notice.ts';
import { fui_flyRedBag, type fui_GetRedBagComp, type fui_lobbyscene } from '../../../fui/game.ts';
import type { LobbyPart } from '../LobbyPart.ts';

const SHAKE_EVERY_MS = 5000;
/**
 * The throws start at 0, 100 and so on up to 900 ms. With 500 ms of flight, the last packet lands
 * after about 1.4 seconds.
 */
const PACKETS = 10;
const PACKET_STEP_MS = 100;
const FLIGHT_MS = 500;
const NEWCOMER_REPORTS: Record<number, number> = {
  2: ReportDef.GAME_NEWUSER_CLICK_GET_MONEY2,
  3: ReportDef.GAME_NEWUSER_CLICK_GET_MONEY3,
};

/**
 * Asked afresh each time, so the icon and the tap follow the cache even between two refreshes.
 */
const isWaiting = () => GameDataMgr.Inst.getRedBagCache().length > 0;

/** Holds the red packets of the levels reached, or names the level that brings the next. */
export class LevelPacket implements LobbyPart {
  private readonly _view: fui_GetRedBagComp;
  private readonly _icon: Effect;
  private _taps = 0;

  constructor(private readonly _lobby: fui_lobbyscene) {
    this._view = _lobby.btn_getRedBag;
    const { effectContainer, png_icon } = this._view;
    this._icon = new Effect(effectContainer, LoadDef.Sk_hongbaolingqu, { rate: 1.2, still: png_icon });
    this._view.onClick(this._open, this);
    EventMgr.Inst.AddListener(EventDef.REDBAG_CACHECHANGE, this.refresh, this);
    timers.loop(SHAKE_EVERY_MS, this._shake, this);
  }

  refresh(): void {
    const nextLevel = GameMgr.Inst.getNextRedBagLevel();
    // Hidden when no packet waits and no later level brings one. A waiting packet keeps the button
    // visible even if `nextLevel` is 0.
    this._view.visible = !platform.noMoney && (isWaiting() || nextLevel > 0);
    this._view.state.selectedPage = isWaiting() ? 'ready' : 'waiting';
    this._view.t_nextDesc.text = `${nextLevel}级可领取`;
  }

  /** Packets stream over from the main button. */
  gather(): void {
    for (let index = 0; index < PACKETS; index++)
      timers.once(index * PACKET_STEP_MS, () => this._throw(), this);
  }

  private _throw(): void {
    const packet = fui_flyRedBag.createInstance();
    const { x, y } = this._lobby.btn_LevelUp.stageCenter();
    // The start is a point of the stage, used as a place within the container, so the container
    // has to share the stage's origin.
    packet.setXY(x, y);
    this._lobby.flyRedBagContainter.addChild(packet);
    // Each throw creates its own packet, and the end of the flight disposes of it, so none pile up
    // in the container.
    BezierTween.randomTo(packet, this._view.effectContainer.stageCenter(), FLIGHT_MS, packet.dispose, packet);
  }

  /**
   * The loop runs for as long as the button exists. With an empty cache a turn does nothing.
   */
  private _shake(): void {
    if (isWaiting()) this._icon.play('yao');
  }

  private _open(): void {
    // `++` runs only for new users, and the reports belong to their second and third taps.
    const report = GameMgr.Inst.isNewUser && NEWCOMER_REPORTS[++this._taps];
    if (report) qj_common.tovik.reportEvent(report);
    qj_common.tovik.reportEvent(ReportDef.EVENT_LevelRedBag_Click_InLobby);
    // The taps are reported before this check, so those made too early are in the statistics too.
    if (!isWaiting()) {
      Notice.show('未达到等级');
      return;
    }
    GameMgr.Inst.GetRedBagByLevelUp(true);
    qj_common.sound.playSound(SoundDef.BTN2);
  }
}
