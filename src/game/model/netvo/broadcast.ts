// These go to `platform.broadCastReportURL`.
import { CSBaseNetVO } from './CSBaseNetVO.ts';

export class CSActiveGetNetVO extends CSBaseNetVO {
  readonly msgType = 'vrkActiveGetMsg.action';

  /** `type`: 2 the first fetch after the lobby opens, 1 every later one. */
  static creat(type: number, activeKey: string, getNum: number) {
    return new CSActiveGetNetVO().withParameters({ type, activeKey, getNum });
  }
}

export class CSActivePushNetVO extends CSBaseNetVO {
  readonly msgType = 'vrkActivePush.action';

  /** Name and text come URI-encoded. */
  static creat(type: number, activeKey: string, roleName: string, show: string) {
    return new CSActivePushNetVO().withParameters({ type, activeKey, roleName, show });
  }
}
