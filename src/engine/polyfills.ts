// Adds JavaScript functions that old phones lack, but only those that our code and PixiJS use. The engine imports this file
// before everything else.

/** Names of the global object: `GameGlobal` in a mini-game host, `self` in a browser. */
declare const GameGlobal: object | undefined;
declare const self: object;

/** Adds the members that the target lacks. They are not enumerable, like the built-in ones. */
export function defineMissing<Target extends object>(
  target: Target,
  members: Record<string, unknown> & ThisType<Target>,
): void {
  for (const name of Object.keys(members)) {
    if (!(name in target))
      Object.defineProperty(target, name, { value: members[name], writable: true, configurable: true });
  }
}

type Visitor<Result> = (item: unknown, index: number, list: unknown[]) => Result;

function at(this: ArrayLike<unknown>, index: number): unknown {
  return this[index < 0 ? this.length + index : index];
}

if (typeof globalThis === 'undefined') {
  const global = typeof GameGlobal === 'undefined' ? self : GameGlobal;
  Object.assign(global, { globalThis: global });
}
defineMissing(globalThis, { queueMicrotask: (task: () => void) => void Promise.resolve().then(task) });

defineMissing(Object, {
  hasOwn: (object: object, key: PropertyKey) => Object.getOwnPropertyDescriptor(object, key) !== undefined,
  fromEntries(entries: Iterable<[PropertyKey, unknown]>) {
    const object = {};
    for (const [key, value] of entries) {
      Object.defineProperty(object, key, { value, enumerable: true, writable: true, configurable: true });
    }
    return object;
  },
});

defineMissing(Array.prototype as unknown[], {
  at,
  flat(depth = 1): unknown[] {
    const flattened: unknown[] = [];
    for (const item of this)
      flattened.push(...(Array.isArray(item) && depth > 0 ? item.flat(depth - 1) : [item]));
    return flattened;
  },
  flatMap(visit: Visitor<unknown>) {
    const mapped = this.map(visit);
    return mapped.flat();
  },
  findLastIndex(test: Visitor<unknown>) {
    let index = this.length - 1;
    while (index >= 0 && !test(this[index], index, this)) index--;
    return index;
  },
  findLast(test: Visitor<unknown>) {
    return this[this.findLastIndex(test)];
  },
  toReversed() {
    return this.slice().reverse();
  },
  toSorted(compare?: (a: unknown, b: unknown) => number) {
    return this.slice().sort(compare);
  },
  toSpliced(...change: [start: number, count: number, ...items: unknown[]]) {
    const copy = this.slice();
    copy.splice(...change);
    return copy;
  },
  with(index: number, item: unknown) {
    return this.toSpliced(index, 1, item);
  },
});

defineMissing(String.prototype, {
  at,
  trimStart: String.prototype.trimLeft,
  trimEnd: String.prototype.trimRight,
  replaceAll(pattern: string | RegExp, replacement: string) {
    const everywhere =
      typeof pattern === 'string' ? new RegExp(pattern.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&'), 'g') : pattern;
    return this.replace(everywhere, replacement);
  },
  *matchAll(pattern: RegExp) {
    const cursor = new RegExp(pattern);
    for (let match = cursor.exec(String(this)); match; match = cursor.exec(String(this))) {
      if (!match[0]) cursor.lastIndex++;
      yield match;
    }
  },
});

defineMissing(Promise.prototype as Promise<unknown>, {
  finally(always: () => unknown) {
    const after = (outcome: () => unknown) => Promise.resolve(always()).then(outcome);
    return this.then(
      value => after(() => value),
      reason => after(() => Promise.reject(reason)),
    );
  },
});

defineMissing(Promise, {
  allSettled: (promises: Iterable<unknown>) =>
    Promise.all(
      Array.from(promises, promise =>
        Promise.resolve(promise).then(
          value => ({ status: 'fulfilled', value }),
          reason => ({ status: 'rejected', reason }),
        ),
      ),
    ),
});

// PixiJS reads these globals while it loads, but Node 20 and the mini-game host lack some of them.
const scope = globalThis as Record<string, unknown>;
scope.navigator ??= { userAgent: '' };
scope.Intl ??= {};
