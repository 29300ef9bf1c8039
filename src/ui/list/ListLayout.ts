import type { ListData, Sides } from '../package/format.ts';

interface Size {
  width: number;
  height: number;
}

const ALIGN_SHARES = { left: 0, center: 0.5, right: 1 };

/**
 * Calculates the places of a list's items. Each place has a number, its slot. In most lists, the slot is the item's index. In a
 * looping list with 3 items, slots 0, 3 and -3 all show item 0.
 */
export class ListLayout {
  readonly vertical: boolean;
  isLooping = false;
  readonly #data: ListData;
  readonly #listSize: Size;
  readonly #itemSize: Size;
  readonly #padding: Sides;
  /** Length of each item in the scrolling direction. Until an item is rendered, this is its designed length. */
  #lengths: number[] = [];
  /**
   * Start of each line, and of the line that would follow the last. A line is a row of a grid, or a single item. Null if the
   * starts must be recalculated.
   */
  #cachedStarts: number[] | null = null;

  constructor(data: ListData, box: Size, item: Size) {
    this.#data = data;
    this.#listSize = box;
    this.#itemSize = item;
    this.#padding = { left: 0, right: 0, top: 0, bottom: 0, ...data.padding };
    this.vertical = data.layout !== 'row';
  }

  get count(): number {
    return this.#lengths.length;
  }

  set count(count: number) {
    const designed = this.vertical ? this.#itemSize.height : this.#itemSize.width;
    this.#lengths = Array.from({ length: count }, (_, index) => this.#lengths[index] ?? designed);
    this.invalidate();
  }

  get paddingBefore(): number {
    return this.vertical ? this.#padding.top : this.#padding.left;
  }

  get paddingAfter(): number {
    return this.vertical ? this.#padding.bottom : this.#padding.right;
  }

  get contentLength(): number {
    return this.count ? this.paddingBefore + this.#loopLength - this.#gap + this.paddingAfter : 0;
  }

  invalidate(): void {
    this.#cachedStarts = null;
  }

  indexOf(slot: number): number {
    return ((slot % this.count) + this.count) % this.count;
  }

  lengthOf(slot: number): number {
    return this.#lengths[this.indexOf(slot)];
  }

  /** Stores the length of a rendered item. Returns true if the length has changed, which moves other items. */
  updateLength(slot: number, item: Size): boolean {
    const length = this.vertical ? item.height : item.width;
    if (this.#data.layout === 'grid' || length === this.lengthOf(slot)) return false;
    this.#lengths[this.indexOf(slot)] = length;
    this.invalidate();
    return true;
  }

  startOf(slot: number): number {
    const line = Math.floor(this.indexOf(slot) / this.#columnCount);
    return this.paddingBefore + Math.floor(slot / this.count) * this.#loopLength + this.#lineStarts[line];
  }

  cornerOf(slot: number): [x: number, y: number] {
    if (!this.vertical)
      return [this.startOf(slot) + this.#alignOffset(this.#loopLength - this.#gap), this.#padding.top];
    const step = this.#itemSize.width + (this.#data.gapX ?? 0);
    const used = this.#columnCount * step - (this.#data.gapX ?? 0);
    return [
      this.#padding.left + this.#alignOffset(used) + (this.indexOf(slot) % this.#columnCount) * step,
      this.startOf(slot),
    ];
  }

  /** Returns the first slot that ends after this position. */
  slotAt(position: number): number {
    const along = position - this.paddingBefore + this.#gap;
    const turn = this.isLooping ? Math.floor(along / this.#loopLength) : 0;
    const rest = along - turn * this.#loopLength;
    const starts = this.#lineStarts;
    let [low, high] = [0, starts.length - 2];
    while (low < high) {
      const middle = Math.ceil((low + high) / 2);
      if (starts[middle] <= rest) low = middle;
      else high = middle - 1;
    }
    return turn * this.count + low * this.#columnCount;
  }

  /** Returns a scroll position where the view begins with a whole item: the nearest one to `position`, or `lines` further. */
  snapPositionNear(position: number, lines = 0): number {
    const first = this.slotAt(position + this.paddingBefore);
    const passed = position + this.paddingBefore - this.startOf(first) > this.lengthOf(first) / 2;
    const slot = first + (lines + Number(passed)) * this.#columnCount;
    return (
      this.startOf(this.isLooping ? slot : Math.max(0, Math.min(this.count - 1, slot))) - this.paddingBefore
    );
  }

  get #gap(): number {
    return (this.vertical ? this.#data.gapY : this.#data.gapX) ?? 0;
  }

  get #innerWidth(): number {
    return this.#listSize.width - this.#padding.left - this.#padding.right;
  }

  get #columnCount(): number {
    const { layout, columns, gapX = 0 } = this.#data;
    if (layout !== 'grid') return 1;
    return columns ?? Math.max(1, Math.floor((this.#innerWidth + gapX) / (this.#itemSize.width + gapX)));
  }

  /** Length of all lines with their gaps. In a looping list, the items repeat after this length. */
  get #loopLength(): number {
    return this.#lineStarts.at(-1)!;
  }

  get #lineStarts(): number[] {
    if (this.#cachedStarts) return this.#cachedStarts;
    const starts = [0];
    for (let index = 0; index < this.count; index += this.#columnCount) {
      starts.push(starts.at(-1)! + Math.max(1, this.#lengths[index] + this.#gap));
    }
    this.#cachedStarts = starts;
    return starts;
  }

  #alignOffset(used: number): number {
    return this.isLooping && !this.vertical
      ? 0
      : Math.max(0, this.#innerWidth - used) * ALIGN_SHARES[this.#data.align ?? 'left'];
  }
}
