// Calculates the poses of a rig for every frame, and the bounds of its movement.
import type { Box, Clip, Joint, Part, Pose } from './rig.ts';

export const FRAME_RATE = 30;

type FullPose = Required<Omit<Pose, 'scale'>>;
/**
 * How each joint's motion changes its pose, for every frame of a clip. `alpha` is the final value, because slots don't inherit
 * it.
 */
export type Samples = Map<Joint, FullPose[]>;

export const framesOf = (clip: Clip) => Math.max(1, Math.round(clip.seconds * FRAME_RATE));

export function fullPose({
  x = 0,
  y = 0,
  turn = 0,
  scale = 1,
  scaleX = 1,
  scaleY = 1,
  alpha = 1,
}: Pose): FullPose {
  return { x, y, turn, scaleX: scale * scaleX, scaleY: scale * scaleY, alpha };
}

export const motionIn = ({ motion }: Part, clip: string) =>
  typeof motion === 'function' ? motion : motion?.[clip];

export function sample(joints: Joint[], name: string, clip: Clip): Samples {
  const frames = framesOf(clip);
  const samples: Samples = new Map();
  for (const joint of joints) {
    const motion = motionIn(joint.part, name);
    const above = joint.parent && samples.get(joint.parent);
    const poses = Array.from({ length: frames + 1 }, (_, frame) => {
      const pose = fullPose(motion?.(frame / frames) ?? {});
      pose.alpha = Math.min(
        1,
        Math.max(0, pose.alpha * (joint.part.alpha ?? 1) * (above?.[frame].alpha ?? 1)),
      );
      return pose;
    });
    samples.set(joint, poses);
  }
  return samples;
}

type Point = [x: number, y: number];

function carried([x, y]: Point, rest: FullPose, pose: FullPose): Point {
  const angle = ((rest.turn + pose.turn) * Math.PI) / 180;
  const [u, v] = [x * rest.scaleX * pose.scaleX, y * rest.scaleY * pose.scaleY];
  return [
    rest.x + pose.x + u * Math.cos(angle) - v * Math.sin(angle),
    rest.y + pose.y + u * Math.sin(angle) + v * Math.cos(angle),
  ];
}

/** Returns the box around everything that is visible in any frame. */
export function boundsOf(clips: Samples[]): Box {
  let [left, top, right, bottom] = [0, 0, 0, 0];
  for (const samples of clips) {
    for (const [joint, poses] of samples) {
      if (!joint.part.art) continue;
      const [x, y, width, height] = joint.part.art.box;
      const corners = [x, x + width].flatMap(side => [y, y + height].map((end): Point => [side, end]));
      poses.forEach(({ alpha }, frame) => {
        let points = alpha ? corners : [];
        for (let link: Joint | undefined = joint; link; link = link.parent) {
          const [rest, pose] = [fullPose(link.part), samples.get(link)![frame]];
          points = points.map(point => carried(point, rest, pose));
        }
        for (const [px, py] of points) {
          [left, right] = [Math.min(left, px), Math.max(right, px)];
          [top, bottom] = [Math.min(top, py), Math.max(bottom, py)];
        }
      });
    }
  }
  return [Math.floor(left), Math.floor(top), Math.ceil(right - left) + 1, Math.ceil(bottom - top) + 1];
}
