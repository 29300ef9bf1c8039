import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { DataDef } from '../../src/game/def/DataDef.ts';
import { bundle } from '../../tools/bundle.ts';
import { addressOf, startPreview } from '../../tools/server.ts';
import { newDevice } from './page.ts';

test('the built page starts, and coins gather in the bowl of its lobby', { timeout: 400_000 }, async () => {
  const folder = mkdtempSync(join(tmpdir(), 'built-'));
  await bundle(folder);
  const server = await startPreview(folder);
  onTestFinished(async () => {
    await server.close();
    rmSync(folder, { recursive: true });
  });
  const page = await (await newDevice()).newPage();
  const faults: string[] = [];
  page.on('pageerror', error => faults.push(String(error)));
  page.on('response', response => response.status() >= 400 && faults.push(response.url()));
  await page.goto(`${addressOf(server)}?half`);

  // The built page has no player to ask, but only a lobby that stands throws coins.
  const inBowl = () =>
    page.evaluate(
      key => JSON.parse(localStorage.getItem(key) ?? 'null')?.currency.TimeCoin,
      DataDef.GAMEDATA,
    );
  const patience = { timeout: 60_000, interval: 250 };
  await page.waitForResponse(/bgm\.mp3/, patience);
  const atFirst = await inBowl();
  await vi.waitUntil(async () => (await inBowl()) > atFirst, patience);
  expect(faults).toEqual([]);
  expect(await page.evaluate(() => 'player' in window)).toBe(false);
});
