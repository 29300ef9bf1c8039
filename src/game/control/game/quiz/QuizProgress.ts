import { GameDef } from '../../../def/GameDef.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { LevelMgr } from '../LevelMgr.ts';
import { gameTime, record, store } from '../save/access.ts';
import { quizHours, todayAt } from './QuizHours.ts';

const COIN_SHARE_RISE_PER_ANSWER = 0.005;

const fields = () => GameDataMgr.Inst;

/** The current season and game of the quiz. Both are in the save record, so a game goes on after a restart. */
export class QuizProgress {
  /** How many questions the player has answered in this game. Also the index of the next question. */
  get answers(): number {
    return fields().getJudge_curAnswerCount();
  }

  set answers(count: number) {
    fields().setJudge_curAnswerCount(Math.max(count, 0));
  }

  get errors(): number {
    return fields().getJudge_curErrorCount();
  }

  set errors(count: number) {
    fields().setJudge_curErrorCount(Math.max(count, 0));
  }

  get rightCount(): number {
    return Math.max(this.answers - this.errors, 0);
  }

  get hearts(): number {
    return Math.max(GameDef.JUDGE_ERROR_MAX - this.errors, 0);
  }

  /** The coins for the last right answer. Each right answer pays more than the one before. */
  get lastRightAnswerCoins(): number {
    return LevelMgr.Inst.config.gold_video * COIN_SHARE_RISE_PER_ANSWER * this.rightCount;
  }

  /** The coins for all right answers of this game. */
  get coins(): number {
    return (this.lastRightAnswerCoins * (this.rightCount + 1)) / 2;
  }

  get isRunning(): boolean {
    return Boolean(fields().getJudge_curStartTime());
  }

  /** Whether the next game needs no video: it is the first of the season, or a video has already paid for it. */
  get isNextGameFree(): boolean {
    return this.hasSeasonEnded || this._isFirstOfSeason || record().judge_paidCount > 0;
  }

  /** Saves that the player has watched a video for a game. The next game uses this up. */
  addPaidGame(): void {
    record().judge_paidCount++;
    store();
  }

  /** How many milliseconds the game has taken so far, including the time away from the app and the penalties for errors. */
  get elapsedMsWithPenalties(): number {
    const start = fields().getJudge_curStartTime() ?? gameTime();
    return gameTime() - start + this.errors * GameDef.Judge_Error_Punishment_time_s * 1000;
  }

  /** When the current season ends. Undefined while the quiz is closed. */
  get seasonEnd(): number | undefined {
    const hours = quizHours.getCurJudgeTime();
    return hours ? todayAt(hours[1]) : undefined;
  }

  /** Whether the saved season has ended. Also true while the quiz is closed. */
  get hasSeasonEnded(): boolean {
    const hours = quizHours.getCurJudgeTime();
    const stamp = fields().getJudge_curSeasonTime() ?? 0;
    return !hours || stamp < todayAt(hours[0]) || stamp >= todayAt(hours[1]);
  }

  /** Whether a new season has begun since the last call. If so, ends the old season's game and resets the counts. */
  resetIfNewSeason(): boolean {
    if (!this.hasSeasonEnded) return false;
    if (this.isRunning) this.endUnfinished();
    fields().setJudge_curSeasonTime(gameTime());
    fields().setJudge_curTimeHasPlayCount(0);
    this._clearAnswersAndErrors();
    return true;
  }

  /** Starts a game. Call this when its questions have arrived. */
  begin(): void {
    if (!this._isFirstOfSeason) record().judge_paidCount = Math.max(record().judge_paidCount - 1, 0);
    fields().setDailyJudgeCount(fields().getDailyJudgeCount() + 1);
    fields().setJudge_curStartTime(gameTime());
    fields().setJudge_curTimeHasPlayCount(fields().getJudge_curTimeHasPlayCount() + 1);
    this._clearAnswersAndErrors();
  }

  end(): void {
    fields().setJudge_curStartTime(null);
  }

  /**
   * Ends a game that the player couldn't finish before the quiz closed, and tells the player. The game pays no coins. If it was
   * paid for with a video, the player can play another one for free.
   */
  endUnfinished(): void {
    const wasFirstOfSeason = fields().getJudge_curTimeHasPlayCount() <= 1;
    if (!wasFirstOfSeason) this.addPaidGame();
    this.end();
    const next = record().judge_paidCount > 0 ? '，可免费再玩一局' : '';
    Notice.show(`活动结束时没答完的一局不发仙玉${next}`);
  }

  private get _isFirstOfSeason(): boolean {
    return fields().getJudge_curTimeHasPlayCount() === 0;
  }

  private _clearAnswersAndErrors(): void {
    this.answers = 0;
    this.errors = 0;
  }
}
