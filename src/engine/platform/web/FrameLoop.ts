import { framesOf } from '../frames.ts';
import type { EngineDriver } from '../Platform.ts';

const BACKGROUND_TICK_MS = 250;
const MAX_FRAME_TIMES = 600;

/** Milliseconds of script in one frame: the game's own, and the renderer's call. */
export interface FrameTime {
  update: number;
  render: number;
}

/** Drives the engine by the screen's frames, by a slow tick in the background, or by hand. */
export class FrameLoop {
  readonly frameTimes: FrameTime[] = [];
  /** How far time moved by hand has carried the game's wall time from the device's. */
  wallTimeOffset = 0;

  private readonly pendingWork = new Set<Promise<unknown>>();
  private engine!: EngineDriver;
  private lastTime = 0;
  /** All the time that the engine has been given. */
  private engineTime = 0;
  private advanceCalls = 0;
  private isManual = false;
  /** The device's time when it stopped counting, while time is moved by hand. */
  private frozenAt?: number;

  constructor(private readonly draw: () => void) {}

  /** While set, time stands still but for `advance`; drawing goes on. */
  get manual(): boolean {
    return this.isManual;
  }

  set manual(value: boolean) {
    this.isManual = value;
    this.updateWallClock();
  }

  get wallTime(): number {
    return (this.frozenAt ?? Date.now()) + Math.round(this.wallTimeOffset);
  }

  /** Runs on between frames, but not while time is moved by hand: a finger's speed must not depend on the machine. */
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

  /** Something real that `advance` must wait for, or hurried time would run into every time-out. */
  track(work: Promise<unknown>): void {
    this.pendingWork.add(work);
    void work.finally(() => this.pendingWork.delete(work));
  }

  /** Plays that much time as fast as it can, and lets promises settle after each frame. Draws the last one. */
  async advance(ms: number, frameRate?: number, unseen = false): Promise<void> {
    this.advanceCalls++;
    this.updateWallClock();
    await this.finishPendingWork();
    for (const length of framesOf(ms, frameRate)) {
      this.wallTimeOffset += length;
      this.engineTime += length;
      this.engine.frame(length);
      await this.finishPendingWork();
    }
    if (!unseen) {
      this.draw();
      // The frame may have asked for pictures that the card had lost.
      if (this.pendingWork.size) await this.finishPendingWork().then(this.draw);
    }
    this.advanceCalls--;
    this.updateWallClock();
    this.lastTime = performance.now();
  }

  private get isRealTime(): boolean {
    return !this.manual && !this.advanceCalls;
  }

  private updateWallClock(): void {
    const now = Date.now();
    this.wallTimeOffset -= now - (this.frozenAt ?? now);
    this.frozenAt = this.isRealTime ? undefined : now;
  }

  private frame(time: number): void {
    const elapsed = this.elapsedUntil(time);
    if (this.advanceCalls) return;
    const start = performance.now();
    if (this.isRealTime) this.engine.frame(elapsed);
    const updated = performance.now();
    this.draw();
    this.frameTimes.push({ update: updated - start, render: performance.now() - updated });
    if (this.frameTimes.length > MAX_FRAME_TIMES) this.frameTimes.shift();
  }

  private idle(): void {
    const elapsed = this.elapsedUntil(performance.now());
    if (this.isRealTime) this.engine.idle(elapsed);
  }

  /** A frame's time stamp may lie before the moment at which the clock was last read. */
  private elapsedUntil(time: number): number {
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

/** Unlike a time-out, a message is not held back for 4 ms. */
export function nextTask(): Promise<unknown> {
  const { port1, port2 } = new MessageChannel();
  return new Promise(resolve => {
    port1.onmessage = resolve;
    port2.postMessage(null);
  }).finally(() => port1.close());
}
