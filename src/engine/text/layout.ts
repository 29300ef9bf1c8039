import { Face } from './Face.ts';
import { breakLines } from './lineBreaks.ts';
import type { TextRun, TextStyle } from './TextStyle.ts';

/** Line height and baseline, in font sizes. They put Chinese letters in the middle of their line. */
const LINE_HEIGHT = 1.25;
const BASELINE = 1;
/** Matches one visible letter: a flag, or a character with its accents and joined emoji. */
const LETTER = /\p{Regional_Indicator}{2}|[^\r](?:[\p{M}\p{Emoji_Modifier}]|\u200d.)*/gu;

export const ALIGN_SHARES = { left: 0, top: 0, center: 0.5, middle: 0.5, right: 1, bottom: 1 };

export interface Glyph {
  letter: string;
  face: Face;
  size: number;
  color: TextStyle['color'];
  advance: number;
  /** `x` and `y` are the left end of the letter's baseline. */
  x: number;
  y: number;
}

export interface TextLayout {
  lines: Glyph[][];
  width: number;
  height: number;
}

export function lettersOf(text: string): string[] {
  return text.match(LETTER) ?? [];
}

/** Places every letter. The text is as wide as its longest line, and shorter lines are aligned within this width. */
export function layOut(runs: readonly TextRun[], style: TextStyle, maxWidth: number): TextLayout {
  const glyphs = runs.flatMap(run => glyphsOf(run, style));
  const lines = breakLines(glyphs, maxWidth, style.letterSpacing);
  const widths = lines.map(line => widthOf(line, style.letterSpacing));
  const width = Math.max(...widths);
  let top = 0;
  lines.forEach((line, index) => {
    const size = line.reduce((largest, glyph) => Math.max(largest, glyph.size), 0) || style.size;
    let x = (width - widths[index]) * ALIGN_SHARES[style.align];
    for (const glyph of line) {
      glyph.x = x;
      glyph.y = top + size * BASELINE;
      x += glyph.advance + style.letterSpacing;
    }
    top += size * LINE_HEIGHT + style.leading;
  });
  return { lines, width, height: top - style.leading };
}

function glyphsOf(run: TextRun, style: TextStyle): Glyph[] {
  const { size = style.size, color = style.color, bold = style.bold } = run;
  const face = Face.of(style.font, bold);
  return lettersOf(run.text).map(letter => ({
    letter,
    face,
    size,
    color,
    advance: face.advance(letter, size),
    x: 0,
    y: 0,
  }));
}

function widthOf(line: Glyph[], spacing: number): number {
  return line.reduce((sum, glyph) => sum + glyph.advance, 0) + Math.max(line.length - 1, 0) * spacing;
}
