import { qj_common } from '../../../com/index.ts';
import { type Point, stage } from '../../../engine/index.ts';
import { type UIObject, uiRoot } from '../../../ui/index.ts';
import type { ExtraPacket } from '../../control/game/payout/ExtraPacket.ts';
import { ViewMgr } from '../../control/ViewMgr.ts';
import type { ExtraRedType } from '../../def/ExtraRedType.ts';
import { GameDef } from '../../def/GameDef.ts';
import { SoundDef } from '../../def/SoundDef.ts';
import type { fui_extraRed } from '../fui/game.ts';
import WinRedCashListCommon from '../windows/payout/WinRedCashListCommon.ts';
import { redPacketEffects } from './RedPacketEffects.ts';

const TITLE_TYPE_PERCENT_WITH_DECIMALS = 4;
const GROWTH_MS = 2000;

/**
 * The progress bar of an extra packet. Each feature has such a red packet of its own, which fills with the feature's videos.
 */
export class ExtraRed {
  static create(view: fui_extraRed, kind: ExtraRedType): ExtraRed {
    return new ExtraRed(view, kind);
  }

  private constructor(
    private readonly _view: fui_extraRed,
    kind: ExtraRedType,
  ) {
    _view.progress.titleType = TITLE_TYPE_PERCENT_WITH_DECIMALS;
    _view.btn_cashlist.onClick(this._showWithdrawals, this);
    this.showType = kind;
  }

  get showType(): ExtraRedType {
    return this._view.showType.selectedIndex;
  }

  set showType(kind: ExtraRedType) {
    this._view.showType.selectedIndex = kind;
  }

  /** Amounts are in yuan. If animated, the bar grows from `startValue` while red packets fly into it from the point `from`. */
  updateProgress(value: number, max: number, isAnimated = false, startValue = 0, from?: Point): void {
    const { progress } = this._view;
    progress.max = max;
    progress.value = isAnimated ? startValue : value;
    if (!isAnimated || value <= startValue) return;
    progress.tweenValue(value, GROWTH_MS);
    const start = from ?? { x: stage.width / 2, y: stage.height / 4 };
    redPacketEffects.FlyRedBag(start, centerAfterPop(progress.png_redbag));
  }

  show(packet: ExtraPacket): void {
    this.showType = packet.kind;
    this.updateProgress(packet.money, GameDef.ExtraRedMax);
  }

  /**
   * Animates the increase that the player hasn't seen yet. Red packets fly to the bar from `aboveMiddle` px above the middle of
   * the stage.
   */
  showIncrease(packet: ExtraPacket, aboveMiddle = 0): void {
    this.showType = packet.kind;
    const from = { x: stage.width / 2, y: stage.height / 2 - aboveMiddle };
    this.updateProgress(packet.money, GameDef.ExtraRedMax, true, packet.takeIncreaseStart(), from);
  }

  private _showWithdrawals(): void {
    qj_common.sound.playSound(SoundDef.CLICK);
    ViewMgr.Inst.showWindow(WinRedCashListCommon, { type: this.showType });
  }
}

/** Returns where the object's center will be on the stage when the pop-up animation of its window has ended. */
function centerAfterPop(object: UIObject): Point {
  const center = object.stageCenter();
  const window = uiRoot.windows.find(({ displayObject }) => displayObject.contains(object.displayObject));
  return window ? window.stageToLocal(center.x, center.y) : center;
}
