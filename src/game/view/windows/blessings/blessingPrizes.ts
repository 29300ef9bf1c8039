import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { PrizeTable } from '../shared/PrizeTable.ts';

/**
 * Returns today's prizes, which depend on the number of players. Windows call this once, when they are built, and keep the
 * result.
 */
export const blessingPrizes = (): PrizeTable => new PrizeTable(ConfigMgr.Inst.GetCurActiveConfig()?.cash);
