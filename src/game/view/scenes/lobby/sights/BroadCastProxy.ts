import { platform } from '../../../../../com/index.ts';
import { EventMgr } from '../../../../control/event/EventMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { CompBase } from '../../../component/CompBase.ts';
import type { fui_Broadcast } from '../../../fui/game.ts';

const MAX_REPEATED_LINES = 60;

/** The marquee. Shows its lines one after another. If there are none, the marquee is hidden and a tip is shown instead. */
export class BroadCastProxy extends CompBase<fui_Broadcast> {
  private readonly _queue: { text: string; isRepeated: boolean }[] = [];

  get strList(): string[] {
    return this._queue.map(line => line.text);
  }

  override Init(view: fui_Broadcast): void {
    super.Init(view);
    this._playNext();
  }

  push(text: string): void {
    this._add(text, false);
  }

  /**
   * Adds a line that can arrive several times, such as a jackpot winner. Skips it if the same line or too many such lines are
   * already waiting.
   */
  pushUnlessWaiting(text: string): void {
    const waiting = this._queue.filter(line => line.isRepeated);
    if (waiting.length < MAX_REPEATED_LINES && !waiting.some(line => line.text === text))
      this._add(text, true);
  }

  private _add(text: string, isRepeated: boolean): void {
    if (platform.noMoney) return;
    this._queue.push({ text, isRepeated });
    if (!this.view.t0.playing) this._playNext();
  }

  private _playNext(): void {
    const line = this._queue.shift();
    this.view.visible = line !== undefined;
    EventMgr.Inst.SendEvent(EventDef.UI_UPDATETIPSATBROADCAST, !line);
    if (!line) return;
    this.view.n2.text = line.text;
    this.view.t0.play(() => this._playNext());
  }
}
