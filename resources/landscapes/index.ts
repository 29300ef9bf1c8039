import type { Resource } from '../build/resource.ts';
import { encodeWebp } from '../pictures/kit/encode.ts';
import { backgroundOf } from '../tables/names.ts';
import { BACKDROPS, backgroundFile } from './backdrops.ts';
import { landscape } from './landscape.ts';
import { type Scene, SIZE } from './paint.ts';
import {
  auroraPeaks,
  cloudPalace,
  crystalCave,
  fireGate,
  fiveFingers,
  highestHeaven,
  mapleTemple,
  yellowWind,
} from './scenes/heights.ts';
import { bambooGrove, dawn, dragonFalls, dragonPalace, lotusPond, moonLake } from './scenes/waters.ts';

/**
 * The lobby's landscapes, in the order in which the player ascends to them. Each leaves space for the effects that the lobby
 * plays at fixed places.
 */
const LOBBY_LANDSCAPES = [
  dawn,
  dragonPalace,
  cloudPalace,
  fireGate,
  moonLake,
  lotusPond,
  mapleTemple,
  fiveFingers,
  dragonFalls,
  auroraPeaks,
  yellowWind,
  crystalCave,
  bambooGrove,
  highestHeaven,
];
/** A lower quality would show bands of colour in the sky. */
const WEBP_QUALITY = 90;

const file = (name: string, scene: Scene): Resource => ({
  path: backgroundFile(name),
  size: SIZE,
  make: async () => encodeWebp(await landscape(scene), WEBP_QUALITY),
});

export const resources = (): Resource[] => [
  ...LOBBY_LANDSCAPES.map((scene, i) => file(backgroundOf(i + 1), scene)),
  ...Object.entries(BACKDROPS).map(([name, scene]) => file(name, scene)),
];
