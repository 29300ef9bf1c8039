// The red rope of the lasso game. The hand's rig draws it during the throw, and the ox's rig draws it while the ox struggles.
import { oval, path, soft } from '../../pictures/kit/soft.ts';
import { arc, hidden, mix } from '../rig/motion.ts';
import { art, type Motion, type Part } from '../rig/rig.ts';

export type Spot = readonly [x: number, y: number];
export interface Course {
  from: Spot;
  to: Spot;
  /** Returns how many px the rope lies beside the straight line. `share` is the place along the rope, from 0 to 1. */
  slack?: (share: number) => Spot;
  alpha?: number;
}

const LINK = 48;
const LINKS = 11;

export const cord = (d: string) =>
  [
    'stroke="#8f1030" stroke-width="14" stroke-linecap="round"',
    'stroke="#f4434a" stroke-width="10" stroke-linecap="round"',
    'stroke="#ffb09a" stroke-width="8" stroke-dasharray="3 9"',
  ]
    .map(stroke => path(d, `fill="none" ${stroke}`))
    .join('');

export const knot = (x: number, y: number) =>
  soft(oval(x, y, 15, 13), ['#ff9d8a', '#f4434a', '#b8143c'], { depth: 4 }) +
  path(
    `M${x - 7} ${y - 9} q-5 9 0 18 M${x + 3} ${y - 11} q-5 11 0 22`,
    'fill="none" stroke="#8f1030" stroke-width="2"',
  );

/** One link of the rope. Its ends are straight, so that the links join without gaps. */
const PIECE = art([-8, -LINK - 1, 16, LINK + 2], () => cord(`M0 12 V${-LINK - 12}`), 1.4);

export const sagging = (x: number, y: number) => (share: number) => [x * arc(share), y * arc(share)] as const;

/** Makes a rope of short links. `courses` says for each clip where the rope runs. In all other clips it is hidden. */
export function rope(clips: string[], courses: Record<string, (time: number) => Course>): Part {
  const link =
    (index: number, courseAt: (time: number) => Course): Motion =>
    time => {
      const { from, to, slack, alpha = 1 } = courseAt(time);
      const [[x, y], [nextX, nextY]] = [index / LINKS, (index + 1) / LINKS].map(share =>
        [0, 1].map(axis => mix(from[axis], to[axis], share) + (slack?.(share)[axis] ?? 0)),
      );
      const turn = (Math.atan2(nextX - x, y - nextY) * 180) / Math.PI;
      return { x, y, turn, scaleY: (Math.hypot(nextX - x, nextY - y) + 2) / LINK, alpha };
    };
  const motionOf = (index: number) =>
    Object.fromEntries(clips.map(clip => [clip, clip in courses ? link(index, courses[clip]) : hidden]));
  return { parts: Array.from({ length: LINKS }, (_, index) => ({ art: PIECE, motion: motionOf(index) })) };
}
