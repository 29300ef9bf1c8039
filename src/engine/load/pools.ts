/** Objects kept for another use, by key. */
class Pools {
  private readonly unused = new Map<string, unknown[]>();

  /** A free object of that key, else a new one. */
  take<Item>(key: string, Class: new () => Item): Item {
    return this.takeFree<Item>(key) ?? new Class();
  }

  takeFree<Item>(key: string): Item | undefined {
    return this.unused.get(key)?.pop() as Item | undefined;
  }

  /** An object that is given back twice is filed once. */
  give(key: string, item: unknown): void {
    const items = this.unused.get(key) ?? [];
    if (!items.includes(item)) items.push(item);
    this.unused.set(key, items);
  }
}

export const pools = new Pools();
