import { qj_common } from '../../../../com/index.ts';
import { EnumRedBagChangeType as Source } from '../../../def/EnumRedBagChangeType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { ConfigMgr } from '../../ConfigMgr.ts';
import { screens } from '../../screens.ts';
import { ViewMgr } from '../../ViewMgr.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { record } from '../save/access.ts';
import { CENT, randomYuan } from '../save/money.ts';
import { RED_BAG_TITLES } from '../save/redBagTitles.ts';
import { doubleForAdTap } from '../videos/adTap.ts';

/** These sources pay only a part of the usual red packet. */
const PACKET_SHARE_BY_SOURCE: Partial<Record<Source, number>> = {
  [Source.OtherGame]: 0.5,
  [Source.crane]: 0.5,
  [Source.sect_visit]: 0.8,
};

/** Offers red packets to the player. Their windows add the money to the balance. */
class RedPackets {
  /** Offers the oldest red packet from a level-up. It stays in the queue until the player opens it. */
  GetRedBagByLevelUp(isInLobby: boolean): void {
    const level = GameDataMgr.Inst.getRedBagCache()[0];
    if (level === undefined) return;
    const range = ConfigMgr.Inst.GetLevelConfigByLevel(level)?.money;
    if (!range) {
      // This level has no red packet any more. Remove it from the queue, so that the later packets are offered.
      this.hasGetRedBag(level);
      this.GetRedBagByLevelUp(isInLobby);
      return;
    }
    const redBagValue = randomYuan(range);
    const report = isInLobby
      ? ReportDef.EVENT_LevelRedBag_Get_InLobby
      : ReportDef.EVENT_LevelRedBag_Get_InPersonalCenter;
    ViewMgr.Inst.showWindow(screens.WinGetRedBag, {
      redBagValue,
      from: Source.LevelUp,
      claim: () => this.hasGetRedBag(level),
      callBack: () => qj_common.tovik.reportEvent(report, record().level, redBagValue),
    });
  }

  hasGetRedBag(level: number): void {
    GameDataMgr.Inst.removeRedBagCache(level);
  }

  /** Offers a red packet whose sum depends on the player's balance. `onOpened` gets this sum. */
  GetCommonRedBag(
    onOpened: ((value: number) => void) | null | undefined,
    from: Source,
    isVideo = false,
    isClickAd = false,
  ): void {
    let redBagValue = GameDataMgr.Inst.getCommonRedbagValue();
    if (redBagValue > CENT) redBagValue *= PACKET_SHARE_BY_SOURCE[from] ?? 1;
    redBagValue = doubleForAdTap(redBagValue, isVideo && isClickAd);
    const callBack = () => {
      onOpened?.(redBagValue);
      reportCommonPacket(from, String(redBagValue));
    };
    ViewMgr.Inst.showWindow(screens.WinGetRedBag, { redBagValue, from, isVideo, isClickAd, callBack });
  }

  getNextRedBagLevel(): number {
    const { level } = record();
    return ConfigMgr.Inst.GetLevelConfigList().find(row => row.level > level && row.money)?.level ?? -1;
  }

  getRedBagChangeDetailsTitle(source: Source): string {
    return RED_BAG_TITLES[source] ?? '红包';
  }
}

export const redPackets = new RedPackets();

function reportCommonPacket(from: Source, value: string): void {
  const { tovik } = qj_common;
  if (from === Source.OtherGame) tovik.reportEvent(ReportDef.EVENT_OutGame_ClickGetRedBag, value);
  if (from === Source.RandomRedBagInPC) {
    tovik.reportEvent(ReportDef.EVENT_Center_GetRandomRedBag, record().level, value);
  }
}
