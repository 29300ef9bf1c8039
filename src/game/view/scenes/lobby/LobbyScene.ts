import { uiRoot } from '../../../../ui/index.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { LevelMgr } from '../../../control/game/LevelMgr.ts';
import { TimeBindType, TimeMgr } from '../../../control/TimeMgr.ts';
import { fui_lobbyscene } from '../../fui/game.ts';
import { SceneBase } from '../SceneBase.ts';

export class LobbyScene extends SceneBase {
  declare view: fui_lobbyscene;
  showJumpSkeCount = 0;

  init(): void {
    GameMgr.Inst.createCashServerMessage();
    this.view = fui_lobbyscene.createInstance();
    this.view.setSize(uiRoot.width, uiRoot.height);
    const v = this.view;
    for (const overlay of [v.guide, v.guide_redbag, v.touchmask, v.touchmaskByUpCar, v.maskByCarInfo, v.car_Info, v.moreGameComp, v.feisheng, v.btn_box, v.btn_GM]) overlay.visible = false;
  }

  UpdateTimeCoinProgress(value: number, max: number): void {
    this.view.timeCoinComp.progress.max = max;
    this.view.timeCoinComp.progress.value = value;
  }

  parabolaCoin(): void {
    TimeMgr.Inst.addNativeTimer(1500, TimeBindType.Delay, () => LevelMgr.Inst.addCoinByTime(), this);
  }

  updataTimeCoinState(): void {
    this.view.timeCoinComp.coinState.selectedIndex = Math.min(3, Math.ceil(this.showJumpSkeCount / 2));
  }

  checkTimeCoinGuide(): void {}
}
