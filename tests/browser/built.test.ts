import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { basename, join } from 'node:path';
import type { Page } from 'playwright-core';
import { transformWithOxc } from 'vite';
import { afterAll, beforeAll, expect, onTestFinished, test } from 'vitest';
import { newUser } from '../../hosts/shell/phone.ts';
import { DataDef } from '../../src/game/def/DataDef.ts';
import { addResourcesToPage, bundle, makeAllResources } from '../../tools/bundle.ts';
import { addressOf, startPreview } from '../../tools/server.ts';
import { OLDEST_WEB_VIEWS } from '../../tools/viteConfig.ts';
import { expectLicenseNotices } from './licenseNotices.ts';
import { findUnsupportedStyles } from './oldWebView.ts';
import { newDevice, waitUntil } from './page.ts';
import { realShell } from './realShell.ts';
import { writeReleaseSettings } from './releaseSettings.ts';

const temporaryFolder = mkdtempSync(join(tmpdir(), 'built-'));
const releaseFolder = join(temporaryFolder, 'release');
const user = newUser();
/** The folder of another build, for ordinary browsers. Its page simulates the native app, and uses the simulated services. */
const trialFolder = join(temporaryFolder, 'trial');
let releaseServer: Awaited<ReturnType<typeof startPreview>>;
let trialServer: typeof releaseServer;

beforeAll(async () => {
  mkdirSync(releaseFolder);
  releaseServer = await startPreview(releaseFolder);
  const settingsFile = writeReleaseSettings(temporaryFolder, addressOf(releaseServer));
  await bundle(releaseFolder, { settingsFile });
  await bundle(trialFolder);
  trialServer = await startPreview(trialFolder);
  // Let the browser cache all files except the page, as the release guide says.
  releaseServer.httpServer.prependListener('request', ({ url }, response) => {
    if (url !== '/?half') response.setHeader('Cache-Control', 'max-age=31536000');
  });
});

afterAll(async () => {
  await Promise.all([releaseServer.close(), trialServer.close()]);
  rmSync(temporaryFolder, { recursive: true });
});

const addRealShell = (page: Page, system = 'android') => page.addInitScript(realShell(system, user));
const readStorage = (page: Page, key: string) => page.evaluate(name => localStorage.getItem(name), key);

/** Opens a built page as a native app does, by default the page of the release. */
async function openBuilt(
  prepare?: (page: Page) => Promise<unknown>,
  { query = '?half', system = 'android', from = releaseServer } = {},
) {
  const page = await (await newDevice()).newPage();
  await addRealShell(page, system);
  const faults: string[] = [];
  page.on('pageerror', error => faults.push(String(error)));
  page.on('response', response => response.status() >= 400 && faults.push(response.url()));
  await prepare?.(page);
  await page.goto(addressOf(from) + query);
  return { page, faults };
}

/** Waits until coins gather in the lobby's bowl, which shows that the lobby runs. */
async function expectCoinsInBowl(page: Page): Promise<void> {
  const inBowl = async () =>
    JSON.parse((await readStorage(page, DataDef.GAMEDATA)) ?? 'null')?.currency.TimeCoin;
  await page.waitForResponse(/bgm\.mp3/);
  const atFirst = await inBowl();
  await waitUntil(async () => (await inBowl()) > atFirst);
}

test.each(['android', 'ios'])(
  "in a native %s app, the released game uses the app's own account, even if the link names another user",
  async system => {
    const { page, faults } = await openBuilt(undefined, {
      query: '?half&user=ann&host=browser&save=rich',
      system,
    });
    await expectCoinsInBowl(page);
    expect(await readStorage(page, DataDef.GAMEDATA_OWNER)).toBe(user.openid);
    expect(JSON.parse((await readStorage(page, DataDef.GAMEDATA))!).level).toBe(1);
    expect(await page.evaluate(() => 'player' in window)).toBe(false);
    expect(faults).toEqual([]);
  },
);

test('in an ordinary browser, the release only asks the player to open the app, whatever the link contains', async () => {
  const page = await (await newDevice()).newPage();
  const asked: string[] = [];
  page.on('request', request => asked.push(request.url()));
  for (const query of ['', '?host=ios&login=ask', '?host=browser&save=rich&user=ann', '?host=messenger']) {
    await page.goto(addressOf(releaseServer) + query);
    await page.getByText('请在手机 App 中打开游戏').waitFor();
    // Provide the native app's functions too late. The game must not start any more.
    await page.evaluate(realShell('android', user));
    await page.waitForTimeout(500);
    expect(await page.evaluate(() => [localStorage.length, 'EngineUtility' in window])).toEqual([0, false]);
    expect(await page.locator('canvas, .shell').count()).toBe(0);
  }
  expect(asked.filter(url => url.includes('/services/'))).toEqual([]);
});

test('the release contains no code and no texts of the simulated app and its ads', () => {
  const words = readFileSync('hosts/page/adPanels.ts', 'utf8').match(/[\u4e00-\u9fff]{3,}/g)!;
  expect(words.length).toBeGreaterThan(5);
  const files = readdirSync(join(releaseFolder, 'assets')).filter(file => /\.(js|css)$/.test(file));
  const texts = files.map(file => readFileSync(join(releaseFolder, 'assets', file), 'utf8')).join();
  expect([...words, 'shell_phone', '.backdrop'].filter(word => texts.includes(word))).toEqual([]);
});

test('a page built with the simulated services can be played in an ordinary browser', async () => {
  const page = await (await newDevice()).newPage();
  await page.goto(`${addressOf(trialServer)}?half&user=ann`);
  await expectCoinsInBowl(page);
  const portrait = await page.request.get(`${addressOf(trialServer)}services/pictures/aratar_5.jpg`);
  expect(portrait.ok()).toBe(true);
  // The `user=ann` in the address must be ignored: the player stays logged in to the account of the simulated phone.
  expect(await readStorage(page, 'shell_phone')).toContain(await readStorage(page, DataDef.GAMEDATA_OWNER));
});

test('the built page contains no syntax and no styles that the oldest supported web views lack', async () => {
  const read = (ending: string) =>
    readdirSync(join(trialFolder, 'assets')).flatMap(name =>
      name.endsWith(ending) ? readFileSync(join(trialFolder, 'assets', name), 'utf8') : [],
    );
  for (const script of read('.js')) {
    const lowered = (target: string | string[]) => transformWithOxc(script, 'built.js', { target });
    const [asItIs, oldest] = await Promise.all([lowered('esnext'), lowered(OLDEST_WEB_VIEWS)]);
    expect(asItIs.code === oldest.code).toBe(true);
    // Also look for lookbehinds in regular expressions, because the compiler can't translate them.
    expect(script).not.toMatch(/\(\?<[=!]/);
  }

  const [, ownStyles] = /<style>(.*?)<\/style>/s.exec(readFileSync(join(trialFolder, 'index.html'), 'utf8'))!;
  expect(findUnsupportedStyles(read('.css').join('') + ownStyles)).toEqual([]);
});

test('the built page includes the licenses of all packages that it contains', () =>
  expectLicenseNotices(releaseFolder));

test('if a script fails to load, the page tells the player and reloads, even in a browser without sound and storage', async () => {
  let hasSeenMessage = false;
  const { page, faults } = await openBuilt(async opened => {
    await opened.addInitScript(() => {
      Reflect.deleteProperty(window, 'AudioContext');
      Object.defineProperty(window, 'localStorage', { value: null });
    });
    await opened.route(/assets\/.*\.js/, route => route.abort('connectionreset'), { times: 1 });
    // The page reloads as soon as it can fetch itself. Refuse this until the test has seen the message. On a busy machine, the
    // message could otherwise be gone too early.
    await opened.route(/\?half$/, route =>
      hasSeenMessage || route.request().isNavigationRequest() ? route.continue() : route.abort(),
    );
  });
  await page.getByText('网络连接失败，正在重新加载').waitFor();
  hasSeenMessage = true;
  await page.waitForResponse(/res\/bg\//);
  expect([await page.locator('#opening').count(), faults]).toEqual([0, []]);
});

test.each([
  { trouble: 'a script that keeps changing', files: /assets\/.*\.js/, status: 200 },
  { trouble: 'a loss of script and styles together', files: /assets\/.*\.(js|css)/, status: 503 },
])(
  'the page reloads only once, as soon as the server can be reached, after $trouble',
  async ({ files, status }) => {
    const asked: string[] = [];
    let readings = 0;
    const lose = async (opened: Page) => {
      const contentType = 'text/javascript';
      await opened.route(files, route =>
        route.fulfill({ status, contentType, body: `reading ${++readings}` }),
      );
      opened.on('request', request => {
        if (request.url().endsWith('?half')) asked.push(request.resourceType());
      });
    };
    // Use the page from `trialServer`, because a release has no separate stylesheet that could fail to load.
    const { page } = await openBuilt(lose, { from: trialServer });
    await page.waitForEvent('load');
    expect(asked).toEqual(['document', 'fetch', 'document']);
  },
);

test('a page that has read the same incomplete script twice downloads it again only after it is repaired, and then starts the game', async () => {
  const assets = join(releaseFolder, 'assets');
  const script = readdirSync(assets).find(name => /^index-.*\.js$/.test(name))!;
  const file = join(assets, script);
  const whole = readFileSync(file);
  onTestFinished(() => writeFileSync(file, whole));
  writeFileSync(file, whole.subarray(0, whole.length / 2));
  const statuses: number[] = [];
  releaseServer.httpServer.on('request', ({ url }, response) => {
    if (url?.endsWith(script)) response.once('finish', () => statuses.push(response.statusCode));
  });
  const { page } = await openBuilt(opened => opened.clock.install());
  await page.getByText('请更新浏览器，或换一个浏览器').waitFor();
  await page.clock.runFor(70_000);
  await waitUntil(() => statuses.length > 2);
  expect(statuses).toEqual([200, 200, 304]);

  writeFileSync(file, whole);
  const inLobby = page.waitForResponse(/bgm\.mp3/);
  await waitUntil(async () => {
    // On a busy machine, the page can start its next pause late. So move its clock until it has asked again.
    await page.clock.runFor(10_000);
    return statuses.length > 3;
  });
  await inLobby;
});

/** Runs in the page. Imitates WebKit, which shows an incomplete picture as empty. Other browsers report an error. */
function decodeCutPicturesAsWebKit(): void {
  const unpack = window.createImageBitmap.bind(window) as (...given: unknown[]) => Promise<ImageBitmap>;
  Object.assign(window, {
    createImageBitmap: (...given: unknown[]) => unpack(...given).catch(() => unpack(new ImageData(8, 8))),
  });
}

test('if a player opens the game while its files are still being copied to the server, it starts anyway and loads the complete files later', async () => {
  const copied = readdirSync(releaseFolder, { recursive: true, encoding: 'utf8' }).filter(path =>
    /index-.*\.js$|fui.game\.obj$|fui.game_atlas0\.png$/.test(path),
  );
  expect(copied).toHaveLength(3);
  const sent: string[] = [];
  for (const path of copied) {
    const file = join(releaseFolder, path);
    const whole = readFileSync(file);
    writeFileSync(file, whole.subarray(0, whole.length / 2));
    releaseServer.httpServer.on('request', ({ url }, response) => {
      if (!url?.endsWith(basename(path))) return;
      sent.push(path);
      response.once('finish', () => writeFileSync(file, whole));
    });
  }
  const page = await (await newDevice()).newPage();
  await addRealShell(page);
  await page.addInitScript(decodeCutPicturesAsWebKit);
  for (let visit = 0; visit < 2; visit++) {
    const inLobby = page.waitForResponse(/bgm\.mp3/);
    await page.goto(`${addressOf(releaseServer)}?half`);
    await inLobby;
  }
  expect(sent.sort()).toEqual([...copied, ...copied].sort());
});

test('if a release changes one file, only its folder gets a new address, and the old files stay on the server for pages that are still open', async () => {
  const page = await (await newDevice()).newPage();
  await addRealShell(page);
  /** Opens the page, and returns the addresses of the resources that it loads at first. */
  const start = async () => {
    const addresses = new Map<string, string>();
    page.on('request', request => {
      const [path] = /res\/.*/.exec(request.url()) ?? [];
      if (path) addresses.set(path, request.url());
    });
    const tables = page.waitForResponse(/config\.zip/);
    await page.goto(`${addressOf(releaseServer)}?half`);
    await tables;
    page.removeAllListeners('request');
    return addresses;
  };
  const read = async (address = '') => (await page.request.get(address)).body();
  const changed = 'res/fui/loading.obj';
  const first = await start();
  const former = await read(first.get(changed));

  const file = join(releaseFolder, 'changed.obj');
  writeFileSync(file, Buffer.concat([former, Buffer.of(0)]));
  const entries = await makeAllResources();
  addResourcesToPage(
    releaseFolder,
    entries.map(entry => (entry.path === changed ? { ...entry, file } : entry)),
  );
  expect(former.equals(await read(first.get(changed)))).toBe(true);
  const next = await start();
  expect(await read(next.get(changed))).toHaveLength(former.length + 1);
  const paths = [...next.keys()];
  expect(paths).toContain('res/fui/loading_atlas0.png');
  expect(paths.filter(path => next.get(path) !== first.get(path))).toEqual(
    paths.filter(path => path.startsWith('res/fui/')),
  );
});
