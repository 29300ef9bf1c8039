/*
 * Connects the store of unopened level packets with a lobby button. Whether a packet waits is read
 * from the store each time, never kept here, and this decides the glint, the page and what a tap
 * does. Two events trigger `refresh`: a change of the store and a level-up, which can move the
 * next packet level. Apart from that, `flyPacketsHere` plays a purely visual flight that doesn't
 * touch the store.
 */
import { BezierTween, platform, qj_common } from '../../../../../com/index.ts';
import { timers } from '../../../../../engine/index.ts';
import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import { Notice } from '../../../component/Notice.ts';
import { onTap } from '../../../component/taps.ts';
import { fui_flyRedBag, type fui_GetRedBagComp, type fui_lobbyscene } from '../../../fui/game.ts';
import { PacketGlint } from '../../../windows/shared/PacketGlint.ts';
import { type Guide, GuideStep } from '../guides/Guide.ts';
import type { LobbyPart } from '../LobbyPart.ts';
import { newcomerTapReporter } from '../newcomerTapReporter.ts';

const ARRIVING_PACKET_COUNT = 10;
const PACKET_STEP_MS = 100;
const FLIGHT_MS = 500;

/**
 * A function rather than a value, because `PacketGlint` receives it and the store changes while
 * the lobby lives.
 */
const isWaiting = () => GameDataMgr.Inst.getRedBagCache().length > 0;

/** Holds the red packets of new levels until the player opens them. If empty, shows which level brings the next one. */
export class LevelPacket implements LobbyPart {
  private readonly _view: fui_GetRedBagComp;
  private readonly _reportTap = newcomerTapReporter({
    2: ReportDef.GAME_NEWUSER_CLICK_GET_MONEY2,
    3: ReportDef.GAME_NEWUSER_CLICK_GET_MONEY3,
  });

  constructor(
    private readonly _lobby: fui_lobbyscene,
    private readonly _guide: Guide,
  ) {
    this._view = _lobby.btn_getRedBag;
    // Nothing here keeps the glint; it gets the condition and its view at creation.
    new PacketGlint(this._view.effectContainer, this._view.png_icon, isWaiting).onShow();
    onTap(this._view, () => this._open());
    addPermanentListener([EventDef.REDBAG_CACHECHANGE, EventDef.GAME_LEVELUP], this.refresh, this);
  }

  refresh(): void {
    const nextLevel = GameMgr.Inst.getNextRedBagLevel();
    // Hidden if nothing waits and no later level brings a packet. A visible button on the page
    // 'waiting' therefore has a `nextLevel` above 0, so its text never promises level 0.
    this._view.visible = !platform.noMoney && (isWaiting() || nextLevel > 0);
    this._view.state.selectedPage = isWaiting() ? 'ready' : 'waiting';
    this._view.t_nextDesc.text = `${nextLevel}级可领取`;
  }

  /** Lets red packets fly here from the level-up button. */
  flyPacketsHere(): void {
    if (platform.noMoney) return;
    // The packets start at 0, 100, up to 900 ms and fly for 500 ms each, so the last one lands
    // after about 1400 ms.
    for (let index = 0; index < ARRIVING_PACKET_COUNT; index++)
      timers.once(index * PACKET_STEP_MS, () => this._flyOnePacketHere(), this);
  }

  private _flyOnePacketHere(): void {
    const packet = fui_flyRedBag.createInstance();
    const { x, y } = this._lobby.btn_LevelUp.stageCenter();
    packet.setXY(x, y);
    this._lobby.flyRedBagContainter.addChild(packet);
    // Each packet is made for a single flight. Passing `dispose` as the callback, with the packet
    // as its `this`, removes it on arrival; otherwise ten more would pile up in the container with
    // each call.
    BezierTween.randomTo(packet, this._view.effectContainer.stageCenter(), FLIGHT_MS, packet.dispose, packet);
  }

  private _open(): void {
    this._reportTap();
    // The tap is reported and recorded before the check, so it counts even if no packet waits and
    // the player only gets the notice.
    this._guide.recordTap(GuideStep.packet);
    qj_common.tovik.reportEvent(ReportDef.EVENT_LevelRedBag_Click_InLobby);
    if (isWaiting()) GameMgr.Inst.GetRedBagByLevelUp(true);
    else Notice.show('未达到等级');
    this._guide.advance();
  }
}
