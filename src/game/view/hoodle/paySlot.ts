/*
 * Turns the slot where the ball landed into a prize and then does the bookkeeping. `payPrize`
 * opens the matching reward and returns a kind and an amount, which `paySlot` reports before it
 * raises the daily and total shot counts.
 */
import { qj_common } from '../../../com/index.ts';
import { GameDataMgr } from '../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../control/game/GameMgr.ts';
import { HoodleMgr } from '../../control/game/HoodleMgr.ts';
import { LevelMgr } from '../../control/game/LevelMgr.ts';
import { ViewMgr } from '../../control/ViewMgr.ts';
import { EnumRedBagChangeType } from '../../def/EnumRedBagChangeType.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import { openNextPrize } from '../windows/payout/CashPrize.ts';
import WinGetCoin from '../windows/reward/WinGetCoin.ts';
import WinGetRedBagCashByHoodle from './WinGetRedBagCashByHoodle.ts';

/** Coin prizes by slot, as shares of the coins that a video pays at the player's level. */
const COIN_SHARES_BY_SLOT: Record<number, number> = { 1: 0.3, 2: 0.7, 3: 1.2 };
const PACKET_SLOT = 4;

/** Pays the prize of a slot, which ends the try. Also counts the shot for the missions. */
export function paySlot(slot: number): void {
  const { game } = HoodleMgr.Inst;
  // The open try's own amount goes first, and the game's current value is the fallback. This has
  // to be read before the next line clears the try.
  const [kind, amount] = payPrize(slot, game.openTry?.yuan ?? game.state.value);
  game.openTry = undefined;
  qj_common.tovik.reportEvent(ReportDef.EVENT_HOODLE_REWARD, kind, amount);
  const fields = GameDataMgr.Inst;
  fields.setDailyHoodleCount(fields.getDailyHoodleCount() + 1);
  fields.setHoodleAllCount(fields.getHoodleAllCount() + 1);
  qj_common.tovik.reportEvent(ReportDef.EVENT_HOODLE_PLAY, fields.getHoodleAllCount());
}

function payPrize(slot: number, yuan: number): [kind: string, amount: number] {
  if (slot in COIN_SHARES_BY_SLOT) {
    // With `gold_video` at 1000, slot 2 pays 0.7 * 1000 = 700 coins.
    const value = COIN_SHARES_BY_SLOT[slot] * LevelMgr.Inst.config.gold_video;
    ViewMgr.Inst.showWindow(WinGetCoin, { value });
    return ['1', value];
  }
  if (slot === PACKET_SLOT) {
    GameMgr.Inst.GetCommonRedBag(null, EnumRedBagChangeType.hoodle);
    return ['2', 0];
  }
  // Slots without a case above, such as 0 and 5, pay cash. The prize joins the list before
  // `openNextPrize` looks for one to open.
  const { game } = HoodleMgr.Inst;
  game.prizes.add({ yuan });
  openNextPrize(game, WinGetRedBagCashByHoodle);
  return ['3', yuan];
}
