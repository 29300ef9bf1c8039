/*
 * Compares the server's time with the activity's dates, picks the phase and runs the countdown to
 * its end. Each update writes the text and broadcasts the phase to the rest of the game. When a
 * countdown before the settlement runs out, the owner is told and is expected to call `start`
 * again for the next phase.
 */
import { qj_common } from '../../../../com/index.ts';
import { EventMgr } from '../../../control/event/EventMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import type { fui_winfiveblesscar } from '../../fui/game.ts';
import { Countdown } from '../shared/Countdown.ts';
import type { WindowPart } from '../WindowBase.ts';

/**
 * Each unit is the remainder of the next larger one: 93784000 ms is 93784 s, which gives 1 day, 2
 * hours, 3 minutes and 4 seconds.
 */
function durationText(ms: number): string {
  const seconds = Math.floor(ms / 1000);
  const minutes = Math.floor(seconds / 60);
  const hours = Math.floor(minutes / 60);
  return `${Math.floor(hours / 24)}天${hours % 24}小时${minutes % 60}分${seconds % 60}秒`;
}

/** Shows whether the activity "five blessings" is running or its prizes are being settled, and the time left. */
export class PeriodClock implements WindowPart {
  /** Runs if the activity has been announced but hasn't started yet. */
  private readonly _untilStart: Countdown;
  private readonly _untilCollectionEnd: Countdown;
  /**
   * The end of the settlement is announced by an event instead of `phaseEnded`.
   */
  private readonly _untilSettlementEnd = new Countdown(
    left => this._endCollectionAndShowSettlement(left),
    () => EventMgr.Inst.SendEvent(EventDef.GAME_START_INIT_ACTIVE),
  );

  constructor(
    private readonly _pane: fui_winfiveblesscar,
    phaseEnded: () => void,
  ) {
    this._untilStart = new Countdown(() => this._showActivityEnded(), phaseEnded);
    this._untilCollectionEnd = new Countdown(
      left => this._showPhase(`活动结束倒计时  ${durationText(left)}`, true),
      phaseEnded,
    );
  }

  start(): void {
    const { startDataTime, stopReportDataTime, endDataTime } = GameMgr.Inst.data;
    const { now } = qj_common.servertime;
    // Each phase includes its first moment and excludes its last. With dates 100, 200 and 300, a
    // time of 200 already belongs to the settlement, and 300 is past the end.
    const isCollecting = startDataTime <= now && now < stopReportDataTime;
    // Stops all the countdowns, so that at most one runs however often `start` is called.
    this.onHide();
    this._pane.btn_task.visible = isCollecting;
    this._pane.c1.selectedPage = isCollecting ? 'collection' : 'settlement';
    if (isCollecting) this._untilCollectionEnd.until(stopReportDataTime);
    else if (stopReportDataTime <= now && now < endDataTime) this._untilSettlementEnd.until(endDataTime);
    else if (now < startDataTime) this._untilStart.until(startDataTime);
    else this._showActivityEnded();
  }

  onHide(): void {
    this._untilStart.stop();
    this._untilCollectionEnd.stop();
    this._untilSettlementEnd.stop();
  }

  private _showActivityEnded(): void {
    this._showPhase('活动已结束', true);
  }

  private _endCollectionAndShowSettlement(left: number): void {
    // Runs at each update of the countdown, not just once.
    GameMgr.Inst.endPartCollection();
    this._showPhase(`奖励结算中  ${durationText(left)}`, false);
  }

  private _showPhase(words: string, isRunning: boolean): void {
    this._pane.active_time.text = words;
    EventMgr.Inst.SendEvent(EventDef.UI_ACTIVE_CHANGE, isRunning);
  }
}
