import { traceWarning } from '../qj_common/inner_utils/trace.ts';
import { cutDecimals } from './cutDecimals.ts';

const TEN_THOUSAND = 10_000;
/** One unit for each factor of 10,000. */
const UNITS = ['', ...'万亿兆京垓秭穰沟涧正载极'];
const LETTERS = 'abcdefghijklmnopqrstuvwxyz';

export class MathUtils {
  /** How often the last `getSize` of a large number divided it. */
  static comp = 0;

  /** Uniform in [a, b), or in [0, a) without b. */
  static randomBetween(a: number, b?: number): number {
    return b === undefined ? Math.random() * a : a + Math.random() * (b - a);
  }

  /** A whole number from a up to, but never, b; a when the two are equal. */
  static randomBetween_Int(a: number, b: number): number {
    return a + Math.floor(Math.random() * (b - a));
  }

  /** Shuffles in place. */
  static randomSort<Item>(list: Item[]): void {
    for (let last = list.length - 1; last > 0; last--) {
      const other = MathUtils.randomBetween_Int(0, last + 1);
      [list[last], list[other]] = [list[other], list[last]];
    }
  }

  /** So many different items in random order, or undefined when the list hasn't that many. */
  static getRDListFromList<Item>(
    list: readonly Item[] | null | undefined,
    count: number,
  ): Item[] | undefined {
    if (!list || count > list.length) return undefined;
    const shuffled = [...list];
    MathUtils.randomSort(shuffled);
    return shuffled.slice(0, count);
  }

  /** Removes the item's last occurrence and tells whether there was one. */
  static spliceOneItemFromList<Item>(list: Item[] | null | undefined, item: Item): boolean {
    const index = list?.lastIndexOf(item) ?? -1;
    if (index >= 0) list?.splice(index, 1);
    return index >= 0;
  }

  /** Draws a key from a text like "gold:70,red:30". */
  static getRDFromStr_1(text: string): string {
    const pairs = text.split(',').map(pair => pair.split(':'));
    return drawByWeight(pairs, pair => pair[1])[0];
  }

  /** Draws an element by its chance field and gives its value field. */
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

  /** Draws a value from pairs of value and weight. */
  static weightByArray(list: readonly (readonly number[])[]): number {
    return drawByWeight(list, pair => pair[1])[0];
  }

  /** Divides by 10,000 until less than that is left; `comp` then says how often. */
  static getSize(amount: number): number {
    if (amount < TEN_THOUSAND) return amount;
    let size = amount;
    for (MathUtils.comp = 0; size >= TEN_THOUSAND && Number.isFinite(size); MathUtils.comp++)
      size /= TEN_THOUSAND;
    return size;
  }

  /** Every digit below a million, so that each gain is seen; then "123.4万", "1.25亿". Never more than there is. */
  static changeCompanyNumber(amount: number): string {
    if (amount < 100 * TEN_THOUSAND) return String(Math.floor(amount));
    const size = MathUtils.getSize(amount);
    const decimals = Math.min(2, 4 - String(Math.floor(size)).length);
    return cutDecimals(size, decimals) + unitOf(MathUtils.comp);
  }
}

/** A weight that is no number counts 0; when all are 0 the first item is taken. */
function drawByWeight<Item>(items: readonly Item[], weightOf: (item: Item) => unknown): Item {
  const weights = items.map(item => Number(weightOf(item)) || 0);
  let rest = Math.random() * weights.reduce((sum, weight) => sum + weight, 0);
  for (const [index, weight] of weights.entries()) {
    if (rest < weight) return items[index];
    rest -= weight;
  }
  return items[0];
}

/** Past the last named unit come "aa", "ab" and so on. */
function unitOf(divisions: number): string {
  const beyond = divisions - UNITS.length;
  return UNITS[divisions] ?? LETTERS[Math.floor(beyond / LETTERS.length)] + LETTERS[beyond % LETTERS.length];
}
