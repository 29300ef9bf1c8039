import { ConfigMgr } from '../control/ConfigMgr.ts';
import type { CarConfig } from '../model/confvo/CarConfig.ts';
import { AniMgr } from '../utils/AniMgr.ts';
import { EntityNameDef } from './Entity.ts';
import { Figure } from './Figure.ts';

/** The player's avatar at one level. It isn't a car, in spite of the name. */
export class Car extends Figure {
  readonly entityName = EntityNameDef.Car;
  private _config: CarConfig | null = null;

  get level(): number | undefined {
    return this._config?.level;
  }

  Reset(level: number, onLoaded?: () => void): void {
    this._config = ConfigMgr.Inst.GetLevelConfigByLevel(level);
    this.loadSkeleton(AniMgr.urlRole(level), onLoaded);
  }

  PlayIdleAni(): void {
    this.skeleton.play('idle', { loop: true, restart: false });
  }
}
