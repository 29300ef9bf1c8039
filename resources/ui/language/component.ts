import type { Place } from '../../build/source.ts';
import { declaredHere } from './declaredHere.ts';
import type { Body, Change, Child, Options } from './types.ts';

export interface Description {
  name: string;
  body: Body;
  place: Place;
}

export interface Draft extends Body {
  /** A piece to start from: its size, kind and children. An own child of the same name takes that one's place. */
  like?: Child;
  /** Children behind those of `like`. */
  behind?: Record<string, Child>;
}

/** Describes a component that has a name and a class. Exported from a file under components/, it is found. */
export function component(name: string, draft: Draft): Description {
  return { name, body: bodyOf(draft), place: declaredHere() };
}

/** One child that is made of several, without a name or class of its own. */
export function piece(draft: Draft, options: Options = {}): Child {
  return { kind: 'component', component: bodyOf(draft), options, place: declaredHere() };
}

export function isDescription(value: unknown): value is Description {
  return typeof value === 'object' && value !== null && 'name' in value && 'body' in value;
}

/** The changes of a component's children that are meant by a change of the component. */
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

/** A piece whose children become the component's own, and so follow its pages themselves. */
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
