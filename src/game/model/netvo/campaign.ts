// Requests to the jackpot service at `platform.URL_AllServerActive`.
import { CSBaseNetVO } from './CSBaseNetVO.ts';

export class CSAllServerActiveLoginNetVO extends CSBaseNetVO {
  readonly msgType = 'userLogin.action';

  static creat() {
    return new CSAllServerActiveLoginNetVO();
  }
}

export class CSAllServerAwardNetVO extends CSBaseNetVO {
  readonly msgType = 'millionCash.action';

  static creat() {
    return new CSAllServerAwardNetVO();
  }
}

export class CSAllServerAwardBroadcastNetVO extends CSBaseNetVO {
  readonly msgType = 'millionMsg.action';

  static creat() {
    return new CSAllServerAwardBroadcastNetVO();
  }
}

export class CSAllServerAwardCashOutNetVO extends CSBaseNetVO {
  readonly msgType = 'millionCashDraw.action';

  /** `cashId`: 0 withdraws a prize won in the jackpot, 99999 the red packet that the jackpot's videos fill. */
  static creat(cashId = 0) {
    return new CSAllServerAwardCashOutNetVO().withParameters({ cashId });
  }
}
