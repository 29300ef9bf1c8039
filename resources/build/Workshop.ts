import { existsSync, readdirSync, readFileSync, statSync, utimesSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import { join } from 'node:path';
import { CACHE, ROOT, writeWhole } from './cache.ts';
import { digestOfSources, FAMILIES, type Family } from './families.ts';
import type { Resource } from './resource.ts';
import { WorkerPool } from './WorkerPool.ts';
import type { Job } from './worker.ts';

/** A resource, and the file in the cache that holds it once it is made. */
export interface Entry extends Omit<Resource, 'make'> {
  family: Family;
  file: string;
}

const LIST_FILE = 'list.json';
const KEEP_OLD_STATES_MS = 3_600_000;
/** So few that the game in the browser, and the files that it waits for, keep most of the machine. */
const BACKGROUND_JOBS = 2;

const isData = (entry: Entry) => !entry.size && entry.duration === undefined;
const cacheFolderOf = (family: Family) => join(CACHE, 'families', family);

/** Makes the resources as the sources stand at its opening, each file once and only when it is asked for. */
export class Workshop {
  /** By path. */
  readonly entries = new Map<string, Entry>();
  /** Mistakes in the sources. A family that has one is served as it last worked, so that others can go on. */
  readonly failures: string[] = [];
  private jobs = new Map<string, Promise<void>>();
  private isClosed = false;

  private constructor(private readonly pool: WorkerPool) {}

  /** Lists every family, makes all that is data and puts the generated code in its place. */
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

  /** Makes all that nobody has asked for, until it is closed. A failure is left for whoever asks for that file. */
  makeAllInBackground(): void {
    const entries = this.entries.values();
    const work = async () => {
      for (const entry of entries) if (!this.isClosed) await this.make(entry).catch(() => {});
    };
    for (let lane = 0; lane < BACKGROUND_JOBS; lane++) work();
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
      // One after the other: data is quick to make, but every further process would load the family anew.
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
    // What fails is forgotten: it may work when it is asked for again.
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

/** Written only when it differs: every write reloads the development page. */
async function updateGeneratedCode({ path, file }: Entry): Promise<void> {
  const target = join(ROOT, path);
  const code = readFileSync(file);
  if (!existsSync(target) || !code.equals(readFileSync(target))) await writeWhole(target, code);
}

/** Earlier states stay for a while, since another command may still be reading them. One in use stays longer. */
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
