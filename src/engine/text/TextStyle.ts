/** The faces that the phone always has come last, for names of players and texts from servers. */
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
  /** How far the edge reaches beyond the letters; 0 draws none. */
  edgeWidth: number;
  /** How far the edge reaches down a second time, for weight. */
  drop: number;
  letterSpacing: number;
  /** Room between lines. */
  leading: number;
  align: 'left' | 'center' | 'right';
  verticalAlign: 'top' | 'middle' | 'bottom';
}

/** A stretch of text that differs from its style in colour, size or weight. */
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

/** The families with their fallbacks, as CSS writes them. */
export function fontFamilyOf(font: readonly string[], bold: boolean): string {
  // Each of our files holds one weight: the bold of "XLight" is "X".
  const own = bold ? font.map(family => family.replace(/Light$/, '')) : font;
  const families = new Set([...own, ...FALLBACK_FONTS]);
  return [...families].map(family => (family === 'sans-serif' ? family : `"${family}"`)).join(', ');
}

/** The style with the changes that are given; an undefined value changes nothing. */
export function restyled(style: TextStyle, changes: Partial<TextStyle>): TextStyle {
  const given = Object.entries(changes).filter(([, value]) => value !== undefined);
  return { ...style, ...Object.fromEntries(given) };
}
