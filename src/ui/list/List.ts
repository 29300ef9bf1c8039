import { callSafely, type StageEvent } from '../../engine/index.ts';
import { Component } from '../object/Component.ts';
import type { ComponentData, ListData, Look } from '../package/format.ts';
import { ListLayout } from './ListLayout.ts';

/** Rendering changes the items' lengths, and so which of them are in view; this many rounds settle it. */
const ROUNDS = 4;

/**
 * Items of one component in a column, a row or a grid. A plain list holds them all; a virtual one only those in
 * view, and reuses them. Sends "clickItem" with the item and its index, and the events of its scroll pane.
 */
export class List<Item extends Component = Component> extends Component {
  itemRenderer: ((index: number, item: Item) => void) | null = null;
  readonly #layout: ListLayout;
  readonly #create: (look?: Look) => Component;
  readonly #spare: Item[] = [];
  /** The items of a virtual list by their slots. */
  readonly #inView = new Map<number, Item>();
  #virtual = false;
  #busy = false;

  constructor(data: ListData, item: ComponentData, create: (look?: Look) => Component) {
    super();
    this.#layout = new ListLayout(data, this, item);
    this.#create = create;
    if (!data.fixed) this.clipChildren(this.#layout.vertical ? 'vertical' : 'horizontal');
    if (data.snap) this.#snap();
    this.watchChildren();
    this.on('scroll', this.#followScroll, this);
    if (data.loop) this.setVirtualAndLoop();
    else if (data.virtual) this.setVirtual();
    else for (const look of data.items ?? []) this.addChild(this.#newItem(look));
  }

  get numItems(): number {
    return this.#virtual ? this.#layout.count : this.numChildren;
  }

  /** Renders all items again, also when the count stays. */
  set numItems(count: number) {
    const wanted = Math.max(0, Math.floor(count) || 0);
    if (this.#virtual) {
      this.#countVirtual(wanted);
      return;
    }
    this.#quietly(() => {
      while (this.numChildren > wanted) this.#putAside(this.children.at(-1) as Item);
      while (this.numChildren < wanted) this.addChild(this.#spare.pop() ?? this.#newItem());
      this.shownItems.forEach((item, index) => {
        this.#render(index, item);
      });
    });
    this.arrangeChildren();
  }

  /** The items that exist now, in order. */
  get shownItems(): Item[] {
    return [...this.children] as Item[];
  }

  /** The first item of which anything shows; -1 in an empty list. */
  get firstIndexInView(): number {
    return this.numItems ? this.#layout.indexOf(this.#firstSlot(this.#position)) : -1;
  }

  override getChildAt(index: number): Item {
    return super.getChildAt(index) as Item;
  }

  /** Undefined for an item of a virtual list that is out of view. */
  itemAt(index: number): Item | undefined {
    return this.shownItems.find(item => this.indexOfItem(item) === index);
  }

  indexOfItem(item: Component): number {
    if (!this.#virtual) return this.getChildIndex(item);
    for (const [slot, shown] of this.#inView) if (shown === item) return this.#layout.indexOf(slot);
    return -1;
  }

  setVirtual(): void {
    if (this.#virtual) return;
    this.numItems = 0;
    this.#virtual = true;
  }

  /** After the last item comes the first, and it rests on whole items. */
  setVirtualAndLoop(): void {
    this.setVirtual();
    this.#layout.looping = true;
    this.#snap();
  }

  refresh(): void {
    const { numItems } = this;
    this.numItems = numItems;
  }

  onClickItem(method: (item: Item, index: number) => unknown, owner?: unknown): void {
    this.on('tap', this.#tapItem, this);
    this.on('clickItem', method, owner);
  }

  /** Scrolls no farther than it takes to show the item whole, or until it is the first. */
  scrollToView(index: number, animated = false, asFirst = false): void {
    const [pane, layout] = [this.scrollPane, this.#layout];
    if (!pane || !this.numItems) return;
    const turn = Math.floor(this.#firstSlot(pane.position) / layout.count) * layout.count;
    const slot = turn + Math.max(0, Math.min(layout.count - 1, index));
    const near = pane.destination;
    const goal = () => {
      if (!layout.count) return 0;
      const start = layout.startOf(slot);
      const end = start + layout.lengthOf(slot) + layout.trail;
      return asFirst ? start - layout.lead : pane.positionShowing(start - layout.lead, end, near);
    };
    if (this.#virtual) {
      // The way is known only when the items at its end have been rendered.
      for (let round = 0; round < ROUNDS && this.#fill(goal()); round++);
      pane.setContentLength(this.#contentLength);
    }
    pane.scrollTo(goal, animated);
    this.arrangeChildren();
  }

  /** So many items on, or back. */
  scrollItems(count: number, animated = false): void {
    const pane = this.scrollPane;
    if (pane && this.numItems) pane.scrollTo(this.#layout.restNear(pane.destination, count), animated);
  }

  override dispose(): void {
    this.#busy = true;
    for (const item of this.#spare) item.dispose();
    super.dispose();
  }

  protected override onResize(): void {
    super.onResize();
    this.#layout.invalidate();
    this.arrangeChildren();
  }

  protected override arrangeChildren(): void {
    if (this.#busy) return;
    const layout = this.#layout;
    if (this.#virtual) this.#fill(this.#position);
    else {
      layout.count = this.numChildren;
      this.#quietly(() => this.#place(new Map(this.shownItems.entries())));
    }
    this.scrollPane?.setContentLength(this.#contentLength);
  }

  get #position(): number {
    return this.scrollPane?.position ?? 0;
  }

  get #contentLength(): number {
    return this.#layout.looping && this.numItems ? Infinity : this.#layout.contentLength;
  }

  #firstSlot(position: number): number {
    // Half a px of an item does not count as showing.
    return this.#layout.slotAt(position + this.#layout.lead + 0.5);
  }

  #snap(): void {
    if (!this.scrollPane) return;
    this.scrollPane.restNear = position => (this.numItems ? this.#layout.restNear(position) : 0);
  }

  #countVirtual(count: number): void {
    const [pane, layout] = [this.scrollPane, this.#layout];
    const recounted = count !== layout.count;
    this.#quietly(() => {
      // Put aside from the end, each item comes back for the index that it had.
      for (const item of this.shownItems.reverse()) this.#putAside(item);
      this.#inView.clear();
      layout.count = count;
      pane?.setContentLength(this.#contentLength);
      if (recounted && layout.looping) pane?.scrollTop();
    });
    this.arrangeChildren();
  }

  /** Keeps what shows in its place when items before it turn out longer than guessed. */
  #followScroll(): void {
    if (!this.#virtual || this.#busy) return;
    const layout = this.#layout;
    const known = Math.min(...this.#inView.keys());
    const before = this.#inView.size ? layout.startOf(known) : 0;
    if (!this.#fill(this.#position)) return;
    if (this.#inView.has(known)) this.scrollPane!.shift(layout.startOf(known) - before);
    this.arrangeChildren();
  }

  /** Shows the items that are in view at a position. True when one of them was not as long as was thought. */
  #fill(position: number): boolean {
    const layout = this.#layout;
    if (!layout.count) return false;
    const end = position + (layout.vertical ? this.height : this.width);
    const first = layout.slotAt(position);
    const wanted = (slot: number) =>
      slot >= first && (layout.looping || slot < layout.count) && layout.startOf(slot) < end;
    const dropUnwanted = () => {
      for (const [slot, item] of this.#inView) {
        if (wanted(slot)) continue;
        this.#inView.delete(slot);
        this.#putAside(item);
      }
    };
    let moved = false;
    this.#quietly(() => {
      dropUnwanted();
      for (let slot = first; wanted(slot); slot++) {
        const item = this.#inView.get(slot) ?? this.#bringIn(slot, slot - first);
        moved = layout.measure(slot, item) || moved;
      }
      this.#place(this.#inView);
    });
    return moved;
  }

  #bringIn(slot: number, childIndex: number): Item {
    const item = this.addChildAt(this.#spare.pop() ?? this.#newItem(), childIndex);
    this.#inView.set(slot, item);
    this.#render(this.#layout.indexOf(slot), item);
    return item;
  }

  #place(items: Map<number, Item>): void {
    for (const [slot, item] of items) this.#layout.measure(slot, item);
    for (const [slot, item] of items) item.setCorner(...this.#layout.cornerOf(slot));
  }

  #render(index: number, item: Item): void {
    if (this.itemRenderer) callSafely(this.itemRenderer, undefined, [index, item]);
  }

  #newItem(look?: Look): Item {
    const item = this.#create(look) as Item;
    item.displayObject.blocking = true;
    return item;
  }

  #putAside(item: Item): void {
    this.removeChild(item);
    this.#spare.push(item);
  }

  /** Changes the items without arranging them after every step. */
  #quietly(change: () => void): void {
    const wasBusy = this.#busy;
    this.#busy = true;
    change();
    this.#busy = wasBusy;
  }

  #tapItem({ target }: StageEvent): void {
    const item = this.shownItems.find(({ displayObject }) => displayObject.contains(target));
    if (item) this.displayObject.emit('clickItem', item, this.indexOfItem(item));
  }
}
