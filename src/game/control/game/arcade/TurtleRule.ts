import { trace } from '../../../../com/index.ts';
import type { TurtlesStageDifficultyRow } from '../../../model/confvo/miniGameRows.ts';
import { ConfigMgr } from '../../ConfigMgr.ts';

/** In the table, the difficulty depends on how much the player has earned. The game uses this sum for all players instead. */
const ASSUMED_PLAYER_EARNINGS_YUAN = 1;
const FLOORS_TO_LEAVE_FIRST_STAGE = 4;
const MIN_FLOORS_COUNTED_AS_GOOD = 5;
const MAX_FLOORS_COUNTED_AS_POOR = 2;

/**
 * Makes the turtle game harder after several good games in a row, and easier after several poor ones. The difficulty isn't
 * saved, so it starts over when the app is restarted.
 */
export class TurtleRule {
  private _currStage = 0;
  private _difficulty = 1;
  private _consVitNum = 0;
  private _consFaiNum = 0;

  get currStage(): number {
    return this._currStage;
  }

  get difficulty(): number {
    return this._difficulty;
  }

  /** Call this after each game. `floors` is the height of the tower at the end. */
  identifyDifficulty(floors: number): void {
    const isFirstStage = this._currStage === 0;
    if (isFirstStage && floors < FLOORS_TO_LEAVE_FIRST_STAGE) return;
    this._checkStage();
    const stage = ConfigMgr.Inst.GetTurtlesStageDifficultyConfigByID(this._currStage);
    if (stage && !isFirstStage) this._adjustDifficultyToStreaks(floors, stage);
  }

  private _checkStage(): void {
    const stage = ConfigMgr.Inst.GetTurtlesStageDifficultyConfigList().find(
      ({ MoneyRegion: [low, high] }) =>
        low <= ASSUMED_PLAYER_EARNINGS_YUAN && ASSUMED_PLAYER_EARNINGS_YUAN < high,
    );
    if (!stage || stage.Stages === this._currStage) return;
    trace('更新叠乌龟游戏阶段！！---------');
    this._currStage = stage.Stages;
    this._difficulty = stage.InitialDifficulty;
  }

  private _adjustDifficultyToStreaks(floors: number, stage: TurtlesStageDifficultyRow): void {
    const [isGood, isPoor] = [floors >= MIN_FLOORS_COUNTED_AS_GOOD, floors <= MAX_FLOORS_COUNTED_AS_POOR];
    if (isGood && this._consVitNum >= stage.ConsecutiveVictoryNum) {
      this._difficulty++;
      trace('难度增加了 -+--+++--- ！');
    } else if (isPoor && this._consFaiNum >= stage.ContinuousFailureNum) {
      this._difficulty--;
      trace('难度降低了 --+-+-+---- ！');
    }
    this._consVitNum = isGood ? this._consVitNum + 1 : 0;
    this._consFaiNum = isPoor ? this._consFaiNum + 1 : 0;
    this._difficulty = Math.min(Math.max(this._difficulty, stage.LowestDifficulty), stage.HighestDifficulty);
  }
}
