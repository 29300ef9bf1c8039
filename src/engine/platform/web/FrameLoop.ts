import { framesOf } from '../frames.ts';
import type { EngineDriver } from '../Platform.ts';

const BACKGROUND_TICK = 250;
const KEPT_FRAME_TIMES = 600;

/** Milliseconds of script in one frame: the game's own, and the renderer's call. */
export interface FrameTime {
  update: number;
  render: number;
}

/** Drives the engine by the screen's frames, by a slow tick in the background, or by hand. */
export class FrameLoop {
  readonly frameTimes: FrameTime[] = [];
  /** How far time moved by hand has carried the game's wall time from the device's. */
  lead = 0;

  private readonly underWay = new Set<Promise<unknown>>();
  private engine!: EngineDriver;
  private lastTime = 0;
  /** All the time that the engine has been given. */
  private given = 0;
  private advancing = 0;
  private byHand = false;
  /** The device's time when it stopped counting, while time is moved by hand. */
  private frozenAt?: number;

  constructor(private readonly draw: () => void) {}

  /** While set, time stands still but for `advance`; drawing goes on. */
  get manual(): boolean {
    return this.byHand;
  }

  set manual(value: boolean) {
    this.byHand = value;
    this.freezeOrThaw();
  }

  get wallTime(): number {
    return (this.frozenAt ?? Date.now()) + Math.round(this.lead);
  }

  /** Runs on between frames, but not while time is moved by hand: a finger's speed must not depend on the machine. */
  get preciseTime(): number {
    return this.given + (this.runsByItself ? performance.now() - this.lastTime : 0);
  }

  start(engine: EngineDriver): void {
    this.engine = engine;
    this.lastTime = performance.now();
    const onFrame = (time: number) => {
      requestAnimationFrame(onFrame);
      this.frame(time);
    };
    requestAnimationFrame(onFrame);
    setInterval(() => document.hidden && this.idle(), BACKGROUND_TICK);
    document.addEventListener('visibilitychange', () => {
      this.idle();
      engine.setForeground(!document.hidden);
    });
    engine.setForeground(!document.hidden);
  }

  /** Something real that `advance` must wait for, or hurried time would run into every time-out. */
  track(work: Promise<unknown>): void {
    this.underWay.add(work);
    void work.finally(() => this.underWay.delete(work));
  }

  /** Plays that much time as fast as it can, and lets promises settle after each frame. Draws the last one. */
  async advance(ms: number, frameRate?: number, unseen = false): Promise<void> {
    this.advancing++;
    this.freezeOrThaw();
    await this.settle();
    for (const length of framesOf(ms, frameRate)) {
      this.lead += length;
      this.given += length;
      this.engine.frame(length);
      await this.settle();
    }
    if (!unseen) {
      this.draw();
      // The frame may have asked for pictures that the card had lost.
      if (this.underWay.size) await this.settle().then(this.draw);
    }
    this.advancing--;
    this.freezeOrThaw();
    this.lastTime = performance.now();
  }

  private get runsByItself(): boolean {
    return !this.manual && !this.advancing;
  }

  private freezeOrThaw(): void {
    const now = Date.now();
    this.lead -= now - (this.frozenAt ?? now);
    this.frozenAt = this.runsByItself ? undefined : now;
  }

  private frame(time: number): void {
    const elapsed = this.elapsedUntil(time);
    if (this.advancing) return;
    const start = performance.now();
    if (this.runsByItself) this.engine.frame(elapsed);
    const updated = performance.now();
    this.draw();
    this.frameTimes.push({ update: updated - start, render: performance.now() - updated });
    if (this.frameTimes.length > KEPT_FRAME_TIMES) this.frameTimes.shift();
  }

  private idle(): void {
    const elapsed = this.elapsedUntil(performance.now());
    if (this.runsByItself) this.engine.idle(elapsed);
  }

  /** A frame's time stamp may lie before the moment at which the clock was last read. */
  private elapsedUntil(time: number): number {
    const elapsed = Math.max(time - this.lastTime, 0);
    this.lastTime += elapsed;
    if (this.runsByItself) this.given += elapsed;
    return elapsed;
  }

  private async settle(): Promise<void> {
    do {
      await Promise.all(this.underWay);
      await nextTask();
    } while (this.underWay.size);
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
