/** Fonts of the phone, for letters that our fonts lack. Players' names and texts from servers can contain any letter. */
const FALLBACK_FONTS = ['微软雅黑', 'sans-serif'];

export interface TextStyle {
  /** Font families in order of preference. */
  font: readonly string[];
  size: number;
  /** One colour, or the stops of a gradient from the top of the letters to their bottom. */
  color: string | readonly string[];
  bold: boolean;
  /** Thickens the letters by a stroke of this width in their own colour. */
  thicken: number;
  edgeColor: string;
  edgeWidth: number;
  /** Draws the outline a second time, this many pixels lower, to make the letters look heavier. */
  drop: number;
  letterSpacing: number;
  /** Additional space between lines. */
  leading: number;
  align: 'left' | 'center' | 'right';
  verticalAlign: 'top' | 'middle' | 'bottom';
}

/** A part of a text that differs from the text's style in colour, size or weight. */
export interface TextRun {
  text: string;
  color?: string;
  size?: number;
  bold?: boolean;
}

export const DEFAULT_STYLE: TextStyle = {
  font: ['GameSans'],
  size: 24,
  color: '#000000',
  bold: false,
  thicken: 0,
  edgeColor: '#000000',
  edgeWidth: 0,
  drop: 0,
  letterSpacing: 0,
  leading: 0,
  align: 'left',
  verticalAlign: 'top',
};

export function fontFamilyOf(font: readonly string[], bold: boolean): string {
  // Each of our font files has one weight. The bold version of the font "XLight" is the font "X".
  const own = bold ? font.map(family => family.replace(/Light$/, '')) : font;
  const families = new Set([...own, ...FALLBACK_FONTS]);
  return [...families].map(family => (family === 'sans-serif' ? family : `"${family}"`)).join(', ');
}

/** Returns the style with the given changes. Leaves out undefined values, because they would replace those of the style. */
export function restyled(style: TextStyle, changes: Partial<TextStyle>): TextStyle {
  const given = Object.entries(changes).filter(([, value]) => value !== undefined);
  return { ...style, ...Object.fromEntries(given) };
}
