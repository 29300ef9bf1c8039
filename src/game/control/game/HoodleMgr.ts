import type { OpenTry } from '../../model/datavo/entries.ts';
import { CSPelletNetVO } from '../../model/netvo/miniGames.ts';
import { CashGame } from './arcade/CashGame.ts';
import type { MiniGameServerMessage } from './arcade/MiniGameServerMessage.ts';
import { TryStart } from './arcade/TryStart.ts';
import { PINBALL } from './arcade/terms.ts';

const SHOOT_REQUEST_TYPE = 1;
const ERROR_NO_MORE_VIDEOS = 3;
const ERROR_NO_TRIES = 4;
const CASH_SLOTS = [0, 5];

/** The pinball's tries and prizes. The backend counts the tries and decides what each ball wins. */
export class HoodleMgr {
  private static _inst: HoodleMgr | undefined;

  static get Inst(): HoodleMgr {
    HoodleMgr._inst ??= new HoodleMgr();
    return HoodleMgr._inst;
  }

  /** Whether the player can still get more tries by watching videos. */
  canPlayByVideo = true;

  readonly game = new CashGame(PINBALL, ({ error }) => {
    this.canPlayByVideo = error !== ERROR_NO_MORE_VIDEOS;
  });
  private readonly _shotStart = new TryStart(this.game, {
    request: () => CSPelletNetVO.creat(SHOOT_REQUEST_TYPE),
    isRefusal: error => error === ERROR_NO_TRIES,
    readFate({ error, index, value }) {
      // Ignore a slot that pays cash if the reply contains no sum (`value`) for it.
      const isNamed = error === 0 && index >= 0 && (value > 0 || !CASH_SLOTS.includes(index));
      return { slot: isNamed ? index : undefined, yuan: value };
    },
  });

  get severPelletMessage(): MiniGameServerMessage {
    return this.game.state;
  }

  sendUpdateServerMsg(done?: () => void): void {
    this.game.refresh(done);
  }

  /** Uses up a try, and gets the slot that the ball must reach. If an earlier shot was interrupted, continues it instead. */
  shoot(answered: (answer: OpenTry | 'refused' | 'lost') => void): void {
    this._shotStart.begin({
      begun: shot => {
        if (this.game.state.error === ERROR_NO_MORE_VIDEOS) this.canPlayByVideo = false;
        answered(shot);
      },
      refused: () => answered('refused'),
      lost: () => answered('lost'),
    });
  }
}
