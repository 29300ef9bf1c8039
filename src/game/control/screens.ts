// The scenes and windows that managers can open, and the parameter of each. `view/provideScreens.ts` fills this table at the
// start, because direct imports would be circular.
import type { Component } from '../../ui/index.ts';
import type { EnumRedBagChangeType } from '../def/EnumRedBagChangeType.ts';
import type { ExtraRedType } from '../def/ExtraRedType.ts';
import type { HaggleHelpData } from '../def/HaggleHelpData.ts';
import type { SectOutcome } from '../model/datavo/entries.ts';
import type { SceneBase } from '../view/scenes/SceneBase.ts';
import type WindowBase from '../view/windows/WindowBase.ts';

export type SceneClass<Param = void> = new () => SceneBase<Param>;
export type WindowClass<Param = void> = new () => WindowBase<Param>;
/** A window whose parameter the managers don't need to know. */
type AnyWindow = WindowClass<unknown>;

type Done = () => void;

export interface Screens {
  LobbyScene: new () => SceneBase<unknown>;
  LevelUpComp: {
    show(parent: Component, level: number, lastLevel: number, done?: Done, isGained?: boolean): void;
  };
  WinLoading: { instance: { showWhile(isWaiting: () => boolean): void } };
  LoadingCompent: {
    Inst: { gatherTogether(opensAgain: boolean, done?: Done): void; cover(whole: Promise<unknown>): void };
  };

  WinBuyFail: AnyWindow;
  WinFlyGetCoinOrRed: AnyWindow;
  WinGetCoin: WindowClass<{ value: number }>;
  WinGetCoinDouble: WindowClass<{ value: number }>;
  WinGetCoinDoubleCommon: AnyWindow;
  WinHasGetRedBag: WindowClass<{ value: number }>;
  WinGetRedBag: WindowClass<{
    redBagValue: number;
    from: EnumRedBagChangeType;
    isVideo?: boolean;
    isClickAd?: boolean;
    callBack?: Done | null;
    claim?(): void;
  }>;
  WinGetRedBagShake: AnyWindow;
  WinGetCashSuccess: WindowClass;
  WinJudgeResult: AnyWindow;

  WinBindWx: WindowClass<Done>;
  WinBindPhone: WindowClass<string>;
  WinGetExtraRedBag: WindowClass<{ title: string; handler: Done; mayWait?: boolean }>;
  WinGetExtraRedBagSuccess: WindowClass<{ value: number; type: ExtraRedType }>;
  WinAddExtraRedProgCommon: WindowClass<{ type: ExtraRedType }>;

  WinSpinTable: WindowClass;
  WinGetManySpinRewards: AnyWindow;
  WinGetIphonePop_Get: WindowClass<{ value: number }>;
  WinGetIphonePop_NotEnoughTips: WindowClass<{ type: number }>;
  WinAllServerAwardActive: AnyWindow;
  WinAllServerAwardList: { DATA_PER_PAGE: number };
  WinAllServerAwardBinded: WindowClass<{ phoneNum: string; red: number }>;
  WinGetAllServerAwardRedBagSuccess: WindowClass<{ value: number; callBack?: Done }>;

  WinFiveBlessCar: AnyWindow;
  WinGetFiveBlessCar: WindowClass<{ type: number; id?: string; from?: number }>;

  WinPromotion: WindowClass<{ haggle?: HaggleHelpData }>;
  WinHaggleFriend: WindowClass<{ info: HaggleHelpData }> & { isOpenFlag: boolean };

  HoodleScene: SceneClass;
  JudgeScene: SceneClass;

  SectScene: SceneClass<boolean>;
  SectInteractionScene: SceneClass<{ sectId: number; from: number; name?: string; callBack?: Done }>;
  WinSectInteraction: WindowClass<SectOutcome>;
  SectFlyComp: { Inst: { show(sectId: number, done: Done): void } };
}

export const screens = {} as Screens;
