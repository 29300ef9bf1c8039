import { pools } from '../../engine/index.ts';

interface Clearable {
  clear(): void;
}

/** Gives access to the engine's object pools. Objects are cleared when they return to a pool. */
export class Pool {
  static get<Item extends Clearable>(sign: string, type: new () => Item): Item {
    return pools.take(sign, type);
  }

  static recover(sign: string, item?: Clearable | null): void {
    if (!item) return;
    item.clear();
    pools.give(sign, item);
  }
}
