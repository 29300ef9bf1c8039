// What we read of the open DragonBones 5.5 format. Angles are degrees, times are frames, colours per cent.

/** A ".sk" file: both descriptions of an export, packed by `packJson`, beside the picture of the same name. */
export interface SkeletonFile {
  skeleton: SkeletonData;
  atlas: AtlasData;
}

export interface AtlasData {
  /** px of the picture for one px of the skeleton. */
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
  /** The picture before its empty border was cut off; `frameX` and `frameY` are 0 or negative. */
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
  /** -1 shows nothing. */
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
  /** Until the next key; 1 when left out. */
  duration?: number;
  /** Left out: hold. 0: linear. Below 0: in, up to 1: out, up to 2: in and out. */
  tweenEasing?: number | null;
  /** Bézier points between (0, 0) and (1, 1). */
  curve?: number[];
}

export interface BoneTimelineData {
  name: string;
  translateFrame?: (KeyData & { x?: number; y?: number })[];
  rotateFrame?: (KeyData & { rotate?: number; skew?: number; clockwise?: number })[];
  scaleFrame?: (KeyData & { x?: number; y?: number })[];
  /** The joint key list of files before 5.5. */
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
  /** Pairs of a slot's index and how far it moves to the front. */
  zOrder?: { frame?: (KeyData & { zOrder?: number[] })[] };
  ffd?: unknown[];
}
