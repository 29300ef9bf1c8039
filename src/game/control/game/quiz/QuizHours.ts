import { GameDef } from '../../../def/GameDef.ts';
import { atHour } from '../../../utils/atHour.ts';
import { gameTime } from '../save/access.ts';

/** Even fast players need about this long to answer all questions of a game. */
const SHORTEST_GAME_MS = 60_000;

/** The opening hours of the idiom quiz, in local time. */
class QuizHours {
  /** Returns the hours when the quiz has opened and will close, or null if it is closed now. */
  getCurJudgeTime(): number[] | null {
    const now = gameTime();
    return (
      GameDef.Judge_OpenTimeList.find(([start, end]) => todayAt(start) <= now && now < todayAt(end)) ?? null
    );
  }

  /** Whether a game that begins now can be finished before the quiz closes. */
  get hasTimeForGame(): boolean {
    const hours = this.getCurJudgeTime();
    return hours !== null && todayAt(hours[1]) - gameTime() >= SHORTEST_GAME_MS;
  }

  getNextJudgeOpenTime(): number {
    const starts = GameDef.Judge_OpenTimeList.map(([start]) => todayAt(start));
    return starts.find(start => start > gameTime()) ?? starts[0] + GameDef.ONEDAY;
  }
}

export const quizHours = new QuizHours();

export const todayAt = (hour: number): number => atHour(gameTime(), hour);
