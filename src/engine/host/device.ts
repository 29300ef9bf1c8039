import { Emitter } from '../events/Emitter.ts';
import { platform } from '../platform/current.ts';

/**
 * What the game runs on. Sends "hide" when the page or app goes to the background, "show" when it is back, and "resize" when
 * its window may have another size, even if the stage keeps its own.
 */
class Device extends Emitter {
  inForeground = true;

  /** A browser on a computer; false inside a native shell, whatever plays it. */
  get isDesktop(): boolean {
    return platform().device.desktop && !platform().native;
  }

  get isIOS(): boolean {
    const { native, device } = platform();
    return native ? native.system === 'ios' : device.ios;
  }

  /** The points of the screen above the stage that are the host's own. */
  get takenTop(): number {
    return platform().device.takenTop ?? 0;
  }

  /** Where a height on the stage lies in a web view, in px of one that is 720 wide. */
  heightInView(y: number): number {
    return platform().device.heightInView?.(y) ?? y;
  }

  setForeground(foreground: boolean): void {
    if (foreground === this.inForeground) return;
    this.inForeground = foreground;
    this.emit(foreground ? 'show' : 'hide');
  }
}

export const device = new Device();
