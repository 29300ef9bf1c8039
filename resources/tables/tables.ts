import * as activities from './sources/activities.ts';
import { Wife, WifeMatch, Wifeob } from './sources/companions.ts';
import * as dramas from './sources/dramas.ts';
import * as hoodle from './sources/hoodle.ts';
import * as idioms from './sources/idioms.ts';
import * as levels from './sources/levels.ts';
import * as miniGames from './sources/miniGames.ts';
import * as missions from './sources/missions.ts';
import * as money from './sources/money.ts';
import * as players from './sources/players.ts';
import * as sects from './sources/sects.ts';
import * as unread from './sources/unread.ts';
import type { Table, TableName } from './Table.ts';

export type Tables = { [Name in TableName]: Table<Name> };

/** All tables, by their names in `ConfigDef`. */
export const TABLES: Tables = {
  ...activities,
  ...dramas,
  ...hoodle,
  ...idioms,
  ...levels,
  ...miniGames,
  ...missions,
  ...money,
  ...players,
  ...sects,
  ...unread,
  Wife,
  WifeMatch,
  Wifeob,
};
