import { CSPelletNetVO } from '../../model/netvo/miniGames.ts';
import { CashGame } from './arcade/CashGame.ts';
import type { MiniGameServerMessage } from './arcade/MiniGameServerMessage.ts';
import { PINBALL } from './arcade/terms.ts';

const SHOOT = 1;
const NO_MORE_VIDEOS = 3;
const NO_TRIES = 4;

/** A shot that may fly, with the slot that it must reach if the backend has named one. */
type ShotAnswer = { slot?: number } | 'refused' | 'lost';

/** The pinball's tries and prizes, as the backend holds them. */
export class HoodleMgr {
  private static _inst: HoodleMgr | undefined;

  static get Inst(): HoodleMgr {
    HoodleMgr._inst ??= new HoodleMgr();
    return HoodleMgr._inst;
  }

  /** The backend still grants tries for videos. */
  canPlayByVideo = true;

  readonly game = new CashGame(PINBALL, ({ error }) => {
    this.canPlayByVideo = error !== NO_MORE_VIDEOS;
  });

  get severPelletMessage(): MiniGameServerMessage {
    return this.game.record;
  }

  sendUpdateServerMsg(done?: () => void): void {
    this.game.refresh(done);
  }

  /** Spends a try. */
  shoot(answered: (answer: ShotAnswer) => void): void {
    const onReply = (reply: MiniGameServerMessage) => {
      const { error, index } = reply;
      if (error === NO_TRIES) return answered('refused');
      if (error === NO_MORE_VIDEOS) this.canPlayByVideo = false;
      this.game.record = reply;
      answered({ slot: error === 0 && index >= 0 ? index : undefined });
    };
    this.game.ask(CSPelletNetVO.creat(SHOOT), onReply, () => answered('lost'));
  }
}
