/*
 * Turns the JSON of a skeleton file and its atlas picture into armatures that skeletons can share.
 * The atlas is cut into textures once, for all armatures of the file. Each armature is checked for
 * unsupported features before its names of bones, slots and parents become indexes, its angles
 * become radians and its absent fields get defaults. Thrown messages don't name the file, because
 * SkeletonTemplate puts the URL in front of them.
 */
import { Matrix, Rectangle, Texture } from '../pixi.ts';
import type { Rect } from '../platform/Platform.ts';
import { type Animation, colorOf, indexIn, RADIANS_PER_DEGREE, readAnimation } from './animation.ts';
import type {
  ArmatureData,
  AtlasData,
  DisplayData,
  RegionData,
  SkeletonFile,
  TransformData,
} from './format.ts';

/** Like `TransformData`, but with all fields set, and with angles in radians. */
export type Transform = Required<TransformData>;

export interface Display {
  texture: Texture;
  pivot: { x: number; y: number };
  /** Converts pixels of the picture to coordinates of the slot's bone. */
  matrix: Matrix;
}

interface Slot {
  bone: number;
  /**
   * `displayIndex` counts in this list, so an empty entry stays in it as undefined. Without it,
   * later pictures would move to wrong indexes.
   */
  displays: (Display | undefined)[];
  displayIndex: number;
  color: number[];
  additive: boolean;
}

/** A figure with its bones, pictures and animations. All skeletons that show this figure share the object. */
export interface Armature {
  frameRate: number;
  bounds: Rect;
  /** Parents come before their children. `parent` is an index in this list, or -1 if there is no parent. */
  bones: { parent: number; rest: Transform }[];
  slots: Slot[];
  animations: Animation[];
}

/** PixiJS's code for a picture that is stored in its atlas with a clockwise rotation of 90°. */
const QUARTER_TURN_CLOCKWISE = 2;

export function readArmatures({ skeleton, atlas }: SkeletonFile, picture: Texture): Armature[] {
  const textures = new Map(atlas.SubTexture.map(region => [region.name, textureOf(region, picture)]));
  return skeleton.armature.map(data => {
    refuseUnsupported(data);
    const boneNames = data.bone.map(bone => bone.name);
    const slotNames = (data.slot ?? []).map(slot => slot.name);
    // Pictures come from the first skin only. A slot that this skin doesn't mention gets an empty
    // list.
    const skin = new Map(data.skin?.[0]?.slot?.map(slot => [slot.name, slot.display]));
    // A parent is searched only among the bones before its child. So a file in another order
    // throws here, instead of breaking the order that `bones` promises.
    return {
      frameRate: data.frameRate ?? skeleton.frameRate ?? 24,
      bounds: data.aabb ?? { x: 0, y: 0, width: 0, height: 0 },
      bones: data.bone.map(({ parent, transform }, index) => ({
        parent: parent === undefined ? -1 : indexIn(boneNames.slice(0, index), parent),
        rest: transformOf(transform),
      })),
      slots: (data.slot ?? []).map(slot => ({
        bone: indexIn(boneNames, slot.parent),
        displays: (skin.get(slot.name) ?? []).map(shown =>
          shown ? displayOf(shown, textures, atlas) : undefined,
        ),
        displayIndex: slot.displayIndex ?? 0,
        color: colorOf(slot.color),
        additive: slot.blendMode === 'add',
      })),
      animations: (data.animation ?? []).map(animation => readAnimation(animation, boneNames, slotNames)),
    };
  });
}

/**
 * `skY` turns the x axis and `skX` the y axis, so equal angles give a plain rotation. With both at
 * 90° and scales of 1, the point (1, 0) goes to (0, 1). Overwrites `into` and returns it.
 */
export function toMatrix({ x, y, skX, skY, scX, scY }: Transform, into: Matrix): Matrix {
  return into.set(Math.cos(skY) * scX, Math.sin(skY) * scX, -Math.sin(skX) * scY, Math.cos(skX) * scY, x, y);
}

function transformOf({ x = 0, y = 0, skX = 0, skY = 0, scX = 1, scY = 1 }: TransformData = {}): Transform {
  return { x, y, skX: skX * RADIANS_PER_DEGREE, skY: skY * RADIANS_PER_DEGREE, scX, scY };
}

function textureOf(region: RegionData, { source, frame }: Texture): Texture {
  const { x, y, rotated, frameX = 0, frameY = 0 } = region;
  // A region has its size as stored in the atlas, but `orig` and `trim` need the upright size. A
  // rotated region of 30 by 80 holds a picture of 80 by 30.
  const [width, height] = rotated ? [region.height, region.width] : [region.width, region.height];
  return new Texture({
    source,
    frame: new Rectangle(frame.x + x, frame.y + y, region.width, region.height),
    orig: new Rectangle(0, 0, region.frameWidth ?? width, region.frameHeight ?? height),
    trim: new Rectangle(-frameX, -frameY, width, height),
    rotate: rotated ? QUARTER_TURN_CLOCKWISE : 0,
  });
}

function displayOf(data: DisplayData, textures: Map<string, Texture>, { scale = 1 }: AtlasData): Display {
  const texture = textures.get(data.path ?? data.name);
  if (!texture) throw new Error(`its atlas has no picture "${data.path ?? data.name}"`);
  const matrix = toMatrix(transformOf(data.transform), new Matrix());
  // `append` lets this scaling act before the transform, so the display's own offset isn't scaled.
  // With a scale of 2 and an x of 10, pixel 40 goes to 20 and then to 30.
  matrix.append(new Matrix(1 / scale, 0, 0, 1 / scale));
  return { texture, pivot: { x: data.pivot?.x ?? 0.5, y: data.pivot?.y ?? 0.5 }, matrix };
}

/** Throws if a file uses features that we don't support, because its animations would look wrong. */
function refuseUnsupported({ ik, bone, skin = [], animation = [] }: ArmatureData): void {
  const displays = skin.flatMap(({ slot = [] }) => slot.flatMap(({ display = [] }) => display));
  const timelines = animation.flatMap(({ bone = [], slot = [] }) => [...bone, ...slot]);
  const inherits = bone.flatMap(b => [
    b.inheritTranslation,
    b.inheritRotation,
    b.inheritScale,
    b.inheritReflection,
  ]);
  // Absent fields pass: a display without a type counts as an image, and only an explicit false
  // means that a bone doesn't inherit.
  const found = {
    'inverse kinematics': ik?.length,
    'meshes and nested armatures': displays.some(display => display?.type && display.type !== 'image'),
    'bones that do not follow their parents': inherits.includes(false),
    'joint key lists of files before 5.5': timelines.some(timeline => timeline.frame),
  };
  for (const [feature, isUsed] of Object.entries(found)) {
    if (isUsed) throw new Error(`${feature} are not supported`);
  }
}
