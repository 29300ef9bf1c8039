// `cashId` of the three draws: 1 the game's red packet, 2 the cash of the video milestone, 3 the extra red packet.
import { CHANNEL, CSBaseNetVO } from './CSBaseNetVO.ts';

export class CSCattleNetVO extends CSBaseNetVO {
  readonly msgType = 'cattle.action';

  /** `type`: 0 query, 1 a throw, 2 the result of the cash animal, 3 buy a try. */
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

  /** `type`: 0 query, 1 a shot, 2 buy a try. */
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

  /** `type`: 0 query, 1 a game, 2 buy a try. */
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
