// Portraits of the player and of the companions.
import { COMPANIONS } from '../../figures/companions.ts';
import { heroAt } from '../../figures/stages.ts';
import { oval, shadow } from '../kit/soft.ts';
import { type Picture, whole } from '../picture.ts';
import { portrait } from '../pieces/portraits.ts';

/**
 * The radius of 47 plus half the stroke, 3, reaches exactly to the edge of the 100 px picture.
 */
const headRing = () =>
  shadow(oval(50, 50, 47, 47, 'fill="none" stroke="#fff" stroke-width="6"'), {
    down: 2,
    spread: 2,
    alpha: 0.25,
  });

export const player: Picture[] = [
  whole('defaultHead', 120, 120, size => portrait(heroAt(9), size, size / 2), 2),
  whole('head-ring', 100, 100, headRing, 8),
];

/**
 * The keys of `COMPANIONS` become the picture names, so renaming a key also renames its picture. A
 * new companion gets a portrait without a change here.
 */
export const companions: Picture[] = Object.entries(COMPANIONS).map(([skin, who]) =>
  whole(skin, 140, 140, size => portrait(who, size, 28), 2),
);
