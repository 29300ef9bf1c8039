import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { Skeleton } from '../../src/engine/index.ts';
import type { Component, List, Loader } from '../../src/ui/index.ts';
import { countScreensFilled } from '../bench/tour.ts';
import { advance, SMALL_PHONE, TALL_PHONE } from './page.ts';
import { readPixels, shareOfColor, shareOfDifferentPixels, toGrey } from './pixels.ts';
import { openSamplerLobby } from './sampler.ts';
import { setHidden } from './visibility.ts';

const tap = (page: Page, path: string) => page.evaluate(path => window.player.tap(path), path);

async function resizePage(page: Page, viewport: { width: number; height: number }, canvas = viewport) {
  await page.setViewportSize(viewport);
  const canvasSize = () => {
    const { width, height } = window.host.canvas.getBoundingClientRect();
    return { width: Math.round(width), height: Math.round(height) };
  };
  await expect.poll(() => page.evaluate(canvasSize)).toEqual(canvas);
}

function loseAndRestoreContext(page: Page): Promise<void> {
  return page.evaluate(async () => {
    const { canvas } = window.host;
    const context = (canvas.getContext('webgl2') ?? canvas.getContext('webgl'))!.getExtension(
      'WEBGL_lose_context',
    )!;
    const next = (type: string) =>
      new Promise(resolve => canvas.addEventListener(type, () => setTimeout(resolve), { once: true }));
    context.loseContext();
    await next('webglcontextlost');
    await window.player.advance(0);
    context.restoreContext();
    await next('webglcontextrestored');
  });
}

test('on a tall screen, bars stay at the edges, and dialogs move down by a third of the extra height', async () => {
  const { page } = await openSamplerLobby();
  await tap(page, 'lobbyscene.timeCoinComp');
  const gained = 280;
  const moves = {
    'lobbyscene.btn_messageComp': 0,
    'lobbyscene.btn_LevelUp': gained,
    'lobbyscene.myCoinComp': gained,
    'winGetCoinDoubleCommon.t_count': Math.round(gained / 3),
    'winGetCoinDoubleCommon.btn_get': Math.round(gained / 3),
  };
  const paths = Object.keys(moves);
  const places = () =>
    page.evaluate(paths => paths.map(path => window.player.find(path).stageCenter().y), paths);
  const before = await places();

  await resizePage(page, TALL_PHONE);

  const after = await places();
  expect(Object.fromEntries(paths.map((path, at) => [path, Math.round(after[at] - before[at])]))).toEqual(
    moves,
  );
});

test('resizing the page gives the same picture as opening the game at the new size', async () => {
  const { page: untouched } = await openSamplerLobby({ viewport: TALL_PHONE });
  const lobby = await readPixels(untouched);
  await tap(untouched, 'lobbyscene.btn_mission');
  const missions = await readPixels(untouched);
  await untouched.close();
  expect(shareOfDifferentPixels(lobby, missions)).toBeGreaterThan(0.5);

  const { page } = await openSamplerLobby();
  const small = await readPixels(page);
  await resizePage(page, { width: 640, height: 320 }, { width: 180, height: 320 });
  await resizePage(page, TALL_PHONE);
  expect(shareOfDifferentPixels(await readPixels(page), lobby)).toBeLessThan(0.001);
  await resizePage(page, SMALL_PHONE);
  expect(shareOfDifferentPixels(await readPixels(page), small)).toBe(0);

  await tap(page, 'lobbyscene.btn_mission');
  await resizePage(page, TALL_PHONE);
  expect(shareOfDifferentPixels(await readPixels(page), missions)).toBeLessThan(0.001);
});

test('opening the keyboard does not change the size of the game, but turning the phone does', async () => {
  const { page } = await openSamplerLobby({ viewport: TALL_PHONE });
  await tap(page, 'lobbyscene.btn_messageComp');
  await tap(page, 'winShortId.txt_input');

  await page.setViewportSize({ width: 360, height: 400 });
  await page.waitForFunction(() => window.innerHeight === 400);
  // Wait for the next frame, because the page gets the `resize` event only then.
  await page.evaluate(() => new Promise(resolve => requestAnimationFrame(() => setTimeout(resolve))));
  expect(await page.locator('canvas').boundingBox()).toMatchObject(TALL_PHONE);

  await resizePage(page, { width: 780, height: 320 }, { width: 180, height: 320 });
  await page.keyboard.type('88');
  expect(await page.evaluate(() => window.player.text('winShortId.txt_input'))).toBe('88');
});

/** Runs in the page. Simulates a web view without WebGL 2. */
function refuseWebGL2(): void {
  Reflect.deleteProperty(window, 'WebGL2RenderingContext');
  const page = HTMLCanvasElement.prototype as { getContext(kind: string, options?: object): unknown };
  const { getContext } = page;
  page.getContext = function (kind, options) {
    return kind === 'webgl2' ? null : getContext.call(this, kind, options);
  };
}

test.each([2, 1])(
  'if the browser loses its WebGL %d context and restores it, the game looks the same as before',
  async version => {
    const { page } = await openSamplerLobby({
      prepare: async page => version === 1 && (await page.addInitScript(refuseWebGL2)),
    });
    // Grey out a button, because the filter for this has its own data on the graphics card.
    await page.evaluate(
      () => Object.assign(window.player.find('lobbyscene.btn_LevelUp'), { grayed: true }).name,
    );
    const lobby = await readPixels(page);
    await loseAndRestoreContext(page);
    expect(shareOfDifferentPixels(await readPixels(page), lobby)).toBe(0);

    await tap(page, 'lobbyscene.btn_mission');
    const missions = await readPixels(page);
    expect(shareOfDifferentPixels(missions, lobby)).toBeGreaterThan(0.5);
    await loseAndRestoreContext(page);
    expect(shareOfDifferentPixels(await readPixels(page), missions)).toBe(0);
  },
);

test('greyed rows of a scrolled list lose only their colors, and nothing is drawn outside the list', async () => {
  const { page } = await openSamplerLobby();
  await tap(page, 'lobbyscene.btn_mission');
  const top = await readPixels(page);
  const list = await page.evaluate(() => {
    const { displayObject, scrollPane } = window.player.find<List>('winNewMission.dailyMission');
    scrollPane!.position = 61;
    const { y, height } = displayObject.stageBounds();
    return { top: Math.round(y / 2), bottom: Math.round((y + height) / 2) };
  });
  const scrolled = await readPixels(page);
  expect(shareOfDifferentPixels(scrolled, top, list.top, list.bottom)).toBeGreaterThan(0.1);
  expect(shareOfDifferentPixels(scrolled, top, 0, list.top)).toBe(0);
  expect(shareOfDifferentPixels(scrolled, top, list.bottom)).toBe(0);

  await page.evaluate(() => {
    for (const row of window.player.find<List>('winNewMission.dailyMission').children) row.grayed = true;
  });

  const grey = await readPixels(page);
  expect(shareOfDifferentPixels(grey, scrolled, list.top, list.bottom)).toBeGreaterThan(0.1);
  expect(shareOfDifferentPixels(toGrey(grey), toGrey(scrolled))).toBeLessThan(0.005);
});

test('the parts of the lobby that a window covers are not drawn, and nothing visible is missing', async () => {
  const { page } = await openSamplerLobby();
  await tap(page, 'lobbyscene.btn_mission');
  const pose = (look: object) =>
    page.evaluate(look => Object.assign(window.player.find('winNewMission'), look).name, look);
  const poses = async () => {
    const pictures = [];
    for (const look of [{ scaleX: 0.63, y: 171.3 }, { rotation: 9 }, { rotation: 0, alpha: 0.5 }]) {
      await pose(look);
      pictures.push(await readPixels(page));
    }
    await pose({ scaleX: 1, y: 0, alpha: 1 });
    return pictures;
  };
  const spared = await poses();
  const fewer = await page.evaluate(countScreensFilled);

  await page.evaluate(() => {
    const gl = window.host.canvas.getContext('webgl2')!;
    gl.depthFunc(gl.ALWAYS);
    gl.depthFunc = () => {};
  });

  const whole = await poses();
  expect(whole.map((picture, at) => shareOfDifferentPixels(picture, spared[at]))).toEqual([0, 0, 0]);
  expect((await page.evaluate(countScreensFilled)) - fewer).toBeGreaterThan(1.5);
});

/** Runs in the page. Stops the lobby's animations, so that screenshots from different times can be compared. */
function stopAnimations(): void {
  const stopAll = ({ transitions = [], children = [] }: Component) => {
    for (const transition of transitions) transition.stop();
    for (const child of children) stopAll(child as Component);
  };
  stopAll(window.player.find('lobbyscene'));
  (window.player.find('lobbyscene.comp_role.roleComp').displayObject.children.at(-1) as Skeleton).stop();
}

test('a figure can be shown as a silhouette in one color, and later in its own colors again', async () => {
  const { page } = await openSamplerLobby();
  await page.evaluate(stopAnimations);
  const figure = (flat: string | null) =>
    page.evaluate(flat => {
      const { displayObject } = window.player.find('lobbyscene.comp_role.roleComp');
      Object.assign(displayObject.children.at(-1) as Skeleton, { silhouetteColor: flat });
    }, flat);
  const lobby = await readPixels(page);

  await figure('#ff00ff');

  const flat = await readPixels(page);
  const changed = shareOfDifferentPixels(flat, lobby);
  expect(changed).toBeGreaterThan(0.05);
  expect(shareOfColor(flat, [255, 0, 255])).toBeGreaterThan(0.8 * changed);
  await loseAndRestoreContext(page);
  expect(shareOfDifferentPixels(await readPixels(page), flat)).toBe(0);
  await figure(null);
  expect(shareOfDifferentPixels(await readPixels(page), lobby)).toBe(0);
});

test('when a silhouette changes to another figure, the outline of the old figure disappears at once', async () => {
  const { page } = await openSamplerLobby();
  const dress = (hasTimeToPaint: boolean) =>
    page.evaluate(hasTimeToPaint => {
      const { displayObject } = window.player.find('lobbyscene.comp_role.roleComp');
      const figure = displayObject.children.at(-1) as Skeleton;
      window.host.preciseTime = () => (hasTimeToPaint ? 0 : Number.POSITIVE_INFINITY);
      figure.silhouetteColor = '#ff00ff';
      let isLoaded = false;
      figure.load(figure.url!, () => {
        isLoaded = true;
      });
      return window.player.waitFor(() => isLoaded);
    }, hasTimeToPaint);
  const shape = async () => shareOfColor(await readPixels(page), [255, 0, 255]);
  await dress(true);
  expect(await shape()).toBeGreaterThan(0.04);
  await dress(false);
  expect(await shape()).toBe(0);
});

test('after ten minutes in the background, the lobby and a reopened window look the same as before', async () => {
  const { page } = await openSamplerLobby({ prepare: page => page.clock.install() });
  const setManual = (manual: boolean) =>
    page.evaluate(manual => Object.assign(window.host, { manual }).manual, manual);
  await page.evaluate(stopAnimations);
  await tap(page, 'lobbyscene.btn_mission');
  const missions = await readPixels(page);
  await tap(page, 'winNewMission.btn_back');
  const lobby = await readPixels(page);
  const leftAt = await page.evaluate(() => window.host.wallTime());

  await setManual(false);
  await setHidden(page, true);
  await page.clock.fastForward('10:00');
  await setHidden(page, false);
  // Give the renderer time to unload the textures that it hasn't used for a while.
  await page.clock.runFor(100);
  await setManual(true);

  expect(await page.evaluate(() => window.host.wallTime())).toBeGreaterThan(leftAt + 600_000);
  expect(shareOfDifferentPixels(await readPixels(page), lobby)).toBeLessThan(0.001);
  await tap(page, 'lobbyscene.btn_mission');
  expect(shareOfDifferentPixels(await readPixels(page), missions)).toBeLessThan(0.001);
});

test('a picture that was unloaded from the graphics card is blurred for a moment, but never missing', async () => {
  const { page } = await openSamplerLobby({ prepare: page => page.clock.install() });
  await page.evaluate(stopAnimations);
  // Wait until the game has dropped the decoded pictures. After `unload`, it must then decode them again.
  await page.clock.fastForward(6000);
  const blur = await page.evaluate(async () => {
    const { canvas, surface } = window.host;
    const { renderer } = surface;
    const gl = canvas.getContext('webgl2')!;
    const drawn = () => {
      const pixels = new Uint8Array(4 * canvas.width * canvas.height);
      renderer.render(renderer.lastObjectRendered);
      gl.readPixels(0, 0, canvas.width, canvas.height, gl.RGBA, gl.UNSIGNED_BYTE, pixels);
      return pixels;
    };
    const whole = drawn();
    const changed = () =>
      drawn().reduce((sum, value, at) => sum + Math.abs(value - whole[at]), 0) / whole.length;
    for (const source of renderer.texture.managedTextures) source?.unload();
    const atOnce = changed();
    await window.player.advance(0);
    return { atOnce, soon: changed() };
  });
  expect(blur.atOnce).toBeGreaterThan(0);
  expect(blur.atOnce).toBeLessThan(8);
  expect(blur.soon).toBe(0);
});

test.each([
  ['sect-hall-1', 'res/later/sect.png', 0.05],
  ['backdrop-night', 'res/bg/backdrop-night.jpg', 0.2],
])('the picture %s is only downloaded when it is first shown', async (name, file, covered) => {
  const { page, requested } = await openSamplerLobby();
  await page.evaluate(stopAnimations);
  const show = (url: string) =>
    page.evaluate(
      url => Object.assign(window.player.find<Loader>('lobbyscene.comp_bg.loader'), { url }).url,
      url,
    );
  const later = () => advance(page, 50).then(() => readPixels(page));
  await show('');
  const empty = await later();
  expect(requested).not.toContain(file);

  await show(`ui://game/${name}`);

  expect(shareOfDifferentPixels(await later(), empty)).toBeGreaterThan(covered);
  expect(requested.filter(path => path === file)).toEqual([file]);
});
