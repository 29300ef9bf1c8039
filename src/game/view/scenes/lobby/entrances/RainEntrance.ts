import { qj_common, TimeUtils } from '../../../../../com/index.ts';
import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../../../control/game/QJCommonMgr.ts';
import { Offer } from '../../../../control/game/videos/Offer.ts';
import { screens } from '../../../../control/screens.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import { Notice } from '../../../component/Notice.ts';
import type { fui_BtnRedBagRain } from '../../../fui/game.ts';
import { RedBagRainScene } from '../../pastimes/RedBagRainScene.ts';
import type { LobbyPart } from '../LobbyPart.ts';
import { newcomerTapReporter } from '../newcomerTapReporter.ts';

const rainsLeft = () =>
  Math.max(0, GameDef.RedBagRain_DailyCountMax - GameDataMgr.Inst.getDailyRedBagRainCount());
const coolingMs = () =>
  GameDataMgr.Inst.getLastRedBagRainTime() + GameDef.CoolingTime_InRain_ms - QJCommonMgr.Inst.nowTime;

/** The entrance to the red-packet rain. The player can have a few rains a day, each for a video, with a pause in between. */
export class RainEntrance implements LobbyPart {
  private readonly _offer = new Offer();
  private readonly _reportTap = newcomerTapReporter({ 1: ReportDef.GAME_NEWUSER_CLICK_MONEY_RAIN });

  constructor(private readonly _view: fui_BtnRedBagRain) {
    _view.onClick(this._enter, this);
    addPermanentListener([EventDef.REDBAG_RAINCOUNT_CHANGE], this.refresh, this);
  }

  refresh(): void {
    const isCooling = rainsLeft() > 0 && coolingMs() > 0;
    this._view.t_Desc.text = isCooling
      ? `冷却：${TimeUtils.getTimeMMSS(coolingMs())}`
      : `今日免费${rainsLeft()}次`;
  }

  tick(): void {
    this.refresh();
  }

  private _enter(): void {
    this._reportTap();
    qj_common.tovik.reportEvent(ReportDef.EVENT_RedBagRain_Click);
    if (GameMgr.Inst.data.isRedBagRainPaid) ViewMgr.Inst.showScene(RedBagRainScene);
    else if (rainsLeft() === 0) Notice.show('今日红包雨次数已达上限');
    else if (coolingMs() > 0) Notice.show('下次免费时间还未开始');
    else this._playVideoForRain();
  }

  private _playVideoForRain(): void {
    this._offer.playVideo({
      id: ReportDef.EVENT_RedBagRain_Video,
      isRepeatable: true,
      watched: () => this._startOrSaveRain(),
    });
  }

  /** Starts the rain if the player is in the lobby and not busy. Otherwise, the next tap on the entrance starts it. */
  private _startOrSaveRain(): void {
    GameDataMgr.Inst.setIsRedBagRainPaid(true);
    if (ViewMgr.Inst.getScene(screens.LobbyScene)?.isShowing && ViewMgr.Inst.canInterruptPlayer)
      ViewMgr.Inst.showScene(RedBagRainScene);
    else Notice.show('红包雨已为您备好，回大厅再点即可开始');
  }
}
