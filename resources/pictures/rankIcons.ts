// The heads that a server picks by number for other players.
import type { Resource } from '../build/resource.ts';
import { CLOTH } from '../figures/cloth.ts';
import { players } from '../figures/people.ts';
import type { Person } from '../figures/person.ts';
import { encode } from './kit/encode.ts';
import { page, render } from './kit/render.ts';
import { playerHead } from './pieces/portraits.ts';

const COUNT = 316;
const SIDE = 96;
/** Each of the drawn heads comes in so many colourings; after that the looks repeat. */
const COLOURINGS = 7;
const ROBES = [CLOTH.ruby, CLOTH.blue, CLOTH.violet, CLOTH.leaf, CLOTH.orange, CLOTH.night, CLOTH.jade];
const HAIRS = ['black', 'chestnut', 'ink', 'wine', 'brown'] as const;

function lookOf(index: number): Person {
  const [head, colouring] = [index % players.length, Math.floor(index / players.length) % COLOURINGS];
  const who = players[head];
  if (!colouring) return who;
  return {
    ...who,
    robe: ROBES[(head + colouring) % ROBES.length],
    hair: who.age === 'old' ? who.hair : HAIRS[(head + colouring) % HAIRS.length],
    tint: players[(head + colouring) % players.length].tint,
  };
}

export const rankIcons = (): Resource[] =>
  Array.from({ length: COUNT }, (_, index) => ({
    path: `res/rankicon/${index + 1}.jpg`,
    size: { width: SIDE, height: SIDE },
    make: async () => encode(await render(page(SIDE, SIDE, playerHead(lookOf(index), SIDE, 0))), 80),
  }));
