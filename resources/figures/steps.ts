// What each level between two stages changes in the hero's look, so that every level-up shows a new figure. Changes last until
// the next stage.
import { circlingPearls, moon, rays, ring, shine, swords, trigrams, wisps } from './aura.ts';
import { dragon, wings } from './beast.ts';
import { CLOTH } from './cloth.ts';
import { circlet, GEM, GOLD, petals, pin } from './crown.ts';
import { elixirGourd, spiritFlame } from './emblems.ts';
import { backSword, strawHat } from './features.ts';
import type { Person } from './person.ts';
import { cloud, cushion, lotus, mat, PETALS } from './seat.ts';

const SILVER = ['#ffffff', '#dfe4f7', '#8f9ad0'];
const AZURE_DRAGON = {
  body: ['#c4ecff', '#4f9ce8', '#2a55b4'],
  belly: ['#ffffff', '#dcecff'],
  mane: ['#ffffff', '#a9c8ff'],
  horn: ['#fff6cf', '#f3b84a'],
};
const RED_DRAGON = {
  body: ['#ffb49a', '#ee4f52', '#a81a40'],
  belly: ['#fff6cf', '#ffd98a'],
  mane: ['#fff0a8', '#f9b03c'],
  horn: ['#ffffff', '#ffe08a'],
};

export const STEPS: Record<number, () => Partial<Person>> = {
  2: () => ({ robe: CLOTH.leaf, trim: CLOTH.linen, behindHead: strawHat() }),
  3: () => ({
    robe: CLOTH.cream,
    trim: CLOTH.jade,
    seat: mat(['#d9f5b8', '#8fc978', '#4f8a54']),
    behindHead: undefined,
    aura: wisps('#8ff0c0'),
  }),
  5: () => ({
    robe: CLOTH.sky,
    trim: CLOTH.white,
    gem: GEM.blue,
    aura: shine('#cfeaff'),
    emblem: elixirGourd(),
  }),
  6: () => ({
    robe: CLOTH.orange,
    trim: CLOTH.cream,
    emblem: undefined,
    behindHead: backSword(),
    crown: pin(GEM.red),
    seat: cushion(['#ffb9a5', '#e8585f', '#a8284a']),
  }),
  7: () => ({
    robe: CLOTH.lilac,
    trim: CLOTH.violet,
    gem: GEM.violet,
    orb: '#d0b8ff',
    behindHead: undefined,
    aura: circlingPearls('#c59bff'),
  }),
  8: () => ({
    robe: CLOTH.white,
    trim: CLOTH.jade,
    belt: CLOTH.jade,
    orb: '#8ff0d8',
    aura: shine('#bff5e0'),
    sash: ['#f0fffa', '#9fe8d4', '#43b79c'],
    seat: cushion(['#c8f5e6', '#5fbfa4', '#2a8070']),
  }),
  10: () => ({
    robe: CLOTH.jade,
    trim: CLOTH.cream,
    orb: '#8ff0d8',
    emblem: spiritFlame(['#e9fff4', '#5fe0b4', '#1f9f88']),
  }),
  11: () => ({
    emblem: undefined,
    robe: CLOTH.cream,
    trim: CLOTH.orange,
    orb: '#ffd98a',
    seat: cloud(['#fffaf0', '#f7c48f']),
    aura: shine('#ffe3a9'),
  }),
  12: () => ({
    robe: CLOTH.mist,
    trim: CLOTH.blue,
    orb: '#9fd4ff',
    crown: petals(SILVER, GEM.blue, { size: 0.85, count: 3 }),
  }),
  13: () => ({
    robe: CLOTH.silver,
    trim: CLOTH.jade,
    orb: '#8ff0d8',
    seat: lotus(PETALS.green),
    aura: shine('#bff5e0'),
  }),
  15: () => ({
    robe: CLOTH.mint,
    trim: CLOTH.jade,
    belt: CLOTH.gold,
    sash: ['#f0fffa', '#9fe8d4', '#43b79c'],
  }),
  16: () => ({
    robe: CLOTH.lilac,
    trim: CLOTH.white,
    sash: undefined,
    seat: lotus(PETALS.ice),
    aura: ring('#c9b8ff'),
  }),
  17: () => ({ robe: CLOTH.night, trim: CLOTH.sky, aura: ring('#a9d4ff') + swords(2, 110) }),
  19: () => ({ robe: CLOTH.ruby, trim: CLOTH.white, gem: GEM.red, crown: petals(SILVER, GEM.red) }),
  20: () => ({
    robe: CLOTH.night,
    trim: CLOTH.gold,
    stitch: '#fff6d0',
    aura: ring('#ffe08a') + swords(7, 160),
  }),
  21: () => ({ robe: CLOTH.white, trim: CLOTH.sky, orb: '#ffd45c', mantle: [CLOTH.sky, CLOTH.silver] }),
  23: () => ({ robe: CLOTH.violet, trim: CLOTH.white, orb: '#ffd45c' }),
  24: () => ({
    robe: CLOTH.jade,
    trim: CLOTH.cream,
    belt: CLOTH.gold,
    aura: moon('#bff5e0'),
    crown: petals(GOLD, GEM.green),
  }),
  25: () => ({ robe: CLOTH.cream, trim: CLOTH.orange, mantle: [CLOTH.orange, CLOTH.gold] }),
  26: () => ({
    robe: CLOTH.sky,
    trim: CLOTH.gold,
    mantle: [CLOTH.white, CLOTH.gold],
    aura: ring('#ffd45c') + rays('#ffd45c'),
  }),
  28: () => ({
    robe: CLOTH.night,
    mantle: [CLOTH.violet, CLOTH.gold],
    orb: '#c59bff',
    seat: lotus(PETALS.violet),
  }),
  29: () => ({
    robe: CLOTH.white,
    mantle: [CLOTH.jade, CLOTH.gold],
    orb: '#7fffe0',
    aura: trigrams('#43c7a5'),
    seat: lotus(PETALS.green),
  }),
  30: () => ({
    robe: CLOTH.gold,
    trim: CLOTH.ruby,
    mantle: [CLOTH.ruby, CLOTH.gold],
    orb: '#ffd45c',
    aura: rays('#ffc93f') + swords(9, 190),
    seat: lotus(PETALS.gold),
  }),
  31: () => ({
    robe: CLOTH.plum,
    trim: CLOTH.gold,
    mantle: [CLOTH.plum, CLOTH.gold],
    crown: petals(GOLD, GEM.pink, { pearls: true }),
    seat: lotus(),
  }),
  33: () => ({ robe: CLOTH.white, mantle: [CLOTH.rose, CLOTH.gold], eyes: 'steady' }),
  34: () => ({
    robe: CLOTH.blue,
    mantle: [CLOTH.white, CLOTH.gold],
    orb: '#a9c8ff',
    aura: moon('#b9d4ff'),
    sash: ['#f0fbff', '#9fd4ff', '#5f9fe8'],
    seat: cloud(['#ffffff', '#a9c4f2']),
  }),
  35: () => ({
    robe: CLOTH.silver,
    mantle: [CLOTH.blue, CLOTH.gold],
    crown: petals(GOLD, GEM.blue, { size: 1.1 }) + circlet(GEM.blue),
    mark: undefined,
  }),
  36: () => ({
    robe: CLOTH.sky,
    sash: undefined,
    beast: wings(['#ffffff', '#b5dcff', '#5f97e8'], '#3f6fe0'),
    seat: lotus(PETALS.ice),
  }),
  38: () => ({ robe: CLOTH.night, aura: ring('#ffb45c') }),
  39: () => ({
    robe: CLOTH.violet,
    mantle: [CLOTH.night, CLOTH.gold],
    beast: wings(['#fbe9ff', '#cf9cff', '#8a4fe0'], '#f25fb8'),
    aura: ring('#d0b8ff'),
    seat: lotus(PETALS.violet),
  }),
  40: () => ({
    robe: CLOTH.white,
    mantle: [CLOTH.gold, CLOTH.ruby],
    beast: wings(['#ffffff', '#ffe9a0', '#f5b03c'], '#ff9a1f'),
    aura: rays('#ffd45c'),
    seat: lotus(PETALS.gold),
  }),
  42: () => ({ robe: CLOTH.white, aura: ring('#7fffd4'), seat: lotus(PETALS.green) }),
  43: () => ({
    robe: CLOTH.blue,
    mantle: [CLOTH.blue, CLOTH.gold],
    orb: '#7fd0ff',
    beast: dragon(AZURE_DRAGON),
    aura: moon('#b9d4ff'),
    seat: cloud(['#ffffff', '#a9c4f2']),
  }),
  44: () => ({ robe: CLOTH.night, hair: 'silver', seat: lotus(PETALS.ice) }),
  45: () => ({
    robe: CLOTH.gold,
    trim: CLOTH.ruby,
    mantle: [CLOTH.ruby, CLOTH.gold],
    orb: '#ffc45c',
    beast: dragon(RED_DRAGON),
    aura: ring('#ffd08a'),
    seat: cloud(['#fffaf0', '#f7c48f']),
  }),
  47: () => ({
    robe: CLOTH.night,
    trim: CLOTH.gold,
    mantle: [CLOTH.violet, CLOTH.gold],
    eyes: 'steady',
    iris: 'violet',
  }),
  48: () => ({
    robe: CLOTH.white,
    sash: undefined,
    beast: wings(['#ffffff', '#e6e0ff', '#a99cf0'], '#ffd45c'),
    aura: trigrams('#f5b84a'),
  }),
  49: () => ({
    robe: CLOTH.gold,
    mantle: [CLOTH.white, CLOTH.gold],
    orb: '#ffd45c',
    aura: trigrams('#f5b84a') + rays('#ffd45c'),
    seat: lotus(PETALS.gold),
  }),
};
