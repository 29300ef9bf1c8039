// Reads single icons from the icon set, which is one JSON file of 100 MB. Parsing the whole file would be slow, so only the
// bytes of the wanted icon are parsed.
import { closeSync, openSync, readFileSync, readSync } from 'node:fs';
import { createRequire } from 'node:module';

interface SetIcon {
  body: string;
  width?: number;
}

const ENTRY_START = '\n\t\t"';
const ENTRY_END = '\n\t\t}';
const NEWLINE = 10;

const setFile = () => createRequire(import.meta.url).resolve('@iconify-json/fluent-emoji/icons.json');
let spans: Map<string, { start: number; end: number }> | undefined;

function findSpans() {
  const bytes = readFileSync(setFile());
  const found: NonNullable<typeof spans> = new Map();
  let [name, start] = ['', 0];
  for (let at = bytes.indexOf(NEWLINE); at >= 0; at = bytes.indexOf(NEWLINE, at + 1)) {
    const lead = bytes.toString('latin1', at, at + ENTRY_START.length);
    if (lead === ENTRY_END) found.set(name, { start, end: at + lead.length });
    if (lead !== ENTRY_START) continue;
    name = bytes.toString('latin1', at + lead.length, bytes.indexOf('"', at + lead.length));
    start = bytes.indexOf('{', at);
  }
  return found;
}

export function readIcon(name: string): SetIcon {
  spans ??= findSpans();
  const span = spans.get(name);
  if (!span) throw new Error(`The set has no icon ${name}`);
  const bytes = Buffer.alloc(span.end - span.start);
  const file = openSync(setFile(), 'r');
  readSync(file, bytes, 0, bytes.length, span.start);
  closeSync(file);
  const entry: SetIcon | { parent: string } = JSON.parse(bytes.toString());
  if ('parent' in entry) throw new Error(`The icon ${name} only stands for ${entry.parent}: draw that one`);
  return entry;
}
