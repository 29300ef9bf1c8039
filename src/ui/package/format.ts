// A package file (.obj) is a `PackageData` as `packJson` writes it.
// Lengths are px of the stage, times ms, angles degrees clockwise, colours "#rrggbb". What is absent has its stated default.

export interface PackageData {
  /** 8 characters; "ui://" + this + a component's id is the address that its class is registered for. */
  id: string;
  /** "ui://" + this + "/" + a picture's name is the address of that picture. */
  name: string;
  pictures: Record<string, PictureData>;
  styles: Record<string, TextStyleData>;
  components: Record<string, ComponentData>;
}

export interface PictureData {
  /** Address of the file as the loader knows it. One that is not loaded yet is fetched when first shown. */
  atlas: string;
  /** x, y, width and height in px of the atlas, with the margin; neither turned nor trimmed. */
  frame: [x: number, y: number, width: number, height: number];
  /** px of the atlas for one px of the stage. */
  scale: number;
  /** Of the body. An object's box is the body; the margin hangs over it. */
  width: number;
  height: number;
  /** Room on every side of the body for its shadow. */
  margin: number;
  /** px of the body that are not pulled. With top and bottom 0 the picture is first scaled to the wanted height. */
  slice?: Sides;
  /** From so many px inside the body's edge on it is opaque, and what lies beneath need not be drawn. */
  solid?: number;
}

export interface Sides {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

export interface TextStyleData {
  /** A loaded font's family; the default font and the phone's own stand behind it. */
  font?: string;
  size: number;
  bold?: boolean;
  /** One colour, or a gradient from the top of each line to its bottom. */
  fill: string | string[];
  /** `width` is that of the whole stroke, half of which lies under the letter. */
  edge?: { color: string; width: number };
  /** Thickens the letters by a stroke of this width in their own colour. */
  thicken?: number;
  /** How far the edge reaches down a second time. */
  drop?: number;
  /** Between letters. */
  spacing?: number;
  /** From line to line, as a multiple of the size; 1.3. */
  lineHeight?: number;
}

export interface ComponentData {
  /** 5 to 9 characters. A piece has none, and so no address and no class. */
  id?: string;
  /** "component". A progress bar fills its child `bar` and writes into its child `title`, if there is one. */
  kind?: ComponentKind;
  width: number;
  height: number;
  /** The pivot of every instance that names none itself. */
  pivot?: Pivot;
  /** In binding order. A button's controller `button` has the pages up (0) and down (1). */
  controllers?: ControllerData[];
  /** In binding order, which is also from back to front. */
  children: ChildData[];
  transitions?: TransitionData[];
  /** Takes taps over its whole size even without a listener. Buttons always do. */
  blocking?: boolean;
  /** The least width and height of the touch area, however small the component is placed. */
  touchSize?: number;
  /** Scale of the content about its centre while a finger is down; 0.95 for buttons, else 1. */
  pressScale?: number;
  clip?: boolean;
  /** Scrolls (and clips) as far as its children reach. */
  scroll?: Direction;
  /** Children that show follow each other from the first one's designed place, and close up when one goes. */
  stack?: Stack;
  progress?: ProgressData;
}

export type ComponentKind = 'component' | 'button' | 'progress';
export type Direction = 'vertical' | 'horizontal';
/** Shares of width and height; scale and rotation happen about this point. */
export type Pivot = [x: number, y: number];

export interface Stack {
  direction: Direction;
  gap: number;
  /** Where the rest stands in the room that all had when designed; "start". */
  align?: 'start' | 'center' | 'end';
}

export interface ControllerData {
  name: string;
  /** Their names, by index. */
  pages: string[];
  /** The page at creation; 0. */
  selected?: number;
}

export interface ProgressData {
  /**
   * The designed size of `bar` is the full one. "right" (the default) changes its width, "up" its height from
   * the lower edge, "ring" uncovers it clockwise from the top.
   */
  fill?: 'right' | 'up' | 'ring';
  /** 0 whole percent (the default), 1 "value/max", 2 value, 3 max, 4 percent with at most two decimals. */
  titleType?: 0 | 1 | 2 | 3 | 4;
  /** 0 and 100. */
  value?: number;
  max?: number;
}

/** What a page, a pressed button or a step of a transition can change of an object, and what it is designed with. */
export interface Look {
  /** Of the box's upper left corner, or of the pivot where the child is `anchored`. */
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
  /** Texts and input fields. */
  text?: string;
  /** Texts: the name of a style. */
  style?: string;
  /** The fill of a text or graph, the tint of an image or loader. */
  color?: string;
  /** Images and loaders: a picture's name in this package, "" for none; loaders also take any address with a "/". */
  picture?: string;
  /** Components: the page of each of its controllers. */
  pages?: Record<string, number>;
  /** Components: looks of its own children by their names, e.g. `{ title: { text: 'OK' } }`. */
  inner?: Record<string, Look>;
}

interface ChildBase extends Look {
  name: string;
  pivot?: Pivot;
  /** x and y name the pivot instead of the corner. */
  anchored?: boolean;
  /** Shares of the height that the parent has gained over its designed one, by which y and height change; 0. */
  move?: number;
  grow?: number;
  /** The same for the parent's gained width, x and width. */
  moveX?: number;
  growX?: number;
  /** Shows only while each of these controllers of the parent is on one of the pages, whatever `visible` says. */
  on?: Record<string, number[]>;
  /**
   * Controller, then page index. When the page changes, every property that any page of that controller names
   * takes the new page's value, or the designed one where that page is silent. Where the pages of two controllers
   * name the same property, the later controller's holds.
   */
  byPage?: Record<string, Record<number, Look>>;
  /** While a finger is down on the parent, with or without a controller `button`. */
  pressed?: Look;
  /** Name of the group among its siblings that it belongs to; groups may belong to groups. */
  group?: string;
}

/** Without a size it has its picture's. Takes taps only when it has a listener or is `blocking`. */
export interface ImageData extends ChildBase {
  kind: 'image';
  blocking?: boolean;
  /** Mirrors the picture inside its box. */
  flipX?: boolean;
  flipY?: boolean;
  additive?: boolean;
}

export interface LoaderData extends ChildBase {
  kind: 'loader';
  /** "contain" (the default), "cover" and "none" (own size) keep the picture's shape and centre it. */
  fit?: 'contain' | 'cover' | 'fill' | 'none';
  /** Rounds the corners of what is shown; half the size makes a disc. */
  radius?: number;
}

interface TextBase extends ChildBase {
  style: string;
  /** What differs from the style. A changing text should differ in `size` or `color` only: else it costs a font. */
  override?: Partial<TextStyleData>;
  /** "left". */
  align?: 'left' | 'center' | 'right';
  /** "middle". */
  valign?: 'top' | 'middle' | 'bottom';
}

export interface TextData extends TextBase {
  kind: 'text';
  /** Changes while it is shown, so it is drawn from a bitmap font (as long as it holds no markup). */
  changing?: boolean;
  /** Reads markup. */
  rich?: boolean;
  /** Breaks lines at its width. */
  wrap?: boolean;
  /**
   * The box follows the words. With "both" the designed box's aligned side or middle stays where it is,
   * so x changes unless it is aligned left; the upper edge always stays.
   */
  autoSize?: 'both' | 'height';
  /** The least size to which the letters shrink in order to fit the box. */
  shrinkTo?: number;
  /** What still does not fit is cut and ends in "…". */
  ellipsis?: boolean;
}

export interface InputData extends TextBase {
  kind: 'input';
  /** Shown, paler, while the field is empty. */
  prompt?: string;
  maxLength?: number;
  digitsOnly?: boolean;
  multiline?: boolean;
}

/** Filled with `color`; without one it draws only its line, or nothing. Takes taps like an image. */
export interface GraphData extends ChildBase {
  kind: 'graph';
  /** "rect". */
  shape?: 'rect' | 'ellipse';
  radius?: number;
  fillAlpha?: number;
  line?: { color: string; width: number };
  blocking?: boolean;
  /** Name of a sibling graph whose shape is cut out of this one, wherever it goes. Taps pass through the hole. */
  hole?: string;
}

/**
 * `visible`, `alpha`, x and y act on all members. Its box is that around them, unless it is given one; either goes
 * with the members, which follow the parent's size by their own shares.
 */
export interface GroupData extends ChildBase {
  kind: 'group';
  stack?: Stack;
}

/** An empty component with a size, for skeletons and for what code adds. */
export interface AnchorData extends ChildBase {
  kind: 'anchor';
}

/** Without a size it has the component's own; at another one its children follow by their shares. */
export interface InstanceData extends ChildBase {
  kind: 'component';
  /** The name of a component of this package, or a piece written in place. */
  component: string | ComponentData;
}

export interface ListData extends ChildBase {
  kind: 'list';
  /** Name of the items' component. Items keep their own size, which a renderer may change in a column or row. */
  item: string;
  /** "column". A grid fills rows from the left and scrolls down; a row scrolls across. */
  layout?: 'column' | 'row' | 'grid';
  /** Of a grid; as many as fit. */
  columns?: number;
  gapX?: number;
  gapY?: number;
  /** Room inside the clipped box, e.g. for the items' shadows. */
  padding?: Partial<Sides>;
  /** Where the items stand across, as long as they need less than the width; "left". */
  align?: 'left' | 'center' | 'right';
  /** Neither clips nor scrolls. */
  fixed?: boolean;
  /** Comes to rest on whole items. */
  snap?: boolean;
  /** Code may also ask for these two. A looping list is virtual, and a column or a row. */
  virtual?: boolean;
  loop?: boolean;
  /** Items that are there from the start, each with its own look. */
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
  /** Changes that happen at once. */
  steps?: StepData[];
  /** Times at which hooks can run, by label. */
  labels?: Record<string, number>;
  /** Of one pass; the time of the last key, step or label. */
  duration?: number;
  /** Plays from creation, so many times; -1 is for ever. */
  autoPlay?: number;
}

export interface TrackData {
  /** A child's name; without one the component itself, whose x and y count from where it stands. */
  target?: string;
  /** x, y, width and height of a child are designed values: its shares of the gained size are added. */
  field: 'x' | 'y' | 'width' | 'height' | 'scaleX' | 'scaleY' | 'scale' | 'rotation' | 'alpha';
  /** In order of time. The first value holds from the start; a key's ease leads to it from the key before. */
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
