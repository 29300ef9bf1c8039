import { SERVICES_ROOT } from '../services/http.ts';

const ADDRESS_SETTING_NAME = /server|url/i;
/** Settings to ignore here. `testUser` has the path of a picture, which looks like the address of a service. */
const SETTINGS_WITHOUT_SERVICES = ['testUser'];
/** In the messenger, the game can use only https addresses. The developer tool also allows services on the same computer. */
const REACHABLE_BY_MINI_GAME = /^https:\/\/|^http:\/\/(localhost|127\.0\.0\.1)\b/;

type AddressSetting = [name: string, address: string];

/** Returns all settings that contain an address. Leaves out empty addresses, which switch a feature off. */
function findAddresses(settings: object, path: string[] = []): AddressSetting[] {
  return Object.entries(settings).flatMap(([key, value]): AddressSetting[] => {
    if (SETTINGS_WITHOUT_SERVICES.includes(key)) return [];
    if (typeof value === 'object' && value) return findAddresses(value, [...path, key]);
    if (typeof value !== 'string' || !value) return [];
    const isAddress = ADDRESS_SETTING_NAME.test(key) || /^\/|^https?:/.test(value);
    return isAddress ? [[[...path, key].join('.'), value]] : [];
  });
}

/** Returns the names of the settings whose address the game can't use in the messenger, such as a relative address. */
export function findUnreachableAddresses(settings: object): string[] {
  return findAddresses(settings).flatMap(([name, address]) =>
    REACHABLE_BY_MINI_GAME.test(address) ? [] : [name],
  );
}

/**
 * Returns the names of the settings that lead to this repository's simulated services. `areAll` is true if all addresses lead
 * there.
 */
export function findSimulatedServices(settings: object): { names: string[]; areAll: boolean } {
  const addresses = findAddresses(settings);
  const simulated = addresses.filter(([, address]) => address.startsWith(SERVICES_ROOT));
  return { names: simulated.map(([name]) => name), areAll: simulated.length === addresses.length };
}
