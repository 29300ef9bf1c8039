import { CSBaseNetVO } from './CSBaseNetVO.ts';

export class CSMkStartNetVO extends CSBaseNetVO {
  readonly msgType = 'mkStart.action';

  static creat() {
    return new CSMkStartNetVO();
  }
}

export class CSMkIndexNetVO extends CSBaseNetVO {
  readonly msgType = 'mkIndex.action';

  static creat() {
    return new CSMkIndexNetVO();
  }
}

export class CSMkAnswerNetVO extends CSBaseNetVO {
  readonly msgType = 'mkAnswer.action';

  /** `sort` is the question's index in the quiz. */
  static creat(qid: number, word: string, sort: number) {
    return new CSMkAnswerNetVO().withParameters({ qid, word, sort });
  }
}

export class CSMkEndNetVO extends CSBaseNetVO {
  readonly msgType = 'mkEnd.action';

  static creat() {
    return new CSMkEndNetVO();
  }
}

export class CSMkRankListNetVO extends CSBaseNetVO {
  readonly msgType = 'mkRankList.action';

  static creat() {
    return new CSMkRankListNetVO();
  }
}

export class CSMkDrawNetVO extends CSBaseNetVO {
  readonly msgType = 'mkDraw.action';

  /** `cashId`: 0 withdraws the prize of the ranking, 1 the quiz's own red packet. */
  static creat(cashId: number) {
    return new CSMkDrawNetVO().withParameters({ cashId });
  }
}
