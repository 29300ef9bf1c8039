import { expect, test } from 'vitest';
import { unpackJson } from '../../src/engine/codec/zip.ts';
import { startHeadless } from '../../src/engine/platform/headless/startHeadless.ts';
import * as game from '../../src/game/view/fui/game.ts';
import * as loading from '../../src/game/view/fui/loading.ts';
import * as ui from '../../src/ui/index.ts';
import { bindingFaults, bindingOf } from '../../tests/ui/bindingFaults.ts';
import { resources } from './index.ts';
import { kindOf, readNames } from './names.ts';

const names = readNames();
const files = await Promise.all(
  resources()
    .filter(({ path }) => path.endsWith('.obj'))
    .map(({ make }) => make()),
);

function start() {
  const host = startHeadless({ files: () => ({ width: 2048, height: 2048 }) });
  for (const file of files) ui.addPackageData(unpackJson(file as Uint8Array));
  game.gameBinder.bindAll();
  loading.loadingBinder.bindAll();
  return host;
}

test('every component in names.jsonl has its own class, with all parts that the game uses', () => {
  start();
  expect(names.flatMap(bindingFaults)).toEqual([]);
  expect(new Set(names.map(({ name }) => bindingOf(name).URL)).size).toBe(names.length);
});

test("a UI component whose name the game's code spells in two ways has one class for both", () => {
  expect(game.fui_WinRedCashListCommon).toBe(game.fui_winRedCashListCommon);
  expect(game.fui_winfiveBlessCar).toBe(game.fui_winfiveblesscar);
});

test.each([1280, 1560])('no button of a window is covered on a stage of height %i', height => {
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

test.each([1280, 1580])(
  'a dialog with an ad below it moves down by a third of the screen height beyond 1280: height %i',
  height => {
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
  },
);
