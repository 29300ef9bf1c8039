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
/** Words of the language. Any other option is one of the package's own, and is handed on. */
const TRANSLATED_OPTIONS = new Set(
  `left center right top y bottom width height box scale scaleX scaleY text size color edge letters picture page
  inner pivot move grow on when pressed lines items`.split(/\s+/),
);

/** Everything of a child but its group and the piece that may stand there. */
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
  // A group without a box of its own follows its members.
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

/** What is turned or scaled does so about its centre, unless it says otherwise. */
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
