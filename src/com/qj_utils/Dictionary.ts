/** A key/value store that keeps the order in which its keys were first set. */
export class Dictionary<Key, Value> {
  private readonly entries = new Map<Key, Value>();

  get values(): Value[] {
    return [...this.entries.values()];
  }

  setValue(key: Key, value: Value): void {
    this.entries.set(key, value);
  }

  getValue(key: Key): Value | undefined {
    return this.entries.get(key);
  }

  indexOf(key: Key): number {
    return [...this.entries.keys()].indexOf(key);
  }
}
