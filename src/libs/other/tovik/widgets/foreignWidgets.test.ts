/*
 * Checks how promoted apps appear on doubles of two foreign engines: as a strip on the second, and
 * as a grid or a strip on the third. Each test gets its engine from a setup function and creates a
 * widget on it, after registering in `files` any pictures it needs. `advance` then lets loading
 * finish or moves time on to the next pulse or scroll. Results are read from the fake nodes, and
 * opened apps from a spy on `Ad.click`.
 */
import { describe, expect, test, vi } from 'vitest';
import {
  advance,
  type FakeNode,
  type FakeObject,
  onSecondEngine,
  onThirdEngine,
} from '../../../../../tests/doubles/foreignEngines.ts';
import type { BoxItem } from '../types.ts';

const BLACK = { r: 0, g: 0, b: 0, a: 128 };

const apps = (count: number): BoxItem[] =>
  Array.from({ length: count }, (_, adid) => ({ adid, icon: 'icon.png' }));

describe('second engine', () => {
  async function strip(items: BoxItem[]) {
    const run = await onSecondEngine();
    run.files.set('icon.png', {});
    const view = (new run.tovik.SecondEnginePlatform().showSuggestBottom(items) as FakeObject)
      .children[2] as FakeObject & { scrollLeft: number };
    await advance(0);
    return { ...run, view, cells: (view.children[0] as FakeObject).children as FakeObject[] };
  }

  // Three icons are 215 px apart. Six are half as far apart, 107.5 px, so the last one is at
  // 587.5.
  test.each([
    [1, [50]],
    [3, [50, 265, 480]],
    [6, [50, 157.5, 265, 372.5, 480, 587.5]],
  ])('the strip of promoted apps spaces %i icons evenly', async (count, places) => {
    expect((await strip(apps(count))).cells.map(cell => cell.x)).toEqual(places);
  });

  test('the strip of promoted apps enlarges one icon after the other, and skips a missing icon', async () => {
    const items = apps(7);
    items[1].icon = 'missing.png';
    const { view, cells, pulsed } = await strip(items);
    await advance(7 * 5000 + 6 * 1400);
    // The indexes have no gap although the second app has no picture, so a failed icon leaves no
    // empty turn. After the sixth icon, the strip begins again at the first and scrolls back to 0.
    expect([pulsed.map(cell => cells.indexOf(cell as FakeObject)), view.scrollLeft]).toEqual([
      [0, 1, 2, 3, 4, 5],
      215,
    ]);
    await advance(5000);
    expect([pulsed.at(-1), view.scrollLeft]).toEqual([cells[0], 0]);
  });
});

describe('third engine', () => {
  // The grid stops at six cells, so the seventh app is left out. An empty grid is as large as a
  // full one.
  test.each([
    [0, 600, 500, 0],
    [2, 410, 260, 2],
    [7, 600, 500, 6],
  ])(
    'the grid for %i promoted apps is %i x %i px and shows %i of the apps',
    async (count, width, height, shown) => {
      const { tovik } = await onThirdEngine();
      const root = tovik.ui.ThirdEngineADGridUI.create(apps(count), BLACK) as FakeNode;
      expect([root.width, root.height, root.all('itemCacheNode').length]).toEqual([width, height, shown]);
      expect([root.all('bg')[0].opacity, root.all('bgFrame')[0].active]).toEqual([128, false]);
    },
  );

  test('the grid of promoted apps animates only icons that have a description file, and opens the touched app', async () => {
    const { tovik, files } = await onThirdEngine();
    const click = vi.spyOn(tovik.Ad, 'click').mockImplementation(() => true as never);
    // The frames are listed in reverse. The clip must still play 0 before 1, so it can't simply
    // keep the order of the description file.
    const frames = [1, 0].map(number => ({
      filename: `${number}.png`,
      frame: { x: number, y: 0, w: 1, h: 1 },
    }));
    // The width of 7 marks the plain icon. It proves that the second app, which has an atlas
    // picture but no description file, falls back to `icon.png`.
    files.set('icon.png', { width: 7 }).set('atlas.png', {}).set('atlas.json', { frames });
    const items = [
      { atlas_photo: 'atlas.png', atlas_config: 'atlas.json', title: '<i>&', is_bold: 2 },
      { atlas_photo: 'atlas.png', icon: 'icon.png', title: '一二三四五六' },
    ];
    const root = tovik.ui.ThirdEngineADGridUI.create(items, BLACK, BLACK) as FakeNode;
    await advance(0);
    expect(root.all('itemIconNode').map(node => node.components)).toMatchObject([
      {
        animation: {
          playing: 'gifAnim',
          clip: { framesPerSecond: 16, frames: [{ cut: { x: 0 } }, { cut: { x: 1 } }] },
        },
      },
      { sprite: { spriteFrame: { texture: { width: 7 } } } },
    ]);
    // The first title has four characters and stays whole, though escaping makes it longer. The
    // second has six and is cut after four.
    expect(root.all('itemTitleLabelNode').map(node => node.components.richText.string)).toEqual([
      '<b>&lt;i&gt;&amp;</b>',
      '一二三四...',
    ]);
    root.all('itemCacheNode')[1].emit('touchend');
    expect(click.mock.calls).toEqual([[items[1]]]);
  });

  test('the strip of promoted apps opens no app at the end of a drag, but opens one at the next tap', async () => {
    const { tovik } = await onThirdEngine();
    const click = vi.spyOn(tovik.Ad, 'click').mockImplementation(() => true as never);
    const items = apps(6);
    const root = tovik.ui.ThirdEngineADListUI.create(items, BLACK) as FakeNode;
    const cells = root.all('itemCacheNode');
    cells[0].emit('touchstart');
    // The drag cancels only the tap in progress. The touchstart on the next cell makes taps count
    // again.
    root.all('nodeScroll')[0].emit('dragged');
    cells[0].emit('touchend');
    cells[1].emit('touchstart');
    cells[1].emit('touchend');
    expect(click.mock.calls).toEqual([[items[1]]]);
  });

  test('the strip of promoted apps scrolls to its end and back by itself', async () => {
    const { tovik } = await onThirdEngine();
    const root = tovik.ui.ThirdEngineADListUI.create(apps(6), BLACK) as FakeNode;
    const [scroll] = root.all('nodeScroll');
    const hidden = () => root.all('itemIconNode').flatMap((node, index) => (node.active ? [] : index));
    expect(root.all('mContent')[0].width).toBe(987);
    const steps = [];
    for (let step = 0; step < 4; step++) {
      await advance(5000);
      steps.push([scroll.components.scrollView.fraction, ...hidden()]);
    }
    // The strip moves by half its way every 5000 ms and turns round at each end. Icon 0 is hidden
    // at the far end, icon 5 at the start. A touch brings the hidden icon back.
    expect(steps).toEqual([[0.5], [1, 0], [0.5], [0, 5]]);
    scroll.emit('touchstart');
    expect(hidden()).toEqual([]);

    const next = tovik.ui.ThirdEngineADListUI.create(apps(1), BLACK) as FakeNode;
    await advance(5000);
    expect([root.isValid, next.all('itemCacheNode')[0].pulses]).toEqual([false, 1]);
  });
});
