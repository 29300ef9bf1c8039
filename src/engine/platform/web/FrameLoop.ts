import { framesOf } from '../frames.ts';
import type { EngineDriver } from '../Platform.ts';

const BACKGROUND_TICK_MS = 250;
const MAX_FRAME_TIMES = 600;

/** How long the scripts of one frame took, in ms: `update` for the game's code, `render` for drawing. */
export interface FrameTime {
  update: number;
  render: number;
}

/**
 * Lets time pass for the engine. Normally it follows the screen's frames. In the background it uses an interval, and in tests
 * `advance`.
 */
export class FrameLoop {
  readonly frameTimes: FrameTime[] = [];
  /** The difference between the game's wall time and the device's. Tests change it with `advance` and `jumpWallTime`. */
  wallTimeOffset = 0;

  private readonly pendingWork = new Set<Promise<unknown>>();
  private engine!: EngineDriver;
  private lastTime = 0;
  private engineTime = 0;
  private advanceCalls = 0;
  private isManual = false;
  /** While a test controls the time, `wallTime` uses this value instead of `Date.now()`. */
  private frozenAt?: number;

  constructor(private readonly draw: () => void) {}

  /** While true, only `advance` lets time pass. Frames are still drawn. */
  get manual(): boolean {
    return this.isManual;
  }

  set manual(value: boolean) {
    this.isManual = value;
    this.freezeOrResumeWallTime();
  }

  get wallTime(): number {
    return (this.frozenAt ?? Date.now()) + Math.round(this.wallTimeOffset);
  }

  /**
   * In milliseconds. While a test controls the time, the value changes only with each frame, so that the result doesn't depend
   * on the computer's speed.
   */
  get preciseTime(): number {
    return this.engineTime + (this.isRealTime ? performance.now() - this.lastTime : 0);
  }

  start(engine: EngineDriver): void {
    this.engine = engine;
    this.lastTime = performance.now();
    const onFrame = (time: number) => {
      requestAnimationFrame(onFrame);
      this.frame(time);
    };
    requestAnimationFrame(onFrame);
    setInterval(() => document.hidden && this.idle(), BACKGROUND_TICK_MS);
    document.addEventListener('visibilitychange', () => {
      this.idle();
      engine.setForeground(!document.hidden);
    });
    engine.setForeground(!document.hidden);
  }

  /**
   * Makes `advance` wait until this work has finished. Otherwise game time would pass too fast, and the work would run into
   * time-outs.
   */
  track(work: Promise<unknown>): void {
    this.pendingWork.add(work);
    void work.finally(() => this.pendingWork.delete(work));
  }

  /**
   * Lets this much time pass as fast as possible, frame by frame. After each frame, waits for pending work. Draws only the last
   * frame.
   */
  async advance(ms: number, frameRate?: number, unseen = false): Promise<void> {
    this.advanceCalls++;
    this.freezeOrResumeWallTime();
    await this.finishPendingWork();
    for (const length of framesOf(ms, frameRate)) {
      this.wallTimeOffset += length;
      this.engineTime += length;
      this.engine.frame(length);
      await this.finishPendingWork();
    }
    if (!unseen) {
      this.draw();
      // Drawing may have requested pictures that the graphics card had removed. Wait for them and draw again.
      if (this.pendingWork.size) await this.finishPendingWork().then(this.draw);
    }
    this.advanceCalls--;
    this.freezeOrResumeWallTime();
    this.lastTime = performance.now();
  }

  private get isRealTime(): boolean {
    return !this.manual && !this.advanceCalls;
  }

  /** Stops the wall time while a test controls the time, and lets it continue afterwards. */
  private freezeOrResumeWallTime(): void {
    const now = Date.now();
    this.wallTimeOffset -= now - (this.frozenAt ?? now);
    this.frozenAt = this.isRealTime ? undefined : now;
  }

  private frame(time: number): void {
    const elapsed = this.advanceTimeTo(time);
    if (this.advanceCalls) return;
    const start = performance.now();
    if (this.isRealTime) this.engine.frame(elapsed);
    const updated = performance.now();
    this.draw();
    this.frameTimes.push({ update: updated - start, render: performance.now() - updated });
    if (this.frameTimes.length > MAX_FRAME_TIMES) this.frameTimes.shift();
  }

  private idle(): void {
    const elapsed = this.advanceTimeTo(performance.now());
    if (this.isRealTime) this.engine.idle(elapsed);
  }

  /** Returns the time since the last call. At least 0, because the time stamp of a frame can be older than the last call. */
  private advanceTimeTo(time: number): number {
    const elapsed = Math.max(time - this.lastTime, 0);
    this.lastTime += elapsed;
    if (this.isRealTime) this.engineTime += elapsed;
    return elapsed;
  }

  private async finishPendingWork(): Promise<void> {
    do {
      await Promise.all(this.pendingWork);
      await nextTask();
    } while (this.pendingWork.size);
  }
}

/** Resolves in the browser's next task. Uses a message, because browsers can delay a time-out by 4 ms. */
export function nextTask(): Promise<unknown> {
  const { port1, port2 } = new MessageChannel();
  return new Promise(resolve => {
    port1.onmessage = resolve;
    port2.postMessage(null);
  }).finally(() => port1.close());
}
