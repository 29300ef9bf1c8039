import { SERVICES_ROOT } from '../services/http.ts';

const ADDRESS_SETTING_NAME = /server|url/i;
/** The picture of this user is one of the game's own files. */
const SETTINGS_WITHOUT_SERVICES = ['testUser'];
/** The host lets a mini-game speak to https services alone; only its developer tool also reaches the own machine. */
const REACHABLE_BY_MINI_GAME = /^https:\/\/|^http:\/\/(localhost|127\.0\.0\.1)\b/;

type AddressSetting = [name: string, address: string];

/** The settings that hold an address. An empty address switches its feature off, and is left out. */
function findAddresses(settings: object, path: string[] = []): AddressSetting[] {
  return Object.entries(settings).flatMap(([key, value]): AddressSetting[] => {
    if (SETTINGS_WITHOUT_SERVICES.includes(key)) return [];
    if (typeof value === 'object' && value) return findAddresses(value, [...path, key]);
    if (typeof value !== 'string' || !value) return [];
    const isAddress = ADDRESS_SETTING_NAME.test(key) || /^\/|^https?:/.test(value);
    return isAddress ? [[[...path, key].join('.'), value]] : [];
  });
}

/** The settings whose address a mini-game can't use. It has no page that one could be relative to. */
export function findUnreachableAddresses(settings: object): string[] {
  return findAddresses(settings).flatMap(([name, address]) =>
    REACHABLE_BY_MINI_GAME.test(address) ? [] : [name],
  );
}

/** The settings that name a stand-in service, and whether all do. Only then is the page no release. */
export function findStandIns(settings: object): { names: string[]; areAll: boolean } {
  const addresses = findAddresses(settings);
  const standIns = addresses.filter(([, address]) => address.startsWith(SERVICES_ROOT));
  return { names: standIns.map(([name]) => name), areAll: standIns.length === addresses.length };
}
