/*
 * Shows the companion whose row `Reset` looks up by id, with the skeleton that the row's `skin`
 * names.
 */
import { ConfigMgr } from '../control/ConfigMgr.ts';
import type { WifeRow } from '../model/confvo/peopleRows.ts';
import { AniMgr } from '../utils/AniMgr.ts';
import { EntityNameDef } from './Entity.ts';
import { Figure } from './Figure.ts';

/** A companion. */
export class Hero extends Figure {
  readonly entityName = EntityNameDef.Hero;
  private _config: WifeRow | null = null;

  /**
   * `Dispose` doesn't clear the row, so a companion in the pool still has its last id.
   */
  get heorId(): number | undefined {
    return this._config?.id;
  }

  Reset(id: number, onLoaded?: () => void): void {
    this._config = ConfigMgr.Inst.GetWifeConfigById(id);
    this.loadSkeleton(AniMgr.urlWife(this._config?.skin ?? ''), onLoaded);
  }

  PlayIdleAni(): void {
    this.skeleton.play('idle', { loop: true });
  }
}
