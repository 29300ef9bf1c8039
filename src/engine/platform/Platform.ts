import type { Container, TextureSource } from '../pixi.ts';
import type { NativeRuntime } from './NativeRuntime.ts';

export const STAGE_WIDTH = 720;
export const MIN_STAGE_HEIGHT = 1280;
export const MAX_STAGE_HEIGHT = 1600;

/** Everything the engine needs from a host. The engine reaches web pages, files and the network only through a platform. */
export interface Platform {
  readonly device: DeviceFacts;
  readonly storage: KeyValueStore;
  readonly files: FileSource;
  readonly audio: AudioOutput;
  readonly browser: BrowserFacilities;
  /** Undefined if nothing is drawn, as in headless tests. */
  readonly surface?: Surface;
  /** Undefined outside the native shells. */
  readonly native?: NativeRuntime;

  /** Starts to run the engine: calls `resize` at once, and from then on `frame` for each frame. */
  start(engine: EngineDriver): void;
  /** The device's time in epoch milliseconds. */
  wallTime(): number;
  /** Milliseconds with fractions, for measuring durations. The starting point can be any time. */
  preciseTime(): number;
  /**
   * Sends a request. Calls `answer` at most once, without a response if the network has failed. Returns a function that cancels
   * the request.
   */
  request(request: HttpRequest, answer: (response?: HttpResponse) => void): () => void;
  /**
   * Some hosts rename the fonts that they load. On such hosts, this replaces our font names in a CSS font by the host's names.
   */
  withHostFontNames?(font: string): string;
  /** Returns the width of a text. `font` is a CSS font. */
  measureText(text: string, font: string): number;
  openTextField(field: TextFieldRequest): TextFieldHandle;
  log(level: LogLevel, parts: unknown[]): void;
  reportException(error: unknown): void;
  /**
   * Only for platforms on which tests control the clock: the clock stands still until this load has ended. The promise must not
   * reject.
   */
  track?(load: Promise<unknown>): void;
}

/** The functions by which a platform runs the engine. */
export interface EngineDriver {
  readonly stage: Container;
  frame(ms: number): void;
  /** Lets time pass without a frame. Replies arrive and time-outs run, but nothing else happens. */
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
  desktop: boolean;
  ios: boolean;
  /** The height of the strip above the stage that the host keeps for its menu button, in logical pixels. Default: 0. */
  menuStripHeight?: number;
  /**
   * Converts a y position on the stage to the unit in which the native shell places ads: 1/720 of the web view's width, counted
   * from its top.
   */
  toWebViewY?(y: number): number;
}

export interface KeyValueStore {
  get(key: string): string | null | undefined;
  set(key: string, text: string): void;
  delete(key: string): void;
  clear(): void;
}

/**
 * Loads files. Each method calls `done` exactly once, without content if the file is missing or unreadable. It returns a
 * function that cancels the load. `onProgress` runs each time a part of the file has arrived.
 *
 * `skipCache` fetches a file again if the cached one was broken. `isForeign` marks a picture that isn't one of the game's own files.
 */
export interface FileSource {
  /** Set if the host can load fewer files at once than usual. */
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

/** The part of a music file that can be looped without a gap, in seconds. */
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

/** A player for one sound, which can be played several times. */
export interface SoundPlayer {
  src: string;
  loop: boolean;
  volume: number;
  /** If true, the sound starts as soon as `src` is set. */
  autoplay: boolean;
  play(): void;
  stop(): void;
  seek(seconds: number): void;
  destroy(): void;
}

export interface AudioOutput {
  /** Undefined if the host has no sound players of its own. */
  createPlayer?(loopPointsOf: LoopPointsOf): SoundPlayer;
  /** Calls `ended` at the sound's natural end, and also when it cannot be played. */
  play(request: SoundRequest, ended: () => void): SoundHandle;
  /** Continues the sounds that the host has paused, for example during an ad. Undefined if the host pauses none. */
  resume?(): void;
}

export interface BrowserFacilities {
  /** The page's query without its "?". */
  readonly launchQuery: string;
  alert(message: string): void;
  openUrl(url: string): void;
  /**
   * Calls `prepare`, which can store what the next run needs, and restarts the game. The old run goes on until the new one has
   * loaded.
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
  /** Returns the field's current place on the stage, which can change while the field is open. */
  area(): Rect;
  text: string;
  multiline: boolean;
  digitsOnly: boolean;
  fontFamily: string;
  fontSize: number;
  color: string;
  align: 'left' | 'center' | 'right';
  /** The host calls this with the typed text. Returns the text without the letters that the field doesn't allow. */
  typed(text: string): string;
  /** The host calls this when the player has left the field. */
  closed(): void;
}

export interface TextFieldHandle {
  /** True if the host's text field doesn't cover the game's text field. The game's field then keeps showing the text. */
  readonly isSeparateField?: boolean;
  setText(text: string): void;
  close(): void;
}

export interface Surface {
  /** Device pixels per stage pixel. */
  readonly resolution: number;
  createCanvas(width: number, height: number): PaintCanvas;
  /**
   * Copies a picture to the graphics card, unless it is there already. Resolves when the picture or a preview of it can be
   * drawn.
   */
  uploadPicture(source: TextureSource): Promise<void> | undefined;
  /** Decodes a picture, so that it can be painted onto a canvas without delay. The decoded picture is kept for some seconds. */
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
  /** Takes the same numbers as the browser's `drawImage`. */
  drawImage(image: unknown, ...boxes: number[]): void;
  fillRect(x: number, y: number, width: number, height: number): void;
  /** Returns the pixels as RGBA. */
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
