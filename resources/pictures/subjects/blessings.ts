// The five gods of blessing, each also pale for as long as the player lacks it.
import { CLOTH } from '../../figures/cloth.ts';
import { blossoms, circlet, GEM, GOLD, petals, scholarCap } from '../../figures/crown.ts';
import { HAIR, moustache, shortBeard } from '../../figures/hair.ts';
import type { Person } from '../../figures/person.ts';
import { PALETTE, type Tones } from '../kit/palette.ts';
import { greyed, group, oval, shadow, soft } from '../kit/soft.ts';
import { atScale, type Picture, whole } from '../picture.ts';
import { portrait } from '../pieces/portraits.ts';
import { metal } from '../pieces/treasures.ts';
import { label } from '../pieces/words.ts';

interface God {
  sign: string;
  tones: Tones;
  looks: () => Omit<Person, 'robe' | 'trim' | 'inner' | 'tint'>;
}
const GODS: Record<string, God> = {
  chassis: {
    sign: '寿',
    tones: PALETTE.jade,
    looks: () => ({
      sex: 'man',
      cut: 'thin',
      hair: 'grey',
      age: 'old',
      eyes: 'smiling',
      brows: 'kind',
      browColour: '#c4c4d0',
      crown: shortBeard(HAIR.grey) + moustache(HAIR.grey),
    }),
  },
  engine: {
    sign: '福',
    tones: PALETTE.red,
    looks: () => ({
      sex: 'man',
      cut: 'crop',
      hair: 'black',
      eyes: 'smiling',
      mouth: 'laugh',
      crown: scholarCap(PALETTE.red.slice(0, 3)),
    }),
  },
  body: {
    sign: '财',
    tones: PALETTE.gold,
    looks: () => ({
      sex: 'man',
      cut: 'highTail',
      hair: 'black',
      eyes: 'steady',
      crown: petals(GOLD, GEM.red) + circlet(GOLD) + shortBeard(HAIR.black) + moustache(HAIR.black),
    }),
  },
  tyre: {
    sign: '喜',
    tones: ['#ffc0dc', '#f57fb2', '#d9508f', '#8f2458'],
    looks: () => ({
      sex: 'woman',
      cut: 'twinBuns',
      hair: 'black',
      eyes: 'smiling',
      mouth: 'laugh',
      crown: blossoms(['#ffb09a', '#e83f52'], '-62 -74 19, 62 -74 19'),
    }),
  },
  gear: {
    sign: '禄',
    tones: PALETTE.blue,
    looks: () => ({
      sex: 'man',
      cut: 'crop',
      hair: 'ink',
      eyes: 'phoenix',
      crown: scholarCap(PALETTE.blue.slice(1)) + moustache(HAIR.ink),
    }),
  },
};

function medallion({ sign, tones, looks }: God) {
  const who = { ...looks(), robe: tones.slice(0, 3), trim: CLOTH.gold, inner: CLOTH.white, tint: tones[0] };
  const seal = metal(oval(98, 98, 22), 'gold', 2) + soft(oval(98, 98, 19), tones.slice(1, 3), { depth: 4 });
  return (
    metal(oval(60, 60, 60), 'gold') +
    group(portrait(who, 108, 54), 'translate(6 6)') +
    shadow(seal, { down: 1, spread: 1.5 }) +
    label(sign, 98, 107, 27, tones[3])
  );
}

export const blessings: Picture[] = Object.entries(GODS).flatMap(([key, god]) => [
  atScale(
    2,
    whole(`wufu_${key}`, 120, 120, () => medallion(god), 6),
  ),
  whole(`wufu_${key}_off`, 120, 120, () => greyed(medallion(god)), 6),
]);
