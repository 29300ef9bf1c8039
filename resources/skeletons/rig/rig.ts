// A rig is a tree of parts that move by functions of time. The other files here turn it into a skeleton's two files.

export type Box = readonly [x: number, y: number, width: number, height: number];

/** A picture that is drawn only when its pixels are wanted. Parts that hold the same object share one region. */
export interface Art {
  /** What is kept of the drawing. Its point 0 0 is where it turns. */
  box: Box;
  draw: () => string;
  /** px of the texture for one px of the drawing. */
  density: number;
}

/** Places and turns (degrees) add up, sizes and alpha multiply. */
export interface Pose {
  x?: number;
  y?: number;
  turn?: number;
  scale?: number;
  scaleX?: number;
  scaleY?: number;
  alpha?: number;
}

/** What is added to the pose at rest, while time runs from 0 to 1 through a clip. */
export type Motion = (time: number) => Pose;

export interface Part extends Pose {
  art?: Art;
  /** Multiplies the picture's colours, as #rrggbb. */
  tint?: string;
  /** Adds its light to what lies behind. */
  shines?: boolean;
  /** Parts are drawn in the order they are written, unless this says otherwise. */
  depth?: number;
  /** One for all clips, or one for each clip in which it moves. */
  motion?: Motion | Record<string, Motion>;
  /** They follow its pose, alpha included. */
  parts?: Part[];
}

export interface Clip {
  seconds: number;
  loops: boolean;
}

export interface Rig {
  /** In the order of the file: callers also play them by index. */
  clips: Record<string, Clip>;
  parts: Part[];
  /** For rigs that the game measures; otherwise the bounds are those of the whole motion. */
  bounds?: Box;
}

export const art = (box: Box, draw: () => string, density = 1): Art => ({ box, draw, density });
export const centredBox = (width: number, height = width): Box => [-width / 2, -height / 2, width, height];

export const loop = (seconds: number): Clip => ({ seconds, loops: true });
export const once = (seconds: number): Clip => ({ seconds, loops: false });

/** A rig with one clip, under the name that the animation editor gives the first. */
export const singleClip = (clip: Clip, ...parts: Part[]): Rig => ({ clips: { newAnimation: clip }, parts });

export interface Joint {
  name: string;
  part: Part;
  parent?: Joint;
}

/** All parts, parents before their children. */
export function jointsOf(rig: Rig): Joint[] {
  const joints: Joint[] = [];
  const add = (part: Part, parent?: Joint) => {
    const joint = { name: `b${joints.length}`, part, parent };
    joints.push(joint);
    for (const child of part.parts ?? []) add(child, joint);
  };
  for (const part of rig.parts) add(part);
  return joints;
}
