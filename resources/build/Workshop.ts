import { existsSync, readdirSync, readFileSync, statSync, utimesSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import { join } from 'node:path';
import { CACHE, ROOT, writeWhole } from './cache.ts';
import { digestOfSources, FAMILIES, type Family } from './families.ts';
import type { Resource } from './resource.ts';
import { WorkerPool } from './WorkerPool.ts';
import type { Job } from './worker.ts';

/** A resource, and the path of its file in the cache. The file exists as soon as the resource has been made. */
export interface Entry extends Omit<Resource, 'make'> {
  family: Family;
  file: string;
}

const LIST_FILE = 'list.json';
/** How long the cache keeps files that were made from earlier sources. */
const KEEP_OLD_STATES_MS = 3_600_000;
/** How many files are made at once in the background. More would slow down the game in the browser. */
const BACKGROUND_JOBS = 2;

const isData = (entry: Entry) => !entry.size && entry.duration === undefined;
const cacheFolderOf = (family: Family) => join(CACHE, 'families', family);

/** Makes resources when they are requested, each only once. If the sources change, create a new `Workshop`. */
export class Workshop {
  /** All resources, by `path`. */
  readonly entries = new Map<string, Entry>();
  /** Messages about mistakes in the sources. The resources of a faulty folder keep their last working version. */
  readonly failures: string[] = [];
  private jobs = new Map<string, Promise<void>>();
  private isClosed = false;

  private constructor(private readonly pool: WorkerPool) {}

  /** Lists all resources, and makes those that are neither pictures nor sounds. Also writes generated code into `src/`. */
  static async open(pool = new WorkerPool()): Promise<Workshop> {
    const workshop = new Workshop(pool);
    const entries = await Promise.all(FAMILIES.map(family => workshop.prepareFamily(family)));
    for (const entry of entries.flat()) {
      if (entry.path.startsWith('src/')) await updateGeneratedCode(entry);
      else workshop.entries.set(entry.path, entry);
    }
    return workshop;
  }

  async make({ family, path, file }: Entry): Promise<string> {
    await this.runOnce({ family, path, file });
    return file;
  }

  /**
   * Makes all remaining resources in the background, until the workshop is closed. Ignores failures, because a page's request
   * for the file tries again.
   */
  makeAllInBackground(): void {
    const entries = this.entries.values();
    const work = async () => {
      for (const entry of entries) if (!this.isClosed) await this.make(entry).catch(() => {});
    };
    for (let lane = 0; lane < BACKGROUND_JOBS; lane++) void work();
  }

  close(): void {
    this.isClosed = true;
    this.pool.close();
  }

  private async prepareFamily(family: Family): Promise<Entry[]> {
    const lastGood = join(cacheFolderOf(family), 'last-good');
    try {
      const stamp = digestOfSources(family);
      await this.runOnce({ family, file: join(cacheFolderOf(family), stamp, LIST_FILE) });
      const entries = readList(family, stamp);
      // Make the data files one after another, in one process. Each further process would first have to load the family's code,
      // which takes longer.
      for (const entry of entries.filter(isData)) await this.make(entry);
      await writeWhole(lastGood, stamp);
      removeOldStates(family, stamp);
      return entries;
    } catch (error) {
      this.failures.push((error as Error).message);
      return existsSync(lastGood) ? readList(family, readFileSync(lastGood, 'utf8')) : [];
    }
  }

  private async runOnce(job: Job): Promise<void> {
    if (existsSync(job.file)) return;
    // Forget each job when it ends, so that a failed one is retried at the next request.
    const result = this.jobs.get(job.file) ?? this.pool.run(job).finally(() => this.jobs.delete(job.file));
    this.jobs.set(job.file, result);
    await result;
  }
}

function readList(family: Family, stamp: string): Entry[] {
  const folder = join(cacheFolderOf(family), stamp);
  const listed: Resource[] = JSON.parse(readFileSync(join(folder, LIST_FILE), 'utf8'));
  return listed.map(resource => ({ ...resource, family, file: join(folder, resource.path) }));
}

/**
 * Writes generated code into the repository, but only if it has changed, because each write reloads the page in development.
 */
async function updateGeneratedCode({ path, file }: Entry): Promise<void> {
  const target = join(ROOT, path);
  const code = readFileSync(file);
  if (!existsSync(target) || !code.equals(readFileSync(target))) await writeWhole(target, code);
}

/**
 * Deletes what was made from earlier sources. Keeps a folder that was used within `KEEP_OLD_STATES_MS`, because another command
 * could still read from it.
 */
function removeOldStates(family: Family, current: string): void {
  utimesSync(join(cacheFolderOf(family), current), new Date(), new Date());
  for (const entry of readdirSync(cacheFolderOf(family), { withFileTypes: true })) {
    if (!entry.isDirectory() || entry.name === current) continue;
    const folder = join(cacheFolderOf(family), entry.name);
    const changed = statSync(folder, { throwIfNoEntry: false })?.mtimeMs ?? 0;
    if (Date.now() - changed > KEEP_OLD_STATES_MS)
      rm(folder, { recursive: true, force: true }).catch(() => {});
  }
}
