import { CSTortoiseNetVO } from '../../model/netvo/miniGames.ts';
import { CashGame } from './arcade/CashGame.ts';
import type { MiniGameServerMessage } from './arcade/MiniGameServerMessage.ts';
import { TryStart } from './arcade/TryStart.ts';
import { TURTLE } from './arcade/terms.ts';
import { record, store } from './save/access.ts';

/** The `type` with which a game is started, and its six floors are reported. */
export const PLAY_TYPE = 1;
const GUIDED_GAME_COUNT = 3;

/** What the turtle game keeps beyond one game. */
export class TurtleMgr {
  private static _inst: TurtleMgr | undefined;

  static get Inst(): TurtleMgr {
    TurtleMgr._inst ??= new TurtleMgr();
    return TurtleMgr._inst;
  }

  readonly game = new CashGame(TURTLE);
  readonly tryStart = new TryStart(this.game, {
    request: () => CSTortoiseNetVO.creat(PLAY_TYPE),
    isRefusal: error => error !== 0,
  });
  /** For each drop. */
  readonly gameCoundownSeconds = 20;

  get severMessage(): MiniGameServerMessage {
    return this.game.state;
  }

  set severMessage(state: MiniGameServerMessage) {
    this.game.state = state;
  }

  /** The first games are helped. */
  get isGuided(): boolean {
    return this.getTurtleGuide() < GUIDED_GAME_COUNT;
  }

  sendUpdateServerMsg(done?: () => void): void {
    this.game.refresh(done);
  }

  getTurtleGuide(): number {
    return record().turtleGuide;
  }

  setTurtleGuide(games: number): void {
    record().turtleGuide = games;
    store();
  }
}
