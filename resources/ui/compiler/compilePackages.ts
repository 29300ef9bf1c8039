import type { PackageData, PictureData } from '../../../src/ui/package/format.ts';
import { SourceError } from '../../build/source.ts';
import type { Description } from '../language/component.ts';
import type { Body, Child } from '../language/types.ts';
import { kindOf, type Listed, listedOf, type PackageName } from '../names.ts';
import { bareForm } from './bareForm.ts';
import { checkAgainstNames, checkFieldNames } from './checkAgainstNames.ts';
import { compileBody } from './compileBody.ts';
import type { Members } from './runtimeMembers.ts';
import { Scope } from './Scope.ts';

const PACKAGE_IDS: Record<PackageName, string> = { game: 'gamepack', loading: 'loadpack' };

interface Sources {
  names: Listed[];
  descriptions: Description[];
  members: Members;
  picturesOf(name: PackageName): Record<string, PictureData>;
}

/**
 * Compiles all descriptions to the two UI packages. If there are mistakes, throws one error that lists them all with their
 * places.
 */
export function compilePackages(given: Sources): Record<PackageName, PackageData> {
  const sources = { ...given, names: [...given.names, ...unlistedComponents(given)] };
  const mistakes = [...unexpectedDescriptions(sources), ...missingDescriptions(sources)];
  const packages = {
    game: compilePackage('game', sources, mistakes),
    loading: compilePackage('loading', sources, mistakes),
  };
  if (mistakes.length)
    throw new SourceError('resources/ui', `mistakes in the descriptions\n${mistakes.join('\n')}`);
  return packages;
}

/** Returns entries for all described components that names.jsonl doesn't list. They become part of the package `game`. */
function unlistedComponents({ names, descriptions }: Sources): Listed[] {
  const listed = new Set(names.map(({ name }) => name));
  return descriptions
    .filter(({ name }) => !listed.has(name))
    .map(({ name, place }) => listedOf({ name, place }));
}

function unexpectedDescriptions({ names, descriptions }: Sources): string[] {
  return descriptions.flatMap(description => {
    const { name, place } = description;
    const first = descriptions.find(other => other.name === name)!;
    if (first !== description)
      return new SourceError(place(), `${name} is described at ${first.place()} too`).message;
    const isUnused = names.find(other => other.name === name)?.unused;
    return isUnused ? new SourceError(place(), `${name} is "unused" in names.jsonl`).message : [];
  });
}

/**
 * Reports components without a description. If the game opened such a window, the player would see nothing and couldn't close
 * it.
 */
function missingDescriptions({ names, descriptions }: Sources): string[] {
  const described = new Set(descriptions.map(({ name }) => name));
  return names
    .filter(({ name, unused }) => !unused && !described.has(name))
    .map(({ name, place }) => new SourceError(place(), `${name} needs a description, or "unused"`).message);
}

function compilePackage(name: PackageName, sources: Sources, mistakes: string[]): PackageData {
  const names = new Map(
    sources.names.filter(listed => listed.package === name).map(listed => [listed.name, listed]),
  );
  const designs = new Map(sources.descriptions.map(description => [description.name, description]));
  const described = new Map(
    [...names.values()].map(listed => {
      const draft = designs.get(listed.name) ?? bareForm(listed);
      return [listed.name, { ...draft, body: withListedDefaults(draft.body, listed) }];
    }),
  );
  const scope = new Scope(sources.picturesOf(name), component => described.get(component)?.body);

  const components = [...names.values()].map((listed, index) => {
    const description = described.get(listed.name)!;
    if (designs.has(listed.name)) {
      checkUsedAreDescribed(description.body, designs, scope);
      checkAgainstNames(description, listed, scope);
    }
    checkFieldNames(description, sources.members, scope);
    checkNotInItself(description, scope);
    const id = String(index).padStart(5, '0');
    return [listed.name, { id, ...compileBody(description.body, description.place, scope) }];
  });
  mistakes.push(...scope.reported);
  const { pictures, styles } = scope;
  return { id: PACKAGE_IDS[name], name, pictures, styles, components: Object.fromEntries(components) };
}

/**
 * Adds what is known from names.jsonl, so that descriptions needn't repeat it: the kind, the controller `button`, and which
 * texts read markup.
 */
function withListedDefaults(body: Body, listed: Listed): Body {
  const children = { ...body.children };
  for (const wanted of listed.children) {
    const child = children[wanted.name];
    if (child?.kind !== 'text' || kindOf(wanted) !== 'richtext') continue;
    children[wanted.name] = { ...child, options: { rich: true, ...child.options } as Child['options'] };
  }
  const pressing = 'button' in listed.controllers ? { button: ['up', 'down'] } : undefined;
  const kind = listed.kind ?? body.kind ?? listed.likely;
  return { ...body, kind, controllers: { ...pressing, ...body.controllers }, children };
}

/** Reports children whose component has no description, because they would be invisible. */
function checkUsedAreDescribed(body: Body, designs: Map<string, Description>, scope: Scope): void {
  for (const { component, options, place } of Object.values(body.children ?? {})) {
    const held = component ?? options.item;
    if (typeof held === 'object') checkUsedAreDescribed(held, designs, scope);
    else if (held && scope.bodyNamed(held) && !designs.has(held))
      scope.report(place, `${held} has no description`);
  }
}

function checkNotInItself({ name, body }: Description, scope: Scope): void {
  const seen = new Set<Body>();
  const leadsBack = ({ component, options }: Child): boolean => {
    const inner = component ?? options.item;
    const next = typeof inner === 'string' ? scope.bodyNamed(inner) : inner;
    if (!next || seen.has(next)) return false;
    seen.add(next);
    return next === body || Object.values(next.children ?? {}).some(leadsBack);
  };
  const child = Object.values(body.children ?? {}).find(leadsBack);
  if (child) scope.report(child.place, `${name} would hold itself`);
}
