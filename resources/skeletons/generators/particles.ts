// Groups of many small things that twinkle, burst, fall or drift, around the point 0 0.
import { seededRandom } from '../../landscapes/noise.ts';
import { cycle, during, easeIn, easeOut, fadeInOut, mix, progress, swell, wave } from '../rig/motion.ts';
import type { Art, Part } from '../rig/rig.ts';
import { GLOW, LIGHT, MIST, MOTE, SCRAP, SPRITE_SIZE, STAR, STREAK } from './sprites.ts';

/** Returns a random number between two values. It is the same in every build. */
type Chance = (from: number, to: number) => number;

/** Makes a group of `count` parts. `share` goes from 0 towards 1 through the group. */
export function crowd(count: number, member: (share: number, chance: Chance, index: number) => Part): Part {
  const next = seededRandom(count * 7919);
  const chance: Chance = (from, to) => mix(from, to, next());
  return { parts: Array.from({ length: count }, (_, i) => member(i / count, chance, i)) };
}

/** Returns one number of a sequence that covers 0 to 1 evenly, without a visible pattern. */
const evenShare = (index: number) => cycle(0.31 + index * 0.618034);
const inTurn = <Item>(items: readonly Item[], index: number) => items[index % items.length];

interface Crowd {
  count: number;
  /** Size of the largest part of the group, in px. */
  size: number;
  arts?: Art[];
  tints?: string[];
}
interface Field extends Crowd {
  width: number;
  height: number;
}

const STARLIGHT = ['#ffffff', LIGHT.gold, LIGHT.cream];
export const FESTIVE_COLOURS = ['#ff6b6b', LIGHT.gold, '#4fd6b0', '#5fb2ff', '#b58bff', LIGHT.rose];

function member(
  { size, arts, tints = arts ? ['#ffffff'] : STARLIGHT }: Crowd,
  chance: Chance,
  index: number,
): Part {
  return {
    art: inTurn(arts ?? [STAR], index),
    tint: inTurn(tints, index),
    scale: (size / SPRITE_SIZE) * chance(0.62, 1),
  };
}

/**
 * Makes stars that light up one after the other. None is visible at the start and the end of the clip. `life` is how long each
 * shines, as a share of the clip.
 */
export const twinkles = (field: Field, life = 0.4): Part =>
  crowd(field.count, (_, chance, i) => {
    const start = (i / Math.max(1, field.count - 1)) * (1 - life);
    const angle = evenShare(i) * 2 * Math.PI;
    const out = chance(0.6, 1) / 2;
    return {
      ...member(field, chance, i),
      x: Math.cos(angle) * field.width * out,
      y: Math.sin(angle) * field.height * out,
      motion: during(start, start + life, time => ({ scale: swell(time), turn: 40 * swell(time) })),
    };
  });

interface Burst extends Crowd {
  reach: number;
  /** How many px the things have dropped at the end. */
  fall?: number;
  /** Angle of the burst in degrees, centred on the upward direction. Default: all directions. */
  fan?: number;
  /** Start and end of the burst, as shares of the clip. */
  when?: readonly [from: number, to: number];
}

export function burst(look: Burst): Part {
  const { count, reach, fall = 0, fan = 360, when = [0, 1] } = look;
  return crowd(count, (share, chance, i) => {
    const degrees = (share + 0.5 / count - 0.5) * fan + chance(-8, 8);
    const angle = (degrees * Math.PI) / 180;
    const far = reach * mix(0.55, 1, evenShare(i));
    const part = member(look, chance, i);
    const twist = part.art === STREAK ? 0 : chance(-110, 110);
    return {
      ...part,
      turn: part.art === STREAK ? degrees : 0,
      motion: during(...when, time => ({
        x: Math.sin(angle) * far * easeOut(time),
        y: -Math.cos(angle) * far * easeOut(time) + fall * easeIn(time),
        turn: twist * time,
        alpha: fadeInOut(time, 0.08, 0.62),
      })),
    };
  });
}

export const confetti = (reach: number, when?: Burst['when']) =>
  burst({ count: 26, size: 26, arts: [SCRAP], tints: FESTIVE_COLOURS, reach, fall: reach * 0.55, when });

/** Makes things that fly from all sides into the middle. */
export const gathering = (look: Crowd, reach: number, [from, to]: readonly [number, number]): Part =>
  crowd(look.count, (share, chance, i) => {
    const start = mix(from, to, evenShare(i) * 0.5);
    const motion = during(start, start + (to - from) / 2, time => ({
      y: reach * (1 - easeIn(time)),
      alpha: fadeInOut(time, 0.3, 0.85),
    }));
    return { turn: share * 360, parts: [{ ...member(look, chance, i), motion }] };
  });

interface Stream extends Field {
  /** How many px the wind moves each thing sideways on its way. */
  wind?: number;
  /** The largest angle by which a thing turns on its way, in degrees. */
  tumble?: number;
  /** How often each thing passes in one loop. */
  passes?: number;
  turn?: number;
}

function stream(look: Stream, direction: 1 | -1): Part {
  const { count, width, height, wind = 0, tumble = 0, passes = 1, turn = 0 } = look;
  return crowd(count, (share, chance, i) => {
    const [twist, drift] = [chance(-tumble, tumble), wind * chance(0.6, 1.2)];
    return {
      ...member(look, chance, i),
      x: (cycle(evenShare(i) + chance(0, 0.3)) - 0.5) * width,
      turn: turn + chance(-tumble, tumble) / 4,
      motion: time => {
        const way = cycle(time * passes + share);
        const along = way - 0.5;
        return {
          x: drift * along,
          y: direction * height * along,
          turn: twist * along,
          alpha: fadeInOut(way, 0.12, 0.82),
        };
      },
    };
  });
}
export const falling = (look: Stream) => stream(look, 1);
export const rising = (look: Stream) => stream(look, -1);

export const motes = (width: number, height: number, count: number, tint = LIGHT.cream) =>
  rising({ width, height, count, size: 26, arts: [MOTE], tints: [tint, '#ffffff'], wind: 24 });

/** Makes veils of mist that drift to and fro. */
export const mist = (width: number, tint = '#ffffff', alpha = 0.6): Part =>
  crowd(4, (share, chance, i) => ({
    art: MIST,
    tint,
    alpha,
    x: (evenShare(i) - 0.5) * width * 0.5,
    y: (share - 0.4) * width * 0.16,
    scale: (width / SPRITE_SIZE) * chance(0.7, 1),
    scaleX: i % 2 ? -1.2 : 1.2,
    scaleY: 0.8,
    motion: time => ({
      x: width * 0.14 * wave(time + share + evenShare(width)),
      alpha: mix(0.35, 1, swell(time + evenShare(i))),
    }),
  }));

/** Makes a thread of smoke that rises from 0 0 and widens. */
export const smoke = (height: number, tint = '#ffffff'): Part =>
  crowd(7, share => ({
    art: MIST,
    tint,
    turn: 90,
    scale: height / 170,
    motion: time => {
      const way = cycle(time + share);
      return {
        x: height * 0.09 * wave(way) * way,
        y: -height * way,
        scale: mix(0.3, 1.2, way),
        alpha: 0.8 * fadeInOut(way, 0.1, 0.3),
      };
    },
  }));

/** Makes the sparks of a firework rocket. `when` are the start and the end, as shares of the clip. */
export function firework(reach: number, tint: string, when: readonly [number, number]): Part {
  const motion = during(...when, time => ({
    scale: mix(0.1, 1, easeOut(progress(time, 0, 0.7))),
    y: reach * 0.2 * easeIn(time),
    alpha: fadeInOut(time, 0.06, 0.5),
  }));
  const sparks = crowd(20, (share, _, i) => {
    const [angle, far] = [share * 2 * Math.PI, reach * (i % 2 ? 0.5 : 0.8)];
    const place = { x: Math.sin(angle) * far, y: -Math.cos(angle) * far, turn: share * 360 };
    return { ...place, art: STREAK, tint: i % 2 ? LIGHT.cream : tint, scale: reach / 210, scaleX: 2.2 };
  });
  return { motion, parts: [{ art: GLOW, tint, alpha: 0.2, scale: (reach * 2.4) / SPRITE_SIZE }, sparks] };
}
