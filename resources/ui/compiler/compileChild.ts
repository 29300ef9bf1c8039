import type { ChildData, Look } from '../../../src/ui/package/format.ts';
import type { Body, Change, Child } from '../language/types.ts';
import {
  boxOf,
  CENTER,
  instanceLook,
  lookOf,
  mapValues,
  pageIndex,
  pivotOf,
  plainLook,
  rounded,
  styleOf,
} from './looks.ts';
import { spansOf } from './placing.ts';
import type { Scope } from './Scope.ts';

const MIN_LETTER_SIZE = 18;
/** Options that the compiler translates. It copies all others unchanged into the UI package. */
const TRANSLATED_OPTIONS = new Set(
  `left center right top y bottom width height box scale scaleX scaleY text size color edge letters picture page
  inner pivot move grow on when pressed lines items`.split(/\s+/),
);

/** Compiles a child, except its group and the content of a piece, which `compileBody` adds. */
export function compileChild(name: string, child: Child, parent: Body, scope: Scope): ChildData {
  const { options, place } = child;
  const handedOn = Object.entries(options).filter(([key]) => !TRANSLATED_OPTIONS.has(key));
  const change = (what: Change) => lookOf(what, child, parent, place, scope);
  const byPage = mapValues(options.when, (pages, controller) =>
    Object.fromEntries(
      Object.entries(pages).map(([page, what]) => [
        pageIndex(parent, controller, page, place, scope),
        change(what),
      ]),
    ),
  );
  const on = mapValues(options.on, (pages, controller) =>
    [pages].flat().map(page => pageIndex(parent, controller, page, place, scope)),
  );
  // Without a box of its own, a group is as large as its members.
  const hasBox = child.kind !== 'group' || options.box;
  return {
    name,
    kind: child.kind,
    ...(hasBox && followingBox(child, parent, scope)),
    ...plainLook(options, child, place, scope),
    ...(options.letters && textLook(child, scope)),
    ...Object.fromEntries(handedOn),
    pivot: pivotOf(options.pivot) ?? (needsPivot(name, child, parent) ? CENTER : undefined),
    on,
    byPage,
    pressed: options.pressed && change(options.pressed),
    items: itemsOf(child, scope),
  } as ChildData;
}

function followingBox(child: Child, parent: Body, scope: Scope) {
  const { across, down } = spansOf(child, parent, scope);
  const share = (value: number) => rounded(value, 10000) || undefined;
  return {
    ...boxOf(child, parent, scope),
    move: share(down.move),
    grow: share(down.grow),
    moveX: share(across.move),
    growX: share(across.grow),
  };
}

function textLook(child: Child, scope: Scope) {
  const { letters, size = letters!.size, lines, left, right, box } = child.options;
  const side = left !== undefined || box ? 'left' : 'right';
  const align = box || (left === undefined) !== (right === undefined) ? side : 'center';
  const style = styleOf(child, scope);
  const look = { style, align, override: scope.styles[style].size === size ? undefined : { size } };
  if (child.kind === 'input') return look;
  const followsWords = 'autoSize' in child.options && child.options.autoSize;
  return {
    ...look,
    wrap: lines !== undefined || followsWords === 'height' || undefined,
    shrinkTo: followsWords || size <= MIN_LETTER_SIZE ? undefined : MIN_LETTER_SIZE,
  };
}

/**
 * Returns true if the child is ever rotated or scaled. It then needs a pivot in its middle, unless the description sets
 * another.
 */
function needsPivot(name: string, { options, component }: Child, parent: Body): boolean {
  if (typeof component === 'object' && component.pivot) return false;
  const turns = (what: Partial<Record<'scale' | 'scaleX' | 'scaleY' | 'rotation', unknown>> = {}) =>
    (what.scale ?? what.scaleX ?? what.scaleY ?? what.rotation) !== undefined;
  return (
    options.anchored ||
    [options, options.pressed, ...Object.values(options.when ?? {}).flatMap(Object.values)].some(turns) ||
    Object.values(parent.transitions ?? {}).some(({ moves }) => turns(moves[name]))
  );
}

function itemsOf({ options, place }: Child, scope: Scope): Look[] | undefined {
  const item = options.item === undefined ? undefined : scope.bodyNamed(options.item);
  return item && options.items?.map(change => instanceLook(change, item, place, scope));
}
