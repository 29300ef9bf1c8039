import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { ComponentKind } from '../../src/ui/package/format.ts';
import type { Place } from '../build/source.ts';

export type PackageName = 'game' | 'loading';

export type ListedKind =
  ComponentKind | 'list' | 'text' | 'richtext' | 'input' | 'image' | 'loader' | 'group' | 'graph' | 'anchor';

/** What the game expects of a child. A description must follow `kind` and `of`, but can choose another kind than `likely`. */
export interface ListedChild {
  name: string;
  kind?: ListedKind;
  likely?: ListedKind;
  /** Name of the child's component. For a list, name of the component that shows its items. */
  of?: string;
  /** Names of parts inside this child that the game uses, such as "progress.png_redbag". */
  needs?: string[];
  note?: string;
}

/** What the game expects of a component. Each line of names.jsonl is one such entry. */
export interface Listed {
  name: string;
  package: PackageName;
  /** The game never shows this component. It gets a class, but needs no description. */
  unused?: boolean;
  kind?: ComponentKind;
  likely?: ComponentKind;
  role: string;
  /** The meaning of each page of a controller, by index. The list is empty if the game never changes the page. */
  controllers: Record<string, string[]>;
  children: ListedChild[];
  transitions: string[];
  facts?: string[];
  /** A second name for the component's class. */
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
