// Reads values from the switchboard, the service that decides which features are on. People type these values by hand, so a
// value that can't be read is treated as not set.
import { qj_common } from '../../../../com/index.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';

export type InterstitialRate = [occasion: number, firstChance: number, secondChance: number];
export type InterstitialGate = [onFirstDay: number, fromLevel: number, fromVideosToday: number];

export interface NoticeReward {
  /** 1 means coins, any other number means a red packet. */
  type: number;
  value: number;
}

const DEFAULT_AD_RATES_BY_OCCASION = '1,35,50;2,40,70;3,50,90';
const COINS_TYPE = 1;
const MAX_NOTICE_REWARD_YUAN = 1;

export function readSwitchNumber(key: string): number | undefined {
  return numberOf(qj_common.config.OPXConfig?.[key]);
}

export function readList(text: string | undefined): (number | undefined)[] | undefined {
  return text?.split(/[,，]/).map(numberOf);
}

export function readInterstitialGate(text: string | undefined): InterstitialGate {
  return readNumbersFillingGaps<InterstitialGate>(text, [1, 1, 1]) ?? [1, 1, 1];
}

export function readDelaysBeforeInterstitial(text: string | undefined): [min: number, max: number] {
  return readNumbersFillingGaps<[number, number]>(text, [500, 2000]) ?? [500, 2000];
}

/**
 * Reads how often interstitial ads appear on each occasion (`OpenInterstitialType`). Returns the defaults if no row can be
 * read. The text "0" turns all these ads off, because it is a row for occasion 0, which doesn't exist.
 */
export function readInterstitialRatesByOccasion(text = DEFAULT_AD_RATES_BY_OCCASION): InterstitialRate[] {
  const rates = readRows<InterstitialRate>(text, [0, 0, 0]);
  return rates.length > 0 ? rates : readInterstitialRatesByOccasion();
}

/**
 * Returns how many offers the player can ignore before a video starts without a tap, or 0 if this never happens. `tag` is the
 * player's ad tag, which stands for a group of players.
 */
export function readOffersBeforeForcedVideo(text: string | undefined, tag: number | string): number {
  const counts = new Map(readRows<[tag: number, count: number]>(text, [0, 0]));
  return counts.get(Number(tag)) ?? 0;
}

export function readNoticeReward(text: string | undefined): NoticeReward | undefined {
  const parts = text?.split('_');
  if (parts?.length !== 2) return undefined;
  const [type, value] = parts.map(Number);
  return { type, value: type === COINS_TYPE ? value : Math.min(value, MAX_NOTICE_REWARD_YUAN) };
}

function readRows<Row extends number[]>(text: string | undefined, defaults: Row): Row[] {
  const rows = text?.split(/[;；]/).map(row => readNumbersFillingGaps(row, defaults)) ?? [];
  return rows.filter(row => row !== undefined);
}

/**
 * Reads a row such as "2,100,50". An empty place gets its default. But if the row has too many places, the empty ones are
 * typos, and are skipped.
 */
function readNumbersFillingGaps<Row extends number[]>(
  text: string | undefined,
  defaults: Row,
): Row | undefined {
  const items = readList(text) ?? [];
  const numbers = items.filter(item => item !== undefined);
  const places = items.length > defaults.length ? numbers : items;
  return numbers.length > 0 ? (defaults.map((usual, place) => places[place] ?? usual) as Row) : undefined;
}
