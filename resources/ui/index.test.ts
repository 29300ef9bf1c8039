import { inflateSync, strFromU8 } from 'fflate';
import { expect, test } from 'vitest';
import { startHeadless } from '../../src/engine/platform/headless/startHeadless.ts';
import * as game from '../../src/game/view/fui/game.ts';
import * as loading from '../../src/game/view/fui/loading.ts';
import * as ui from '../../src/ui/index.ts';
import { resources } from './index.ts';
import { kindOf, type ListedChild, type ListedKind, readNames } from './names.ts';

type Class = abstract new (...args: never[]) => object;
type Binding = Class & { URL: string; createInstance(): ui.Component };

/** Where the game only shows, moves and taps a child, a description may put something richer. */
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

const names = readNames();
const files = await Promise.all(
  resources()
    .filter(({ path }) => path.endsWith('.obj'))
    .map(({ make }) => make()),
);
const bindingOf = (name: string): Binding => Reflect.get({ ...game, ...loading }, `fui_${name}`);
const fieldAt = (object: object, path: string): unknown =>
  path.split('.').reduce<unknown>((holder, field) => holder && Reflect.get(holder, field), object);

function start() {
  const host = startHeadless({ files: () => ({ width: 2048, height: 2048 }) });
  for (const file of files) ui.addPackageData(JSON.parse(strFromU8(inflateSync(file as Uint8Array))));
  game.gameBinder.bindAll();
  loading.loadingBinder.bindAll();
  return host;
}

function isAsListed(child: unknown, { kind, of, needs = [] }: ListedChild): boolean {
  if (!(child instanceof ui.UIObject)) return false;
  if (kind && !CLASSES[kind].some(kindClass => child instanceof kindClass)) return false;
  if (child instanceof ui.List) child.numItems = 1;
  const holder = child instanceof ui.List ? child.getChildAt(0) : child;
  return (!of || holder instanceof bindingOf(of)) && needs.every(path => fieldAt(holder, path));
}

test('every listed component is made as its own class, with all that the game reads', () => {
  start();
  const faults = names.flatMap(listed => {
    const binding = bindingOf(listed.name);
    const view = binding.createInstance();
    const hasPages = ([name, meanings]: [string, string[]]) => {
      const controller = fieldAt(view, name);
      return controller instanceof ui.Controller && controller.pages.length >= meanings.length;
    };
    const isOwnChild = ({ name }: ListedChild) => fieldAt(view, name) === view.getChild(name);
    const wrong = [
      ...(view.constructor === binding ? [] : ['class']),
      ...(!listed.kind || view instanceof CLASSES[kindOf(listed)][0] ? [] : ['kind']),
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
  });
  expect(faults).toEqual([]);
  expect(new Set(names.map(({ name }) => bindingOf(name).URL)).size).toBe(names.length);
});

test('both spellings of a twin are one class', () => {
  expect(game.fui_WinRedCashListCommon).toBe(game.fui_winRedCashListCommon);
  expect(game.fui_winfiveBlessCar).toBe(game.fui_winfiveblesscar);
});

test.each([1280, 1560])('a finger reaches every button of every window on a stage of %i', height => {
  const host = start();
  host.resize(height);
  ui.uiRoot.attach();
  const missed = names
    .filter(({ role }) => role.startsWith('content panel'))
    .flatMap(({ name, children }) => {
      const view = bindingOf(name).createInstance();
      view.setSize(720, height);
      ui.uiRoot.addChild(view);
      const buttons = children
        .filter(child => kindOf(child) === 'button')
        .map(child => view.getChild(child.name)!)
        .filter(button => button.shown && button.touchable);
      const tapped = new Set<ui.UIObject>();
      for (const button of buttons) button.onClick(() => tapped.add(button));
      for (const button of buttons) host.tap(button.stageCenter().x, button.stageCenter().y);
      view.dispose();
      return buttons.filter(button => !tapped.has(button)).map(button => `${name}.${button.name}`);
    });
  expect(missed).toEqual([]);
});

test.each([1280, 1580])('a dialog keeps to its third of a stage of %i, above the advertisement', height => {
  start();
  const top = 160 + (height - 1280) / 3;
  const misplaced = names
    .filter(({ children }) => children.some(({ note }) => note?.includes('native ad top')))
    .filter(({ name }) => {
      const view = bindingOf(name).createInstance();
      view.setSize(720, height);
      return Math.abs(view.getChild('g_All')!.y - top) > 1;
    });
  expect(misplaced.map(({ name }) => name)).toEqual([]);
});
