import { MathUtils, qj_common } from '../../../../com/index.ts';
import { timers } from '../../../../engine/index.ts';
import { PoolMgr } from '../../../control/game/PoolMgr.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { SoundDef } from '../../../def/SoundDef.ts';
import { FactoryMgr } from '../../../entity/FactoryMgr.ts';
import type { RedBagInRain } from '../../../entity/RedBagInRain.ts';
import type { fui_redBagRainSecen } from '../../fui/game.ts';

const STEP_MS = 16;
const FALL_PER_STEP = 20;
const MAX_START_HEIGHT = 200;

/** The packets of a red-packet rain. They fall in waves and burst at a touch. */
export class FallingPackets {
  private readonly _falling = new Set<RedBagInRain>();
  private _caught = 0;

  constructor(private readonly _view: fui_redBagRainSecen) {
    PoolMgr.Inst.InitRedBagBoomSke();
  }

  get caught(): number {
    return this._caught;
  }

  start(): void {
    timers.loop(STEP_MS, this._movePacketsDown, this);
    timers.loop(GameDef.RedBag_Interval_InRain_ms, this._dropWave, this);
  }

  /** Stops the packets where they are, and drops no new ones. */
  stop(): void {
    timers.clearAll(this);
  }

  clear(): void {
    for (const packet of this._falling) this._remove(packet);
    this._setCaught(0);
  }

  private _dropWave(): void {
    const sky = this._view.redBagContainer;
    for (let left = MathUtils.randomBetween_Int(1, 4); left > 0; left--) {
      const packet = sky.displayObject.addChild(FactoryMgr.Inst.GetRedBagInRain());
      packet.once('press', () => this._catch(packet));
      packet.x = packet.width / 2 + Math.random() * (sky.width - packet.width);
      packet.y = -MathUtils.randomBetween_Int(0, MAX_START_HEIGHT);
      packet.rotation = Math.random() * 360;
      this._falling.add(packet);
    }
  }

  private _movePacketsDown(): void {
    for (const packet of this._falling) {
      packet.y += FALL_PER_STEP;
      if (packet.y > this._view.height) this._remove(packet);
    }
  }

  private _catch(packet: RedBagInRain): void {
    this._setCaught(this._caught + 1);
    this._view.counted.play();
    qj_common.sound.playSound(SoundDef.REDBAD);
    this._remove(packet);
    const burst = PoolMgr.Inst.getRedBagBoomSke();
    if (!burst) return;
    this._view.redBagBoomContainer.displayObject.addChild(burst).position.set(packet.x, packet.y);
    const done = () => {
      burst.removeFromParent();
      PoolMgr.Inst.returnRedBagBoomSke(burst);
    };
    burst.play('newAnimation', { done });
  }

  private _setCaught(count: number): void {
    this._caught = count;
    this._view.t_caught.text = `×${count}`;
  }

  private _remove(packet: RedBagInRain): void {
    // Remove the listener of a packet that nobody caught. Otherwise, when this packet is reused, one touch would count twice.
    packet.offAll();
    packet.removeFromParent();
    this._falling.delete(packet);
    FactoryMgr.Inst.ReturnToPool(packet);
  }
}
