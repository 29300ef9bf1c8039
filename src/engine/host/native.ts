import { Emitter } from '../events/Emitter.ts';
import { platform } from '../platform/current.ts';
import type { NativeBridge, NativeSystem, WebViewRequest } from '../platform/NativeRuntime.ts';
import { clock } from '../time/clock.ts';

/** A shell that has nothing to say passes the empty text. */
export type NativeCallback = (text: string) => void;

/** The native shell around the game; harmless where there is none. Sends "back" for each press of the back key. */
class Native extends Emitter {
  private readonly callbacks = new Map<string, NativeCallback>();

  get system(): NativeSystem | undefined {
    return platform().native?.system;
  }

  createBridge(className: string): NativeBridge | undefined {
    return platform().native?.createBridge(className);
  }

  /** Makes a function callable by the shell, in place of any earlier one of that name. */
  setCallback(name: string, callback: NativeCallback): void {
    this.callbacks.set(name, callback);
  }

  removeCallback(name: string): void {
    this.callbacks.delete(name);
  }

  hasCallback(name: string): boolean {
    return this.callbacks.has(name);
  }

  openWebView(request: WebViewRequest): void {
    platform().native?.openWebView?.(request);
  }

  exit(): void {
    platform().native?.exit();
  }

  connect(): void {
    platform().native?.attach({
      invoke: (name, text = '') => clock.post(() => this.callbacks.get(name)?.(text)),
      hasCallback: name => this.hasCallback(name),
      pressBack: () => clock.post(() => this.emit('back')),
    });
  }
}

export const native = new Native();
