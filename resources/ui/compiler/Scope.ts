import type { PictureData, TextStyleData } from '../../../src/ui/package/format.ts';
import { type Place, SourceError } from '../../build/source.ts';
import type { Body, Letters } from '../language/types.ts';

/** Data that all components of a UI package share while they are compiled: pictures, text styles and mistakes. */
export class Scope {
  readonly styles: Record<string, TextStyleData> = {};
  private readonly mistakes = new Set<string>();

  constructor(
    readonly pictures: Record<string, PictureData>,
    readonly bodyNamed: (name: string) => Body | undefined,
  ) {}

  get reported(): string[] {
    return [...this.mistakes];
  }

  report(place: Place, mistake: string): void {
    this.mistakes.add(new SourceError(place(), mistake).message);
  }

  /** Returns the name of the text style for these letters. Adds the style to the package if it is new. */
  styleOf(letters: Letters, size: number, edge?: string): string {
    const name = [letters.name, size, edge?.slice(1)].filter(Boolean).join('-');
    this.styles[name] ??= letters.style(size, edge);
    return name;
  }
}
