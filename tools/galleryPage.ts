import { mkdir } from 'node:fs/promises';
import { join } from 'node:path';
import type { Browser, Page } from 'playwright-core';
import sharp from 'sharp';
import type { Report } from '../resources/gallery/Gallery.ts';

const PAGE_WIDTH = 720;
const SHEETS_PER_PICTURE = 3;
/** After this time, opening animations have ended and effects are visible. */
const PLAY_BEFORE_SHOT_MS = 400;
/** Long, because the first start on a machine generates all texture atlases. */
const OPENING_TIMEOUT_MS = 170_000;

interface ExhibitChoice {
  /** Names of components, pictures or skeletons, or of their groups, such as "ui/reward". An empty list chooses everything. */
  names: string[];
  long?: boolean;
  tall?: boolean;
}

async function openGallery(
  browser: Browser,
  address: string,
  { names, tall }: ExhibitChoice,
  errors: string[],
): Promise<Page> {
  const page = await browser.newPage({ viewport: { width: PAGE_WIDTH, height: tall ? 1560 : 1280 } });
  page.on('pageerror', error => errors.push(String(error)));
  page.on('console', message => {
    const isOurs = !/WebGL|GL Driver/.test(message.text());
    if (['warning', 'error'].includes(message.type()) && isOurs) errors.push(message.text());
  });
  await page.goto(`${address}resources/gallery/#bare=1&tall=${tall ? 1 : ''}`, {
    timeout: OPENING_TIMEOUT_MS,
  });
  await page
    .waitForFunction(() => window.gallery, null, { timeout: OPENING_TIMEOUT_MS })
    .catch(() => {
      throw new Error(`The gallery did not open.\n${errors.join('\n')}`);
    });
  const unknown = await page.evaluate(
    wanted => wanted.filter(name => !window.gallery.findExhibits([name]).length),
    names,
  );
  if (unknown.length) throw new Error(`The gallery has nothing called ${unknown.join(' or ')}.`);
  return page;
}

/** Creates the chosen components, pictures and skeletons in a browser, and returns the faults of each. */
export async function checkGallery(
  browser: Browser,
  address: string,
  choice: ExhibitChoice,
): Promise<Report[]> {
  const errors: string[] = [];
  const page = await openGallery(browser, address, choice, errors);
  const reports = await page.evaluate(
    ({ names, long = false }) =>
      Promise.all(window.gallery.findExhibits(names).map(exhibit => window.gallery.check(exhibit, long))),
    choice,
  );
  await page.close();
  return errors.length ? [...reports, { shelf: 'page', findings: [...new Set(errors)] }] : reports;
}

/** Saves screenshots of the chosen components, pictures and skeletons, and returns the paths of these files. */
export async function saveGalleryPictures(
  browser: Browser,
  address: string,
  choice: ExhibitChoice,
  folder: string,
) {
  const page = await openGallery(browser, address, choice, []);
  const shelves = await page.evaluate(() => [...new Set(window.gallery.exhibits.map(({ shelf }) => shelf))]);
  const groups = choice.names.length ? [choice.names] : shelves.map(shelf => [shelf]);
  const files: string[] = [];
  await mkdir(folder, { recursive: true });
  for (const names of groups) {
    const shots = await takeScreenshots(page, { ...choice, names });
    for (let first = 0; first < shots.length; first += SHEETS_PER_PICTURE) {
      files.push(join(folder, `${names[0].replaceAll('/', '-')}-${first / SHEETS_PER_PICTURE + 1}.png`));
      const row = shots.slice(first, first + SHEETS_PER_PICTURE);
      await (row.length > 1 ? sharp(row, { join: { across: row.length, shim: 8 } }) : sharp(row[0])).toFile(
        files.at(-1)!,
      );
    }
  }
  return files;
}

async function takeScreenshots(page: Page, choice: ExhibitChoice): Promise<Buffer[]> {
  const count = await page.evaluate(async ({ names, long = false }) => {
    window.host.manual = false;
    const sheets = await window.gallery.layOutExhibits(window.gallery.findExhibits(names), long);
    window.host.manual = true;
    return sheets;
  }, choice);
  await page.evaluate(ms => window.player.advance(ms), PLAY_BEFORE_SHOT_MS);
  const shots: Buffer[] = [];
  for (let index = 0; index < count; index++) {
    await page.evaluate(sheet => window.gallery.showSheet(sheet), index);
    await page.evaluate(() => window.player.advance(0));
    shots.push(await page.screenshot());
  }
  return shots;
}
