import { createHash, randomUUID } from 'node:crypto';
import { existsSync } from 'node:fs';
import { mkdir, readFile, rename, rm, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';

export const ROOT = join(import.meta.dirname, '../..');
export const CACHE = process.env.RESOURCE_CACHE ?? join(ROOT, '.cache');

export function digest(...parts: (string | Uint8Array)[]): string {
  const hash = createHash('sha256');
  for (const part of parts) hash.update(part).update('\0');
  return hash.digest('hex').slice(0, 24);
}

/** Writes a file in one step. Otherwise, another build that runs at the same time could read half a file. */
export async function writeWhole(file: string, content: string | Uint8Array): Promise<void> {
  await mkdir(dirname(file), { recursive: true });
  const draft = `${file}.${randomUUID()}.tmp`;
  try {
    await writeFile(draft, content);
    await replace(file, draft);
  } catch (error) {
    await rm(draft, { force: true });
    throw error;
  }
}

/** Retries for a second, because Windows can't replace a file while another process has it open. */
async function replace(file: string, draft: string): Promise<void> {
  for (let triesLeft = 20; ; triesLeft--) {
    try {
      return await rename(draft, file);
    } catch (error) {
      if (!triesLeft) throw error;
      await sleep(50);
    }
  }
}

const runningWork = new Map<string, Promise<Buffer>>();

/**
 * Does slow work only once, and caches the result. `recipe` identifies the result, so it must name everything on which the
 * result depends.
 */
export function cached(recipe: string, work: () => Promise<Uint8Array>): Promise<Buffer> {
  const file = join(CACHE, 'work', digest(recipe));
  const result = runningWork.get(file) ?? readOrMake(file, work).finally(() => runningWork.delete(file));
  runningWork.set(file, result);
  return result;
}

async function readOrMake(file: string, work: () => Promise<Uint8Array>): Promise<Buffer> {
  if (existsSync(file)) return readFile(file);
  const result = Buffer.from(await work());
  await writeWhole(file, result);
  return result;
}
