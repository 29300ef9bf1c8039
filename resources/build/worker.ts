import { writeWhole } from './cache.ts';
import type { Family } from './families.ts';
import type { FamilyModule, Resource } from './resource.ts';

/**
 * Tells a process to make the resource `path` and write it to `file`. Without `path`, the process writes the list of the
 * family's resources.
 */
export interface Job {
  family: Family;
  path?: string;
  file: string;
}

export interface Outcome {
  failure?: string;
}

const lists = new Map<Family, Resource[]>();

async function resourcesOf(family: Family): Promise<Resource[]> {
  if (!lists.has(family)) {
    const module: FamilyModule = await import(`../${family}/index.ts`);
    lists.set(family, await module.resources());
  }
  return lists.get(family)!;
}

async function work({ family, path, file }: Job): Promise<void> {
  const resources = await resourcesOf(family);
  if (!path) return writeWhole(file, JSON.stringify(resources));
  const resource = resources.find(resource => resource.path === path);
  if (!resource) throw new Error(`resources/${family} no longer lists ${path}`);
  await writeWhole(file, await resource.make());
}

/**
 * Returns the message of a `SourceError`, which names the file and line of the mistake. For any other error, returns the stack.
 */
function describeError(error: unknown): string {
  if (!(error instanceof Error)) return String(error);
  return error.name === 'SourceError' ? error.message : (error.stack ?? error.message);
}

const sendOutcome = (outcome: Outcome) => process.connected && process.send?.(outcome);

process.on('message', (job: Job) =>
  work(job).then(
    () => sendOutcome({}),
    error => sendOutcome({ failure: describeError(error) }),
  ),
);
process.on('disconnect', () => process.exit());
