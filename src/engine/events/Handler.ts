import type { Method } from './callback.ts';

/** A completion to hand around: a method with its caller, to be run once or again and again. */
export class Handler {
  private spent = false;

  private constructor(
    readonly method: Method,
    readonly caller: unknown,
    private readonly oneTime: boolean,
  ) {}

  static once(method: Method, caller?: unknown): Handler {
    return new Handler(method, caller, true);
  }

  static reusable(method: Method, caller?: unknown): Handler {
    return new Handler(method, caller, false);
  }

  run(...args: unknown[]): void {
    if (this.spent) return;
    this.spent = this.oneTime;
    Reflect.apply(this.method, this.caller, args);
  }
}
