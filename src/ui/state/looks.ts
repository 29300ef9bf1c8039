import type { Look } from '../package/format.ts';

/** Returns `base` with all properties of `over` added or replaced. Merges `pages` and `inner` in the same way. */
export function mergeLooks<Base extends Look>(base: Base, over: Look | undefined): Base {
  if (!over) return base;
  const merged = { ...base, ...over };
  if (base.pages && over.pages) merged.pages = { ...base.pages, ...over.pages };
  if (base.inner && over.inner) {
    const inner = { ...base.inner };
    for (const [name, look] of Object.entries(over.inner)) inner[name] = mergeLooks(inner[name] ?? {}, look);
    merged.inner = inner;
  }
  return merged;
}

/** Returns the properties of `look` that also occur in `named`. */
export function onlyPropertiesOf(look: Look, named: Look): Look {
  return pick(look, named, () => true);
}

export function equalPropertiesOf(look: Look, other: Look): Look {
  return pick(look, other, (value, otherValue) => value === otherValue);
}

function pick(from: object, named: object, keeps: (value: unknown, namedValue: unknown) => boolean): object {
  const picked: Record<string, unknown> = {};
  for (const [key, namedValue] of Object.entries(named)) {
    const value = Reflect.get(from, key);
    if (value === undefined) continue;
    if (typeof value === 'object') picked[key] = pick(value, namedValue, keeps);
    else if (keeps(value, namedValue)) picked[key] = value;
  }
  return picked;
}
