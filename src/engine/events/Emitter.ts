import { callSafely, type Method } from './callback.ts';

export type EventType = string | symbol;

interface Listener {
  method: Method;
  owner: unknown;
  once: boolean;
  removed: boolean;
}

/** Sends events to listeners. Adding the same method and owner twice for an event adds only one listener. */
export class Emitter {
  /**
   * Replace these lists instead of changing them. Otherwise `emit` would fail when a listener adds or removes another listener.
   */
  private listenersByType?: Map<EventType, readonly Listener[]>;

  on(type: EventType, method: Method, owner?: unknown): this {
    return this.addListener(type, method, owner, false);
  }

  once(type: EventType, method: Method, owner?: unknown): this {
    return this.addListener(type, method, owner, true);
  }

  off(type: EventType, method: Method, owner?: unknown): this {
    return this.removeListeners(type, listener => listener.method === method && listener.owner === owner);
  }

  offAll(type?: EventType): this {
    const types = type === undefined ? [...(this.listenersByType?.keys() ?? [])] : [type];
    for (const each of types) this.removeListeners(each, () => true);
    return this;
  }

  hasListener(type: EventType): boolean {
    return this.listenersByType?.has(type) ?? false;
  }

  emit(type: EventType, ...args: unknown[]): boolean {
    const listeners = this.listenersByType?.get(type);
    if (!listeners) return false;
    for (const listener of listeners) {
      if (listener.removed) continue;
      if (listener.once) this.removeListeners(type, other => other === listener);
      callSafely(listener.method, listener.owner, args);
    }
    return true;
  }

  private addListener(type: EventType, method: Method, owner: unknown, once: boolean): this {
    this.listenersByType ??= new Map();
    const listeners = this.listenersByType.get(type) ?? [];
    const bound = listeners.find(listener => listener.method === method && listener.owner === owner);
    if (bound) bound.once = once;
    else this.listenersByType.set(type, [...listeners, { method, owner, once, removed: false }]);
    return this;
  }

  private removeListeners(type: EventType, matches: (listener: Listener) => boolean): this {
    const listeners = this.listenersByType?.get(type) ?? [];
    for (const listener of listeners) listener.removed = matches(listener);
    const staying = listeners.filter(listener => !listener.removed);
    if (staying.length) this.listenersByType?.set(type, staying);
    else this.listenersByType?.delete(type);
    return this;
  }
}
