import { qj_common } from '../../../../../com/index.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../../../control/game/QJCommonMgr.ts';
import { Notice } from '../../../component/Notice.ts';

export function copyInviteCode(copied?: () => void): void {
  QJCommonMgr.Inst.playButton();
  qj_common.platform.setClipboardData(GameMgr.Inst.getInviteCode(), copied, () =>
    Notice.show('复制失败，请手动记下邀请码'),
  );
}
