import { strToU8, zipSync } from 'fflate';
import * as v from 'valibot';
import { ConfigDef } from '../../src/game/def/ConfigDef.ts';
import { CONDITIONS } from './conditions.ts';
import { checkReferences } from './references.ts';
import { SCHEMAS } from './schemas.ts';
import type { Table, TableName } from './Table.ts';
import type { Tables } from './tables.ts';

/** The archive stores a date for each file. This date never changes, so that the same tables always give the same archive. */
const FIXED_DATE = new Date(2020, 0, 1);

function checkRows<Name extends TableName>(table: Table<Name>): void {
  for (const row of table.rows) {
    const flaw = v.safeParse(SCHEMAS[table.name], row, { abortEarly: true }).issues?.[0];
    if (!flaw) continue;
    const isUnknown = flaw.expected === 'never';
    const why = isUnknown ? 'no such column in resources/tables/schemas.ts' : flaw.message;
    throw table.mistake(`${v.getDotPath(flaw)}: ${why}`, row);
  }
}

/** Packs all tables into the archive that the game loads. If a table has a mistake, throws an error with its file and line. */
export function archiveOf(tables: Tables): Uint8Array {
  const names = Object.keys(ConfigDef) as TableName[];
  for (const name of names) checkRows(tables[name] as Table<TableName>);
  for (const check of [checkReferences, ...CONDITIONS]) check(tables);
  const entries = names.map(name => [ConfigDef[name], strToU8(JSON.stringify(tables[name].rows))]);
  return zipSync(Object.fromEntries(entries), { level: 9, mtime: FIXED_DATE });
}
