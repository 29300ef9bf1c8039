import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { LevelMgr } from '../../../control/game/LevelMgr.ts';
import { Offer } from '../../../control/game/videos/Offer.ts';
import { WifeMgr } from '../../../control/game/WifeMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { fui_winWifeBoxReward } from '../../fui/game.ts';
import WinGetCoin from '../reward/WinGetCoin.ts';
import { Sweep } from '../shared/Sweep.ts';
import WindowBase from '../WindowBase.ts';

const coinsForVideo = () => LevelMgr.Inst.config.gold_video;
const coinsWithoutVideo = () => coinsForVideo() / 10;

/** Pays the coins in a companion's box, or ten times as many for a video. */
export default class WinWifeBoxReward extends WindowBase<{ id: number }> {
  declare contentPane: fui_winWifeBoxReward;
  private readonly _offer = this.use(new Offer());
  private _id = 0;

  override onConstructor(): void {
    this.contentPane = fui_winWifeBoxReward.createInstance();
    this.use(new Sweep(this.contentPane.btn_tenGet.effectContainer));
  }

  override onAllEvent(): void {
    const { btn_back, btn_normalGet, btn_tenGet } = this.contentPane;
    btn_back.onClick(this.hide, this);
    btn_normalGet.onClick(() => this._offer.takeWithoutVideo(() => this._pay(this._id, coinsWithoutVideo())));
    btn_tenGet.onClick(this._playVideoForTenfoldCoins, this);
  }

  override show(box?: { id: number }): void {
    super.show();
    if (!this.checkParamOrClose(box, box?.id, 'WinWifeBoxReward')) return;
    this._id = box.id;
    this.contentPane.t_count.text = String(Math.floor(coinsWithoutVideo()));
  }

  private _playVideoForTenfoldCoins(): void {
    const id = this._id;
    const isStillAvailable = () => !WifeMgr.Inst.checkHasGetWifeBoxByID(id);
    const watched = () => this._pay(id, coinsForVideo());
    this._offer.playVideo({ id: ReportDef.EVENT_WIFE_GETBOXVIDEO, isStillAvailable, watched });
  }

  private _pay(id: number, value: number): void {
    GameDataMgr.Inst.addWife_HasGetBoxIDList(id);
    ViewMgr.Inst.showWindow(WinGetCoin, { value });
    if (id === this._id) this.hide();
  }
}
