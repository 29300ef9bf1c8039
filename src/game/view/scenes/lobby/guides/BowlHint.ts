import { timers } from '../../../../../engine/index.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { LevelMgr } from '../../../../control/game/LevelMgr.ts';

const LEAST_SHARE = 0.025;
const SHOWN_MS = 5000;
const ROUND_MS = 12_000;

/** Now and then wants to point at a bowl that is worth collecting. */
export class BowlHint {
  constructor(private readonly _changed: () => void) {}

  get isDue(): boolean {
    return timers.has(this._changed, this);
  }

  check(): void {
    if (GameMgr.Inst.isGuide || timers.has(this.check, this)) return;
    if (GameDataMgr.Inst.TimeCoin / LevelMgr.Inst.config.gold_limit < LEAST_SHARE) return;
    timers.once(SHOWN_MS, this._changed, this);
    timers.once(ROUND_MS, this.check, this);
    this._changed();
  }

  dismiss(): void {
    timers.clearAll(this);
    this._changed();
  }
}
