// The sects: their halls on islands, their leaders, and the plates of sects and posts.
import { companions } from '../../figures/people.ts';
import { figure, SHEET } from '../../figures/skeleton.ts';
import { hall, island, pine } from '../../landscapes/props.ts';
import { POSTS, SECTS, type SectName } from '../../tables/names.ts';
import { bothSides } from '../kit/bands.ts';
import { type Colour, PALETTE, type Tones } from '../kit/palette.ts';
import { box, group, oval, shadow, soft } from '../kit/soft.ts';
import { atScale, type Picture, whole } from '../picture.ts';
import { metal } from '../pieces/treasures.ts';
import { label } from '../pieces/words.ts';

const HALLS: Record<SectName, { tones: Tones; tiers: number }> = {
  玄冰阁: { tones: PALETTE.blue, tiers: 3 },
  星月楼: { tones: PALETTE.violet, tiers: 3 },
  丹霞宫: { tones: PALETTE.gold, tiers: 2 },
  灵溪谷: { tones: PALETTE.jade, tiers: 2 },
  青云宗: { tones: PALETTE.red, tiers: 2 },
  落英门: { tones: ['#ffc0dc', '#f57fb2', '#d9508f', '#8f2458'], tiers: 2 },
};
/** Two posts share a colour, from the lowest. */
const POST_COLOURS: Colour[] = ['jade', 'blue', 'violet', 'red'];

function hallOnIsland(sect: SectName) {
  const { tones, tiers } = HALLS[sect];
  const roof = [tones[0], tones[2]];
  const art = island() + pine(-112, 4, 0.36) + hall(0, 6, 1.16, tiers, { roof }) + pine(118, 18, 0.3, -1);
  return group(art, 'translate(180 240)');
}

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
  const who = companions.find(person => person.name === name);
  if (!who) throw new Error(`Nobody among the figures is called ${name}`);
  return group(figure(who), `scale(${width / SHEET.width})`);
}

const steppingStone = () =>
  oval(25, 18, 25, 11, 'fill="#0c4a5a" opacity=".3"') +
  soft(oval(25, 11, 23, 11), ['#ffffff', '#cfd9e6'], { depth: 4, shade: '#5a6a9a', shadeAlpha: 0.4 });

export const sect: Picture[] = [
  ...SECTS.flatMap(({ sect: name, leader: leaderName }, i) => [
    atScale(
      1.2,
      whole(`sect-hall-${i + 1}`, 360, 350, () => hallOnIsland(name), 10),
    ),
    whole(`name_${name}`, 220, 64, (w, h) => plate(name, HALLS[name].tones, w, h)),
    atScale(
      1.25,
      whole(leaderName, 288, 312, width => leader(leaderName, width), 4),
    ),
  ]),
  ...POSTS.map((post, i) =>
    whole(`level_${post}`, 220, 64, (w, h) => plate(post, PALETTE[POST_COLOURS[(i >> 1) % 4]], w, h)),
  ),
  whole('stepping-stone', 50, 30, steppingStone, 2),
];
