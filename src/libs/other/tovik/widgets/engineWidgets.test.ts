/*
 * Runs the widgets for promoted apps in a headless engine with made-up files, and checks the
 * resulting nodes and the reported taps. `startEngineWithSdk` prepares engine, SDK and a recorder
 * for clicks for each test. `host.advance` then lets time pass, so that files load and frames run.
 */
import { expect, test, vi } from 'vitest';
import type { Node, Picture } from '../../../../engine/index.ts';
import { freshEngine } from '../../../../engine/platform/headless/startHeadless.ts';
import type { BoxItem } from '../types.ts';

const frame = (number: number) => ({
  filename: `${number}.png`,
  frame: { x: number * 100, y: 0, w: 100, h: 100 },
});
/**
 * Files that aren't listed here, such as "a.gif", fail to load. The atlas lists its frames as 2,
 * 0, 1, so that only sorting by number gives the right order.
 */
const FILES: Record<string, Uint8Array | { width: number; height: number }> = {
  'icon.png': { width: 100, height: 100 },
  'late.png': { width: 100, height: 100 },
  'atlas.png': { width: 300, height: 100 },
  'atlas.json': new TextEncoder().encode(JSON.stringify({ frames: [2, 0, 1].map(frame) })),
};

const apps = (count: number, fields: BoxItem = {}) =>
  Array.from({ length: count }, (_, adid) => ({ adid, icon: 'icon.png', ...fields }));

async function startEngineWithSdk() {
  const { host, engine } = await freshEngine({
    files: url => FILES[url],
    fileDelay: url => (url === 'late.png' ? 500 : 0),
  });
  const { tovik } = await import('../extras.ts');
  // This is the live list of calls, so a test can read it again after further taps.
  const clicks = vi.spyOn(tovik.Ad, 'click').mockImplementation(() => true as never).mock.calls;
  const panelOf = (view: Node) => view.children.find(child => child instanceof engine.Clip)!.content;
  return { host, engine, tovik, clicks, panelOf, iconsOf: (view: Node) => panelOf(view).children as Node[] };
}

test('an animated icon shows its frames in numerical order, even after another icon with the same picture was destroyed', async () => {
  const { host, engine, tovik } = await startEngineWithSdk();
  const loading = [1, 2].map(() =>
    tovik.gif.EngineAtlasAnimLoader.Load('atlas.png', 'atlas.json', '', '一二三四五六'),
  );
  await host.advance(50);
  const [first, second] = await Promise.all(loading);
  first.Destroy();
  const [icon, bar] = second.View.children as Picture[];
  const lefts = Array.from({ length: 9 }, () => {
    second.Update();
    return icon.texture!.frame.x;
  });
  // Each frame lasts three updates. The first value is read after one update, so frame 0 appears
  // only twice at the start.
  expect(lefts).toEqual([0, 0, 100, 100, 100, 200, 200, 200, 0]);
  // Both icons share one picture, which must survive the destruction of the first icon.
  expect([icon.texture!.source.destroyed, engine.loader.getImage('atlas.png')!.destroyed]).toEqual([
    false,
    false,
  ]);
  expect([second.View.height, bar.children.find(child => child instanceof engine.Text)!.text]).toEqual([
    125,
    '一二三四...',
  ]);
});

test('the grid of promoted apps shows a still icon for an app whose animated icon fails to load', async () => {
  const { host, engine, tovik, clicks, iconsOf } = await startEngineWithSdk();
  // These icons take 500 ms to load, but the second `Create` replaces them at once. They must not
  // turn up in the panel afterwards.
  tovik.ui.EngineADGridUI.Create(apps(2, { icon: 'late.png' }));
  const items = [...apps(6), { adid: 6, icon: 'icon.png', atlas_photo: 'a.gif', atlas_config: 'a.json' }, {}];
  const view = engine.stage.addChild(tovik.ui.EngineADGridUI.Create(items));
  await host.advance(600);
  // Of the eight items, the empty one gets no icon.
  expect(iconsOf(view)).toHaveLength(7);
  expect(iconsOf(view)[6]).toMatchObject({ x: 90, y: 610 });
  expect(items[6]).toMatchObject({ atlas_photo: '', atlas_config: '' });
  // The clipped area starts at x = 30 and the second icon is centred at 350 within it, which makes
  // 380.
  host.tap(380, 100);
  expect(clicks).toEqual([[items[1]]]);
});

test('the strip of promoted apps scrolls by itself, and stops while the player touches it', async () => {
  const { host, engine, tovik, clicks, panelOf } = await startEngineWithSdk();
  const view = engine.stage.addChild(tovik.ui.EngineADListUI.Create(apps(5)));
  const panel = panelOf(view);
  const after = (ms: number) => host.advance(ms).then(() => panel.x);
  // Five icons of 125 px and four gaps of 10 px make 665 px. The strip moves 155 px to its left
  // end, then rests there for a second.
  expect(await after(3000)).toBe(510 - 665);
  // The rest is over by now, and the strip is on its way back.
  expect(await after(1500)).toBeGreaterThan(-155);

  const before = panel.x;
  host.press(200, 80);
  expect(await after(500)).toBe(before);
  // 30 px is beyond the tolerance of 14 px, so the release must not count as a tap.
  host.move(170, 80);
  host.release(170, 80);
  expect([panel.x, clicks]).toEqual([before - 30, []]);
  // The area starts at x = 60, and the second icon is centred at 62.5 + 135 = 197.5 within the
  // strip, so 200 hits it.
  host.tap(60 + panel.x + 200, 80);
  expect(clicks).toMatchObject([[{ adid: 1 }]]);
});

test('EngineADSingleUI fits the icon of a promoted app into its box, and reports taps on it', async () => {
  const { host, engine, tovik } = await startEngineWithSdk();
  const heard = vi.fn();
  const box = engine.stage.addChild(
    tovik.ui.EngineADSingleUI.Create(apps(1, { title: '锦鲤' })[0], 60, false, heard),
  );
  await host.advance(100);
  expect((box.children[0] as Node).stageBounds()).toMatchObject({ width: 60, height: 60 });
  host.tap(30, 30);
  expect(heard.mock.calls).toEqual([[false, true]]);
  // A box without a parent counts as discarded, so the next frame destroys its icon.
  box.removeFromParent();
  await host.advance(50);
  expect(box.children).toEqual([]);
});
