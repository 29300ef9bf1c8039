import type { ListData, Sides } from '../package/format.ts';

interface Size {
  width: number;
  height: number;
}

const ALIGN = { left: 0, center: 0.5, right: 1 };

/**
 * Where the items of a list stand. It counts in slots: a slot is an index, but for a looping list,
 * whose slots go on in both directions for ever.
 */
export class ListLayout {
  readonly vertical: boolean;
  looping = false;
  readonly #data: ListData;
  readonly #box: Size;
  readonly #item: Size;
  readonly #padding: Sides;
  /** Of every item along the way of scrolling: the designed one until the item has been rendered. */
  #lengths: number[] = [];
  /** Of every line and of the one after the last. */
  #knownStarts: number[] | null = null;

  constructor(data: ListData, box: Size, item: Size) {
    this.#data = data;
    this.#box = box;
    this.#item = item;
    this.#padding = { left: 0, right: 0, top: 0, bottom: 0, ...data.padding };
    this.vertical = data.layout !== 'row';
  }

  get count(): number {
    return this.#lengths.length;
  }

  set count(count: number) {
    const designed = this.vertical ? this.#item.height : this.#item.width;
    this.#lengths = Array.from({ length: count }, (_, index) => this.#lengths[index] ?? designed);
    this.invalidate();
  }

  /** Room before the first item. */
  get lead(): number {
    return this.vertical ? this.#padding.top : this.#padding.left;
  }

  /** Room after the last item. */
  get trail(): number {
    return this.vertical ? this.#padding.bottom : this.#padding.right;
  }

  get contentLength(): number {
    return this.count ? this.lead + this.#period - this.#gap + this.trail : 0;
  }

  invalidate(): void {
    this.#knownStarts = null;
  }

  indexOf(slot: number): number {
    return ((slot % this.count) + this.count) % this.count;
  }

  lengthOf(slot: number): number {
    return this.#lengths[this.indexOf(slot)];
  }

  /** Takes note of a rendered item's size; true when that moves others. */
  measure(slot: number, item: Size): boolean {
    const length = this.vertical ? item.height : item.width;
    if (this.#data.layout === 'grid' || length === this.lengthOf(slot)) return false;
    this.#lengths[this.indexOf(slot)] = length;
    this.invalidate();
    return true;
  }

  startOf(slot: number): number {
    const line = Math.floor(this.indexOf(slot) / this.#lanes);
    return this.lead + Math.floor(slot / this.count) * this.#period + this.#starts[line];
  }

  cornerOf(slot: number): [x: number, y: number] {
    if (!this.vertical)
      return [this.startOf(slot) + this.#indent(this.#period - this.#gap), this.#padding.top];
    const step = this.#item.width + (this.#data.gapX ?? 0);
    const used = this.#lanes * step - (this.#data.gapX ?? 0);
    return [
      this.#padding.left + this.#indent(used) + (this.indexOf(slot) % this.#lanes) * step,
      this.startOf(slot),
    ];
  }

  /** The first slot that ends after this position. */
  slotAt(position: number): number {
    const along = position - this.lead + this.#gap;
    const turn = this.looping ? Math.floor(along / this.#period) : 0;
    const rest = along - turn * this.#period;
    const starts = this.#starts;
    let [low, high] = [0, starts.length - 2];
    while (low < high) {
      const middle = Math.ceil((low + high) / 2);
      if (starts[middle] <= rest) low = middle;
      else high = middle - 1;
    }
    return turn * this.count + low * this.#lanes;
  }

  /** The scroll position that shows an item first: the nearest one, or so many lines from it. */
  restNear(position: number, lines = 0): number {
    const first = this.slotAt(position + this.lead);
    const passed = position + this.lead - this.startOf(first) > this.lengthOf(first) / 2;
    const slot = first + (lines + Number(passed)) * this.#lanes;
    return this.startOf(this.looping ? slot : Math.max(0, Math.min(this.count - 1, slot))) - this.lead;
  }

  get #gap(): number {
    return (this.vertical ? this.#data.gapY : this.#data.gapX) ?? 0;
  }

  get #room(): number {
    return this.#box.width - this.#padding.left - this.#padding.right;
  }

  get #lanes(): number {
    const { layout, columns, gapX = 0 } = this.#data;
    if (layout !== 'grid') return 1;
    return columns ?? Math.max(1, Math.floor((this.#room + gapX) / (this.#item.width + gapX)));
  }

  get #period(): number {
    return this.#starts.at(-1)!;
  }

  get #starts(): number[] {
    if (this.#knownStarts) return this.#knownStarts;
    const starts = [0];
    for (let index = 0; index < this.count; index += this.#lanes) {
      starts.push(starts.at(-1)! + Math.max(1, this.#lengths[index] + this.#gap));
    }
    this.#knownStarts = starts;
    return starts;
  }

  #indent(used: number): number {
    return this.looping && !this.vertical
      ? 0
      : Math.max(0, this.#room - used) * ALIGN[this.#data.align ?? 'left'];
  }
}
