import type { Resource } from '../build/resource.ts';
import { drawAtlas } from './drawAtlas.ts';
import { atlasesOf } from './placements.ts';
import { rankIcons } from './rankIcons.ts';
import { shareCard } from './shareCard.ts';

export function resources(): Resource[] {
  const atlases = [...atlasesOf('loading'), ...atlasesOf('game')].map(atlas => ({
    path: atlas.path,
    size: { width: atlas.width, height: atlas.height },
    make: () => drawAtlas(atlas),
  }));
  return [...atlases, shareCard, ...rankIcons()];
}
