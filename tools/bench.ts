// npm run bench: measures what the game costs a phone, and prints each figure beside its budget.
import { mkdtempSync, readdirSync, readFileSync, rmSync, statSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import type { Browser, Page } from 'playwright-core';
import { startVitest } from 'vitest/node';
import { MEASURED_SAVE, measureScene, measureScreensFilled } from '../tests/bench/counts.ts';
import type { Figure } from '../tests/bench/Figure.ts';
import {
  enterScene,
  openAsPlayer,
  openWindow,
  SCENES,
  WINDOWS,
  watchGraphicsCard,
  watchTasks,
} from '../tests/bench/tour.ts';
import { launchBrowser } from './browser.ts';
import { bundle, makeAllResources } from './bundle.ts';
import { setClockToQuizHours } from './commandServices.ts';
import './hideStackTraces.ts';
import { addressOf, startPreview, startServer } from './server.ts';

const MEASURED_FRAMES = 300;
/** Fewer frames than in the lobby, because the action in a scene, such as the shot of the pinball, is over soon. */
const MEASURED_SCENE_FRAMES = 40;
const PHONE = { viewport: { width: 360, height: 640 } };
/** Files that the lobby requests within this time count as needed for the lobby. */
const LOBBY_SETTLING_MS = 2000;
/** Long enough for a slow machine. If the lobby doesn't open within this time, the game can't start. */
const OPENING_TIMEOUT_MS = 300_000;
/**
 * Settings for a simulated cheap phone, whose processor is `slowdownFactor` times slower. It gets `waitAfterOpeningMs` to open
 * a window or scene.
 */
const CHEAP_PHONE = { slowdownFactor: 6, waitAfterOpeningMs: 2000, runs: 3 };

const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1];
const sum = (values: number[]) => values.reduce((total, value) => total + value, 0);
const largest = (figures: Figure[]) => figures.reduce((a, b) => (a.value > b.value ? a : b));
const smallest = (figures: Figure[]) => figures.reduce((a, b) => (a.value < b.value ? a : b));

/**
 * Returns the median script time of a frame. Leaves out the time of the graphics card, which the test browser only simulates.
 */
async function measureScriptMsPerFrame(page: Page, count = MEASURED_FRAMES): Promise<number> {
  await page.evaluate(() => window.host.frameTimes.splice(0));
  await page.waitForFunction(frames => window.host.frameTimes.length >= frames, count, {
    timeout: 0,
    polling: 100,
  });
  const frames = await page.evaluate(() => window.host.frameTimes);
  return median(frames.map(({ update, render }) => update + render));
}

async function measureCrowdedStage(browser: Browser): Promise<Figure[]> {
  const server = await startServer({ watch: false });
  const page = await browser.newPage(PHONE);
  await page.goto(`${addressOf(server)}tests/bench/`);
  await page.waitForFunction(() => window.host);
  const value = await measureScriptMsPerFrame(page);
  await Promise.all([page.close(), server.close()]);
  return [{ what: '1000 sprites, 40 skeletons, 50 texts: script a frame', value, budget: 4, unit: 'ms' }];
}

/**
 * Opens every large window and every scene, one after the other. Measures their script time and their use of the graphics card.
 */
async function measureScenesAndWindows(page: Page): Promise<Figure[]> {
  const textures = async (what: string, budget: number): Promise<Figure> => {
    const bytes = await page.evaluate(() => window.card.textureBytes());
    return { what: `textures on the graphics card: ${what}`, value: bytes / 1e6, budget, unit: 'MB' };
  };
  const figures = [...(await measureScene(page, 'lobby')), await textures('in the lobby', 80)];

  const openings: Figure[] = [];
  const fills: Figure[] = [];
  for (const entry of WINDOWS) {
    const [name] = entry;
    const value = await page.evaluate(openWindow, entry);
    openings.push({ what: `first opening of the heaviest window, ${name}`, value, budget: 50, unit: 'ms' });
    fills.push(await measureScreensFilled(page, `the fullest window, ${name}`, 'window'));
    await page.evaluate(() => window.player.closeWindows());
  }
  figures.push(largest(openings), largest(fills));

  for (const scene of SCENES) {
    await page.evaluate(enterScene, scene);
    // Count the draw calls first. On a slow machine, the action in the scene, such as the shot of the pinball, is over soon.
    const counts = await measureScene(page, scene[0]);
    const value = await measureScriptMsPerFrame(page, MEASURED_SCENE_FRAMES);
    figures.push({ what: `${scene[0]}: script a frame`, value, budget: 3, unit: 'ms' }, ...counts);
  }
  return [...figures, await textures('after the tour', 160)];
}

/**
 * Opens the built game, and resolves when the lobby shows. `watch` runs on the page before the game's script, and installs
 * counters there.
 */
async function openLobby(page: Page, address: string, watch: () => void): Promise<void> {
  // Define `__name`, because the compiler adds calls of it to the functions that are sent to the page.
  await page.addInitScript('window.__name = method => method');
  await page.addInitScript(watch);
  page.on('pageerror', error => console.error(error.stack));
  await setClockToQuizHours(address);
  await page.goto(`${address}?half&save=${MEASURED_SAVE}`);
  await page
    .waitForFunction(() => window.player?.sees('lobbyscene'), null, { timeout: OPENING_TIMEOUT_MS })
    .catch(() => {
      throw new Error('The lobby did not open.');
    });
}

/**
 * Starts the game on a cheap phone, and opens every window and scene there for the first time. Returns how long the page was
 * blocked at most, during the start and during each opening.
 */
async function measureLongestTasks(browser: Browser, address: string): Promise<Figure[]> {
  const page = await browser.newPage(PHONE);
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: CHEAP_PHONE.slowdownFactor });
  await openLobby(page, address, watchTasks);
  await page.waitForTimeout(CHEAP_PHONE.waitAfterOpeningMs);
  const start = await page.evaluate(() => window.longestTask());
  await page.evaluate(() => window.game.skipTheGuide(window.player, window.game));
  const figures: Figure[] = [
    { what: 'cheap phone: longest task of the start', value: start, budget: 1500, unit: 'ms' },
  ];
  for (const [name, record] of [...WINDOWS, ...SCENES.map(([name]): [string] => [name])]) {
    await page.evaluate(() => window.player.closeWindows());
    await page.waitForTimeout(CHEAP_PHONE.waitAfterOpeningMs / 10);
    await page.evaluate(() => window.longestTask());
    await page.evaluate(openAsPlayer, [name, record] as [string, unknown]);
    await page.waitForTimeout(CHEAP_PHONE.waitAfterOpeningMs);
    const value = await page.evaluate(() => window.longestTask());
    figures.push({
      what: `cheap phone: longest task of an opening, ${name}`,
      value,
      budget: 600,
      unit: 'ms',
    });
  }
  await page.close();
  return figures;
}

/** Measures how long a cheap phone freezes at most, during the start and when a window or scene first opens. */
async function measureFreezes(browser: Browser, address: string): Promise<Figure[]> {
  const runs: Figure[][] = [];
  while (runs.length < CHEAP_PHONE.runs) runs.push(await measureLongestTasks(browser, address));
  // Take the smallest value of each figure, because a run is slower while the machine is busy with other work.
  const [start, ...openings] = runs[0].map((_, index) => smallest(runs.map(figures => figures[index])));
  return [start, largest(openings)];
}

async function measureGame(browser: Browser, folder: string): Promise<Figure[]> {
  await bundle(folder);
  // Measure only the main script. The others are loaded later or never.
  const scripts = readdirSync(join(folder, 'assets')).filter(file => /^index-.*\.js$/.test(file));
  const script = sum(scripts.map(file => gzipSync(readFileSync(join(folder, 'assets', file))).length));

  await bundle(folder, { withPlayer: true });
  const server = await startPreview(folder);
  const page = await browser.newPage(PHONE);
  const fetched = new Set<string>();
  page.on('request', request => fetched.add(new URL(request.url()).pathname));
  await openLobby(page, addressOf(server), watchGraphicsCard);
  const toLobby = await page.evaluate(() => performance.now());
  await page.evaluate(() => window.game.skipTheGuide(window.player, window.game));
  await page.waitForTimeout(LOBBY_SETTLING_MS);
  const sizeOfFetched = (path: RegExp) =>
    sum([...fetched].filter(file => path.test(file)).map(file => statSync(join(folder, file)).size));
  const [resources, atlases] = [sizeOfFetched(/\/res\//), sizeOfFetched(/game_atlas/)];

  const frame = await measureScriptMsPerFrame(page);
  const storing = await page.evaluate(() => {
    const start = performance.now();
    for (let count = 0; count < 1000; count++) window.game.GameMgr.Inst.SaveData();
    return (performance.now() - start) / 1000;
  });
  const tour = await measureScenesAndWindows(page);
  await page.close();
  const freezes = await measureFreezes(browser, addressOf(server));
  await server.close();

  const all = sum((await makeAllResources()).map(({ file }) => statSync(file).size));
  return [
    { what: 'lobby at rest: script a frame', value: frame, budget: 2, unit: 'ms' },
    { what: 'page opened to lobby', value: toLobby / 1000, budget: 3, unit: 's' },
    { what: 'script sent, compressed', value: script / 1000, budget: 500, unit: 'kB' },
    { what: 'everything needed for the lobby', value: (script + resources) / 1e6, budget: 4, unit: 'MB' },
    { what: 'its 13 atlases', value: atlases / 1e6, budget: 1.5, unit: 'MB' },
    { what: 'all resources', value: all / 1e6, budget: 20, unit: 'MB' },
    { what: 'storing the save record', value: storing, budget: 0.3, unit: 'ms' },
    ...tour,
    ...freezes,
  ];
}

async function measureLongPlays(): Promise<Figure[]> {
  const vitest = await startVitest('test', ['tests/bench'], {
    run: true,
    project: 'headless',
    reporters: [{}],
  });
  const tests = vitest.state.getTestModules().flatMap(module => [...module.children.allTests()]);
  await vitest.close();
  return tests.map(
    test => test.meta().figure ?? { what: `${test.name}: failed`, value: Number.NaN, budget: 0, unit: '' },
  );
}

function printFigures(figures: Figure[]): void {
  for (const { what, value, budget, unit } of figures) {
    const measured = `${Number(value.toPrecision(3))} ${unit}`.padStart(10);
    console.log(
      `${what.padEnd(68)}${measured}   of ${`${budget} ${unit}`.padEnd(8)}${value <= budget ? '' : 'OVER'}`,
    );
  }
}

const browser = await launchBrowser();
const folder = mkdtempSync(join(tmpdir(), 'bench-'));
try {
  printFigures(await measureCrowdedStage(browser));
  printFigures(await measureGame(browser, folder));
  printFigures(await measureLongPlays());
} finally {
  await browser.close();
  rmSync(folder, { recursive: true });
}
