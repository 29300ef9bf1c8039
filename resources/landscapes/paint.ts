// Paints landscapes pixel by pixel: the sky, ridges that fade into mist, and water that mirrors them.
import { type PointList, points } from '../pictures/kit/bands.ts';
import { clamp, hash, layeredNoise, seededRandom, smooth } from './noise.ts';

export const SIZE = { width: 720, height: 1600 };

export interface Ridge {
  /** The peaks of this ridge, as 'x height width'. */
  at: PointList;
  /** The y below which mist hides the whole ridge. */
  base: number;
  dark: string;
  light: string;
  /** Colour of the plants or snow on top, and how many px they reach down. */
  green?: string;
  cap?: number;
  rough: number;
  /** Shape of the peaks: 1 is a pointed mountain, 2 a hill, and 3.2 (the default) a column. */
  blunt?: number;
  /**
   * Mist on the slopes. The first `clear` px below the top have none. Over the next `fade` px it becomes thicker, up to `fog`
   * (0 to 1, default 1).
   */
  clear: number;
  fade: number;
  fog?: number;
}
export interface Scene {
  seed: number;
  mist: string;
  /** Colours of the sky, each with its height: 0 is the top of the picture, and 1 the bottom. */
  sky: [string, number][];
  sun: { x: number; y: number; r: number; colour: string; glow: string };
  /** The ridges, from far to near. */
  peaks: Ridge[];
  /** `y` is the far edge of the water. */
  water?: { y: number; far: string; near: string };
  stars?: number;
  /** Draws everything that lies on top of the painting, as SVG. */
  extras: () => string;
}
type Painting = Omit<Scene, 'extras'>;

type Rgb = readonly number[];
const rgb = (colour: string): Rgb => [1, 3, 5].map(i => Number.parseInt(colour.slice(i, i + 2), 16));
const mix = (a: Rgb, b: Rgb, t: number): Rgb => [
  a[0] + (b[0] - a[0]) * t,
  a[1] + (b[1] - a[1]) * t,
  a[2] + (b[2] - a[2]) * t,
];
const WHITE = [255, 255, 255];

function skyOf({ sky, sun, stars = 0 }: Painting) {
  const stops = sky.map(([colour, at]) => ({ colour: rgb(colour), at }));
  const [glow, disc] = [rgb(sun.glow), rgb(sun.colour)];
  return (x: number, y: number) => {
    const t = y / SIZE.height;
    const next = Math.max(
      1,
      stops.findIndex(stop => t <= stop.at),
    );
    const [from, to] = [stops[next - 1], stops[next]];
    const air = mix(from.colour, to.colour, smooth(clamp((t - from.at) / (to.at - from.at))));
    const away = Math.hypot(x - sun.x, y - sun.y);
    const lit = mix(air, glow, 0.75 * Math.exp(-away / (sun.r * 2.6)));
    const colour = mix(lit, disc, clamp(sun.r - away + 0.5) * 0.95);
    const star = y < 700 ? hash(x >> 1, y >> 1, 5) - 0.9985 : 0;
    return stars && star > 0 ? mix(colour, WHITE, (stars * star) / 0.0015) : colour;
  };
}

/** Returns for every x the top of a ridge, the light that falls there, and a factor that smooths steep edges. */
function outline(ridge: Ridge, n: number, { seed, sun }: Painting) {
  const next = seededRandom(seed * 977 + n * 131);
  const peaks = points(ridge.at).map(([x, height, width]) => ({
    x,
    height,
    width: width * (0.9 + next() * 0.2),
  }));
  const top = new Float32Array(SIZE.width);
  const lit = new Float32Array(SIZE.width);
  for (let x = 0; x < SIZE.width; x++) {
    let highest = 0;
    let slope = 0;
    for (const peak of peaks) {
      const away = (x - peak.x) / peak.width;
      const height = peak.height * Math.exp(-(Math.abs(away) ** (ridge.blunt ?? 3.2)));
      if (height > highest) [highest, slope] = [height, away];
    }
    top[x] = ridge.base - highest - (layeredNoise(x / 26, n * 9, seed + n * 17, 5) - 0.5) * ridge.rough;
    lit[x] = clamp(0.5 + slope * 0.55 * (sun.x < SIZE.width / 2 ? -1 : 1));
  }
  for (let k = 0; k < 3; k++)
    for (let x = 1; x < SIZE.width - 1; x++) lit[x] = (lit[x - 1] + lit[x] * 2 + lit[x + 1]) / 4;
  const steep = top.map((_, x) => {
    const rise = top[Math.min(SIZE.width - 1, x + 1)] - top[Math.max(0, x - 1)];
    return 1 / Math.hypot(1, rise / 2);
  });
  return { top, lit, steep };
}
/** Returns a function that gives the colour at a place: the ridge, drawn over the colour `behind` it. */
function ridgeOf(ridge: Ridge, n: number, scene: Painting) {
  const { top, lit, steep } = outline(ridge, n, scene);
  const { cap = 60, clear, fade, fog = 1, base } = ridge;
  const [dark, light, mist] = [ridge.dark, ridge.light, scene.mist].map(rgb);
  const green = ridge.green && rgb(ridge.green);
  return (x: number, y: number, behind: Rgb) => {
    const below = y - top[x];
    const cover = clamp(below * steep[x] + 0.5);
    if (!cover) return behind;
    const thick = smooth(clamp((below - clear) / fade)) * fog;
    const veil = Math.max(thick, smooth(clamp((y - base + 130) / 120)));
    if (veil === 1) return mix(behind, mist, cover);
    const cliff = layeredNoise(x / 9, y / 60, scene.seed + 40, 3) - 0.5;
    let colour = mix(dark, light, clamp(lit[x] + cliff * 0.5));
    if (green) {
      const bush = layeredNoise(x / 12, y / 9, scene.seed + 70, 3);
      const grown = clamp(cap * (0.4 + bush * 1.3) - below, 0, 14) / 14;
      colour = mix(colour, mix(green, light, clamp(lit[x] * 0.55 + (bush - 0.5) * 0.9)), grown);
    }
    return mix(behind, mix(colour, mist, veil), cover);
  };
}

type ColourAt = (x: number, y: number) => Rgb;
/**
 * Adds water to `land`. The water mirrors the part of the picture above it, which `painted` returns. That part is ready by
 * then, because rows are painted from the top down.
 */
function waterOf({ water, seed, mist }: Painting, land: ColourAt, painted: ColourAt): ColourAt {
  if (!water) return land;
  const [far, near, haze] = [water.far, water.near, mist].map(rgb);
  return (x, y) => {
    const depth = y - water.y;
    if (depth <= 0) return land(x, y);
    const t = depth / (SIZE.height - water.y);
    const wave = layeredNoise(x / (40 + t * 160), y / (3 + t * 16), seed + 90, 3) - 0.5;
    const mirrored = clamp(water.y - depth * 0.9 + wave * 30 * (0.3 + t), 0, water.y);
    const aside = clamp(x + wave * 22, 0, SIZE.width - 1);
    const image = painted(Math.round(aside), Math.round(mirrored));
    const tinted = mix(image, mix(far, near, smooth(t)), 0.58 + 0.36 * Math.min(1, t * 1.8));
    const crest = clamp((wave - 0.13) * 2.2) * 0.35 * (1 - t * 0.6);
    return mix(mix(tinted, WHITE, crest), haze, 0.8 * Math.exp(-depth / 26));
  };
}

/** Paints a scene without its `extras`. Returns three bytes for each px. */
export function paint(scene: Painting) {
  const { width, height } = SIZE;
  const sky = skyOf(scene);
  const ridges = scene.peaks.map((ridge, n) => ridgeOf(ridge, n, scene));
  const land: ColourAt = (x, y) => ridges.reduce((behind, ridge) => ridge(x, y, behind), sky(x, y));
  const pixels = Buffer.alloc(width * height * 3);
  const painted: ColourAt = (x, y) => {
    const at = (y * width + x) * 3;
    return [pixels[at], pixels[at + 1], pixels[at + 2]];
  };
  const colourAt = waterOf(scene, land, painted);
  for (let y = 0; y < height; y++)
    for (let x = 0; x < width; x++) {
      const colour = colourAt(x, y);
      const dither = (hash(x, y, 3) - 0.5) * 1.2;
      for (let k = 0; k < 3; k++) pixels[(y * width + x) * 3 + k] = clamp(colour[k] + dither, 0, 255);
    }
  return pixels;
}
