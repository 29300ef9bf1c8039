import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { expect, onTestFinished, test } from 'vitest';
import { writeWhole } from './cache.ts';
import { Workshop } from './Workshop.ts';

function temporaryFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), 'busy-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  return folder;
}

// These tests put a folder or a file in the way, so that writing fails on all systems. On Windows, an open file has the same
// effect.

test('writing a file succeeds if it is blocked only for a moment', async () => {
  const folder = temporaryFolder();
  const file = join(folder, 'atlas.webp');
  mkdirSync(file);
  const writing = writeWhole(file, 'whole');
  await sleep(200);
  rmSync(file, { recursive: true });
  await writing;
  expect(readFileSync(file, 'utf8')).toBe('whole');
  expect(readdirSync(folder)).toEqual(['atlas.webp']);
});

test('if a resource file cannot be written, the next request for this file tries again', async () => {
  const workshop = await Workshop.open();
  onTestFinished(() => workshop.close());
  const table = [...workshop.entries.values()].find(({ family }) => family === 'tables')!;
  const shelf = join(temporaryFolder(), 'shelf');
  const wanted = { ...table, file: join(shelf, 'table') };
  writeFileSync(shelf, 'in the way');
  await expect(workshop.make(wanted)).rejects.toThrow('shelf');
  rmSync(shelf);
  await workshop.make(wanted);
  expect(readFileSync(wanted.file)).toEqual(readFileSync(table.file));
});
