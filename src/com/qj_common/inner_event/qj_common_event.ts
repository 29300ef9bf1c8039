import { callSafely } from '../../../engine/index.ts';
import type { FrameworkEvents } from './qj_common_def_event.ts';

type EventName = keyof FrameworkEvents;
type Listener<Name extends EventName> = (data: FrameworkEvents[Name]) => void;

interface Registration {
  caller: unknown;
  listener: (data: never) => void;
  /** Stored, but never passed to the listener. */
  args: unknown;
  once: boolean;
  /** True after the listener has been removed. An event that is being sent then skips the listener. */
  isRemoved: boolean;
}

/** Event bus for events of the host and the services. Calls the newest listener first. */
export class qj_common_event {
  private readonly _registrations = new Map<EventName, Registration[]>();

  on<Name extends EventName>(type: Name, caller: unknown, listener: Listener<Name>, args?: unknown): this {
    return this._add(type, { caller, listener, args, once: false, isRemoved: false });
  }

  once<Name extends EventName>(type: Name, caller: unknown, listener: Listener<Name>, args?: unknown): this {
    return this._add(type, { caller, listener, args, once: true, isRemoved: false });
  }

  off<Name extends EventName>(type: Name, caller: unknown, listener: Listener<Name>): this {
    return this._remove(type, entry => entry.caller === caller && entry.listener === listener);
  }

  offAll(type: EventName): this {
    return this._remove(type, () => true);
  }

  offAllCaller(target: unknown): this {
    for (const type of this._registrations.keys()) this._remove(type, entry => entry.caller === target);
    return this;
  }

  /**
   * Calls the listeners that are registered now, but not those that are added during the calls. Returns whether there was a
   * listener.
   */
  event<Name extends EventName>(type: Name, data?: FrameworkEvents[Name]): boolean {
    const entries = this._registrationsOf(type).filter(entry => !entry.isRemoved);
    for (const entry of entries.reverse()) {
      if (entry.isRemoved) continue;
      entry.isRemoved = entry.once;
      callSafely(entry.listener, entry.caller, [data]);
      if (entry.once) this._remove(type, other => other === entry);
    }
    return entries.length > 0;
  }

  hasListener(type: EventName): boolean {
    return this._registrationsOf(type).length > 0;
  }

  private _registrationsOf(type: EventName): Registration[] {
    return this._registrations.get(type) ?? [];
  }

  private _add(type: EventName, entry: Registration): this {
    this._registrations.set(type, [...this._registrationsOf(type), entry]);
    return this;
  }

  private _remove(type: EventName, matches: (entry: Registration) => boolean): this {
    for (const entry of this._registrationsOf(type).filter(matches)) entry.isRemoved = true;
    this._registrations.set(
      type,
      this._registrationsOf(type).filter(entry => !matches(entry)),
    );
    return this;
  }
}
