import type { Body, Change, Child, Options, Size } from '../language/types.ts';
import type { Scope } from './Scope.ts';

const STAGE: Size = { width: 720, height: 1280 };
const LINE_HEIGHT = 1.3;
/** Distance between a text without a width and the sides of its component. */
const TEXT_MARGIN = 8;
const MAX_TEXT_WIDTH = 580;

/** The place of a child in one direction, and the shares by which it moves and grows with its component. */
interface Span {
  from: number;
  length: number;
  move: number;
  grow: number;
}

export const sizeOfBody = (body: Body): Size => ({
  width: body.width ?? STAGE.width,
  height: body.height ?? STAGE.height,
});

export const bodyAt = ({ component }: Child, scope: Scope): Body | undefined =>
  typeof component === 'string' ? scope.bodyNamed(component) : component;

export function spansOf(child: Child, parent: Body, scope: Scope): { across: Span; down: Span } {
  const options = withoutBox(child.options);
  const room = sizeOfBody(parent);
  const usual = defaultSize(child, options, room, scope);
  const across = span([options.left, options.center, options.right], options.width, usual.width, room.width);
  const down = span([options.top, options.y, options.bottom], options.height, usual.height, room.height);
  // In a component as large as the stage, a child moves on a taller stage only if the component has `move`. A child that covers
  // the whole stage grows instead.
  if (parent.height === undefined || parent.move !== undefined) {
    const covers = down.from <= 0 && down.length >= room.height && options.move === undefined;
    down.move = covers ? 0 : (parent.move ?? 0);
    down.grow = covers ? 1 : 0;
  }
  return { across, down: { ...down, move: options.move ?? down.move, grow: options.grow ?? down.grow } };
}

/** Returns the child after a change. A new place in one direction replaces the old place in that direction. */
export function withChange(child: Child, change: Change): Child {
  const options = withoutBox(child.options);
  const next = withoutBox(change);
  for (const keys of [['left', 'center', 'right'] as const, ['top', 'y', 'bottom'] as const]) {
    if (keys.some(key => next[key] !== undefined)) for (const key of keys) delete options[key];
  }
  return { ...child, options: { ...options, ...next } };
}

function withoutBox<Given extends Options>({ box, ...options }: Given): Omit<Given, 'box'> & Options {
  return box ? { left: box[0], top: box[1], width: box[2], height: box[3], ...options } : options;
}

type Marks = [start?: number, middle?: number, end?: number];

function span(
  [start, middle, end]: Marks,
  ownLength: number | undefined,
  defaultLength: number | undefined,
  room: number,
): Span {
  if (start !== undefined && end !== undefined) return { from: start, length: end - start, move: 0, grow: 1 };
  const isPlaced = (start ?? middle ?? end) !== undefined;
  const length = ownLength ?? defaultLength ?? (isPlaced ? 0 : room);
  if (start !== undefined) return { from: start, length, move: 0, grow: 0 };
  if (end !== undefined) return { from: end - length, length, move: 1, grow: 0 };
  if (middle !== undefined)
    return { from: middle - length / 2, length, move: room && middle / room, grow: 0 };
  return length === room
    ? { from: 0, length, move: 0, grow: 1 }
    : { from: (room - length) / 2, length, move: 0.5, grow: 0 };
}

function defaultSize(child: Child, options: Child['options'], room: Size, scope: Scope): Partial<Size> {
  if (options.letters) return textSize(options, room);
  if (child.kind === 'image') return pictureSize(options, scope);
  const body = bodyAt(child, scope);
  return body ? sizeOfBody(body) : { width: options.size, height: options.size };
}

function textSize({ letters, size, lines = 1, left, center, right }: Child['options'], room: Size): Size {
  const middle = center ?? room.width / 2;
  const around = 2 * Math.min(middle, room.width - middle);
  const free = left === undefined ? (right ?? around) : room.width - left;
  return {
    width: Math.min(MAX_TEXT_WIDTH, free - TEXT_MARGIN),
    height: Math.ceil((size ?? letters!.size) * LINE_HEIGHT * lines),
  };
}

function pictureSize(options: Options, scope: Scope): Partial<Size> {
  const { picture = '', size, width, height } = options;
  const own = scope.pictures[picture] ?? { width: size ?? 0, height: size ?? 0 };
  if (own.slice && size === undefined) {
    return {
      width: (options.left ?? options.center ?? options.right) === undefined ? undefined : own.width,
      height: (options.top ?? options.y ?? options.bottom) === undefined ? undefined : own.height,
    };
  }
  const scale =
    (size && size / Math.max(own.width, own.height)) ??
    (width && width / own.width) ??
    (height && height / own.height) ??
    1;
  return { width: own.width * scale || 0, height: own.height * scale || 0 };
}
