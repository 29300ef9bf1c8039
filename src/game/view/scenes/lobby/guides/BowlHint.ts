import { timers } from '../../../../../engine/index.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { LevelMgr } from '../../../../control/game/LevelMgr.ts';

const MIN_FILLED_SHARE = 0.025;
const SHOWN_MS = 5000;
const REPEAT_AFTER_MS = 12_000;

/** Decides when a finger points at the bowl: from time to time, if the bowl holds enough coins. */
export class BowlHint {
  constructor(private readonly _onChange: () => void) {}

  get isDue(): boolean {
    return timers.has(this._onChange, this);
  }

  showIfWorthIt(): void {
    if (GameMgr.Inst.isGuide || timers.has(this.showIfWorthIt, this)) return;
    if (GameDataMgr.Inst.TimeCoin / LevelMgr.Inst.config.gold_limit < MIN_FILLED_SHARE) return;
    timers.once(SHOWN_MS, this._onChange, this);
    timers.once(REPEAT_AFTER_MS, this.showIfWorthIt, this);
    this._onChange();
  }

  dismiss(): void {
    timers.clearAll(this);
    this._onChange();
  }
}
