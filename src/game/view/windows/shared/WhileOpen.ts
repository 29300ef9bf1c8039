import { timers } from '../../../../engine/index.ts';
import { EventMgr, type GameEvent, type Listener } from '../../../control/event/EventMgr.ts';
import type { RepeatedRequest } from '../../../control/game/shared/RepeatedRequest.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { Notice } from '../../component/Notice.ts';
import type { WindowPart } from '../WindowBase.ts';

/** Longer than any request waits for its answer. */
const OFFLINE_NOTICE_AFTER_MS = 3000;

/** Listeners, ticks and questions of a window or scene. They are named once, and run from every show to the next close. */
export class WhileOpen implements WindowPart {
  private readonly _listeners: [GameEvent, Listener<GameEvent>][] = [];
  private readonly _ticks: [number, () => unknown][] = [];
  private readonly _requests: RepeatedRequest[] = [];

  /** The methods are those of `_owner`. */
  constructor(private readonly _owner: unknown) {}

  on<Event extends GameEvent>(event: Event, method: Listener<Event>): this {
    this._listeners.push([event, method as Listener<GameEvent>]);
    return this;
  }

  /** The first tick comes `ms` after the show. */
  every(ms: number, method: () => unknown): this {
    this._ticks.push([ms, method]);
    return this;
  }

  /** Asked at every show, and again when the phone wakes up: the answer is of another day then. */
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
    if (this._requests.length) timers.once(OFFLINE_NOTICE_AFTER_MS, this._showOfflineNotice, this);
  }

  onHide(): void {
    for (const [event, method] of this._listeners) EventMgr.Inst.RemoveListener(event, method, this._owner);
    for (const [, method] of this._ticks) timers.clear(method, this._owner);
    for (const question of this._requests) {
      EventMgr.Inst.RemoveListener(EventDef.GAME_AWAKE, question.send, question);
      question.stop();
    }
    timers.clear(this._showOfflineNotice, this);
  }

  /** Until the answer comes, a list looks empty and a count like nothing. */
  private _showOfflineNotice(): void {
    if (this._requests.some(question => question.isUnanswered)) Notice.show('网络连接失败，正在重试…');
  }
}
