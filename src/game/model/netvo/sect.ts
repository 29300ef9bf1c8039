import { CHANNEL, CSBaseNetVO } from './CSBaseNetVO.ts';

export class CSSectLevelNetVO extends CSBaseNetVO {
  readonly msgType = 'sectLevel.action';

  /** `type`: 0 asks for the state, 1 asks for a higher rank in the sect, 2 counts a free visit, 3 a free plunder. */
  static creat(type: number) {
    return new CSSectLevelNetVO().withParameters({ type });
  }
}

export class CSSectDrawNetVO extends CSBaseNetVO {
  readonly msgType = 'sectDraw.action';

  /** `type`: 0 withdraws the cash for reaching a higher rank in the sect, 1 the sect's own red packet. */
  static creat(type = 0) {
    return new CSSectDrawNetVO().withParameters({ channel: CHANNEL, type });
  }
}
