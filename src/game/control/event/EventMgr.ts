import { Emitter, type Point } from '../../../engine/index.ts';
import type { EventDef } from '../../def/EventDef.ts';
import type { CashOutRow, NewPlayerCashOutRow } from '../../model/confvo/moneyRows.ts';

export type GameEvent = (typeof EventDef)[keyof typeof EventDef];

/** What the listeners of an event get. All others come without data. */
interface EventData {
  /** The skeleton file, parsed. */
  [EventDef.RES_ANIPARSED]: [address: string];
  /** An avatar's file that failed to load. */
  [EventDef.RES_ROLE_ERR]: [address: string];
  /** A companion's. */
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
  /** The work whose fourth place has opened, and the companion who waits for it, or 0. */
  [EventDef.Game_WifeWorkChance]: [{ workType: number; wifeId: number }];
  [EventDef.Game_WifeWorkTips]: [{ workType: number; updateAll: boolean }];
  [EventDef.Game_WinWifeToView]: [companionId: number];
  [EventDef.Turtle_Curr_Index]: [stackIndex: number];
  [EventDef.Turtle_Fold_Result]: [stays: boolean, tip: number];
}

type DataOf<Event extends GameEvent> = Event extends keyof EventData ? EventData[Event] : [];

/** A list arrives as separate arguments. A single thing may be sent alone, but for a list, which is sent in a list. */
export type EventArguments<Event extends GameEvent, Data = DataOf<Event>> = Data extends []
  ? []
  : Data extends [infer Only]
    ? [data: [Only] extends [readonly unknown[]] ? Data : Data | Only]
    : [data: Data];

export type Listener<Event extends GameEvent> = (...data: DataOf<Event>) => unknown;

/** The game's event bus. Listeners run in the order of their registration, before the sending returns. */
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

  // The same bus in the words of the framework's, which takes the owner first.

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
