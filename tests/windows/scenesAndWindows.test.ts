/*
 * Checks how the view manager builds, shows, hides and counts scenes and windows, and where it
 * puts the version label. `withOwnViews` starts a game and defines small view classes whose
 * methods write to the shared array `steps`. The tests compare this record with the state of
 * `views`, so they notice a wrong order of calls as well as a wrong result. The base classes are
 * imported after `play`, which is why the view classes are defined inside the function.
 */
import { expect, test } from 'vitest';
import { play } from '../player/play.ts';

/** Starts the game, and defines a scene and two windows that record each call of their methods. */
async function withOwnViews() {
  const player = await play();
  const { Component } = await import('../../src/ui/index.ts');
  const { SceneBase } = await import('../../src/game/view/scenes/SceneBase.ts');
  const { LobbyScene } = await import('../../src/game/view/scenes/lobby/LobbyScene.ts');
  const { default: WindowBase } = await import('../../src/game/view/windows/WindowBase.ts');
  const views = player.game.ViewMgr.Inst;
  const steps: string[] = [];

  class Garden extends SceneBase<string> {
    init() {
      this.view = new Component();
      steps.push('init');
    }

    override show(word?: string) {
      super.show();
      // The manager must set `currentScene` only after `show` has returned. Otherwise, "too early"
      // would take the place of "show first" in `steps`.
      steps.push(views.currentScene ? 'too early' : `show ${word}`);
    }

    override hide() {
      super.hide();
      steps.push('hide');
    }
  }

  class Note extends WindowBase<string> {
    override onConstructor() {
      this.contentPane = new Component();
      steps.push('build');
    }

    override show(word?: string) {
      super.show();
      steps.push(`show ${word}`);
    }
  }

  // Inherits the recording methods of `Note`, and differs only in that it asks for no banner.
  class PlainNote extends Note {
    override showbanner = false;
  }

  return { player, views, steps, LobbyScene, Garden, Note, PlainNote };
}

test('a scene is built only once, and showing the current scene again does nothing', async () => {
  const { player, views, steps, LobbyScene, Garden } = await withOwnViews();
  const lobby = views.currentScene;
  expect(views.getScene(Garden)).toBeNull();
  const garden = views.showScene(Garden, 'first');
  expect(views.showScene(Garden, 'again')).toBeUndefined();
  expect([views.currentScene === garden, player.sees('lobbyscene')]).toEqual([true, false]);

  expect(views.showScene(LobbyScene)).toBe(lobby);
  expect(views.showScene(Garden, 'second')).toBe(garden);
  // "show again" is missing because the second call returned early, and "init" appears once
  // although the garden was shown twice.
  expect(steps).toEqual(['init', 'show first', 'hide', 'show second']);
});

test('a window is built only once, and the window shown last is in front and decides about the banner ad', async () => {
  const { views, steps, Note, PlainNote } = await withOwnViews();
  const { uiRoot } = await import('../../src/ui/index.ts');
  const counts = () => [views.showWindowNum, views.showBannerWindowNum, views.isLastWindowShowBanner];
  views.showWindow(Note, 'a');
  views.showWindowByQueue(PlainNote, 'b');
  expect(counts()).toEqual([2, 1, false]);
  // `Note` is already open, so the count stays at 2, but the window moves to the front and its
  // banner counts again.
  views.showWindow(Note, 'c');
  expect(counts()).toEqual([2, 1, true]);

  // Hides `Note`, which is the last and therefore the front window. Only `PlainNote` remains: one
  // window, none with a banner.
  uiRoot.windows.at(-1)?.hide();
  expect(counts()).toEqual([1, 0, false]);
  expect([views.isWindowShow(Note), views.isWindowShow(PlainNote)]).toEqual([false, true]);
  views.showWindow(Note, 'd');
  expect(steps).toEqual(['build', 'show a', 'build', 'show b', 'show c', 'show d']);
});

test('the version label stays at the right edge, and no second label appears when its text changes', async () => {
  const player = await play();
  const { stage, Text } = player.run.engine;
  const labels = () => stage.children.filter(child => child instanceof Text);
  expect(labels().map(({ text }) => text)).toEqual([
    `10001:1.3.2:${player.game.GameMgr.Inst.getInviteCode()}`,
  ]);
  player.game.ViewMgr.Inst.addVersionLabel('x');
  // The new text has a different width, so `x` must change with it to keep the right edge at 720.
  expect(labels().map(({ text, x, width }) => [text, x + width])).toEqual([['10001:1.3.2:x', 720]]);
});

test('when the scene changes, the window with a new reward stays open in front, and all other windows close', async () => {
  const { player, views, steps, LobbyScene, Garden, Note } = await withOwnViews();
  views.showScene(Garden);
  views.showWindow(Note, 'a');
  await player.open('WinGetCoin', { value: 1 });
  views.showScene(LobbyScene);
  // The last step is the garden's "hide", because neither the lobby nor the hiding of `Note` is
  // recorded.
  expect([views.isWindowShow(Note), player.windows, steps.at(-1)]).toEqual([false, ['winGetCoin'], 'hide']);
  expect([player.canTap('winGetCoin.btn_sure'), player.canTap('lobbyscene.btn_LevelUp')]).toEqual([
    true,
    false,
  ]);
});
