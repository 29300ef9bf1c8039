import { textOf } from '../fields.ts';
import type { OPXConfig } from '../types.ts';

const OUTSIDE_MAINLAND = /台湾|香港|澳门/;

/** Whether the player's address lies outside the mainland. An unknown address does not. */
export function checkAbroadCity(config?: OPXConfig): boolean {
  if (!config?.ipArea) return false;
  const { country, province, city } = config.ipArea;
  if (country && !country.includes('中国')) return true;
  return OUTSIDE_MAINLAND.test(province) || OUTSIDE_MAINLAND.test(city);
}

/** The player's city or province, when the list names it. */
export function findListedRegion(config: OPXConfig, list: unknown): string | undefined {
  return [config.ipArea?.city, config.ipArea?.province].find(name => name && textOf(list).includes(name));
}

/** Whether a list of restricted regions covers the player. Abroad is always restricted. */
export function isInRestrictedRegion(config: OPXConfig, list: unknown): boolean {
  return list === 'all' || checkAbroadCity(config) || findListedRegion(config, list) !== undefined;
}
