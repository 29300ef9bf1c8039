import { expect, test } from 'vitest';
import { BACKGROUND_EFFECTS } from '../../src/game/def/backgroundEffects.ts';
import type { Family } from '../build/families.ts';
import type { FamilyModule } from '../build/resource.ts';
import { placementsOf } from '../pictures/placements.ts';
import { EFFECT_KINDS } from './names.ts';
import { TABLES } from './tables.ts';

const { Car, Wife, SceneBg, LevelUpEffect, Sect, SectAdvanced, Haggle, DailyMission, AchievementMission } =
  TABLES;

const skeletons = (folder: string, names: string[]) =>
  names.flatMap(name => [`res/ani/${folder}/${name}.sk`, `res/ani/${folder}/${name}.png`]);

const FILES: [what: string, family: Family, paths: string[]][] = [
  [
    'avatar',
    'figures',
    skeletons(
      'role',
      Car.rows.map(row => row.icon),
    ),
  ],
  [
    'companion',
    'figures',
    skeletons(
      'wife',
      Wife.rows.map(row => row.skin),
    ),
  ],
  [
    'level-up effect',
    'skeletons',
    skeletons(
      'levelUpAni',
      LevelUpEffect.rows.flatMap(row => EFFECT_KINDS.map(kind => row[kind])).filter(Boolean),
    ),
  ],
  ['background', 'landscapes', SceneBg.rows.map(row => `res/bg/${row.skin}.jpg`)],
  [
    'background effect',
    'skeletons',
    SceneBg.rows.flatMap(({ skin }) =>
      BACKGROUND_EFFECTS[skin]!.flatMap(({ name, comm }) => skeletons(comm ? 'bgcommon' : skin, [name])),
    ),
  ],
  [
    'piece of music',
    'sounds',
    Car.rows.flatMap(row => [row.bgm_1, row.bgm_2, row.bgm_3]).map(name => `res/sound/${name}`),
  ],
];

test.each(FILES)('every %s that a table names is made by %s', async (_, family, paths) => {
  const { resources }: FamilyModule = await import(`../${family}/index.ts`);
  const made = new Set((await resources()).map(resource => resource.path));
  expect(paths.filter(path => !made.has(path))).toEqual([]);
});

test('every picture that a table names is in the package', () => {
  const pictures = placementsOf('game');
  const named = [
    ...Wife.rows.map(row => row.skin),
    ...Sect.rows.flatMap(row => [row.name, `name_${row.sect}`]),
    ...SectAdvanced.rows.map(row => `level_${row.title}`),
    ...Haggle.rows.map(row => `haggle_${row.money}`),
    ...[...DailyMission.rows, ...AchievementMission.rows].map(row => row.icon),
  ];
  expect(named.filter(name => !(name in pictures))).toEqual([]);
});
