import template from '#settings';
import { parseRequest, SERVICES_ROOT } from '../services/http.ts';
import { routes } from '../services/routes.ts';

const ADDRESS_SETTING_NAME = /server|url/i;
/** Settings to ignore here. `testUser` has the path of a picture, which looks like the address of a service. */
const SETTINGS_WITHOUT_SERVICES = ['testUser'];
/** The simulated services that the game asks in native apps, but never in the messenger. */
const SERVICES_FOR_NATIVE_APPS = ['broadcast', 'earliest-sighting', 'landing'];
/**
 * Matches https addresses, and services on the same computer, which are allowed for development. The messenger allows only these
 * addresses. A page that was loaded with https can't use other "http:" addresses either.
 */
const SECURE_ADDRESS = /^\s*(https:\/\/|http:\/\/(localhost|127\.0\.0\.1)(?![\w.-]))/;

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

const namesOf = (addresses: AddressSetting[]) => addresses.map(([name]) => name);

/**
 * Returns the names of the settings that must contain an address, but are empty or missing. The game needs the services that
 * this repository simulates. It never asks the other services in `settings.json`.
 */
export function findMissingAddresses(settings: object, isForMessenger: boolean): string[] {
  const given = namesOf(findAddresses(settings));
  const isNeeded = ([, url]: AddressSetting) => {
    const { service } = parseRequest({ method: 'GET', url });
    return service in routes && !(isForMessenger && SERVICES_FOR_NATIVE_APPS.includes(service));
  };
  return namesOf(findAddresses(template).filter(isNeeded)).filter(name => !given.includes(name));
}

/** Returns the names of the settings whose address contains a space, also at its start or end. */
export function findAddressesWithSpace(settings: object): string[] {
  return namesOf(findAddresses(settings).filter(([, address]) => /\s/.test(address)));
}

/** Returns the names of the settings whose address the game can't use in the messenger, such as a relative address. */
export function findUnreachableAddresses(settings: object): string[] {
  return namesOf(findAddresses(settings).filter(([, address]) => !SECURE_ADDRESS.test(address)));
}

/**
 * Returns the names of the settings whose address a page that was loaded with https can't use. Addresses on the page's own
 * server, which begin with "/", are allowed.
 */
export function findBlockedAddresses(settings: object): string[] {
  return namesOf(
    findAddresses(settings).filter(
      ([, address]) => !address.startsWith('/') && !SECURE_ADDRESS.test(address),
    ),
  );
}

/** Returns the names of the settings whose address must end with "/", as in `settings.json`, but doesn't. */
export function findUnfinishedAddresses(settings: object): string[] {
  const endWithSlash = ([, address]: AddressSetting) => address.trimEnd().endsWith('/');
  const needSlash = namesOf(findAddresses(template).filter(endWithSlash));
  return namesOf(findAddresses(settings).filter(each => !endWithSlash(each) && needSlash.includes(each[0])));
}

/**
 * Returns the names of the settings that lead to this repository's simulated services. `areAll` is true if all addresses lead
 * there.
 */
export function findSimulatedServices(settings: object): { names: string[]; areAll: boolean } {
  const addresses = findAddresses(settings);
  const simulated = addresses.filter(([, address]) => address.startsWith(SERVICES_ROOT));
  return { names: namesOf(simulated), areAll: simulated.length === addresses.length };
}
