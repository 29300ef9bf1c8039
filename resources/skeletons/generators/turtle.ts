// A turtle of the turtle tower, seen from the front. It stands on 0 0.
import { CLOTH } from '../../figures/cloth.ts';
import { bothSides, pathOnSide } from '../../pictures/kit/bands.ts';
import { PALETTE, type Tones } from '../../pictures/kit/palette.ts';
import { blur, clippedToPath, oval, path, soft } from '../../pictures/kit/soft.ts';
import { cycle, ease, fadeInOut, hidden, progress, swell, visible, wave, wobble } from '../rig/motion.ts';
import { art, type Box, centredBox, loop, type Motion, once, type Part, type Rig } from '../rig/rig.ts';
import { TEAR } from './sprites.ts';

/**
 * The shell is exactly as wide as these bounds, because the game uses them to judge a landing. The next turtle stands on their
 * upper edge.
 */
const BOUNDS: Box = [-180, -190, 360, 190];
/**
 * The keys are the names of the clips in the file. `Mood` is derived from them, so a new clip does
 * not compile until it has an entry in `FACES` and in `BODY`.
 */
const CLIPS = {
  fear: loop(0.5),
  happy: loop(0.8),
  pain: loop(0.8),
  terrified: once(0.4),
  usual: loop(2),
  weep: loop(0.8),
  shock: once(0.533),
  asleep: loop(2),
};
type Mood = keyof typeof CLIPS;

/** Colours of the shells, from the lowest turtle up. */
export const SHELLS: Tones[] = [
  CLOTH.orange,
  CLOTH.leaf,
  PALETTE.jade,
  PALETTE.blue,
  PALETTE.violet,
  PALETTE.gold,
];

const SKIN = ['#f3fbc4', '#c4e68a', '#8fbf5f'];
const DARK = '#33302a';
const flesh = (shape: string, depth: number) => soft(shape, SKIN, { depth, shade: '#3f7a3a' });
/**
 * The default width suits eyes and mouths. The zigzag mouth of `fear` is thinner, so that its
 * corners stay distinct.
 */
const line = (d: string, width = 4.5) =>
  path(
    d,
    `fill="none" stroke="${DARK}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"`,
  );
/**
 * `d` describes the eye or eyebrow at positive x. The other side gets its mirror image.
 */
const mirrored = (d: string) => bothSides(side => line(pathOnSide(side, d)));
/**
 * Draws the white, the pupil and a glint for each eye. The glint is moved to the right in both
 * eyes instead of being mirrored, so the light seems to come from one direction. `pupil` is a
 * radius, and so is `white`.
 */
const eyes = (white: number, pupil: number) =>
  bothSides(
    side =>
      oval(side * 22, -8, white, white * 1.1, 'fill="#fff"') +
      oval(side * 21, -7, pupil, pupil * 1.15, `fill="${DARK}"`) +
      oval(side * 21 + pupil * 0.35, -7 - pupil * 0.4, pupil * 0.35, pupil * 0.35, 'fill="#fff"'),
  );
const openMouth = (d: string) => path(d, 'fill="#b8344a"');

/**
 * Each face is drawn around 0 0 and must fit the 84 x 76 box that `turtle` gives it, which is 42
 * px to each side and 38 px up and down.
 */
const FACES: Record<Mood, () => string> = {
  // A white with radius 0 is not drawn, which leaves plain dark eyes with a glint.
  usual: () => eyes(0, 9) + line('M-12 13 Q0 23 12 13'),
  fear: () => eyes(13, 7) + mirrored('M12 -29 L32 -23') + line('M-14 20 L-7 15 L0 20 L7 15 L14 20', 3.5),
  terrified: () => eyes(16, 4.5) + openMouth('M-11 22 C-11 4 11 4 11 22 C11 36 -11 36 -11 22Z'),
  shock: () => mirrored('M31 -16 L14 -8 L31 0') + openMouth('M-8 18 C-8 8 8 8 8 18 C8 28 -8 28 -8 18Z'),
  happy: () => mirrored('M12 -4 Q22 -19 32 -4') + openMouth('M-16 9 L16 9 C14 32 -14 32 -16 9Z'),
  pain: () => mirrored('M31 -16 L14 -8 L31 0') + line('M-16 20 Q-8 11 0 18 Q8 25 16 16'),
  asleep: () => mirrored('M12 -9 Q22 2 33 -9') + openMouth('M-5 19 C-5 12 5 12 5 19 C5 26 -5 26 -5 19Z'),
  weep: () => mirrored('M12 -11 Q22 -2 33 -7') + openMouth('M-15 27 C-13 4 13 4 15 27Z'),
};

/**
 * Serves both as the filled shape and as the clip for the plates, so the two always share one
 * outline.
 */
const DOME = 'M-170 -42 C-166 -112 -92 -142 0 -142 C92 -142 166 -112 170 -42Z';
/**
 * Some lines run past the dome on purpose, such as the one to -140 -116. The clip cuts them off
 * exactly at the edge.
 */
const PLATES =
  'M-44 -142 L-66 -104 L-40 -60 H40 L66 -104 L44 -142 M-66 -104 L-128 -96 L-146 -42 M66 -104 L128 -96 L146 -42 M-128 -96 L-140 -116 M128 -96 L140 -116';
/**
 * Painted from back to front: belly, dome, plates, rim. The rim is the widest piece, and its 360
 * px from -180 to 180 are the width in `BOUNDS`, so the two must change together. The first three
 * tones colour the surface and the fourth is its shade.
 */
const shell = (tones: Tones) =>
  soft(oval(0, -30, 140, 24), ['#fff3c4', '#e8c478']) +
  soft(path(DOME), tones.slice(0, 3), { depth: 16, shade: tones[3], lightAlpha: 0.8 }) +
  clippedToPath(
    DOME,
    path(PLATES, `fill="none" stroke="${tones[0]}" stroke-width="6" stroke-linejoin="round" opacity=".75"`),
  ) +
  soft('<rect x="-180" y="-56" width="360" height="28" rx="14"/>', tones.slice(0, 3), {
    depth: 7,
    shade: tones[3],
  });

const FOOT = art(
  centredBox(84, 56),
  () => flesh(oval(0, 0, 38, 25), 8) + [-16, 0, 16].map(x => oval(x, 16, 5, 6, 'fill="#fffbe6"')).join(''),
);
const HEAD = art(
  centredBox(124, 100),
  () =>
    flesh(oval(0, 0, 58, 47), 11) +
    bothSides(side => blur(oval(side * 38, 13, 10, 6, 'fill="#ff8f8f" opacity=".7"'), 2.5)),
  1.6,
);

/**
 * These motions scale about 0 0, where the turtle stands, so a squashed turtle stays on the ground
 * instead of shrinking towards its middle.
 */
const BODY: Record<Mood, Motion> = {
  usual: time => ({ scaleY: 1 + 0.02 * swell(time) }),
  fear: time => ({ x: 2 * wave(time, 3) }),
  terrified: time => ({ scaleY: 1 + 0.1 * swell(time) }),
  shock: time => ({ scaleX: 1 + 0.12 * wobble(time, 1.5), scaleY: 1 - 0.32 * wobble(time, 1.5) }),
  happy: time => ({ scaleY: 1 + 0.04 * swell(time, 2) }),
  pain: time => ({ scaleY: 1 - 0.05 * swell(time) }),
  asleep: time => ({ scaleY: 1 + 0.03 * swell(time) }),
  weep: time => ({ scaleY: 1 - 0.025 * swell(time, 2) }),
};

/** The game places the sixth turtle this many px lower than the others. */
const TOP_TURTLE_LOWER_BY = 15;
/** How many px the tower shrinks for each turtle that is squashed. */
const SQUASH_PX = 26;

/** Makes a turtle. `beneath` is the number of turtles below it. */
export function turtle(tones: Tones, beneath = 0): Rig {
  // Only the turtle with five others beneath it gets the lift. Drawing it 15 px higher cancels the
  // lower place that the game gives it.
  const lift = beneath === SHELLS.length - 1 ? TOP_TURTLE_LOWER_BY : 0;
  // Lowers a turtle by the height that those beneath it lose. With three beneath, the factor is 26
  // * 3 = 78 px, and the lowest turtle never sinks. The wobble is the one that squashes the bodies
  // in `shock`, so the tower stays closed. The eased factor lets the movement begin at the resting
  // place.
  const sinking: Motion = time => ({
    y: SQUASH_PX * beneath * wobble(time, 1.5) * ease(progress(time, 0, 0.2)),
  });
  const moods = Object.keys(CLIPS) as Mood[];
  // Shows a part in one clip and hides it in the others. All faces lie on the same spot, so each
  // needs an explicit `hidden` for every foreign clip.
  const only = (mood: Mood, motion: Motion) =>
    Object.fromEntries(moods.map(clip => [clip, clip === mood ? motion : hidden]));
  const faces = moods.map(mood => ({
    art: art(centredBox(84, 76), FACES[mood], 1.8),
    motion: only(mood, visible),
  }));
  // The motion is added to the resting place: a tear starts 32 px beside the middle and moves up
  // to 30 px outwards and 40 px down. It starts over twice while `time` goes from 0 to 1, and the
  // fading hides the jump back.
  const tears = [-1, 1].map(side => ({
    art: TEAR,
    x: side * 32,
    scale: 0.24,
    motion: only('weep', time => ({
      x: side * 30 * cycle(time * 2),
      y: 40 * cycle(time * 2),
      alpha: fadeInOut(cycle(time * 2)),
    })),
  }));
  const feet = [-1, 1].map(
    (side): Part => ({
      art: FOOT,
      x: side * 116,
      y: -24,
      motion: {
        // `side` makes the feet swing in opposite directions here. In `happy` it is missing, so
        // both tilt the same way.
        terrified: time => ({ turn: side * 25 * wave(time, 2) }),
        happy: time => ({ turn: 10 * wave(time) }),
      },
    }),
  );
  // The faces and tears are parts of the head, so they turn and shrink with it.
  const head: Part = {
    art: HEAD,
    y: -52,
    parts: [...faces, ...tears],
    motion: {
      happy: time => ({ turn: 7 * wave(time) }),
      fear: () => ({ scale: 0.92 }),
      usual: time => ({ turn: 3 * wave(time) }),
    },
  };
  const body = { art: art([-182, -146, 364, 144], () => shell(tones), 1.4) };
  // The outer part holds what depends on the place in the tower, the lift and the sinking. The
  // inner one holds the movement of the mood, so in `shock` both act together. The feet are listed
  // before the shell and the head after it, which puts the shell between them.
  return {
    clips: CLIPS,
    bounds: BOUNDS,
    parts: [
      { y: -lift, motion: { shock: sinking }, parts: [{ motion: BODY, parts: [...feet, body, head] }] },
    ],
  };
}
