// A `Person` is a list of choices, such as a hairstyle and a robe. The possible values are listed in the files that draw them.
import type { Tones } from '../pictures/kit/palette.ts';
import type { POSES } from './arms.ts';
import type { BROWS, EYES, IRIS, MARKS, MOUTHS, SKIN } from './face.ts';
import type { CUTS, HAIR } from './hair.ts';

/** SVG of the seat's parts behind and in front of the body. */
export interface Seat {
  back: string;
  front: string;
}
export interface Person {
  sex: 'man' | 'woman';
  cut: keyof typeof CUTS;
  hair: keyof typeof HAIR;
  skin?: keyof typeof SKIN;
  eyes?: keyof typeof EYES | 'closed' | 'smiling';
  iris?: keyof typeof IRIS;
  lash?: string;
  brows?: keyof typeof BROWS;
  browColour?: string;
  mouth?: keyof typeof MOUTHS | 'laugh';
  age?: 'old';
  /** The mark on the forehead. */
  mark?: keyof typeof MARKS;
  /** The pose of the arms. */
  pose?: keyof typeof POSES;
  robe: Tones;
  trim: Tones;
  inner: Tones;
  belt?: Tones;
  gem?: Tones;
  /** Colour of the pearls along the sleeves. */
  stitch?: string;
  /** Colours of the cape and of its rim. */
  mantle?: readonly [Tones, Tones];
  sash?: Tones;
  crown?: string;
  /** SVG of everything behind the head: ears, manes, veils. Coordinates are those of `face.ts`. */
  behindHead?: string;
  /** SVG of the object that hovers beside the figure and shows who it is. */
  emblem?: string;
  orb?: string;
  seat?: Seat;
  aura?: string;
  beast?: string;
  /** Background colour of the figure's portrait. */
  tint: string;
}
