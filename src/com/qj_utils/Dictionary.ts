/** A map that also gives the position of a key. Keys stay in the order in which they were first added. */
export class Dictionary<Key, Value> {
  private readonly _entries = new Map<Key, Value>();

  get values(): Value[] {
    return [...this._entries.values()];
  }

  setValue(key: Key, value: Value): void {
    this._entries.set(key, value);
  }

  getValue(key: Key): Value | undefined {
    return this._entries.get(key);
  }

  indexOf(key: Key): number {
    return [...this._entries.keys()].indexOf(key);
  }
}
