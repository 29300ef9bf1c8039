import type { Page } from 'playwright-core';
import { expect, inject, test } from 'vitest';
import { newDevice, openLobby, openPage, SMALL_PHONE, TALL_PHONE, waitForLobby } from './page.ts';
import { setHidden } from './visibility.ts';

/** Opens the page in a faulty browser. `fault` runs before the page's own scripts, and breaks something. */
async function openPageWithFault(fault: () => void): Promise<Page> {
  const page = await (await newDevice()).newPage();
  await page.addInitScript(fault);
  await page.goto(`${inject('address')}?half`);
  return page;
}

const forbidStorage = () =>
  Object.defineProperty(window, 'localStorage', {
    get() {
      throw new DOMException('Access is denied.', 'SecurityError');
    },
  });
const fillStorage = () => {
  Storage.prototype.setItem = () => {
    throw new DOMException('The quota has been exceeded.', 'QuotaExceededError');
  };
};
const removeWebGL = () => {
  HTMLCanvasElement.prototype.getContext = new Proxy(HTMLCanvasElement.prototype.getContext, {
    apply: (own, canvas, request) => (request[0] === '2d' ? Reflect.apply(own, canvas, request) : null),
  });
};

test.each([
  ['forbidden', forbidStorage],
  ['full', fillStorage],
])(
  'if the browser’s storage is %s, the game still starts, and its first scene replaces the opening picture',
  async (_, fault) => {
    const page = await openPageWithFault(fault);
    await page.locator('#opening').waitFor({ state: 'detached' });
  },
);

test('if the browser has no WebGL, the page tells the player so', async () => {
  const page = await openPageWithFault(removeWebGL);
  await page.getByText('没有可用的 WebGL').waitFor();
});

test.each([
  ['an ad', 300],
  ['the border beside the game', 40],
])('pinching with two fingers on %s does not zoom the page', async (_, x) => {
  const viewport = { width: 600, height: 640 };
  const page = await (await newDevice({ viewport, hasTouch: true, isMobile: true })).newPage();
  await page.route('**/*.js', route => route.fulfill({ contentType: 'text/javascript', body: '' }));
  await page.goto(inject('address'));
  await page.evaluate(() => document.getElementById('game')!.append(document.createElement('button')));
  await page.addStyleTag({ content: 'button { position: absolute; inset: 0 120px }' });

  const session = await page.context().newCDPSession(page);
  for (let apart = 10; apart < 100; apart += 6) {
    const touchPoints = [-1, 1].map((side, id) => ({ x, y: 300 + side * apart, id }));
    await session.send('Input.dispatchTouchEvent', {
      type: apart > 10 ? 'touchMove' : 'touchStart',
      touchPoints,
    });
    await page.waitForTimeout(20);
  }
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  expect(await page.evaluate(() => window.visualViewport!.scale)).toBe(1);
});

test('if the web view extends behind the phone’s camera, the game and its ads start below the camera', async () => {
  const { page, peek } = await openLobby('', {
    viewport: TALL_PHONE,
    async prepare(page) {
      const session = await page.context().newCDPSession(page);
      await session.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: 44, bottom: 34 } });
    },
  });
  const below = { x: 0, y: 44, width: 360, height: TALL_PHONE.height - 44 };
  expect(await page.locator('canvas').boundingBox()).toEqual(below);
  expect(await page.locator('.shell').boundingBox()).toEqual(below);

  // The app places the ad by its distance from the top of the page. The canvas starts 44 px lower, below the phone's camera, so
  // the game must add 44 px.
  await peek('game.open("WinGetCoin", { value: 1 }), player.advance(1000)');
  const bottom = await peek<number>(
    '(({ y, height }) => y + height)(player.find("winGetCoin.g_All").stageBounds())',
  );
  const ad = await page.locator('.express').boundingBox();
  expect(Math.abs(ad!.y - (44 + (bottom + 10) / 2))).toBeLessThan(1);
});

test('if the browser window moves to a screen with a higher resolution, the game is drawn in that resolution', async () => {
  const { page } = await openPage('tests/sampler/?manual');
  const session = await page.context().newCDPSession(page);
  const fineness = () => page.evaluate(() => window.host.surface.resolution);
  expect(await fineness()).toBe(0.5);
  const screen = { ...SMALL_PHONE, deviceScaleFactor: 2, mobile: false };
  await session.send('Emulation.setDeviceMetricsOverride', screen);
  await expect.poll(fineness).toBe(1);
});

test('if the game was played in a second browser tab, the first tab continues with that progress', async () => {
  const device = await newDevice();
  const openTab = async () => {
    const page = await device.newPage();
    // The first tab must reload itself later. With `#top` in the address, it can't do so by setting `location.href` to the same
    // address.
    await page.goto(`${inject('address')}?half=#top`);
    await waitForLobby(page);
    return page;
  };
  const balanceIn = (page: Page) => page.evaluate(() => window.game.GameDataMgr.Inst.RedBag);

  const older = await openTab();
  await setHidden(older, true);
  const newer = await openTab();
  await newer.evaluate(() => window.game.GameDataMgr.Inst.AddRedBag(5));
  const balance = await balanceIn(newer);
  await setHidden(newer, true);

  await older.evaluate(() => window.game.GameDataMgr.Inst.AddCoin(1));
  await Promise.all([older.waitForEvent('load'), setHidden(older, false)]);
  await waitForLobby(older);
  expect([balance, await balanceIn(older)]).toEqual([5, 5]);
});
