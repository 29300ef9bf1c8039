function shuffleByWeight<T>(items: T[], weightOf: (item: T) => number): T[] {
  const left = [...items];
  const order: T[] = [];
  while (left.length) {
    let rest = Math.random() * left.reduce((sum, item) => sum + weightOf(item), 0);
    const hit = left.findIndex(item => {
      rest -= weightOf(item);
      return rest < 0;
    });
    // Because of rounding errors, `hit` can be -1. `splice` then takes the last item.
    order.push(...left.splice(hit, 1));
  }
  return order;
}

type List<T> = T[] | null | undefined;

/**
 * Shuffles items by their weight in the field `key`. With `pickOne`, returns only the first item. Items that weigh at least
 * `high` come first, unshuffled. Items that weigh `low` or less are left out. Converts the weights in the original
 * items to numbers.
 */
export function tableAlgorithm<T>(
  list: List<T>,
  key: keyof T,
  pickOne?: true,
  high?: number,
  low?: number,
): T | undefined;
export function tableAlgorithm<T>(
  list: List<T>,
  key: keyof T,
  pickOne: false,
  high?: number,
  low?: number,
): T[];
export function tableAlgorithm<T>(
  list: List<T>,
  key: keyof T,
  pickOne = true,
  highLimit = Number.MAX_VALUE,
  lowLimit = 0,
): T | T[] | undefined {
  const weightOf = (item: T) => Number(item[key]);
  const numeric = (list ?? []).filter(item => !Number.isNaN(weightOf(item)));
  for (const item of numeric) item[key] = weightOf(item) as T[keyof T];

  const candidates = numeric.filter(item => weightOf(item) > lowLimit);
  const fixed = candidates.filter(item => weightOf(item) >= highLimit);
  const weighted = candidates.filter(item => weightOf(item) < highLimit);
  const sum = weighted.reduce((total, item) => total + weightOf(item), 0);
  const order = sum === 0 ? fixed : [...fixed, ...shuffleByWeight(weighted, weightOf)];
  return pickOne ? order[0] : order;
}
