/*
 * Puts one picture on a 720 x 1280 stage and compares the box that is drawn, margin included, with
 * the expected one. `show` returns `drawn`, which measures the picture's view anew at each call.
 * The loading tests set `url` and then advance the host's clock, because a file from the web
 * arrives later.
 */
import { expect, test, vi } from 'vitest';
import { stageWith } from '../../../tests/ui/stageWith.ts';
import type { ChildData, Image } from '../index.ts';

async function show(data: Partial<ChildData>) {
  const children = [{ kind: 'image', name: 'it', ...data } as ChildData];
  const stage = await stageWith({ main: { width: 720, height: 1280, children } });
  const image = stage.child<Image>('it');
  const drawn = () => {
    const { x, y, width, height } = image.displayObject.children[0].getBounds();
    // Adding 0 turns -0 into 0, because `toEqual` tells them apart.
    return [x, y, width, height].map(value => Math.round(value) + 0);
  };
  return { ...stage, image, drawn };
}

// The margin is scaled with the picture. When 40 px are stretched to 80 px, a margin of 10 px
// becomes 20 px, so 80 + 2 * 20 = 120 px are drawn, starting at -20.
test.each<[string, Partial<ChildData>, number[]]>([
  ['at its own size', { picture: 'red' }, [-10, -10, 60, 60]],
  ['stretched', { picture: 'red', width: 80, height: 40 }, [-20, -10, 120, 60]],
  ['in nine slices', { picture: 'frame', width: 300, height: 200 }, [-10, -10, 320, 220]],
  ['in three slices, scaled to the height', { picture: 'fill', width: 300, height: 52 }, [-20, -20, 340, 92]],
  ['as a bead where a fill is nearly empty', { picture: 'fill', width: 13, height: 26 }, [-2, 2, 18, 23]],
  ['contained in a loader', { kind: 'loader', picture: '绿', width: 40, height: 40 }, [-5, 5, 50, 30]],
])(
  'the margin around a picture does not make the picture itself smaller (drawn %s)',
  async (_how, data, bounds) => {
    expect((await show(data)).drawn()).toEqual(bounds);
  },
);

test('if the picture at a web address cannot be loaded, the default picture is shown instead', async () => {
  const { image, drawn, host } = await show({ kind: 'loader', picture: 'red', width: 40, height: 40 });
  const [designed, fetched] = [drawn(), [0, 10, 40, 20]];
  image.url = 'https://host/late.png';
  // Replaces the first address while its file is still loading. The late file must not cover this
  // picture.
  image.url = 'ui://test/绿';
  await host.advance(200);
  expect(drawn()).toEqual([-5, 5, 50, 30]);
  image.url = 'https://host/other.png';
  await host.advance(200);
  expect([drawn(), image.width, image.height]).toEqual([fetched, 40, 40]);
  image.url = 'https://host/missing.png';
  await host.advance(200);
  expect(drawn()).toEqual(designed);
  image.url = '';
  expect(drawn()).toEqual([0, 0, 0, 0]);
});

test('a failed picture is requested again while it is visible, and soon after it becomes visible again', async () => {
  const { image, host, engine } = await show({ kind: 'loader', picture: 'red', width: 40, height: 40 });
  const url = 'https://host/missing.png';
  // The spy must exist before `url` is set, or the first request wouldn't be counted.
  const ask = vi.spyOn(engine.loader, 'image');
  image.url = url;
  await host.advance(7000);
  expect(ask).toHaveBeenCalledTimes(3);
  image.visible = false;
  await host.advance(600_000);
  expect(ask).toHaveBeenCalledTimes(3);
  image.visible = true;
  await host.advance(2100);
  expect(ask).toHaveBeenCalledTimes(4);
});
