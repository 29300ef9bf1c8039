import { type NativeBridge, type NativeCallback, native } from '../../../../engine/index.ts';

/**
 * Calls functions of the native shell by name, with one text as argument. The shell replies later by calling a named callback.
 */
export class ShellBridge {
  private readonly _object?: NativeBridge;

  constructor(className: string) {
    this._object = native.createBridge(className);
  }

  /** False if the shell has no bridge class. All calls then do nothing. */
  get isConnected(): boolean {
    return !!this._object;
  }

  call(name: string, text?: string): string | undefined {
    return this._object?.call(name, text);
  }

  send(name: string, message: object): void {
    this.call(name, JSON.stringify(message));
  }

  /** Sets the callback for a name. An earlier callback of that name is replaced and gets no more replies. */
  on(name: string, handler: NativeCallback): void {
    native.setCallback(name, handler);
  }
}
