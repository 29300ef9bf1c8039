import { CSTortoiseNetVO } from '../../model/netvo/miniGames.ts';
import { CashGame } from './arcade/CashGame.ts';
import type { MiniGameServerMessage } from './arcade/MiniGameServerMessage.ts';
import { TryStart } from './arcade/TryStart.ts';
import { TURTLE } from './arcade/terms.ts';
import { record, store } from './save/access.ts';

/**
 * The type of the request that starts a game. With `isSix`, the same request reports that the player has won, with a tower of
 * six floors.
 */
export const START_OR_WIN_REQUEST_TYPE = 1;
const GUIDED_GAME_COUNT = 3;

/** The turtle game's tries and prizes. */
export class TurtleMgr {
  private static _inst: TurtleMgr | undefined;

  static get Inst(): TurtleMgr {
    TurtleMgr._inst ??= new TurtleMgr();
    return TurtleMgr._inst;
  }

  readonly game = new CashGame(TURTLE);
  readonly tryStart = new TryStart(this.game, {
    request: () => CSTortoiseNetVO.creat(START_OR_WIN_REQUEST_TYPE),
    isRefusal: error => error !== 0,
  });
  /** How many seconds the player has to drop each turtle. */
  readonly gameCoundownSeconds = 20;

  get severMessage(): MiniGameServerMessage {
    return this.game.state;
  }

  set severMessage(state: MiniGameServerMessage) {
    this.game.state = state;
  }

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
