import { qj_common } from '../../../../com/index.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { fui_winAnswerAgain } from '../../fui/game.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';
import { QuizOffer } from './QuizOffer.ts';

interface WrongAnswer {
  callBack(retry: boolean): void;
}

/** Opens after a wrong answer. The player watches a video to try the question again, or goes on to the next. */
export default class WinAnswerAgain extends WindowBase<WrongAnswer> {
  declare contentPane: fui_winAnswerAgain;
  private _offer!: QuizOffer;
  private _callBack?: WrongAnswer['callBack'];

  override onConstructor(): void {
    this.contentPane = fui_winAnswerAgain.createInstance();
    this._offer = this.use(new QuizOffer(this.contentPane.btn_video, this.contentPane.extraRed));
    this.use(new WhileOpen(this)).every(1000, this._closeIfGameIsOver);
  }

  override onAllEvent(): void {
    const { btn_nextQuestion, btn_video } = this.contentPane;
    btn_nextQuestion.onClick(() => this._offer.takeWithoutVideo(() => this._nextQuestion()));
    btn_video.onClick(() =>
      this._offer.playVideo(ReportDef.Event_judge_answerErrorVideo, () => this._repeatQuestion()),
    );
  }

  override show(answer?: WrongAnswer): void {
    super.show();
    this._callBack = answer?.callBack;
  }

  /** Always calls back, because the quiz waits for the player's choice. */
  override hide(): void {
    const callBack = this._callBack;
    this._callBack = undefined;
    super.hide();
    callBack?.(false);
  }

  /** Closes this window if the quiz has closed for the day, because that ends the running game. */
  private _closeIfGameIsOver(): void {
    const isOver = this._callBack && GameDataMgr.Inst.getJudge_curStartTime() === null;
    if (isOver && !this._offer.isVideoUnderWay) this.hide();
  }

  private _nextQuestion(): void {
    qj_common.tovik.reportEvent(ReportDef.Event_judge_answerErrorNext);
    this.hide();
  }

  private _repeatQuestion(): void {
    const callBack = this._callBack;
    this._callBack = undefined;
    this.hide();
    callBack?.(true);
  }
}
