// Converts a rig into the file format of the animation editor.
import type {
  AnimationData,
  BoneData,
  ColorData,
  DisplayData,
  KeyData,
  RegionData,
  SkeletonFile,
} from '../../../src/engine/skeleton/format.ts';
import type { Atlas } from './atlas.ts';
import { fitKeys, type Limits } from './fitKeys.ts';
import { type Art, type Clip, type Joint, jointsOf, type Rig } from './rig.ts';
import { boundsOf, FRAME_RATE, framesOf, fullPose, type Samples, sample } from './sample.ts';

/**
 * The limits are in the units of the values: px here, degrees for turns, and shares of 1 for scale
 * and alpha.
 */
const MOVE_LIMITS = { error: 2 };
/**
 * Between two keys, the engine turns a part the shortest way. `stride` keeps neighbouring keys so close that the shortest way
 * is the right one.
 */
const TURN_LIMITS = { error: 2, stride: 120 };
const SCALE_LIMITS = { error: 0.02 };
const ALPHA_LIMITS = { error: 0.03 };

/** Rounds a value for the file. Returns undefined for the format's default value, so that the file leaves it out. */
function unlessDefault(value: number, usual: number, digits = 2): number | undefined {
  // Rounding comes before the comparison, so a scale of 1.0004 with three digits also counts as
  // the default.
  const rounded = Number(value.toFixed(digits));
  return rounded === usual ? undefined : rounded;
}

/**
 * The format stores colours in percent. '#ffd45c' gives 100, 83 and 36, and the 100 is left out as
 * the default. The tint must have the form #rrggbb.
 */
function colour(tint = '#ffffff', alpha: number): ColorData {
  const [rM, gM, bM] = [1, 3, 5].map(at =>
    unlessDefault(Number.parseInt(tint.slice(at, at + 2), 16) / 2.55, 100, 0),
  );
  return { rM, gM, bM, aM: unlessDefault(alpha * 100, 100, 0) };
}

/**
 * Multiplies the alpha of all ancestors into that of the part, because a slot stores the final
 * value: 0.5 inside a parent with 0.5 gives 0.25.
 */
const alphaAtRest = ({ part, parent }: Joint): number =>
  (part.alpha ?? 1) * (parent ? alphaAtRest(parent) : 1);

/**
 * Two equal skews are a plain rotation. Joints without a parent hang on the `root` bone that
 * `bake` puts first.
 */
function bone({ name, part, parent }: Joint): BoneData {
  const { x, y, turn, scaleX, scaleY } = fullPose(part);
  const place = {
    x: unlessDefault(x, 0, 1),
    y: unlessDefault(y, 0, 1),
    skX: unlessDefault(turn, 0, 1),
    skY: unlessDefault(turn, 0, 1),
  };
  const transform = { ...place, scX: unlessDefault(scaleX, 1, 3), scY: unlessDefault(scaleY, 1, 3) };
  return { name, parent: parent?.name ?? 'root', transform };
}

/**
 * The format places a picture by its middle and shows it at texture size, so the scale undoes the
 * density. The turtle's shell starts at -182 -146 and takes 510 x 202 px at density 1.4. Its
 * middle is thus at 0.14 -73.86 and its scale is 0.7143.
 */
function display({ box: [x, y], density }: Art, { name, width, height }: RegionData): DisplayData {
  const size = unlessDefault(1 / density, 1, 4);
  const middle = {
    x: unlessDefault(x + width / density / 2, 0),
    y: unlessDefault(y + height / density / 2, 0),
  };
  return { name, transform: { ...middle, scX: size, scY: size } };
}

/** Returns the keys of a movement, or undefined if the part never leaves its resting values. */
function timeline<Values>(
  frames: number[][],
  rest: number[],
  limits: Limits,
  write: (values: number[]) => Values,
): (KeyData & Values)[] | undefined {
  // The tolerance absorbs rounding errors of the curves. A part that stands still away from its
  // resting values still gets keys.
  if (frames.every(frame => frame.every((value, axis) => Math.abs(value - rest[axis]) < 1e-6)))
    return undefined;
  return fitKeys(frames, limits).map(({ values, ...key }) => ({ ...key, ...write(values) }));
}

function animation(name: string, clip: Clip, samples: Samples): AnimationData {
  const data: Required<Pick<AnimationData, 'bone' | 'slot'>> = { bone: [], slot: [] };
  for (const [joint, poses] of samples) {
    // Place, turn and scale are relative to the bone's resting transform, so they rest at 0 and 1.
    // Alpha is absolute and therefore compared with `alphaAtRest` below.
    const places = poses.map(pose => [pose.x, pose.y]);
    const turns = poses.map(pose => [pose.turn]);
    const sizes = poses.map(pose => [pose.scaleX, pose.scaleY]);
    const timelines = {
      translateFrame: timeline(places, [0, 0], MOVE_LIMITS, ([x, y]) => ({
        x: unlessDefault(x, 0, 1),
        y: unlessDefault(y, 0, 1),
      })),
      rotateFrame: timeline(turns, [0], TURN_LIMITS, ([turn]) => ({ rotate: unlessDefault(turn, 0, 1) })),
      scaleFrame: timeline(sizes, [1, 1], SCALE_LIMITS, ([x, y]) => ({
        x: unlessDefault(x, 1, 3),
        y: unlessDefault(y, 1, 3),
      })),
    };
    if (Object.values(timelines).some(Boolean)) data.bone.push({ name: joint.name, ...timelines });
    // A part without a picture has no slot that could be coloured. Its alpha reaches the file
    // through the parts inside it.
    if (!joint.part.art) continue;
    const alphas = poses.map(pose => [pose.alpha]);
    const colorFrame = timeline(alphas, [alphaAtRest(joint)], ALPHA_LIMITS, ([alpha]) => ({
      value: colour(joint.part.tint, alpha),
    }));
    if (colorFrame) data.slot.push({ name: joint.name, colorFrame });
  }
  // The duration is counted in frames, and 0 play times means that the clip repeats without end.
  return { name, duration: framesOf(clip), playTimes: clip.loops ? 0 : 1, ...data };
}

/**
 * The atlas must come from `packTexture` with the same rig, because the regions are looked up by
 * the `Art` objects themselves.
 */
export function bake(name: string, rig: Rig, { regions }: Atlas): SkeletonFile {
  const joints = jointsOf(rig);
  // The order of the slots is the order of drawing, from back to front. The sort is stable, so
  // parts of equal depth keep their order in the rig. `filter` returns a new array, so the order
  // of the bones in `joints` is not affected.
  const shown = joints
    .filter(({ part }) => part.art)
    .sort((a, b) => (a.part.depth ?? 0) - (b.part.depth ?? 0));
  const clips = Object.entries(rig.clips);
  // `samples` runs parallel to `clips`, and the animations below rely on the shared index.
  const samples = clips.map(([name, clip]) => sample(joints, name, clip));
  const [x, y, width, height] = rig.bounds ?? boundsOf(samples);
  const slots = shown.map(joint => ({
    name: joint.name,
    parent: joint.name,
    blendMode: joint.part.shines ? 'add' : undefined,
    color: colour(joint.part.tint, alphaAtRest(joint)),
  }));
  const skin = shown.map(({ name, part }) => ({
    name,
    display: [display(part.art!, regions.get(part.art!)!)],
  }));
  const armature = {
    name,
    aabb: { x, y, width, height },
    bone: [{ name: 'root' }, ...joints.map(bone)],
    slot: slots,
    skin: [{ slot: skin }],
    animation: clips.map(([name, clip], i) => animation(name, clip, samples[i])),
  };
  return {
    skeleton: { frameRate: FRAME_RATE, armature: [armature] },
    atlas: { SubTexture: [...regions.values()] },
  };
}
