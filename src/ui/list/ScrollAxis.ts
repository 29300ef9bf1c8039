/** ms in which a fling loses all but 1/e of its speed. */
const GLIDE_MS = 325;
/** ms that set the pace of the spring at the ends. */
const SPRING_MS = 70;
const TRAVEL_MS = 300;
/** px a ms. */
const MIN_SPEED = 0.01;
const MAX_SPEED = 8;
/** Share of the finger's way that the content follows just beyond an end. */
const OVERSCROLL_SHARE = 0.55;

type Motion =
  | { kind: 'glide'; speed: number }
  | { kind: 'spring'; speed: number; end: number }
  | { kind: 'travel'; from: number; goal: () => number; time: number };

/** How a scroll position moves: under a finger, gliding after it, springing back from an end, or sent somewhere. */
export class ScrollAxis {
  position = 0;
  min = 0;
  max = 0;
  /** Length of the view: no pull reaches farther beyond an end. */
  viewLength = 1;
  #motion: Motion | null = null;

  get isMoving(): boolean {
    return this.#motion !== null;
  }

  /** Fast enough for a touch to mean "stop" and not "tap". */
  get isMovingFast(): boolean {
    return this.#motion?.kind === 'glide' && Math.abs(this.#motion.speed) > 0.15;
  }

  /** Where it has been sent, else where it is. */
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

  /** The goal is asked anew in every frame: rows that are rendered on the way may move it. */
  travelTo(goal: () => number): void {
    this.#motion = { kind: 'travel', from: this.position, goal, time: 0 };
  }

  /** Moves everything along, for content that changed its length before the view. */
  shiftBy(distance: number): void {
    this.position += distance;
    if (this.#motion?.kind === 'travel') this.#motion.from += distance;
  }

  dragBy(distance: number): void {
    const end = this.clamp(this.position);
    const unresisted = end + this.#pullFor(this.position - end) + distance;
    const newEnd = this.clamp(unresisted);
    this.position = newEnd + this.#stretchFor(unresisted - newEnd);
  }

  /** The finger lets go at a speed in px a ms. */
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
    const kept = Math.exp(-ms / GLIDE_MS);
    const reached = this.position + motion.speed * GLIDE_MS * (1 - kept);
    motion.speed *= kept;
    this.position = this.clamp(reached);
    if (this.position !== reached) this.#motion = { kind: 'spring', speed: motion.speed, end: this.position };
    else if (Math.abs(motion.speed) < MIN_SPEED) this.#motion = null;
  }

  /** Critically damped and solved exactly, so that a long frame cannot make it swing. */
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

  #stretchFor(pull: number): number {
    return (
      (pull * OVERSCROLL_SHARE * this.viewLength) / (Math.abs(pull) * OVERSCROLL_SHARE + this.viewLength)
    );
  }

  #pullFor(stretch: number): number {
    return (
      (stretch * this.viewLength) / (OVERSCROLL_SHARE * Math.max(1, this.viewLength - Math.abs(stretch)))
    );
  }
}
