// The parts of the open DragonBones 5.5 format that we use. Angles are in degrees, times in frames, colours in per cent.

/**
 * The content of a ".sk" file. `atlas` tells where the figure's parts lie in the picture, which is a separate file of the same
 * name.
 */
export interface SkeletonFile {
  skeleton: SkeletonData;
  atlas: AtlasData;
}

export interface AtlasData {
  /** How many pixels of the picture make one pixel of the skeleton. */
  scale?: number;
  SubTexture: RegionData[];
}

export interface RegionData {
  name: string;
  x: number;
  y: number;
  width: number;
  height: number;
  rotated?: boolean;
  /**
   * The picture's box before its transparent border was cut off, measured from the corner of the remaining picture. So `frameX`
   * and `frameY` are 0 or negative.
   */
  frameX?: number;
  frameY?: number;
  frameWidth?: number;
  frameHeight?: number;
}

interface SkeletonData {
  frameRate?: number;
  armature: ArmatureData[];
}

export interface ArmatureData {
  name: string;
  frameRate?: number;
  aabb?: { x: number; y: number; width: number; height: number };
  bone: BoneData[];
  slot?: SlotData[];
  skin?: { slot?: { name: string; display?: (DisplayData | null)[] }[] }[];
  animation?: AnimationData[];
  ik?: unknown[];
}

export interface TransformData {
  x?: number;
  y?: number;
  skX?: number;
  skY?: number;
  scX?: number;
  scY?: number;
}

export interface BoneData {
  name: string;
  parent?: string;
  transform?: TransformData;
  inheritTranslation?: boolean;
  inheritRotation?: boolean;
  inheritScale?: boolean;
  inheritReflection?: boolean;
}

export interface ColorData {
  rM?: number;
  gM?: number;
  bM?: number;
  aM?: number;
}

interface SlotData {
  name: string;
  parent: string;
  /** The index of the picture that the slot shows while no animation changes it. -1 shows none. */
  displayIndex?: number;
  blendMode?: string;
  color?: ColorData;
}

export interface DisplayData {
  name: string;
  path?: string;
  type?: string;
  pivot?: { x?: number; y?: number };
  transform?: TransformData;
}

export interface KeyData {
  /** In frames, until the next key. 1 by default. */
  duration?: number;
  /** Undefined: jumps at the next key. 0: linear. Below 0: eases in. Up to 1: eases out. Up to 2: eases in and out. */
  tweenEasing?: number | null;
  /** Bézier points between (0, 0) and (1, 1). */
  curve?: number[];
}

export interface BoneTimelineData {
  name: string;
  translateFrame?: (KeyData & { x?: number; y?: number })[];
  rotateFrame?: (KeyData & { rotate?: number; skew?: number; clockwise?: number })[];
  scaleFrame?: (KeyData & { x?: number; y?: number })[];
  /** Only in files before version 5.5, which have one list of keys for all properties. */
  frame?: unknown[];
}

interface SlotTimelineData {
  name: string;
  colorFrame?: (KeyData & { value?: ColorData })[];
  displayFrame?: (KeyData & { value?: number })[];
  frame?: unknown[];
}

export interface AnimationData {
  name: string;
  duration?: number;
  playTimes?: number;
  bone?: BoneTimelineData[];
  slot?: SlotTimelineData[];
  /** Pairs of numbers: the index of a slot, and how many places it moves to the front. */
  zOrder?: { frame?: (KeyData & { zOrder?: number[] })[] };
  ffd?: unknown[];
}
