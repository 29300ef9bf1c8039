import { CHANNEL, CSBaseNetVO } from './CSBaseNetVO.ts';

export class CSSectLevelNetVO extends CSBaseNetVO {
  readonly msgType = 'sectLevel.action';

  /** `type`: 0 query, 1 raise the sect's level, 2 a visit, 3 a plunder. */
  static creat(type: number) {
    return new CSSectLevelNetVO().withParameters({ type });
  }
}

export class CSSectDrawNetVO extends CSBaseNetVO {
  readonly msgType = 'sectDraw.action';

  /** 0 the reward of the sect's level, 1 the extra red packet. */
  static creat(type = 0) {
    return new CSSectDrawNetVO().withParameters({ channel: CHANNEL, type });
  }
}
