import { type PlatformType, qj_common } from '../../../../../com/index.ts';
import { clock } from '../../../../../engine/index.ts';
import { ConfigMgr } from '../../../../control/ConfigMgr.ts';
import { EventMgr } from '../../../../control/event/EventMgr.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import type { HaggleHelpData } from '../../../../def/HaggleHelpData.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';

const COUNT_AT_MOST_EVERY_MS = 10_000;

/**
 * Shares the player's link. Counts the share for the daily tasks as soon as the button is tapped, but at most once in ten
 * seconds.
 */
export class Sharer {
  private _countedAt = 0;

  /** With `haggle`, the link asks friends for help with this bargain. */
  share(target: PlatformType, haggle?: HaggleHelpData, success?: () => void): void {
    if (haggle) reportBargainShareToStatistics(haggle);
    const params = { test1: '123', test2: '456', haggle: haggle?.id ?? 0 };
    qj_common.platform.shareAppMessage({ serial: 0, platform: target, params, success });
    // Take the absolute difference, because the player could have set the clock back.
    if (Math.abs(clock.wallTime - this._countedAt) > COUNT_AT_MOST_EVERY_MS) {
      this._countedAt = clock.wallTime;
      GameDataMgr.Inst.setDailyShareCount(GameDataMgr.Inst.getDailyShareCount() + 1);
      EventMgr.Inst.SendEvent(EventDef.GAME_SHARE);
    }
    qj_common.tovik.reportEvent(ReportDef.EVENT_SHARE, target);
  }
}

function reportBargainShareToStatistics({ id, totalMoney, helpNum }: HaggleHelpData): void {
  const goal = ConfigMgr.Inst.GetHaggleConfig(id)?.money ?? id;
  qj_common.tovik.reportEvent(ReportDef.Event_Haggle_Share, totalMoney, goal);
  qj_common.tovik.reportEvent(ReportDef.Event_Haggle_Share2, totalMoney, helpNum);
}
