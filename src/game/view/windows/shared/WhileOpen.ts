import { timers } from '../../../../engine/index.ts';
import { EventMgr, type GameEvent, type Listener } from '../../../control/event/EventMgr.ts';
import type { RepeatedRequest } from '../../../control/game/shared/RepeatedRequest.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { Notice } from '../../component/Notice.ts';
import type { WindowPart } from '../WindowBase.ts';

const OFFLINE_NOTICE_AFTER_MS = 3000;

/**
 * Listeners, timers and requests that run only while a window or scene is open. Add them once. They start whenever it opens,
 * and stop when it closes.
 */
export class WhileOpen implements WindowPart {
  private readonly _listeners: [GameEvent, Listener<GameEvent>][] = [];
  private readonly _ticks: [number, () => unknown][] = [];
  private readonly _requests: RepeatedRequest[] = [];

  /** `_owner` is the window or scene whose methods are passed to `on` and `every`. */
  constructor(private readonly _owner: unknown) {}

  on<Event extends GameEvent>(event: Event, method: Listener<Event>): this {
    this._listeners.push([event, method as Listener<GameEvent>]);
    return this;
  }

  /** Calls the method every `ms`, for the first time `ms` after the window has opened. */
  every(ms: number, method: () => unknown): this {
    this._ticks.push([ms, method]);
    return this;
  }

  /** Sends the request whenever the window opens, and when the phone wakes up. */
  request(question: RepeatedRequest): this {
    this._requests.push(question);
    return this;
  }

  onShow(): void {
    for (const [event, method] of this._listeners) EventMgr.Inst.AddListener(event, method, this._owner);
    for (const [ms, method] of this._ticks) timers.loop(ms, method, this._owner);
    for (const question of this._requests) {
      EventMgr.Inst.AddListener(EventDef.GAME_AWAKE, question.send, question);
      question.send();
    }
    if (!this._requests.length) return;
    EventMgr.Inst.AddListener(EventDef.GAME_AWAKE, this._scheduleOfflineNotice, this);
    this._scheduleOfflineNotice();
  }

  onHide(): void {
    for (const [event, method] of this._listeners) EventMgr.Inst.RemoveListener(event, method, this._owner);
    for (const [, method] of this._ticks) timers.clear(method, this._owner);
    for (const question of this._requests) {
      EventMgr.Inst.RemoveListener(EventDef.GAME_AWAKE, question.send, question);
      question.stop();
    }
    EventMgr.Inst.RemoveListener(EventDef.GAME_AWAKE, this._scheduleOfflineNotice, this);
    timers.clear(this._showOfflineNotice, this);
  }

  /** Restarts the countdown to the notice. Call this whenever all requests have been sent. */
  private _scheduleOfflineNotice(): void {
    timers.once(OFFLINE_NOTICE_AFTER_MS, this._showOfflineNotice, this);
  }

  private _showOfflineNotice(): void {
    if (this._requests.some(question => question.isUnanswered)) Notice.show('网络连接失败，正在重试…');
  }
}
