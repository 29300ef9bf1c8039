import { GameDef } from '../../../def/GameDef.ts';
import { atHour } from '../../../utils/atHour.ts';
import { gameTime } from '../save/access.ts';

/** The opening hours of the idiom quiz, in local time. */
class QuizHours {
  /** Returns the hours when the quiz has opened and will close, or null if it is closed now. */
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
