import { Emitter, type Point } from '../../../engine/index.ts';
import type { EventDef } from '../../def/EventDef.ts';
import type { CashOutRow, NewPlayerCashOutRow } from '../../model/confvo/moneyRows.ts';

export type GameEvent = (typeof EventDef)[keyof typeof EventDef];

/** The arguments that listeners get with each event. Events that aren't in this list have no arguments. */
interface EventData {
  /** A skeleton file was loaded and parsed. The argument is its URL. */
  [EventDef.RES_ANIPARSED]: [address: string];
  /** The file of an avatar couldn't be loaded. The argument is its URL. */
  [EventDef.RES_ROLE_ERR]: [address: string];
  /** The file of a companion couldn't be loaded. The argument is its URL. */
  [EventDef.RES_WIFE_ERR]: [address: string];
  [EventDef.UI_SHOWWINDOW]: [window: object];
  [EventDef.UI_HIDEWINDOW]: [window: object];
  [EventDef.UI_ACTIVE_CHANGE]: [isCollecting: boolean];
  [EventDef.UI_ALLSERVERAWARD_ENTER]: [isDrawn: boolean];
  [EventDef.UI_UPDATETIPSATBROADCAST]: [isQuiet: boolean];
  [EventDef.FLY_MONEY_INLOBBY]: [picture: string, from: Point | null, count?: number, spread?: number];
  [EventDef.Game_SendCashOut]: [row: CashOutRow | NewPlayerCashOutRow, isDouble: boolean];
  [EventDef.Game_AllServerAwardBroadcast]: [lines: readonly string[]];
  [EventDef.Game_DailyMission_UpdateData]: [missionId: number];
  [EventDef.Game_AchievementMission_UpdateData]: [missionId: number];
  /**
   * The player has unlocked the fourth place for workers in a kind of work. `wifeId` is the companion who will take this place,
   * or 0.
   */
  [EventDef.Game_WifeWorkChance]: [{ workType: number; wifeId: number }];
  [EventDef.Game_WifeWorkTips]: [{ workType: number; updateAll: boolean }];
  [EventDef.Game_WinWifeToView]: [companionId: number];
  [EventDef.Turtle_Curr_Index]: [stackIndex: number];
  [EventDef.Turtle_Fold_Result]: [stays: boolean, tip: number];
}

type DataOf<Event extends GameEvent> = Event extends keyof EventData ? EventData[Event] : [];

/** What `SendEvent` takes after the event: nothing, one value for the listeners, or a list of several values. */
export type EventArguments<Event extends GameEvent, Data = DataOf<Event>> = Data extends []
  ? []
  : Data extends [infer Only]
    ? [data: [Only] extends [readonly unknown[]] ? Data : Data | Only]
    : [data: Data];

export type Listener<Event extends GameEvent> = (...data: DataOf<Event>) => unknown;

/** The game's event bus. `SendEvent` runs all listeners immediately, in the order in which they were added. */
export class EventMgr {
  private static _inst: EventMgr | undefined;

  static get Inst(): EventMgr {
    EventMgr._inst ??= new EventMgr();
    return EventMgr._inst;
  }

  private readonly _emitter = new Emitter();

  SendEvent<Event extends GameEvent>(event: Event, ...[data]: EventArguments<Event>): void {
    if (data === undefined) this._emitter.emit(event);
    else this._emitter.emit(event, ...(Array.isArray(data) ? data : [data]));
  }

  AddListener<Event extends GameEvent>(event: Event, method: Listener<Event>, owner: unknown): void {
    this._emitter.on(event, method, owner);
  }

  RemoveListener<Event extends GameEvent>(event: Event, method: Listener<Event>, owner: unknown): void {
    this._emitter.off(event, method, owner);
  }

  Once<Event extends GameEvent>(event: Event, method: Listener<Event>, owner: unknown): void {
    this._emitter.once(event, method, owner);
  }

  // These methods do the same as those above. `on`, `off` and `once` take the owner before the listener.

  event<Event extends GameEvent>(event: Event, ...data: EventArguments<Event>): void {
    this.SendEvent(event, ...data);
  }

  on<Event extends GameEvent>(event: Event, owner: unknown, method: Listener<Event>): void {
    this.AddListener(event, method, owner);
  }

  off<Event extends GameEvent>(event: Event, owner: unknown, method: Listener<Event>): void {
    this.RemoveListener(event, method, owner);
  }

  once<Event extends GameEvent>(event: Event, owner: unknown, method: Listener<Event>): void {
    this.Once(event, method, owner);
  }
}
