import type { Method } from '../events/callback.ts';
import { Emitter, type EventType } from '../events/Emitter.ts';
import { Container, type Matrix } from '../pixi.ts';
import { sortBeforeNextFrame } from '../pixiInternals.ts';
import { platform } from '../platform/current.ts';
import type { Rect } from '../platform/Platform.ts';
import { timers } from '../time/timers.ts';
import { tweens } from '../time/tweens.ts';
import { type ColorMatrix, filterFor } from './colorFilters.ts';
import { boxAround, cornersOf, type Point, transformedCorners } from './geometry.ts';

/**
 * A thing on the stage. Unlike its base it has a size of its own that leaves the scale alone, turns in degrees,
 * and binds listeners as an `Emitter` does. Sends "added" and "removed", and the events of the finger.
 */
export class Node extends Container {
  /** When false, the node and all inside it let the finger through to what lies beneath. */
  touchable = true;
  /** Takes the finger over its whole area even without a listener. */
  blocking = false;
  /** Where it takes the finger, in its own coordinates, if that differs from its size. */
  touchArea?: Rect;

  private ownWidth = 0;
  private ownHeight = 0;
  private degrees = 0;
  private matrixOfColors: ColorMatrix | null = null;
  private emitter?: Emitter;

  override get width(): number {
    return this.ownWidth;
  }

  override set width(value: number) {
    this.setSize(value, this.ownHeight);
  }

  override get height(): number {
    return this.ownHeight;
  }

  override set height(value: number) {
    this.setSize(this.ownWidth, value);
  }

  override setSize(width: number, height = width): void {
    if (width === this.ownWidth && height === this.ownHeight) return;
    this.ownWidth = width;
    this.ownHeight = height;
    this.onResize();
  }

  /** Degrees, clockwise, as given: 1080 stays 1080. */
  override get rotation(): number {
    return this.degrees;
  }

  override set rotation(value: number) {
    this.degrees = value;
    super.rotation = (value * Math.PI) / 180;
  }

  /** The same as `rotation`. */
  override get angle(): number {
    return this.rotation;
  }

  override set angle(value: number) {
    this.rotation = value;
  }

  /** Also gives a node its place when `reparentChild` or `replaceChild` moves it. */
  override setFromMatrix(matrix: Matrix): void {
    super.setFromMatrix(matrix);
    // The base has set the rotation in radians.
    this.rotation *= 180 / Math.PI;
  }

  override get alpha(): number {
    return super.alpha;
  }

  /** At 0 it still takes the finger. By itself the renderer would go on filling its pixels with nothing. */
  override set alpha(value: number) {
    super.alpha = value;
    this.renderable = value > 0;
  }

  get scaleX(): number {
    return this.scale.x;
  }

  set scaleX(value: number) {
    this.scale.x = value;
  }

  get scaleY(): number {
    return this.scale.y;
  }

  set scaleY(value: number) {
    this.scale.y = value;
  }

  /** In unscaled pixels. The pivot is the point of the node that stands at (x, y). */
  get pivotX(): number {
    return this.pivot.x;
  }

  set pivotX(value: number) {
    this.pivot.x = value;
  }

  get pivotY(): number {
    return this.pivot.y;
  }

  set pivotY(value: number) {
    this.pivot.y = value;
  }

  override get name(): string {
    return this.label ?? '';
  }

  override set name(value: string) {
    this.label = value;
  }

  /** Recolours the node and all inside it. */
  get colorMatrix(): ColorMatrix | null {
    return this.matrixOfColors;
  }

  set colorMatrix(matrix: ColorMatrix | null) {
    if (matrix === this.matrixOfColors) return;
    this.matrixOfColors = matrix;
    if (platform().surface) this.filters = matrix ? [filterFor(matrix)] : null;
  }

  get onStage(): boolean {
    let top: Container = this;
    while (top.parent) top = top.parent;
    return top instanceof Node && top.isStage;
  }

  /** On the stage, and neither it nor any parent is hidden. */
  get shown(): boolean {
    let top: Container = this;
    while (top.visible && top.parent) top = top.parent;
    return top.visible && top instanceof Node && top.isStage;
  }

  protected get isStage(): boolean {
    return false;
  }

  /** Whether this is the other node or one of its parents. */
  contains(other: Container | null): boolean {
    let inner = other;
    while (inner && inner !== this) inner = inner.parent;
    return inner === this;
  }

  /** Adding a present child raises it. */
  override addChild<Children extends Container[]>(...children: Children): Children[0] {
    // The base forgets the drawing order when it only raises a child.
    if (this.sortableChildren) sortBeforeNextFrame(this);
    return super.addChild(...children);
  }

  localToStage(x = 0, y = 0): Point {
    const point = this.toGlobal({ x, y });
    return { x: point.x, y: point.y };
  }

  stageToLocal(x: number, y: number): Point {
    const point = this.toLocal({ x, y });
    return { x: point.x, y: point.y };
  }

  /** In the parent's coordinates, with scale and pivot. All zeros for a node without size and content. */
  boundsInParent(): Rect {
    this.updateLocalTransform();
    return boxAround(transformedCorners(this.localBounds(), this.localTransform));
  }

  stageBounds(): Rect {
    return boxAround(cornersOf(this.localBounds()).map(({ x, y }) => this.localToStage(x, y)));
  }

  /** In its own coordinates: its size if it has one, else the box around its content. */
  localBounds(): Rect {
    if (this.width || this.height) return { x: 0, y: 0, width: this.width, height: this.height };
    const corners = this.children.flatMap(child => {
      if (!child.visible) return [];
      child.updateLocalTransform();
      const box = child instanceof Node ? child.localBounds() : child.getLocalBounds();
      return transformedCorners(box, child.localTransform);
    });
    return boxAround(corners);
  }

  override on(type: EventType, method: Method, owner?: unknown): this {
    this.emitter ??= new Emitter();
    this.emitter.on(type, method, owner);
    return this;
  }

  override once(type: EventType, method: Method, owner?: unknown): this {
    this.emitter ??= new Emitter();
    this.emitter.once(type, method, owner);
    return this;
  }

  override off(type: EventType, method: Method, owner?: unknown): this {
    this.emitter?.off(type, method, owner);
    return this;
  }

  offAll(type?: EventType): this {
    this.emitter?.offAll(type);
    return this;
  }

  hasListener(type: EventType): boolean {
    return this.emitter?.hasListener(type) ?? false;
  }

  override emit(type: EventType, ...args: unknown[]): boolean {
    return this.emitter?.emit(type, ...args) ?? false;
  }

  /** Ends its timers, tweens, listeners and children. Its fields stay readable, so a late callback does no harm. */
  override destroy(): void {
    if (this.destroyed) return;
    this.destroyed = true;
    this.removeFromParent();
    timers.clearAll(this);
    tweens.clearAll(this);
    this.offAll();
    for (const child of this.removeChildren()) child.destroy({ children: true });
  }

  protected onResize(): void {}
}
