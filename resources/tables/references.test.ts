/*
 * Compares two lists of paths: those that the generators of figures and skeletons return, and
 * those that the tables and `BACKGROUND_EFFECTS` lead to.
 */
import { expect, test } from 'vitest';
import { BACKGROUND_EFFECTS } from '../../src/game/def/backgroundEffects.ts';
import { resources as figures } from '../figures/index.ts';
import { resources as skeletons } from '../skeletons/index.ts';
import { TABLES } from './tables.ts';

const { Car, Wife, SceneBg } = TABLES;

test('the files of all figures and background effects exist at the paths that the game uses', () => {
  const made = new Set([...figures(), ...skeletons()].map(({ path }) => path));
  // The name `role/x` asks for `res/ani/role/x.sk` and `res/ani/role/x.png`.
  const wanted = [
    ...Car.rows.map(row => `role/${row.icon}`),
    ...Wife.rows.map(row => `wife/${row.skin}`),
    ...SceneBg.rows.flatMap(({ skin }) =>
      BACKGROUND_EFFECTS[skin]!.map(({ name, comm }) => `${comm ? 'bgcommon' : skin}/${name}`),
    ),
  ].flatMap(name => [`res/ani/${name}.sk`, `res/ani/${name}.png`]);
  // Filtering first makes a failure list the missing paths.
  expect(wanted.filter(path => !made.has(path))).toEqual([]);
});
