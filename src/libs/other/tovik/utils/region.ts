import { textOf } from '../fields.ts';
import type { OPXConfig } from '../types.ts';

const OUTSIDE_MAINLAND = /台湾|香港|澳门/;

/** Whether the player is outside mainland China. Returns false if the location is unknown. */
export function checkAbroadCity(config?: OPXConfig): boolean {
  if (!config?.ipArea) return false;
  const { country, province, city } = config.ipArea;
  if (country && !country.includes('中国')) return true;
  return OUTSIDE_MAINLAND.test(province) || OUTSIDE_MAINLAND.test(city);
}

export function findListedRegion(config: OPXConfig, list: unknown): string | undefined {
  return [config.ipArea?.city, config.ipArea?.province].find(name => name && textOf(list).includes(name));
}

/** Whether the list restricts the player's region. Regions outside mainland China are always restricted. */
export function isInRestrictedRegion(config: OPXConfig, list: unknown): boolean {
  return list === 'all' || checkAbroadCity(config) || findListedRegion(config, list) !== undefined;
}
