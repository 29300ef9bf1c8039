import { CompanionFields } from './companions/CompanionFields.ts';
import { DividendChance } from './dividends/DividendChance.ts';
import { fieldAccessors } from './fields/fieldAccessors.ts';
import { LobbyFields } from './fields/LobbyFields.ts';
import { MoneyFields } from './fields/MoneyFields.ts';
import { PersonalFields } from './fields/PersonalFields.ts';
import { VideoFields } from './fields/VideoFields.ts';
import { MissionFields } from './missions/MissionFields.ts';
import { CashRecords } from './payout/CashRecords.ts';
import { combine } from './shared/combine.ts';

const create = () =>
  combine(
    new MoneyFields(),
    new CashRecords(),
    new LobbyFields(),
    new VideoFields(),
    new MissionFields(),
    new DividendChance(),
    new CompanionFields(),
    new PersonalFields(),
    fieldAccessors(),
  );

/**
 * Changes single fields of the save record, and stores the record on the device after each change. The table in
 * `fields/fieldRules.ts` creates simple getters and setters. All other methods are in the classes in `fields/`.
 */
export class GameDataMgr {
  private static _inst: ReturnType<typeof create> | undefined;

  static get Inst(): ReturnType<typeof create> {
    GameDataMgr._inst ??= create();
    return GameDataMgr._inst;
  }
}
