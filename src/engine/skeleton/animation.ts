import type { AnimationData, BoneTimelineData, ColorData, KeyData } from './format.ts';
import { Track } from './Track.ts';

interface BoneTracks {
  bone: number;
  move?: Track;
  /** Rotation and skew, in radians. */
  turn?: Track;
  scale?: Track;
}

export interface SlotTracks {
  color?: Track;
  display?: Track;
}

export interface Animation {
  name: string;
  frames: number;
  bones: BoneTracks[];
  /** The animated properties of each slot, by the slot's index. */
  slots: (SlotTracks | undefined)[];
  /**
   * The keyframes that change the drawing order. `slots` contains the order at each keyframe, from back to front. An undefined
   * entry means the original order.
   */
  order?: { keys: Track; slots: (number[] | undefined)[] };
}

export const RADIANS_PER_DEGREE = Math.PI / 180;

export const colorOf = ({ rM = 100, gM = 100, bM = 100, aM = 100 }: ColorData = {}) =>
  [rM, gM, bM, aM].map(percent => percent / 100);

export function indexIn(names: string[], name: string): number {
  if (!names.includes(name)) throw new Error(`it has no bone or slot "${name}"`);
  return names.indexOf(name);
}

export function readAnimation(data: AnimationData, boneNames: string[], slotNames: string[]): Animation {
  const bones = (data.bone ?? []).map(({ name, translateFrame, rotateFrame, scaleFrame }) => ({
    bone: indexIn(boneNames, name),
    move: track(translateFrame, ({ x = 0, y = 0 }) => [x, y]),
    turn: turnTrack(rotateFrame),
    scale: track(scaleFrame, ({ x = 1, y = 1 }) => [x, y]),
  }));
  const slots: Animation['slots'] = [];
  for (const { name, colorFrame, displayFrame } of data.slot ?? []) {
    slots[indexIn(slotNames, name)] = {
      color: track(colorFrame, key => colorOf(key.value)),
      display: track(
        displayFrame?.map(({ duration, value }) => ({ duration, value })),
        ({ value = 0 }) => [value],
      ),
    };
  }
  const orderKeys = data.zOrder?.frame ?? [];
  const keys = track(orderKeys, () => []);
  const order = keys && { keys, slots: orderKeys.map(key => reordered(key.zOrder, slotNames.length)) };
  return { name: data.name, frames: Math.max(1, data.duration ?? 1), bones, slots, order };
}

function track<Key extends KeyData>(keys: Key[] | undefined, valuesOf: (key: Key) => number[]) {
  return keys?.length ? new Track(keys, [...keys, keys[0]].map(valuesOf)) : undefined;
}

/**
 * Reads the rotation of a bone. Between two keys, the bone rotates the shortest way. A key can set the direction and the number
 * of turns instead.
 */
function turnTrack(keys: BoneTimelineData['rotateFrame']): Track | undefined {
  let angle = keys?.[0]?.rotate ?? 0;
  let rounds = 0;
  return track(keys, ({ rotate = 0, skew = 0, clockwise = 0 }) => {
    const forward = (((rotate - angle) % 360) + 360) % 360;
    if (rounds > 0) angle += forward + 360 * (rounds - 1);
    else if (rounds < 0) angle += (forward && forward - 360) + 360 * (rounds + 1);
    else angle += forward > 180 ? forward - 360 : forward;
    rounds = clockwise;
    return [angle * RADIANS_PER_DEGREE, skew * RADIANS_PER_DEGREE];
  });
}

function reordered(shifts: number[] | undefined, count: number): number[] | undefined {
  if (!shifts?.length) return undefined;
  const movedTo = new Map<number, number>();
  for (let i = 0; i < shifts.length; i += 2) movedTo.set(shifts[i] + shifts[i + 1], shifts[i]);
  const places = Array.from({ length: count }, (_, place) => place);
  const others = places.filter(slot => ![...movedTo.values()].includes(slot));
  return places.map(place => movedTo.get(place) ?? others.shift()!);
}
