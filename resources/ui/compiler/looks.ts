import type { Look, Pivot } from '../../../src/ui/package/format.ts';
import type { Place } from '../../build/source.ts';
import { innerChanges } from '../language/component.ts';
import type { Body, Change, Child, Page } from '../language/types.ts';
import { bodyAt, sizeOfBody, spansOf, withChange } from './placing.ts';
import type { Scope } from './Scope.ts';

export const CENTER: Pivot = [0.5, 0.5];
const BOX_FIELDS = ['x', 'y', 'width', 'height'] as const;

export const pivotOf = (pivot?: Pivot | 'center'): Pivot | undefined => (pivot === 'center' ? CENTER : pivot);
export const rounded = (value: number, steps = 10): number => Math.round(value * steps) / steps;

export function mapValues<From, To>(
  record: Record<string, From> | undefined,
  map: (value: From, key: string) => To,
): Record<string, To> | undefined {
  const entries = Object.entries(record ?? {});
  return entries.length
    ? Object.fromEntries(entries.map(([key, value]) => [key, map(value, key)]))
    : undefined;
}

export function pageIndex(body: Body, controller: string, page: Page, place: Place, scope: Scope): number {
  const pages = body.controllers?.[controller];
  if (!pages) {
    scope.report(place, `there is no controller "${controller}"`);
    return 0;
  }
  // JavaScript turns numeric keys of `when` into strings, so accept both.
  const index = pages.includes(`${page}`) ? pages.indexOf(`${page}`) : Number(page);
  if (pages[index] !== undefined) return index;
  scope.report(place, `controller "${controller}" has no page "${page}", only ${pages.join(', ')}`);
  return 0;
}

export function boxOf(
  child: Child,
  parent: Body,
  scope: Scope,
): Required<Pick<Look, (typeof BOX_FIELDS)[number]>> {
  const { across, down } = spansOf(child, parent, scope);
  const [shareX, shareY] = child.options.anchored ? (pivotOf(child.options.pivot) ?? CENTER) : [0, 0];
  return {
    x: rounded(across.from + across.length * shareX),
    y: rounded(down.from + down.length * shareY),
    width: rounded(across.length),
    height: rounded(down.length),
  };
}

/**
 * Returns the name of the child's text style. `changing` texts of the same letters share one style in all sizes, so that their
 * letters are painted only once.
 */
export function styleOf({ options }: Child, scope: Scope): string {
  const { letters, size, edge } = options;
  const isChanging = 'changing' in options && options.changing;
  return scope.styleOf(letters!, isChanging ? letters!.size : (size ?? letters!.size), edge);
}

/** Returns the look that results from `change`, without the position, the size and the text style. */
export function plainLook(change: Change, child: Child, place: Place, scope: Scope): Look {
  const { scale, scaleX = scale, scaleY = scale, rotation, alpha, visible, touchable, grayed } = change;
  const look: Look = { scaleX, scaleY, rotation, alpha, visible, touchable, grayed };
  const body = bodyAt(child, scope);
  if (body) return { ...look, ...instanceLook(change, body, place, scope) };
  const { picture, text, color } = change;
  if (picture && !picture.includes('/') && !scope.pictures[picture]) {
    scope.report(place, `there is no picture "${picture}"`);
  }
  return { ...look, picture, text, color };
}

/** Returns only what a change alters in the designed child. */
export function lookOf(change: Change, child: Child, parent: Body, place: Place, scope: Scope): Look {
  // Ignore the picture here, because a new picture keeps the place and size of the old one.
  const { picture: _, ...placing } = change;
  const next = withChange(child, placing);
  const look = plainLook(change, child, place, scope);
  const [before, after] = [boxOf(child, parent, scope), boxOf(next, parent, scope)];
  for (const field of BOX_FIELDS) if (before[field] !== after[field]) look[field] = after[field];
  if (child.options.letters && styleOf(next, scope) !== styleOf(child, scope))
    look.style = styleOf(next, scope);
  return look;
}

export function instanceLook(change: Change, body: Body, place: Place, scope: Scope): Look {
  const pages = mapValues(change.page, (page, controller) => pageIndex(body, controller, page, place, scope));
  const inner = mapValues(innerChanges(withFittingTitle(change, body)), (innerChange, name) => {
    const target = body.children?.[name];
    if (target) return lookOf(innerChange, target, body, place, scope);
    scope.report(place, `the component that stands here has no child "${name}"`);
    return {};
  });
  return { pages, inner };
}

/** Adapts the font size if a button is placed with another height than designed. */
function withFittingTitle(change: Change, body: Body): Change {
  const title = body.children?.title?.options;
  const height = change.height ?? change.box?.[3] ?? body.height;
  if (!title?.letters || !body.tapped || (height === body.height && !change.size)) return change;
  const size =
    change.size ?? Math.round(((title.size ?? title.letters.size) * height!) / sizeOfBody(body).height);
  return { ...change, inner: { ...change.inner, title: { size, ...change.inner?.title } } };
}
