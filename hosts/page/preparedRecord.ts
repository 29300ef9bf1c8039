import type { Platform } from '../../src/engine/index.ts';
import { usePlatform } from '../../src/engine/platform/current.ts';
import { switchToRecordOf } from '../../src/game/control/game/save/deviceRecords.ts';
import { DataDef } from '../../src/game/def/DataDef.ts';
import { recordAsText, type SaveFields } from '../saves.ts';
import { tryToStore } from './tryToStore.ts';

/**
 * Prepares a save record for the player who logs in next. The last player's own record is kept. Call this before the game
 * starts.
 */
export function usePreparedRecord(host: Platform, fields: SaveFields): void {
  usePlatform(host);
  // Log out the last player. The stored record then has no owner, and belongs to the player who logs in next.
  switchToRecordOf('');
  tryToStore(host.storage, DataDef.GAMEDATA, recordAsText(fields));
}
