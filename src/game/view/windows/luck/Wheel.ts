/*
 * Plays the spin for a prize that has already been chosen, so nothing here decides what the player
 * wins. The constructor fills the sectors from the rows. Then spin() chains three tweens of 2,400,
 * 800 and 2,400 ms, celebrates for 3,000 ms and calls `done`. The view's phase page goes from
 * 'turning' to 'landed' to 'rest', and it is the only record of whether the wheel is busy.
 */
import { Ease, type EaseFunction, timers, tweens } from '../../../../engine/index.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import type { LuckRow } from '../../../model/confvo/activityRows.ts';
import { Effect } from '../../component/Effect.ts';
import type { fui_spin_ui } from '../../fui/game.ts';
import { SectorKind, type SpinPrize } from './spinPrizes.ts';

const SECTORS = [1, 2, 3, 4, 5, 6] as const;
const SECTOR_DEGREES = 360 / SECTORS.length;
const RAIN_AFTER_MS = 800;
const RAIN_FADE_MS = 1000;
const CELEBRATION_MS = 3000;
/** In degrees. Each spoke of the wheel tilts the pointer by `tilt`. Over the next `over` degrees, the pointer swings back. */
const POINTER_KNOCK = { tilt: -20, over: 16 };

/** Draws the prize wheel: its sectors, the spin, and the effects when it stops. */
export class Wheel {
  private readonly _pointer: Effect;
  private readonly _stars: Effect;
  private readonly _burst: Effect;
  private readonly _light: Effect;
  /** Coins or red packets that rain down when the wheel stops, by `SectorKind`. */
  private readonly _rains: Record<number, Effect | undefined>;

  constructor(
    private readonly _view: fui_spin_ui,
    rows: readonly LuckRow[],
  ) {
    const { boxTurn, pointerEffectContainer, img_Pointer } = _view;
    const rain = (file: string) => new Effect(ViewMgr.Inst.specialRoot, file);
    this._pointer = new Effect(pointerEffectContainer, LoadDef.SK_baozhufaguang, {
      placeholder: img_Pointer,
    });
    this._stars = new Effect(_view.zhuaningEffectContainer, LoadDef.SK_zhuanpan2);
    this._burst = new Effect(_view.boomEffectContainer, LoadDef.SK_zhuanpan1, { rate: 0.8 });
    this._light = new Effect(boxTurn.bottomEffectContainer, LoadDef.SK_liuguang1, {
      scaleX: 1.05,
      scaleY: 1.12,
    });
    this._rains = {
      [SectorKind.coins]: rain(LoadDef.SK_yuanbaodiaoluo),
      [SectorKind.packet]: rain(LoadDef.SK_hongbaodiaoluo),
    };
    // Sectors count from 1 and rows from 0, so `rows` must hold at least six entries in sector
    // order.
    for (const sector of SECTORS) {
      const { type, gold_type } = rows[sector - 1];
      const { c1, c2 } = boxTurn[`item${sector}`];
      c1.selectedIndex = type - 1;
      // A gold_type of 1 or 2 selects page 0 or 1, and anything else selects page 2.
      c2.selectedIndex = gold_type === 1 || gold_type === 2 ? gold_type - 1 : 2;
    }
    this._pointer.loop('bufaguang');
  }

  get isSpinningOrCelebrating(): boolean {
    return this._view.phase.selectedPage !== 'rest';
  }

  spin(prize: SpinPrize, done: () => void): void {
    // One full turn plus the part that brings the sector to the pointer: sector 1 stops at 660
    // degrees, sector 4 at 480 and sector 6 at 360.
    const stop = 360 + SECTOR_DEGREES * (SECTORS.length - prize.sector);
    this._view.phase.selectedPage = 'turning';
    this._stars.loop();
    for (const effect of [this._burst, this._light, this._rains[prize.row.type]]) effect?.load();
    this._turnWheel(1080, 2400, Ease.cubicIn, () =>
      this._turnWheel(720, 800, Ease.linear, () =>
        this._turnWheel(stop, 2400, Ease.cubicOut, () => this._celebrate(prize, done)),
      ),
    );
  }

  /**
   * Plays one phase of the spin, from 0 to `rotation` degrees. The previous phase ended at a multiple of 360, so the wheel
   * doesn't jump.
   */
  private _turnWheel(rotation: number, ms: number, ease: EaseFunction, done: () => void): void {
    const { boxTurn, pointerEffectContainer } = this._view;
    const step = () => {
      // Spokes pass at 30, 90, 150 degrees and so on. At 38 degrees the wheel is 8 past a spoke,
      // so the pointer tilts by -20 * (1 - 8 / 16) = -10. From 46 degrees it hangs straight until
      // the next spoke.
      const pastSpoke = (boxTurn.rotation + SECTOR_DEGREES / 2) % SECTOR_DEGREES;
      pointerEffectContainer.rotation = POINTER_KNOCK.tilt * Math.max(0, 1 - pastSpoke / POINTER_KNOCK.over);
    };
    boxTurn.rotation = 0;
    tweens.to(boxTurn, { rotation }, ms, { ease, step, done });
  }

  private _celebrate({ row }: SpinPrize, done: () => void): void {
    const { boxTurn, phase, landing } = this._view;
    const rain = this._rains[row.type];
    phase.selectedPage = 'landed';
    landing.play();
    // The light sits inside the turned wheel, so the opposite rotation keeps it upright on the
    // screen.
    boxTurn.bottomEffectContainer.rotation = -boxTurn.rotation;
    this._pointer.loop('faguang');
    this._light.play();
    this._burst.playThenHide();
    this._stars.hide();
    if (rain) timers.once(RAIN_AFTER_MS, startRain, this, rain);
    timers.once(CELEBRATION_MS, this._endSpin, this, done, rain);
  }

  private _endSpin(done: () => void, rain?: Effect): void {
    // The phase returns to 'rest' before `done` runs, so the caller no longer finds the wheel
    // busy.
    this._view.phase.selectedPage = 'rest';
    this._view.boxTurn.rotation = 0;
    this._pointer.loop('bufaguang');
    this._light.hide();
    if (rain) tweens.to(rain.node, { alpha: 0 }, RAIN_FADE_MS, { done: () => rain.hide() });
    done();
  }
}

function startRain(rain: Effect): void {
  // The fade after an earlier spin leaves the node at alpha 0, so without this line a second rain
  // would be invisible.
  rain.node.alpha = 1;
  rain.loop();
}
