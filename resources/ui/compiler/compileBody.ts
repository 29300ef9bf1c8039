import type { ChildData, ComponentData } from '../../../src/ui/package/format.ts';
import type { Place } from '../../build/source.ts';
import type { Body, Child } from '../language/types.ts';
import { compileChild } from './compileChild.ts';
import { compileTransition } from './compileTransition.ts';
import { CENTER, pageIndex, pivotOf } from './looks.ts';
import { sizeOfBody } from './placing.ts';
import type { Scope } from './Scope.ts';

/** Smallest width and height of a touch area, in px. */
const MIN_TOUCH_SIZE = 80;

export function compileBody(body: Body, place: Place, scope: Scope): ComponentData {
  const { kind, blocking, pressScale, clip, scroll, stack, progress } = body;
  const isTapped = body.tapped || kind === 'button';
  const transitions = Object.entries(body.transitions ?? {});
  const movesItself = transitions.some(([, { moves }]) => moves.self);
  if (kind === 'progress' && !body.children?.bar) scope.report(place, 'a progress bar needs a child "bar"');
  return {
    kind: kind === 'component' ? undefined : kind,
    ...sizeOfBody(body),
    pivot: pivotOf(body.pivot) ?? (isTapped || movesItself ? CENTER : undefined),
    controllers: nonEmpty(controllersOf(body, place, scope)),
    children: childrenOf(body, scope),
    transitions: nonEmpty(transitions.map(([name, told]) => compileTransition(name, told, body, scope))),
    touchSize: isTapped ? MIN_TOUCH_SIZE : undefined,
    blocking,
    pressScale,
    clip,
    scroll,
    stack,
    progress,
  };
}

const nonEmpty = <Item>(items: Item[]): Item[] | undefined => (items.length ? items : undefined);

function controllersOf(body: Body, place: Place, scope: Scope) {
  const first = Object.entries(body.page ?? {}).map(([name, page]) => [
    name,
    pageIndex(body, name, page, place, scope),
  ]);
  const selected: Record<string, number> = Object.fromEntries(first);
  return Object.entries(body.controllers ?? {}).map(([name, pages]) => ({
    name,
    pages,
    selected: selected[name],
  }));
}

function childrenOf(body: Body, scope: Scope): ChildData[] {
  const children = Object.entries(body.children ?? {});
  const groups = groupsOf(children, scope);
  return children.map(([name, child]) => {
    const { component, options, place } = child;
    const named = typeof component === 'string' ? component : options.item;
    if (named !== undefined && !scope.bodyNamed(named))
      scope.report(place, `there is no component "${named}" with a design`);
    if (options.hole && !body.children?.[options.hole])
      scope.report(place, `there is no child "${options.hole}"`);
    return {
      ...compileChild(name, child, body, scope),
      group: groups.get(name),
      component: typeof component === 'object' ? compileBody(component, place, scope) : component,
    } as ChildData;
  });
}

/** Returns the name of the group for each child that is in one. */
function groupsOf(children: [string, Child][], scope: Scope): Map<string, string> {
  const groups = new Map<string, string>();
  for (const [group, { members = [], place }] of children) {
    for (const member of members) {
      if (member === group || !children.some(([name]) => name === member)) {
        scope.report(place, `group "${group}" names "${member}", which is no other child`);
      } else if (groups.has(member))
        scope.report(place, `"${member}" is in group "${groups.get(member)}" already`);
      else groups.set(member, group);
    }
  }
  children.forEach(([group, { members }], index) => {
    if (members?.length !== 0) return;
    for (const [name, { options }] of children.slice(0, index)) {
      const isNothing = options.box?.every(number => number === 0);
      if (!groups.has(name) && !isNothing) groups.set(name, group);
    }
  });
  return groups;
}
