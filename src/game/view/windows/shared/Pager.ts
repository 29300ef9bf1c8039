import type { Component, List, TextField, UIObject } from '../../../../ui/index.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';

export interface PagerControls {
  btn_left: UIObject;
  btn_right: UIObject;
  txt_page: TextField;
  /** Shown in place of a list without entries. */
  empty: UIObject;
}

/** Entries that are shown `size` at a time, and the page that is open. A window with tabs has one for each. */
export class Pages<Entry> {
  index = 0;

  constructor(
    readonly size: number,
    public entries: readonly Entry[] = [],
  ) {}

  get count(): number {
    return Math.ceil(this.entries.length / this.size);
  }
}

/** The arrows and the label under a paged list. Greyed arrows still take taps. */
export class Pager<Entry, Row extends Component> {
  private _shown?: { pages: Pages<Entry>; list: List<Row> };

  /** `_fill` gets the entry's place among all, from 1. */
  constructor(
    private readonly _controls: PagerControls,
    private readonly _renderRow: (row: Row, entry: Entry, place: number) => void,
    private readonly _options = { isSilentAtEnds: false },
  ) {
    _controls.btn_left.onClick(() => this._turnPages(-1));
    _controls.btn_right.onClick(() => this._turnPages(1));
  }

  /** Also after the entries have changed: a page that is no longer there gives way to the last one. */
  show(pages: Pages<Entry>, list: List<Row>): void {
    this._shown = { pages, list };
    const { btn_left, btn_right, txt_page, empty } = this._controls;
    const { count, size, entries } = pages;
    pages.index = Math.max(0, Math.min(pages.index, count - 1));
    const first = pages.index * size;
    list.itemRenderer = (index, row) => this._renderRow(row, entries[first + index], first + index + 1);
    list.numItems = Math.min(size, entries.length - first);
    txt_page.text = count > 0 ? `${pages.index + 1}/${count}` : '0/0';
    btn_left.grayed = pages.index === 0;
    btn_right.grayed = pages.index >= count - 1;
    empty.visible = count === 0;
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
