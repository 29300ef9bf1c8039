// Turns a figure into animated parts that breathe, sway and blink. Rotations stay below 3 degrees. Otherwise gaps would open
// between the parts.
import { group } from '../pictures/kit/soft.ts';
import { blink, breathe, float, mix, sway, swell } from '../skeletons/rig/motion.ts';
import { art, type Motion, type Part } from '../skeletons/rig/rig.ts';
import type { Person } from './person.ts';
import { BONES, type Bone, layersOf, SHEET } from './skeleton.ts';

export const IDLE_SECONDS = 5;
type Motions = Partial<Record<Bone, Part['motion']>>;

/**
 * Returns the motion of each bone. `blinksAt` is the moment of the blink, from 0 to 1. Use different values for neighbours, so
 * that they don't blink together.
 */
export const idle = (blinksAt: number): Partial<Record<Bone, Motion>> => ({
  aura: time => ({ ...breathe(0.03)(time), alpha: mix(0.82, 1, swell(time)) }),
  seat: float(5),
  beast: time => ({ ...sway(0.7)(time), ...breathe(0.015)(time) }),
  emblem: time => ({ ...float(9)(time), ...sway(2)(time) }),
  body: time => ({ scaleY: 1 + 0.016 * swell(time) }),
  sleeveLeft: time => ({ turn: 1.2 * swell(time) }),
  sleeveRight: time => ({ turn: -1.2 * swell(time) }),
  sashLeft: sway(2, 1, 0.8),
  sashRight: sway(2, 1, 0.2),
  head: time => ({ ...sway(0.9)(time), ...float(1.5)(time) }),
  hairBack: sway(0.9, 1, 0.4),
  lockLeft: sway(1.5, 1, 0.7),
  lockRight: sway(1.5, 1, 0.15),
  eyes: time => ({ alpha: 1 - blink(time, blinksAt) }),
  lids: time => ({ alpha: blink(time, blinksAt) }),
  orb: time => ({ ...float(9, 2)(time), ...breathe(0.1, 2)(time) }),
});

/**
 * Texture resolution of single parts, relative to the figure's. The face is sharper than the rest, and soft light needs fewer
 * px.
 */
const SHARPNESS: Partial<Record<Bone, number>> = {
  aura: 0.55,
  beast: 0.9,
  orb: 0.8,
  head: 1.25,
  eyes: 1.5,
  lids: 1.5,
  hairFront: 1.15,
};

/**
 * Returns the figure as an animated part `width` px wide. 0 0 is the middle of the seat's lower edge. `density` is the number
 * of texture px for each px of the figure's sheet.
 */
export function figurePart(who: Person, width: number, density: number, motions: Motions): Part {
  const layers = layersOf(who);
  const blinks = layers.some(layer => layer.name === 'lids');
  const carriedBy = (parent: Bone | undefined, [originX, originY]: readonly number[]): Part[] =>
    (Object.keys(BONES) as Bone[])
      .filter(name => BONES[name].parent === parent)
      .flatMap(name => {
        const depth = layers.findIndex(layer => layer.name === name);
        const { pivot, box } = { ...BONES[name], ...layers[depth] };
        const [x, y] = pivot;
        const parts = carriedBy(name, pivot);
        const motion = name === 'eyes' && !blinks ? undefined : motions[name];
        const part = { x: x - originX, y: y - originY, motion, parts };
        if (depth < 0) return parts.length ? [part] : [];
        const draw = () => group(layers[depth].art, `translate(${-x} ${-y})`);
        const picture = art([box[0] - x, box[1] - y, box[2], box[3]], draw, density * (SHARPNESS[name] ?? 1));
        return [{ ...part, art: picture, depth: depth - layers.length }];
      });
  return { scale: width / SHEET.width, parts: carriedBy(undefined, [0, SHEET.ground]) };
}
