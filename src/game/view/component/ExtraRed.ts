import { qj_common } from '../../../com/index.ts';
import { stage } from '../../../engine/index.ts';
import { GameMgr } from '../../control/game/GameMgr.ts';
import { ViewMgr } from '../../control/ViewMgr.ts';
import type { ExtraRedType } from '../../def/ExtraRedType.ts';
import { SoundDef } from '../../def/SoundDef.ts';
import type { fui_extraRed } from '../fui/game.ts';
import WinRedCashListCommon from '../windows/payout/WinRedCashListCommon.ts';

const FINE_PERCENT = 4;
const GROWING_MS = 2000;

/** Shows how far the extra red packet of a mini-game, the sect or the jackpot has filled. */
export class ExtraRed {
  static create(view: fui_extraRed, kind: ExtraRedType): ExtraRed {
    return new ExtraRed(view, kind);
  }

  private constructor(
    private readonly _view: fui_extraRed,
    kind: ExtraRedType,
  ) {
    _view.progress.titleType = FINE_PERCENT;
    _view.btn_cashlist.onClick(this._showWithdrawals, this);
    this.showType = kind;
  }

  get showType(): ExtraRedType {
    return this._view.showType.selectedIndex;
  }

  set showType(kind: ExtraRedType) {
    this._view.showType.selectedIndex = kind;
  }

  /** In yuan. When animated, the bar grows from `startValue` while packets fly into it. */
  updateProgress(value: number, max: number, isAnimated = false, startValue = 0): void {
    const { progress } = this._view;
    progress.max = max;
    progress.value = isAnimated ? startValue : value;
    if (!isAnimated || value <= startValue) return;
    progress.tweenValue(value, GROWING_MS);
    GameMgr.Inst.FlyRedBag({ x: stage.width / 2, y: stage.height / 4 }, progress.png_redbag.stageCenter());
  }

  private _showWithdrawals(): void {
    qj_common.sound.playSound(SoundDef.CLICK);
    ViewMgr.Inst.showWindow(WinRedCashListCommon, { type: this.showType });
  }
}
