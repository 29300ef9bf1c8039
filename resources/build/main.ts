// npm run resources [-- FAMILY or START OF A PATH ...] [-- --data]
// Makes all resources, or only the named ones. A family is a folder in `resources/`, such as "sounds".
// With `--data`, makes only data files and generated code.
import { statSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { ROOT } from './cache.ts';
import { copyInto, makeAll, replaceRes } from './deliver.ts';
import { type Entry, Workshop } from './Workshop.ts';

const { values, positionals: wanted } = parseArgs({
  options: { data: { type: 'boolean' } },
  allowPositionals: true,
});

function selectEntries(entries: Entry[]): Entry[] {
  if (!wanted.length) return entries;
  const isNamed = ({ family, path }: Entry, name: string) => name === family || path.startsWith(name);
  const unknown = wanted.filter(name => !entries.some(entry => isNamed(entry, name)));
  if (unknown.length) throw new Error(`No family and no path is called ${unknown.join(' or ')}.`);
  return entries.filter(entry => wanted.some(name => isNamed(entry, name)));
}

async function build(workshop: Workshop): Promise<void> {
  if (values.data) return makeAll(workshop, []);
  const entries = selectEntries([...workshop.entries.values()]);
  await makeAll(workshop, entries);
  if (wanted.length) copyInto(ROOT, entries);
  else await replaceRes(entries);
  const bytes = entries.reduce((sum, { file }) => sum + statSync(file).size, 0);
  console.log(
    `${entries.length} files, ${(bytes / 1e6).toFixed(1)} MB in res/, ${process.uptime().toFixed(1)} s`,
  );
}

const workshop = await Workshop.open();
await build(workshop).catch(error => {
  console.error(error.message);
  process.exitCode = 1;
});
workshop.close();
