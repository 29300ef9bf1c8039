import { qj_common } from '../../../../com/index.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { QJCommonMgr } from '../QJCommonMgr.ts';
import { record } from '../save/access.ts';

/** Whether the treasure box can appear, in the lobby or after a level-up. */
export function isTreasureBoxAvailable(): boolean {
  const { level, dailyGetBoxRedBagCount } = record();
  return (
    qj_common.config.safe &&
    QJCommonMgr.Inst.isShowBox() &&
    level >= GameDef.Box_ShowLevel &&
    dailyGetBoxRedBagCount < GameDef.Box_RedBag_CountLimit
  );
}
