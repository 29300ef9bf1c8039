import { traceWarning } from '../qj_common/inner_utils/trace.ts';
import { cutDecimals } from './cutDecimals.ts';

const TEN_THOUSAND = 10_000;
/** Each unit is 10,000 times the one before: 万 is 10,000, 亿 is 100 million, and so on. */
const UNITS = ['', ...'万亿兆京垓秭穰沟涧正载极'];
const LETTERS = 'abcdefghijklmnopqrstuvwxyz';

export class MathUtils {
  /** How many times the last `getSize` divided its number by 10,000. Not updated for numbers below 10,000. */
  static comp = 0;

  static randomBetween(a: number, b?: number): number {
    return b === undefined ? Math.random() * a : a + Math.random() * (b - a);
  }

  /** Returns a random whole number from a (included) to b (excluded), or a if both are equal. */
  static randomBetween_Int(a: number, b: number): number {
    return a + Math.floor(Math.random() * (b - a));
  }

  static randomSort<Item>(list: Item[]): void {
    for (let last = list.length - 1; last > 0; last--) {
      const other = MathUtils.randomBetween_Int(0, last + 1);
      [list[last], list[other]] = [list[other], list[last]];
    }
  }

  /** Picks `count` different items at random. Returns undefined if the list is too short. */
  static getRDListFromList<Item>(
    list: readonly Item[] | null | undefined,
    count: number,
  ): Item[] | undefined {
    if (!list || count > list.length) return undefined;
    const shuffled = [...list];
    MathUtils.randomSort(shuffled);
    return shuffled.slice(0, count);
  }

  static spliceOneItemFromList<Item>(list: Item[] | null | undefined, item: Item): boolean {
    const index = list?.lastIndexOf(item) ?? -1;
    if (index >= 0) list?.splice(index, 1);
    return index >= 0;
  }

  /** Picks a name at random by weight, from a text such as "gold:70,red:30". */
  static getRDFromStr_1(text: string): string {
    const pairs = text.split(',').map(pair => pair.split(':'));
    return drawByWeight(pairs, pair => pair[1])[0];
  }

  /** Picks an item at random, weighted by its `chanceField`. Returns the item's `valueField`. */
  static getRDFromProbList<Item extends object, Field extends keyof Item = 'value' & keyof Item>(
    list: readonly Item[] | null | undefined,
    valueField = 'value' as Field,
    chanceField = 'prob' as keyof Item,
  ): Item[Field] | undefined {
    if (list?.length) return drawByWeight(list, item => item[chanceField])[valueField];
    traceWarning('MathUtils::getRDFromProbList->数组随机错误,数组没有数据');
    return undefined;
  }

  static GetRandomIndexByWeight(weights: readonly number[]): number {
    let rest = Math.random() * weights.reduce((sum, weight) => sum + weight, 0);
    for (const [index, weight] of weights.entries()) {
      if (rest <= weight) return index;
      rest -= weight;
    }
    return 0;
  }

  /** Picks a value at random from a list of [value, weight] pairs. */
  static weightByArray(list: readonly (readonly number[])[]): number {
    return drawByWeight(list, pair => pair[1])[0];
  }

  static getSize(amount: number): number {
    if (amount < TEN_THOUSAND) return amount;
    let size = amount;
    for (MathUtils.comp = 0; size >= TEN_THOUSAND && Number.isFinite(size); MathUtils.comp++)
      size /= TEN_THOUSAND;
    return size;
  }

  /**
   * Formats an amount of coins. Below a million, shows all digits. Above, shortens to "123.4万" or "1.25亿", always rounded down.
   */
  static changeCompanyNumber(amount: number): string {
    if (amount < 100 * TEN_THOUSAND) return String(Math.floor(amount));
    const size = MathUtils.getSize(amount);
    const decimals = Math.min(2, 4 - String(Math.floor(size)).length);
    return cutDecimals(size, decimals) + unitOf(MathUtils.comp);
  }
}

/** Picks an item at random by weight. An invalid weight counts as 0. If all weights are 0, picks the first item. */
function drawByWeight<Item>(items: readonly Item[], weightOf: (item: Item) => unknown): Item {
  const weights = items.map(item => Number(weightOf(item)) || 0);
  let rest = Math.random() * weights.reduce((sum, weight) => sum + weight, 0);
  for (const [index, weight] of weights.entries()) {
    if (rest < weight) return items[index];
    rest -= weight;
  }
  return items[0];
}

/**
 * Returns the unit for a number that was divided this many times by 10,000. After the last named unit, continues with "aa",
 * "ab" and so on.
 */
function unitOf(divisions: number): string {
  const beyond = divisions - UNITS.length;
  return UNITS[divisions] ?? LETTERS[Math.floor(beyond / LETTERS.length)] + LETTERS[beyond % LETTERS.length];
}
