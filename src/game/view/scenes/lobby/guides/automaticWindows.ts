/*
 * Requests a series of windows in one go, in a fixed order and without waiting for one to close.
 * First comes one of two social windows, then, from a certain level on, either the wheel or the
 * random packet, and finally the sign-in and notice windows if their managers call for them.
 * Chance decides between the alternatives, so two starts can differ.
 */
import { qj_common } from '../../../../../com/index.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { NoticeMgr } from '../../../../control/game/NoticeMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import WinSpinTable from '../../../windows/luck/WinSpinTable.ts';
import WinSign from '../../../windows/missions/WinSign.ts';
import WinNotice from '../../../windows/pastimes/WinNotice.ts';
import WinHaggle from '../../../windows/social/bargains/WinHaggle.ts';
import WinFriendRedBag from '../../../windows/social/friends/WinFriendRedBag.ts';
import type { RandomPacket } from '../entrances/RandomPacket.ts';

const REPORT_VALUE_OPENED_BY_ITSELF = '1';

const tossesHeads = () => Math.random() > 0.5;

/** Opens the windows that greet the player at the start of the game. The window that is opened last lies in front. */
export function openAutomaticWindows(randomPacket: RandomPacket): void {
  const { level, haggleOpenFlag } = GameMgr.Inst;
  const offersLuck = level >= GameDef.LobbyAutoOpenSpinTableLevel;
  // If the random packet isn't ready, the toss is skipped and the wheel is certain. If it is
  // ready, each gets about half of the starts. Below the required level, both flags are false and
  // neither opens.
  const offersWheel = offersLuck && (!randomPacket.isReady || tossesHeads());

  if (haggleOpenFlag && tossesHeads()) ViewMgr.Inst.showWindow(WinHaggle);
  else ViewMgr.Inst.showWindow(WinFriendRedBag);
  if (offersWheel) {
    ViewMgr.Inst.showWindow(WinSpinTable);
    qj_common.tovik.reportEvent(ReportDef.EVENT_SpinTable_Open, REPORT_VALUE_OPENED_BY_ITSELF);
  } else if (offersLuck) randomPacket.open();
  if (!GameDataMgr.Inst.getNewSignData().isSign) ViewMgr.Inst.showWindow(WinSign);
  if (NoticeMgr.Inst.showNotice) ViewMgr.Inst.showWindow(WinNotice);
}
