/*
 * Draws a cash game's tries and milestone progress from the game's shared state, and pays out the
 * milestone on request. Until that state is from today, placeholders stand in for the numbers. A
 * claim waits for today's state, then goes through the checks and the account binding before the
 * prize is revealed and withdrawn.
 */
import { trace } from '../../../../com/index.ts';
import type { Controller, ProgressBar, TextField, UIObject } from '../../../../ui/index.ts';
import type { CashGame } from '../../../control/game/arcade/CashGame.ts';
import { reportIfDefined } from '../../../control/game/arcade/terms.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { askToBind } from '../../../control/game/payout/binding.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { Notice } from '../../component/Notice.ts';
import { revealPrize } from '../payout/revealPrize.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import { PartHolder } from '../WindowBase.ts';

interface TopBarView {
  t_remainCount: TextField;
  prog_count: ProgressBar & { state: Controller; title: TextField };
}

/**
 * Asks `isPlaying` at each tap, so a button registered once follows the game's rounds.
 */
export function onClickUnlessPlaying(button: UIObject, isPlaying: () => boolean, action: () => void): void {
  button.onClick(() => (isPlaying() ? Notice.show('游戏进行中，请稍后') : action()));
}

/** The bar above a cash game. Shows the remaining tries, and the progress to the milestone, which is a sure cash prize. */
export class TopBar extends PartHolder {
  constructor(
    private readonly _game: CashGame,
    private readonly _view: TopBarView,
    private readonly _caption: TextField,
  ) {
    super();
    this.use(new WhileOpen(this)).on(EventDef.GAME_NEXTDAY, this._onNextDay).request(_game.stateRequest);
  }

  redraw(): void {
    const { t_remainCount, prog_count } = this._view;
    const { isStateFromToday, tries, milestone } = this._game;
    const { videos, needed, isFull } = milestone;
    t_remainCount.text = isStateFromToday ? `${tries}次` : '…';
    prog_count.title.visible = isStateFromToday;
    prog_count.max = needed;
    prog_count.value = videos;
    prog_count.state.selectedIndex = Number(isFull);
    this._caption.text = `观看视频${needed}次必得随机现金奖励`;
  }

  /** Calls `run` when the backend has sent the game's state. Does nothing if the player has left the game by then. */
  runOnceTriesAreKnown(run: () => void): void {
    this._game.withTodaysState(() => {
      // The reply can come late. The caption being on stage is the sign that the player is still
      // in this game.
      if (this._caption.displayObject.onStage) run();
    });
  }

  claimMilestoneOnceKnown(): void {
    this.runOnceTriesAreKnown(() => this._claimMilestone());
  }

  /** A new day brings new tries, so ask the backend for them. */
  private _onNextDay(): void {
    // Redraw before asking, so that a state that is no longer from today gives way to '…' while
    // the reply is awaited.
    this.redraw();
    this._game.stateRequest.send();
  }

  private _claimMilestone(): void {
    const { milestone, terms } = this._game;
    if (!milestone.canClaim) {
      const whenTaken = milestone.isTaken ? terms.milestone.takenText : undefined;
      // A full milestone that can't be claimed shows `takenText` if it was taken. If it wasn't, or
      // the game has no such text, '数据错误' appears.
      Notice.show(milestone.isFull ? (whenTaken ?? '数据错误') : '进度不足，不能提现');
    } else if (!terms.milestone.needsNewTapAfterBinding)
      GameMgr.Inst.cashOut(null, () => this._revealAndWithdraw());
    else if (!askToBind()) this._revealAndWithdraw();
  }

  private _revealAndWithdraw(): void {
    const { milestone, terms } = this._game;
    trace('显示窗口可提现');
    reportIfDefined(terms.milestone.reportOfClaim, String(milestone.yuan));
    revealPrize(milestone.yuan, () => milestone.withdraw());
  }
}
