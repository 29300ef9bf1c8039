import { timers } from '../../../../engine/index.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { Effect } from '../../component/Effect.ts';
import type { fui_welfareProgress } from '../../fui/game.ts';
import type { WindowPart } from '../WindowBase.ts';

/** The progress bar of the first week's tasks. A glow follows the end of the filled part. */
export class WelfareBar implements WindowPart {
  private readonly _glow: Effect;

  constructor(private readonly _bar: fui_welfareProgress) {
    this._glow = new Effect(_bar.effectContainer, LoadDef.SK_jindutiao_1);
  }

  onShow(): void {
    this._glow.loop();
    timers.frameLoop(1, this._moveGlow, this);
  }

  onHide(): void {
    this._glow.hide();
    timers.clearAll(this);
  }

  private _moveGlow(): void {
    const { bar, effectContainer, value } = this._bar;
    effectContainer.visible = value > 0;
    effectContainer.x = bar.x + bar.width;
  }
}

export const progressText = (points: number, goal: number) => `提现进度：${points}/${goal}`;
