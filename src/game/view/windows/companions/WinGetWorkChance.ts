import { EventMgr } from '../../../control/event/EventMgr.ts';
import { SectMgr } from '../../../control/game/SectMgr.ts';
import { Offer } from '../../../control/game/shared/Offer.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { VideoParma } from '../../../def/VideoParma.ts';
import { fui_winGetWorkChance } from '../../fui/game.ts';
import { PotBar } from '../shared/PotBar.ts';
import { Sweep } from '../shared/Sweep.ts';
import WindowBase from '../WindowBase.ts';

/** The fourth work place for a video. It is shown with the id of the companion who waits for it, or 0. */
export default class WinGetWorkChance extends WindowBase<number> {
  declare contentPane: fui_winGetWorkChance;
  private readonly _offer = this.use(new Offer());
  private _wifeId = 0;

  override onConstructor(): void {
    this.contentPane = fui_winGetWorkChance.createInstance();
    this.use(new Sweep(this.contentPane.btn_videoGet.effectContainer, { file: LoadDef.SK_saoguang }));
    this.use(new PotBar(this.contentPane.extraRed, SectMgr.Inst.pot, { asks: true }));
  }

  override onAllEvent(): void {
    this.contentPane.btn_videoGet.onClick(this._askForVideo, this);
    this.contentPane.btn_close.onClick(this.hide, this);
  }

  override show(wifeId = 0): void {
    super.show();
    this._wifeId = wifeId;
    this._offer.force(() => this._askForVideo());
  }

  private _askForVideo(): void {
    this._offer.video({
      id: ReportDef.EVENT_WIFE_EXTRAWORKPLACE,
      end: SectMgr.Inst.pot.videoEnd(VideoParma.Work),
      watched: () => {
        this.hide();
        EventMgr.Inst.SendEvent(EventDef.Game_WifeWorkChance, this._wifeId);
      },
    });
  }
}
