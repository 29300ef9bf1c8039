import type { EShakeRewardType } from '../../def/EShakeRewardType.ts';
import type { CashLogVO } from './CashLogVO.ts';
import type { CurrencyDataVO } from './CurrencyDataVO.ts';
import { type DefaultedFields, defaultFields } from './defaultFields.ts';
import type { SectEvent, SectMessage } from './entries.ts';

/**
 * Everything that is kept of a player. It travels as JSON, so it is plain data, and the names of its fields
 * never change. Most fields stand in `defaultFields`; here are those that no repair fills in.
 */
export interface GameDataVO extends DefaultedFields {
  level: number;
  /** Written only at creation. */
  maxlevel: number;
  /** The stage of ascension, from 1 to 14. Read it through `GameDataMgr.BgLevel`. */
  bgLevel: number;
  saveTime: number;
  /** When each start of the game last uploaded it, or was to. Who knows the latest of another record has grown out of that. */
  lastUploads?: Record<string, number>;
  /** Of the server's copy: under which version it was uploaded, and when. */
  upload?: { version: number; time: number };
  /** What it held at the last upload. */
  uploaded?: { coins: number; yuan: number; rewards: number; companions: number };
  currency: CurrencyDataVO;
  /** Marks a record that was made while loading and that the server's copy may still replace. */
  isProvisional?: true;
  /** The cash-out tiers withdrawn. */
  cashlist?: number[];
  friendcashlog?: CashLogVO[];
  /** What each of today's shakes brings. */
  dailyShakeValue?: EShakeRewardType[];
  /** The promoted games installed through this one. */
  downloadGamePkgList?: string[];
  isGetIdentifiCoin?: boolean;
  /** Masked, like `realCode`. Neither is ever logged or reported. */
  realName?: string;
  realCode?: string;
  sect_showMessageList?: SectMessage[];
  /** The events drawn for the day of `time`. */
  sect_dailyMessageCache?: { time: number; list: SectEvent[] };
  /** Companions owned when the last free one was taken. */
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
