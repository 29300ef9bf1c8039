import { type NativeBridge, type NativeCallback, native } from '../../../../engine/index.ts';

/** The line to a native shell: calls by name with one text, answered later through callbacks by name. */
export class ShellBridge {
  private readonly _object?: NativeBridge;

  constructor(className: string) {
    this._object = native.createBridge(className);
  }

  /** False when the shell has registered no bridge class; calls then go nowhere. */
  get isConnected(): boolean {
    return !!this._object;
  }

  call(name: string, text?: string): string | undefined {
    return this._object?.call(name, text);
  }

  send(name: string, message: object): void {
    this.call(name, JSON.stringify(message));
  }

  /** Replaces the name's earlier handler: the shell's answer goes to the latest request of a kind. */
  on(name: string, handler: NativeCallback): void {
    native.setCallback(name, handler);
  }
}
