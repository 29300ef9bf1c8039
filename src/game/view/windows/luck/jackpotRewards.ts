// Opens the windows in which the player gets the rewards of the jackpot.
import { AllServerAwardActiveMgr, EXTRA_RED_TYPE } from '../../../control/game/AllServerAwardActiveMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { LevelMgr } from '../../../control/game/LevelMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import WinGetExtraRedBag from '../payout/WinGetExtraRedBag.ts';
import WinGetCoin from '../reward/WinGetCoin.ts';
import WinGetAllServerAwardRedBag from './WinGetAllServerAwardRedBag.ts';

/** For each losing ticket, the player gets this share of the coins that they usually get for a video. */
const CONSOLATION_SHARE_PER_TICKET = 0.1;

/**
 * Shows what the player has won in the previous lottery: cash, or coins for losing tickets. Then offers the red packet to which
 * each ticket adds money.
 */
export function offerPrizeOrConsolation(): void {
  const {
    allSerAwardActiveData: period,
    allSerAwardPlayerData: player,
    isWithdrawing,
  } = AllServerAwardActiveMgr.Inst;
  if (!period || !player || isWithdrawing) return;
  const { data } = GameMgr.Inst;
  const callBack = offerExtraRed;
  if (player.gotAward) offerExtraRed();
  else if (player.award > 0)
    ViewMgr.Inst.showWindow(WinGetAllServerAwardRedBag, { value: player.award, type: player.type, callBack });
  else if (player.ticketCount > 0 && data.allServerAwardCoinPhase !== period.phase) {
    AllServerAwardActiveMgr.Inst.markConsolationTaken(period);
    const value = CONSOLATION_SHARE_PER_TICKET * LevelMgr.Inst.config.gold_video * player.ticketCount;
    const decWords = '上期万元大奖未中奖，奖券已换成仙玉';
    ViewMgr.Inst.showWindow(WinGetCoin, { value, callBack, decWords });
  } else offerExtraRed();
}

/** Offers the red packet to which each ticket adds money. Returns false if the packet isn't full yet, or is being paid. */
export function offerExtraRed(): boolean {
  const jackpot = AllServerAwardActiveMgr.Inst;
  const player = jackpot.allSerAwardPlayerData;
  if (player?.worthyDrawState !== 1 || jackpot.isWithdrawing) return false;
  const { worthyMoney } = player;
  const handler = () => jackpot.requestGetAward(false, worthyMoney, EXTRA_RED_TYPE);
  ViewMgr.Inst.showWindow(WinGetExtraRedBag, { title: '恭喜获得万元大奖红包', handler });
  return true;
}

/** Opens the window for binding a phone number. If one is bound, shows the number instead. */
export function openPhoneBinding(): void {
  QJCommonMgr.Inst.playButton();
  AllServerAwardActiveMgr.Inst.openBindPhone(true);
}
