/*
 * Builds a new prize table from the current config's cash entry.
 */
import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { PrizeTable } from '../shared/PrizeTable.ts';

export const quizPrizes = () => new PrizeTable(ConfigMgr.Inst.GetCurJudgeActiveConfig()?.cash);
