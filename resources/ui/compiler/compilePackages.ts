import type { PackageData, PictureData } from '../../../src/ui/package/format.ts';
import { SourceError } from '../../build/source.ts';
import type { Description } from '../language/component.ts';
import type { Body, Child } from '../language/types.ts';
import { compileBody } from './compileBody.ts';
import type { Members } from './runtimeMembers.ts';
import { Scope } from './Scope.ts';

const PACKAGE_IDS = { game: 'gamepack', loading: 'loadpack' };

export type PackageName = keyof typeof PACKAGE_IDS;

interface Sources {
  descriptions: Description[];
  members: Members;
  picturesOf(name: PackageName): Record<string, PictureData>;
}

/**
 * Compiles all descriptions to the two UI packages. If there are mistakes, throws one error that lists them all with their
 * places.
 */
export function compilePackages(sources: Sources): Record<PackageName, PackageData> {
  const mistakes = repeatedNames(sources.descriptions);
  const packages = {
    game: compilePackage('game', sources, mistakes),
    loading: compilePackage('loading', sources, mistakes),
  };
  if (mistakes.length)
    throw new SourceError('resources/ui', `mistakes in the descriptions\n${mistakes.join('\n')}`);
  return packages;
}

function repeatedNames(descriptions: Description[]): string[] {
  const firstByName = new Map<string, Description>();
  return descriptions.flatMap(description => {
    const { name, place } = description;
    const first = firstByName.get(name);
    if (first) return new SourceError(place(), `${name} is described at ${first.place()} too`).message;
    firstByName.set(name, description);
    return [];
  });
}

/** Spare components have no design, so other components can't contain them. */
const isDesigned = ({ file }: Description): boolean => file !== 'spare.ts';

/** The game loads the components in components/loading/ first, so they have a package of their own. */
const packageOf = ({ file }: Description): PackageName => (file?.startsWith('loading/') ? 'loading' : 'game');

function compilePackage(name: PackageName, sources: Sources, mistakes: string[]): PackageData {
  const descriptions = sources.descriptions.filter(description => packageOf(description) === name);
  const bodies = new Map(descriptions.filter(isDesigned).map(({ name, body }) => [name, body]));
  const scope = new Scope(sources.picturesOf(name), component => bodies.get(component));
  const components = descriptions.map((description, index) => {
    checkFieldNames(description, sources.members, scope);
    checkNotInItself(description, scope);
    const id = String(index).padStart(5, '0');
    return [description.name, { id, ...compileBody(description.body, description.place, scope) }];
  });
  mistakes.push(...scope.reported);
  const { pictures, styles } = scope;
  return { id: PACKAGE_IDS[name], name, pictures, styles, components: Object.fromEntries(components) };
}

/** Reports names that can't become fields of the generated class. */
function checkFieldNames({ body, place }: Description, members: Members, scope: Scope): void {
  const { kind = 'component', controllers = {}, children = {}, transitions = {} } = body;
  const fields = [controllers, children, transitions].flatMap(items => Object.keys(items));
  fields.forEach((field, index) => {
    const report = (mistake: string) =>
      scope.report(children[field]?.place ?? place, `"${field}" ${mistake}`);
    if (!/^[A-Za-z_]\w*$/.test(field)) report('cannot be the name of a field');
    else if (field === 'self' || members[kind].includes(field))
      report(`is a member of every ${kind}; take another name`);
    else if (fields.indexOf(field) < index) report('names two parts of the component');
  });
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
