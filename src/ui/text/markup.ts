/*
 * Turns markup into text runs in one pass over the tags. Text collects until a valid tag changes
 * the look; then it becomes a run with the looks of all open tags. The style helpers return null
 * for a value they reject, which makes the parser keep the tag as text.
 */
import type { TextRun } from '../../engine/index.ts';

type RunLook = Omit<TextRun, 'text'>;

/**
 * Only one alternative matches, so the groups of the other are undefined; the parser relies on
 * this when it picks with "??".
 */
const TAG = /\[(\/?)(color|size|b)(?:=([^[\]]*))?\]|<(\/?)(font|span|b|br)((?:\s[^<>]*?)?)\s*\/?>/gi;
const COLOR = /^#([\da-f]{3}|[\da-f]{6})$/i;
const MAX_FONT_SIZE = 200;

/** Replaces the characters with which markup begins, so that a player's name is safe inside a text with markup. */
export function plainName(text: string): string {
  return text.replaceAll('<', '＜').replaceAll('[', '［');
}

/**
 * Converts a text with markup to text runs. Knows colour, size, bold and line breaks, as in `[b]` or `<b>`. Unknown tags show
 * as text.
 */
export function parseMarkup(markup: string): TextRun[] {
  const runs: TextRun[] = [];
  const open: { tag: string; look: RunLook }[] = [];
  let pending = '';
  let read = 0;
  const endRun = () => {
    // Looks merge in the order of opening, so an inner size or colour wins over an outer one.
    if (pending) runs.push(Object.assign({ text: pending }, ...open.map(({ look }) => look)));
    pending = '';
  };

  for (const match of markup.matchAll(TAG)) {
    const [typed, squareSlash, squareTag, value, angleSlash, angleTag, attributes] = match;
    const tag = (squareTag ?? angleTag).toLowerCase();
    pending += markup.slice(read, match.index);
    read = match.index + typed.length;
    if (tag === 'br') {
      pending += '\n';
      continue;
    }
    // Undefined for an opening tag, -1 for a closing tag without a partner, otherwise the index of
    // the innermost open tag of that name.
    const closed = squareSlash || angleSlash ? open.map(entry => entry.tag).lastIndexOf(tag) : undefined;
    const look = closed === undefined ? styleOfTag(tag, value ?? attributes ?? '') : null;
    if (!look && (closed ?? -1) < 0) {
      pending += typed;
      continue;
    }
    // Must come before the list of open tags changes, because the collected text still has the old
    // look.
    endRun();
    if (look) open.push({ tag, look });
    else open.splice(closed!, 1);
  }
  pending += markup.slice(read);
  endRun();
  return runs;
}

function styleOfTag(tag: string, value: string): RunLook | null {
  if (tag === 'b') return value.trim() ? null : { bold: true };
  if (tag === 'color') return colorStyle(value);
  if (tag === 'size') return sizeStyle(value);
  // Spreading null adds nothing, so a font or span without usable attributes gives an empty look.
  // It still counts as open, and its closing tag finds a partner.
  return { ...colorStyle(attribute(value, 'color')), ...sizeStyle(attribute(value, 'size')) };
}

function attribute(attributes: string, name: string): string {
  return new RegExp(`\\b${name}\\s*[=:]\\s*['"]?([#\\w]+)`, 'i').exec(attributes)?.[1] ?? '';
}

function colorStyle(value: string): RunLook | null {
  return COLOR.test(value.trim()) ? { color: value.trim().toLowerCase() } : null;
}

function sizeStyle(value: string): RunLook | null {
  // An empty value becomes 0 and a word becomes NaN; both fail the range check.
  const size = Number(value);
  return size > 0 && size <= MAX_FONT_SIZE ? { size } : null;
}
