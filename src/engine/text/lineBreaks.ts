const NEVER_AT_LINE_START = /[，。、；：？！…—～·％）》」』】〕”’,.;:?!%)\]}~ ]/;
const NEVER_AT_LINE_END = /[（《「『【〔“‘￥¥$([{]/;
const WORD = /[\w.'+\u00c0-\u024f-]/;
/** Widths are sums of fractions: a text must fit into a box of its own width. */
const TOLERANCE = 0.01;

interface MeasuredLetter {
  letter: string;
  advance: number;
}

/** Breaks at "\n" and where a line is full: anywhere in Chinese, but not inside a word or a number, nor before a stop. */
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
      lines.push(withoutTrailingSpaces(letters.slice(start, next)));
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

/** Where the next line begins. A line without any good place is cut where it is full. */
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

function withoutTrailingSpaces<Letter extends MeasuredLetter>(line: Letter[]): Letter[] {
  while (line[line.length - 1]?.letter === ' ') line.pop();
  return line;
}
