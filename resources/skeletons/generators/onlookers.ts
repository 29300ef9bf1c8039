// People who stand on 0 0 behind a fence. They cheer in the first clip and wait in the second.
import { SKIN } from '../../figures/face.ts';
import type { Person } from '../../figures/person.ts';
import { type Bone, figure, SHEET } from '../../figures/skeleton.ts';
import { box, clipped, group, oval, path, soft } from '../../pictures/kit/soft.ts';
import { arc, cycle, hidden, sway, swell, wave } from '../rig/motion.ts';
import { art, loop, type Part, type Rig } from '../rig/rig.ts';

const SIZE = 0.46;
const SPACING = 138;
/** The y on a figure's sheet below which the fence hides the figure. */
const WAIST = 440;
/**
 * Counted from the waist, which is y 0 in the rig: 304 - 440 gives -136.
 */
const SHOULDER = { x: 46, y: 304 - WAIST };
const SHOWN: Bone[] = ['hairBack', 'body', 'head', 'eyes', 'lockLeft', 'lockRight', 'hairFront'];

/**
 * The translation moves the sheet's middle to x 0 and its waist to y 0. The clip ends at the
 * waist, so nothing of the figure is drawn below it.
 */
const upperBody = (who: Person) =>
  art(
    [-156, -WAIST - 20, 312, WAIST + 20],
    () =>
      group(
        clipped(
          box(0, -40, SHEET.width, WAIST + 40),
          figure(who, name => SHOWN.includes(name)),
        ),
        `translate(${-SHEET.width / 2} ${-WAIST})`,
      ),
    0.62,
  );

/** Draws an arm that hangs from the shoulder at 0 0. */
function armOf({ robe, trim, skin = 'fair' }: Person) {
  const { tones, shade } = SKIN[skin];
  const fingers = [-26, -9, 9, 26].map(turn =>
    group(box(-7, 8, 14, 38, 7), `translate(0 138) rotate(${turn})`),
  );
  // The hand comes first, so the sleeve covers its wrist and the cuff covers the sleeve's end.
  const draw = () =>
    soft(box(-15, 96, 30, 50, 12) + oval(0, 148, 23, 21) + fingers.join(''), tones, { depth: 6, shade }) +
    soft(
      path('M-38 0 C-38 -48 38 -48 38 0 C40 40 50 84 40 114 H-40 C-50 84 -40 40 -38 0Z'),
      robe.slice(0, 3),
      { depth: 10, shade: robe[3] },
    ) +
    soft(box(-44, 102, 88, 22, 11), trim.slice(0, 3), { depth: 4 });
  return art([-52, -42, 104, 232], draw, 0.6);
}

function onlooker(who: Person, index: number, x: number): Part {
  // Shifts each person in time. The motions that use it repeat, so the loops still close.
  const beat = (time: number) => time + index * 0.37;
  const arm = armOf(who);
  const arms = [-1, 1].map((side): Part => {
    const waves = index % 2 === 1 && side > 0;
    return {
      art: arm,
      x: side * SHOULDER.x,
      y: SHOULDER.y,
      motion: {
        // The arm hangs down at 0 degrees. A turn of -138 brings the right hand, 148 px from the
        // shoulder, to about 99 px out and 110 px up.
        cheer: time => ({ turn: -side * (138 + 12 * wave(beat(time))) }),
        // People with an odd index wave their right arm; the other arms hang 20 to 24 degrees away
        // from the body.
        wait: time => ({
          turn: -side * (waves ? 130 + 12 * wave(beat(time), 2) : 20 + 4 * swell(beat(time))),
        }),
      },
    };
  });
  return {
    x,
    y: 28 - (index % 2) * 4,
    scale: SIZE,
    motion: { cheer: time => ({ y: -20 * arc(cycle(beat(time))) }), wait: sway(2, 1, index / 3) },
    // The arms are drawn first. The robe then covers their joints.
    parts: [
      ...arms,
      { art: upperBody({ ...who, mouth: index % 2 ? 'laugh' : 'wide' }), motion: { cheer: hidden } },
      { art: upperBody({ ...who, eyes: 'smiling', mouth: 'laugh' }), motion: { wait: hidden } },
    ],
  };
}

/**
 * Centres the row on x 0: three people stand at -138, 0 and 138, and two at -69 and 69.
 */
export const onlookers = (...people: Person[]): Rig => ({
  clips: { cheer: loop(0.5), wait: loop(2) },
  parts: people.map((who, i) => onlooker(who, i, (i - (people.length - 1) / 2) * SPACING)),
});
