import { fui_winJudgeRule } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';
import { quizPrizes } from './quizPrizes.ts';

/** The rules of the quiz, and the prizes of its ranking. */
export default class WinJudgeRule extends WindowBase {
  declare contentPane: fui_winJudgeRule;

  override onConstructor(): void {
    this.contentPane = fui_winJudgeRule.createInstance();
    quizPrizes().showIn(this.contentPane.list);
  }

  override onAllEvent(): void {
    this.contentPane.btn_back.onClick(this.hide, this);
  }
}
