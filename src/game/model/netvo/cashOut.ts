import { encodeSeparators } from '../../../com/index.ts';
import { CHANNEL, CSBaseNetVO, visitorFlag } from './CSBaseNetVO.ts';

export class CSRedMoneyDrawNetVO extends CSBaseNetVO {
  readonly msgType = 'redMoneyDrawNew.action';

  static creat(cashId: number, isDouble: boolean) {
    return new CSRedMoneyDrawNetVO().withParameters({
      cashId,
      channel: CHANNEL,
      isDouble: Number(isDouble),
      isVisitor: visitorFlag(),
    });
  }
}

export class CSRedBagDrawNetVO extends CSBaseNetVO {
  readonly msgType = 'redBagDraw.action';

  /**
   * `cashId` is the reward: 8 for the friend's first withdrawal, 9 to 13 when the friend has reached level 10, 20, 30, 40 or
   * 49.
   */
  static creat(friendId: string, cashId: number) {
    return new CSRedBagDrawNetVO().withParameters({
      channel: CHANNEL,
      friendId: encodeSeparators(friendId),
      cashId,
      isVisitor: visitorFlag(),
    });
  }
}

export class CSLevelUpFailDrawNetVO extends CSBaseNetVO {
  readonly msgType = 'levelUpFailDraw.action';

  static creat() {
    return new CSLevelUpFailDrawNetVO().withParameters({ channel: CHANNEL, isVisitor: visitorFlag() });
  }
}

export class CSNewPlayerCashOutDataLoginNetVO extends CSBaseNetVO {
  readonly msgType = 'newPlayerDataLogin.action';

  static creat() {
    return new CSNewPlayerCashOutDataLoginNetVO();
  }
}

export class CSNewPlayerCashOutNetVO extends CSBaseNetVO {
  readonly msgType = 'newPlayerDrawNew.action';

  /** On the player's first day, `cashId` is the id of the offer to withdraw. Later, 0 withdraws the next sum for newcomers. */
  static creat(cashId: number) {
    return new CSNewPlayerCashOutNetVO().withParameters({ cashId });
  }
}

export class CSNewPlayerWelfareCashOutNetVO extends CSBaseNetVO {
  readonly msgType = 'missionDraw.action';

  static creat() {
    return new CSNewPlayerWelfareCashOutNetVO();
  }
}
