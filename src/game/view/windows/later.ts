// Every window, scene and component that others already use but that is still to come, with what happens
// instead. A feature's first commit takes its names out of this list; at the end the file is gone.
import type { Component } from '../../../ui/index.ts';
import type { HaggleHelpData } from '../../def/HaggleHelpData.ts';
import { Notice } from '../component/Notice.ts';

export interface Later<Param> {
  instead(param: Param): void;
}

/** For what a player's tap asks for. */
const comingSoon = <Param = void>(): Later<Param> => ({ instead: () => Notice.show('暂未开放，敬请期待') });

/** For what the game opens by itself. */
const nothing = <Param = void>(): Later<Param> => ({ instead() {} });

/** For a step that others wait for. */
const callsBack = <Param extends { callBack?: (() => void) | null }>(): Later<Param> => ({
  instead: ({ callBack }) => callBack?.(),
});

// Cash-out

export const WinRedCashListCommon = comingSoon<{ type: number }>();

export const WinBindWx = comingSoon<() => void>();
export const WinBindPhone = comingSoon<string>();

// Missions and activities

export const WinHaggleFriend = { ...nothing<{ info: HaggleHelpData }>(), isOpenFlag: false };
export const WinSpinTable = comingSoon();
export const WinPromotion = comingSoon();
export const WinGetIphonePop_Get = nothing<{ value: number }>();
export const WinGetIphonePop_NotEnoughTips = comingSoon<{ type: number }>();
export const WinGetFiveBlessCar = nothing<{ type: number; id?: string; from?: number }>();
export const WinFiveBlessCar = comingSoon();
export const WinAllServerAwardActive = comingSoon();
export const WinAllServerAwardList = { ...comingSoon(), DATA_PER_PAGE: 6 };
export const WinAllServerAwardBinded = comingSoon<{ phoneNum: string; red: number }>();
export const WinGetAllServerAwardRedBagSuccess = callsBack<{ value: number; callBack?: () => void }>();

// Mini-games

/** What the turtle game's manager tells of its extra red packet, and does after a video that helps to fill it. */
export const turtlePot = { read: (_show: (money: number) => void) => {}, afterVideo() {} };
export const HoodleScene = comingSoon();
export const JudgeScene = comingSoon();
export const WinGetExtraRedBag = nothing<{ title: string; handler: () => void }>();
export const WinGetExtraRedBagSuccess = nothing<{ value: number; type: number }>();
export const WinAddExtraRedProgCommon = nothing<{ type: number }>();

// Sect and companions

export const SectScene = comingSoon<boolean>();
export const SectInteractionScene = comingSoon<{
  sectId: number;
  from: number;
  name?: string;
  callBack?: () => void;
}>();
export const SectFlyComp = { show: (_sectId: number, done: () => void) => done() };
export const LoadingCompent = { gatherTogether: (_opensAgain: boolean, done?: () => void) => done?.() };

// Lobby

/** What lies behind the entrances, the free coins, the shake, the drawer and the ascension: see `Entrances`. */
export const lobbyEntrance = comingSoon();
/** The cash-out windows and the guides that follow the coins of certain levels. */
export const afterLevelReward = nothing<number>();
/** While it is to come, `LevelButton` doesn't take the price of the try that it consoles for. */
export const WinBuyFail = { ...comingSoon(), isToCome: true };
export const WinGetBox = callsBack<{ callBack?: () => void }>();
export const LevelUpComp = callsBack<{
  parent: Component;
  level: number;
  lastLevel: number;
  callBack?: () => void;
}>();
