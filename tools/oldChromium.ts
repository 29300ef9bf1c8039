// Runs old versions of Chromium, like those in the web views of phones that were never updated. The first use of a version
// downloads an npm package of 45 MB, and unpacks it into the system's temporary folder.
import { execFileSync, spawn } from 'node:child_process';
import {
  chmodSync,
  copyFileSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  renameSync,
  writeFileSync,
} from 'node:fs';
import { rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Readable, Writable } from 'node:stream';
import { brotliDecompressSync } from 'node:zlib';

const PACKAGE_BY_VERSION: Record<string, [name: string, version: string]> = {
  71: ['chrome-aws-lambda', '1.9.1'],
  75: ['chrome-aws-lambda', '1.14.0'],
  80: ['chrome-aws-lambda', '2.1.1'],
  88: ['chrome-aws-lambda', '5.5.0'],
  92: ['chrome-aws-lambda', '10.1.0'],
  103: ['@sparticuz/chromium', '103.0.0'],
  109: ['@sparticuz/chromium', '109.0.6'],
};
/**
 * The only version whose package contains every library that the browser needs. The other versions get copies of these libraries.
 */
const COMPLETE_VERSION = '80';
const DRAWING_LIBRARY = /^lib(EGL|GLESv2)/;
const BROWSER_FLAGS = `--headless --no-sandbox --remote-debugging-pipe --use-gl=swiftshader --ignore-gpu-blocklist
  --ignore-gpu-blacklist --enable-webgl --hide-scrollbars --autoplay-policy=no-user-gesture-required`;

/** A page in an old browser. Its methods work like those of the same name in Playwright. */
export interface OldPage {
  evaluate(expression: string): Promise<unknown>;
  exposeFunction(name: string, call: () => Promise<void>): Promise<void>;
  screenshot(): Promise<Buffer>;
  close(): Promise<void>;
}

/** Downloads and unpacks a browser if it isn't there yet. Returns its folder. */
function install(version: string): string {
  if (!(version in PACKAGE_BY_VERSION))
    throw new Error(`There is Chromium ${Object.keys(PACKAGE_BY_VERSION).join(', ')}.`);
  const folder = join(tmpdir(), 'old-chromium', version);
  const program = join(folder, 'chromium');
  if (existsSync(program)) return folder;
  mkdirSync(join(folder, 'swiftshader'), { recursive: true });
  writeFileSync(join(folder, 'package.json'), '{}');
  const [name, packed] = PACKAGE_BY_VERSION[version];
  // Ignore the packages' install scripts, because they would download a newer browser.
  const flags = ['--ignore-scripts', '--legacy-peer-deps', '--no-audit', '--no-fund', '--silent'];
  execFileSync('npm', ['install', ...flags, `${name}@${packed}`], { cwd: folder, stdio: 'inherit' });

  const parts = join(folder, 'node_modules', name, 'bin');
  for (const part of readdirSync(parts)) {
    const unpacked = join(folder, part.replace(/\.br$/, '.part'));
    writeFileSync(unpacked, brotliDecompressSync(readFileSync(join(parts, part))));
    if (!part.startsWith('chromium')) execFileSync('tar', ['xf', unpacked, '-C', folder]);
  }
  const drawing = existsSync(join(folder, 'libEGL.so')) ? folder : install(COMPLETE_VERSION);
  for (const file of readdirSync(drawing).filter(name => DRAWING_LIBRARY.test(name)))
    copyFileSync(join(drawing, file), join(folder, 'swiftshader', file));
  const part = readdirSync(folder).find(name => /^chromium.*\.part$/.test(name))!;
  chmodSync(join(folder, part), 0o755);
  renameSync(join(folder, part), program);
  return folder;
}

/** The data of the two events that are handled: an uncaught exception, and a call of an exposed function. */
interface BrowserEvent {
  exceptionDetails: { text: string; exception?: { description?: string } };
  name: string;
}

/**
 * Controls the browser through its DevTools protocol, because today's drivers don't support browsers this old. Returns a
 * function that sends a command.
 */
function connect(
  toBrowser: Writable,
  fromBrowser: Readable,
  onEvent: (method: string, params: BrowserEvent) => void,
) {
  const waiting = new Map<number, (answer: { result?: never; error?: Error }) => void>();
  let text = '';
  fromBrowser.setEncoding('utf8').on('data', piece => {
    const messages = (text + piece).split('\0');
    text = messages.pop()!;
    for (const { id, method, params, ...answer } of messages.map(message => JSON.parse(message))) {
      if (id) waiting.get(id)?.(answer);
      else onEvent(method, params);
    }
  });
  return <Result>(method: string, params: object = {}, sessionId?: string): Promise<Result> =>
    new Promise((resolve, reject) => {
      const id = waiting.size + 1;
      waiting.set(id, ({ result, error }) =>
        error ? reject(new Error(`${method}: ${error.message}`)) : resolve(result!),
      );
      toBrowser.write(`${JSON.stringify({ id, method, params, sessionId })}\0`);
    });
}

/** Starts an old Chromium and opens a page in it. `onException` runs for each uncaught exception on the page. */
export async function openInOldChromium(
  version: string,
  url: string,
  { width, height }: { width: number; height: number },
  onException: (error: string) => void,
): Promise<OldPage> {
  const folder = install(version);
  const libraries = [folder, install(COMPLETE_VERSION)].flatMap(each => [join(each, 'lib'), each]).join(':');
  const home = mkdtempSync(join(tmpdir(), 'old-profile-'));
  const browser = spawn(
    join(folder, 'chromium'),
    [...BROWSER_FLAGS.split(/\s+/), `--user-data-dir=${home}`],
    {
      env: { ...process.env, LD_LIBRARY_PATH: libraries, HOME: home },
      stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'],
    },
  );
  const ended = new Promise(resolve => browser.on('exit', resolve));
  process.on('exit', () => browser.kill('SIGKILL'));
  const [, , , toBrowser, fromBrowser] = browser.stdio as [null, null, null, Writable, Readable];
  const exposed = new Map<string, () => void>();
  const send = connect(toBrowser, fromBrowser, (method, { exceptionDetails, name }) => {
    if (method === 'Runtime.exceptionThrown') onException(describeException(exceptionDetails));
    if (method === 'Runtime.bindingCalled') exposed.get(name)?.();
  });

  const { targetId } = await send<{ targetId: string }>('Target.createTarget', { url: 'about:blank' });
  const { sessionId } = await send<{ sessionId: string }>('Target.attachToTarget', {
    targetId,
    flatten: true,
  });
  const sendToPage = <Result>(method: string, params?: object) => send<Result>(method, params, sessionId);
  await sendToPage('Runtime.enable');
  await sendToPage('Emulation.setDeviceMetricsOverride', {
    width,
    height,
    deviceScaleFactor: 1,
    mobile: true,
  });
  await sendToPage('Page.navigate', { url });

  async function evaluate(expression: string): Promise<unknown> {
    const { result, exceptionDetails } = await sendToPage<
      Partial<BrowserEvent> & { result: { value: unknown } }
    >('Runtime.evaluate', { expression, awaitPromise: true, returnByValue: true });
    if (exceptionDetails) throw new Error(describeException(exceptionDetails));
    return result.value;
  }
  return {
    evaluate,
    async exposeFunction(name, call) {
      const [asked, done] = [`${name}Asked`, `${name}Done`];
      exposed.set(asked, () => call().then(() => evaluate(`${done}()`)));
      await sendToPage('Runtime.addBinding', { name: asked });
      await evaluate(
        `window.${name} = () => new Promise(done => { window.${done} = done; ${asked}(''); }), 0`,
      );
    },
    async screenshot() {
      const { data } = await sendToPage<{ data: string }>('Page.captureScreenshot');
      return Buffer.from(data, 'base64');
    },
    async close() {
      browser.kill('SIGKILL');
      await ended;
      // Retry, because the browser's other processes write for a moment longer.
      await rm(home, { recursive: true, force: true, maxRetries: 5 }).catch(() => {});
    },
  };
}

const describeException = ({ text, exception }: BrowserEvent['exceptionDetails']) =>
  exception?.description ?? text;
