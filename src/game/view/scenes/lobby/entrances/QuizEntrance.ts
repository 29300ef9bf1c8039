import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { entersFeature, hasQuizPrizes } from '../../../../control/game/shared/levelGate.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EnumFunctionOpenID } from '../../../../def/EnumFunctionOpenID.ts';
import { Notice } from '../../../component/Notice.ts';
import { onTap } from '../../../component/taps.ts';
import type { fui_BtnJudge } from '../../../fui/game.ts';
import WinGotoJudge from '../../../windows/quiz/WinGotoJudge.ts';
import { JudgeScene } from '../../shell/quiz/JudgeScene.ts';
import type { LobbyPart } from '../LobbyPart.ts';

/** Tells whether the quiz is open, and calls the player when its hours begin. */
export class QuizEntrance implements LobbyPart {
  /** Unknown at first, so hours that had begun before the game call nobody. */
  private _wasOpen?: boolean;

  constructor(private readonly _view: fui_BtnJudge) {
    onTap(_view, enter);
  }

  refresh(): void {
    const isOpen = isQuizOpen();
    const nextHour = new Date(GameMgr.Inst.getNextJudgeOpenTime()).getHours();
    this._view.visible = hasQuizPrizes();
    this._view.state.selectedPage = isOpen ? 'open' : 'closed';
    this._view.t_Desc.text = isOpen ? '活动开启中' : `${nextHour}点开启`;
  }

  tick(): void {
    this.refresh();
    const { currentScene } = ViewMgr.Inst;
    // A running game ends first.
    if (!hasQuizPrizes() || currentScene?.isInPlay) return;
    const begins = this._wasOpen === false && isQuizOpen();
    this._wasOpen = isQuizOpen();
    if (begins && !(currentScene instanceof JudgeScene)) ViewMgr.Inst.showWindow(WinGotoJudge);
  }
}

function isQuizOpen(): boolean {
  return GameMgr.Inst.getCurJudgeTime() !== null;
}

function enter(): void {
  if (!hasQuizPrizes()) Notice.show('活动维护中');
  else if (entersFeature(EnumFunctionOpenID.judge)) ViewMgr.Inst.showScene(JudgeScene);
}
