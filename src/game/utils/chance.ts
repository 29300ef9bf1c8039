import { MathUtils } from '../../com/index.ts';

export function oneOf<Item>(list: readonly Item[]): Item | undefined {
  return list[MathUtils.randomBetween_Int(0, list.length)];
}

export function shuffled<Item>(list: readonly Item[]): Item[] {
  const copy = [...list];
  MathUtils.randomSort(copy);
  return copy;
}
