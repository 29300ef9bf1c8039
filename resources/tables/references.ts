// Checks that all pictures, figures and sounds that the tables name are really made. This needs the code of all drawings, which
// loads slowly. So it isn't in conditions.ts, which `npm run balance` loads, too.
import { BACKGROUND_EFFECTS } from '../../src/game/def/backgroundEffects.ts';
import { COMPANIONS } from '../figures/companions.ts';
import { resources as landscapes } from '../landscapes/index.ts';
import { placementsOf } from '../pictures/placements.ts';
import { levelUp } from '../skeletons/catalog/levelUp.ts';
import { resources as sounds } from '../sounds/index.ts';
import { avatarOf, LEVEL_COUNT, LEVEL_UP_EFFECT_KINDS } from './names.ts';
import type { RowOf, Table, TableName } from './Table.ts';
import type { Tables } from './tables.ts';

/** Checks that `made` contains all names that a row needs. `namesIn` returns the names of a row. */
function checkNames<Name extends TableName>(
  table: Table<Name>,
  lack: string,
  made: string[],
  namesIn: (row: RowOf<Name>) => string[],
): void {
  for (const row of table.rows) {
    const wrong = namesIn(row).find(name => !made.includes(name));
    if (wrong !== undefined) throw table.mistake(`${lack} "${wrong}"`, row);
  }
}

export function checkReferences(tables: Tables): void {
  const { Car, SceneBg, LevelUpEffect, Wife, Sect, SectAdvanced } = tables;
  const files = [...landscapes(), ...sounds()].map(({ path }) => path);
  const avatars = Array.from({ length: LEVEL_COUNT }, (_, i) => avatarOf(i + 1));
  checkNames(Car, 'there is no avatar', avatars, row => [row.icon]);
  checkNames(Car, 'there is no music', files, row =>
    [row.bgm_1, row.bgm_2, row.bgm_3].map(name => `res/sound/${name}`),
  );
  checkNames(SceneBg, 'there is no landscape', files, row => [`res/bg/${row.skin}.jpg`]);
  const effectsBehind = Object.keys(BACKGROUND_EFFECTS);
  checkNames(SceneBg, 'src/game/def/backgroundEffects.ts has no', effectsBehind, row => [row.skin]);
  // An empty name means that this effect doesn't play.
  const effects = ['', ...Object.keys(levelUp)];
  checkNames(LevelUpEffect, 'there is no level-up effect', effects, row =>
    LEVEL_UP_EFFECT_KINDS.map(kind => row[kind]),
  );
  // This covers the companion's head picture, too, because both are made from the same drawing.
  checkNames(Wife, 'resources/figures/companions.ts draws no', Object.keys(COMPANIONS), row => [row.skin]);

  const pictures = Object.keys(placementsOf('game'));
  checkNames(tables.DailyMission, 'there is no picture', pictures, row => [row.icon]);
  checkNames(tables.AchievementMission, 'there is no picture', pictures, row => [row.icon]);
  checkNames(tables.Haggle, 'there is no picture', pictures, row => [`haggle_${row.money}`]);
  checkNames(Sect, 'there is no picture', pictures, row => [row.name, `name_${row.sect}`]);
  checkNames(Sect, 'there is no picture', pictures, ({ id }) => [`sect-hall-${id}`, `sect-shore-${id}`]);
  checkNames(SectAdvanced, 'there is no picture', pictures, row => [
    `level_${row.title}`,
    `post-token-${row.id}`,
  ]);
}
