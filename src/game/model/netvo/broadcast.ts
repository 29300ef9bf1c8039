// Requests to the service that collects announcements, such as that a player has composed a god. Its URL is
// `platform.broadCastReportURL`.
import { CSBaseNetVO } from './CSBaseNetVO.ts';

export class CSActiveGetNetVO extends CSBaseNetVO {
  readonly msgType = 'vrkActiveGetMsg.action';

  /** This version of the game never sends this request. */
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
