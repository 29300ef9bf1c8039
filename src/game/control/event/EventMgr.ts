import { Emitter, type Method } from '../../../engine/index.ts';
import type { EventDef } from '../../def/EventDef.ts';

export type GameEvent = (typeof EventDef)[keyof typeof EventDef];

/** The game's event bus. Listeners run in the order of their registration, before the sending returns. */
export class EventMgr {
  private static _inst: EventMgr | undefined;

  static get Inst(): EventMgr {
    EventMgr._inst ??= new EventMgr();
    return EventMgr._inst;
  }

  private readonly _emitter = new Emitter();

  /** A list arrives as separate arguments: to send a list, send a list that holds it. */
  SendEvent(event: GameEvent, data?: unknown): void {
    if (data === undefined) this._emitter.emit(event);
    else this._emitter.emit(event, ...(Array.isArray(data) ? data : [data]));
  }

  AddListener(event: GameEvent, method: Method, owner: unknown): void {
    this._emitter.on(event, method, owner);
  }

  RemoveListener(event: GameEvent, method: Method, owner: unknown): void {
    this._emitter.off(event, method, owner);
  }

  Once(event: GameEvent, method: Method, owner: unknown): void {
    this._emitter.once(event, method, owner);
  }

  // The same bus in the words of the framework's, which takes the owner first.

  event(event: GameEvent, data?: unknown): void {
    this.SendEvent(event, data);
  }

  on(event: GameEvent, owner: unknown, method: Method): void {
    this.AddListener(event, method, owner);
  }

  off(event: GameEvent, owner: unknown, method: Method): void {
    this.RemoveListener(event, method, owner);
  }

  once(event: GameEvent, owner: unknown, method: Method): void {
    this.Once(event, method, owner);
  }
}
