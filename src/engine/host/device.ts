import { Emitter } from '../events/Emitter.ts';
import { platform } from '../platform/current.ts';

/**
 * Facts about the device. Emits "hide" when the game goes to the background, "show" when it returns, and "resize" when the size
 * of its window may have changed.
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

  /** The height of the strip above the stage that the host keeps for its menu button, in logical pixels. */
  get menuStripHeight(): number {
    return platform().device.menuStripHeight ?? 0;
  }

  /** Converts a y position on the stage to the y position that the shell needs to place an ad there. */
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
