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
  /** Wraps, and has room for so many. */
  lines?: number;
}

export interface ListOptions
  extends Options,
    Pick<
      ListData,
      'layout' | 'columns' | 'gapX' | 'gapY' | 'padding' | 'align' | 'fixed' | 'snap' | 'virtual' | 'loop'
    > {
  /** Items that are there from the start. */
  items?: Change[];
}

const child = (kind: Child['kind'], options: Child['options'], more?: Partial<Child>): Child => ({
  kind,
  options,
  ...more,
  place: declaredHere(),
});

/** Words are optional wherever they come before the options. */
export function withWords<Given extends Options>(words?: string | Given, options?: Given): Given {
  return (typeof words === 'string' ? { ...options, text: words } : { ...words, ...options }) as Given;
}

/** The size that a placing asks for, for pieces that are built to measure. */
export function sizeIn(placing: Placing, usual: Size): Size {
  const { box, left, right, top, bottom } = placing;
  const between = (from?: number, to?: number) =>
    from === undefined || to === undefined ? undefined : to - from;
  return {
    width: placing.width ?? box?.[2] ?? between(left, right) ?? usual.width,
    height: placing.height ?? box?.[3] ?? between(top, bottom) ?? usual.height,
  };
}

/** Places a component that has a name and a class of its own. Words go to its child `title`. */
export function put(name: string, words?: string | Options, options?: Options): Child {
  return child('component', withWords(words, options), { component: name });
}

/** A picture of the catalog. One that stretches covers its component in a direction that is not named. */
export const picture = (name: string, options: PictureOptions = {}): Child =>
  child('image', { ...options, picture: name });

/** A box whose picture the game sets. */
export const loader = (options: LoaderOptions = {}): Child => child('loader', options);

export const text = (letters: Letters, options: TextOptions): Child => child('text', { letters, ...options });

export const input = (letters: Letters, options: InputOptions): Child =>
  child('input', { letters, ...options });

/** A rectangle or an ellipse; without a colour an unseen area. */
export const shape = (options: ShapeOptions = {}): Child => child('graph', options);

/** An empty place for skeletons and for what the game adds: as large as its component, or a point where placed. */
export const anchor = (options: Options = {}): Child => child('anchor', options);

export const list = (item: string, options: ListOptions = {}): Child => child('list', { ...options, item });

/** For a listed name that this design has no use for. */
export const nothing = (): Child => child('graph', { box: [0, 0, 0, 0], visible: false, move: 0 });

/** Groups the named children; without names, all before it that are in no other group. */
export function group(...args: (string | GroupOptions)[]): Child {
  const members = args.filter(arg => typeof arg === 'string');
  return child('group', args.find(arg => typeof arg !== 'string') ?? {}, { members });
}

/** Children whose names count up from 0: `numbered('item', 8, index => ...)`. */
export function numbered(
  prefix: string,
  count: number,
  make: (index: number) => Child,
): Record<string, Child> {
  return Object.fromEntries(Array.from({ length: count }, (_, index) => [prefix + index, make(index)]));
}
