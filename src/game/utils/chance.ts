import { MathUtils } from '../../com/index.ts';

/** A random item, or undefined from an empty list. */
export function oneOf<Item>(list: readonly Item[]): Item | undefined {
  return list[MathUtils.randomBetween_Int(0, list.length)];
}

/** A copy in random order. */
export function shuffled<Item>(list: readonly Item[]): Item[] {
  const copy = [...list];
  MathUtils.randomSort(copy);
  return copy;
}
