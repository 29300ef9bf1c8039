// npm run shots -- SCRIPT.js [--tall] [--large] [--old VERSION] [--out FOLDER]
// Plays a script on the development page, and saves its screenshots side by side. The script is the body of an async function
// that runs on the page. It can use `player`, `game` and the functions in `SCRIPT_PRELUDE`.
// A comment line of the script can set the page's query, as in "// ?save=settled&login=visitor". Another one can set fields of
// the save record, as in '// {"level":20}'.
// The guide and the windows of the start are skipped, unless the query contains "trueStart". The game starts at 10:00, when the
// quiz is open.
// With --old, the script plays the built page in two browsers: the installed Chromium, and an old version like those in the web
// views of many phones. The old version's screenshots are in the lower rows. `tools/oldChromium.ts` lists all versions.
import { mkdtempSync, rmSync } from 'node:fs';
import { mkdir, readFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { basename, join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { parseArgs } from 'node:util';
import sharp from 'sharp';
import { transformWithOxc } from 'vite';
import { PREPARED_SAVES } from '../hosts/saves.ts';
import { withGuideNotDone } from '../tests/player/quietLobby.ts';
import { launchBrowser } from './browser.ts';
import { bundle } from './bundle.ts';
import { setClockToQuizHours } from './commandServices.ts';
import './hideStackTraces.ts';
import { type OldPage, openInOldChromium } from './oldChromium.ts';
import { addressOf, startPreview, startServer } from './server.ts';
import { OLDEST_WEB_VIEWS } from './viteConfig.ts';

/** Long, because the first start on a machine generates all texture atlases. */
const OPENING_TIMEOUT_MS = 280_000;

const { values, positionals } = parseArgs({
  options: {
    tall: { type: 'boolean' },
    large: { type: 'boolean' },
    old: { type: 'string' },
    out: { type: 'string', default: 'shots' },
  },
  allowPositionals: true,
});
const script = await readFile(positionals[0], 'utf8');
const query = new URLSearchParams(/^\/\/ \?(.*)/m.exec(script)?.[1]);
const save = /^\/\/ (\{.*\})/m.exec(script)?.[1];
const isTrueStart = query.has('trueStart');
const fields = save ? JSON.parse(save) : PREPARED_SAVES[query.get('save') ?? ''];
if (fields)
  query.set('save', isTrueStart ? JSON.stringify(fields) : withGuideNotDone(JSON.stringify(fields)));

/** Runs before the script, and defines the functions that the script can call beside `player` and `game`. */
const SCRIPT_PRELUDE = `
  const open = async (name, record) => { game.open(name, record); await player.advance(400); };
  const shot = async () => { await player.advance(20); await window.takePicture(); };
  const film = async (frames, everyMs) => {
    for (let frame = 0; frame < frames; frame++) { await player.advance(everyMs); await window.takePicture(); }
  };
  const services = command => fetch('/services/control/state', {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ openid: game.qj_common.tovik.openid, ...command }),
  }).then(reply => reply.json());
  host.manual = true;
  // Slow down the page's own frames, which would keep all processor cores busy. player.advance() draws without them.
  const nextFrame = requestAnimationFrame.bind(window);
  window.requestAnimationFrame = frame => setTimeout(() => nextFrame(frame), 500);
  await player.waitFor('lobbyscene', 120000);
  if (!${isTrueStart}) await game.skipTheGuide(player, game);
  await player.advance(500);
`;

const viewport = { width: 720, height: values.tall ? 1560 : 1280 };

/**
 * Plays the script on a page of any browser, and returns its screenshots. If the script fails, returns those that it has taken
 * so far.
 */
async function playScript(page: Omit<OldPage, 'close'>): Promise<Buffer[]> {
  const pictures: Buffer[] = [];
  try {
    const giveUpAt = Date.now() + OPENING_TIMEOUT_MS;
    while (!(await page.evaluate('"host" in window'))) {
      if (Date.now() > giveUpAt) throw new Error('The game does not start.');
      await setTimeout(100);
    }
    await page.exposeFunction('takePicture', async () => void pictures.push(await page.screenshot()));
    const whole = `(async () => {${SCRIPT_PRELUDE}\n{${script}\n}})()`;
    const { code } = await transformWithOxc(whole, 'script.js', { target: OLDEST_WEB_VIEWS });
    const result = await page.evaluate(code);
    if (result !== undefined) console.log(result);
  } catch (error) {
    console.error(error instanceof Error ? error.message : error);
    process.exitCode = 1;
  }
  return pictures;
}

async function playInCurrentChromium(address: string): Promise<Buffer[]> {
  const browser = await launchBrowser();
  const page = await browser.newPage({ viewport });
  page.on('pageerror', error => console.error(error.stack));
  page.on('dialog', async dialog => {
    console.error(dialog.message());
    process.exitCode = 1;
    await dialog.dismiss();
  });
  page.on('console', message => {
    if (message.type() === 'error') console.error(message.text(), message.location().url);
  });
  await page.goto(address, { timeout: OPENING_TIMEOUT_MS });
  const pictures = await playScript({
    evaluate: expression => page.evaluate(expression),
    screenshot: () => page.screenshot({ type: 'jpeg', quality: 92, timeout: OPENING_TIMEOUT_MS }),
    exposeFunction: async (name, call) => void (await page.exposeFunction(name, call)),
  });
  await browser.close();
  return pictures;
}

async function playInBothChromiums(version: string): Promise<Buffer[][]> {
  const folder = mkdtempSync(join(tmpdir(), 'shots-'));
  await bundle(folder, { withPlayer: true });
  const server = await startPreview(folder);
  const address = addressOf(server);
  await setClockToQuizHours(address);
  const here = await playInCurrentChromium(`${address}?${query}`);
  // Set the clock back, so that both browsers show the same time of day.
  await setClockToQuizHours(address);
  const oldPage = await openInOldChromium(version, `${address}?${query}`, viewport, console.error);
  const there = await playScript(oldPage);
  await oldPage.close();
  await server.close();
  rmSync(folder, { recursive: true });
  return [here, there];
}

async function playOnDevelopmentPage(): Promise<Buffer[][]> {
  const server = await startServer({ watch: false });
  const address = addressOf(server);
  await setClockToQuizHours(address);
  const pictures = await playInCurrentChromium(`${address}?${query}`);
  await server.close();
  return [pictures];
}

/** Saves the screenshots side by side, with separate rows for each browser. */
async function writeSheets(plays: Buffer[][]): Promise<void> {
  const { width, across, perSheet } = values.large
    ? { width: 720, across: 3, perSheet: 3 }
    : { width: 400, across: 5, perSheet: 10 / plays.length };
  const name = basename(positionals[0], '.js') + (values.tall ? '-tall' : '');
  await mkdir(values.out, { recursive: true });
  for (let first = 0; first < plays[0].length; first += perSheet) {
    const pictures = plays.flatMap(taken => taken.slice(first, first + perSheet));
    const sized = await Promise.all(pictures.map(picture => sharp(picture).resize(width).toBuffer()));
    const file = join(values.out, `${name}-${first / perSheet + 1}.png`);
    const joined = { join: { across: Math.min(across, sized.length / plays.length), shim: 6 } };
    await (sized.length > 1 ? sharp(sized, joined) : sharp(sized[0])).toFile(file);
    console.log(file);
  }
}

await writeSheets(await (values.old ? playInBothChromiums(values.old) : playOnDevelopmentPage()));
