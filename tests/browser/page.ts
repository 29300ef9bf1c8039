import type { Browser, BrowserContext, BrowserContextOptions, Page } from 'playwright-core';
import { afterAll, expect, inject, onTestFinished, vi } from 'vitest';
import { launchBrowser } from '../../tools/browser.ts';
import { removeMembers, UNSUPPORTED_MEMBERS } from './oldWebView.ts';

/**
 * Half the size of the game's stage, which has 720 x 1280 px. With `?half` in the address, the canvas has exactly as many
 * pixels as this screen.
 */
export const SMALL_PHONE = { width: 360, height: 640 };
export const TALL_PHONE = { width: 360, height: 780 };

/** Long, because the browser draws in software, and the tests that run in parallel keep all processor cores busy. */
const WAITING_LIMIT_MS = 300_000;

export interface OpenPage {
  page: Page;
  /** Uncaught exceptions, and errors on the console. If any are left at the end of a test, the test fails. */
  errors: string[];
  /** The paths that the page has asked the server for, such as "res/fui/game.obj". */
  requested: string[];
  /**
   * Returns the value of an expression. Unlike `page.evaluate`, this doesn't count as a touch, which would unlock the sound.
   */
  peek<Value>(expression: string): Promise<Value>;
}

interface DeviceOptions extends BrowserContextOptions {
  /** Keeps functions that the oldest supported web views lack. By default, they are removed from the page. */
  keepsNewFunctions?: boolean;
}

export interface Opening extends DeviceOptions {
  /** Runs before the page loads. */
  prepare?: (page: Page) => Promise<unknown>;
}

/** Runs in the page. Limits the frame rate, because drawing in software keeps all processor cores busy. */
function limitFrameRate(): void {
  const request = window.requestAnimationFrame.bind(window);
  window.requestAnimationFrame = frame =>
    window.setTimeout(() => request(frame), window.host?.manual ? 500 : 100);
}

/** Waits until `condition` returns true or another value that counts as true. */
export const waitUntil = (condition: () => unknown) =>
  vi.waitUntil(condition, { timeout: WAITING_LIMIT_MS, interval: 250 });

let browser: Promise<Browser> | undefined;

afterAll(async () => (await browser)?.close());

/**
 * Creates a browser profile for this test, like a new phone. Functions that the oldest supported web views lack are removed, so
 * every test also shows that the game works without them.
 */
export async function newDevice({
  keepsNewFunctions,
  ...options
}: DeviceOptions = {}): Promise<BrowserContext> {
  browser ??= launchBrowser();
  const device = await (await browser).newContext({ viewport: SMALL_PHONE, ...options });
  device.setDefaultTimeout(WAITING_LIMIT_MS);
  // Close the profile after the test. Otherwise, its game would keep running and slow down the next tests.
  onTestFinished(() => device.close());
  await device.addInitScript(limitFrameRate);
  if (!keepsNewFunctions) await device.addInitScript(removeMembers, UNSUPPORTED_MEMBERS);
  return device;
}

/** Opens a path of the server in a new browser profile. Waits until `window.player` exists. */
export async function openPage(path: string, { prepare, ...options }: Opening = {}): Promise<OpenPage> {
  const page = await (await newDevice(options)).newPage();
  const errors: string[] = [];
  const requested: string[] = [];
  page.on('pageerror', error => errors.push(error.stack ?? String(error)));
  page.on('console', message => {
    if (message.type() === 'error') errors.push(`${message.text()} ${message.location().url}`);
  });
  page.on('request', request => requested.push(decodeURI(new URL(request.url()).pathname.slice(1))));
  onTestFinished(async () => {
    await page.close();
    expect(errors).toEqual([]);
  });

  const session = await page.context().newCDPSession(page);
  const peek = async (expression: string) => {
    const options = { expression, awaitPromise: true, returnByValue: true };
    const { result, exceptionDetails } = await session.send('Runtime.evaluate', options);
    if (exceptionDetails) throw new Error(exceptionDetails.exception?.description);
    return result.value;
  };

  await prepare?.(page);
  await page.goto(inject('address') + path);
  await waitUntil(async () => errors.length || (await peek('"player" in window')));
  expect(errors).toEqual([]);
  return { page, errors, requested, peek };
}

/** Opens the lobby, and closes the guide and all windows. Time stands still until the test advances it. */
export async function openLobby(query: string, opening?: Opening): Promise<OpenPage> {
  const opened = await openPage(`?half&${query}`, opening);
  await opened.page.evaluate(async () => {
    window.host.manual = true;
    await window.player.waitFor('lobbyscene');
    await window.game.skipTheGuide(window.player, window.game);
  });
  return opened;
}

/**
 * Waits until the lobby shows, for example after a reload. While a service is slow to reply, `player.waitFor` stops the game's
 * time. Otherwise, the request could time out.
 */
export const waitForLobby = (page: Page) =>
  page.waitForFunction(
    limit => window.player?.waitFor('lobbyscene', limit).then(() => true),
    WAITING_LIMIT_MS,
  );

/** Moves the game's time ahead. */
export const advance = (page: Page, ms: number) => page.evaluate(time => window.player.advance(time), ms);
