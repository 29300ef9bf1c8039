import { CHANNEL, CSBaseNetVO, visitorFlag } from './CSBaseNetVO.ts';

export class CSGetActiveDataNetVO extends CSBaseNetVO {
  readonly msgType = 'vrkGetActiveData.action';

  static creat() {
    return new CSGetActiveDataNetVO().withParameters({ unionId: 'test' });
  }
}

export class CSGetActiveRankNetVO extends CSBaseNetVO {
  readonly msgType = 'vrkGetActiveRank.action';

  static creat(activeKey: string) {
    return new CSGetActiveRankNetVO().withParameters({ activeKey });
  }
}

export class CSGetActiveRankDrawNetVO extends CSBaseNetVO {
  readonly msgType = 'vrkActiveRankDraw.action';

  static creat(activeKey: string) {
    return new CSGetActiveRankDrawNetVO().withParameters({
      channel: CHANNEL,
      activeKey,
      isVisitor: visitorFlag(),
    });
  }
}

export class CSSynthesisNetVO extends CSBaseNetVO {
  readonly msgType = 'vrkSynthesis.action';

  static creat() {
    return new CSSynthesisNetVO();
  }
}

export class CSRedTowerRankNetVO extends CSBaseNetVO {
  readonly msgType = 'redTowerRank.action';

  static creat() {
    return new CSRedTowerRankNetVO();
  }
}

export class CSHaggleListNetVO extends CSBaseNetVO {
  readonly msgType = 'vrkBarginList.action';

  static creat() {
    return new CSHaggleListNetVO();
  }
}

export class CSHaggleNetVO extends CSBaseNetVO {
  readonly msgType = 'vrkBargin.action';

  static creat(barginId: number) {
    return new CSHaggleNetVO().withParameters({ barginId });
  }
}

export class CSHaggleCashOutNetVO extends CSBaseNetVO {
  readonly msgType = 'vrkBarginDraw.action';

  static creat(barginId: number) {
    return new CSHaggleCashOutNetVO().withParameters({
      barginId,
      channel: CHANNEL,
      isVisitor: visitorFlag(),
    });
  }
}

export class CSHaggleHelpListNetVO extends CSBaseNetVO {
  readonly msgType = 'vrkBarginHelpTip.action';

  static creat() {
    return new CSHaggleHelpListNetVO();
  }
}
