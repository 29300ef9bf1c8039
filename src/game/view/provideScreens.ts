/*
 * Fills the shared `screens` object with view classes, so that control code can open a scene or
 * window by looking it up there. The dependency runs one way: this module imports both the views
 * and the registry, while the registry's users don't need to import the views. `provideScreens`
 * has to run before the first lookup, since the entries are added by the call and not by the
 * import. A view that another view can import directly needs no entry: `HoodleScene` passes
 * `WinHoodleExplain` to `ViewMgr` itself.
 */
import { type Screens, screens } from '../control/screens.ts';
import { LevelUpComp } from './component/LevelUpComp.ts';
import { LoadingCompent } from './component/LoadingCompent.ts';
import { SectFlyComp } from './component/SectFlyComp.ts';
import { HoodleScene } from './hoodle/HoodleScene.ts';
import { LobbyScene } from './scenes/lobby/LobbyScene.ts';
import { JudgeScene } from './scenes/quiz/JudgeScene.ts';
import { SectInteractionScene } from './scenes/sect/SectInteractionScene.ts';
import { SectScene } from './scenes/sect/SectScene.ts';
import WinFiveBlessCar from './windows/blessings/WinFiveBlessCar.ts';
import WinGetFiveBlessCar from './windows/blessings/WinGetFiveBlessCar.ts';
import WinAllServerAwardActive from './windows/luck/WinAllServerAwardActive.ts';
import WinAllServerAwardBinded from './windows/luck/WinAllServerAwardBinded.ts';
import WinAllServerAwardList from './windows/luck/WinAllServerAwardList.ts';
import WinGetAllServerAwardRedBagSuccess from './windows/luck/WinGetAllServerAwardRedBagSuccess.ts';
import WinGetIphonePop_Get from './windows/luck/WinGetIphonePop_Get.ts';
import WinGetIphonePop_NotEnoughTips from './windows/luck/WinGetIphonePop_NotEnoughTips.ts';
import WinGetManySpinRewards from './windows/luck/WinGetManySpinRewards.ts';
import WinSpinTable from './windows/luck/WinSpinTable.ts';
import WinBuyFail from './windows/newcomer/WinBuyFail.ts';
import WinFlyGetCoinOrRed from './windows/pastimes/WinFlyGetCoinOrRed.ts';
import WinGetRedBagShake from './windows/pastimes/WinGetRedBagShake.ts';
import WinAddExtraRedProgCommon from './windows/payout/WinAddExtraRedProgCommon.ts';
import WinBindPhone from './windows/payout/WinBindPhone.ts';
import WinBindWx from './windows/payout/WinBindWx.ts';
import WinGetExtraRedBag from './windows/payout/WinGetExtraRedBag.ts';
import WinGetExtraRedBagSuccess from './windows/payout/WinGetExtraRedBagSuccess.ts';
import WinJudgeResult from './windows/quiz/WinJudgeResult.ts';
import WinGetCashSuccess from './windows/reward/WinGetCashSuccess.ts';
import WinGetCoin from './windows/reward/WinGetCoin.ts';
import WinGetCoinDouble from './windows/reward/WinGetCoinDouble.ts';
import WinGetCoinDoubleCommon from './windows/reward/WinGetCoinDoubleCommon.ts';
import WinGetRedBag from './windows/reward/WinGetRedBag.ts';
import WinHasGetRedBag from './windows/reward/WinHasGetRedBag.ts';
import WinSectInteraction from './windows/sect/WinSectInteraction.ts';
import WinHaggleFriend from './windows/social/bargains/WinHaggleFriend.ts';
import WinPromotion from './windows/social/friends/WinPromotion.ts';
import WinLoading from './windows/tips/WinLoading.ts';

/** Registers the scenes and windows that managers can open. Managers can't import them, because that would be circular. */
export function provideScreens(): void {
  // The shorthand entries use the local import name as the key. Renaming an import here therefore
  // changes the key too, and it must still match `Screens`. The annotation lets the compiler check
  // the entries against that type, which `Object.assign` alone wouldn't do as strictly.
  const all: Screens = {
    HoodleScene,
    JudgeScene,
    LevelUpComp,
    LoadingCompent,
    LobbyScene,
    SectFlyComp,
    SectInteractionScene,
    SectScene,
    WinAddExtraRedProgCommon,
    WinAllServerAwardActive,
    WinAllServerAwardBinded,
    WinAllServerAwardList,
    WinBindPhone,
    WinBindWx,
    WinBuyFail,
    WinFiveBlessCar,
    WinFlyGetCoinOrRed,
    WinGetAllServerAwardRedBagSuccess,
    WinGetCashSuccess,
    WinGetCoin,
    WinGetCoinDouble,
    WinGetCoinDoubleCommon,
    WinGetExtraRedBag,
    WinGetExtraRedBagSuccess,
    WinGetFiveBlessCar,
    WinGetIphonePop_Get,
    WinGetIphonePop_NotEnoughTips,
    WinGetManySpinRewards,
    WinGetRedBag,
    WinGetRedBagShake,
    WinHaggleFriend,
    WinHasGetRedBag,
    WinJudgeResult,
    WinLoading,
    WinPromotion,
    WinSectInteraction,
    WinSpinTable,
  };
  // Copies the entries into the existing object instead of replacing it, so modules that already
  // imported `screens` see them as well. A second call would write the same classes again.
  Object.assign(screens, all);
}
