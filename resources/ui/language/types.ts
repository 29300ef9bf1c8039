import type {
  ChildData,
  ComponentData,
  EaseName,
  Pivot,
  TextStyleData,
} from '../../../src/ui/package/format.ts';
import type { Place } from '../../build/source.ts';

/** Name or index of a page. */
export type Page = string | number;
export type Box = [left: number, top: number, width: number, height: number];

export interface Size {
  width: number;
  height: number;
}

/**
 * The place of a child, in px from the upper left corner of its component. Without a position in a direction, the child is
 * centred.
 */
export interface Placing {
  left?: number;
  center?: number;
  right?: number;
  top?: number;
  /** The vertical middle of the child, not its upper edge. */
  y?: number;
  bottom?: number;
  width?: number;
  height?: number;
  box?: Box;
}

/** A text style for a certain purpose, in any size. */
export interface Letters {
  name: string;
  size: number;
  style(size: number, edge?: string): TextStyleData;
}

/** Properties of a child that its design sets, and that a page, a press or a step of a transition can change. */
export interface Change extends Placing {
  scale?: number;
  scaleX?: number;
  scaleY?: number;
  rotation?: number;
  alpha?: number;
  visible?: boolean;
  touchable?: boolean;
  grayed?: boolean;
  /** For a component, this is the text of its child `title`. */
  text?: string;
  /** For texts: the font size. For pictures: the length of the longer side. */
  size?: number;
  /** Colour of texts and shapes, tint of pictures. */
  color?: string;
  /** Colour of the outline around letters. */
  edge?: string;
  letters?: Letters;
  picture?: string;
  /** Only for components: the page of each of their controllers. */
  page?: Record<string, Page>;
  /** Only for components: changes of their own children. */
  inner?: Record<string, Change>;
}

export interface Options extends Change {
  pivot?: Pivot | 'center';
  /** If true, x and y are the position of the pivot in the game's code, instead of the upper left corner. */
  anchored?: boolean;
  /**
   * If the component is higher than designed, the child moves down by the share `move` of the extra height, and grows by the
   * share `grow`.
   */
  move?: number;
  grow?: number;
  /** Pages by controller. The child shows only on these pages. */
  on?: Record<string, Page | Page[]>;
  /** Changes by controller and page. */
  when?: Record<string, Record<Page, Change>>;
  /** Changes while a finger is down on the component. */
  pressed?: Change;
}

export interface Child {
  kind: ChildData['kind'];
  /** The compiler copies options that it doesn't know into the UI package. */
  options: Options & { lines?: number; item?: string; items?: Change[]; hole?: string };
  /** Only for components: the name of the component, or the content of a piece. */
  component?: string | Body;
  /** Only for groups: the names of the members. Empty: all children before the group that are in no other group. */
  members?: string[];
  place: Place;
}

export type Key = [at: number, value: number, ease?: EaseName];
/** Keys by property. `dx` and `dy` are relative to the designed position. */
export type Moves = Partial<
  Record<'dx' | 'dy' | 'width' | 'height' | 'scale' | 'scaleX' | 'scaleY' | 'rotation' | 'alpha', Key[]>
>;

export interface Timing {
  labels?: Record<string, number>;
  steps?: [at: number, target: string, change: Change][];
  /** Duration of one repetition, if it is longer than the last key. */
  duration?: number;
  /** Plays endlessly, as soon as the component is created. */
  endless?: boolean;
}

export interface Transition extends Timing {
  /** Animated properties, by the name of a child or `self`. */
  moves: Record<string, Moves>;
  place: Place;
}

/** The content of a component or piece. Without a size, it is as large as the stage. */
export interface Body
  extends Partial<Size>,
    Pick<ComponentData, 'kind' | 'blocking' | 'pressScale' | 'clip' | 'scroll' | 'stack' | 'progress'> {
  pivot?: Pivot | 'center';
  /** Default of `move` for all children: the share of a taller stage's extra height by which they move down. */
  move?: number;
  /**
   * Set this if the player can tap the component although it isn't a button. Then its touch area is large enough for a finger.
   */
  tapped?: boolean;
  /** The names of the pages, by controller. */
  controllers?: Record<string, string[]>;
  /** The first page that shows, if it isn't the first of the list. */
  page?: Record<string, Page>;
  /** From back to front. */
  children?: Record<string, Child>;
  transitions?: Record<string, Transition>;
}
