// Finds functions and styles that the oldest supported web views lack, according to public compatibility tables.
import data, { type Identifier } from '@mdn/browser-compat-data/forLegacyNode';
import { OLDEST_WEB_VIEWS } from '../../tools/viteConfig.ts';

const [chromium, ios] = OLDEST_WEB_VIEWS.map(name => Number(name.replace(/\D/g, '')));
const OLDEST_VERSIONS = { webview_android: chromium, webview_ios: ios };

/**
 * Returns whether the oldest supported web views have a feature. Features under another name, or behind a setting of the
 * browser, don't count.
 */
function isSupported({ __compat }: Identifier): boolean {
  return Object.entries(OLDEST_VERSIONS).every(([view, version]) =>
    [__compat?.support[view as keyof typeof OLDEST_VERSIONS] ?? []]
      .flat()
      .filter(support => !support.prefix && !support.flags && !support.alternative_name)
      .some(({ version_added: since }) => since && parseFloat(since.replace('≤', '')) <= version),
  );
}

// Tests remove new functions and classes from the page. Always keep `globalThis`, because the library that controls the browser
// needs it.
const { globalThis: _, ...builtins } = data.javascript.builtins;
const owners = { ...data.api, ...builtins } as Record<string, Identifier>;

/**
 * The functions and classes that the oldest web views lack. An empty name stands for the whole class. It comes last, because
 * the functions of a class can't be removed any more once the class is gone.
 */
export const UNSUPPORTED_MEMBERS = Object.entries(owners).flatMap(([owner, { __compat, ...members }]) =>
  Object.entries({ ...members, '': { __compat } as Identifier })
    .filter(([, member]) => member.__compat && !isSupported(member))
    .map(([name]): [owner: string, name: string] => [owner, name.replace(/_static$/, '')]),
);

/** Runs in the page before its own scripts. Removes functions and classes, as if the browser lacked them. */
export function removeMembers(members: typeof UNSUPPORTED_MEMBERS): void {
  const scope = window as unknown as Record<string, { prototype?: object }>;
  scope.TypedArray = Object.getPrototypeOf(Int8Array);
  for (const [owner, name] of members) {
    if (!name) Reflect.deleteProperty(scope, owner);
    else if (owner === 'Window') Reflect.deleteProperty(scope, name);
    else
      for (const place of [scope[owner], scope[owner]?.prototype])
        if (place) Reflect.deleteProperty(place, name);
  }
}

/** Style properties that a web view can ignore without harm, for example because phones have no mouse. */
const IGNORABLE_PROPERTIES = /^(cursor|resize|-webkit-touch-callout)$/;

const { 'at-rules': atRules, properties, selectors, types } = data.css;
const { viewport_percentage_units_dynamic: dvh, viewport_percentage_units_small: svh } = types.length;
/** Features that can appear in the value of any property: functions, colors and units. */
const VALUES_OF_ANY_PROPERTY: Identifier[] = [types, types.color, types.length, { dvh, svh }];

/** Returns the parts of a stylesheet that the oldest supported web views would ignore. */
export function findUnsupportedStyles(css: string): string[] {
  const isNew = (feature?: Identifier) => feature?.__compat !== undefined && !isSupported(feature);
  const plain = css.replace(/url\("[^"]*"\)/g, '');
  const newRules = [...plain.matchAll(/@([\w-]+)/g)].filter(([, name]) => isNew(atRules[name]));
  const newDetails = [...plain.matchAll(/([^{}]*)\{([^{}]*)\}/g)].flatMap(([, selector, body]) => {
    const newSelectors = [...selector.matchAll(/:([\w-]+)/g)].filter(([, name]) => isNew(selectors[name]));
    const newDeclarations = body.split(';').filter(declaration => {
      const [name, value = ''] = declaration.split(':');
      const property = properties[name];
      if (!property || IGNORABLE_PROPERTIES.test(name) || body.includes(`-webkit-${name}:`)) return false;
      // Ignore the values `start` and `end`. The compatibility tables list them as new, but in grids they have always worked.
      const words = value.match(/[a-z][\w-]*/g)?.filter(word => !/^(start|end)$/.test(word)) ?? [];
      const inFlex = body.includes('display:flex') ? property.flex_context : undefined;
      return [
        property,
        inFlex,
        ...words.flatMap(word => [property, ...VALUES_OF_ANY_PROPERTY].map(known => known[word])),
      ].some(isNew);
    });
    return [...newSelectors.map(([found]) => found), ...newDeclarations];
  });
  return [...newRules.map(([found]) => found), ...newDetails];
}
