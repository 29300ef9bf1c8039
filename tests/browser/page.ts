import type { Browser, BrowserContext, BrowserContextOptions, Page } from 'playwright-core';
import { afterAll, expect, inject, onTestFinished, vi } from 'vitest';
import { launchBrowser } from '../../tools/browser.ts';
import { removeMembers, UNSUPPORTED_MEMBERS } from './oldWebView.ts';

/** Half of a stage of 720 x 1280: with `?half` the canvas has these very pixels. */
export const SMALL_PHONE = { width: 360, height: 640 };
export const TALL_PHONE = { width: 360, height: 780 };

/** On a new machine the atlases are drawn first. */
const OPENING_TIMEOUT_MS = 170_000;

export interface OpenPage {
  page: Page;
  /** Uncaught exceptions, and errors on the console. Those that a test leaves here fail it. */
  errors: string[];
  /** The paths that the page has asked the server for, such as "res/fui/game.obj". */
  requested: string[];
  /** The value of an expression. Unlike `page.evaluate` it does not count as a touch, which would unlock the sound. */
  peek<Value>(expression: string): Promise<Value>;
}

interface DeviceOptions extends BrowserContextOptions {
  /** Knows all that this browser does. */
  keepsNewFunctions?: boolean;
}

export interface Opening extends DeviceOptions {
  /** Before the page loads. */
  prepare?: (page: Page) => Promise<unknown>;
}

/** Runs in the page. Drawing sixty times a second in software takes every core, and `advance` draws by itself. */
function limitFrameRate(): void {
  const request = window.requestAnimationFrame.bind(window);
  window.requestAnimationFrame = frame =>
    window.setTimeout(() => request(frame), window.host?.manual ? 500 : 100);
}

let browser: Promise<Browser> | undefined;

afterAll(async () => (await browser)?.close());

/**
 * A device of its own, for this test: the pages on it share what is stored. It knows no function that the oldest web views
 * lack, so whatever a test does with the game was done as on them.
 */
export async function newDevice({
  keepsNewFunctions,
  ...options
}: DeviceOptions = {}): Promise<BrowserContext> {
  browser ??= launchBrowser();
  const device = await (await browser).newContext({ viewport: SMALL_PHONE, ...options });
  device.setDefaultTimeout(OPENING_TIMEOUT_MS);
  // Else its game would go on, and take the time of the tests that follow.
  onTestFinished(() => device.close());
  await device.addInitScript(limitFrameRate);
  if (!keepsNewFunctions) await device.addInitScript(removeMembers, UNSUPPORTED_MEMBERS);
  return device;
}

/** Opens a path of the server on a device of its own. `window.player` is there by then. */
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
  await vi.waitUntil(async () => errors.length || (await peek('"player" in window')), OPENING_TIMEOUT_MS);
  expect(errors).toEqual([]);
  return { page, errors, requested, peek };
}

/** At a lobby in which nothing is in the way, with time standing still but for what the test plays. */
export async function openLobby(query: string, opening?: Opening): Promise<OpenPage> {
  const opened = await openPage(`?half&${query}`, opening);
  await opened.page.evaluate(async () => {
    window.host.manual = true;
    await window.player.waitFor('lobbyscene');
    await window.game.skipTheGuide(window.player, window.game);
  });
  return opened;
}
