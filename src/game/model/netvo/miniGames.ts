// The classes with `Draw` in their names withdraw money. Their `cashId` says which money: 1 is a prize that the player has won,
// 2 is the prize that every player gets after many videos (milestone), and 3 is the game's own red packet.
import { CHANNEL, CSBaseNetVO } from './CSBaseNetVO.ts';

export class CSCattleNetVO extends CSBaseNetVO {
  readonly msgType = 'cattle.action';

  /** `type`: 0 asks for the state, 1 starts a throw, 2 reports the end of a throw at an ox that pays cash, 3 buys a try. */
  static creat(type: number, isClick = 0) {
    return new CSCattleNetVO().withParameters({ type, isClick });
  }
}

export class CSCattleDrawNetVO extends CSBaseNetVO {
  readonly msgType = 'cattleDraw.action';

  static creat(cashId: number, channel = CHANNEL) {
    return new CSCattleDrawNetVO().withParameters({ channel, cashId });
  }
}

export class CSPelletNetVO extends CSBaseNetVO {
  readonly msgType = 'pelletNew.action';

  /** `type`: 0 asks for the state, 1 shoots a ball, 2 buys a try. */
  static creat(type: number) {
    return new CSPelletNetVO().withParameters({ type });
  }
}

export class CSPelletDrawNetVO extends CSBaseNetVO {
  readonly msgType = 'pelletDraw.action';

  static creat(cashId: number) {
    return new CSPelletDrawNetVO().withParameters({ channel: CHANNEL, cashId });
  }
}

export class CSTortoiseNetVO extends CSBaseNetVO {
  readonly msgType = 'tortoise.action';

  /**
   * `type`: 0 asks for the state, 1 starts a game, 2 buys a try. With `isSix`, type 1 reports that the player has built all six
   * floors of the tower, and so won the game.
   */
  static creat(type: number, isSix = false) {
    return new CSTortoiseNetVO().withParameters({ type, isSix: Number(isSix) });
  }
}

export class CSTortoiseDrawNetVO extends CSBaseNetVO {
  readonly msgType = 'tortoiseDraw.action';

  static creat(cashId: number) {
    return new CSTortoiseDrawNetVO().withParameters({ channel: CHANNEL, cashId });
  }
}
