import { clock, input, type Node, type StageEvent, stage, timers } from '../../engine/index.ts';
import type { UIObject } from '../object/UIObject.ts';
import type { Direction } from '../package/format.ts';
import { releaseAllPressed } from '../state/PressLook.ts';
import { ScrollAxis } from './ScrollAxis.ts';

/** A finger that moves by less than this many px still taps. Beyond that, it scrolls. */
const TAP_TOLERANCE = 14;
/** The speed of a flick is measured from the finger's movements in this last part of the touch. */
const SPEED_SAMPLE_MS = 100;
/** In a pane that stops only at whole items, a flick scrolls as far as its speed would carry the content in this time. */
const FLICK_CARRY_MS = 250;
/** In px. */
const PX_PER_SCROLL_STEP = 25;

interface Touch {
  startX: number;
  startY: number;
  /** Latest positions of the finger, in the scrolling direction. */
  trail: { time: number; place: number }[];
}

/** All scroll panes under the finger, innermost first. `draggedPane` is the one that the finger scrolls, if any. */
const touchedPanes: ScrollPane[] = [];
let draggedPane: ScrollPane | null = null;

/**
 * Lets the finger, the mouse wheel and the game scroll a component. The component emits "scroll" when it moves, and "scrollEnd"
 * when it stops.
 */
export class ScrollPane {
  readonly vertical: boolean;
  /** Set this if scrolling must stop only at whole items. Returns the nearest position at which scrolling can stop. */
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

  /** How many px the content is scrolled down, or to the right. */
  get position(): number {
    return this.#axis.position;
  }

  set position(position: number) {
    this.scrollTo(position);
  }

  get maxPosition(): number {
    return this.#axis.max;
  }

  /** Where an animated scroll will end. Without one, the current position. */
  get destination(): number {
    return this.#axis.destination;
  }

  get viewLength(): number {
    return this.vertical ? this.#owner.height : this.#owner.width;
  }

  /**
   * Scrolls to a position. If the goal can move during the animation, pass a function that returns it. Does nothing while a
   * finger drags this pane.
   */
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

  /** A negative number scrolls back. */
  scrollSteps(steps: number, animated = false): void {
    this.scrollTo(this.destination + steps * PX_PER_SCROLL_STEP, animated);
  }

  /** Scrolls just far enough to show the whole child, which can also be nested in other children. */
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

  /**
   * Returns the scroll position nearest to `near` that shows the content from `start` to `end`. If that part is longer than the
   * view, shows its start.
   */
  positionShowing(start: number, end: number, near = this.destination): number {
    return Math.min(start, Math.max(near, end - this.viewLength));
  }

  /**
   * Called by the scrolled component when the length of its content changes. Infinity: the content is endless in both
   * directions.
   */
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

  /**
   * Called by the scrolled component when content before the visible part has grown by `distance`. Keeps the visible part in
   * place.
   */
  keepInPlaceAfterGrowth(distance: number): void {
    this.#axis.keepInPlaceAfterGrowth(distance);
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

  /**
   * Returns false if this pane is at its end and a pane around it scrolls in the same direction. The outer pane then takes the
   * drag.
   */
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
      const carried = Math.max(-axis.viewLength / 2, Math.min(axis.viewLength / 2, speed * FLICK_CARRY_MS));
      const rest = this.snapPositionNear(axis.position + carried);
      if (rest !== axis.position) axis.travelTo(() => rest);
    } else if (!axis.isMoving) axis.release(speed);
    this.#update();
  }

  /**
   * Returns the finger's positions of the last `SPEED_SAMPLE_MS`, or nothing if the finger has paused. Includes the last two
   * positions even if one is older, because slow devices report few.
   */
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
