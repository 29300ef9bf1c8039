import type { Callbacks } from '../../src/libs/other/tovik/index.ts';

/**
 * Runs `work` and passes its result to `success`, or its error to `fail`. As on the real host, the callbacks run after the call
 * has returned.
 */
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

/** An event of the host. `send` calls all its listeners. */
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
