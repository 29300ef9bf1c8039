/**
 * Keeps unused objects in one list per key and hands out the latest first. They return as they
 * were left, without a reset.
 */
class Pools {
  private readonly unused = new Map<string, unknown[]>();

  take<Item>(key: string, Class: new () => Item): Item {
    return this.takeFree<Item>(key) ?? new Class();
  }

  takeFree<Item>(key: string): Item | undefined {
    return this.unused.get(key)?.pop() as Item | undefined;
  }

  give(key: string, item: unknown): void {
    const items = this.unused.get(key) ?? [];
    if (!items.includes(item)) items.push(item);
    this.unused.set(key, items);
  }
}

export const pools = new Pools();
