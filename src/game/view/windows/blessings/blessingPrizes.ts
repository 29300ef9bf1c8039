import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { PrizeTable } from '../shared/PrizeTable.ts';

/** Returns today's prizes, which depend on the number of players. */
export const blessingPrizes = (): PrizeTable => new PrizeTable(ConfigMgr.Inst.GetCurActiveConfig()?.cash);
