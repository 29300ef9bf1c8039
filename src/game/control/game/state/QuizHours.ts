import { GameDef } from '../../../def/GameDef.ts';
import { atHour } from '../../../utils/atHour.ts';
import { gameTime } from '../save/access.ts';

/** When the idiom quiz is open, in local hours. */
class QuizHours {
  /** The first and the closing hour of the opening that runs, or null. */
  getCurJudgeTime(): number[] | null {
    const now = gameTime();
    return (
      GameDef.Judge_OpenTimeList.find(([start, end]) => todayAt(start) <= now && now < todayAt(end)) ?? null
    );
  }

  getNextJudgeOpenTime(): number {
    const starts = GameDef.Judge_OpenTimeList.map(([start]) => todayAt(start));
    return starts.find(start => start > gameTime()) ?? starts[0] + GameDef.ONEDAY;
  }
}

export const quizHours = new QuizHours();

export const todayAt = (hour: number): number => atHour(gameTime(), hour);
