// The switchboard's values are typed by hand: one that can't be read counts as not set.
import { qj_common } from '../../../../com/index.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';

export type InterstitialRate = [occasion: number, firstChance: number, secondChance: number];
export type InterstitialGate = [onFirstDay: number, fromLevel: number, fromVideosToday: number];

export interface NoticeReward {
  /** 1 is coins, anything else a red packet. */
  type: number;
  value: number;
}

const DEFAULT_INTERSTITIAL_RATES = '1,35,50;2,40,70;3,50,90';
const COINS_TYPE = 1;
const MAX_NOTICE_YUAN = 1;

export function readSwitchNumber(key: string): number | undefined {
  return numberOf(qj_common.config.OPXConfig?.[key]);
}

/** The items of a list with commas; one that is no number keeps its place. */
export function readList(text: string | undefined): (number | undefined)[] | undefined {
  return text?.split(/[,，]/).map(numberOf);
}

export function readInterstitialGate(text: string | undefined): InterstitialGate {
  return readNumbers<InterstitialGate>(text, [1, 1, 1]) ?? [1, 1, 1];
}

export function readInterstitialDelays(text: string | undefined): [min: number, max: number] {
  return readNumbers<[number, number]>(text, [500, 2000]) ?? [500, 2000];
}

/** A value without any occasion, such as "0", is one without interstitials. */
export function readInterstitialRates(text = DEFAULT_INTERSTITIAL_RATES): InterstitialRate[] {
  const rates = readRows<InterstitialRate>(text, [0, 0, 0]);
  return rates.length > 0 ? rates : readInterstitialRates();
}

/** The offers that a player of this ad tag may pass over before a video starts by itself; 0 is never. */
export function readForcedVideoCount(text: string | undefined, tag: number | string): number {
  const counts = new Map(readRows<[tag: number, count: number]>(text, [0, 0]));
  return counts.get(Number(tag)) ?? 0;
}

export function readNoticeReward(text: string | undefined): NoticeReward | undefined {
  const parts = text?.split('_');
  if (parts?.length !== 2) return undefined;
  const [type, value] = parts.map(Number);
  return { type, value: type === COINS_TYPE ? value : Math.min(value, MAX_NOTICE_YUAN) };
}

function readRows<Row extends number[]>(text: string | undefined, defaults: Row): Row[] {
  const rows = text?.split(/[;；]/).map(row => readNumbers(row, defaults)) ?? [];
  return rows.filter(row => row !== undefined);
}

/** What is there counts: a place without a number has its default, and a comma too many makes no place. */
function readNumbers<Row extends number[]>(text: string | undefined, defaults: Row): Row | undefined {
  const items = readList(text) ?? [];
  const numbers = items.filter(item => item !== undefined);
  const places = items.length > defaults.length ? numbers : items;
  return numbers.length > 0 ? (defaults.map((usual, place) => places[place] ?? usual) as Row) : undefined;
}
