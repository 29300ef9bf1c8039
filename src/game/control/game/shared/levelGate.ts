import { EnumFunctionOpenID } from '../../../def/EnumFunctionOpenID.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { ConfigMgr } from '../../ConfigMgr.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { levels } from '../state/Levels.ts';

export function passesLevelGateOrToast(feature: EnumFunctionOpenID): boolean {
  if (levels.checkFunctionOpenById(feature)) return true;
  Notice.show(
    feature === EnumFunctionOpenID.fiveBless
      ? `等级达到${GameDef.OpenActiveLevel}级，可参与此活动！领取现金奖励`
      : `等级达到${ConfigMgr.Inst.GetFunctionOpenConfigById(feature)?.level}级，可参与此活动！`,
  );
  return false;
}

/** Call this when the player taps a feature's button. If the feature is unlocked, its button is no longer marked as new. */
export function markEnteredIfUnlocked(feature: EnumFunctionOpenID): boolean {
  if (!passesLevelGateOrToast(feature)) return false;
  if (!hasEntered(feature)) GameDataMgr.Inst.addFunctionOpen_hasGuideList(feature);
  return true;
}

export function hasEntered(feature: EnumFunctionOpenID): boolean {
  return GameDataMgr.Inst.getFunctionOpen_hasGuideList().includes(feature);
}

/** Whether the quiz has cash prizes for the current number of players. If it has none, the quiz is closed. */
export function hasQuizPrizes(): boolean {
  return Boolean(ConfigMgr.Inst.GetCurJudgeActiveConfig()?.cash?.length);
}
