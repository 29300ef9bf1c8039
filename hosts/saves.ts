import type { GameDataVO } from '../src/game/model/datavo/GameDataVO.ts';

export type SaveFields = Partial<Omit<GameDataVO, 'currency'>> & {
  currency?: Partial<GameDataVO['currency']>;
};

/** Returns a save record with these fields, as text. The game adds the missing fields when it reads the record. */
export function recordAsText({ level = 1, currency = {}, ...fields }: SaveFields): string {
  return JSON.stringify({ level, maxlevel: level, currency, ...fields });
}

export const GUIDE_DONE = [1, 1, 1, 1];

const GUIDED = { guidelist: GUIDE_DONE };

/** The save records that the development page offers with `?save=NAME`. */
export const PREPARED_SAVES: Record<string, SaveFields> = {
  poor: { ...GUIDED, level: 5, bgLevel: 2, currency: { Coin: 0, TimeCoin: 0, RedBag: 0.3 } },
  settled: { ...GUIDED, level: 14, bgLevel: 3, currency: { Coin: 128_600, TimeCoin: 20_000, RedBag: 8.46 } },
  rich: {
    ...GUIDED,
    level: 30,
    bgLevel: 8,
    currency: { Coin: 987_654_321_000, TimeCoin: 0, RedBag: 1286.5 },
  },
  top: { ...GUIDED, level: 49, bgLevel: 14, currency: { Coin: 999_900_000, TimeCoin: 0, RedBag: 199.99 } },
};
