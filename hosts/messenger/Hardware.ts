import type { HostCanvas, HostImage, HostMixer } from '../../src/engine/platform/messenger/MiniGameHost.ts';
import type { SoundHandle } from '../../src/engine/platform/Platform.ts';

interface Transfer {
  method: string;
  url: string;
  headers?: Record<string, string>;
  body?: string;
}

/** Rejects for a file that is missing, or whose subpackage has not arrived. */
export type FileReader = (path: string) => Promise<ArrayBuffer>;

/** The phone under the simulated messenger: a page, a worker, or nothing at all. */
export interface Hardware {
  /** In points. */
  screen: { screenWidth: number; screenHeight: number; pixelRatio: number; statusBarHeight: number };
  /** Throws when it is full. */
  storage: {
    get(key: string): unknown;
    set(key: string, value: unknown): void;
    delete(key: string): void;
    clear(): void;
  };
  /** Rejects without a network, and stays pending while the server is silent. */
  send(transfer: Transfer): Promise<{ status: number; bytes: ArrayBuffer }>;
  readFile: FileReader;
  /** The first is the screen. */
  createCanvas(): Omit<HostCanvas, 'toTempFilePath'>;
  createImage(read: FileReader): HostImage;
  loadFont(path: string): string | null;
  /** Without these two the phone is mute. */
  sound?(bytes: Promise<ArrayBuffer>, loop: boolean, ended: () => void): SoundHandle;
  createMixer?(): HostMixer;
}
