import type { HostCanvas, HostImage, HostMixer } from '../../src/engine/platform/messenger/MiniGameHost.ts';
import type { SoundHandle } from '../../src/engine/platform/Platform.ts';

interface Transfer {
  method: string;
  url: string;
  headers?: Record<string, string>;
  body?: string;
}

/** Reads a file. Rejects if the file is missing, or if its subpackage is not loaded. */
export type FileReader = (path: string) => Promise<ArrayBuffer>;

/** The simulated phone. `webHardware` creates it in a browser, and `bareHardware` for tests without a browser. */
export interface Hardware {
  /** Sizes are in points. `pixelRatio` is the number of pixels per point. */
  screen: { screenWidth: number; screenHeight: number; pixelRatio: number; statusBarHeight: number };
  /** `set` throws if the storage is full. */
  storage: {
    get(key: string): unknown;
    set(key: string, value: unknown): void;
    delete(key: string): void;
    clear(): void;
  };
  /** Sends a request. Rejects without a network. If the server doesn't reply, the promise stays pending. */
  send(transfer: Transfer): Promise<{ status: number; bytes: ArrayBuffer }>;
  readFile: FileReader;
  /** Creates a canvas. The first one is the screen. */
  createCanvas(): Omit<HostCanvas, 'toTempFilePath'>;
  createImage(read: FileReader): HostImage;
  loadFont(path: string): string | null;
  /** Plays a sound. A phone that has neither `sound` nor `createMixer` is silent. */
  sound?(bytes: Promise<ArrayBuffer>, loop: boolean, ended: () => void): SoundHandle;
  createMixer?(): HostMixer;
}
