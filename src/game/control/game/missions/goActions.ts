import { qj_common } from '../../../../com/index.ts';
import { AchievementMissionID } from '../../../def/AchievementMissionID.ts';
import { EnumFunctionOpenID } from '../../../def/EnumFunctionOpenID.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { screens } from '../../screens.ts';
import { ViewMgr } from '../../ViewMgr.ts';
import { QJCommonMgr } from '../QJCommonMgr.ts';
import { record } from '../save/access.ts';
import { hasQuizPrizes, passesLevelGateOrToast } from '../shared/levelGate.ts';
import { Offer, STEP_NUMBERS, type VideoStep } from '../videos/Offer.ts';

export function goToPinball(): void {
  if (!passesLevelGateOrToast(EnumFunctionOpenID.hoodle)) return;
  QJCommonMgr.Inst.playGetRedBagMisleadVideo();
  ViewMgr.Inst.showScene(screens.HoodleScene);
}

export function goToSect(): void {
  if (record().level < GameDef.Sect_openLevel) Notice.show('宗门功能10级解锁');
  else ViewMgr.Inst.showScene(screens.SectScene, true);
}

export function goToQuiz(): void {
  if (!hasQuizPrizes()) Notice.show('活动维护中');
  else if (passesLevelGateOrToast(EnumFunctionOpenID.judge)) ViewMgr.Inst.showScene(screens.JudgeScene);
}

export function goToSpinTable(): void {
  QJCommonMgr.Inst.playGetRedBagMisleadVideo();
  ViewMgr.Inst.showWindow(screens.WinSpinTable);
}

export function goToShareSheet(): void {
  ViewMgr.Inst.showWindow(screens.WinPromotion);
}

/** Asks the lobby to open the jackpot. The lobby checks first whether this is possible now. */
export function goToJackpot(): void {
  EventMgr.Inst.SendEvent(EventDef.Game_OpenAllServerAward);
}

const achievementVideo = new Offer();

/** Plays a video that counts toward the achievement, but pays nothing by itself. */
export function watchVideo(): void {
  const id = ReportDef.EVENT_NEWMISSION_ACHIEVEMENT_VIDEO;
  const report = (step: VideoStep) =>
    qj_common.tovik.reportEvent(id, AchievementMissionID.video, STEP_NUMBERS[step]);
  achievementVideo.playVideo({ id, report, isRepeatable: true, isSilent: true });
}
