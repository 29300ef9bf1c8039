import { loader } from '../load/loader.ts';
import { platform } from '../platform/current.ts';
import { fontFamilyOf } from './TextStyle.ts';

/** The font size at which each letter is measured once. Smaller sizes would give imprecise widths. */
const MEASURING_SIZE = 100;

/** A list of font families in one weight. Caches the widths of the letters. */
export class Face {
  private static readonly known = new Map<string, Face>();

  private readonly advances = new Map<string, number>();
  private fontsLoaded = loader.fontsLoaded;

  private constructor(
    private readonly family: string,
    private readonly bold: boolean,
  ) {}

  static of(font: readonly string[], bold: boolean): Face {
    const key = `${bold}:${font}`;
    const face = Face.known.get(key) ?? new Face(fontFamilyOf(font, bold), bold);
    Face.known.set(key, face);
    return face;
  }

  css(size: number): string {
    const font = `${this.bold ? 'bold ' : ''}${size}px ${this.family}`;
    return platform().withHostFontNames?.(font) ?? font;
  }

  /** Returns the width of a letter, which is the distance to the next letter. */
  advance(letter: string, size: number): number {
    if (this.fontsLoaded !== loader.fontsLoaded) this.advances.clear();
    this.fontsLoaded = loader.fontsLoaded;
    let advance = this.advances.get(letter);
    if (advance === undefined) {
      advance = platform().measureText(letter, this.css(MEASURING_SIZE));
      this.advances.set(letter, advance);
    }
    return (advance * size) / MEASURING_SIZE;
  }
}
