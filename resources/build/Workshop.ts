import { existsSync, readdirSync, readFileSync, statSync, utimesSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import { join } from 'node:path';
import { CACHE, ROOT, writeWhole } from './cache.ts';
import { FAMILIES, type Family, stampOf } from './families.ts';
import type { Resource } from './resource.ts';
import { WorkerPool } from './WorkerPool.ts';
import type { Job } from './worker.ts';

/** A resource, and the file in the cache that holds it once it is made. */
export interface Entry extends Omit<Resource, 'make'> {
  family: Family;
  file: string;
}

const LIST = 'list.json';
const KEPT_MS = 3_600_000;
/** So few that the game in the browser, and the files that it waits for, keep most of the machine. */
const MADE_AHEAD_AT_ONCE = 2;

const isData = (entry: Entry) => !entry.size && entry.duration === undefined;
const shelfOf = (family: Family) => join(CACHE, 'families', family);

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
    const entries = await Promise.all(FAMILIES.map(family => workshop.prepare(family)));
    for (const entry of entries.flat()) {
      if (entry.path.startsWith('src/')) await placeCode(entry);
      else workshop.entries.set(entry.path, entry);
    }
    return workshop;
  }

  async make({ family, path, file }: Entry): Promise<string> {
    await this.run({ family, path, file });
    return file;
  }

  /** Makes all that nobody has asked for, until it is closed. A failure is left for whoever asks for that file. */
  makeAhead(): void {
    const entries = this.entries.values();
    const work = async () => {
      for (const entry of entries) if (!this.isClosed) await this.make(entry).catch(() => {});
    };
    for (let lane = 0; lane < MADE_AHEAD_AT_ONCE; lane++) work();
  }

  close(): void {
    this.isClosed = true;
    this.pool.close();
  }

  private async prepare(family: Family): Promise<Entry[]> {
    const lastGood = join(shelfOf(family), 'last-good');
    try {
      const stamp = stampOf(family);
      await this.run({ family, file: join(shelfOf(family), stamp, LIST) });
      const entries = readList(family, stamp);
      // One after the other: data is quick to make, but every further process would load the family anew.
      for (const entry of entries.filter(isData)) await this.make(entry);
      await writeWhole(lastGood, stamp);
      sweep(family, stamp);
      return entries;
    } catch (error) {
      this.failures.push((error as Error).message);
      return existsSync(lastGood) ? readList(family, readFileSync(lastGood, 'utf8')) : [];
    }
  }

  private async run(job: Job): Promise<void> {
    if (existsSync(job.file)) return;
    // What fails is forgotten: it may work when it is asked for again.
    const result = this.jobs.get(job.file) ?? this.pool.run(job).finally(() => this.jobs.delete(job.file));
    this.jobs.set(job.file, result);
    await result;
  }
}

function readList(family: Family, stamp: string): Entry[] {
  const folder = join(shelfOf(family), stamp);
  const listed: Resource[] = JSON.parse(readFileSync(join(folder, LIST), 'utf8'));
  return listed.map(resource => ({ ...resource, family, file: join(folder, resource.path) }));
}

/** Written only when it differs: every write reloads the development page. */
async function placeCode({ path, file }: Entry): Promise<void> {
  const target = join(ROOT, path);
  const code = readFileSync(file);
  if (!existsSync(target) || !code.equals(readFileSync(target))) await writeWhole(target, code);
}

/** Earlier states stay for a while, since another command may still be reading them. One in use stays longer. */
function sweep(family: Family, current: string): void {
  utimesSync(join(shelfOf(family), current), new Date(), new Date());
  for (const entry of readdirSync(shelfOf(family), { withFileTypes: true })) {
    if (!entry.isDirectory() || entry.name === current) continue;
    const folder = join(shelfOf(family), entry.name);
    const changed = statSync(folder, { throwIfNoEntry: false })?.mtimeMs ?? 0;
    if (Date.now() - changed > KEPT_MS) rm(folder, { recursive: true, force: true }).catch(() => {});
  }
}
