import { anchor, input, list, loader, picture, put, shape } from '../language/children.ts';
import { component, type Description, piece } from '../language/component.ts';
import { breathing } from '../language/transitions.ts';
import type { Child } from '../language/types.ts';
import { kindOf, type Listed, type ListedChild } from '../names.ts';
import { progressBar } from '../pieces/bars.ts';
import { tapArea } from '../pieces/buttons.ts';
import { LETTERS, title } from '../pieces/letters.ts';

/**
 * Returns a description for a component that the game never shows. It has all parts that the component's class needs, but no
 * design.
 */
export function bareForm(listed: Listed): Description {
  const pages = (meanings: string[]) =>
    (meanings.length ? meanings : ['up', 'down']).map((_, page) => `page${page}`);
  const controllers = Object.entries(listed.controllers).filter(([name]) => name !== 'button');
  const { body } = component(listed.name, {
    kind: kindOf(listed),
    width: 100,
    height: 100,
    controllers: Object.fromEntries(controllers.map(([name, meanings]) => [name, pages(meanings)])),
    children: {
      ...(kindOf(listed) === 'progress' && { bar: shape() }),
      ...Object.fromEntries(listed.children.map(child => [child.name, bareChild(child)])),
    },
    transitions: Object.fromEntries(listed.transitions.map(name => [name, breathing()])),
  });
  return { name: listed.name, place: listed.place, body };
}

function bareChild(child: ListedChild): Child {
  const kind = kindOf(child);
  if (child.of) return kind === 'list' ? list(child.of) : put(child.of);
  switch (kind) {
    case 'text':
    case 'richtext':
      return title();
    case 'input':
      return input(LETTERS.title, {});
    case 'image':
      return picture('dot');
    case 'loader':
      return loader();
    case 'button':
      return tapArea();
    case 'progress':
      return progressBar('gold');
    case 'graph':
      return shape();
    case 'group':
      return piece({ width: 1, height: 1 });
    default:
      return anchor();
  }
}
