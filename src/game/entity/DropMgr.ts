import type { Point } from '../../engine/index.ts';
import type { DropBase } from './DropBase.ts';
import { FactoryMgr } from './FactoryMgr.ts';

/** Provides the coins that fly into the bowl. */
export class DropMgr {
  private static _inst: DropMgr | undefined;

  static get Inst(): DropMgr {
    DropMgr._inst ??= new DropMgr();
    return DropMgr._inst;
  }

  /** Returns a coin that is already flying. The caller adds it to a container. */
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
