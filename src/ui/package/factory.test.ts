/*
 * Tests how components are created from package data: which class an instance gets, which of
 * several texts for the same child wins, and what happens if a package or component can't be
 * found. The first two tests build `main`, which contains `card` once as a direct child and once
 * as the item of a list.
 */
import { expect, test } from 'vitest';
import { packageOf, stageWith } from '../../../tests/ui/stageWith.ts';
import { packJson } from '../../engine/codec/zip.ts';
import type { ComponentData, Controller, List, TextField, Transition } from '../index.ts';

/**
 * Its title has three competing texts: "plain" from here, "new" from page 1, and "own" from the
 * parent's `inner`.
 */
const card: ComponentData = {
  id: 'card1',
  kind: 'button',
  width: 100,
  height: 50,
  controllers: [{ name: 'new', pages: ['no', 'yes'] }],
  children: [
    { kind: 'text', name: 'title', style: 'body', text: 'plain', byPage: { new: { 1: { text: 'new' } } } },
  ],
  transitions: [{ name: 'switch', tracks: [] }],
};
const main: ComponentData = {
  width: 720,
  height: 1280,
  children: [
    {
      kind: 'component',
      name: 'first',
      component: 'card',
      inner: { title: { text: 'own' } },
      pages: { new: 1 },
    },
    { kind: 'list', name: 'list', item: 'card', y: 100, width: 100, height: 200 },
  ],
};

test('nested components and list items are instances of their registered class, with all fields set', async () => {
  const { ui } = await stageWith({ main, card });
  class Card extends ui.Button {
    /**
     * `declare` creates no field, while `title` starts as null. `bindParts` has to fill both
     * kinds.
     */
    declare new: Controller;
    declare switch: Transition;
    title: TextField | null = null;
    protected override onConstruct(): void {
      this.bindParts();
    }
  }
  // The address joins the package id "pack0001" and the component id "card1" without a separator.
  ui.registerClass('ui://pack0001card1', Card);
  const view = ui.createObject('test', 'main');
  const list = view.getChild<List>('list')!;
  list.numItems = 1;

  const first = view.getChild<Card>('first')!;
  expect([first, list.getChildAt(0)]).toEqual([expect.any(Card), expect.any(Card)]);
  expect([first.new, first.title, first.switch].map(part => part?.name)).toEqual(['new', 'title', 'switch']);
  expect(view.getTransition('select999')).toBeUndefined();
  expect(ui.objectOf(first.title!.displayObject)?.parent?.componentName).toBe('card');
});

test("a button's text for its current state takes precedence over the text set by the parent component", async () => {
  const { child } = await stageWith({ main, card });
  const first = child<List>('first');
  const title = first.getChild<TextField>('title')!;
  expect(title.text).toBe('new');
  // Page 0 has no text of its own, so the title falls back to the parent's "own", not to the
  // designed "plain".
  first.controllers[0].selectedIndex = 0;
  expect(title.text).toBe('own');
});

test('adding a UI package before its file is loaded causes an error that names the file', async () => {
  const file = packJson({ ...packageOf({ 卡: card }), name: 'other' });
  const files = (url: string) => (url.endsWith('.obj') ? file : { width: 1, height: 1 });
  const { ui, engine, host } = await stageWith({ main, card }, { files });
  expect(() => ui.addPackage('res/other')).toThrow('res/other.obj');
  void engine.loader.bytes('res/other.obj');
  await host.advance(100);
  ui.addPackage('res/other');
  expect(ui.createObject('other', '卡')).toBeInstanceOf(ui.Button);
  // Every plain object inherits `toString`, so a lookup that doesn't check for own properties
  // would find a function here instead of failing.
  expect(() => ui.createObject('other', 'toString')).toThrow('no component "toString"');
});
