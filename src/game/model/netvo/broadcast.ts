// Requests to the news service at `platform.broadCastReportURL`.
import { CSBaseNetVO } from './CSBaseNetVO.ts';

export class CSActiveGetNetVO extends CSBaseNetVO {
  readonly msgType = 'vrkActiveGetMsg.action';

  /** `type` is 2 for the first request after the lobby opens, and 1 for all later ones. */
  static creat(type: number, activeKey: string, getNum: number) {
    return new CSActiveGetNetVO().withParameters({ type, activeKey, getNum });
  }
}

export class CSActivePushNetVO extends CSBaseNetVO {
  readonly msgType = 'vrkActivePush.action';

  /** `roleName` and `show` must already be URI-encoded. */
  static creat(type: number, activeKey: string, roleName: string, show: string) {
    return new CSActivePushNetVO().withParameters({ type, activeKey, roleName, show });
  }
}
