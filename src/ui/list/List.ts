import { callSafely, type StageEvent } from '../../engine/index.ts';
import { Component } from '../object/Component.ts';
import type { ComponentData, ListData, Look } from '../package/format.ts';
import { ListLayout } from './ListLayout.ts';

/** Items can change their length when they are rendered. The layout is then repeated, at most this many times. */
const MAX_LAYOUT_ROUNDS = 4;

/**
 * Shows items of the same component in a column, a row or a grid. A plain list creates all items. A virtual list creates only
 * those in view, and reuses them. Emits "clickItem" with the item and its index, and the events of its scroll pane.
 */
export class List<Item extends Component = Component> extends Component {
  /**
   * Fills an item with its data. Assign a function to it. It is declared as a method because the compiler then explains more
   * clearly if a list has the wrong items.
   */
  itemRenderer?(index: number, item: Item): void;
  readonly #layout: ListLayout;
  readonly #createComponent: (look?: Look) => Component;
  readonly #unusedItems: Item[] = [];
  /** The items that a virtual list shows now, by slot. A slot is the number of a place in the list, see `ListLayout`. */
  readonly #itemsBySlot = new Map<number, Item>();
  #isVirtual = false;
  #isArrangingPaused = false;

  constructor(data: ListData, item: ComponentData, create: (look?: Look) => Component) {
    super();
    this.#layout = new ListLayout(data, this, item);
    this.#createComponent = create;
    if (!data.fixed) this.clipChildren(this.#layout.vertical ? 'vertical' : 'horizontal');
    if (data.snap) this.#restOnWholeItems();
    this.watchChildren();
    this.on('scroll', this.#onScroll, this);
    if (data.loop) this.setVirtualAndLoop();
    else if (data.virtual) this.setVirtual();
    else for (const look of data.items ?? []) this.addChild(this.#createItem(look));
  }

  get numItems(): number {
    return this.#isVirtual ? this.#layout.count : this.numChildren;
  }

  /** Renders all items again, even if the count is the same as before. */
  set numItems(count: number) {
    const wanted = Math.max(0, Math.floor(count) || 0);
    if (this.#isVirtual) {
      this.#setVirtualCount(wanted);
      return;
    }
    this.#withoutArranging(() => {
      while (this.numChildren > wanted) this.#recycleItem(this.children.at(-1) as Item);
      while (this.numChildren < wanted) this.addChild(this.#unusedItems.pop() ?? this.#createItem());
      this.renderedItems.forEach((item, index) => {
        this.#renderItem(index, item);
      });
    });
    this.arrangeChildren();
  }

  /** All items of a plain list, or the items in view of a virtual list, in the order in which they are shown. */
  get renderedItems(): Item[] {
    return [...this.children] as Item[];
  }

  /** Index of the first item that is at least partly in view, or -1 if the list is empty. */
  get firstIndexInView(): number {
    return this.numItems ? this.#layout.indexOf(this.#firstSlotInView(this.#scrollPosition)) : -1;
  }

  override getChildAt(index: number): Item {
    return super.getChildAt(index) as Item;
  }

  /** Returns undefined if the list is virtual and the item is out of view. */
  itemAt(index: number): Item | undefined {
    return this.renderedItems.find(item => this.indexOfItem(item) === index);
  }

  indexOfItem(item: Component): number {
    if (!this.#isVirtual) return this.getChildIndex(item);
    for (const [slot, shown] of this.#itemsBySlot) if (shown === item) return this.#layout.indexOf(slot);
    return -1;
  }

  setVirtual(): void {
    if (this.#isVirtual) return;
    this.numItems = 0;
    this.#isVirtual = true;
  }

  /**
   * Makes the list virtual and endless: after the last item, the first one follows. Scrolling stops only at the start of an
   * item.
   */
  setVirtualAndLoop(): void {
    this.setVirtual();
    this.#layout.isLooping = true;
    this.#restOnWholeItems();
  }

  refresh(): void {
    const { numItems } = this;
    this.numItems = numItems;
  }

  onClickItem(method: (item: Item, index: number) => unknown, owner?: unknown): void {
    this.on('tap', this.#onTap, this);
    this.on('clickItem', method, owner);
  }

  /** Scrolls just far enough to show the whole item. With `asFirst`, scrolls the item to the start of the view. */
  scrollToView(index: number, animated = false, asFirst = false): void {
    const [pane, layout] = [this.scrollPane, this.#layout];
    if (!pane || !this.numItems) return;
    const lapStart = Math.floor(this.#firstSlotInView(pane.position) / layout.count) * layout.count;
    const slot = lapStart + Math.max(0, Math.min(layout.count - 1, index));
    const currentGoal = pane.destination;
    const goal = () => {
      if (!layout.count) return 0;
      const start = layout.startOf(slot);
      const end = start + layout.lengthOf(slot) + layout.paddingAfter;
      return asFirst
        ? start - layout.paddingBefore
        : pane.positionShowing(start - layout.paddingBefore, end, currentGoal);
    };
    if (this.#isVirtual) {
      // The lengths of items are known only after rendering, so first render the items at the goal.
      for (let round = 0; round < MAX_LAYOUT_ROUNDS && this.#showItemsAt(goal()); round++);
      pane.setContentLength(this.#contentLength);
    }
    pane.scrollTo(goal, animated);
    this.arrangeChildren();
  }

  /** Scrolls by `count` items (in a grid: rows). A negative count scrolls back. */
  scrollItems(count: number, animated = false): void {
    const pane = this.scrollPane;
    if (pane && this.numItems)
      pane.scrollTo(this.#layout.snapPositionNear(pane.destination, count), animated);
  }

  override dispose(): void {
    this.#isArrangingPaused = true;
    for (const item of this.#unusedItems) item.dispose();
    super.dispose();
  }

  protected override onResize(): void {
    super.onResize();
    this.#layout.invalidate();
    this.arrangeChildren();
  }

  protected override arrangeChildren(): void {
    if (this.#isArrangingPaused) return;
    const layout = this.#layout;
    if (this.#isVirtual) this.#showItemsAt(this.#scrollPosition);
    else {
      layout.count = this.numChildren;
      this.#withoutArranging(() => this.#placeItems(new Map(this.renderedItems.entries())));
    }
    this.scrollPane?.setContentLength(this.#contentLength);
  }

  get #scrollPosition(): number {
    return this.scrollPane?.position ?? 0;
  }

  get #contentLength(): number {
    return this.#layout.isLooping && this.numItems ? Infinity : this.#layout.contentLength;
  }

  #firstSlotInView(position: number): number {
    // If only half a px of an item shows, the item doesn't count as in view.
    return this.#layout.slotAt(position + this.#layout.paddingBefore + 0.5);
  }

  #restOnWholeItems(): void {
    if (!this.scrollPane) return;
    this.scrollPane.snapPositionNear = position =>
      this.numItems ? this.#layout.snapPositionNear(position) : 0;
  }

  #setVirtualCount(count: number): void {
    const [pane, layout] = [this.scrollPane, this.#layout];
    const isNewCount = count !== layout.count;
    this.#withoutArranging(() => {
      // Recycle the last item first. `#unusedItems` is a stack, so each item is then reused at the same index as before.
      for (const item of this.renderedItems.reverse()) this.#recycleItem(item);
      this.#itemsBySlot.clear();
      layout.count = count;
      pane?.setContentLength(this.#contentLength);
      if (isNewCount && layout.isLooping) pane?.scrollTop();
    });
    this.arrangeChildren();
  }

  /**
   * Shows the items at the new scroll position. If items before the visible ones turn out longer than designed, shifts the
   * position so that the visible items don't jump.
   */
  #onScroll(): void {
    if (!this.#isVirtual || this.#isArrangingPaused) return;
    const layout = this.#layout;
    const known = Math.min(...this.#itemsBySlot.keys());
    const before = this.#itemsBySlot.size ? layout.startOf(known) : 0;
    if (!this.#showItemsAt(this.#scrollPosition)) return;
    if (this.#itemsBySlot.has(known)) this.scrollPane!.keepInPlaceAfterGrowth(layout.startOf(known) - before);
    this.arrangeChildren();
  }

  /**
   * Shows the items that are in view at `position`, and recycles all others. Returns true if the length of an item has changed,
   * which moves the items after it.
   */
  #showItemsAt(position: number): boolean {
    const layout = this.#layout;
    if (!layout.count) return false;
    const end = position + (layout.vertical ? this.height : this.width);
    const first = layout.slotAt(position);
    const wanted = (slot: number) =>
      slot >= first && (layout.isLooping || slot < layout.count) && layout.startOf(slot) < end;
    const dropUnwanted = () => {
      for (const [slot, item] of this.#itemsBySlot) {
        if (wanted(slot)) continue;
        this.#itemsBySlot.delete(slot);
        this.#recycleItem(item);
      }
    };
    let hasMoved = false;
    this.#withoutArranging(() => {
      dropUnwanted();
      for (let slot = first; wanted(slot); slot++) {
        const item = this.#itemsBySlot.get(slot) ?? this.#addItem(slot, slot - first);
        hasMoved = layout.updateLength(slot, item) || hasMoved;
      }
      this.#placeItems(this.#itemsBySlot);
    });
    return hasMoved;
  }

  #addItem(slot: number, childIndex: number): Item {
    const item = this.addChildAt(this.#unusedItems.pop() ?? this.#createItem(), childIndex);
    this.#itemsBySlot.set(slot, item);
    this.#renderItem(this.#layout.indexOf(slot), item);
    return item;
  }

  #placeItems(items: Map<number, Item>): void {
    for (const [slot, item] of items) this.#layout.updateLength(slot, item);
    for (const [slot, item] of items) item.setCorner(...this.#layout.cornerOf(slot));
  }

  #renderItem(index: number, item: Item): void {
    if (this.itemRenderer) callSafely(this.itemRenderer, undefined, [index, item]);
  }

  #createItem(look?: Look): Item {
    const item = this.#createComponent(look) as Item;
    item.displayObject.blocking = true;
    return item;
  }

  #recycleItem(item: Item): void {
    this.removeChild(item);
    this.#unusedItems.push(item);
  }

  #withoutArranging(change: () => void): void {
    const wasPaused = this.#isArrangingPaused;
    this.#isArrangingPaused = true;
    change();
    this.#isArrangingPaused = wasPaused;
  }

  #onTap({ target }: StageEvent): void {
    const item = this.renderedItems.find(({ displayObject }) => displayObject.contains(target));
    if (item) this.displayObject.emit('clickItem', item, this.indexOfItem(item));
  }
}
