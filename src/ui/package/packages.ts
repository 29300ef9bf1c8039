import { loader, unpackJson } from '../../engine/index.ts';
import { uiConfig } from '../uiConfig.ts';
import type { PackageData, PictureData } from './format.ts';

export const ADDRESS_PREFIX = 'ui://';

const packages = new Map<string, PackageData>();

/** Adds the package whose file the loader holds under this path and the package extension. */
export function addPackage(path: string): PackageData {
  const url = `${path}.${uiConfig.packageExtension}`;
  const bytes = loader.getBytes(url);
  if (!bytes) throw new Error(`The UI package "${url}" is not loaded`);
  return addPackageData(unpackJson(bytes));
}

/** A package is added once: a second one of its name changes nothing. */
export function addPackageData(data: PackageData): PackageData {
  if (!packages.has(data.name)) packages.set(data.name, data);
  return getPackage(data.name);
}

export function getPackage(name: string): PackageData {
  const found = packages.get(name);
  if (!found) throw new Error(`The UI package "${name}" has not been added`);
  return found;
}

/** The picture at "ui://package/name". */
export function findPicture(address: string): PictureData | undefined {
  const [packageName, ...name] = address.slice(ADDRESS_PREFIX.length).split('/');
  const pictures = packages.get(packageName)?.pictures ?? {};
  return Object.hasOwn(pictures, name.join('/')) ? pictures[name.join('/')] : undefined;
}
