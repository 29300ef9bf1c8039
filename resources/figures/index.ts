// The skeletons of the avatars and of the companions.
import type { Resource } from '../build/resource.ts';
import { motes } from '../skeletons/generators/particles.ts';
import { type Catalog, filesOf } from '../skeletons/rig/files.ts';
import { loop, type Part, type Rig } from '../skeletons/rig/rig.ts';
import { avatarOf, LEVEL_COUNT } from '../tables/names.ts';
import { COMPANIONS } from './companions.ts';
import { figurePart, IDLE_SECONDS, idle } from './idle.ts';
import { SHEET } from './skeleton.ts';
import { heroAt } from './stages.ts';

/** The game shows every figure at this scale. */
const SHOWN_AT = 0.6;
const AVATAR = { width: 450 / SHOWN_AT, density: 0.94 };
const COMPANION = { width: 190 / SHOWN_AT, density: 0.72 };

/**
 * Makes a rig with fixed bounds, which are the same for all avatars and for all companions. Otherwise a figure would jump when
 * it replaces another.
 */
function standing(width: number, ...parts: Part[]): Rig {
  const height = (width * SHEET.ground) / SHEET.width;
  return { clips: { idle: loop(IDLE_SECONDS) }, parts, bounds: [-width / 2, -height, width, height] };
}

function avatar(level: number): Rig {
  const { width, density } = AVATAR;
  const lights = { ...motes(width * 0.6, width * 0.45, Math.ceil(level / 13)), y: -width * 0.55, scale: 1.5 };
  return standing(width, figurePart(heroAt(level), width, density, idle(0.57)), lights);
}

function catalog(): Catalog {
  const rigs: Catalog = {};
  for (let level = 1; level <= LEVEL_COUNT; level++) rigs[`ani/role/${avatarOf(level)}`] = avatar(level);
  const { width, density } = COMPANION;
  Object.entries(COMPANIONS).forEach(([skin, who], i) => {
    rigs[`ani/wife/${skin}`] = standing(width, figurePart(who, width, density, idle(0.1 + (i % 9) / 10)));
  });
  return rigs;
}

export const resources = (): Resource[] => filesOf(catalog());
