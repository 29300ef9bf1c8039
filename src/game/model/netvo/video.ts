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

  /**
   * Reports a watched video. The signature depends on `ttTime`, a time in seconds from the login reply. `extId` is the feature
   * for which the player has watched the video: a `VideoParma`, or a bargain's `bargainExtId`.
   */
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
