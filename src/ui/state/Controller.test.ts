import { expect, test } from 'vitest';
import { stageWith } from '../../../tests/ui/stageWith.ts';
import type { Component, ComponentData, TextField } from '../index.ts';

const tab: ComponentData = {
  width: 100,
  height: 50,
  controllers: [{ name: 'chosen', pages: ['no', 'yes'] }],
  children: [{ kind: 'text', name: 'title', style: 'body', text: 'tab' }],
};

async function pages() {
  const stage = await stageWith({
    main: {
      width: 720,
      height: 1280,
      controllers: [
        { name: 'state', pages: ['waiting', 'ready', 'taken'] },
        { name: 'video', pages: ['no', 'yes'] },
      ],
      children: [
        { kind: 'anchor', name: 'mark', on: { state: [1, 2], video: [1] } },
        {
          kind: 'text',
          name: 'words',
          style: 'gold',
          text: 'wait',
          y: 100,
          move: 1,
          byPage: {
            state: { 1: { text: 'take', y: 200, color: '#ff0000', touchable: false } },
            video: { 1: { text: 'watch' } },
          },
        },
        {
          kind: 'component',
          name: 'tab',
          component: tab,
          byPage: { state: { 2: { pages: { chosen: 1 }, inner: { title: { text: 'done' } } } } },
        },
      ],
    },
  });
  const [state, video] = stage.main.controllers;
  return { ...stage, state, video, words: stage.child<TextField>('words') };
}

test('a UI element that depends on several states of its component shows only if all of them allow it and code has not hidden it', async () => {
  const { child, state, video } = await pages();
  state.selectedIndex = 1;
  expect(child('mark').shown).toBe(false);
  video.selectedIndex = 1;
  expect(child('mark').shown).toBe(true);
  child('mark').visible = false;
  state.selectedIndex = 2;
  expect(child('mark').shown).toBe(false);
});

test('switching a component to another state changes its children at once, and a state without changes restores the design', async () => {
  const { main, words, state } = await pages();
  main.height = 1380;
  state.selectedIndex = 1;
  expect(words).toMatchObject({ text: 'take', y: 300, color: '#ff0000', touchable: false });
  state.selectedIndex = 2;
  expect(words).toMatchObject({ text: 'wait', y: 200, color: '#ffffff', touchable: true });
});

test('a text or position that code has set stays until the component switches to a state that affects the same property', async () => {
  const { words, state, video } = await pages();
  words.text = 'mine';
  words.y = 7;
  state.selectedIndex = 0;
  expect(words.text).toBe('mine');
  video.selectedIndex = 1;
  expect([words.text, words.y]).toEqual(['watch', 7]);
  state.selectedIndex = 2;
  expect([words.text, words.y]).toEqual(['watch', 100]);
});

test('if two states of a component set the same property, the state that is listed later wins', async () => {
  const { words, state, video } = await pages();
  video.selectedIndex = 1;
  state.selectedIndex = 1;
  expect([words.text, words.color]).toEqual(['watch', '#ff0000']);
  video.selectedIndex = 0;
  expect(words.text).toBe('take');
});

test('one state of a component can change the children of a nested component, and another state restores them', async () => {
  const { child, state } = await pages();
  const nested = child<Component>('tab');
  const look = () => [nested.controllers[0].selectedPage, nested.getChild<TextField>('title')!.text];
  state.selectedIndex = 2;
  expect(look()).toEqual(['yes', 'done']);
  state.selectedIndex = 0;
  expect(look()).toEqual(['no', 'tab']);
});
