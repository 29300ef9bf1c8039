import type { Place } from '../../build/source.ts';
import { declaredHere } from './declaredHere.ts';
import type { Body, Change, Child, Options } from './types.ts';

export interface Description {
  name: string;
  /** A second name for the component's class. */
  alias?: string;
  body: Body;
  place: Place;
  /** The path in components/ of the file that exports the description. The build sets it. */
  file?: string;
}

export interface Draft extends Body {
  /** A piece whose size, kind and children the component takes over. Own children replace those of the same name. */
  like?: Child;
  /** Children that lie behind those of `like`. */
  behind?: Record<string, Child>;
}

/** Describes a component with a name and a class of its own. The build finds it if a file in components/ exports it. */
export function component(name: string, { alias, ...draft }: Draft & { alias?: string }): Description {
  const body = bodyOf(draft);
  if (body.kind === 'button') body.controllers = { button: ['up', 'down'], ...body.controllers };
  return { name, alias, body, place: declaredHere() };
}

/** Combines several children into one child, which has no name and no class of its own. */
export function piece(draft: Draft, options: Options = {}): Child {
  return { kind: 'component', component: bodyOf(draft), options, place: declaredHere() };
}

export function isDescription(value: unknown): value is Description {
  return typeof value === 'object' && value !== null && 'name' in value && 'body' in value;
}

/** Returns what a change of a component changes in its children. A `text` goes to the child `title`. */
export function innerChanges({ text, inner }: Change): Record<string, Change> {
  return text === undefined ? (inner ?? {}) : { ...inner, title: { ...inner?.title, text } };
}

function bodyOf({ like, behind, ...own }: Draft): Body {
  const base = like ? bodyOfPiece(like) : {};
  return {
    ...base,
    ...own,
    controllers: { ...base.controllers, ...own.controllers },
    children: { ...behind, ...base.children, ...own.children },
    transitions: { ...base.transitions, ...own.transitions },
  };
}

/**
 * Returns the body of a piece, so that its children become children of the component itself. The changes that `when` defines
 * for the piece are passed on to these children.
 */
function bodyOfPiece(like: Child): Body {
  const { component: body, options } = like;
  if (typeof body !== 'object')
    return { width: options.width, height: options.height, children: { face: like } };
  const children = Object.entries(body.children ?? {}).map(([name, child]) => {
    const when = { ...child.options.when };
    for (const [controller, pages] of Object.entries(options.when ?? {})) {
      const changes = Object.entries(pages).map(([page, change]) => [page, innerChanges(change)[name]]);
      const own = changes.filter(([, change]) => change);
      if (own.length) when[controller] = { ...when[controller], ...Object.fromEntries(own) };
    }
    return [name, { ...child, options: { ...child.options, ...innerChanges(options)[name], when } }];
  });
  return { ...body, page: { ...body.page, ...options.page }, children: Object.fromEntries(children) };
}
