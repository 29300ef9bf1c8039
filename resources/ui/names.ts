import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { ComponentKind } from '../../src/ui/package/format.ts';
import type { Place } from '../build/source.ts';

export type PackageName = 'game' | 'loading';

export type ListedKind =
  ComponentKind | 'list' | 'text' | 'richtext' | 'input' | 'image' | 'loader' | 'group' | 'graph' | 'anchor';

/** `kind` and `of` bind a description; `likely` is a kind that it may overrule. */
export interface ListedChild {
  name: string;
  kind?: ListedKind;
  likely?: ListedKind;
  /** The component that stands there; of a list, that of its items. */
  of?: string;
  /** Paths of the parts that the game reads through this child. */
  needs?: string[];
  note?: string;
}

/** What a component must offer to the game: one line of names.jsonl, where there is one. */
export interface Listed {
  name: string;
  package: PackageName;
  /** Nothing shows it, so it has a class and no description. */
  unused?: boolean;
  kind?: ComponentKind;
  likely?: ComponentKind;
  role: string;
  /** What each page means, by index; empty where the game never turns the pages. */
  controllers: Record<string, string[]>;
  children: ListedChild[];
  transitions: string[];
  facts?: string[];
  /** A second name of its class. */
  alias?: string;
  place: Place;
}

export function readNames(): Listed[] {
  const lines = readFileSync(join(import.meta.dirname, 'names.jsonl'), 'utf8')
    .trimEnd()
    .split('\n');
  return lines.map((line, index) =>
    listedOf({ ...JSON.parse(line), place: () => `resources/ui/names.jsonl:${index + 1}` }),
  );
}

export const listedOf = (entry: Pick<Listed, 'name' | 'place'> & Partial<Listed>): Listed => ({
  package: 'game',
  role: '',
  controllers: {},
  children: [],
  transitions: [],
  ...entry,
});

export const kindOf = <Kind>({ kind, likely }: { kind?: Kind; likely?: Kind }): Kind => (kind ?? likely)!;
