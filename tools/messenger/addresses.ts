const NAMES_AN_ADDRESS = /server|url/i;
/** His picture is one of the game's own files. */
const NO_SERVICES = ['testUser'];
/** The host lets a mini-game speak to https services alone; only its developer tool also reaches the own machine. */
const REACHABLE = /^https:\/\/|^http:\/\/(localhost|127\.0\.0\.1)\b/;

/** The settings whose address a mini-game can't use. It has no page that one could be relative to. */
export function unreachableAddressesIn(settings: object, path: string[] = []): string[] {
  return Object.entries(settings).flatMap(([key, value]) => {
    if (NO_SERVICES.includes(key)) return [];
    if (typeof value === 'object' && value) return unreachableAddressesIn(value, [...path, key]);
    // An empty address switches its feature off.
    if (typeof value !== 'string' || !value || REACHABLE.test(value)) return [];
    return NAMES_AN_ADDRESS.test(key) || /^\/|^http:/.test(value) ? [[...path, key].join('.')] : [];
  });
}
