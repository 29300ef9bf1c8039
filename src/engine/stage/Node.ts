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
 * The base class of everything on the stage. It differs from PixiJS's `Container`: a new size doesn't change the scale, angles
 * are in degrees, and listeners work as in `Emitter`. Emits "added", "removed" and touch events.
 */
export class Node extends Container {
  /** If false, this node and its children get no touches. The nodes behind them get the touches instead. */
  touchable = true;
  /** If true, the nodes behind this one get no touches, even if this node has no listener. */
  blocking = false;
  /** The area that receives touches, in the node's own coordinates. By default, this is the node's whole size. */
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

  /** In degrees, clockwise. Keeps values above 360, so that a tween can rotate a node several times. */
  override get rotation(): number {
    return this.degrees;
  }

  override set rotation(value: number) {
    this.degrees = value;
    super.rotation = (value * Math.PI) / 180;
  }

  /** PixiJS measures `angle` in degrees and `rotation` in radians. Here, both are the same and in degrees. */
  override get angle(): number {
    return this.rotation;
  }

  override set angle(value: number) {
    this.rotation = value;
  }

  /** PixiJS calls this method, for example when `reparentChild` or `replaceChild` moves a node. */
  override setFromMatrix(matrix: Matrix): void {
    super.setFromMatrix(matrix);
    // PixiJS has set the rotation in radians. Convert it to degrees.
    this.rotation *= 180 / Math.PI;
  }

  override get alpha(): number {
    return super.alpha;
  }

  /** At 0, the node is not drawn at all, which saves time. It still receives touches. */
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

  /** Changes the colours of the node and its children. Null shows their original colours. */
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

  /** Whether the node is on the stage, and neither the node nor one of its parents is hidden. */
  get shown(): boolean {
    let top: Container = this;
    while (top.visible && top.parent) top = top.parent;
    return top.visible && top instanceof Node && top.isStage;
  }

  protected get isStage(): boolean {
    return false;
  }

  /** Whether `other` is this node or lies inside it. */
  contains(other: Container | null): boolean {
    let inner = other;
    while (inner && inner !== this) inner = inner.parent;
    return inner === this;
  }

  /** Adds a child in front of the others. If the node already has this child, moves it to the front. */
  override addChild<Children extends Container[]>(...children: Children): Children[0] {
    // PixiJS doesn't sort children by `zIndex` again after moving one to the front, so request it here.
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

  boundsInParent(): Rect {
    this.updateLocalTransform();
    return boxAround(transformedCorners(this.localBounds(), this.localTransform));
  }

  stageBounds(): Rect {
    return boxAround(cornersOf(this.localBounds()).map(({ x, y }) => this.localToStage(x, y)));
  }

  /** Returns the node's box in its own coordinates. If the node has no size, this is the box around its children. */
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

  /**
   * Removes the node with its timers, tweens, listeners and children. Its fields can still be read, so that late callbacks
   * don't fail.
   */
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
