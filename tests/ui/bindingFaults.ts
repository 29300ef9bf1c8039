import type { Listed, ListedChild, ListedKind } from '../../resources/ui/names.ts';
import * as game from '../../src/game/view/fui/game.ts';
import * as loading from '../../src/game/view/fui/loading.ts';
import * as ui from '../../src/ui/index.ts';

type Class = abstract new (...args: never[]) => object;
type Binding = Class & { URL: string; createInstance(): ui.Component };

/**
 * The classes that are allowed for each kind of UI object in `names.jsonl`. Some kinds allow several classes, because the game
 * uses only what these have in common.
 */
const CLASSES: Record<ListedKind, Class[]> = {
  component: [ui.Component],
  anchor: [ui.Component],
  button: [ui.Button],
  progress: [ui.ProgressBar],
  list: [ui.List],
  text: [ui.TextField],
  richtext: [ui.TextField],
  input: [ui.InputField],
  loader: [ui.Loader],
  image: [ui.Image, ui.Loader, ui.Graph, ui.Component],
  graph: [ui.Graph, ui.Image, ui.Component],
  group: [ui.Group, ui.Component],
};

export const bindingOf = (name: string): Binding => Reflect.get({ ...game, ...loading }, `fui_${name}`);
const fieldAt = (object: object, path: string): unknown =>
  path.split('.').reduce<unknown>((holder, field) => holder && Reflect.get(holder, field), object);

function isAsListed(child: unknown, { kind, of, needs = [] }: ListedChild): boolean {
  if (!(child instanceof ui.UIObject)) return false;
  if (kind && !CLASSES[kind].some(kindClass => child instanceof kindClass)) return false;
  if (child instanceof ui.List) child.numItems = 1;
  const holder = child instanceof ui.List ? child.getChildAt(0) : child;
  return (!of || holder instanceof bindingOf(of)) && needs.every(path => fieldAt(holder, path));
}

/** Creates a component and compares it with `listed`, its entry in `names.jsonl`. Returns a line for each part that differs. */
export function bindingFaults(listed: Omit<Listed, 'place'>): string[] {
  const binding = bindingOf(listed.name);
  const view = binding.createInstance();
  const hasPages = ([name, meanings]: [string, string[]]) => {
    const controller = fieldAt(view, name);
    return controller instanceof ui.Controller && controller.pages.length >= meanings.length;
  };
  const isOwnChild = ({ name }: ListedChild) => fieldAt(view, name) === view.getChild(name);
  const wrong = [
    ...(view.constructor === binding ? [] : ['class']),
    ...(!listed.kind || view instanceof CLASSES[listed.kind][0] ? [] : ['kind']),
    ...Object.entries(listed.controllers)
      .filter(entry => !hasPages(entry))
      .map(([name]) => name),
    ...listed.children
      .filter(child => !isOwnChild(child) || !isAsListed(fieldAt(view, child.name), child))
      .map(({ name }) => name),
    ...listed.transitions.filter(name => !((fieldAt(view, name) as ui.Transition)?.duration > 0)),
  ];
  view.dispose();
  return wrong.map(field => `${listed.name}: ${field}`);
}
