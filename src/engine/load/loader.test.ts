import { expect, test, vi } from 'vitest';
import { freshEngine } from '../platform/headless/startHeadless.ts';
import type { FileSource } from '../platform/Platform.ts';

async function start() {
  const files = vi.fn((url: string) => (url.includes('missing') ? undefined : new Uint8Array([7])));
  const { host, engine } = await freshEngine({ files });
  return { host, files, ...engine };
}

test('a file is fetched only once for all callers, until it is released', async () => {
  const { host, files, loader } = await start();
  const done = vi.fn();
  loader.bytes('a').then(done);
  loader.bytes('a').then(done);
  await host.advance(50);
  await loader.bytes('a').then(done);
  expect([files.mock.calls.length, done.mock.calls.length, loader.getBytes('a')?.[0]]).toEqual([1, 3, 7]);
  loader.release('a');
  expect(loader.getBytes('a')).toBeUndefined();
});

test('loading a list fails if a file is missing, and that file can be loaded later', async () => {
  const { host, files, loader } = await start();
  const [failed, rejected] = [vi.fn(), vi.fn()];
  loader.on('error', failed);
  loader.load(['a', 'missing'].map(url => ({ url, kind: 'bytes' }))).catch(rejected);
  await host.advance(50);
  expect([failed.mock.calls, rejected.mock.calls.length]).toEqual([[['missing']], 1]);
  files.mockReturnValue(new Uint8Array([1]));
  loader.bytes('missing');
  await host.advance(50);
  expect(loader.getBytes('missing')).toBeDefined();
});

test('a broken file is fetched once more without the caches', async () => {
  const { host, loader } = await start();
  vi.spyOn(host.files as FileSource, 'bytes').mockImplementation((_url, done, _came, anew) => {
    done(anew ? new Uint8Array([7]) : new Uint8Array());
    return () => {};
  });
  const done = vi.fn();
  const read = (bytes: Uint8Array) => {
    if (bytes.length === 0) throw new Error('Cut short');
    return bytes[0];
  };
  loader.read('a', read).then(done);
  await host.advance(50);
  expect(done).toHaveBeenCalledWith(7);
});

test('a file that does not arrive times out without blocking others, and is cached if it arrives later', async () => {
  const { host, engine } = await freshEngine({
    files: () => new Uint8Array([7]),
    fileDelay: url => (url === 'next' ? 0 : 40_000),
  });
  const { loader } = engine;
  const gaveUp = vi.fn();
  for (let index = 0; index < 8; index++) loader.bytes(`stuck${index}`).catch(gaveUp);
  loader.bytes('next');
  await host.advance(31_000);
  expect([gaveUp.mock.calls.length, loader.getBytes('next')?.length]).toEqual([8, 1]);
  await host.advance(10_000);
  expect(loader.getBytes('stuck0')).toBeDefined();
});

test('a slow file can load for minutes, but fails when no more data arrives', async () => {
  const { host, engine } = await freshEngine();
  const [gaveUp, abort] = [vi.fn(), vi.fn()];
  let onProgress = () => {};
  vi.spyOn(host.files as FileSource, 'bytes').mockImplementation((_url, _done, hear) => {
    onProgress = hear;
    return abort;
  });
  engine.loader.bytes('large').catch(gaveUp);
  for (let piece = 0; piece < 4; piece++) {
    await host.advance(29_000);
    onProgress();
  }
  // The phone sleeps for an hour. No data can arrive in this time, so it must not count toward the time-out.
  host.setForeground(false);
  engine.clock.pass(3_600_000);
  host.setForeground(true);
  await host.advance(15_000);
  expect(gaveUp).not.toHaveBeenCalled();
  await host.advance(15_000);
  expect([gaveUp.mock.calls.length, abort.mock.calls.length]).toEqual([1, 1]);
});

test.each([
  ['res/a.png', 'the game itself', false],
  ['/services/pictures/1.jpg', 'the game itself', false],
  ['wxfile://tmp_1.jpg', 'the game itself', false],
  ['http://tmp/1.jpg', 'the game itself', false],
  ['https://heads.example/1.jpg', 'another host', true],
  [' HTTPS://heads.example/1.jpg', 'another host', true],
  ['//heads.example/1.jpg', 'another host', true],
  ['/\\heads.example/1.jpg', 'another host', true],
  ['/services/game/bindWX.action?openId=1', 'another player', true],
])('a picture with the address "%s" counts as a file from %s', async (url, _origin, isForeign) => {
  const { host, engine } = await freshEngine();
  const ask = vi.spyOn(host.files as FileSource, 'image');
  engine.loader.folders = { 'res/': 'https://cdn.example/res/' };
  engine.loader.image(url).catch(() => {});
  expect(ask.mock.calls[0][3]).toBe(isForeign);
});

test('pictures from other hosts that never arrive do not block the game’s own files', async () => {
  const { host, engine } = await freshEngine({
    files: () => new Uint8Array([7]),
    fileDelay: url => (url === 'own' ? 0 : 600_000),
  });
  for (let friend = 0; friend < 9; friend++)
    engine.loader.image(`https://heads.example/${friend}`).catch(() => {});
  engine.loader.bytes('own');
  await host.advance(50);
  expect(engine.loader.getBytes('own')).toBeDefined();
});

test('a picture from another host is aborted if it arrives too slowly', async () => {
  const { host, engine } = await freshEngine();
  const abort = vi.fn();
  const ask = vi.spyOn(host.files as FileSource, 'image').mockReturnValue(abort);
  engine.loader.image('https://heads.example/1').catch(() => {});
  for (let drop = 0; drop < 12; drop++) {
    await host.advance(5000);
    ask.mock.calls[0][2]();
  }
  expect(abort).toHaveBeenCalledOnce();
});

test('an urgent file is loaded before the others in a long queue', async () => {
  const { host, files, loader } = await start();
  for (let index = 0; index < 30; index++) loader.bytes(`later${index}`, 2);
  loader.bytes('urgent', 0);
  await host.advance(200);
  expect(files).toHaveBeenCalledTimes(31);
  expect(files.mock.calls.findIndex(([url]) => url === 'urgent')).toBeLessThan(10);
});

test('the second try of a failed file comes before the first tries of waiting files', async () => {
  const { host, files, loader } = await start();
  loader.bytes('missing').catch(() => {});
  await host.advance(50);
  for (let index = 0; index < 30; index++) loader.bytes(`later${index}`);
  loader.bytes('missing').catch(() => {});
  await host.advance(200);
  expect(files).toHaveBeenCalledTimes(32);
  expect(files.mock.calls.findLastIndex(([url]) => url === 'missing')).toBeLessThan(12);
});

test.each([
  ['res/ani/role/a.png', 'new/res/ani/role/a.png'],
  ['new/res/ani/role/a.png', 'new/res/ani/role/a.png'],
  ['res/animation/a.png', 'res/animation/a.png'],
  ['https://example.com/res/ani/a.png', 'https://example.com/res/ani/a.png'],
  ['', ''],
])(
  'if the server has the folder "res/ani/" in "new/", the file "%s" is loaded from "%s"',
  async (url, address) => {
    const { loader } = await start();
    loader.folders = { 'res/ani/': 'new/res/ani/' };
    expect(loader.resolveUrl(url)).toBe(address);
  },
);
