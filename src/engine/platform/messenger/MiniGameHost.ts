import type { Fader } from '../fader.ts';
import type { Pen, SoundPlayer } from '../Platform.ts';

// The messenger's mini-game host, as far as the engine asks for it. The SDK's `MessengerApi` adds what only the SDK and
// the framework ask for.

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
  /** Only on a computer do these differ from the screen's. */
  windowWidth?: number;
  windowHeight?: number;
  pixelRatio: number;
  statusBarHeight?: number;
};

export type LaunchQuery = Record<string, string | undefined>;

export interface LaunchOptions {
  /** A number here, the distribution channel in the native shells. */
  scene?: number | string;
  query?: LaunchQuery;
  referrerInfo?: { appId?: string; extraData?: Record<string, unknown> };
  shareTicket?: string;
}

export interface HideOptions {
  targetAction?: number;
  targetPagePath?: string;
}

/** The first canvas that the host makes is the screen. None of them has events or styles. */
export interface HostCanvas {
  width: number;
  height: number;
  getContext(kind: string, attributes?: object): unknown;
  /** The whole canvas, unless a region and its size in the file are given. */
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

/** All but `readFile` throw when they can't do it. */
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

/** In the screen's points. */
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
  /** Anything but "json", the default, leaves the reply unparsed. */
  dataType?: string;
  responseType?: 'text' | 'arraybuffer';
}

export interface HostAudio extends SoundPlayer {
  onEnded(listener: () => void): void;
  onError(listener: (failure: unknown) => void): void;
}

/** The few nodes of Web Audio that looping music takes. */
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
  /** The host's own capsule in the upper right corner, in points. Older hosts don't tell. */
  getMenuButtonBoundingClientRect?(): { bottom: number };
  /** Older hosts lack it. */
  onWindowResize?(listener: () => void): void;
  onShow(listener: (options?: LaunchOptions) => void): void;
  onHide(listener: (options?: HideOptions) => void): void;
  showModal(options: HostModal): void;
  /** `path` is the query of the new run. Hosts before 3.0.1 lack it. */
  restartMiniProgram?(options: { path: string } & Callbacks): void;

  createCanvas(): HostCanvas;
  createImage(): HostImage;
  /** The family under which the face can be used; nothing when the file is no font. */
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

  /** A missing key reads as the empty text. */
  getStorageSync(key: string): unknown;
  /** Throws when the storage is full. */
  setStorageSync(key: string, value: unknown): void;
  setStorage(options: { key: string; data: unknown } & Callbacks): void;
  removeStorageSync(key: string): void;
  clearStorageSync(): void;

  request(options: HostRequest): { abort(): void };
  /** Until this has succeeded, none of the package's files can be opened. Older hosts don't tell of its progress. */
  loadSubpackage(
    options: { name: string } & Callbacks,
  ): { onProgressUpdate(listener: () => void): void } | undefined;
  getFileSystemManager(): HostFileSystem;

  createInnerAudioContext(): HostAudio;
  /** Older hosts lack it. */
  createWebAudioContext?(): HostMixer;
  /** After a call or an alarm, which have paused every player. */
  onAudioInterruptionEnd(listener: () => void): void;
}

interface HostGlobals {
  requestAnimationFrame(callback: () => void): unknown;
  setInterval(callback: () => void, ms: number): unknown;
  setTimeout(callback: () => void, ms: number): unknown;
  console: Record<'info' | 'warn' | 'error', (...parts: unknown[]) => void>;
}

/** The host's only globals beside its own object and the language's. */
export const hostGlobals = globalThis as unknown as HostGlobals;

/** A call of the host as a promise. */
export function ask<Result>(call: (callbacks: Callbacks<Result>) => void): Promise<Result> {
  return new Promise((success, fail) => call({ success, fail }));
}
