// A person is a line of choices; the tables that they choose from stand beside the drawing.
import type { Tones } from '../pictures/kit/palette.ts';
import type { POSES } from './arms.ts';
import type { BROWS, EYES, IRIS, MARKS, MOUTHS, SKIN } from './face.ts';
import type { CUTS, HAIR } from './hair.ts';

/** What is behind the body and what is before it. */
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
  /** On the forehead. */
  mark?: keyof typeof MARKS;
  /** Of the arms. */
  pose?: keyof typeof POSES;
  robe: Tones;
  trim: Tones;
  inner: Tones;
  belt?: Tones;
  gem?: Tones;
  /** Pearls along the sleeves. */
  stitch?: string;
  /** Cape and its rim. */
  mantle?: readonly [Tones, Tones];
  sash?: Tones;
  crown?: string;
  /** Ears, manes and veils behind the head, in the face's measure. */
  behindHead?: string;
  /** What hovers beside the figure and tells who it is. */
  emblem?: string;
  orb?: string;
  seat?: Seat;
  aura?: string;
  beast?: string;
  /** Colour of the card behind. */
  tint: string;
}
