import type {
  GraphData,
  GroupData,
  ImageData,
  InputData,
  ListData,
  LoaderData,
  TextData,
} from '../../../src/ui/package/format.ts';
import { declaredHere } from './declaredHere.ts';
import type { Change, Child, Letters, Options, Placing, Size } from './types.ts';

export type PictureOptions = Options & Pick<ImageData, 'blocking' | 'flipX' | 'flipY' | 'additive'>;
export type LoaderOptions = Options & Pick<LoaderData, 'fit' | 'radius'>;
export type ShapeOptions = Options &
  Pick<GraphData, 'shape' | 'radius' | 'fillAlpha' | 'line' | 'blocking' | 'hole'>;
export type InputOptions = Options &
  Pick<InputData, 'align' | 'valign' | 'prompt' | 'maxLength' | 'digitsOnly' | 'multiline'>;
export type GroupOptions = Pick<Options, 'on' | 'visible' | 'alpha' | 'box'> & Pick<GroupData, 'stack'>;

export interface TextOptions
  extends Options,
    Pick<TextData, 'align' | 'valign' | 'changing' | 'rich' | 'autoSize' | 'shrinkTo' | 'ellipsis'> {
  /** Breaks the text into lines, with space for this many. */
  lines?: number;
}

export interface ListOptions
  extends Options,
    Pick<
      ListData,
      'layout' | 'columns' | 'gapX' | 'gapY' | 'padding' | 'align' | 'fixed' | 'snap' | 'virtual' | 'loop'
    > {
  /** Items that exist from the start. */
  items?: Change[];
}

const child = (kind: Child['kind'], options: Child['options'], more?: Partial<Child>): Child => ({
  kind,
  options,
  ...more,
  place: declaredHere(),
});

/** Joins the arguments of a function that takes a text and options, where the text can be left out. */
export function withWords<Given extends Options>(words?: string | Given, options?: Given): Given {
  return (typeof words === 'string' ? { ...options, text: words } : { ...words, ...options }) as Given;
}

/** Returns the size that results from `placing`, or the usual size. For pieces whose parts depend on their size. */
export function sizeIn(placing: Placing, usual: Size): Size {
  const { box, left, right, top, bottom } = placing;
  const between = (from?: number, to?: number) =>
    from === undefined || to === undefined ? undefined : to - from;
  return {
    width: placing.width ?? box?.[2] ?? between(left, right) ?? usual.width,
    height: placing.height ?? box?.[3] ?? between(top, bottom) ?? usual.height,
  };
}

/** Places a component that has a description of its own. `words` become the text of its child `title`. */
export function put(name: string, words?: string | Options, options?: Options): Child {
  return child('component', withWords(words, options), { component: name });
}

/**
 * Shows a picture from `resources/pictures`. A stretchable picture without a width or height becomes as large as its component
 * in that direction.
 */
export const picture = (name: string, options: PictureOptions = {}): Child =>
  child('image', { ...options, picture: name });

/** A box in which the game shows a picture of its choice. */
export const loader = (options: LoaderOptions = {}): Child => child('loader', options);

export const text = (letters: Letters, options: TextOptions): Child => child('text', { letters, ...options });

export const input = (letters: Letters, options: InputOptions): Child =>
  child('input', { letters, ...options });

/** A rectangle or an ellipse. Without a colour, it is an invisible area. */
export const shape = (options: ShapeOptions = {}): Child => child('graph', options);

/**
 * An empty place to which the game adds skeletons or other objects. Without a position, it is as large as its component. With a
 * position but no size, it is a point.
 */
export const anchor = (options: Options = {}): Child => child('anchor', options);

export const list = (item: string, options: ListOptions = {}): Child => child('list', { ...options, item });

/** An invisible child. Use it if the game's code uses a child that the design doesn't need. */
export const nothing = (): Child => child('graph', { box: [0, 0, 0, 0], visible: false, move: 0 });

/** Groups the named children. Without names, groups all children before it that are in no other group. */
export function group(...args: (string | GroupOptions)[]): Child {
  const members = args.filter(arg => typeof arg === 'string');
  return child('group', args.find(arg => typeof arg !== 'string') ?? {}, { members });
}

/** Makes several children whose names are numbered from 0: `numbered('item', 8, index => ...)`. */
export function numbered(
  prefix: string,
  count: number,
  make: (index: number) => Child,
): Record<string, Child> {
  return Object.fromEntries(Array.from({ length: count }, (_, index) => [prefix + index, make(index)]));
}
