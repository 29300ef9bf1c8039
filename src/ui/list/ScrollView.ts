import { Component } from '../object/Component.ts';
import type { Direction } from '../package/format.ts';

/** A scrolling component for screens that are built in code, not from a UI package. */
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
