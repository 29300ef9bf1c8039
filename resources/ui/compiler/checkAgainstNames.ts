import type { Description } from '../language/component.ts';
import type { Body, Child } from '../language/types.ts';
import type { Listed, ListedChild, ListedKind } from '../names.ts';
import { bodyAt } from './placing.ts';
import type { Members } from './runtimeMembers.ts';
import type { Scope } from './Scope.ts';

/**
 * Other kinds that are allowed in place of a listed kind. The game only shows, moves and taps such children, so the exact kind
 * doesn't matter.
 */
const STAND_INS: Partial<Record<ListedKind, ListedKind[]>> = {
  richtext: ['text'],
  image: ['loader', 'graph', 'component'],
  graph: ['image', 'component'],
  anchor: ['component'],
  component: ['anchor', 'button'],
  group: ['component'],
};

/** Reports everything that the game needs of a component and that its description lacks. */
export function checkAgainstNames(description: Description, listed: Listed, scope: Scope): void {
  const { name, body, place } = description;
  const lacks = (what: string, item: string) =>
    scope.report(place, `${name} lacks the listed ${what} "${item}"`);
  for (const [controller, meanings] of Object.entries(listed.controllers)) {
    const pages = body.controllers?.[controller];
    if (!pages) lacks('controller', controller);
    else if (pages.length < meanings.length) {
      scope.report(
        place,
        `controller "${controller}" needs ${meanings.length} pages: ${meanings.join(' | ')}`,
      );
    }
  }
  for (const transition of listed.transitions)
    if (!body.transitions?.[transition]) lacks('transition', transition);
  for (const wanted of listed.children) {
    const child = body.children?.[wanted.name];
    if (child) checkChild(name, child, wanted, scope);
    else lacks('child', wanted.name);
  }
  if (body.kind === 'progress' && !body.children?.bar)
    scope.report(place, 'a progress bar needs a child "bar"');
}

function checkChild(
  owner: string,
  child: Child,
  { name, kind, of, needs = [] }: ListedChild,
  scope: Scope,
): void {
  const report = (mistake: string) => scope.report(child.place, `"${name}" of ${owner} ${mistake}`);
  const found = child.kind === 'component' ? (bodyAt(child, scope)?.kind ?? 'component') : child.kind;
  if (of && componentNameOf(child) !== of) report(`must show the component "${of}"`);
  else if (kind && found !== kind && !STAND_INS[kind]?.includes(found))
    report(`must be of kind ${kind}, not ${found}`);
  else for (const path of needs) if (!hasPart(child, path.split('.'), scope)) report(`must offer "${path}"`);
}

const componentNameOf = ({ component, options }: Child): string | undefined =>
  typeof component === 'string' ? component : options.item;

/** Checks whether a child has this part. Pieces have none, because only named components have fields. */
function hasPart(child: Child | undefined, [field, ...rest]: string[], scope: Scope): boolean {
  const name = child && componentNameOf(child);
  const body = name === undefined ? undefined : scope.bodyNamed(name);
  if (!body) return false;
  return rest.length ? hasPart(body.children?.[field], rest, scope) : fieldsOf(body).includes(field);
}

const fieldsOf = ({ controllers = {}, children = {}, transitions = {} }: Body): string[] =>
  [controllers, children, transitions].flatMap(items => Object.keys(items));

export function checkFieldNames({ body, place }: Description, members: Members, scope: Scope): void {
  const kind = body.kind ?? 'component';
  fieldsOf(body).forEach((field, index, fields) => {
    const report = (mistake: string) =>
      scope.report(body.children?.[field]?.place ?? place, `"${field}" ${mistake}`);
    if (!/^[A-Za-z_]\w*$/.test(field)) report('cannot be the name of a field');
    else if (field === 'self' || members[kind].includes(field))
      report(`is a member of every ${kind}; take another name`);
    else if (fields.indexOf(field) < index) report('names two parts of the component');
  });
}
