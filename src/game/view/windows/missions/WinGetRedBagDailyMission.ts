/*
 * Offers one red packet for a mission and ties the claim to its payment. `show` fixes the amount,
 * checks the mission and hands everything to `VideoPacket`, which calls `pay` when the packet is
 * earned. The amount is kept in `GameDataMgr` rather than in the window, with 0 meaning that none
 * has been picked.
 */
import { qj_common } from '../../../../com/index.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { onlyOnSameDay } from '../../../control/game/save/access.ts';
import { STEP_NUMBERS } from '../../../control/game/videos/Offer.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import type { AchievementMissionRow, DailyMissionRow } from '../../../model/confvo/missionRows.ts';
import { fui_winGetRedBagDailyMission } from '../../fui/game.ts';
import WinHasGetRedBag from '../reward/WinHasGetRedBag.ts';
import { showNativeAd } from '../shared/showNativeAd.ts';
import { VideoPacket } from '../shared/VideoPacket.ts';
import WindowBase from '../WindowBase.ts';
import { markMissionClaimed, reportMission } from './markMissionClaimed.ts';

interface MissionPacket {
  config: DailyMissionRow | AchievementMissionRow;
  isDaily: boolean;
}

const DIALOG_HEIGHT = 550;

/** The red packet of a daily mission or an achievement. If the player gives it up, the next packet has the same amount. */
export default class WinGetRedBagDailyMission extends WindowBase<MissionPacket> {
  declare contentPane: fui_winGetRedBagDailyMission;
  private _packet!: VideoPacket;

  override onConstructor(): void {
    this.contentPane = fui_winGetRedBagDailyMission.createInstance();
    this._packet = this.use(new VideoPacket(this.contentPane, () => this.hide()));
  }

  override show(mission?: MissionPacket): void {
    super.show();
    const yuan = pickAmountOnce();
    showNativeAd(this.contentPane.g_All, DIALOG_HEIGHT);
    if (!this.checkParamOrClose(mission, mission?.config?.id, 'WinGetRedBagDailyMission')) return;
    const { config, isDaily } = mission;
    const mark = () => markMissionClaimed(config.id, isDaily);
    // The packet can stay open past midnight, when daily missions start anew. An achievement does
    // not belong to a day, so its claim needs no such guard.
    const claim = isDaily ? onlyOnSameDay(mark) : mark;
    const id = isDaily
      ? ReportDef.EVENT_NEWMISSION_DAILY_VIDEO
      : ReportDef.EVENT_NEWMISSION_ACHIEVEMENT_VIDEO;
    this._packet.present({
      source: config,
      yuan,
      amountText: `${yuan}元`,
      id,
      report: step => qj_common.tovik.reportEvent(id, config.id, STEP_NUMBERS[step]),
      // Clears the stored amount and opens the result window first, then marks the mission, then
      // reports it with the value actually paid.
      pay(value, isClickAd) {
        payPacket(value, isClickAd);
        claim();
        reportMission(config.id, isDaily, value);
      },
    });
    this._packet.autoplayVideoWhenDue();
  }
}

/**
 * If 0 is stored and the common amount is 0.5, then 0.5 is stored and returned. Later calls return
 * 0.5 again until `payPacket` resets it.
 */
function pickAmountOnce(): number {
  const fields = GameDataMgr.Inst;
  if (fields.getMissionGetRed() === 0) fields.setMissionGetRed(fields.getCommonRedbagValue());
  return fields.getMissionGetRed();
}

function payPacket(value: number, isClickAd: boolean): void {
  // Frees the stored amount, so that the next packet picks a new one.
  GameDataMgr.Inst.setMissionGetRed(0);
  const from = EnumRedBagChangeType.dailyMissionRedBag;
  ViewMgr.Inst.showWindow(WinHasGetRedBag, { value, from, isVideo: true, isClickAd });
}
