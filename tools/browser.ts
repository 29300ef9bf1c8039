import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import type { Browser } from 'playwright-core';

const BROWSER_COMMANDS = ['chromium', 'chromium-browser', 'google-chrome'];
const USUAL_BROWSER_FILES = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
];

/** Returns the path of the Chromium that the variable CHROMIUM names, or else of an installed one. */
export function findBrowser(): string | undefined {
  const { CHROMIUM, PATH = '' } = process.env;
  const onPath = PATH.split(delimiter).flatMap(folder =>
    BROWSER_COMMANDS.map(command => join(folder, command)),
  );
  return (CHROMIUM ? [CHROMIUM] : [...onPath, ...USUAL_BROWSER_FILES]).find(file => existsSync(file));
}

export async function launchBrowser(): Promise<Browser> {
  const executablePath = findBrowser();
  if (!executablePath) throw new Error('No Chromium was found: install it, or name it in CHROMIUM.');
  const { chromium } = await import('playwright-core');
  // Allow drawing in software, for machines without a graphics card.
  return chromium.launch({ executablePath, args: ['--enable-unsafe-swiftshader', '--disable-quic'] });
}
