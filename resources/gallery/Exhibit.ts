import type { Node } from '../../src/engine/index.ts';
import type { Component } from '../../src/ui/index.ts';

/** One picture of an exhibit: for example, one page of a component or one animation of a skeleton. */
export interface View {
  caption: string;
  /** Its size is the space that it needs on a sheet. */
  node: Node;
  component?: Component;
}

/** A component, picture or skeleton that the gallery can show. `shelf` is the group that contains it in the gallery's list. */
export interface Exhibit {
  shelf: string;
  name: string;
  views(longTexts: boolean): View[] | Promise<View[]>;
}
