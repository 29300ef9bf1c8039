/*
 * Runs the pointing finger in rounds of 12 seconds: up to 5 shown, the rest hidden. `check` starts
 * a round and `_nextRound` starts the following one, until the bowl holds too little or `dismiss`
 * clears the timers.
 */
import { timers } from '../../../../../engine/index.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { LevelMgr } from '../../../../control/game/LevelMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import type { fui_TimeCoinComp } from '../../../fui/game.ts';

const LEAST_SHARE = 0.025;
const SHOWN_MS = 5000;
const ROUND_MS = 12_000;

/** The finger that now and then points at a bowl worth collecting, unless a level can be bought. */
export class BowlHint {
  constructor(private readonly _bowl: fui_TimeCoinComp) {
    ViewMgr.Inst.playClickCircleAni(_bowl.finderComp, _bowl.finderComp.t0, _bowl.clickEffectContainer);
  }

  check(): void {
    // The pending round timer doubles as the running flag, so repeated calls don't restart a
    // round.
    if (GameMgr.Inst.isGuide || timers.has(this._nextRound, this)) return;
    // With a limit of 1000, 24 coins (0.024) hide the finger and 25 are enough.
    if (GameDataMgr.Inst.TimeCoin / LevelMgr.Inst.config.gold_limit < LEAST_SHARE) {
      this._hide();
      return;
    }
    // The round runs on even if the finger stays hidden, so affordability is asked again 12
    // seconds later.
    this._bowl.finderComp.visible = !GameMgr.Inst.CanLevelUpByCoin();
    timers.once(SHOWN_MS, this._hide, this);
    timers.once(ROUND_MS, this._nextRound, this);
  }

  dismiss(): void {
    timers.clearAll(this);
    this._hide();
  }

  private _nextRound(): void {
    this.dismiss();
    this.check();
  }

  private _hide(): void {
    this._bowl.finderComp.visible = false;
  }
}
