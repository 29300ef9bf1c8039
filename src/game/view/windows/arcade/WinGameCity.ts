/*
 * Opens one of the game scenes on a tap, after a click sound and a usage report. When opened as a
 * guide, it also places a finger on one of the game buttons. A stored counter picks that button,
 * so the finger moves on with each guided opening.
 */
import { qj_common } from '../../../../com/index.ts';
import type { UIObject } from '../../../../ui/index.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import type { SceneClass } from '../../../control/screens.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { CattleScene } from '../../cattle/CattleScene.ts';
import { Notice } from '../../component/Notice.ts';
import { fui_winGameCity } from '../../fui/game.ts';
import { HoodleScene } from '../../hoodle/HoodleScene.ts';
import { TurtleScene } from '../../turtle/TurtleScene.ts';
import WindowBase from '../WindowBase.ts';

interface HubVisit {
  isShowGuide?: boolean;
}

/** The menu from which the player enters the three cash games. */
export default class WinGameCity extends WindowBase<HubVisit> {
  declare contentPane: fui_winGameCity;

  override onConstructor(): void {
    this.contentPane = fui_winGameCity.createInstance();
  }

  override onAllEvent(): void {
    const pane = this.contentPane;
    pane.btn_hoodle.onClick(() => this._enterGame(HoodleScene, '1'));
    pane.btn_cattle.onClick(() => this._enterGame(CattleScene, '2'));
    pane.btn_turtle.onClick(() => this._enterGame(TurtleScene, '3'));
    pane.btn_whatGame.onClick(showMoreGamesToast);
    pane.btn_close.onClick(this.hide, this);
  }

  /**
   * Sets the guide page on every opening, because the pane is kept and would otherwise still show
   * the finger from an earlier visit. Visits without the guide leave the counter alone.
   */
  override show({ isShowGuide = false }: HubVisit = {}): void {
    super.show();
    const { guideState, btn_cattle, btn_hoodle, btn_turtle } = this.contentPane;
    guideState.selectedIndex = Number(isShowGuide);
    if (!isShowGuide) return;
    const count = GameMgr.Inst.data.gameCityGuideCount + 1;
    GameDataMgr.Inst.setGameCityGuideCount(count);
    // The remainder picks the button: a stored 0 becomes 1 and points at `btn_hoodle`, then 2
    // gives `btn_turtle`, and 3 gives remainder 0, `btn_cattle`.
    this._pointAt([btn_cattle, btn_hoodle, btn_turtle][count % 3]);
  }

  private _pointAt({ x, y, width, height }: UIObject): void {
    this.contentPane.finger.setXY(x + width / 2, y + height / 2);
  }

  /**
   * `reportedAs` identifies the game in the reports, so each button must keep its own value even
   * if the buttons are rearranged.
   */
  private _enterGame(scene: SceneClass, reportedAs: string): void {
    QJCommonMgr.Inst.playButton();
    qj_common.tovik.reportEvent(ReportDef.EVENT_GAMECITY_PLAYGAME, reportedAs);
    ViewMgr.Inst.showScene(scene);
  }
}

function showMoreGamesToast(): void {
  QJCommonMgr.Inst.playButton();
  Notice.show('暂未开放，敬请期待');
}
