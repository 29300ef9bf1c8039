import type { Callbacks } from '../../src/libs/other/tovik/index.ts';

/** Answers a call as the host does: after it has returned, and with `fail` when the work throws or rejects. */
export function answer<Result>(
  { success, fail, complete }: Callbacks<Result>,
  work: () => Result | Promise<Result>,
): void {
  void Promise.resolve()
    .then(work)
    .then(success, (failure: Error) => fail?.({ errMsg: `fail ${failure.message}` }))
    .then(complete);
}

export function refuse(reason: string): never {
  throw new Error(reason);
}

/** One of the host's events. */
export class Signal<Detail = void> {
  private listeners: ((detail: Detail) => void)[] = [];

  readonly on = (listener: (detail: Detail) => void): void => {
    this.listeners = [...this.listeners, listener];
  };

  readonly off = (listener: (detail: Detail) => void): void => {
    this.listeners = this.listeners.filter(other => other !== listener);
  };

  send(detail: Detail): void {
    for (const listener of this.listeners) listener(detail);
  }
}
