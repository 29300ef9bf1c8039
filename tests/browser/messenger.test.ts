import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import sharp from 'sharp';
import { build } from 'vite';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { recordAsText } from '../../hosts/saves.ts';
import { servicesMiddleware } from '../../services/middleware.ts';
import { DataDef } from '../../src/game/def/DataDef.ts';
import { LoadDef } from '../../src/game/def/LoadDef.ts';
import { bundleForMessenger } from '../../tools/messenger/bundleForMessenger.ts';
import { viteConfig } from '../../tools/viteConfig.ts';
import type { Report } from './bareWorker.ts';
import { expectLicenseNotices } from './licenseNotices.ts';
import { openPage, TALL_PHONE, waitForLobby, waitUntil } from './page.ts';
import { writeReleaseSettings } from './releaseSettings.ts';

declare global {
  interface Window {
    phone: Worker;
  }
}

/** In this save, the guide for new players has reached the level-up. While the guide runs, no window opens by itself. */
const SAVE_BEFORE_LEVEL_UP = { level: 5, guidelist: [1, 0, 0, 0], currency: { Coin: 5_000_000 } };
const LEVEL_UP = 'lobbyscene.btn_LevelUp';
/** Keeps new browser functions, which tests remove by default. The code that simulates the messenger app needs them. */
const MODERN_BROWSER = { keepsNewFunctions: true };

const HOST_NAMES = 'wx, console, setTimeout, clearTimeout, setInterval, clearInterval, requestAnimationFrame';

const folder = mkdtempSync(join(tmpdir(), 'messenger-'));
const built = join(folder, 'built');
const services = servicesMiddleware({});
const server = createServer((request, response) =>
  services(request, response, async () => {
    const path = decodeURI(new URL(request.url!, 'http://phone').pathname);
    const content =
      path === '/'
        ? '<link rel="icon" href="data:,"><body style="margin:0">'
        : await readFile(join(built, path));
    const type = path.endsWith('.js') ? 'text/javascript' : 'text/html';
    // Forbid `eval` and the like, as the real messenger does.
    response
      .writeHead(200, { 'Content-Type': type, 'Content-Security-Policy': "script-src 'self'" })
      .end(content);
  }),
);
let address: string;

beforeAll(async () => {
  await new Promise<void>(listening => server.listen(0, '127.0.0.1', listening));
  address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  await bundleForMessenger(built, writeReleaseSettings(folder, address));
  // Some hosts provide `wx`, the console and the timers as variables that every script can see, but not as properties of the
  // global object. Do the same here, so that the test fails if the game needs such properties.
  writeFileSync(
    join(built, 'names.js'),
    `const { ${HOST_NAMES} } = GameGlobal;\nfor (const name of '${HOST_NAMES}'.split(', ')) delete GameGlobal[name];`,
  );
  const input = join(import.meta.dirname, 'bareWorker.ts');
  const rolldownOptions = { input, output: { format: 'iife' as const, entryFileNames: 'phone.js' } };
  await build({
    ...viteConfig,
    logLevel: 'warn',
    build: { outDir: built, emptyOutDir: false, rolldownOptions },
  });
});

afterAll(() => {
  server.close().closeAllConnections();
  rmSync(folder, { recursive: true });
});

/** The height of the band at the top of the screen that is kept free for the messenger's menu. */
const MENU_BAND_PX = 60;

/** Returns the difference between the darkest and the brightest pixel in the upper `height` px of a column of the screen. */
async function contrastAt(page: Page, left: number, height = page.viewportSize()!.height): Promise<number> {
  const column = await sharp(await page.screenshot())
    .extract({ left, top: 0, width: 1, height })
    .greyscale()
    .raw()
    .toBuffer();
  return Math.max(...column) - Math.min(...column);
}

const tap = (page: Page, x: number, y: number) =>
  page.evaluate(at => window.phone.postMessage({ tap: at }), { x, y });

const levelUpButtonOn = (page: Page) =>
  page.evaluate(async path => {
    await window.player.waitFor(() => window.player.canTap(path), 90_000);
    return window.player.pointOf(path);
  }, LEVEL_UP);

const readReport = (page: Page) =>
  page.evaluate(
    () =>
      new Promise<Report>(resolve => {
        window.phone.onmessage = ({ data }) => resolve(data);
        window.phone.postMessage('report');
      }),
  );

test.each([
  ['a phone', 360, true],
  ['a tablet with WebGL 1', 480, false],
])(
  'on %s, the built mini-game can be played with only the functions that the messenger provides',
  async (_, width, hasWebGL2) => {
    // Look up the button's position on the development page, because the built game has no `player` to ask.
    const { page } = await openPage(`?half&save=${JSON.stringify(SAVE_BEFORE_LEVEL_UP)}`, MODERN_BROWSER);
    const button = await levelUpButtonOn(page);

    await page.setViewportSize({ width, height: 640 });
    await page.goto(address);
    const start = {
      screen: { screenWidth: width, screenHeight: 640 },
      hasWebGL2,
      fontFiles: LoadDef.RES_FONTS.map(({ url }) => url.replace('.woff2', '.ttf')),
      storage: [[DataDef.GAMEDATA, recordAsText(SAVE_BEFORE_LEVEL_UP)]],
    };
    await page.evaluate(given => {
      const screen = document.body.appendChild(document.createElement('canvas'));
      screen.style.cssText = 'display:block;width:100vw;height:100vh';
      const canvas = screen.transferControlToOffscreen();
      window.phone = new Worker('phone.js');
      window.phone.postMessage({ start: { ...given, canvas } }, [canvas]);
    }, start);

    const level = async () => JSON.parse(String((await readReport(page)).storage[DataDef.GAMEDATA])).level;
    await waitUntil(async () => (await readReport(page)).sounds.includes('lobby/res/sound/bgm.mp3'));
    // The game's stage fills the height below the messenger's menu.
    const scale = (640 - MENU_BAND_PX) / 1280;
    const border = Math.floor((width - 720 * scale) / 2);
    // Repeat the tap until it works. Taps do nothing before the loading curtain has opened.
    await waitUntil(async () => {
      await tap(page, border + button.x * scale, MENU_BAND_PX + button.y * scale);
      return (await level()) > SAVE_BEFORE_LEVEL_UP.level;
    });

    expect(await contrastAt(page, width / 2)).toBeGreaterThan(100);
    expect(await contrastAt(page, width / 2, MENU_BAND_PX - 2)).toBe(0);
    expect(await contrastAt(page, border - 2)).toBe(0);
    const { missingSubpackages, complaints } = await readReport(page);
    expect(complaints).toEqual([]);
    expect(missingSubpackages).not.toContain('lobby');
    expect(missingSubpackages.length).toBeGreaterThan(5);
  },
);

test('the built mini-game contains every script that its manifest names', () => {
  const read = (path: string) => readFileSync(join(built, path), 'utf8');
  const { workers, openDataContext, subpackages } = JSON.parse(read('game.json'));
  const roots = subpackages.map(({ root }: { root: string }) => `${root}game.js`);
  for (const script of [`${workers}/gif.js`, `${openDataContext}/index.js`, ...roots])
    expect(read(script)).not.toBe('');
});

test('the built mini-game includes the licenses of all packages that it contains, and each font file includes its own', () => {
  expectLicenseNotices(built);
  for (const { url } of LoadDef.RES_FONTS) {
    const font = readFileSync(join(built, url.replace('.woff2', '.ttf')), 'latin1').replaceAll('\0', '');
    expect(/Project Authors|Reserved Font Name 'Source'/.test(font)).toBe(true);
    expect(font.includes('licensed under the SIL Open Font License')).toBe(true);
  }
});

test('the development page can run the game in a simulated messenger, whose ads appear in front of the game', async () => {
  const { page } = await openPage(
    `?host=messenger&save=${JSON.stringify(SAVE_BEFORE_LEVEL_UP)}`,
    MODERN_BROWSER,
  );
  await waitForLobby(page);
  const outcome = page.evaluate(
    () =>
      new Promise(resolve => window.game.qj_common.rule_rewardad.show({ skip: () => resolve('skipped') })),
  );
  // On a busy machine, the services can reply so late that the game shows an error message. Close the message, because it would
  // cover the ad.
  const message = page.locator('.alert');
  await page.addLocatorHandler(message, () => message.getByRole('button', { name: '取消' }).click());
  await page.getByRole('button', { name: '提前关闭' }).click();
  expect(await outcome).toBe('skipped');

  const { x, y } = await levelUpButtonOn(page);
  const phone = (await page.locator('canvas').boundingBox())!;
  const scale = phone.width / 720;
  await page.mouse.click(phone.x + x * scale, phone.y + phone.height - (1280 - y) * scale);
  await page.waitForFunction(
    level => window.game.GameMgr.Inst.level === level,
    SAVE_BEFORE_LEVEL_UP.level + 1,
  );

  // Simulate a phone that is unfolded. The game's stage must grow, too.
  await page.setViewportSize(TALL_PHONE);
  await page.waitForFunction(() => window.game.ViewMgr.Inst.stageHeight > 1400);
});
