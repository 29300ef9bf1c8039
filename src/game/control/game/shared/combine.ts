/**
 * The names of the optional fields of `Part`. `combine` forbids such fields, because it can't find them before they are set.
 */
type Optional<Part> = {
  [Name in keyof Part]-?: object extends Pick<Part, Name> ? Name : never;
}[keyof Part];

/**
 * The type that `combine` returns. If two of the combined objects share a member, or if one has optional fields, the type has
 * only one field, which names this mistake. Code that uses the object then doesn't compile.
 */
type Combined<Whole, Parts> = Parts extends [infer Part, ...infer Rest]
  ? [keyof Whole & keyof Part] extends [never]
    ? [Optional<Part>] extends [never]
      ? Combined<Whole & Part, Rest>
      : { partHasOptional: Optional<Part> }
    : { twoPartsHave: keyof Whole & keyof Part }
  : Whole;

/**
 * Adds the members of all `parts` to `whole`, and returns `whole`. The values stay in their parts, so a part can also be used
 * directly. Use this instead of `extends` if parts and managers import each other.
 */
export function combine<Whole extends object, Parts extends object[]>(
  whole: Whole,
  ...parts: Parts
): Combined<Whole, Parts> {
  for (const part of parts) {
    const links = { ...linksToFields(part), ...linksToClassMembers(part) };
    const taken = Object.keys(links).find(name => name in whole);
    if (taken) throw new Error(`Two parts have a member "${taken}"`);
    Object.defineProperties(whole, links);
  }
  return whole as Combined<Whole, Parts>;
}

function linksToFields(part: object): PropertyDescriptorMap {
  return Object.fromEntries(Object.getOwnPropertyNames(part).map(name => [name, linkTo(part, name)]));
}

function linksToClassMembers(part: object): PropertyDescriptorMap {
  if (part.constructor === Object) return {};
  const { constructor: _, ...members } = Object.getOwnPropertyDescriptors(Object.getPrototypeOf(part));
  const links = Object.entries(members).map(([name, { value }]): [string, PropertyDescriptor] => [
    name,
    value ? { value: value.bind(part), configurable: true, writable: true } : linkTo(part, name),
  ]);
  return Object.fromEntries(links);
}

function linkTo(part: object, name: string): PropertyDescriptor {
  const members = part as Record<string, unknown>;
  return {
    get: () => members[name],
    set(value) {
      members[name] = value;
    },
    configurable: true,
  };
}
