import { Component } from '../object/Component.ts';
import type { Direction } from '../package/format.ts';

/** A scrolling component without a package, for screens that are built in code. */
export class ScrollView extends Component {
  constructor(direction: Direction) {
    super();
    this.clipChildren(direction);
  }

  protected override onResize(): void {
    super.onResize();
    this.arrangeChildren();
  }
}
