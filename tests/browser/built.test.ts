import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { basename, join } from 'node:path';
import type { Page } from 'playwright-core';
import { transformWithOxc } from 'vite';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { DataDef } from '../../src/game/def/DataDef.ts';
import { allResources, bundle, furnish } from '../../tools/bundle.ts';
import { addressOf, startPreview } from '../../tools/server.ts';
import { OLDEST_WEB_VIEWS } from '../../tools/viteConfig.ts';
import { expectNotices } from './notices.ts';
import { newStyles } from './oldWebView.ts';
import { newDevice } from './page.ts';

const folder = mkdtempSync(join(tmpdir(), 'built-'));
const patience = { timeout: 60_000, interval: 250 };
let server: Awaited<ReturnType<typeof startPreview>>;

beforeAll(async () => {
  await bundle(folder);
  server = await startPreview(folder);
  // As the README asks of a server: all but the page is kept for good.
  server.httpServer.prependListener('request', ({ url }, response) => {
    if (url !== '/?half') response.setHeader('Cache-Control', 'max-age=31536000');
  });
}, 400_000);

afterAll(async () => {
  await server.close();
  rmSync(folder, { recursive: true });
});

async function openBuilt(prepare?: (page: Page) => Promise<unknown>, query = '?half') {
  const page = await (await newDevice()).newPage();
  const faults: string[] = [];
  page.on('pageerror', error => faults.push(String(error)));
  page.on('response', response => response.status() >= 400 && faults.push(response.url()));
  await prepare?.(page);
  await page.goto(addressOf(server) + query);
  return { page, faults };
}

test('the built page starts, and coins gather in the bowl of its lobby', async () => {
  const { page, faults } = await openBuilt();
  // The built page has no player to ask, but only a lobby that stands throws coins.
  const inBowl = () =>
    page.evaluate(
      key => JSON.parse(localStorage.getItem(key) ?? 'null')?.currency.TimeCoin,
      DataDef.GAMEDATA,
    );
  await page.waitForResponse(/bgm\.mp3/, patience);
  const atFirst = await inBowl();
  await vi.waitUntil(async () => (await inBowl()) > atFirst, patience);
  expect(faults).toEqual([]);
  expect(await page.evaluate(() => 'player' in window)).toBe(false);
});

test('no link puts whoever follows it into the account that it names', async () => {
  const { page } = await openBuilt(undefined, '?half&user=ann');
  const stored = (key: string) => page.evaluate(key => localStorage.getItem(key), key);
  await vi.waitUntil(() => stored(DataDef.GAMEDATA_OWNER), patience);
  expect(await stored('shell_phone')).toContain(await stored(DataDef.GAMEDATA_OWNER));
});

test('the built page has no syntax and no styles that its oldest web views lack', async () => {
  const read = (ending: string) => {
    const name = readdirSync(join(folder, 'assets')).find(file => file.endsWith(ending))!;
    return readFileSync(join(folder, 'assets', name), 'utf8');
  };
  const script = read('.js');
  const lowered = (target: string | string[]) => transformWithOxc(script, 'built.js', { target });
  const [asItIs, oldest] = await Promise.all([lowered('esnext'), lowered(OLDEST_WEB_VIEWS)]);
  expect(asItIs.code === oldest.code).toBe(true);
  // A pattern that looks behind can't be lowered.
  expect(script).not.toMatch(/\(\?<[=!]/);

  const [, ownStyles] = /<style>(.*?)<\/style>/s.exec(readFileSync(join(folder, 'index.html'), 'utf8'))!;
  expect(newStyles(read('.css') + ownStyles)).toEqual([]);
});

test('the built page brings the notices of all that it has from others', () => expectNotices(folder));

test('a broken link is told and the page loads again, also where there is neither sound nor storage', async () => {
  const { page, faults } = await openBuilt(async opened => {
    await opened.addInitScript(() => {
      Reflect.deleteProperty(window, 'AudioContext');
      Object.defineProperty(window, 'localStorage', { value: null });
    });
    await opened.route(/assets\/.*\.js/, route => route.abort('connectionreset'), { times: 1 });
  });
  await page.getByText('网络连接失败，正在重新加载').waitFor();
  await page.waitForResponse(/res\/bg\//, patience);
  expect([await page.locator('#opening').count(), faults]).toEqual([0, []]);
});

test.each([
  { trouble: 'a script that differs at each reading', files: /assets\/.*\.js/, status: 200 },
  { trouble: 'script and styles that are lost together', files: /assets\/.*\.(js|css)/, status: 503 },
])('after $trouble the page waits until it is there, and loads once', async ({ files, status }) => {
  const asked: string[] = [];
  let readings = 0;
  const { page } = await openBuilt(async opened => {
    const contentType = 'text/javascript';
    await opened.route(files, route => route.fulfill({ status, contentType, body: `reading ${++readings}` }));
    opened.on('request', request => {
      if (request.url().endsWith('?half')) asked.push(request.resourceType());
    });
  });
  await page.waitForEvent('load');
  expect(asked).toEqual(['document', 'fetch', 'document']);
});

/** Runs in the page. What there is of a picture that was cut short is an empty one to WebKit. */
function unpackAsWebKit(): void {
  const unpack = window.createImageBitmap.bind(window) as (...given: unknown[]) => Promise<ImageBitmap>;
  Object.assign(window, {
    createImageBitmap: (...given: unknown[]) => unpack(...given).catch(() => unpack(new ImageData(8, 8))),
  });
}

test('who asks for files while they are being copied to the server plays all the same, and gets them whole', async () => {
  const copied = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter(path =>
    /index-.*\.js$|fui.game\.obj$|fui.game_atlas0\.png$/.test(path),
  );
  expect(copied).toHaveLength(3);
  const sent: string[] = [];
  for (const path of copied) {
    const file = join(folder, path);
    const whole = readFileSync(file);
    writeFileSync(file, whole.subarray(0, whole.length / 2));
    server.httpServer.on('request', ({ url }, response) => {
      if (!url?.endsWith(basename(path))) return;
      sent.push(path);
      response.once('finish', () => writeFileSync(file, whole));
    });
  }
  const page = await (await newDevice()).newPage();
  await page.addInitScript(unpackAsWebKit);
  for (let visit = 0; visit < 2; visit++) {
    const inLobby = page.waitForResponse(/bgm\.mp3/, patience);
    await page.goto(`${addressOf(server)}?half`);
    await inLobby;
  }
  expect(sent.sort()).toEqual([...copied, ...copied].sort());
});

test('a new release reaches who has the last one in his cache, and whoever still plays that one keeps it', async () => {
  const page = await (await newDevice()).newPage();
  const start = async () => {
    const layout = page.waitForResponse(/loading\.obj/, patience);
    await page.goto(`${addressOf(server)}?half`);
    return layout;
  };
  const first = await start();
  const former = await first.body();

  const file = join(folder, 'changed.obj');
  writeFileSync(file, Buffer.concat([former, Buffer.of(0)]));
  const entries = await allResources();
  furnish(
    folder,
    entries.map(entry => (entry.path === 'res/fui/loading.obj' ? { ...entry, file } : entry)),
  );
  const stillThere = await page.request.get(first.url());
  expect(former.equals(await stillThere.body())).toBe(true);
  const next = await start();
  expect(await next.body()).toHaveLength(former.length + 1);
});
