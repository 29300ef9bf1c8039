import type { Point } from '../../engine/index.ts';
import type { DropBase } from './DropBase.ts';
import { FactoryMgr } from './FactoryMgr.ts';

/** Hands out the coins that fly into the bowl. */
export class DropMgr {
  private static _inst: DropMgr | undefined;

  static get Inst(): DropMgr {
    DropMgr._inst ??= new DropMgr();
    return DropMgr._inst;
  }

  /** The drop is already flying; the caller adds it to a container. It is back in its pool when it calls back. */
  GetDrop(start: Point, end: Point, maxY: number, gravity: number, onLanded?: () => void): DropBase {
    const drop = FactoryMgr.Inst.GetDropBase();
    drop.Reset(start, end, maxY, gravity, () => {
      this.ReturnDrop(drop);
      onLanded?.();
    });
    return drop;
  }

  ReturnDrop(drop: DropBase): void {
    FactoryMgr.Inst.ReturnToPool(drop);
    drop.Dispose();
  }
}
