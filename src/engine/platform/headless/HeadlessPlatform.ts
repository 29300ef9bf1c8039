import { setImmediate } from 'node:timers';
import { format } from 'node:util';
import { framesOf } from '../frames.ts';
import type { NativeRuntime } from '../NativeRuntime.ts';
import {
  type BrowserFacilities,
  type DeviceFacts,
  type EngineDriver,
  type HttpRequest,
  type HttpResponse,
  type LogLevel,
  MIN_STAGE_HEIGHT,
  type Platform,
  type TextFieldHandle,
  type TextFieldRequest,
} from '../Platform.ts';
import { DelayedResults } from './DelayedResults.ts';
import { HeadlessAudio, type PlayedSound } from './HeadlessAudio.ts';
import { type FileLookup, HeadlessFiles } from './HeadlessFiles.ts';
import { TextMetrics } from './TextMetrics.ts';

/** Ten in the morning in the computer's time zone, so that no test runs into the next day by accident. */
const DEFAULT_WALL_TIME = new Date(2024, 4, 15, 10).getTime();

/**
 * A reply that arrives after `delay` ms. "silence" stands for a server that never replies, and undefined for a missing network.
 */
export type HeadlessAnswer = (HttpResponse & { delay?: number }) | 'silence' | undefined;

export interface HeadlessOptions {
  storage?: Map<string, string>;
  wallTime?: number;
  stageHeight?: number;
  frameRate?: number;
  native?: NativeRuntime;
  launchQuery?: string;
  device?: Partial<DeviceFacts>;
  files?: FileLookup;
  /** How many milliseconds a file takes to arrive. */
  fileDelay?(url: string): number;
  serve?(request: HttpRequest): HeadlessAnswer | Promise<HeadlessAnswer>;
}

/**
 * A platform for tests, without a screen or a network. A test lets time pass with `advance`, and reads what the game has done.
 */
export class HeadlessPlatform implements Platform {
  readonly device: DeviceFacts;
  readonly storage: Map<string, string>;
  readonly files: HeadlessFiles;
  readonly audio: HeadlessAudio;
  readonly browser: BrowserFacilities;
  readonly native?: NativeRuntime;

  readonly requests: HttpRequest[] = [];
  readonly logs: { level: LogLevel; text: string }[] = [];
  /** Exceptions that callbacks have thrown. */
  readonly errors: unknown[] = [];
  readonly alerts: string[] = [];
  readonly openedUrls: string[] = [];
  readonly offeredFiles: { name: string; text: string }[] = [];
  /** True when the game has asked for a restart. The test must then start the game again. */
  isToStartAnew = false;
  /** Stores what the game needs after the restart. The test calls this function when it ends the run. */
  prepareNewStart?: () => void;
  /** The field that the player is typing in. */
  textField?: TextFieldRequest;

  private readonly results = new DelayedResults(error => this.reportException(error));
  private readonly metrics = new TextMetrics();
  private engine!: EngineDriver;
  private startingWallTime: number;
  private foreground = true;

  constructor(private readonly options: HeadlessOptions = {}) {
    const { files = () => undefined, launchQuery = '' } = options;
    this.device = { desktop: true, ios: false, ...options.device };
    this.storage = options.storage ?? new Map();
    this.native = options.native;
    this.startingWallTime = options.wallTime ?? DEFAULT_WALL_TIME;
    this.files = new HeadlessFiles(files, this.results, this.metrics, options.fileDelay);
    this.audio = new HeadlessAudio(files, this.results);
    this.browser = {
      launchQuery,
      alert: message => this.alerts.push(message),
      openUrl: url => this.openedUrls.push(url),
      startAnew: prepare => {
        this.prepareNewStart = prepare;
        this.isToStartAnew = true;
      },
      offerFile: (name, text) => this.offeredFiles.push({ name, text }),
    };
  }

  get sounds(): PlayedSound[] {
    return this.audio.played;
  }

  /**
   * Lets this much time pass, frame by frame, and waits for pending work after each. In the background, time passes without
   * frames.
   */
  async advance(ms: number): Promise<void> {
    await this.finishPendingWork();
    for (const length of framesOf(ms, this.options.frameRate)) {
      this.results.advance(length);
      if (this.foreground) this.engine.frame(length);
      else this.engine.idle(length);
      await this.finishPendingWork();
    }
  }

  /** Changes the device's clock. For the engine, no time passes. */
  jumpWallTime(ms: number): void {
    this.startingWallTime += ms;
  }

  press(x: number, y: number): void {
    this.engine.pointer('down', x, y);
  }

  move(x: number, y: number): void {
    this.engine.pointer('move', x, y);
  }

  release(x: number, y: number): void {
    this.engine.pointer('up', x, y);
  }

  tap(x: number, y: number): void {
    this.press(x, y);
    this.release(x, y);
  }

  wheel(x: number, y: number, delta: number): void {
    this.engine.wheel(x, y, delta);
  }

  /** Replaces the text in the open text field. */
  type(text: string): void {
    if (!this.textField) throw new Error('No text field is open: tap one first.');
    this.textField.typed(text);
  }

  closeTextField(): void {
    this.textField?.closed();
  }

  resize(stageHeight: number): void {
    this.engine.resize(stageHeight);
  }

  setForeground(foreground: boolean): void {
    this.foreground = foreground;
    this.engine.setForeground(foreground);
  }

  start(engine: EngineDriver): void {
    this.engine = engine;
    engine.resize(this.options.stageHeight ?? MIN_STAGE_HEIGHT);
  }

  wallTime(): number {
    return this.startingWallTime + Math.round(this.results.now);
  }

  preciseTime(): number {
    return this.results.now;
  }

  request(request: HttpRequest, answer: (response?: HttpResponse) => void): () => void {
    this.requests.push(request);
    this.results.request(
      () => this.options.serve?.(request),
      reply => reply !== 'silence' && answer(reply),
      reply => (reply === 'silence' ? Infinity : (reply?.delay ?? 0)),
    );
    // A cancelled request still gets its reply, as can happen on a real network.
    return () => {};
  }

  measureText(text: string, font: string): number {
    return this.metrics.measure(text, font);
  }

  openTextField(field: TextFieldRequest): TextFieldHandle {
    this.closeTextField();
    this.textField = field;
    return {
      setText: () => {},
      close: () => {
        this.textField = undefined;
      },
    };
  }

  log(level: LogLevel, parts: unknown[]): void {
    this.logs.push({ level, text: parts.map(part => format(part)).join(' ') });
  }

  reportException(error: unknown): void {
    this.errors.push(error);
    this.log('error', [error]);
  }

  private async finishPendingWork(): Promise<void> {
    do {
      if (this.results.hasUnknownResults) await this.results.waitUntilResultsKnown();
      await new Promise(resolve => setImmediate(resolve));
    } while (this.results.hasUnknownResults);
  }
}
