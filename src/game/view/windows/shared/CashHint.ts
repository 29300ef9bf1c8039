import { timers } from '../../../../engine/index.ts';
import type { UIObject } from '../../../../ui/index.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { Effect, type EffectOptions } from '../../component/Effect.ts';
import type { WindowPart } from '../WindowBase.ts';

const UPDATE_DELAY_MS = 100;

/** Shows rings around a button that leads to the cash-out center, as long as the player can make their first withdrawal. */
export class CashHint implements WindowPart {
  private readonly _rings: Effect;
  private _isHidden = false;

  constructor(
    private readonly _container: UIObject,
    look?: EffectOptions,
    /** Whether the button can be used now. If not, the rings are hidden. */
    private readonly _isButtonActive = () => true,
  ) {
    this._rings = new Effect(_container, LoadDef.Sk_dianjijiaqiang, look);
  }

  onShow(): void {
    this._isHidden = false;
  }

  onHide(): void {
    this._isHidden = true;
    this._rings.hide();
  }

  /**
   * Shows or hides the rings after a short delay. Immediately after a withdrawal, `checkCashGuide` wouldn't know about it yet.
   */
  updateSoon(): void {
    timers.once(UPDATE_DELAY_MS, this._update, this);
  }

  private _update(): void {
    const isDue =
      !this._isHidden && !GameMgr.Inst.isGuide && this._isButtonActive() && GameMgr.Inst.checkCashGuide();
    this._container.visible = isDue;
    if (isDue) this._rings.repeatWithPauses(GameDef.ClickSke_Interval_Time_ByGuide_ms);
    else this._rings.hide();
  }
}
