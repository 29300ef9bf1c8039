import { MathUtils, qj_common } from '../../../com/index.ts';
import { ConfigMgr } from '../../control/ConfigMgr.ts';
import { type MiniGameServerMessage, readMessage } from '../../control/game/arcade/MiniGameServerMessage.ts';
import { GameDataMgr } from '../../control/game/GameDataMgr.ts';
import { LevelMgr } from '../../control/game/LevelMgr.ts';
import { sendReportOnce } from '../../control/game/payout/requests.ts';
import { CENT } from '../../control/game/save/money.ts';
import { START_OR_WIN_REQUEST_TYPE, TurtleMgr } from '../../control/game/TurtleMgr.ts';
import { ViewMgr } from '../../control/ViewMgr.ts';
import { EnumGetCoinDoubleFrom } from '../../def/EnumGetCoinDoubleFrom.ts';
import { EnumRedBagChangeType } from '../../def/EnumRedBagChangeType.ts';
import { ExtraRedType } from '../../def/ExtraRedType.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import type { TurtleRewardRow } from '../../model/confvo/miniGameRows.ts';
import { numberOf } from '../../model/datavo/numberOf.ts';
import { CSTortoiseNetVO } from '../../model/netvo/miniGames.ts';
import type { Reply } from '../../model/netvo/reply.ts';
import { Notice } from '../component/Notice.ts';
import { openNextPrize } from '../windows/payout/CashPrize.ts';
import WinGetCoinDoubleCommon from '../windows/reward/WinGetCoinDoubleCommon.ts';
import WinGetRedBag from '../windows/reward/WinGetRedBag.ts';
import WinGetRedBagCashByTurtle from './WinGetRedBagCashByTurtle.ts';

export const FLOOR_COUNT = 6;
const CASH_REWARD_TYPE = 5;

/** How a game has ended. `TurtleRewardRow.type` uses the same numbers, but the backend's `rewardType` doesn't. */
export enum Ending {
  nothing,
  coins,
  redBag,
  cash,
  timeOut,
}

export function reportEndingStatistics(floors: number, ending: Ending): void {
  qj_common.tovik.reportEvent(ReportDef.EVENT_TURTLE_OVERLEVEL, floors, ending);
}

/**
 * Pays the award for a game. A complete tower is reported to the backend, which can answer with cash. `ended` runs when the
 * award is paid, or when it must wait because the backend doesn't answer.
 */
export function resultAward(floors: number, ended: () => void): void {
  const { game } = TurtleMgr.Inst;
  const finish = (pay: () => void) => {
    // If the player has left the scene and returned, the same tower can have been reported twice. Pay for it only once.
    const isOpen = game.openTry !== undefined;
    game.openTry = undefined;
    if (isOpen) pay();
    ended();
  };
  const postpone = () => {
    Notice.show('网络异常，下次进入可再领取');
    ended();
  };
  if (floors < FLOOR_COUNT) finish(() => getClentReward(floors));
  else reportSixFloors(finish, postpone);
}

/**
 * Reports a complete tower and pays for it. After two lost or unclear replies, pays according to the backend's current state,
 * or postpones the award.
 */
function reportSixFloors(finish: (pay: () => void) => void, postpone: () => void, isRepeated = false): void {
  const { game } = TurtleMgr.Inst;
  /** True if the tower was reported earlier. The backend can have counted that report, and then refuses another one. */
  const wasReported = game.openTry?.isWon;
  const repeat = () => reportSixFloors(finish, postpone, true);
  const payByFetchedState = () => game.fetchState(() => finish(() => paySixFloors(game.state)), postpone);
  let reply: Reply = {};
  const onOutcome = (isHeard?: boolean) => {
    const { error, rewardType } = reply;
    if (!isHeard && !wasReported) repeat();
    else if (error === 0 && numberOf(rewardType) !== undefined)
      finish(() => paySixFloors(readMessage(reply)));
    else if (!error || wasReported) payByFetchedState();
    else finish(() => Notice.show('数据错误'));
  };
  const lost = () => {
    if (!wasReported) repeat();
    else if (isRepeated) postpone();
    else payByFetchedState();
  };
  game.openTry = { isWon: true };
  sendReportOnce(CSTortoiseNetVO.creat(START_OR_WIN_REQUEST_TYPE, true), onOutcome, lost, answer => {
    reply = answer;
    game.takeReply(answer);
  });
}

function paySixFloors({ rewardType, rewardValue }: MiniGameServerMessage): void {
  const { game } = TurtleMgr.Inst;
  if (rewardType === CASH_REWARD_TYPE && rewardValue > 0) {
    game.prizes.add({ yuan: rewardValue });
    openNextPrize(game, WinGetRedBagCashByTurtle);
    reportEndingStatistics(FLOOR_COUNT, Ending.cash);
  } else getClentReward(FLOOR_COUNT);
}

function getRewardConfigByResult(floors: number): TurtleRewardRow {
  const table = ConfigMgr.Inst.GetTurtleRewardConfigList();
  const rows = table.filter(row => row.Floor === floors && row.type !== Ending.cash);
  return rows[MathUtils.GetRandomIndexByWeight(rows.map(row => row.acquisition))] ?? table[1];
}

function getClentReward(floors: number): void {
  const { type, Magnification } = getRewardConfigByResult(floors);
  const times = MathUtils.randomBetween(...Magnification);
  const report = (ending: Ending, amount: number) => {
    qj_common.tovik.reportEvent(ReportDef.EVENT_TURTLE_REWARD, ending, amount);
    reportEndingStatistics(floors, ending);
  };
  if (type === Ending.coins) {
    const value = LevelMgr.Inst.config.gold_video * times;
    ViewMgr.Inst.showWindow(WinGetCoinDoubleCommon, {
      value,
      from: EnumGetCoinDoubleFrom.turtle,
      showExtraRed: ExtraRedType.Diewugui,
    });
    report(Ending.coins, value);
  } else if (type === Ending.redBag) {
    const redBagValue = Math.max(CENT, GameDataMgr.Inst.getCommonRedbagValue() * times);
    ViewMgr.Inst.showWindow(WinGetRedBag, { redBagValue, from: EnumRedBagChangeType.turtleReward });
    report(Ending.redBag, redBagValue);
  } else report(Ending.nothing, 0);
}
