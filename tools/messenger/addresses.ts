const NAMES_AN_ADDRESS = /server|url/i;
/** His picture is one of the game's own files. */
const NO_SERVICES = ['testUser'];

/** The settings that name a service without saying on which machine. A mini-game has no page that they could be relative to. */
export function relativeAddressesIn(settings: object, path: string[] = []): string[] {
  return Object.entries(settings).flatMap(([key, value]) => {
    if (NO_SERVICES.includes(key)) return [];
    if (typeof value === 'object' && value) return relativeAddressesIn(value, [...path, key]);
    // An empty address switches its feature off.
    if (typeof value !== 'string' || !value || /^https?:\/\//.test(value)) return [];
    return NAMES_AN_ADDRESS.test(key) || value.startsWith('/') ? [[...path, key].join('.')] : [];
  });
}
