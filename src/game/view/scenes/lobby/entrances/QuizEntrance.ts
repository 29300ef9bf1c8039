import { uiRoot } from '../../../../../ui/index.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { hasQuizPrizes, markEnteredIfUnlocked } from '../../../../control/game/shared/levelGate.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EnumFunctionOpenID } from '../../../../def/EnumFunctionOpenID.ts';
import { Notice } from '../../../component/Notice.ts';
import { onTap } from '../../../component/taps.ts';
import type { fui_BtnJudge } from '../../../fui/game.ts';
import WinGotoJudge from '../../../windows/quiz/WinGotoJudge.ts';
import { JudgeScene } from '../../quiz/JudgeScene.ts';
import type { LobbyPart } from '../LobbyPart.ts';

/** The quiz is announced after this many ticks in a row without a game, an animation or a reward on the screen. */
const ANNOUNCE_AFTER_IDLE_TICKS = 3;

/** The entrance to the quiz. When the quiz opens, a window tells the player. */
export class QuizEntrance implements LobbyPart {
  /** True if the player needn't be told that the quiz is open. */
  private _isOpeningKnown = isWithinQuizHours();
  private _idleTicks = ANNOUNCE_AFTER_IDLE_TICKS;

  constructor(private readonly _view: fui_BtnJudge) {
    onTap(_view, enter);
  }

  refresh(): void {
    const isOpen = isWithinQuizHours();
    const nextHour = new Date(GameMgr.Inst.getNextJudgeOpenTime()).getHours();
    this._view.visible = hasQuizPrizes();
    this._view.state.selectedPage = isOpen ? 'open' : 'closed';
    this._view.t_Desc.text = isOpen ? '活动开启中' : `${nextHour}点开启`;
  }

  tick(): void {
    this.refresh();
    // Wait for the end of a running game or animation, and until the curtain has opened.
    const isFree = ViewMgr.Inst.canInterruptPlayer && !uiRoot.curtain?.onStage;
    this._idleTicks = isFree ? this._idleTicks + 1 : 0;
    const isOpen = isWithinQuizHours();
    if (!isOpen || !hasQuizPrizes() || ViewMgr.Inst.currentScene instanceof JudgeScene)
      this._isOpeningKnown = isOpen;
    if (!isOpen || this._isOpeningKnown || this._idleTicks < ANNOUNCE_AFTER_IDLE_TICKS) return;
    this._isOpeningKnown = true;
    ViewMgr.Inst.showWindow(WinGotoJudge);
  }
}

function isWithinQuizHours(): boolean {
  return GameMgr.Inst.getCurJudgeTime() !== null;
}

function enter(): void {
  if (!hasQuizPrizes()) Notice.show('活动维护中');
  else if (markEnteredIfUnlocked(EnumFunctionOpenID.judge)) ViewMgr.Inst.showScene(JudgeScene);
}
