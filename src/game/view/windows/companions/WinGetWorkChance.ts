import { EventMgr } from '../../../control/event/EventMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { SectMgr } from '../../../control/game/SectMgr.ts';
import { Offer } from '../../../control/game/videos/Offer.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { VideoParma } from '../../../def/VideoParma.ts';
import type { WorkType } from '../../../def/WorkType.ts';
import { fui_winGetWorkChance } from '../../fui/game.ts';
import { ExtraPacketBar } from '../shared/ExtraPacketBar.ts';
import { Sweep } from '../shared/Sweep.ts';
import WindowBase from '../WindowBase.ts';

interface FourthPlace {
  workType: WorkType;
  /** The id of the companion who will join the crew as its fourth member, or 0. */
  wifeId: number;
}

/** Offers a fourth place in the crew for one kind of work. The player unlocks the place by watching a video. */
export default class WinGetWorkChance extends WindowBase<FourthPlace> {
  declare contentPane: fui_winGetWorkChance;
  private readonly _offer = this.use(new Offer());
  private _place!: FourthPlace;

  override onConstructor(): void {
    this.contentPane = fui_winGetWorkChance.createInstance();
    this.use(new Sweep(this.contentPane.btn_videoGet.effectContainer, { file: LoadDef.SK_saoguang }));
    this.use(new ExtraPacketBar(this.contentPane.extraRed, SectMgr.Inst.extraPacket, { refreshes: true }));
  }

  override onAllEvent(): void {
    this.contentPane.btn_videoGet.onClick(this._askForVideo, this);
    this.contentPane.btn_close.onClick(this.hide, this);
  }

  override show(place: FourthPlace): void {
    super.show();
    this._place = place;
    this._offer.autoplayVideoWhenDue(() => this._askForVideo());
  }

  private _askForVideo(): void {
    const { workType } = this._place;
    this._offer.playVideo({
      id: ReportDef.EVENT_WIFE_EXTRAWORKPLACE,
      end: SectMgr.Inst.extraPacket.videoEnd(VideoParma.Work),
      watched: () => this._unlockPlace(workType),
    });
  }

  /**
   * Unlocks the crew's fourth place. If the window was reopened for another kind of work during the video, leaves the window
   * open.
   */
  private _unlockPlace(workType: WorkType): void {
    GameDataMgr.Inst.setWorkExtraChanceFlag(workType);
    if (workType !== this._place.workType) return;
    this.hide();
    EventMgr.Inst.SendEvent(EventDef.Game_WifeWorkChance, this._place);
  }
}
