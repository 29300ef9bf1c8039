import { pools } from '../../engine/index.ts';

interface Clearable {
  clear(): void;
}

/** The engine's pools, for objects that are cleared on their way back. */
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
