import { expect, test } from 'vitest';
import { fingerprint } from '../pictures/kit/render.ts';
import { LEVEL_COUNT } from '../tables/names.ts';
import { COMPANIONS } from './companions.ts';
import { bust, figure } from './skeleton.ts';
import { heroAt } from './stages.ts';

const heroes = Array.from({ length: LEVEL_COUNT }, (_, i) => heroAt(i + 1));

test('the hero looks different at every level', () => {
  expect(new Set(heroes.map(who => fingerprint(figure(who)))).size).toBe(LEVEL_COUNT);
});

test("at least every three levels, the hero's seat, light, headwear or animal changes", () => {
  const settings = heroes.map(({ seat, aura, crown, beast }) =>
    fingerprint(JSON.stringify([seat, aura, crown, beast])),
  );
  const dullLevels = settings.flatMap((setting, i) =>
    i > 2 && settings.slice(i - 3, i).every(before => before === setting) ? [i + 1] : [],
  );
  expect(dullLevels).toEqual([]);
});

test('no two companions have the same portrait', () => {
  const people = Object.values(COMPANIONS);
  expect(new Set(people.map(who => fingerprint(bust(who)))).size).toBe(people.length);
});
