import { qj_common } from '../../../../com/index.ts';
import { timers } from '../../../../engine/index.ts';
import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { JudgeMgr } from '../../../control/game/JudgeMgr.ts';
import type { QuizProgress } from '../../../control/game/quiz/QuizProgress.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { CSMkAnswerNetVO } from '../../../model/netvo/quiz.ts';
import WinAnswerAgain from '../../windows/quiz/WinAnswerAgain.ts';
import type { QuizResult } from '../../windows/quiz/WinJudgeResult.ts';
import type { Court, Idiom, Side } from './Court.ts';

export const QUESTION_COUNT = 20;
const CHANGE_MS = 500;
const APPEAR_MS = 500;
const AFTER_RIGHT_MS = 1000;
const AFTER_WRONG_MS = 2000;
const AFTER_ACCEPTED_MISTAKE_MS = 100;

/** Returns the idioms with these ids. If the table lacks an id, the game has one question less. */
export const questionsOf = (wordList: number[]): Idiom[] =>
  wordList.flatMap(id => ConfigMgr.Inst.GetJudgeWordVOById(id) ?? []).slice(0, QUESTION_COUNT);

/** Runs one quiz game, starting at the question where the saved game has stopped. */
export class QuizGame {
  private _wrongSide: Side = 0;
  private _isDiscarded = false;
  /** The next step of the game. If the game is paused, `resume` runs it. */
  private _next?: () => void;

  constructor(
    private readonly _court: Court,
    private readonly _progress: QuizProgress,
    private readonly _questions: Idiom[],
    private readonly _onOver: (result: QuizResult) => void,
  ) {
    _court.showGame(QUESTION_COUNT, _progress.answers, _progress.hearts);
    _court.showCoins(_progress.coins);
    _court.showElapsedTime(_progress.elapsedMsWithPenalties);
    this._nextQuestionOrEnd();
  }

  /** Stops the game. Call this instead of `pause` if the game won't continue. */
  discard(): void {
    this._isDiscarded = true;
    this.pause();
  }

  pause(): void {
    timers.clearAll(this);
  }

  resume(): void {
    if (this._next) this._schedule(CHANGE_MS, this._next);
  }

  /** If the player has answered all questions, ends the game without further steps, pays it, and returns true. */
  endIfAnswered(): boolean {
    if (this._progress.answers < this._questions.length) return false;
    this.discard();
    this._gameOver();
    return true;
  }

  guess(side: Side): void {
    const [court, progress] = [this._court, this._progress];
    const sort = progress.answers++;
    const { id, word, fill, err } = this._questions[sort];
    const isRight = side !== this._wrongSide;
    const answer = CSMkAnswerNetVO.creat(id, isRight ? word[fill] : err, sort);
    court.takesTaps = false;
    court.showChoice(side, fill);
    if (isRight) {
      court.showRight();
      court.moveBar(progress.answers);
      JudgeMgr.Inst.reportAnswer(answer);
      const coins = progress.lastRightAnswerCoins;
      this._schedule(AFTER_RIGHT_MS, () => this._toastCoinsAndContinue(coins));
    } else {
      progress.errors++;
      court.showWrong(progress.hearts);
      this._schedule(AFTER_WRONG_MS, () => this._offerRetry(answer));
    }
    court.showCoins(progress.coins);
  }

  private _toastCoinsAndContinue(coins: number): void {
    this._court.toastCoins(coins);
    this._nextQuestionOrEnd();
  }

  private _offerRetry(answer: CSMkAnswerNetVO): void {
    const callBack = (retry: boolean) => {
      // If the quiz has closed during the video, this game is lost. So let the video pay for the next game.
      if (retry && (this._isDiscarded || this._progress.hasSeasonEnded)) this._progress.addPaidGame();
      else if (this._isDiscarded) return;
      else if (retry) this._retry();
      else this._acceptMistake(answer);
    };
    ViewMgr.Inst.showWindow(WinAnswerAgain, { callBack });
  }

  /** Undoes the wrong answer. The backend is never told about it. */
  private _retry(): void {
    this._progress.answers--;
    this._progress.errors--;
    this._court.returnHeart(this._progress.hearts);
    this._nextQuestionOrEnd();
  }

  private _acceptMistake(wrongAnswer: CSMkAnswerNetVO): void {
    JudgeMgr.Inst.reportAnswer(wrongAnswer);
    if (!this._progress.hearts) {
      this._gameOver();
      return;
    }
    this._court.moveBar(this._progress.answers);
    this._schedule(AFTER_ACCEPTED_MISTAKE_MS, () => this._nextQuestionOrEnd());
  }

  private _nextQuestionOrEnd(): void {
    const { answers, hearts } = this._progress;
    this._court.hideQuestion();
    if (answers < this._questions.length && hearts) this._schedule(CHANGE_MS, () => this._ask());
    else {
      const isPerfect = this._progress.rightCount === QUESTION_COUNT;
      this._gameOver();
      this._court.showCompletionBanner();
      if (isPerfect) this._court.celebratePerfectGame();
    }
  }

  private _ask(): void {
    const { answers } = this._progress;
    const question = this._questions[answers];
    const offers = [question.word[question.fill], question.word[question.fill]];
    this._wrongSide = Math.random() > 0.5 ? 0 : 1;
    offers[this._wrongSide] = question.err;
    this._court.showQuestion(answers + 1, question, offers);
    this._schedule(APPEAR_MS, () => {
      this._court.takesTaps = true;
    });
  }

  private _schedule(ms: number, next: () => void): void {
    this._next = next;
    timers.once(ms, this._runScheduledStep, this);
  }

  private _runScheduledStep(): void {
    const next = this._next;
    this._next = undefined;
    next?.();
  }

  private _gameOver(): void {
    const { coins: coin, hearts: hp, rightCount, elapsedMsWithPenalties: time } = this._progress;
    const result = { coin, hp, rightCount, time };
    qj_common.tovik.reportEvent(ReportDef.Event_judge_answerStatistics, rightCount, time);
    this._progress.end();
    this._onOver(result);
  }
}
