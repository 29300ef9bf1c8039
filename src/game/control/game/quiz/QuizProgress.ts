import { GameDef } from '../../../def/GameDef.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { LevelMgr } from '../LevelMgr.ts';
import { gameTime, record, store } from '../save/access.ts';
import { quizHours, todayAt } from '../state/QuizHours.ts';

const COIN_SHARE_PER_ANSWER = 0.005;

const fields = () => GameDataMgr.Inst;

/** The season and the game in progress. All of it lies in the save, so a game survives a restart. */
export class QuizProgress {
  /** Also the index of the next question. */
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

  /** Each right answer is worth one share more than the one before. */
  get lastAnswerCoins(): number {
    return LevelMgr.Inst.config.gold_video * COIN_SHARE_PER_ANSWER * this.rightCount;
  }

  get coins(): number {
    return (this.lastAnswerCoins * (this.rightCount + 1)) / 2;
  }

  get isRunning(): boolean {
    return Boolean(fields().getJudge_curStartTime());
  }

  /** The first game of a season is, and so is one that a video has paid for already. */
  get isNextGameFree(): boolean {
    return this._isNewSeason || this._isFirstOfSeason || record().judge_paidCount > 0;
  }

  /** A video has paid for a game. It is owed until one has begun. */
  addPaidGame(): void {
    record().judge_paidCount++;
    store();
  }

  /** In ms, with the time away and the penalties. */
  get elapsedMs(): number {
    const start = fields().getJudge_curStartTime() ?? gameTime();
    return gameTime() - start + this.errors * GameDef.Judge_Error_Punishment_time_s * 1000;
  }

  /** When the opening that runs will close; undefined outside the hours. */
  get seasonEnd(): number | undefined {
    const hours = quizHours.getCurJudgeTime();
    return hours ? todayAt(hours[1]) : undefined;
  }

  /** True when a new season has begun since the last entry. Its game is then forgotten. */
  resetIfNewSeason(): boolean {
    if (!this._isNewSeason) return false;
    fields().setJudge_curSeasonTime(gameTime());
    fields().setJudge_curTimeHasPlayCount(0);
    this.end();
    this._clearCounts();
    return true;
  }

  /** When the questions are there. */
  begin(): void {
    if (!this._isFirstOfSeason) record().judge_paidCount = Math.max(record().judge_paidCount - 1, 0);
    fields().setDailyJudgeCount(fields().getDailyJudgeCount() + 1);
    fields().setJudge_curStartTime(gameTime());
    fields().setJudge_curTimeHasPlayCount(fields().getJudge_curTimeHasPlayCount() + 1);
    this._clearCounts();
  }

  end(): void {
    fields().setJudge_curStartTime(null);
  }

  private get _isNewSeason(): boolean {
    const hours = quizHours.getCurJudgeTime();
    const stamp = fields().getJudge_curSeasonTime() ?? 0;
    return !hours || stamp < todayAt(hours[0]) || stamp >= todayAt(hours[1]);
  }

  private get _isFirstOfSeason(): boolean {
    return fields().getJudge_curTimeHasPlayCount() === 0;
  }

  private _clearCounts(): void {
    this.answers = 0;
    this.errors = 0;
  }
}
