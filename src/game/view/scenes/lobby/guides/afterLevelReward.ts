/*
 * Decides which windows follow the reward of a level, working from the current level, the state of
 * the main packet and which lobby buttons are visible. If the packet's window opens, it receives
 * the introduction of level-bound features as its callback; otherwise that introduction runs at
 * once. The two cash-out entrances are checked afterwards and don't go through the callback.
 * Nothing is remembered between calls, and levels are compared by equality, so a feature appears
 * only if the call happens at exactly its level.
 */
import { platform } from '../../../../../com/index.ts';
import type { UIObject } from '../../../../../ui/index.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { MainRedMgr } from '../../../../control/game/MainRedMgr.ts';
import type { WindowClass } from '../../../../control/screens.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import type { fui_lobbyscene } from '../../../fui/game.ts';
import WinGuideToCash from '../../../windows/cashOut/WinGuideToCash.ts';
import WinGetLevelUpRedBag from '../../../windows/newcomer/WinGetLevelUpRedBag.ts';
import WinLevelReward from '../../../windows/newcomer/WinLevelReward.ts';
import WinNewPlayerWelfare from '../../../windows/newcomer/WinNewPlayerWelfare.ts';
import { btnNewCashEnterEvent } from '../entrances/NewCashEntrance.ts';
import type { CashProgress } from '../sights/CashProgress.ts';

const FULL_PERCENT = 100;
const MAY_BE_DRAWN = 1;

/** The windows that follow a level's coins: a full main packet, and the features that some levels introduce. */
export function afterLevelReward(lobby: fui_lobbyscene, cashProgress: CashProgress): void {
  // All of them pay money.
  if (platform.noMoney) return;
  const { level, cashServerMessage, newCashOutOpenFlag } = GameMgr.Inst;
  const packet = MainRedMgr.Inst;
  // `level` is a local copy, so the callback introduces the features of the level at the time of
  // this call, however late the packet's window runs it.
  const callback = () => introduceFeature(lobby, level);
  if (packet.getMainRedProgress >= FULL_PERCENT && cashServerMessage.LevelFailRewardState === MAY_BE_DRAWN)
    ViewMgr.Inst.showWindow(WinGetLevelUpRedBag, { callback });
  else callback();
  // These two checks run in the same call even if the packet's window has just been requested,
  // because they don't wait for its callback.
  if (level === GameDef.ForceOpenNewCashOutLevel && newCashOutOpenFlag) btnNewCashEnterEvent(false);
  if (level === GameDef.ForceOpenCashOutRed) cashProgress.open();
}

function introduceFeature(lobby: fui_lobbyscene, level: number): void {
  const features: [level: number, entrance: UIObject, window: WindowClass][] = [
    [GameDef.TimeLimitGetCashOpenLV, lobby.btn_timeLimitGetCash, WinGuideToCash],
    [GameDef.NewPlayerWelfareOpenLV, lobby.btn_newPlayerWelfare, WinNewPlayerWelfare],
    [GameDef.LevelRewardOpenLV, lobby.btn_levelReward, WinLevelReward],
  ];
  // The loop doesn't stop at a match, so two features with the same level would both open. A
  // feature whose lobby button is hidden is skipped.
  for (const [from, entrance, window] of features)
    if (from === level && entrance.visible) ViewMgr.Inst.showWindow(window);
}
