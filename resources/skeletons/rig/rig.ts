// A rig is a tree of parts, each moved by functions of time. The other files in this folder convert a rig into a skeleton's
// data and texture.

export type Box = readonly [x: number, y: number, width: number, height: number];

/** A picture that is drawn only when the texture is made. Parts with the same `Art` object share one place in the texture. */
export interface Art {
  /** The area of the drawing that is kept. The part turns around the drawing's point 0 0. */
  box: Box;
  draw: () => string;
  /** Resolution: px in the texture for each px of the drawing. */
  density: number;
}

/**
 * Place, angle (in degrees), size and opacity of a part. A motion adds to the place and angle at rest, and multiplies the size
 * and opacity.
 */
export interface Pose {
  x?: number;
  y?: number;
  turn?: number;
  scale?: number;
  scaleX?: number;
  scaleY?: number;
  alpha?: number;
}

/** Returns the change from the pose at rest. The time goes from 0 to 1 through the clip. */
export type Motion = (time: number) => Pose;

export interface Part extends Pose {
  art?: Art;
  /** Multiplies the colours of the picture. Format: #rrggbb. */
  tint?: string;
  /** Adds the light of this part to everything behind it. */
  shines?: boolean;
  /**
   * Parts with a higher depth are drawn in front. Default: 0. Parts of the same depth are drawn in the order in which they are
   * written.
   */
  depth?: number;
  /** One motion for all clips, or one for each clip in which the part moves. */
  motion?: Motion | Record<string, Motion>;
  /** Parts that are attached to this one. They follow its pose, including its opacity. */
  parts?: Part[];
}

export interface Clip {
  seconds: number;
  loops: boolean;
}

export interface Rig {
  /** Don't change the order of the clips, because the game also plays them by index. */
  clips: Record<string, Clip>;
  parts: Part[];
  /** Set this if the game measures the rig. By default, the bounds enclose the whole movement. */
  bounds?: Box;
}

export const art = (box: Box, draw: () => string, density = 1): Art => ({ box, draw, density });
export const centredBox = (width: number, height = width): Box => [-width / 2, -height / 2, width, height];

export const loop = (seconds: number): Clip => ({ seconds, loops: true });
export const once = (seconds: number): Clip => ({ seconds, loops: false });

/** Makes a rig with one clip. The clip gets the name that the animation editor gives to the first one. */
export const singleClip = (clip: Clip, ...parts: Part[]): Rig => ({ clips: { newAnimation: clip }, parts });

export interface Joint {
  name: string;
  part: Part;
  parent?: Joint;
}

/** Returns all parts of the rig's tree, parents before their children. */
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
