import type { OpenTry } from '../../../model/datavo/entries.ts';
import type { CSBaseNetVO } from '../../../model/netvo/CSBaseNetVO.ts';
import { readReply } from '../../../model/netvo/reply.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { NetMgr } from '../../NetMgr.ts';
import { NO_ANSWER_TEXT } from '../payout/refusals.ts';
import type { CashGame } from './CashGame.ts';
import { type MiniGameServerMessage, readMessage } from './MiniGameServerMessage.ts';

interface Rules {
  request(): CSBaseNetVO;
  /** Whether a reply with this `error` means that no try was used up. */
  isRefusal(error: number): boolean;
  /** Reads from the state how the try will end, if the backend decides this. The result is saved until the try is over. */
  readFate?(state: MiniGameServerMessage): Pick<OpenTry, 'slot' | 'yuan'>;
}

interface Outcomes {
  begun(open: OpenTry): void;
  refused(): void;
  /** Runs if no reply comes. If the backend has used up a try nevertheless, the next `begin` continues that try. */
  lost(): void;
}

/** Starts a try in those cash games that must ask the backend before the player can begin. */
export class TryStart {
  constructor(
    private readonly _game: CashGame,
    private readonly _rules: Rules,
  ) {}

  /**
   * Starts a new try, or continues one that was interrupted. When the try is over, the game must set `CashGame.openTry` to
   * undefined.
   */
  begin(outcomes: Outcomes): void {
    const { openTry } = this._game;
    if (!openTry) this._takeTry(outcomes);
    else if (openTry.before === undefined) outcomes.begun(openTry);
    else this._checkWhetherTaken(outcomes, () => this._takeTry(outcomes));
  }

  private _takeTry(outcomes: Outcomes): void {
    const { _game: game, _rules: rules } = this;
    const onReply = (text: string) => {
      const reply = readReply(text);
      if (reply?.error === undefined) this._checkWhetherTaken(outcomes, () => showLost(outcomes));
      else if (rules.isRefusal(reply.error)) {
        game.openTry = undefined;
        outcomes.refused();
        // The screen has shown a try that the player doesn't have. Update it.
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

  /**
   * Finds out whether the backend has used up a try although its reply was lost. If no used-up try is found, `openTry` stays
   * set, so that the next `begin` checks once more.
   */
  private _checkWhetherTaken(outcomes: Outcomes, notTaken: () => void): void {
    const { _game: game } = this;
    const onFetched = () => {
      if (game.openTry && game.hasUsedTry(game.openTry)) outcomes.begun(this._saveTakenTry(game.state));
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
