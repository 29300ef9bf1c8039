// Pictures of the sects: the lake, the leaders, the name boards of sects and posts, and the terrace for visits.
import { sectLeaders } from '../../figures/people.ts';
import { figure, SHEET } from '../../figures/skeleton.ts';
import { POSTS, SECTS, type SectName } from '../../tables/names.ts';
import { bothSides } from '../kit/bands.ts';
import { type Colour, PALETTE, type Tones } from '../kit/palette.ts';
import { blur, box, colourless, group, oval, shadow, soft } from '../kit/soft.ts';
import { atScale, type Picture, whole } from '../picture.ts';
import { HALLS } from '../pieces/halls.ts';
import { placed } from '../pieces/masonry.ts';
import { caveMouth, SHORE_SIZE, shore } from '../pieces/sectViews.ts';
import { terrace, terraceGate, travellingCloud } from '../pieces/terrace.ts';
import { postToken } from '../pieces/tokens.ts';
import { metal } from '../pieces/treasures.ts';
import { label } from '../pieces/words.ts';
import { WORKPLACE_SIZE, WORKPLACES, workplaceAtRest } from '../pieces/workplaces.ts';

/** Colours of the posts, from the lowest. Two neighbouring posts share a colour. */
const POST_COLOURS: Colour[] = ['jade', 'blue', 'violet', 'red'];

function plate(words: string, tones: Tones, w: number, h: number) {
  const studs = bothSides(side => metal(oval(w / 2 + side * (w / 2 - 22), h / 2, 5), 'gold', 2));
  return (
    shadow(metal(box(0, 0, w, h, 20), 'gold'), { down: 3, spread: 3 }) +
    soft(box(5, 5, w - 10, h - 10, 15), tones.slice(1, 3), { depth: 6, shade: tones[3], shadeAlpha: 0.5 }) +
    studs +
    label(words, w / 2, h / 2 + 11, 34, tones[3], { gap: 3 })
  );
}

function leader(name: string, width: number) {
  const who = sectLeaders.find(person => person.name === name);
  if (!who) throw new Error(`Nobody among the figures is called ${name}`);
  return group(figure(who), `scale(${width / SHEET.width})`);
}

const steppingStone = () =>
  oval(25, 18, 25, 11, 'fill="#0c4a5a" opacity=".3"') +
  soft(oval(25, 11, 23, 11), ['#ffffff', '#cfd9e6'], { depth: 4, shade: '#5a6a9a', shadeAlpha: 0.4 });

const hall = (name: SectName) => placed(150, 215, HALLS[name].draw());

/** Pictures that the sects' lake shows. */
export const sect: Picture[] = [
  ...SECTS.map(({ sect: name }, i) => whole(`sect-hall-${i + 1}`, 300, 280, () => hall(name), 24)),
  // The building for players who have joined no sect. It is shown small, so a low resolution is enough.
  atScale(
    0.75,
    whole('sect-hall-none', 300, 280, () => colourless(hall(SECTS[4].sect)), 24),
  ),
  whole('stepping-stone', 50, 30, steppingStone, 2),
  ...Object.entries(WORKPLACES).map(([name, place]) =>
    atScale(
      2.6,
      whole(`work-${name}`, WORKPLACE_SIZE, WORKPLACE_SIZE, size => workplaceAtRest(place, 0, 0, size), 6),
    ),
  ),
  whole('cloud-travelling', 440, 130, travellingCloud, 6),
];

const footShadow = () => blur(oval(100, 20, 84, 13, 'fill="#2b2456" opacity=".32"'), 5);

/** Pictures of the sect's grounds, which the player reaches through the gates on the lake. */
export const sectGrounds: Picture[] = [
  ...SECTS.flatMap(({ sect: name, leader: leaderName }) => [
    whole(`name_${name}`, 220, 64, (w, h) => plate(name, HALLS[name].tones, w, h)),
    atScale(
      1.25,
      whole(leaderName, 288, 312, width => leader(leaderName, width), 4),
    ),
  ]),
  ...POSTS.map((post, i) =>
    whole(`level_${post}`, 220, 64, (w, h) => plate(post, PALETTE[POST_COLOURS[(i >> 1) % 4]], w, h)),
  ),
  atScale(1.25, whole('terrace', 720, 480, terrace, 0)),
  atScale(1.25, whole('terrace-gate', 660, 600, terraceGate, 0)),
  atScale(0.5, whole('foot-shadow', 200, 40, footShadow, 8)),
];

/** Illustrations for the windows of the sects. */
export const sectViews: Picture[] = [
  ...POSTS.map((_, i) => whole(`post-token-${i + 1}`, 100, 100, () => postToken(i), 4)),
  ...SECTS.map(({ sect: name }, i) =>
    atScale(
      0.75,
      whole(`sect-shore-${i + 1}`, SHORE_SIZE.width, SHORE_SIZE.height, () => shore(name), 0),
    ),
  ),
  atScale(1, whole('view-cave', 624, 570, caveMouth, 0)),
];
