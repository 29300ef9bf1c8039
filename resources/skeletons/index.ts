// All skeletons except those of the avatars and companions, which are in `../figures`.
import type { Resource } from '../build/resource.ts';
import { backgrounds } from './catalog/backgrounds.ts';
import { cattle } from './catalog/cattle.ts';
import { entrances } from './catalog/entrances.ts';
import { hoodle } from './catalog/hoodle.ts';
import { levelUp } from './catalog/levelUp.ts';
import { lobby } from './catalog/lobby.ts';
import { quiz } from './catalog/quiz.ts';
import { rewards } from './catalog/rewards.ts';
import { sect } from './catalog/sect.ts';
import { turtleTower } from './catalog/turtle.ts';
import { type Catalog, filesOf, inFolder } from './rig/files.ts';

/**
 * Where two groups spread into one folder share a name, the later one silently replaces the
 * earlier, so names must differ. The last two catalogs are added without `inFolder`, so their keys
 * must already be complete addresses.
 */
const catalog = (): Catalog => ({
  ...inFolder('ani', { ...entrances, ...lobby, ...rewards, ...sect, ...backgrounds }),
  ...inFolder('ani/levelUpAni', levelUp),
  ...inFolder('ani/judge', quiz),
  ...inFolder('animation', cattle),
  ...turtleTower,
  ...hoodle,
});

/**
 * The rigs are packed during this call, but pictures are drawn only when a resource is made.
 */
export const resources = (): Resource[] => filesOf(catalog());
