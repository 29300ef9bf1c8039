import type { Component, List, TextField, Transition, UIObject } from '../../../../ui/index.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';

export interface PagerControls {
  btn_left: UIObject;
  btn_right: UIObject;
  txt_page: TextField;
  /** Fills the place of the list while it has no entries. */
  well: UIObject;
  /** Shows that the game waits for the entries. */
  waiting: UIObject & { t0: Transition; appearing: Transition };
  /** Says that the list has no entries. Hidden until this is known. */
  empty: UIObject;
}

/** Splits entries into pages of `size`, and remembers the open page. `entries` is undefined until they have arrived. */
export class Pages<Entry> {
  index = 0;

  constructor(
    readonly size: number,
    public entries?: readonly Entry[],
  ) {}

  get count(): number {
    return Math.ceil((this.entries?.length ?? 0) / this.size);
  }
}

/** The arrows and the page number below a list. */
export class Pager<Entry, Row extends Component> {
  private _shown?: { pages: Pages<Entry>; list: List<Row> };

  /** `_renderRow` also gets the entry's place in the whole list, from 1. */
  constructor(
    private readonly _controls: PagerControls,
    private readonly _renderRow: (row: Row, entry: Entry, place: number) => void,
    private readonly _options = { isSilentAtEnds: false },
  ) {
    _controls.btn_left.onClick(() => this._turnPages(-1));
    _controls.btn_right.onClick(() => this._turnPages(1));
  }

  /** Call this again when the entries have changed. If the open page is gone, the last page opens. */
  show(pages: Pages<Entry>, list: List<Row>): void {
    this._shown = { pages, list };
    const { btn_left, btn_right, txt_page, well, waiting, empty } = this._controls;
    const { count, size, entries = [] } = pages;
    const isWaiting = !pages.entries;
    pages.index = Math.max(0, Math.min(pages.index, count - 1));
    const first = pages.index * size;
    list.itemRenderer = (index, row) => this._renderRow(row, entries[first + index], first + index + 1);
    list.numItems = Math.min(size, entries.length - first);
    txt_page.text = isWaiting ? '…' : `${Math.min(pages.index + 1, count)}/${count}`;
    btn_left.grayed = pages.index === 0;
    btn_right.grayed = pages.index >= count - 1;
    well.visible = count === 0;
    empty.visible = !isWaiting && count === 0;
    if (isWaiting && !waiting.visible) waiting.appearing.play();
    waiting.visible = isWaiting;
    waiting.t0.setLooping(isWaiting);
  }

  private _turnPages(by: number): void {
    if (!this._shown) return;
    const { pages, list } = this._shown;
    const before = pages.index;
    pages.index += by;
    this.show(pages, list);
    if (pages.index !== before || !this._options.isSilentAtEnds) QJCommonMgr.Inst.playButton();
  }
}
