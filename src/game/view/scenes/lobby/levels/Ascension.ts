/*
 * Plays the change of landscape as one long chain of callbacks. `play` stores the new landscape,
 * blocks taps and sends the controls away, then picks the pillar of light with the lotus or the
 * glow with the crane. Both ways meet in `_travel`, which flies the rider off, swaps the landscape
 * behind the curtain and brings the rider back. The chain ends in `_end`, which shows the usual
 * avatar again and lets taps through.
 */
import { platform, qj_common } from '../../../../../com/index.ts';
import { timers } from '../../../../../engine/index.ts';
import { ConfigMgr } from '../../../../control/ConfigMgr.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { LevelMgr } from '../../../../control/game/LevelMgr.ts';
import { RoleMgr } from '../../../../control/game/RoleMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { LoadDef } from '../../../../def/LoadDef.ts';
import { SoundDef } from '../../../../def/SoundDef.ts';
import { Effect } from '../../../component/Effect.ts';
import { LoadingCompent } from '../../../component/LoadingCompent.ts';
import type { fui_comp_onerole, fui_lobbyscene } from '../../../fui/game.ts';
import WinFlyGetCoinOrRed from '../../../windows/pastimes/WinFlyGetCoinOrRed.ts';
import type { Landscape } from '../sights/Landscape.ts';
import { Controls } from './Controls.ts';
import { CraneRide, LotusRide, type Ride, whenLoadedOrLate } from './Ride.ts';

/** In landscapes with this value in `effects`, the avatar arrives on a lotus. In all others, on a crane. */
const LOTUS_RIDE_TYPE = 2;
const PILLAR_Y = 350;
const PAUSE_BEFORE_END_MS = 800;

/** The journey to the next landscape: the avatar flies off, the curtain hides the change, and the avatar flies back in. */
export class Ascension {
  private readonly _rider: fui_comp_onerole;
  private readonly _pillar: Effect;
  private readonly _glow: Effect;
  private readonly _lotus: Ride;
  private readonly _crane: Ride;
  private readonly _controls: Controls;

  constructor(
    private readonly _lobby: fui_lobbyscene,
    private readonly _landscape: Landscape,
  ) {
    this._rider = _lobby.feisheng.roleComp;
    this._pillar = new Effect(_lobby.guangzhu, LoadDef.SK_guangzhu, { anchor: [0.5, 0], dy: PILLAR_Y });
    this._glow = new Effect(this._rider.vfx, LoadDef.SK_guang_feisheng);
    this._lotus = new LotusRide(this._rider);
    this._crane = new CraneRide(this._rider);
    this._controls = new Controls(_lobby);
  }

  /** Saves the new landscape and the reward before the animation, so that closing the game doesn't lose them. */
  play(): void {
    // Landscapes are looked up by consecutive ids: at `BgLevel` 3, this asks for id 4. If there is
    // no such row, the method returns before it has played, saved or blocked anything.
    const next = ConfigMgr.Inst.GetSceneBgConfigById(GameDataMgr.Inst.BgLevel + 1);
    if (!next) return;
    qj_common.sound.playSound(SoundDef.changeSceneBg);
    GameDataMgr.Inst.BgLevel = next.id;
    qj_common.platform.showLoading('飞升中~');
    // This mask stays up for the whole journey and is taken down in `_end`, so a second tap can't
    // start another ascension meanwhile.
    this._lobby.touchmaskByUpCar.visible = true;
    // `showWindow` saves the reward at once, but opens the window only when the animation is over.
    if (!platform.noMoney) ViewMgr.Inst.showWindow(WinFlyGetCoinOrRed, {});
    this._controls.leave();
    if (next.effects === LOTUS_RIDE_TYPE) this._riseInPillar();
    else this._flyOnCrane();
  }

  private _riseInPillar(): void {
    const rise = () => {
      this._pillar.loop('idle');
      this._travel(this._lotus, () => this._pillar.playThenHide(undefined, 'close'));
    };
    this._pillar.load();
    whenLoadedOrLate(LoadDef.SK_guangzhu, () => {
      // The wait can also end before the pillar has loaded. Its opening animation is then skipped
      // and the ride starts directly, because the rest of the journey hangs on `rise` being
      // called.
      if (this._pillar.node.loaded) this._pillar.play('move', rise);
      else rise();
    });
  }

  /**
   * Unlike the pillar, the glow has no opening animation to wait for, so it loops from the start
   * and is simply hidden once the rider has flown off.
   */
  private _flyOnCrane(): void {
    this._glow.loop();
    whenLoadedOrLate(LoadDef.SK_guang_feisheng, () => this._travel(this._crane, () => this._glow.hide()));
  }

  /**
   * Runs the part that both rides share. `putOutLight` ends the light effect of the chosen ride,
   * and is called after the flight away but before the curtain closes.
   */
  private _travel(ride: Ride, putOutLight: () => void): void {
    const { scaleX } = this._lobby.comp_role.roleComp;
    // Handed to the landscape as its callback, so the rider returns only after the new landscape
    // has been requested. The controls slide back in after that, and `_end` follows 800 ms later.
    const land = () =>
      ride.carryRiderBack(() => {
        this._controls.return();
        timers.once(PAUSE_BEFORE_END_MS, this._end, this);
      });
    // The rider takes over the scale and the look of the lobby's avatar before the two are
    // swapped, so that the swap isn't noticeable.
    this._rider.setScale(scaleX);
    RoleMgr.Inst.setPlayer(LevelMgr.Inst.config.level, this._rider.roleContainer.displayObject);
    this._setRiding(true);
    ride.flyAway(() => {
      putOutLight();
      LoadingCompent.Inst.gatherTogether(false, () => this._landscape.show(land));
    });
  }

  private _end(): void {
    this._setRiding(false);
    this._lobby.touchmaskByUpCar.visible = false;
  }

  /**
   * Keeps the two avatars opposite: exactly one of the flying rider and the lobby's avatar is set
   * visible. Use this instead of setting either flag alone, or the player sees two avatars or
   * none.
   */
  private _setRiding(isRiding: boolean): void {
    this._lobby.feisheng.visible = isRiding;
    this._lobby.comp_role.roleComp.visible = !isRiding;
  }
}
