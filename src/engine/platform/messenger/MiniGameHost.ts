import type { Fader } from '../fader.ts';
import type { Pen, SoundPlayer } from '../Platform.ts';

// The functions of the messenger's mini-game host that the engine uses.

export interface Callbacks<Result = unknown> {
  success?(result: Result): void;
  fail?(failure: unknown): void;
  complete?(): void;
}

export type SystemInfo = {
  /** "ios", "android", "devtools", "windows" or "mac". */
  platform: string;
  model: string;
  SDKVersion: string;
  screenWidth: number;
  screenHeight: number;
  /** These differ from the screen's size only on a computer. */
  windowWidth?: number;
  windowHeight?: number;
  pixelRatio: number;
  statusBarHeight?: number;
};

export type LaunchQuery = Record<string, string | undefined>;

export interface LaunchOptions {
  /**
   * Tells from where the game was opened. In the messenger, this is a number. In the native shells, it is the name of the
   * distribution channel.
   */
  scene?: number | string;
  query?: LaunchQuery;
  referrerInfo?: { appId?: string; extraData?: Record<string, unknown> };
  shareTicket?: string;
}

export interface HideOptions {
  targetAction?: number;
  targetPagePath?: string;
}

/** A canvas of the host. The canvas that is created first is the screen. */
export interface HostCanvas {
  width: number;
  height: number;
  getContext(kind: string, attributes?: object): unknown;
  toTempFilePath(
    options: Partial<Record<'x' | 'y' | 'width' | 'height' | 'destWidth' | 'destHeight', number>> &
      Callbacks<{ tempFilePath: string }>,
  ): void;
}

export interface HostPen extends Pen {
  textAlign: string;
  textBaseline: string;
  measureText(text: string): { width: number };
  beginPath(): void;
  arc(x: number, y: number, radius: number, from: number, to: number): void;
  closePath(): void;
  stroke(): void;
}

export interface HostImage {
  src: string;
  width: number;
  height: number;
  onload?: () => void;
  onerror?: (failure: unknown) => void;
}

/** All functions except `readFile` throw if they fail. */
export interface HostFileSystem {
  readFile(options: { filePath: string } & Callbacks<{ data: ArrayBuffer }>): void;
  statSync(path: string): { isDirectory(): boolean };
  mkdirSync(path: string, recursive?: boolean): void;
  rmdirSync(path: string, recursive: boolean): void;
  readdirSync(path: string): string[];
  unlinkSync(path: string): void;
  writeFileSync(path: string, content: string, encoding: 'utf8'): void;
  saveFileSync(tempPath: string, path: string): void;
}

export interface HostModal extends Callbacks<{ confirm?: boolean; cancel?: boolean }> {
  title?: string;
  content: string;
  confirmText?: string;
  cancelText?: string;
  showCancel?: boolean;
}

/** A finger on the screen. Its position is in logical pixels. */
export interface HostTouch {
  identifier: number;
  clientX: number;
  clientY: number;
}

export type TouchListener = (event: { changedTouches: HostTouch[] }) => void;
type KeyboardListener = (event: { value: string }) => void;

export interface HostRequest extends Callbacks<{ statusCode: number; data: unknown }> {
  url: string;
  method: 'GET' | 'POST';
  header?: Record<string, string>;
  data?: unknown;
  /** With "json", the default, the host parses the reply. With any other value, it doesn't. */
  dataType?: string;
  responseType?: 'text' | 'arraybuffer';
}

export interface HostAudio extends SoundPlayer {
  onEnded(listener: () => void): void;
  onError(listener: (failure: unknown) => void): void;
}

/** The few functions of Web Audio that we need for looping music. */
export interface HostMixer {
  destination: unknown;
  currentTime: number;
  decodeAudioData(bytes: ArrayBuffer, decoded: (samples: unknown) => void, failed: () => void): unknown;
  createGain(): Fader & { connect(target: unknown): unknown; disconnect(): void };
  createBufferSource(): {
    buffer: unknown;
    loop: boolean;
    loopStart: number;
    loopEnd: number;
    connect(target: unknown): unknown;
    start(when: number, offset: number): void;
    stop(): void;
  };
  suspend(): unknown;
  resume(): unknown;
}

export interface MiniGameHost {
  getSystemInfoSync(): SystemInfo;
  /** The area of the host's menu button in the upper right corner, in logical pixels. Older hosts lack this function. */
  getMenuButtonBoundingClientRect?(): { bottom: number };
  /** Older hosts lack this function. */
  onWindowResize?(listener: () => void): void;
  onShow(listener: (options?: LaunchOptions) => void): void;
  onHide(listener: (options?: HideOptions) => void): void;
  showModal(options: HostModal): void;
  /** Restarts the game. `path` is the query that the new run receives. Hosts before 3.0.1 lack this function. */
  restartMiniProgram?(options: { path: string } & Callbacks): void;

  createCanvas(): HostCanvas;
  createImage(): HostImage;
  /** Loads a font and returns its family name, or null if the file is not a font. */
  loadFont(path: string): string | null;

  onTouchStart(listener: TouchListener): void;
  onTouchMove(listener: TouchListener): void;
  onTouchEnd(listener: TouchListener): void;
  onTouchCancel(listener: TouchListener): void;

  showKeyboard(options: {
    defaultValue: string;
    maxLength: number;
    multiple: boolean;
    confirmHold: boolean;
    confirmType: 'done';
    keyboardType: 'text' | 'number';
  }): void;
  updateKeyboard(options: { value: string }): void;
  hideKeyboard(options: Callbacks): void;
  onKeyboardInput(listener: KeyboardListener): void;
  onKeyboardComplete(listener: KeyboardListener): void;

  /** Returns an empty text if the key is missing. */
  getStorageSync(key: string): unknown;
  /** Throws when the storage is full. */
  setStorageSync(key: string, value: unknown): void;
  setStorage(options: { key: string; data: unknown } & Callbacks): void;
  removeStorageSync(key: string): void;
  clearStorageSync(): void;

  request(options: HostRequest): { abort(): void };
  /** Loads a package. Its files can be opened only afterwards. Older hosts return nothing and don't report the progress. */
  loadSubpackage(
    options: { name: string } & Callbacks,
  ): { onProgressUpdate(listener: () => void): void } | undefined;
  getFileSystemManager(): HostFileSystem;

  createInnerAudioContext(): HostAudio;
  /** Older hosts lack this function. */
  createWebAudioContext?(): HostMixer;
  /**
   * The listener runs when a phone call, an alarm or a video is over. The host pauses all sounds until then. Some hosts lack
   * this function.
   */
  onAudioInterruptionEnd?(listener: () => void): void;
}

interface HostGlobals {
  requestAnimationFrame(callback: () => void): unknown;
  setInterval(callback: () => void, ms: number): unknown;
  setTimeout(callback: () => void, ms: number): unknown;
  console: Record<'info' | 'warn' | 'error', (...parts: unknown[]) => void>;
}

/** The messenger's global functions. Unlike a browser, it has no `window` and no `document`. */
export const hostGlobals = globalThis as unknown as HostGlobals;

export function ask<Result>(call: (callbacks: Callbacks<Result>) => void): Promise<Result> {
  return new Promise((success, fail) => call({ success, fail }));
}
