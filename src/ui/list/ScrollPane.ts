import { clock, input, type Node, type StageEvent, stage, timers } from '../../engine/index.ts';
import type { UIObject } from '../object/UIObject.ts';
import type { Direction } from '../package/format.ts';
import { releaseAllPressed } from '../state/PressLook.ts';
import { ScrollAxis } from './ScrollAxis.ts';

/** px that a finger may wander and still tap. */
const TAP_TOLERANCE = 14;
/** ms of the finger's way from which its speed is taken. */
const SPEED_SAMPLE_MS = 100;
/** ms for which a flick is carried on before the nearest resting place is chosen. */
const FLICK_MS = 250;
/** px of one step of `scrollSteps`. */
const SCROLL_STEP = 25;

interface Touch {
  startX: number;
  startY: number;
  /** The finger's latest places along the way of scrolling. */
  trail: { time: number; place: number }[];
}

/** The panes under the finger, innermost first, and the one that it has begun to drag. */
const touchedPanes: ScrollPane[] = [];
let draggedPane: ScrollPane | null = null;

/** Scrolls a component by finger, wheel and code. The component sends "scroll" and, on coming to rest, "scrollEnd". */
export class ScrollPane {
  readonly vertical: boolean;
  /** For content that rests on whole items: the resting place nearest to a position. */
  snapPositionNear: ((position: number) => number) | undefined;
  readonly #owner: UIObject;
  readonly #content: Node;
  readonly #axis = new ScrollAxis();
  #touch: Touch | null = null;
  #shownPosition = 0;
  #isScrollEndDue = false;

  constructor(owner: UIObject, content: Node, direction: Direction) {
    this.#owner = owner;
    this.#content = content;
    this.vertical = direction === 'vertical';
    owner.on('press', this.#press, this);
    owner.on('wheel', this.#wheel, this);
  }

  /** px by which the content is scrolled down, or to the right. */
  get position(): number {
    return this.#axis.position;
  }

  set position(position: number) {
    this.scrollTo(position);
  }

  get maxPosition(): number {
    return this.#axis.max;
  }

  /** Where an animated scroll will end, else the position. */
  get destination(): number {
    return this.#axis.destination;
  }

  get viewLength(): number {
    return this.vertical ? this.#owner.height : this.#owner.width;
  }

  /** A function names a place that may still move. A finger that is dragging has the last word. */
  scrollTo(position: number | (() => number), animated = false): void {
    if (draggedPane === this) return;
    const goal = typeof position === 'number' ? () => position : position;
    if (animated) this.#axis.travelTo(goal);
    else this.#axis.jumpTo(goal());
    this.#update();
  }

  scrollTop(animated = false): void {
    this.scrollTo(0, animated);
  }

  scrollBottom(animated = false): void {
    if (Number.isFinite(this.maxPosition)) this.scrollTo(() => this.maxPosition, animated);
  }

  /** Steps of 25 px; negative ones go back. */
  scrollSteps(steps: number, animated = false): void {
    this.scrollTo(this.destination + steps * SCROLL_STEP, animated);
  }

  /** Scrolls no farther than it takes to show a child, at whatever depth, whole. */
  scrollToView(child: UIObject, animated = false): void {
    const corner = child.parent!.displayObject.localToStage(child.cornerX, child.cornerY);
    const inOwner = this.#owner.stageToLocal(corner.x, corner.y);
    const scrolledOff = child.parent === this.#owner ? 0 : this.position;
    const start = (this.vertical ? inOwner.y : inOwner.x) + scrolledOff;
    this.scrollTo(
      this.positionShowing(start, start + (this.vertical ? child.height : child.width)),
      animated,
    );
  }

  /** The position nearest to another at which a stretch of the content shows; of a long one, its start. */
  positionShowing(start: number, end: number, near = this.destination): number {
    return Math.min(start, Math.max(near, end - this.viewLength));
  }

  /** For the owner. Infinity is content that goes on in both directions. */
  setContentLength(length: number): void {
    const axis = this.#axis;
    const [min, max] =
      length === Infinity ? [-Infinity, Infinity] : [0, Math.max(0, length - this.viewLength)];
    axis.viewLength = Math.max(1, this.viewLength);
    if (min === axis.min && max === axis.max) return;
    axis.min = min;
    axis.max = max;
    if (draggedPane === this || axis.destination === axis.clamp(axis.destination)) return;
    axis.jumpTo(axis.destination);
    this.#update();
  }

  /** For the owner: what lies before the view has become longer by this much. */
  shiftBy(distance: number): void {
    this.#axis.shiftBy(distance);
    this.#moveContent();
  }

  dispose(): void {
    this.#endTouch();
    timers.clearAll(this);
  }

  #press(event: StageEvent): void {
    if (this.#touch || this.#axis.max <= this.#axis.min) return;
    const { x, y } = this.#owner.stageToLocal(event.stageX, event.stageY);
    this.#touch = {
      startX: x,
      startY: y,
      trail: [{ time: clock.preciseTime, place: this.vertical ? y : x }],
    };
    touchedPanes.push(this);
    stage.on('move', this.#move, this);
    stage.on('release', this.#release, this);
    if (this.#axis.isMovingFast && !draggedPane) this.#beginDrag();
    this.#axis.stop();
  }

  #move(event: StageEvent): void {
    const touch = this.#touch!;
    const { x, y } = this.#owner.stageToLocal(event.stageX, event.stageY);
    const [along, across] = this.vertical
      ? [y - touch.startY, x - touch.startX]
      : [x - touch.startX, y - touch.startY];
    const place = this.vertical ? y : x;
    let from = touch.trail.at(-1)!.place;
    touch.trail.push({ time: clock.preciseTime, place });
    touch.trail = this.#recentTrail(touch);
    if (
      !draggedPane &&
      Math.abs(along) > TAP_TOLERANCE &&
      Math.abs(along) > Math.abs(across) &&
      this.#takesDrag(-along)
    ) {
      this.#beginDrag();
      from = place - along + Math.sign(along) * TAP_TOLERANCE;
    }
    if (draggedPane !== this) return;
    this.#axis.dragBy(from - place);
    this.#update();
  }

  /** At its end it leaves the drag to a pane around it that goes the same way. */
  #takesDrag(distance: number): boolean {
    const outer = touchedPanes.slice(touchedPanes.indexOf(this) + 1);
    return this.#canScroll(distance) || !outer.some(pane => pane.vertical === this.vertical);
  }

  #canScroll(distance: number): boolean {
    return distance > 0 ? this.destination < this.#axis.max : this.destination > this.#axis.min;
  }

  #beginDrag(): void {
    draggedPane = this;
    input.cancelTap();
    releaseAllPressed();
  }

  #release(): void {
    const trail = draggedPane === this ? this.#recentTrail(this.#touch!) : [];
    const time = trail.length > 1 ? clock.preciseTime - trail[0].time : 0;
    const speed = time ? (trail[0].place - trail.at(-1)!.place) / time : 0;
    const axis = this.#axis;
    this.#endTouch();
    if (this.snapPositionNear) {
      const carried = Math.max(-axis.viewLength / 2, Math.min(axis.viewLength / 2, speed * FLICK_MS));
      const rest = this.snapPositionNear(axis.position + carried);
      if (rest !== axis.position) axis.travelTo(() => rest);
    } else if (!axis.isMoving) axis.release(speed);
    this.#update();
  }

  /** Nothing once the finger has paused. Else two places at least, though a slow device reports few. */
  #recentTrail({ trail }: Touch): Touch['trail'] {
    const first = trail.findIndex(({ time }) => clock.preciseTime - time <= SPEED_SAMPLE_MS);
    return first < 0 ? [] : trail.slice(Math.max(0, Math.min(first, trail.length - 2)));
  }

  #endTouch(): void {
    if (!this.#touch) return;
    this.#touch = null;
    touchedPanes.splice(touchedPanes.indexOf(this), 1);
    if (draggedPane === this) draggedPane = null;
    stage.off('move', this.#move, this);
    stage.off('release', this.#release, this);
  }

  #wheel(event: StageEvent): void {
    const { wheelDelta } = event;
    if (!wheelDelta || !this.#canScroll(wheelDelta)) return;
    event.stopPropagation();
    if (!this.snapPositionNear) this.scrollTo(this.destination + wheelDelta, true);
    else if (!this.#axis.isMoving) {
      this.scrollTo(this.snapPositionNear(this.position + Math.sign(wheelDelta) * this.viewLength), true);
    }
  }

  #advance(elapsed: number): void {
    this.#axis.advance(elapsed);
    this.#update();
  }

  /** Shows the position, and keeps a frame loop only while something moves. */
  #update(): void {
    if (!this.#axis.isMoving) timers.clear(this.#advance, this);
    else if (!timers.has(this.#advance, this)) timers.frameLoop(1, this.#advance, this);
    if (this.position !== this.#shownPosition) {
      this.#moveContent();
      this.#isScrollEndDue = true;
      this.#owner.displayObject.emit('scroll');
    }
    if (!this.#isScrollEndDue || this.#axis.isMoving || this.#touch) return;
    this.#isScrollEndDue = false;
    this.#owner.displayObject.emit('scrollEnd');
  }

  #moveContent(): void {
    this.#shownPosition = this.position;
    this.#content[this.vertical ? 'y' : 'x'] = -this.position;
  }
}
