// Portraits of other players. Servers refer to them by number.
import type { Resource } from '../build/resource.ts';
import { CLOTH } from '../figures/cloth.ts';
import { otherPlayers } from '../figures/people.ts';
import type { Person } from '../figures/person.ts';
import { encodeWebp } from './kit/encode.ts';
import { render, svgPage } from './kit/render.ts';
import { playerHead } from './pieces/portraits.ts';

const ICON_COUNT = 316;
const SIDE = 96;
/** Each face is drawn in this many colour variants. After that, the portraits repeat. */
const COLOURINGS = 7;
const ROBES = [CLOTH.ruby, CLOTH.blue, CLOTH.violet, CLOTH.leaf, CLOTH.orange, CLOTH.night, CLOTH.jade];
const HAIRS = ['black', 'chestnut', 'ink', 'wine', 'brown'] as const;

function playerAt(index: number): Person {
  const [head, colouring] = [
    index % otherPlayers.length,
    Math.floor(index / otherPlayers.length) % COLOURINGS,
  ];
  const who = otherPlayers[head];
  if (!colouring) return who;
  return {
    ...who,
    robe: ROBES[(head + colouring) % ROBES.length],
    hair: who.age === 'old' ? who.hair : HAIRS[(head + colouring) % HAIRS.length],
    tint: otherPlayers[(head + colouring) % otherPlayers.length].tint,
  };
}

export const rankIcons = (): Resource[] =>
  Array.from({ length: ICON_COUNT }, (_, index) => ({
    path: `res/rankicon/${index + 1}.jpg`,
    size: { width: SIDE, height: SIDE },
    make: async () => encodeWebp(await render(svgPage(SIDE, SIDE, playerHead(playerAt(index), SIDE, 0))), 80),
  }));
