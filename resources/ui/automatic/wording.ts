import { type ListedChild, standsFor } from '../names.ts';
import type { Sketch } from './Sketch.ts';
import { BUTTONS, WORDS } from './tables/labels.ts';

/** By a child's name: its picture, and its side where that is not the usual one. */
const PICTURES: [RegExp, string, number?][] = [
  [/head|^n0$/i, 'defaultHead'],
  [/^imgGuide/, 'finger'],
  [/^img_leader/, '陆听风', 240],
  [/^img_sectName/, 'name_青云宗', 220],
  [/^img_postName/, 'level_外门弟子', 220],
  [/^(info_)?money$/, 'haggle_10', 160],
  [/^(rankicon|gload_rank)$/, '1'],
  [/red|^n12$/i, 'packet'],
  [/coin|money/i, 'coin'],
  [/flag|success/, 'mark-done'],
  [/^loader_icon/, 'icon-joystick'],
];

/** For the unknown of a formula, by what it is called or what stands around it. */
const VALUES: [RegExp, string][] = [
  [/name|post/, '青云子'],
  [/countdown|time left/, '03:25'],
  [/%/, '62'],
  [/元|￥/, '0.3'],
  [/第|Lv/, '1'],
  [/./, '5'],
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
  if (note.startsWith('coins')) return '18000';
  // What follows a semicolon or an "or" is the rare case.
  return sampleOf(note.replace(/^\w+, two decimals/, 'amount').replace(/(;|,? or )[^+]*$/, ''));
}

/** `"Lv."+level` gives "Lv.1"; a note without such a formula gives nothing. */
function sampleOf(note: string): string {
  const [formula] = note.match(/(?:"[^"]*"|[\w ]+(?=\+))(?: ?\+ ?(?:"[^"]*"|\w[\w ]*))*/) ?? [''];
  if (!formula.includes('"')) return '';
  const [, value] = VALUES.find(([pattern]) => pattern.test(formula))!;
  const sample = formula
    .match(/"[^"]*"|\w[\w ]*/g)!
    .map(part => (part[0] === '"' ? part.slice(1, -1).replace(/\bN\b/g, value) : value))
    .join('')
    .replace(/<.*?>|\[.*?\]/g, '');
  return /[a-z]/i.test(sample.replace(/Lv|^x/, '')) || sample.length < 2 ? '' : sample;
}

const pictureEntry = ({ name }: ListedChild) => PICTURES.find(([pattern]) => pattern.test(name));
export const pictureOf = (child: ListedChild): string | undefined => pictureEntry(child)?.[1];
export const sideOf = (child: ListedChild): number | undefined => pictureEntry(child)?.[2];
