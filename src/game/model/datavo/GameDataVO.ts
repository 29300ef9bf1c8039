import type { EShakeRewardType } from '../../def/EShakeRewardType.ts';
import type { CashLogVO } from './CashLogVO.ts';
import type { CurrencyDataVO } from './CurrencyDataVO.ts';
import { type DefaultedFields, defaultFields } from './defaultFields.ts';
import type { SectEvent, SectMessage } from './entries.ts';

/**
 * The save record: everything that is stored about a player. Never rename its fields, because stored records contain them. Most
 * fields are in `defaultFields`.
 */
export interface GameDataVO extends DefaultedFields {
  level: number;
  /** Unused. Kept because stored records contain it. */
  maxlevel: number;
  /** The player's stage of ascension, from 1 to 14. Read it through `GameDataMgr.BgLevel`. */
  bgLevel: number;
  saveTime: number;
  /**
   * When each session (start of the game) last uploaded this record, by the session's random id. `lineage.ts` compares these
   * times.
   */
  lastUploads?: Record<string, number>;
  /** Only in the server's copy: the version number of the copy, and the time of its upload. */
  upload?: { version: number; time: number };
  /** The player's earnings at the last upload. */
  uploaded?: { coins: number; yuan: number; rewards: number; companions: number };
  currency: CurrencyDataVO;
  /** True for a record that was created while the game was loading. The server's copy can still replace it. */
  isProvisional?: true;
  /** The ids of the cash-out tiers that the player has withdrawn. */
  cashlist?: number[];
  friendcashlog?: CashLogVO[];
  /** The reward for each of today's shakes of the phone. */
  dailyShakeValue?: EShakeRewardType[];
  /** The promoted games that the player has installed through this game. */
  downloadGamePkgList?: string[];
  /** The promoted games whose download has begun, but hasn't been counted yet. */
  openDownloads?: string[];
  isGetIdentifiCoin?: boolean;
  /** The player's masked name. `realCode` is the masked identity number. Never log or report them. */
  realName?: string;
  realCode?: string;
  sect_showMessageList?: SectMessage[];
  /** The simulated visits and plunders by other sects on the day of `time`. */
  sect_dailyMessageCache?: { time: number; list: SectEvent[] };
  /** How many companions the player had after choosing the last free one. */
  wifeCountAfterFree?: number;
}

export function newRecord(now: number): GameDataVO {
  return {
    level: 1,
    maxlevel: 1,
    bgLevel: 1,
    saveTime: now,
    currency: { Coin: 45_000, RedBag: 0, RedBaged: 0, TimeCoin: 33_800, LastTimeCoinTime: now },
    downloadGamePkgList: [],
    wifeCountAfterFree: 0,
    ...defaultFields(now),
  };
}
