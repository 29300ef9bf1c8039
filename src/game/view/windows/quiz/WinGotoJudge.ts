import { ViewMgr } from '../../../control/ViewMgr.ts';
import { fui_winGotoJudge } from '../../fui/game.ts';
import { JudgeScene } from '../../scenes/quiz/JudgeScene.ts';
import WindowBase from '../WindowBase.ts';

/** Tells the player that the quiz has just opened, with a button that leads there. */
export default class WinGotoJudge extends WindowBase {
  declare contentPane: fui_winGotoJudge;

  override onConstructor(): void {
    this.contentPane = fui_winGotoJudge.createInstance();
  }

  override onAllEvent(): void {
    this.contentPane.btn_back.onClick(this.hide, this);
    this.contentPane.btn_goto.onClick(this._goToQuiz, this);
  }

  private _goToQuiz(): void {
    this.hide();
    ViewMgr.Inst.showScene(JudgeScene);
  }
}
