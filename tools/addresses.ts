import { SERVICES_ROOT } from '../services/http.ts';

const NAMES_AN_ADDRESS = /server|url/i;
/** The picture of this user is one of the game's own files. */
const NO_SERVICES = ['testUser'];
/** The host lets a mini-game speak to https services alone; only its developer tool also reaches the own machine. */
const REACHABLE = /^https:\/\/|^http:\/\/(localhost|127\.0\.0\.1)\b/;

type Setting = [name: string, address: string];

/** The settings that hold an address. An empty address switches its feature off, and is left out. */
function addressesIn(settings: object, path: string[] = []): Setting[] {
  return Object.entries(settings).flatMap(([key, value]): Setting[] => {
    if (NO_SERVICES.includes(key)) return [];
    if (typeof value === 'object' && value) return addressesIn(value, [...path, key]);
    if (typeof value !== 'string' || !value) return [];
    const isAddress = NAMES_AN_ADDRESS.test(key) || /^\/|^https?:/.test(value);
    return isAddress ? [[[...path, key].join('.'), value]] : [];
  });
}

/** The settings whose address a mini-game can't use. It has no page that one could be relative to. */
export function unreachableAddressesIn(settings: object): string[] {
  return addressesIn(settings).flatMap(([name, address]) => (REACHABLE.test(address) ? [] : [name]));
}

/** The settings that name a stand-in service, and whether all do. Only then is the page no release. */
export function standInsIn(settings: object): { names: string[]; areAll: boolean } {
  const addresses = addressesIn(settings);
  const standIns = addresses.filter(([, address]) => address.startsWith(SERVICES_ROOT));
  return { names: standIns.map(([name]) => name), areAll: standIns.length === addresses.length };
}
