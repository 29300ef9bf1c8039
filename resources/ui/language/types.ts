import type {
  ChildData,
  ComponentData,
  EaseName,
  Pivot,
  TextStyleData,
} from '../../../src/ui/package/format.ts';
import type { Place } from '../../build/source.ts';

/** A page by its name or its index. */
export type Page = string | number;
export type Box = [left: number, top: number, width: number, height: number];

export interface Size {
  width: number;
  height: number;
}

/** All are px from the component's upper left corner. In a direction that is not named a child is centred. */
export interface Placing {
  left?: number;
  center?: number;
  right?: number;
  top?: number;
  /** The middle between top and bottom. */
  y?: number;
  bottom?: number;
  width?: number;
  height?: number;
  box?: Box;
}

/** A role of texts: how its letters look at a size. */
export interface Letters {
  name: string;
  size: number;
  style(size: number, edge?: string): TextStyleData;
}

/** What a child is designed with, and what a page, a press or a step of a transition can change. */
export interface Change extends Placing {
  scale?: number;
  scaleX?: number;
  scaleY?: number;
  rotation?: number;
  alpha?: number;
  visible?: boolean;
  touchable?: boolean;
  grayed?: boolean;
  /** Told to a component, it goes to its child `title`. */
  text?: string;
  /** Of letters; of a picture, its longer side. */
  size?: number;
  /** The fill of letters and shapes, the tint of a picture. */
  color?: string;
  /** The colour around letters. */
  edge?: string;
  letters?: Letters;
  picture?: string;
  /** Components: the page of each of their controllers. */
  page?: Record<string, Page>;
  /** Components: changes of their own children. */
  inner?: Record<string, Change>;
}

export interface Options extends Change {
  pivot?: Pivot | 'center';
  /** The game's x and y name the pivot instead of the corner. */
  anchored?: boolean;
  /** Shares of the height that the component gains, by which the child moves and grows. */
  move?: number;
  grow?: number;
  /** Shows on these pages only. */
  on?: Record<string, Page | Page[]>;
  /** Controller, page, and what differs there. */
  when?: Record<string, Record<Page, Change>>;
  /** While a finger is down on the component. */
  pressed?: Change;
}

export interface Child {
  kind: ChildData['kind'];
  /** What the language doesn't know of these goes into the package as it stands. */
  options: Options & { lines?: number; item?: string; items?: Change[]; hole?: string };
  /** The component that stands here: by its name, or a piece. */
  component?: string | Body;
  /** Of a group; empty for all that stands before it. */
  members?: string[];
  place: Place;
}

export type Key = [at: number, value: number, ease?: EaseName];
/** `dx` and `dy` count from the designed place. */
export type Moves = Partial<
  Record<'dx' | 'dy' | 'width' | 'height' | 'scale' | 'scaleX' | 'scaleY' | 'rotation' | 'alpha', Key[]>
>;

export interface Timing {
  labels?: Record<string, number>;
  steps?: [at: number, target: string, change: Change][];
  /** Of one pass, where it rests after its last key. */
  duration?: number;
  /** Plays for ever from creation. */
  endless?: boolean;
}

export interface Transition extends Timing {
  /** By the name of a child, or `self`. */
  moves: Record<string, Moves>;
  place: Place;
}

/** What a component or a piece holds. Without a size it is as large as the stage. */
export interface Body
  extends Partial<Size>,
    Pick<ComponentData, 'kind' | 'blocking' | 'pressScale' | 'clip' | 'scroll' | 'stack' | 'progress'> {
  pivot?: Pivot | 'center';
  /** The share of a taller stage by which children move that name none themselves. */
  move?: number;
  /** Is tapped although it is no button, so its touch area grows to a finger's size too. */
  tapped?: boolean;
  /** The names of the pages, by index. */
  controllers?: Record<string, string[]>;
  /** Pages at creation, where that is not the first. */
  page?: Record<string, Page>;
  /** From back to front. */
  children?: Record<string, Child>;
  transitions?: Record<string, Transition>;
}
