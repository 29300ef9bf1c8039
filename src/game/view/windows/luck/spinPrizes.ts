// Chooses the prizes of the lucky wheel at random, and pays them.

import { MathUtils } from '../../../../com/index.ts';
import { ActiveMgr } from '../../../control/game/ActiveMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { LevelMgr } from '../../../control/game/LevelMgr.ts';
import { CENT, roundToCents } from '../../../control/game/save/money.ts';
import { doubleForAdTap } from '../../../control/game/videos/adTap.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { ActiveFrom } from '../../../def/ActiveFrom.ts';
import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { FiveBlessCarPartType } from '../../../def/FiveBlessCarPartType.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { MathType } from '../../../def/MathType.ts';
import type { LuckRow } from '../../../model/confvo/activityRows.ts';
import { oneOf } from '../../../utils/chance.ts';
import WinGetFiveBlessCar from '../blessings/WinGetFiveBlessCar.ts';
import WinGetCoin from '../reward/WinGetCoin.ts';
import WinGetRedBag from '../reward/WinGetRedBag.ts';
import WinGetManySpinRewards from './WinGetManySpinRewards.ts';

export enum SectorKind {
  coins = 1,
  packet,
  tenfold,
  blessing,
}

export interface SpinPrize {
  /** Counted clockwise, from 0. */
  sector: number;
  row: LuckRow;
  /** 0 for a red packet, whose amount is chosen only when it is paid. */
  coins: number;
  /** True if a video has multiplied the coins of this spin by ten. */
  isTenfold: boolean;
}

const { body, chassis, engine, tyre, gear } = FiveBlessCarPartType;
const PARTS = [body, chassis, engine, tyre, gear];
const PART_WEIGHTS = [8, 23, 23, 23, 23];

/**
 * Whether the player can take part in the activity "five blessings". If not, the wheel pays no parts for it, because they would
 * be lost.
 */
const canWinBlessings = () => GameMgr.Inst.level >= GameDef.OpenActiveLevel && ActiveMgr.Inst.isActiving();

/** Returns false if the conditions have changed since the prize was chosen. Then a new prize must be chosen. */
export function isPrizeStillValid({ row, isTenfold }: SpinPrize): boolean {
  if (isTenfold !== GameDataMgr.Inst.getSpinTable_isForceSpecial()) return false;
  return row.type !== SectorKind.blessing || canWinBlessings();
}

export function drawSpinPrize(rows: readonly LuckRow[]): SpinPrize {
  const fields = GameDataMgr.Inst;
  const isTenfold = fields.getSpinTable_isForceSpecial();
  const firstOf = (kind: SectorKind) =>
    Math.max(
      0,
      rows.findIndex(({ type }) => type === kind),
    );
  let sector = pickByWeight(rows.map(row => (isTenfold ? row.weight_2 : row.weight_1)));
  if (rows[sector].type === SectorKind.blessing && !canWinBlessings()) sector = firstOf(SectorKind.coins);
  // After a few spins without the sector that offers tenfold coins, choose this sector.
  if (
    fields.getSpinTableCountBySpecial() >=
    MathUtils.randomBetween_Int(...GameDef.SpinTable_CountLimitBySpecial)
  )
    sector = firstOf(SectorKind.tenfold);
  const row = rows[sector];
  const single = row.type === SectorKind.coins ? LevelMgr.Inst.config.gold_video * (oneOf(row.num) ?? 0) : 0;
  return { sector, row, coins: isTenfold ? single * 10 : single, isTenfold };
}

/** Unlike `MathUtils.GetRandomIndexByWeight`, never picks an entry whose weight is 0. */
function pickByWeight(weights: number[]): number {
  let rest = MathUtils.randomBetween_Int(
    0,
    weights.reduce((sum, weight) => sum + weight, 0),
  );
  for (const [index, weight] of weights.entries()) {
    if (weight > rest) return index;
    rest -= weight;
  }
  return 0;
}

export function paySpinPrize({ row, coins }: SpinPrize, isClickAd: boolean): void {
  const fields = GameDataMgr.Inst;
  fields.setSpinTable_isForceSpecial(false);
  if (row.type === SectorKind.tenfold) {
    ViewMgr.Inst.showWindow(WinGetManySpinRewards, {});
    fields.setSpinTableCountBySpecial(0);
    return;
  }
  if (row.type === SectorKind.coins) payCoins(coins, isClickAd);
  else if (row.type === SectorKind.packet) payPacket(row, isClickAd);
  else payBlessing();
  fields.setSpinTableCountBySpecial(fields.getSpinTableCountBySpecial() + 1);
  fields.setSpinTableCount(fields.getSpinTableCount() + 1);
}

function payCoins(coins: number, isClickAd: boolean): void {
  const value = doubleForAdTap(coins, isClickAd);
  ViewMgr.Inst.showWindow(WinGetCoin, { value, isVideo: isClickAd, isClickAd });
}

function payPacket({ num }: LuckRow, isClickAd: boolean): void {
  const yuan = roundToCents(GameDataMgr.Inst.getCommonRedbagValue() * (oneOf(num) ?? 0));
  const redBagValue = doubleForAdTap(Math.max(yuan, CENT), isClickAd);
  const from = EnumRedBagChangeType.SpinTable;
  ViewMgr.Inst.showWindow(WinGetRedBag, { redBagValue, from, isVideo: isClickAd, isClickAd });
}

function payBlessing(): void {
  const id = PARTS[MathUtils.GetRandomIndexByWeight(PART_WEIGHTS)];
  ActiveMgr.Inst.changeCurrencyPart(id, MathType.add, ActiveFrom.spinTable);
  ViewMgr.Inst.showWindow(WinGetFiveBlessCar, { type: 1, id, from: ActiveFrom.spinTable });
}
