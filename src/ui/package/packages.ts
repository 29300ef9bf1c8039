import { loader, unpackJson } from '../../engine/index.ts';
import { uiConfig } from '../uiConfig.ts';
import type { PackageData, PictureData } from './format.ts';

export const ADDRESS_PREFIX = 'ui://';

const packages = new Map<string, PackageData>();

/** Adds a UI package, whose file must be loaded already. `path` has no file extension. */
export function addPackage(path: string): PackageData {
  const url = `${path}.${uiConfig.packageExtension}`;
  const bytes = loader.getBytes(url);
  if (!bytes) throw new Error(`The UI package "${url}" is not loaded`);
  return addPackageData(unpackJson(bytes));
}

export function addPackageData(data: PackageData): PackageData {
  if (!packages.has(data.name)) packages.set(data.name, data);
  return getPackage(data.name);
}

export function getPackage(name: string): PackageData {
  const found = packages.get(name);
  if (!found) throw new Error(`The UI package "${name}" has not been added`);
  return found;
}

/** Returns the picture with this address, such as "ui://game/coin". */
export function findPicture(address: string): PictureData | undefined {
  const [packageName, ...name] = address.slice(ADDRESS_PREFIX.length).split('/');
  const pictures = packages.get(packageName)?.pictures ?? {};
  return Object.hasOwn(pictures, name.join('/')) ? pictures[name.join('/')] : undefined;
}
