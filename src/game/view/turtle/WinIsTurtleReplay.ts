import { qj_common } from '../../../com/index.ts';
import { TurtleMgr } from '../../control/game/TurtleMgr.ts';
import { Offer, STEP_NUMBERS } from '../../control/game/videos/Offer.ts';
import { EventDef } from '../../def/EventDef.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import { VideoParma } from '../../def/VideoParma.ts';
import { fui_winIsTurtleReplay } from '../fui/game.ts';
import { Attention } from '../windows/shared/Attention.ts';
import { ExtraPacketBar } from '../windows/shared/ExtraPacketBar.ts';
import { WhileOpen } from '../windows/shared/WhileOpen.ts';
import WindowBase from '../windows/WindowBase.ts';

interface ReplayOffer {
  /** The height of the tower, including the turtle at its base. */
  index: number;
  callBack(replays: boolean): void;
}

/** Opens after the player has dropped a turtle that is wider than the one beneath. For a video, they can drop it again. */
export default class WinIsTurtleReplay extends WindowBase<ReplayOffer> {
  declare contentPane: fui_winIsTurtleReplay;
  private readonly _offer = this.use(new Offer());
  private _floor = 2;
  private _callBack?: ReplayOffer['callBack'];

  override onConstructor(): void {
    this.contentPane = fui_winIsTurtleReplay.createInstance();
    this.use(new ExtraPacketBar(this.contentPane.extraRed, TurtleMgr.Inst.game.extraPacket));
    this.use(new Attention(this.contentPane.btn_VideoGet));
    // If the player leaves the scene, the game ends, so close this window.
    this.use(new WhileOpen(this)).on(EventDef.Turtle_Reset, this.hide);
  }

  override onAllEvent(): void {
    this.contentPane.btn_VideoGet.onClick(this._askForVideo, this);
    this.contentPane.btn_noNeed.onClick(() => this._offer.takeWithoutVideo(() => this._answer(false)));
  }

  override show(offer?: ReplayOffer): void {
    super.show();
    this._callBack = offer?.callBack;
    if (offer && offer.index > 0) this._floor = offer.index + 1;
    this.contentPane.t_desc.text = `就快成功了！<br>是否需要在第${this._floor}层重来`;
  }

  private _askForVideo(): void {
    const id = ReportDef.EVENT_TURTLE_REPLAY_VIDEO;
    this._offer.playVideo({
      id,
      end: TurtleMgr.Inst.game.extraPacket.videoEnd(VideoParma.TurtleOther),
      report: step => qj_common.tovik.reportEvent(id, STEP_NUMBERS[step], this._floor),
      accepted: () => this._answer(true),
    });
  }

  private _answer(replays: boolean): void {
    if (this.isHide) return;
    this.hide();
    this._callBack?.(replays);
  }
}
