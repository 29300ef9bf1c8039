import { type NativeCallback, native, type SafeBridge } from '../../../../engine/index.ts';

/**
 * Calls functions of the native shell by name, with one text as argument. The shell replies later by calling a named callback.
 */
export class ShellBridge {
  private readonly _object?: SafeBridge;

  constructor(className: string) {
    this._object = native.createBridge(className);
  }

  /** False if the shell has no bridge class. All calls then do nothing. */
  get isConnected(): boolean {
    return !!this._object;
  }

  /** If the game then waits for a callback, pass `fail`. It runs if the shell throws, because no callback will come. */
  call(name: string, text?: string, fail?: (error: unknown) => void): string | undefined {
    return this._object?.call(name, text, fail);
  }

  send(name: string, message: object, fail?: (error: unknown) => void): void {
    this.call(name, JSON.stringify(message), fail);
  }

  /** Sets the callback for a name. An earlier callback of that name is replaced and gets no more replies. */
  on(name: string, handler: NativeCallback): void {
    native.setCallback(name, handler);
  }
}
