// npm run shots -- SCRIPT.js [--tall] [--large] [--out FOLDER]
// Plays a script on the development page and puts its pictures side by side. The script is the body of an async
// function that runs on the page, with `player`, `game` and all that `STUDIO` defines. Its first line may hold the page's
// query, as in "// ?save=settled&login=visitor", and its second a save record of its own, as in '// {"level":20}'.
// The guide and the windows of the start are skipped, unless the query holds "trueStart".
import { mkdir, readFile } from 'node:fs/promises';
import { basename, join } from 'node:path';
import { parseArgs } from 'node:util';
import sharp from 'sharp';
import { PREPARED_SAVES } from '../hosts/saves.ts';
import { beforeTheGuide } from '../tests/player/quietLobby.ts';
import { launchBrowser } from './browser.ts';
import { addressOf, startServer } from './server.ts';

/** On a new machine the atlases are drawn first. */
const OPENING_MS = 280_000;

const { values, positionals } = parseArgs({
  options: {
    tall: { type: 'boolean' },
    large: { type: 'boolean' },
    out: { type: 'string', default: 'shots' },
  },
  allowPositionals: true,
});
const script = await readFile(positionals[0], 'utf8');
const query = new URLSearchParams(/^\/\/ \?(.*)/m.exec(script)?.[1]);
const save = /^\/\/ (\{.*\})/m.exec(script)?.[1];
const isTrueStart = query.has('trueStart');
const fields = save ? JSON.parse(save) : PREPARED_SAVES[query.get('save') ?? ''];
if (fields) query.set('save', isTrueStart ? JSON.stringify(fields) : beforeTheGuide(JSON.stringify(fields)));

/** What a script can call beside `player` and `game`. */
const STUDIO = `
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
  await player.waitFor('lobbyscene', 120000);
  if (!${isTrueStart}) await game.skipTheGuide(player, game);
  await player.advance(500);
`;

async function writeSheets(pictures: Buffer[]): Promise<void> {
  const { width, across, perSheet } = values.large
    ? { width: 720, across: 3, perSheet: 3 }
    : { width: 400, across: 5, perSheet: 10 };
  const name = basename(positionals[0], '.js') + (values.tall ? '-tall' : '');
  await mkdir(values.out, { recursive: true });
  for (let first = 0; first < pictures.length; first += perSheet) {
    const sized = await Promise.all(
      pictures.slice(first, first + perSheet).map(picture => sharp(picture).resize(width).toBuffer()),
    );
    const file = join(values.out, `${name}-${first / perSheet + 1}.png`);
    const joined = { join: { across: Math.min(across, sized.length), shim: 6 } };
    await (sized.length > 1 ? sharp(sized, joined) : sharp(sized[0])).toFile(file);
    console.log(file);
  }
}

const server = await startServer({ watch: false });
const browser = await launchBrowser();
const pictures: Buffer[] = [];
try {
  const page = await browser.newPage({ viewport: { width: 720, height: values.tall ? 1560 : 1280 } });
  page.on('pageerror', error => console.error(error.stack));
  page.on('console', message => {
    if (message.type() === 'error') console.error(message.text(), message.location().url);
  });
  await page.exposeFunction('takePicture', async () => {
    pictures.push(await page.screenshot({ type: 'jpeg', quality: 92, timeout: OPENING_MS }));
  });
  await page.goto(`${addressOf(server)}?${query}`, { timeout: OPENING_MS });
  await page.waitForFunction(() => window.host, null, { timeout: OPENING_MS });
  const told = await page.evaluate(`(async () => {${STUDIO}\n{${script}\n}})()`);
  if (told !== undefined) console.log(told);
} catch (error) {
  console.error(error instanceof Error ? error.message : error);
  process.exitCode = 1;
} finally {
  await writeSheets(pictures);
  await browser.close();
  await server.close();
}
