import type { Component, List, UIObject } from '../../../../ui/index.ts';

/**
 * Fills the list in a panel made with `recordsPanel` in `resources/ui/components/payout/records.ts`. Without entries, shows a
 * text and a picture instead.
 */
export class RecordList<Item extends Component, Entry> {
  private _entries: readonly Entry[] = [];

  constructor(
    private readonly _pane: { list: List<Item>; txt_nodata: UIObject; empty: UIObject },
    render: (item: Item, entry: Entry) => void,
  ) {
    _pane.list.itemRenderer = (index, item) => render(item, this._entries[index]);
  }

  show(entries: readonly Entry[]): void {
    const { list, txt_nodata, empty } = this._pane;
    this._entries = entries;
    list.visible = entries.length > 0;
    txt_nodata.visible = empty.visible = !list.visible;
    list.numItems = entries.length;
    list.scrollToView(0);
  }
}
