import { type ListedChild, standsFor } from '../names.ts';
import type { Sketch } from './Sketch.ts';
import { BUTTONS, WORDS } from './tables/labels.ts';

const PICTURES: [RegExp, string][] = [
  [/head/i, 'defaultHead'],
  [/red|^n12$/i, 'packet'],
  [/coin|money/i, 'coin'],
  [/^hp/, 'icon-red-heart'],
  [/gourd/, 'gourd'],
  [/flag|success/, 'mark-done'],
  [/Ball/, 'dzt_qiu1'],
  [/Pointer/, 'wheel-pointer'],
  [/missionIcon/, 'icon-scroll'],
  [/fivedog/, 'wufu_body_off'],
];

/** Words and look of a button that stands in a component. */
export function labelOf(child: ListedChild, sketch: Sketch): { words: string; look: string } | undefined {
  const own = BUTTONS.get(`${sketch.listed.name}.${child.name}`);
  const entry = own ?? BUTTONS.get(standsFor(child) ?? child.name);
  return entry && { words: entry[0], look: entry[1] };
}

export const isUnread = ({ note = '' }: ListedChild): boolean => /not read|^caption|^hidden$/.test(note);

/** What stands before a bare value. */
export function captionOf(child: ListedChild, sketch: Sketch): string | undefined {
  const [words] = sketch.entry(WORDS, child.name) ?? [];
  return words?.endsWith('：') ? words : undefined;
}

/** What a text shows until the game writes into it: its fixed words, or a sample read from its note. */
export function wordsOf(child: ListedChild, sketch: Sketch): string {
  const [words] = sketch.entry(WORDS, child.name) ?? [];
  if (words && !words.endsWith('：')) return words;
  const note = child.note ?? '';
  if (!note.includes('"')) return words || /^(coins|amount|the count)/.test(note) ? '0' : '';
  return sampleOf(note.replace(/^\w+, two decimals/, 'amount'));
}

/** `"Lv."+level` gives "Lv.0"; a note that is no such formula gives nothing. */
function sampleOf(note: string): string {
  const [formula] = note.match(/^(?:"[^"]*"|[\w ]+(?=\+))(?: ?\+ ?(?:"[^"]*"|\w[\w ]*))*/) ?? [''];
  const parts = formula.match(/"[^"]*"|\w[\w ]*/g) ?? [];
  const sample = parts
    .map(part => (part[0] === '"' ? part.slice(1, -1).replace(/\bN\b/, '0') : '0'))
    .join('');
  return /[a-z<[]/i.test(sample.replace('Lv', '')) ? '' : sample;
}

export const pictureOf = ({ name }: ListedChild): string | undefined =>
  PICTURES.find(([pattern]) => pattern.test(name))?.[1];
