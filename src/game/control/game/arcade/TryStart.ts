import type { OpenTry } from '../../../model/datavo/entries.ts';
import type { CSBaseNetVO } from '../../../model/netvo/CSBaseNetVO.ts';
import { readReply } from '../../../model/netvo/reply.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { NetMgr } from '../../NetMgr.ts';
import { type CashGame, NO_ANSWER_TEXT } from './CashGame.ts';
import { type MiniGameServerMessage, readMessage } from './MiniGameServerMessage.ts';

interface Rules {
  request(): CSBaseNetVO;
  /** Whether an answer with this code has taken no try. */
  isRefusal(error: number): boolean;
  /** What the backend has decided of the try, to be kept until it is played out. */
  readFate?(state: MiniGameServerMessage): Pick<OpenTry, 'slot' | 'yuan'>;
}

interface Outcomes {
  begun(open: OpenTry): void;
  refused(): void;
  /** No try was taken, or the next attempt will find out. */
  lost(): void;
}

/** Takes the tries of a game that waits for the backend's word before it begins. */
export class TryStart {
  constructor(
    private readonly _game: CashGame,
    private readonly _rules: Rules,
  ) {}

  /** Takes a try, or goes on with one that was cut off. It is open until the game sets it to nothing. */
  begin(outcomes: Outcomes): void {
    const { openTry } = this._game;
    if (!openTry) this._requestTry(outcomes);
    else if (openTry.before === undefined) outcomes.begun(openTry);
    else this._checkWhetherTaken(outcomes, () => this._requestTry(outcomes));
  }

  private _requestTry(outcomes: Outcomes): void {
    const { _game: game, _rules: rules } = this;
    const onReply = (text: string) => {
      const reply = readReply(text);
      if (reply?.error === undefined) this._checkWhetherTaken(outcomes, () => showLost(outcomes));
      else if (rules.isRefusal(reply.error)) {
        game.openTry = undefined;
        outcomes.refused();
        // The screen has shown a try that there isn't.
        game.stateRequest.send();
      } else {
        const state = readMessage(reply, game.state);
        if (!game.takeReply(reply)) game.stateRequest.send();
        outcomes.begun(this._saveTakenTry(state));
      }
    };
    game.openTry = game.triesBefore;
    NetMgr.Inst.sendMsg(rules.request(), this, onReply, () =>
      this._checkWhetherTaken(outcomes, () => showLost(outcomes)),
    );
  }

  /** For a try that was asked for without an answer. It may be taken seconds later, so it stays open until the next attempt. */
  private _checkWhetherTaken(outcomes: Outcomes, notTaken: () => void): void {
    const { _game: game } = this;
    const onFetched = () => {
      if (game.openTry && game.hasTakenTry(game.openTry)) outcomes.begun(this._saveTakenTry(game.state));
      else notTaken();
    };
    game.fetchState(onFetched, () => showLost(outcomes));
  }

  private _saveTakenTry(state: MiniGameServerMessage): OpenTry {
    const { _game: game, _rules: rules } = this;
    const open = { kind: game.terms.kind, ...rules.readFate?.(state) };
    game.openTry = open;
    return open;
  }
}

function showLost(outcomes: Outcomes): void {
  Notice.show(NO_ANSWER_TEXT);
  outcomes.lost();
}
