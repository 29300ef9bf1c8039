// People behind a fence, standing on 0 0. They cheer in their first clip and wait in the second.
import { SKIN } from '../../figures/face.ts';
import type { Person } from '../../figures/person.ts';
import { type Bone, figure, SHEET } from '../../figures/skeleton.ts';
import { taper } from '../../pictures/kit/bands.ts';
import { box, clipped, group, oval, path, soft } from '../../pictures/kit/soft.ts';
import { arc, cycle, hidden, sway, swell, wave } from '../rig/motion.ts';
import { art, loop, type Part, type Rig } from '../rig/rig.ts';

const SIZE = 0.46;
const APART = 138;
/** Of a figure's sheet: what lies below is behind the fence. */
const WAIST = 410;
const SHOULDER = { x: 58, y: 276 - WAIST };
const SHOWN: Bone[] = ['hairBack', 'body', 'head', 'eyes', 'lockLeft', 'lockRight', 'hairFront'];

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

/** Hangs from its shoulder. */
function armOf({ robe, trim, skin = 'fair' }: Person) {
  const { tones, shade } = SKIN[skin];
  const draw = () =>
    soft(oval(0, 146, 23, 26), tones, { depth: 6, shade }) +
    soft(oval(0, 0, 26) + path(taper('0 0, 0 60, 0 122', [52, 66, 84])), robe.slice(0, 3), {
      depth: 10,
      shade: robe[3],
    }) +
    soft(box(-45, 110, 90, 22, 11), trim.slice(0, 3), { depth: 4 });
  return art([-48, -30, 96, 206], draw, 0.55);
}

function onlooker(who: Person, index: number, x: number): Part {
  const beat = (time: number) => time + index * 0.37;
  const arm = armOf(who);
  const arms = [-1, 1].map((side): Part => {
    const waves = index % 2 === 0 && side > 0;
    return {
      art: arm,
      x: side * SHOULDER.x,
      y: SHOULDER.y,
      motion: {
        cheer: time => ({ turn: -side * (140 + 14 * wave(beat(time))) }),
        wait: time => ({
          turn: -side * (waves ? 132 + 12 * wave(beat(time), 2) : 12 + 4 * swell(beat(time))),
        }),
      },
    };
  });
  return {
    x,
    y: 34 + (index % 2) * 6,
    scale: SIZE,
    motion: { cheer: time => ({ y: -26 * arc(cycle(beat(time))) }), wait: sway(2, 1, index / 3) },
    parts: [
      { art: upperBody(who), motion: { cheer: hidden } },
      { art: upperBody({ ...who, eyes: 'smiling', mouth: 'laugh' }), motion: { wait: hidden } },
      ...arms,
    ],
  };
}

export const onlookers = (...people: Person[]): Rig => ({
  clips: { cheer: loop(0.5), wait: loop(2) },
  parts: people.map((who, i) => onlooker(who, i, (i - (people.length - 1) / 2) * APART)),
});
