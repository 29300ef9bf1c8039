import { Emitter } from '../events/Emitter.ts';
import { platform } from '../platform/current.ts';

/**
 * Facts about the device. Emits "hide" when the game goes to the background, and "show" when it returns. Emits "resize" when
 * the game's window may have a new size, even if the size of the stage is the same.
 */
class Device extends Emitter {
  inForeground = true;

  /** Whether the game runs in a browser on a computer. Always false inside a native shell. */
  get isDesktop(): boolean {
    return platform().device.desktop && !platform().native;
  }

  get isIOS(): boolean {
    const { native, device } = platform();
    return native ? native.system === 'ios' : device.ios;
  }

  /** The height of the host's own area above the stage, in screen points. */
  get takenTop(): number {
    return platform().device.takenTop ?? 0;
  }

  /**
   * Converts a y position on the stage to one in the web view, as if the web view were 720 px wide. The shell places ads by
   * this position.
   */
  toWebViewY(y: number): number {
    return platform().device.toWebViewY?.(y) ?? y;
  }

  setForeground(foreground: boolean): void {
    if (foreground === this.inForeground) return;
    this.inForeground = foreground;
    this.emit(foreground ? 'show' : 'hide');
  }
}

export const device = new Device();
