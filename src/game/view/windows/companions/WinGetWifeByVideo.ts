import { EventMgr } from '../../../control/event/EventMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { Offer } from '../../../control/game/videos/Offer.ts';
import { WifeMgr } from '../../../control/game/WifeMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { fui_winGetWifeByVideo } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';
import { showCompanion } from './portraits.ts';

interface CompanionForVideos {
  id: number;
  /** The number of videos that the player has to watch. */
  count: number;
}

/** Lets the player win a companion by watching videos. Videos stay counted if the player then chooses another companion. */
export default class WinGetWifeByVideo extends WindowBase<CompanionForVideos> {
  declare contentPane: fui_winGetWifeByVideo;
  private readonly _offer = this.use(new Offer());
  private _companion!: CompanionForVideos;

  override onConstructor(): void {
    this.contentPane = fui_winGetWifeByVideo.createInstance();
  }

  override onAllEvent(): void {
    this.contentPane.btn_close.onClick(this.hide, this);
    this.contentPane.btn_videoGet.onClick(() =>
      this._offer.playVideo({
        id: ReportDef.EVENT_WIFE_GETAFTERFREE_VIDEO,
        isRepeatable: true,
        watched: () => this._onWatched(),
      }),
    );
  }

  override show(companion?: CompanionForVideos): void {
    super.show();
    if (!this.checkParamOrClose(companion, companion?.count, 'WinGetWifeByVideo')) return;
    this._companion = companion;
    showCompanion(this.contentPane.role, companion.id);
    this._showVideoCount();
  }

  private _showVideoCount(): void {
    this.contentPane.video.text = `观看视频：${GameMgr.Inst.data.getWifeVideoCount}/${this._companion.count}`;
  }

  private _onWatched(): void {
    const { id, count } = this._companion;
    const fields = GameDataMgr.Inst;
    const saved = GameMgr.Inst.data;
    fields.setGetWifeVideoCount(saved.getWifeVideoCount + 1);
    if (saved.getWifeVideoCount < count) {
      this._showVideoCount();
      return;
    }
    this.hide();
    fields.addWife(id, WifeMgr.Inst.freeWife_maxLevel);
    EventMgr.Inst.SendEvent(EventDef.Game_WinWifeToView, id);
    fields.setGetWifeCountAfterFreeByVideo(saved.getWifeCountAfterFreeByVideo + 1);
    fields.setGetWifeVideoCount(0);
  }
}
