import { cpSync, existsSync, mkdirSync, renameSync, rmSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { ROOT } from './cache.ts';
import type { Entry, Workshop } from './Workshop.ts';

const RES_FOLDER = join(ROOT, 'res');
const LOCK_FOLDER = `${RES_FOLDER}.lock`;
/** A lock that is older than this was left by a command that has crashed. */
const LOCK_EXPIRES_AFTER_MS = 30_000;

/**
 * Makes all files that aren't in the cache yet, and shows the progress in a terminal. At the end, throws one error with all
 * failures.
 */
export async function makeAll(workshop: Workshop, entries: Entry[]): Promise<void> {
  const missing = entries.filter(entry => !existsSync(entry.file));
  const failures = new Set(workshop.failures);
  let made = 0;
  await Promise.all(
    missing.map(async entry => {
      await workshop.make(entry).catch(error => failures.add(error.message));
      if (process.stdout.isTTY) process.stdout.write(`\r\x1b[K${++made}/${missing.length} ${entry.path}`);
    }),
  );
  if (made) process.stdout.write('\r\x1b[K');
  if (failures.size) throw new Error([...failures].join('\n'));
}

export function copyInto(folder: string, entries: Entry[]): void {
  for (const { path, file } of entries) cpSync(file, join(folder, path));
}

/** Replaces the folder `res/` by a finished new one, so that no other command reads half-written files. */
export async function replaceRes(entries: Entry[]): Promise<void> {
  const draft = `${RES_FOLDER}.${process.pid}`;
  copyInto(draft, entries);
  while (!tryLock()) await sleep(50);
  try {
    if (existsSync(RES_FOLDER)) renameSync(RES_FOLDER, join(draft, 'former'));
    renameSync(join(draft, 'res'), RES_FOLDER);
  } finally {
    rmSync(LOCK_FOLDER, { recursive: true });
    rmSync(draft, { recursive: true });
  }
}

function tryLock(): boolean {
  const lock = statSync(LOCK_FOLDER, { throwIfNoEntry: false });
  if (lock && Date.now() - lock.mtimeMs > LOCK_EXPIRES_AFTER_MS)
    rmSync(LOCK_FOLDER, { recursive: true, force: true });
  return mkdirSync(LOCK_FOLDER, { recursive: true }) !== undefined;
}
