import { timers } from '../../../../engine/index.ts';
import type { UIObject } from '../../../../ui/index.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { Effect, type EffectOptions } from '../../component/Effect.ts';
import type { WindowPart } from '../WindowBase.ts';

const UPDATE_DELAY_MS = 100;

/** Rings on the way to the cash-out, for as long as the player could make his first withdrawal. */
export class CashHint implements WindowPart {
  private readonly _rings: Effect;
  private _isHidden = false;

  constructor(
    private readonly _container: UIObject,
    look?: EffectOptions,
    /** Whether a tap there leads anywhere now. */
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

  /** A moment later, when a withdrawal that has lowered the balance is booked too. */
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
