// The format of UI packages. A package file (.obj) contains a `PackageData`, packed by `packJson`. Lengths are in px of the
// stage, times in ms, angles in degrees clockwise, colours are "#rrggbb".

export interface PackageData {
  /** 8 characters. "ui://", this id and a component's id together form the address for `registerClass`. */
  id: string;
  /** In the package "game", the picture "coin" has the address "ui://game/coin". */
  name: string;
  pictures: Record<string, PictureData>;
  styles: Record<string, TextStyleData>;
  components: Record<string, ComponentData>;
}

export interface PictureData {
  /** Path of the file that contains the picture. */
  atlas: string;
  /** The picture's box in the atlas with its margin, in px of the atlas. Pictures are never rotated or trimmed there. */
  frame: [x: number, y: number, width: number, height: number];
  /** How many px of the atlas make one px of the stage. */
  scale: number;
  /** Size of the picture without its margin. An object's box has this size, and the margin lies outside. */
  width: number;
  height: number;
  /** Space on every side of the picture, for its shadow. */
  margin: number;
  /**
   * Widths of the borders that aren't stretched. If top and bottom are 0, the whole picture is first scaled to the wanted
   * height.
   */
  slice?: Sides;
  /**
   * The picture is opaque, except for a strip of this width along its edges. The renderer skips everything that the opaque part
   * hides.
   */
  solid?: number;
}

export interface Sides {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

export interface TextStyleData {
  /** Family of a loaded font. Characters that it lacks appear in the default font or a font of the phone. */
  font?: string;
  size: number;
  bold?: boolean;
  /** One colour, or the colours of a gradient from the top to the bottom of each line. */
  fill: string | string[];
  /** Outline of the letters. Only half of its `width` is visible, because the other half lies under the letters. */
  edge?: { color: string; width: number };
  /** Makes the letters bolder, with a stroke of this width in their own colour. */
  thicken?: number;
  /** Draws the outline a second time, this much lower, which looks like a shadow. */
  drop?: number;
  /** Extra space between letters. */
  spacing?: number;
  /** Distance from line to line, as a multiple of the font size. Default: 1.3. */
  lineHeight?: number;
}

export interface ComponentData {
  /** 5 to 9 characters. Missing if the component is written inside another one. */
  id?: string;
  /** Default: "component". A progress bar fills its child `bar`, and writes into its child `title` if there is one. */
  kind?: ComponentKind;
  width: number;
  height: number;
  /** Default pivot of all instances of this component. */
  pivot?: Pivot;
  /** In a button, the controller `button` selects page 1 while the button is pressed, and otherwise page 0. */
  controllers?: ControllerData[];
  /** From back to front. */
  children: ChildData[];
  transitions?: TransitionData[];
  /** Catches taps in its whole box, even without a listener. Buttons always do. */
  blocking?: boolean;
  /** Smallest width and height of the touch area, even if the component itself is smaller. */
  touchSize?: number;
  /** Scale of the content while a finger is down. Default: 0.95 for buttons, otherwise 1. */
  pressScale?: number;
  clip?: boolean;
  /** Clips the children, and lets the player scroll in this direction to see all of them. */
  scroll?: Direction;
  /**
   * Places the visible children one after another, so that hidden ones leave no gap. Starts at the designed position of the
   * first child.
   */
  stack?: Stack;
  progress?: ProgressData;
}

export type ComponentKind = 'component' | 'button' | 'progress';
export type Direction = 'vertical' | 'horizontal';
/** The point around which an object scales and rotates, in shares of its width and height. */
export type Pivot = [x: number, y: number];

export interface Stack {
  direction: Direction;
  gap: number;
  /** If some objects are hidden, places the visible ones within the space that was designed for all. Default: "start". */
  align?: 'start' | 'center' | 'end';
}

/** Switches a component between several states, which are called pages. */
export interface ControllerData {
  name: string;
  pages: string[];
  /** Index of the page that is selected at first. Default: 0. */
  selected?: number;
}

export interface ProgressData {
  /**
   * The designed size of `bar` shows 100 %. "right" (the default) changes its width, "up" its height from the lower edge, and
   * "ring" uncovers it clockwise from the top.
   */
  fill?: 'right' | 'up' | 'ring';
  /**
   * What `title` shows. 0 (the default): whole percent, 1: "value/max", 2: value, 3: max, 4: percent with at most two decimals.
   */
  titleType?: 0 | 1 | 2 | 3 | 4;
  /** Defaults: `value` 0, `max` 100. */
  value?: number;
  max?: number;
}

/** The properties of an object that a controller's page, a press or a transition can change. */
export interface Look {
  /** Position of the upper left corner. If the child is `anchored`, position of its pivot. */
  x?: number;
  y?: number;
  width?: number;
  height?: number;
  scaleX?: number;
  scaleY?: number;
  rotation?: number;
  alpha?: number;
  visible?: boolean;
  touchable?: boolean;
  grayed?: boolean;
  /** Only for texts and input fields. */
  text?: string;
  /** Only for texts: the name of a text style. */
  style?: string;
  /** Colour of a text or graph, tint of an image or loader. */
  color?: string;
  /**
   * Only for images and loaders: the name of a picture in this package, or "" for none. Loaders also take any address that
   * contains a "/".
   */
  picture?: string;
  /** Only for components: the page (state) that each of their controllers selects. The keys are the controllers' names. */
  pages?: Record<string, number>;
  /** Only for components: changed properties of their own children, by name. Example: `{ title: { text: 'OK' } }`. */
  inner?: Record<string, Look>;
}

interface ChildBase extends Look {
  name: string;
  pivot?: Pivot;
  /** If true, x and y are the position of the pivot instead of the upper left corner. */
  anchored?: boolean;
  /**
   * How the child follows a parent that is higher than designed. `move: 0.5` moves the child down by half of the extra height.
   * `grow: 0.5` makes the child higher by half of the extra height. Default: 0.
   */
  move?: number;
  grow?: number;
  /**
   * How the child follows a parent that is wider than designed. `moveX` is the share of the extra width by which the child
   * moves to the right, and `growX` the share by which it gets wider. Default: 0.
   */
  moveX?: number;
  growX?: number;
  /**
   * For each controller of the parent, the indexes of the pages (states) in which the child is visible. If several controllers
   * are listed, the child is visible only if all of them are on such a page.
   */
  on?: Record<string, number[]>;
  /**
   * The properties that each page changes, by controller and page index. The controller's other pages reset these properties to
   * the values that the child has without `byPage`.
   */
  byPage?: Record<string, Record<number, Look>>;
  /** How the child looks while a finger is down on the parent. Missing properties stay as they are. */
  pressed?: Look;
  /** Name of the group that contains this child. The group is one of its siblings. Groups can contain groups. */
  group?: string;
}

/** Without a size, the image is as large as its picture. It catches taps only if it has a listener or is `blocking`. */
export interface ImageData extends ChildBase {
  kind: 'image';
  blocking?: boolean;
  flipX?: boolean;
  flipY?: boolean;
  additive?: boolean;
}

export interface LoaderData extends ChildBase {
  kind: 'loader';
  /**
   * "contain" (the default) shows the whole picture, "cover" fills the box and cuts off the rest, "none" keeps the picture's
   * own size, "fill" stretches the picture.
   */
  fit?: 'contain' | 'cover' | 'fill' | 'none';
  /** Radius of the rounded corners. Half of the size makes a circle. */
  radius?: number;
}

interface TextBase extends ChildBase {
  style: string;
  /** Properties that differ from the style. */
  override?: Partial<TextStyleData>;
  /** Default: "left". */
  align?: 'left' | 'center' | 'right';
  /** Default: "middle". For input fields with several lines: "top". */
  valign?: 'top' | 'middle' | 'bottom';
}

export interface TextData extends TextBase {
  kind: 'text';
  /**
   * Set this for texts that change while they are visible, such as counters. Each letter is then painted only once for each
   * combination of font, size and colours.
   */
  changing?: boolean;
  /** Understands markup, such as `[color=#ff0000]` and `<b>`. */
  rich?: boolean;
  wrap?: boolean;
  /** Fits the box to the text: only its height, or both its height and width. The aligned edge of the text stays in place. */
  autoSize?: 'both' | 'height';
  /** If the text doesn't fit its box, its letters shrink, but not below this size. */
  shrinkTo?: number;
  /** If the text still doesn't fit, cuts it off and ends it with "…". */
  ellipsis?: boolean;
}

export interface InputData extends TextBase {
  kind: 'input';
  /** Placeholder that shows in a paler colour while the field is empty. */
  prompt?: string;
  maxLength?: number;
  digitsOnly?: boolean;
  multiline?: boolean;
}

/**
 * A shape filled with `color`. Without a colour, only its `line` shows. It catches taps only if it has a listener or is
 * `blocking`.
 */
export interface GraphData extends ChildBase {
  kind: 'graph';
  /** Default: "rect". */
  shape?: 'rect' | 'ellipse';
  radius?: number;
  fillAlpha?: number;
  line?: { color: string; width: number };
  blocking?: boolean;
  /** Name of a sibling graph, whose shape is cut out of this graph. The hole follows that sibling, and taps pass through it. */
  hole?: string;
}

/** `visible`, `alpha`, x and y affect all members. Without a size, the group's box is the box around its members. */
export interface GroupData extends ChildBase {
  kind: 'group';
  stack?: Stack;
}

/** An empty component that marks a place. The game adds skeletons or other objects to it. */
export interface AnchorData extends ChildBase {
  kind: 'anchor';
}

/** Places a component. Without a size, the component has its designed size. */
export interface InstanceData extends ChildBase {
  kind: 'component';
  /** Name of a component in this package, or the data of a component that is written only here. */
  component: string | ComponentData;
}

export interface ListData extends ChildBase {
  kind: 'list';
  /**
   * Name of the component that shows each item. Items have its size, but `itemRenderer` can change an item's height in a
   * column, or its width in a row.
   */
  item: string;
  /** Default: "column". A grid fills its rows from the left and scrolls vertically. A row scrolls horizontally. */
  layout?: 'column' | 'row' | 'grid';
  /** Number of columns of a grid. Default: as many as fit. */
  columns?: number;
  gapX?: number;
  gapY?: number;
  /**
   * Space between the list's edges and its items. Items with shadows need it, because the list cuts off everything outside its
   * edges.
   */
  padding?: Partial<Sides>;
  /** Horizontal position of the items if they are narrower than the list. Default: "left". */
  align?: 'left' | 'center' | 'right';
  /** The list neither clips nor scrolls. */
  fixed?: boolean;
  /** Scrolling stops only at the start of an item. */
  snap?: boolean;
  /** Creates only the items in view and reuses them. Code can turn this on later, with `setVirtual`. */
  virtual?: boolean;
  /** Shows the first item again after the last. Such a list is always virtual, and can't be a grid. */
  loop?: boolean;
  /** Items that exist from the start. Each entry lists what differs from the component named by `item`. */
  items?: Look[];
}

export type ChildData =
  | ImageData
  | LoaderData
  | TextData
  | InputData
  | GraphData
  | GroupData
  | AnchorData
  | InstanceData
  | ListData;

export interface TransitionData {
  name: string;
  tracks: TrackData[];
  /** Properties that change suddenly at a certain time, unlike the gradual changes of `tracks`. */
  steps?: StepData[];
  /** Named times. `Transition.setHook` adds a callback for one of them. */
  labels?: Record<string, number>;
  /** Duration of one repetition. Default: the time of the last key, step or label. */
  duration?: number;
  /** Plays the transition when the component is created, this many times. -1: endlessly. */
  autoPlay?: number;
}

export interface TrackData {
  /** Name of a child. Without a name, the component itself moves, and x and y count from its current position. */
  target?: string;
  /**
   * For a child, x, y, width and height are given for a parent of the designed size. If the parent is larger, the child also
   * moves and grows with it, as its `move` and `grow` define.
   */
  field: 'x' | 'y' | 'width' | 'height' | 'scaleX' | 'scaleY' | 'scale' | 'rotation' | 'alpha';
  /**
   * Sorted by time. The first value also applies before its time. The ease of a key describes the way from the previous key to
   * this one.
   */
  keys: [at: number, value: number, ease?: EaseName][];
}

export interface StepData {
  at: number;
  target?: string;
  look: Look;
}

export type EaseName =
  | 'linear'
  | 'quadIn'
  | 'quadOut'
  | 'quadInOut'
  | 'cubicIn'
  | 'cubicOut'
  | 'circOut'
  | 'sineIn'
  | 'sineOut'
  | 'sineInOut'
  | 'backIn'
  | 'backOut'
  | 'bounceIn'
  | 'bounceOut'
  | 'elasticOut';
