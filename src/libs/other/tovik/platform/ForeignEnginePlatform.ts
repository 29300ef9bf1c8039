import type { NativeSystem } from '../../../../engine/index.ts';
import type { ForeignEngine } from '../foreign/ForeignEngine.ts';
import type { BoxItem } from '../types.ts';
import type { SystemFacts } from './BasePlatform.ts';
import { EnginePlatform, jumpTargetOf } from './EnginePlatform.ts';
import { page } from './page.ts';
import type { Timers } from './timers.ts';

export const FORM_HEADER = { 'Content-Type': 'application/x-www-form-urlencoded' };

/** Base class of the SDK's adapters for games that don't use our own engine. */
export abstract class ForeignEnginePlatform extends EnginePlatform {
  protected abstract get engine(): ForeignEngine;

  override getSystem(): SystemFacts {
    return { platform: this.engine.os };
  }

  protected override get timers(): Timers {
    return page();
  }

  override checkBannerClick(): boolean {
    throw new Error('Method not implemented.');
  }

  protected override get textStorage() {
    const { localStorage } = this.engine;
    return {
      get: (key: string) => localStorage.getItem(key) ?? '',
      set: (key: string, text: string) => localStorage.setItem(key, text),
    };
  }

  protected override get shellOs(): NativeSystem | undefined {
    return (['android', 'ios'] as const).find(system => system === this.engine.os.toLowerCase());
  }

  protected override logAndFormatJumpTarget(item: BoxItem): string {
    void this.launchTo(item);
    return jumpTargetOf(item);
  }
}
