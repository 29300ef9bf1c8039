const NEVER_AT_LINE_START = /[，。、；：？！…—～·％）》」』】〕”’,.;:?!%)\]}~ ]/;
const NEVER_AT_LINE_END = /[（《「『【〔“‘￥¥$([{]/;
const WORD = /[\w.'+\u00c0-\u024f-]/;
/** Allows for rounding errors. Otherwise a text might not fit into a box of exactly its own width. */
const TOLERANCE = 0.01;

interface MeasuredLetter {
  letter: string;
  advance: number;
}

/**
 * Splits a text into lines, at "\n" and where a line is full. Chinese text can break anywhere, except before punctuation. Words
 * and numbers stay whole.
 */
export function breakLines<Letter extends MeasuredLetter>(
  letters: Letter[],
  maxWidth: number,
  spacing: number,
): Letter[][] {
  const lines: Letter[][] = [];
  let start = 0;
  let width = 0;
  for (let index = 0; index < letters.length; index++) {
    const { letter, advance } = letters[index];
    const overflows = index > start && width + advance > maxWidth + TOLERANCE;
    if (letter === '\n') {
      lines.push(letters.slice(start, index));
      start = index + 1;
      width = 0;
    } else if (overflows && letter !== ' ') {
      const next = nextLineStart(letters, start, index);
      lines.push(removeTrailingSpaces(letters.slice(start, next)));
      start = next;
      index = next - 1;
      width = 0;
    } else {
      width += advance + spacing;
    }
  }
  lines.push(letters.slice(start));
  return lines;
}

/**
 * Returns the index of the letter that begins the next line. If the line has no suitable place for a break, breaks it where it
 * is full.
 */
function nextLineStart(letters: MeasuredLetter[], start: number, overflowing: number): number {
  for (let index = overflowing; index > start; index--) {
    if (canBreak(letters[index - 1].letter, letters[index].letter)) return index;
  }
  return overflowing;
}

function canBreak(before: string, after: string): boolean {
  if (NEVER_AT_LINE_END.test(before) || NEVER_AT_LINE_START.test(after)) return false;
  return !(WORD.test(before) && WORD.test(after));
}

function removeTrailingSpaces<Letter extends MeasuredLetter>(line: Letter[]): Letter[] {
  while (line[line.length - 1]?.letter === ' ') line.pop();
  return line;
}
