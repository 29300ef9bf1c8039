import { GREYSCALE, type Method, Node, type Point, type Rect, timers, tweens } from '../../engine/index.ts';
import type { Look } from '../package/format.ts';
import type { Component } from './Component.ts';

const objectsByNode = new WeakMap<object, UIObject>();

/** Returns the innermost UI object that contains the node, or undefined if there is none. */
export function objectOf(node: Node): UIObject | undefined {
  for (let inner: { parent: object | null } | null = node; inner; inner = inner.parent as Node | null) {
    const object = objectsByNode.get(inner);
    if (object) return object;
  }
  return undefined;
}

/**
 * The base class of all UI objects. Emits the events of its node, and "layout" when its box, its visibility or its parent
 * changes.
 *
 * Private members begin with #, because generated subclasses store each child in a field with the child's name. Such a field
 * could overwrite any other member of the same name.
 */
export class UIObject {
  /**
   * The engine's node for this object. Add skeletons and other nodes here. Their coordinates start at the object's upper left
   * corner.
   */
  readonly displayObject = new Node();
  name = '';
  /** The game can store any data here. The UI runtime doesn't use it. */
  data: unknown = undefined;

  #parent: Component | null = null;
  #group: UIObject | null = null;
  #x = 0;
  #y = 0;
  #pivotX = 0;
  #pivotY = 0;
  #anchored = false;
  #alpha = 1;
  #visible = true;
  #isOnPage = true;
  #touchable = true;
  #grayed = false;

  constructor() {
    objectsByNode.set(this.displayObject, this);
  }

  get parent(): Component | null {
    return this.#parent;
  }

  /** Position of the upper left corner that the object has at scale 1. If the object is `anchored`, position of its pivot. */
  get x(): number {
    return this.#x;
  }

  set x(x: number) {
    this.setXY(x, this.#y);
  }

  get y(): number {
    return this.#y;
  }

  set y(y: number) {
    this.setXY(this.#x, y);
  }

  setXY(x: number, y: number): void {
    if (x === this.#x && y === this.#y) return;
    this.#x = x;
    this.#y = y;
    this.#updateNodePosition();
    this.displayObject.emit('layout');
  }

  get cornerX(): number {
    return this.#anchored ? this.#x - this.#pivotX * this.width : this.#x;
  }

  get cornerY(): number {
    return this.#anchored ? this.#y - this.#pivotY * this.height : this.#y;
  }

  /** Moves the object's upper left corner to this position, even if the object is `anchored`. */
  setCorner(x: number, y: number): void {
    this.setXY(x + (this.#x - this.cornerX), y + (this.#y - this.cornerY));
  }

  get width(): number {
    return this.displayObject.width;
  }

  set width(width: number) {
    this.setSize(width, this.height);
  }

  get height(): number {
    return this.displayObject.height;
  }

  set height(height: number) {
    this.setSize(this.width, height);
  }

  setSize(width: number, height: number): void {
    if (width === this.width && height === this.height) return;
    this.displayObject.setSize(width, height);
    this.#updateNodePosition();
    this.onResize();
    this.displayObject.emit('layout');
  }

  get scaleX(): number {
    return this.displayObject.scaleX;
  }

  set scaleX(scale: number) {
    this.displayObject.scaleX = scale;
  }

  get scaleY(): number {
    return this.displayObject.scaleY;
  }

  set scaleY(scale: number) {
    this.displayObject.scaleY = scale;
  }

  setScale(x: number, y = x): void {
    this.displayObject.scale.set(x, y);
  }

  get rotation(): number {
    return this.displayObject.rotation;
  }

  set rotation(degrees: number) {
    this.displayObject.rotation = degrees;
  }

  get pivotX(): number {
    return this.#pivotX;
  }

  get pivotY(): number {
    return this.#pivotY;
  }

  get anchored(): boolean {
    return this.#anchored;
  }

  /**
   * Sets the point around which the object scales and rotates, in shares of its size. With `anchored`, x and y are the position
   * of this point instead of the upper left corner.
   */
  setPivot(x: number, y: number, anchored = this.#anchored): void {
    this.#pivotX = x;
    this.#pivotY = y;
    this.#anchored = anchored;
    this.#updateNodePosition();
  }

  get alpha(): number {
    return this.#alpha;
  }

  set alpha(alpha: number) {
    this.#alpha = alpha;
    this.displayObject.alpha = alpha * (this.#group?.displayObject.alpha ?? 1);
    this.onAppearanceChange();
  }

  /**
   * Whether the game wants the object to show. A controller's page or a group can still hide it. `shown` tells whether it
   * really shows.
   */
  get visible(): boolean {
    return this.#visible;
  }

  set visible(visible: boolean) {
    this.#visible = visible;
    this.#updateVisibility();
  }

  /** False while the parent is in a state (a page of one of its controllers) in which this object is hidden. */
  get isOnPage(): boolean {
    return this.#isOnPage;
  }

  set isOnPage(isOnPage: boolean) {
    this.#isOnPage = isOnPage;
    this.#updateVisibility();
  }

  get touchable(): boolean {
    return this.#touchable;
  }

  set touchable(touchable: boolean) {
    this.#touchable = touchable;
    this.displayObject.touchable = touchable && (this.#group?.displayObject.touchable ?? true);
    this.onAppearanceChange();
  }

  /** Draws the object in grey. It still takes taps. */
  get grayed(): boolean {
    return this.#grayed;
  }

  set grayed(grayed: boolean) {
    if (grayed === this.#grayed) return;
    this.#grayed = grayed;
    this.showGrayed(grayed);
  }

  /** Objects with higher values are drawn in front of their siblings. The order of `children` doesn't change. */
  get sortingOrder(): number {
    return this.displayObject.zIndex;
  }

  set sortingOrder(order: number) {
    if (order === this.sortingOrder) return;
    this.displayObject.zIndex = order;
    // Siblings with the same `zIndex` are drawn in the order of their display objects. Earlier sorting may have changed that
    // order, so add all display objects again in the order of `children`.
    for (const { displayObject } of this.#parent?.children ?? [])
      displayObject.parent?.addChild(displayObject);
  }

  get onStage(): boolean {
    return this.displayObject.onStage;
  }

  /**
   * True if the object is on the stage and visible: not hidden by its own settings, a controller's page, a group or a parent.
   */
  get shown(): boolean {
    return this.displayObject.shown;
  }

  get parentGroup(): UIObject | null {
    return this.#group;
  }

  /** Local coordinates start at the object's upper left corner. */
  localToStage(x = 0, y = 0): Point {
    return this.displayObject.localToStage(x, y);
  }

  stageToLocal(x: number, y: number): Point {
    return this.displayObject.stageToLocal(x, y);
  }

  stageCenter(): Point {
    return this.localToStage(this.width / 2, this.height / 2);
  }

  stageBounds(): Rect {
    return this.displayObject.stageBounds();
  }

  on(type: string, method: Method, owner?: unknown): void {
    this.displayObject.on(type, method, owner);
  }

  once(type: string, method: Method, owner?: unknown): void {
    this.displayObject.once(type, method, owner);
  }

  off(type: string, method: Method, owner?: unknown): void {
    this.displayObject.off(type, method, owner);
  }

  onClick(method: Method, owner?: unknown): void {
    this.on('tap', method, owner);
  }

  /**
   * Replaces all tap listeners by `handler`, or removes them if it is null. Use this for list items, because they are reused.
   */
  setClick(handler: Method | null): void {
    this.displayObject.offAll('tap');
    if (handler) this.on('tap', handler);
  }

  removeFromParent(): void {
    this.#parent?.removeChild(this);
    this.displayObject.removeFromParent();
  }

  dispose(): void {
    this.removeFromParent();
    timers.clearAll(this);
    tweens.clearAll(this);
    this.displayObject.destroy();
  }

  applyLook(look: Look): void {
    this.setXY(look.x ?? this.x, look.y ?? this.y);
    this.setSize(look.width ?? this.width, look.height ?? this.height);
    this.setScale(look.scaleX ?? this.scaleX, look.scaleY ?? this.scaleY);
    if (look.rotation !== undefined) this.rotation = look.rotation;
    if (look.alpha !== undefined) this.alpha = look.alpha;
    if (look.visible !== undefined) this.visible = look.visible;
    if (look.touchable !== undefined) this.touchable = look.touchable;
    if (look.grayed !== undefined) this.grayed = look.grayed;
  }

  /** Returns the object's current properties. */
  currentLook(_named: Look): Look {
    const { x, y, width, height, scaleX, scaleY, rotation, alpha, visible, touchable, grayed } = this;
    return { x, y, width, height, scaleX, scaleY, rotation, alpha, visible, touchable, grayed };
  }

  /** Called by `Component` when it has added or removed this object. */
  rememberParent(parent: Component | null): void {
    this.#parent = parent;
    this.displayObject.emit('layout');
  }

  /** Called by `Group` for each of its members when the group is shown, hidden, faded, or made touchable or untouchable. */
  applyGroup(group: UIObject): void {
    this.#group = group;
    this.alpha = this.#alpha;
    this.touchable = this.#touchable;
    this.#updateVisibility();
  }

  protected onResize(): void {}

  /** Runs after the object has been shown, hidden, faded, or made touchable or untouchable. */
  protected onAppearanceChange(): void {}

  protected showGrayed(grayed: boolean): void {
    this.displayObject.colorMatrix = grayed ? GREYSCALE : null;
  }

  #updateNodePosition(): void {
    const node = this.displayObject;
    node.pivot.set(this.#pivotX * node.width, this.#pivotY * node.height);
    node.position.set(this.cornerX + node.pivot.x, this.cornerY + node.pivot.y);
  }

  #updateVisibility(): void {
    const visible = Boolean(this.#visible) && this.#isOnPage && (this.#group?.displayObject.visible ?? true);
    if (visible === this.displayObject.visible) return;
    this.displayObject.visible = visible;
    this.onAppearanceChange();
    this.displayObject.emit('layout');
  }
}
