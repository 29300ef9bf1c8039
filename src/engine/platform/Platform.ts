import type { Container, TextureSource } from '../pixi.ts';
import type { NativeRuntime } from './NativeRuntime.ts';

export const STAGE_WIDTH = 720;
export const MIN_STAGE_HEIGHT = 1280;
export const MAX_STAGE_HEIGHT = 1600;

/** Everything the engine needs from a host. No other module touches a page, a file or a network. */
export interface Platform {
  readonly device: DeviceFacts;
  readonly storage: KeyValueStore;
  readonly files: FileSource;
  readonly audio: AudioOutput;
  readonly browser: BrowserFacilities;
  /** Absent where nothing is drawn. */
  readonly surface?: Surface;
  /** Absent outside the native shells. */
  readonly native?: NativeRuntime;

  /** From here on the platform drives the engine: it tells the stage's height at once, then feeds frames. */
  start(engine: EngineDriver): void;
  /** The device's time in epoch milliseconds. */
  wallTime(): number;
  /** Milliseconds with fractions from an arbitrary start, for measuring. */
  preciseTime(): number;
  /** Calls `answer` at most once, without a response when the network failed. Returns a way to give up. */
  request(request: HttpRequest, answer: (response?: HttpResponse) => void): () => void;
  /** For a host that names loaded faces itself: a font in CSS form, with its names for our families. */
  localFont?(font: string): string;
  /** The advance of a text in a font given in CSS form. */
  measureText(text: string, font: string): number;
  openTextField(field: TextFieldRequest): TextFieldHandle;
  log(level: LogLevel, parts: unknown[]): void;
  /** An exception that escaped from a callback. */
  reportException(error: unknown): void;
  /** Where tests hurry the clock: makes it wait until this load has ended. The promise must not reject. */
  track?(load: Promise<unknown>): void;
}

/** The engine as a platform sees it. */
export interface EngineDriver {
  readonly stage: Container;
  frame(ms: number): void;
  /** Time that passes without frames: answers arrive and plain time-outs run, nothing else moves. */
  idle(ms: number): void;
  resize(stageHeight: number): void;
  pointer(phase: PointerPhase, x: number, y: number, id?: number): void;
  wheel(x: number, y: number, delta: number): void;
  keyUp(keyCode: number, ctrlKey: boolean): void;
  setForeground(foreground: boolean): void;
}

export type PointerPhase = 'down' | 'move' | 'up' | 'cancel';
export type LogLevel = 'info' | 'warn' | 'error';

export interface DeviceFacts {
  /** A computer rather than a phone or a tablet. */
  desktop: boolean;
  ios: boolean;
  /** So many points at the top of the screen are the host's own, and the stage begins beneath them. */
  takenTop?: number;
  /** Where a height on the stage lies in a web view, in px of one that is 720 wide. A shell places its ads by these. */
  heightInView?(y: number): number;
}

export interface KeyValueStore {
  get(key: string): string | null | undefined;
  set(key: string, text: string): void;
  delete(key: string): void;
  clear(): void;
}

/**
 * Each call ends exactly once; `done` gets nothing when the file is missing or unreadable. `came` hears of every piece that
 * arrives. `anew`: what the caches hold was of no use. `isForeign`: another player may have chosen what lies there. Returns a way
 * to give up, after which a file may still come.
 */
export interface FileSource {
  /** For a host that bears fewer loads at a time than the others. */
  readonly maxParallelLoads?: number;
  bytes(
    url: string,
    done: (bytes?: Uint8Array) => void,
    onProgress: () => void,
    skipCache?: boolean,
  ): () => void;
  image(
    url: string,
    done: (source?: TextureSource) => void,
    onProgress: () => void,
    isForeign?: boolean,
  ): () => void;
  font(url: string, family: string, done: (loaded?: true) => void, onProgress: () => void): () => void;
}

export interface HttpRequest {
  method: 'GET' | 'POST';
  url: string;
  headers: Record<string, string>;
  body?: string;
}

export interface HttpResponse {
  status: number;
  body: string;
}

/** The seamless stretch of a music file, in seconds. */
export interface LoopPoints {
  start: number;
  length: number;
}

export interface SoundRequest {
  url: string;
  kind: 'music' | 'effect';
  loop: boolean;
  volume: number;
  loopPoints?: LoopPoints;
}

export interface SoundHandle {
  setVolume(volume: number): void;
  stop(): void;
}

export type LoopPointsOf = (url: string) => LoopPoints | undefined;

/** A player in the manner of the mini-game host, which keeps one sound and can play it again. */
export interface SoundPlayer {
  src: string;
  loop: boolean;
  volume: number;
  /** Plays as soon as it is given its `src`. */
  autoplay: boolean;
  play(): void;
  stop(): void;
  seek(seconds: number): void;
  destroy(): void;
}

export interface AudioOutput {
  /** Only where the host has such players. */
  createPlayer?(loopPointsOf: LoopPointsOf): SoundPlayer;
  /** Calls `ended` at the sound's natural end, and also when it cannot be played. */
  play(request: SoundRequest, ended: () => void): SoundHandle;
}

export interface BrowserFacilities {
  /** The page's query without its "?". */
  readonly launchQuery: string;
  alert(message: string): void;
  openUrl(url: string): void;
  /**
   * Restarts the game. Calls `prepare` first, which can store what the next run needs. Does neither in the background, or if
   * the host can't restart the game. The old run goes on until the new one has loaded.
   */
  startAnew(prepare?: () => void): void;
  offerFile(name: string, text: string): void;
}

export interface Rect {
  x: number;
  y: number;
  width: number;
  height: number;
}

export interface TextFieldRequest {
  /** Where the field lies on the stage now; it may move while it is open. */
  area(): Rect;
  text: string;
  multiline: boolean;
  digitsOnly: boolean;
  fontFamily: string;
  fontSize: number;
  color: string;
  align: 'left' | 'center' | 'right';
  /** Takes what the player typed and returns what of it may stay. */
  typed(text: string): string;
  /** The player left the field. */
  closed(): void;
}

export interface TextFieldHandle {
  /** The host shows its field elsewhere than over ours, which therefore goes on showing the text. */
  readonly isSeparateField?: boolean;
  setText(text: string): void;
  close(): void;
}

export interface Surface {
  /** Device pixels per stage pixel. */
  readonly resolution: number;
  createCanvas(width: number, height: number): PaintCanvas;
  /** Brings a picture to the graphics card, which may have lost it since. Ends when a frame has something of it to show. */
  uploadPicture(source: TextureSource): Promise<void> | undefined;
  /** Makes it ready for a pen, for some seconds. */
  decodePicture(source: TextureSource): Promise<void>;
}

/** A picture that the engine paints itself. Call `source.update()` after painting. */
export interface PaintCanvas {
  pen: Pen;
  source: TextureSource;
}

/** The part of a 2D drawing context that the engine needs. */
export interface Pen {
  font: string;
  fillStyle: unknown;
  strokeStyle: unknown;
  lineWidth: number;
  lineJoin: string;
  globalAlpha: number;
  globalCompositeOperation: string;
  setTransform(a: number, b: number, c: number, d: number, x: number, y: number): void;
  clearRect(x: number, y: number, width: number, height: number): void;
  /** To a place or into a box; the box of a part of the image may come before. */
  drawImage(image: unknown, ...boxes: number[]): void;
  fillRect(x: number, y: number, width: number, height: number): void;
  /** RGBA. */
  getImageData(x: number, y: number, width: number, height: number): { data: { buffer: ArrayBufferLike } };
  fillText(text: string, x: number, y: number): void;
  strokeText(text: string, x: number, y: number): void;
  createLinearGradient(
    x0: number,
    y0: number,
    x1: number,
    y1: number,
  ): { addColorStop(offset: number, color: string): void };
}
