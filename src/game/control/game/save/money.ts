import { MathUtils } from '../../../../com/index.ts';
import { ConfigDef } from '../../../def/ConfigDef.ts';
import type { Range } from '../../../model/confvo/cells.ts';
import type { GameDataVO } from '../../../model/datavo/GameDataVO.ts';
import { ConfigMgr } from '../../ConfigMgr.ts';

/** The smallest sum in a red packet, in yuan. */
export const CENT = 0.01;

/** Rounds with `toFixed`. Multiplying by 100 first would add a second rounding error. */
export function roundToCents(yuan: number): number {
  return Number(yuan.toFixed(2));
}

/** All money that the player has ever earned. This sum never falls. */
export function yuanEarned({ currency, redBagSpent }: GameDataVO): number {
  return roundToCents(currency.RedBag + currency.RedBaged + redBagSpent);
}

export function randomYuan([low, high]: Range): number {
  return roundToCents(MathUtils.randomBetween(low, high));
}

/** Returns the table row that sets how much red packets contain for a player with this balance. */
export function redPacketBandOf(yuan: number) {
  return ConfigMgr.Inst.GetConfigByName(ConfigDef.RedMain)?.find(
    ({ balance: [low, high] }) => low <= yuan && yuan <= high,
  );
}
