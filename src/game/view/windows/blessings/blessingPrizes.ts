import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { PrizeTable } from '../shared/PrizeTable.ts';

/** For today's audience. A window keeps the table that it was built with. */
export const blessingPrizes = (): PrizeTable => new PrizeTable(ConfigMgr.Inst.GetCurActiveConfig()?.cash);
