/** After this time, gliding content has only 37 % (1/e) of its speed left. */
const GLIDE_TIME_CONSTANT_MS = 325;
/** Sets how fast content springs back from beyond an end. A smaller value is faster. */
const SPRING_MS = 70;
/** Duration of an animated scroll. */
const TRAVEL_MS = 300;
/** In px per ms. Gliding content stops when it is slower than this. */
const MIN_SPEED = 0.01;
/** In px per ms. */
const MAX_SPEED = 8;
/** When the finger pulls content beyond its end, the content first follows this share of the movement, then less and less. */
const OVERSCROLL_SHARE = 0.55;

type Motion =
  | { kind: 'glide'; speed: number }
  | { kind: 'spring'; speed: number; end: number }
  | { kind: 'travel'; from: number; goal: () => number; time: number };

/**
 * Moves a scroll position: the finger drags it, it glides on when the finger lets go, springs back from beyond an end, or
 * travels to a goal.
 */
export class ScrollAxis {
  position = 0;
  min = 0;
  max = 0;
  /** Length of the visible area. The content can't be pulled farther than this beyond an end. */
  viewLength = 1;
  #motion: Motion | null = null;

  get isMoving(): boolean {
    return this.#motion !== null;
  }

  /** True while the content glides so fast that a touch means "stop", not "tap". */
  get isMovingFast(): boolean {
    return this.#motion?.kind === 'glide' && Math.abs(this.#motion.speed) > 0.15;
  }

  /** The goal of an animated scroll. Without one, the current position. */
  get destination(): number {
    return this.#motion?.kind === 'travel' ? this.clamp(this.#motion.goal()) : this.position;
  }

  clamp(position: number): number {
    return Math.min(this.max, Math.max(this.min, position));
  }

  stop(): void {
    this.#motion = null;
  }

  jumpTo(position: number): void {
    this.#motion = null;
    this.position = this.clamp(position);
  }

  /** Starts an animated scroll. Calls `goal` in each frame, because rows that are rendered on the way can move the goal. */
  travelTo(goal: () => number): void {
    this.#motion = { kind: 'travel', from: this.position, goal, time: 0 };
  }

  /**
   * Call this when content before the visible part has grown by `distance`. Adjusts the position, so that the visible part
   * doesn't jump.
   */
  keepInPlaceAfterGrowth(distance: number): void {
    this.position += distance;
    if (this.#motion?.kind === 'travel') this.#motion.from += distance;
  }

  dragBy(distance: number): void {
    const end = this.clamp(this.position);
    const unresisted = end + this.#pullFor(this.position - end) + distance;
    const newEnd = this.clamp(unresisted);
    this.position = newEnd + this.#stretchFor(unresisted - newEnd);
  }

  /** Ends a drag. The content glides on at `speed`, in px per ms. If it lies beyond an end, it springs back instead. */
  release(speed: number): void {
    const end = this.clamp(this.position);
    if (end !== this.position) this.#motion = { kind: 'spring', speed: 0, end };
    else this.#motion = { kind: 'glide', speed: Math.max(-MAX_SPEED, Math.min(MAX_SPEED, speed)) };
  }

  advance(ms: number): void {
    const motion = this.#motion;
    if (motion?.kind === 'glide') this.#glide(motion, ms);
    else if (motion?.kind === 'spring') this.#spring(motion, ms);
    else if (motion) this.#travel(motion, ms);
  }

  #glide(motion: { speed: number }, ms: number): void {
    const kept = Math.exp(-ms / GLIDE_TIME_CONSTANT_MS);
    const reached = this.position + motion.speed * GLIDE_TIME_CONSTANT_MS * (1 - kept);
    motion.speed *= kept;
    this.position = this.clamp(reached);
    if (this.position !== reached) this.#motion = { kind: 'spring', speed: motion.speed, end: this.position };
    else if (Math.abs(motion.speed) < MIN_SPEED) this.#motion = null;
  }

  /** Uses the exact formula of a critically damped spring. An approximation would overshoot after a long frame. */
  #spring(motion: { speed: number; end: number }, ms: number): void {
    const stretch = this.position - motion.end;
    const slope = motion.speed + stretch / SPRING_MS;
    const kept = Math.exp(-ms / SPRING_MS);
    const next = (stretch + slope * ms) * kept;
    motion.speed = slope * kept - next / SPRING_MS;
    this.position = motion.end + next;
    if (Math.abs(next) < 0.5 && Math.abs(motion.speed) < MIN_SPEED) this.jumpTo(motion.end);
  }

  #travel(motion: { from: number; time: number }, ms: number): void {
    const to = this.destination;
    motion.time += ms;
    if (motion.time >= TRAVEL_MS) this.jumpTo(to);
    else this.position = to + (motion.from - to) * (1 - motion.time / TRAVEL_MS) ** 3;
  }

  /** Returns how far the content moves beyond its end when the finger has pulled it by `pull`. */
  #stretchFor(pull: number): number {
    return (
      (pull * OVERSCROLL_SHARE * this.viewLength) / (Math.abs(pull) * OVERSCROLL_SHARE + this.viewLength)
    );
  }

  /** The reverse of `#stretchFor`: returns how far the finger has pulled when the content has moved by `stretch`. */
  #pullFor(stretch: number): number {
    return (
      (stretch * this.viewLength) / (OVERSCROLL_SHARE * Math.max(1, this.viewLength - Math.abs(stretch)))
    );
  }
}
