import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { PrizeTable } from '../shared/PrizeTable.ts';

/** The prizes depend on the number of players today. Windows call this once, when they are built, and then keep the prizes. */
export const blessingPrizes = (): PrizeTable => new PrizeTable(ConfigMgr.Inst.GetCurActiveConfig()?.cash);
