import type { Node } from '../../src/engine/index.ts';
import type { Component } from '../../src/ui/index.ts';

/** One way an exhibit can look: a page of a component, an animation of a skeleton. */
export interface View {
  caption: string;
  /** Has the size that it takes on a sheet. */
  node: Node;
  component?: Component;
}

export interface Exhibit {
  shelf: string;
  name: string;
  views(longTexts: boolean): View[] | Promise<View[]>;
}
