import type { Platform } from '../../src/engine/index.ts';
import { usePlatform } from '../../src/engine/platform/current.ts';
import { switchToRecordOf } from '../../src/game/control/game/save/deviceRecords.ts';
import { DataDef } from '../../src/game/def/DataDef.ts';
import { type SaveFields, storedRecord } from '../saves.ts';
import { tryToStore } from './pageUser.ts';

/** Before the game starts. The prepared record goes to whoever logs in; the last player's waits for him. */
export function usePreparedRecord(host: Platform, fields: SaveFields): void {
  usePlatform(host);
  // Nobody's turn: a record without an owner belongs to the next one who plays.
  switchToRecordOf('');
  tryToStore(host.storage, DataDef.GAMEDATA, storedRecord(fields));
}
