import { BezierTween, MathUtils, qj_common } from '../../../com/index.ts';
import { type Node, type Point, Skeleton, stage, timers, tweens } from '../../../engine/index.ts';
import { UIObject } from '../../../ui/index.ts';
import { QJCommonMgr } from '../../control/game/QJCommonMgr.ts';
import { ViewMgr } from '../../control/ViewMgr.ts';
import { LoadDef } from '../../def/LoadDef.ts';
import { SoundDef } from '../../def/SoundDef.ts';
import { fui_flyRedBag } from '../fui/game.ts';

const PACKETS_PER_FLIGHT = 13;
const SCATTER_PX = 100;
const SCATTER_MS = 400;
const FLIGHT_MS = 1000;
const LIGHT_RATE = 1.2;

type Holder = UIObject | Node;

/** Lets red packets fly into a counter, and plays the lights that several reward dialogs share. */
class RedPacketEffects {
  private _light?: Skeleton;

  /** Both points are in stage coordinates. */
  FlyRedBag(from: Point, to: Point): void {
    this.playRedbagLightAni(true);
    QJCommonMgr.Inst.adScreen.delayInterstitials();
    for (let count = 0; count < PACKETS_PER_FLIGHT; count++) throwPacket(from, to);
    // Create a new function for each flight. With a shared one, the next flight would cancel this flight's sound.
    const ring = () => qj_common.sound.playSound(SoundDef.getredbag);
    timers.once(SCATTER_MS + FLIGHT_MS, ring, this);
  }

  playRedbagLightAni(on: boolean): void {
    if (!on) {
      stopAndRemove(this._light);
      return;
    }
    this._light ??= createSelfHiding();
    const light = this._light;
    showAtCentre(light, LoadDef.SK_guangxian, ViewMgr.Inst.specialRoot, () => {
      light.rate = LIGHT_RATE;
      light.play('newAnimation');
    });
  }

  /** Plays or stops the fireworks. Returns their skeleton, which can be passed to the next call to use it again. */
  playFireworkIcon(on: boolean, skeleton?: Skeleton | null, parent: Holder = stage): Skeleton | undefined {
    if (!on) {
      stopAndRemove(skeleton);
      return skeleton ?? undefined;
    }
    const firework = skeleton ?? createSelfHiding();
    showAtCentre(firework, LoadDef.SK_lihua, parent, () => {
      firework.rate = 1;
      firework.play(0);
    });
    return firework;
  }

  /** Shows the big glowing packet in a loop until the caller hides it. */
  playDahongbaoAni(skeleton: Skeleton | null | undefined, parent: Holder): Skeleton {
    const packet = skeleton ?? new Skeleton();
    showAtCentre(packet, LoadDef.SK_dahongbao, parent, () => packet.play(0, { loop: true }));
    return packet;
  }
}

export const redPacketEffects = new RedPacketEffects();

function throwPacket(from: Point, to: Point): void {
  const packet = fui_flyRedBag.createInstance();
  packet.x = from.x;
  packet.y = from.y;
  packet.touchable = false;
  ViewMgr.Inst.specialRoot.addChild(packet.displayObject);
  const scattered = (start: number) => start + MathUtils.randomBetween_Int(-SCATTER_PX, SCATTER_PX);
  const fly = () => BezierTween.randomTo(packet, to, FLIGHT_MS, packet.dispose, packet);
  tweens.to(packet, { x: scattered(from.x), y: scattered(from.y) }, SCATTER_MS, { done: fly });
}

function createSelfHiding(): Skeleton {
  const skeleton = new Skeleton();
  skeleton.on('stopped', () => stopAndRemove(skeleton));
  return skeleton;
}

function showAtCentre(skeleton: Skeleton, url: string, parent: Holder, play: () => void): void {
  (parent instanceof UIObject ? parent.displayObject : parent).addChild(skeleton);
  skeleton.position.set(parent.width / 2, parent.height / 2);
  skeleton.visible = true;
  if (skeleton.loaded) play();
  else skeleton.load(url, play);
}

function stopAndRemove(skeleton?: Skeleton | null): void {
  if (!skeleton) return;
  skeleton.stop();
  skeleton.visible = false;
  // Remove the skeleton, because most callers create a new one each time. Otherwise, more and more hidden skeletons would stay
  // on the stage.
  skeleton.removeFromParent();
}
