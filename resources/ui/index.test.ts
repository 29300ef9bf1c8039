import { expect, test } from 'vitest';
import { unpackJson } from '../../src/engine/codec/zip.ts';
import { startHeadless } from '../../src/engine/platform/headless/startHeadless.ts';
import * as game from '../../src/game/view/fui/game.ts';
import { loadingBinder } from '../../src/game/view/fui/loading.ts';
import * as ui from '../../src/ui/index.ts';
import { bindings } from '../../tests/ui/bindings.ts';
import { resources } from './index.ts';

const DESIGNED_HEIGHT = 1280;
/** Where a small dialog begins on a stage of this height. */
const DIALOG_TOP = 160;

const files = await Promise.all(
  resources()
    .filter(({ path }) => path.endsWith('.obj'))
    .map(({ make }) => make()),
);

function start() {
  const host = startHeadless({ files: () => ({ width: 2048, height: 2048 }) });
  for (const file of files) ui.addPackageData(unpackJson(file as Uint8Array));
  game.gameBinder.bindAll();
  loadingBinder.bindAll();
  return host;
}

test('every UI component has a class of its own', () => {
  start();
  for (const binding of bindings) expect(binding.createInstance().constructor).toBe(binding);
});

test("a UI component whose name the game's code spells in two ways has one class for both", () => {
  expect(game.fui_WinRedCashListCommon).toBe(game.fui_winRedCashListCommon);
  expect(game.fui_winfiveBlessCar).toBe(game.fui_winfiveblesscar);
});

test.each([DESIGNED_HEIGHT, 1560])('no button of a window is covered on a stage of height %i', height => {
  const host = start();
  host.resize(height);
  ui.uiRoot.attach();
  const missed = bindings
    .map(binding => binding.createInstance())
    .filter(view => view.height === DESIGNED_HEIGHT)
    .flatMap(view => {
      view.setSize(720, height);
      ui.uiRoot.addChild(view);
      const buttons = view.children.filter(
        child => child instanceof ui.Button && child.shown && child.touchable,
      );
      const tapped = new Set<ui.UIObject>();
      for (const button of buttons) button.onClick(() => tapped.add(button));
      for (const button of buttons) host.tap(button.stageCenter().x, button.stageCenter().y);
      view.dispose();
      return buttons
        .filter(button => !tapped.has(button))
        .map(button => `${view.constructor.name}.${button.name}`);
    });
  expect(missed).toEqual([]);
});

test('on a higher stage, a small dialog moves down by a third of the extra height, so that an ad fits below it', () => {
  start();
  const dialogs = bindings
    .map(binding => binding.createInstance())
    .filter(view => view.getChild('g_All')?.y === DIALOG_TOP);
  for (const view of dialogs) view.setSize(720, DESIGNED_HEIGHT + 300);
  const misplaced = dialogs.filter(view => Math.abs(view.getChild('g_All')!.y - DIALOG_TOP - 100) > 1);
  expect(dialogs.length).toBeGreaterThan(30);
  expect(misplaced.map(view => view.constructor.name)).toEqual([]);
});
