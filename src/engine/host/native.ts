import { Emitter } from '../events/Emitter.ts';
import { platform } from '../platform/current.ts';
import type { NativeBridge, NativeSystem, WebViewRequest } from '../platform/NativeRuntime.ts';
import { clock } from '../time/clock.ts';
import { log } from './log.ts';

/** The text is empty if the shell sends no data. */
export type NativeCallback = (text: string) => void;

/** Calls functions of the shell. */
export interface SafeBridge extends NativeBridge {
  /**
   * If the shell throws, for example because it lacks the function, logs the error and returns an empty text. Then `fail` runs
   * in the next frame, as a callback of the shell would.
   */
  call(name: string, text?: string, fail?: (error: unknown) => void): string;
}

/**
 * Connects the game to the native shell in which it runs. Without a shell, its methods do nothing. Emits "back" each time the
 * player presses the back key.
 */
class Native extends Emitter {
  private readonly callbacks = new Map<string, NativeCallback>();

  get system(): NativeSystem | undefined {
    return platform().native?.system;
  }

  createBridge(className: string): SafeBridge | undefined {
    const bridge = platform().native?.createBridge(className);
    return (
      bridge && {
        call(name, text, fail) {
          try {
            return bridge.call(name, text);
          } catch (error) {
            log.warn(`The shell's function ${name} has failed:`, error);
            clock.post(() => fail?.(error));
            return '';
          }
        },
      }
    );
  }

  /** Registers a function that the shell can call by this name. Replaces an earlier function of the same name. */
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
