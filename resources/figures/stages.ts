// What the hero wears, sits on and is surrounded by at each stage of his way. `steps.ts` lists the changes between two stages.
import { charms, moon, rays, ring, shine, swords, trigrams } from './aura.ts';
import { crane, dragon, wings } from './beast.ts';
import { CLOTH } from './cloth.ts';
import { GEM, GOLD, petals, pin, ribbon } from './crown.ts';
import type { Person } from './person.ts';
import { cloud, cushion, greatSword, lotus, mat } from './seat.ts';
import { STEPS } from './steps.ts';

/** The hero's default features. Single stages change the hair colour, the eyes or the mark on the forehead. */
const hero = {
  sex: 'man',
  cut: 'hero',
  hair: 'ink',
  eyes: 'steady',
  iris: 'brown',
  mark: 'drop',
  inner: CLOTH.white,
} as const;
/** The hero's pose from each level on. He opens his arms wider at higher levels. */
const POSES: { from: number; pose: Person['pose'] }[] = [
  { from: 1, pose: 'lap' },
  { from: 9, pose: 'swordFingers' },
  { from: 18, pose: 'raisedOrb' },
  { from: 32, pose: 'openArms' },
];
const JADE = ['#d9fff0', '#6fe0c0', '#1f9f88'];
const AQUA = ['#ffffff', '#5fe8ff'];

interface Stage extends Person {
  level: number;
}
type Choices = Partial<Person> & Pick<Person, 'robe' | 'trim' | 'tint'>;
const stage = (level: number, look: Choices): Stage => ({
  ...hero,
  level,
  ...look,
});
const craneRide = crane();

const STAGES = [
  stage(1, {
    robe: CLOTH.linen,
    trim: CLOTH.bark,
    belt: CLOTH.bark,
    seat: mat(),
    mark: 'dot',
    tint: '#f3e3c2',
  }),
  stage(4, {
    robe: CLOTH.mist,
    trim: CLOTH.sky,
    belt: CLOTH.white,
    seat: cushion(),
    mark: 'dot',
    aura: charms('#cfeaff'),
    tint: '#bfe0ff',
  }),
  stage(9, {
    robe: CLOTH.mint,
    trim: CLOTH.jade,
    belt: CLOTH.cream,
    seat: cloud(),
    aura: shine('#bff5e0'),
    crown: pin(),
    gem: GEM.green,
    tint: '#b9f2dc',
  }),
  stage(14, {
    robe: CLOTH.jade,
    trim: CLOTH.white,
    belt: CLOTH.sky,
    seat: lotus(),
    aura: ring('#8ff0e6'),
    crown: petals(JADE, AQUA),
    orb: '#5fe8ff',
    stitch: '#ffffff',
    tint: '#a9eef0',
  }),
  stage(18, {
    robe: CLOTH.sky,
    trim: CLOTH.white,
    belt: CLOTH.gold,
    gem: GEM.blue,
    seat: greatSword(),
    orb: '#7fd0ff',
    aura: ring('#a9d4ff') + swords(5, 120),
    crown: petals(['#ffffff', '#a8dcff', '#3f86dc'], GEM.blue),
    stitch: '#3f86dc',
    tint: '#b5d6ff',
  }),
  stage(22, {
    robe: CLOTH.white,
    trim: CLOTH.violet,
    belt: CLOTH.violet,
    seat: craneRide.seat,
    beast: craneRide.beast,
    aura: ring('#d0b8ff'),
    crown: petals(['#ffffff', '#d3b8ff', '#8a5ff0'], GEM.pink),
    orb: '#c59bff',
    stitch: '#ffffff',
    tint: '#d9c8ff',
  }),
  stage(27, {
    robe: CLOTH.blue,
    trim: CLOTH.gold,
    belt: CLOTH.gold,
    gem: GEM.blue,
    seat: lotus(['#4a7ff5', '#94bcff', '#f0f6ff']),
    aura: shine('#8fc0ff') + swords(9, 190),
    crown: petals(GOLD, GEM.blue),
    orb: '#7fd0ff',
    stitch: '#fff6d0',
    mantle: [CLOTH.blue, CLOTH.gold],
    tint: '#a9c8ff',
  }),
  stage(32, {
    robe: CLOTH.violet,
    trim: CLOTH.gold,
    belt: CLOTH.gold,
    seat: cloud(['#fff6fc', '#eeb0da']),
    aura: moon('#ffd0ea'),
    sash: ['#fff0f8', '#ff9fd0', '#d95fa8'],
    crown: petals(GOLD, GEM.pink, { size: 1.1 }),
    orb: '#ffb0ea',
    stitch: '#fff6d0',
    mantle: [CLOTH.violet, CLOTH.gold],
    eyes: 'closed',
    tint: '#f3c4ee',
  }),
  stage(37, {
    robe: CLOTH.ruby,
    trim: CLOTH.gold,
    belt: CLOTH.gold,
    seat: lotus(['#ff8420', '#ffc452', '#fff8dc']),
    beast: wings(),
    aura: shine('#ffd08a'),
    crown: petals(GOLD, GEM.red, { size: 1.15 }),
    orb: '#ffc45c',
    stitch: '#fff6d0',
    mantle: [CLOTH.ruby, CLOTH.gold],
    mark: 'flame',
    tint: '#ffd0a0',
  }),
  stage(41, {
    robe: CLOTH.jade,
    trim: CLOTH.gold,
    belt: CLOTH.gold,
    seat: cloud(['#ffffff', '#9fe0cf']),
    beast: dragon(),
    aura: shine('#9ff5d0'),
    crown: petals(GOLD, GEM.green, { size: 1.15, pearls: true }),
    orb: '#7fffe0',
    stitch: '#fff6d0',
    mantle: [CLOTH.jade, CLOTH.gold],
    mark: 'flame',
    tint: '#a5f0d4',
  }),
  stage(46, {
    hair: 'silver',
    robe: CLOTH.white,
    trim: CLOTH.blue,
    belt: CLOTH.blue,
    gem: GEM.blue,
    seat: lotus(['#8a78f5', '#c4b6ff', '#ffffff']),
    aura: trigrams('#7f8cff'),
    sash: ['#f0f4ff', '#a9bcff', '#6a7ce8'],
    crown: petals(GOLD, GEM.blue, { size: 1.2, pearls: true }),
    orb: '#a9c8ff',
    stitch: '#ffffff',
    mantle: [CLOTH.white, CLOTH.blue],
    mark: 'flame',
    eyes: 'closed',
    tint: '#c4ccff',
  }),
  stage(50, {
    hair: 'silver',
    iris: 'amber',
    robe: CLOTH.cream,
    trim: CLOTH.ruby,
    belt: CLOTH.ruby,
    seat: lotus(['#ff9a1c', '#ffd257', '#fffbe0']),
    aura: ring('#ffd45c') + rays('#ffb92e'),
    beast: dragon({
      body: ['#fff6b8', '#ffc844', '#d9801c'],
      belly: ['#ffffff', '#ffeeb8'],
      mane: ['#ff9d7a', '#e8394a'],
      horn: ['#ffffff', '#ffe08a'],
    }),
    crown: petals(GOLD, GEM.red, { size: 1.3, pearls: true }),
    orb: '#ffd45c',
    stitch: '#fff6d0',
    mantle: [CLOTH.ruby, CLOTH.gold],
    mark: 'flame',
    tint: '#ffecaa',
  }),
];

/** Returns the hero at a level from 1 to 50: his latest stage, with the changes of all levels since then. */
export function heroAt(level: number): Person {
  const { level: reached, ...who } = STAGES.findLast(stage => stage.level <= level)!;
  for (let step = reached + 1; step <= level; step++) Object.assign(who, STEPS[step]());
  const { pose } = POSES.findLast(({ from }) => from <= level)!;
  return { ...who, pose, crown: ribbon() + (who.crown ?? '') };
}
