import settings from '#settings';
import { Md5Utils, qj_common } from '../../../com/index.ts';
import { CSBaseNetVO } from './CSBaseNetVO.ts';

export class CSvrkstartVideoNetVO extends CSBaseNetVO {
  readonly msgType = 'vrkstartVideo.action';

  static creat() {
    return new CSvrkstartVideoNetVO();
  }
}

export class CSEndVideoNetVO extends CSBaseNetVO {
  readonly msgType = 'vrkendVideo2.action';

  /** `ttTime` is the login reply's reference time in seconds; `extId` the code of the video's feature. */
  static creat(ttTime: number, extId = 0) {
    const record = new CSEndVideoNetVO();
    const token = Math.floor(
      (Math.floor(qj_common.servertime.now / 1000) - ttTime) / settings.game.videoSignWindowSeconds,
    );
    const sign = Md5Utils.encode(
      `${qj_common.config.gameid}${qj_common.tovik.openid}${record.msgType}${token}`,
    );
    return record.withParameters({ extId: extId || undefined, sign });
  }
}
