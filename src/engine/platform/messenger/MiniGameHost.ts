import type { Fader } from '../fader.ts';
import type { Pen, SoundPlayer } from '../Platform.ts';

// All that the engine asks of the messenger's mini-game host. What the SDK and the framework ask is declared with the SDK.

export interface Outcomes<Result = unknown> {
  success?(result: Result): void;
  fail?(failure: unknown): void;
}

/** The first canvas that the host makes is the screen. None of them has events or styles. */
export interface HostCanvas {
  width: number;
  height: number;
  getContext(kind: string, attributes?: object): unknown;
}

export interface HostPen extends Pen {
  measureText(text: string): { width: number };
}

export interface HostImage {
  src: string;
  width: number;
  height: number;
  onload?: () => void;
  onerror?: (failure: unknown) => void;
}

/** In the screen's points. */
export interface HostTouch {
  identifier: number;
  clientX: number;
  clientY: number;
}

export type TouchListener = (event: { changedTouches: HostTouch[] }) => void;
type KeyboardListener = (event: { value: string }) => void;

export interface HostRequest extends Outcomes<{ statusCode: number; data: unknown }> {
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

interface ScreenFacts {
  /** "ios", "android", "devtools", "windows" or "mac". */
  platform: string;
  model: string;
  screenWidth: number;
  screenHeight: number;
  pixelRatio: number;
}

export interface MiniGameHost {
  getSystemInfoSync(): ScreenFacts;
  /** The host's own capsule in the upper right corner, in points. Older hosts don't tell. */
  getMenuButtonBoundingClientRect?(): { bottom: number };
  onShow(listener: () => void): void;
  onHide(listener: () => void): void;
  showModal(options: { content: string; showCancel: boolean }): void;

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
  hideKeyboard(options: Outcomes): void;
  onKeyboardInput(listener: KeyboardListener): void;
  onKeyboardComplete(listener: KeyboardListener): void;

  /** A missing key reads as the empty text. */
  getStorageSync(key: string): unknown;
  /** Throws when the storage is full. */
  setStorageSync(key: string, value: unknown): void;
  setStorage(options: { key: string; data: unknown } & Outcomes): void;
  removeStorageSync(key: string): void;
  clearStorageSync(): void;

  request(options: HostRequest): { abort(): void };
  /** Until this has succeeded, none of the package's files can be opened. */
  loadSubpackage(options: { name: string } & Outcomes): void;
  getFileSystemManager(): { readFile(options: { filePath: string } & Outcomes<{ data: ArrayBuffer }>): void };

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
export function outcomeOf<Result>(call: (outcomes: Outcomes<Result>) => void): Promise<Result> {
  return new Promise((success, fail) => call({ success, fail }));
}
