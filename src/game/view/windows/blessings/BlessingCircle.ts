/*
 * Keeps the parts circling while the window is open, and runs the exchange of a full set. A tap
 * takes the parts and credits the prize at once. Only then does the wheel turn to a resting
 * position, the parts fly to the middle and the light effect play. The rotation of `magic` is the
 * one record of where the circle stands, and a lock keeps the buttons dead until the circle turns
 * again.
 */
import { qj_common } from '../../../../com/index.ts';
import { Ease, timers, tweens } from '../../../../engine/index.ts';
import { ActiveMgr } from '../../../control/game/ActiveMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { LoadMgr } from '../../../control/LoadMgr.ts';
import { FiveBlessCarPartType } from '../../../def/FiveBlessCarPartType.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { Effect } from '../../component/Effect.ts';
import { Notice } from '../../component/Notice.ts';
import { fui_five_car_part, type fui_winfiveblesscar } from '../../fui/game.ts';
import type { WindowPart } from '../WindowBase.ts';

const PARTS = Object.values(FiveBlessCarPartType);
const TURN_EVERY_MS = 16;
/**
 * At one step every 16 ms, a full circle takes 1200 steps, or about 19 seconds.
 */
const TURN_BY_DEGREES = 0.3;
/** The parts move around the picture `magic`. The radius of their orbit is this many px smaller than the picture's. */
const ORBIT_INSET = 60;
/** The middle of the orbit lies this many px above the middle of the picture `magic`. */
const ORBIT_OFFSET_UP = 20;
const DEGREES_BETWEEN_PARTS = 360 / PARTS.length;
const FINAL_TURN_MS = 350;
const FLY_TO_MIDDLE_MS = 1350;
/** Stops the animation for a completed set of parts after this time, if it hasn't ended by itself. */
const MAX_SYNTHESIS_MS = 5000;

/**
 * These are functions, so that each call reads the current data and not a copy from when the
 * module was loaded.
 */
const partCounts = () => GameMgr.Inst.data.fiveBlessCarPart;
const hasAllParts = () => PARTS.every(part => partCounts()[part] > 0);
const isCollectionOpen = () => GameMgr.Inst.data.canGetFIveCar;

/** The five kinds of parts that the player collects, moving in a circle. One part of each kind can be exchanged for a prize. */
export class BlessingCircle implements WindowPart {
  private readonly _light: Effect;
  private _isOpen = false;
  private _isComposing = false;

  /** `_composed` must credit the prize for a set of parts. It runs before the animation, in case the player closes the app. */
  constructor(
    private readonly _pane: fui_winfiveblesscar,
    private readonly _composed: () => void,
  ) {
    this._light = new Effect(_pane._sk, LoadDef.Sk_HECHENG);
    _pane.synthesis.onClick(this._onComposeTap, this);
  }

  get isComposing(): boolean {
    return this._isComposing;
  }

  onShow(): void {
    this._isOpen = true;
    this._light.load();
    this.showCounts();
    // An exchange can still be running from before the window was hidden. Leave its rotation
    // alone: `_endSynthesis` starts the turning again.
    if (this._isComposing) return;
    this._turnTo(0);
    this._startTurning();
  }

  onHide(): void {
    this._isOpen = false;
    // Stops only the idle turning. A running exchange goes on and ends by itself or by its time
    // limit.
    timers.clear(this._turnFurther, this);
  }

  showCounts(): void {
    for (const part of PARTS) {
      const block = this._blockOf(part);
      const isOwned = partCounts()[part] > 0;
      block.number.number.text = partCounts()[part];
      block.fivedog.url = LoadMgr.Inst.getFiveCarById(part) + (isOwned ? '' : '_off');
      block.c1.selectedPage = isOwned ? 'owned' : 'missing';
    }
    this._pane.synthesis.parts.selectedPage = hasAllParts() && isCollectionOpen() ? 'complete' : 'missing';
  }

  private _blockOf(part: FiveBlessCarPartType) {
    return this._pane[`fivedogblock_${part}`];
  }

  private _startTurning(): void {
    this._setComposing(false);
    // The exchange can end while the window is hidden. No timer is started then, and the next
    // `onShow` does it.
    if (this._isOpen) timers.loop(TURN_EVERY_MS, this._turnFurther, this);
  }

  private _turnFurther(): void {
    this._turnTo(this._pane.magic.rotation + TURN_BY_DEGREES);
  }

  private _turnTo(rotation: number): void {
    const { magic } = this._pane;
    const radius = magic.width / 2 - ORBIT_INSET;
    magic.rotation = rotation;
    PARTS.forEach((part, index) => {
      // With five parts, 72 degrees apart, and rotation 0, the angles are -18, 54, 126, 198 and
      // 270. As y grows downwards, 270 is the top, so the last part stands upright there.
      const angle = ((DEGREES_BETWEEN_PARTS * index + rotation - 18) * Math.PI) / 180;
      this._blockOf(part).setXY(
        magic.x + radius * Math.cos(angle),
        magic.y - ORBIT_OFFSET_UP + radius * Math.sin(angle),
      );
    });
  }

  private _setComposing(isLocked: boolean): void {
    const { synthesis, btn_five_close } = this._pane;
    this._isComposing = isLocked;
    synthesis.c1.selectedPage = isLocked ? 'composing' : 'ready';
    // Locks the close button too, so that the player can't tap the window away in the middle of
    // the animation.
    synthesis.touchable = !isLocked;
    btn_five_close.touchable = !isLocked;
  }

  private _onComposeTap(): void {
    // The order decides which reason the player sees. The effect is checked last, because without
    // it loaded the exchange would have nothing to play.
    if (!hasAllParts()) qj_common.platform.showToast('集五神之后才能合成哦~');
    else if (!isCollectionOpen()) Notice.show('结算期不能再合成');
    else if (this._light.isLoading) Notice.show('请稍候');
    else this._composeGod();
  }

  private _composeGod(): void {
    const { magic } = this._pane;
    // Rounds up to the next multiple of the spacing, so the wheel only turns forwards and the
    // parts stop in their starting slots. With a spacing of 72, a rotation of 100 goes to 144.
    const rotation = Math.ceil(magic.rotation / DEGREES_BETWEEN_PARTS) * DEGREES_BETWEEN_PARTS;
    const step = () => this._turnTo(magic.rotation);
    // The idle timer has to stop first, or it would change the rotation that the tween is moving.
    timers.clear(this._turnFurther, this);
    this._setComposing(true);
    ActiveMgr.Inst.takePartsForGod();
    this._composed();
    timers.once(MAX_SYNTHESIS_MS, this._endSynthesis, this);
    tweens.to(magic, { rotation }, FINAL_TURN_MS, {
      ease: Ease.quadOut,
      step,
      done: () => this._playSynthesis(),
    });
  }

  private _playSynthesis(): void {
    for (const part of PARTS) this._flyToMiddle(part);
    this.showCounts();
    this._light.playThenHide(() => this._endSynthesis());
  }

  private _flyToMiddle(part: FiveBlessCarPartType): void {
    const { magic } = this._pane;
    const block = this._blockOf(part);
    const picture = this._pane.addChild(fui_five_car_part.createInstance());
    // Makes the flying copy as wide as the part on the wheel: 120 px over a picture of 200 px
    // gives 0.6, which shrinks to 0.12 on the way.
    const scale = block.fivedog.width / picture.width;
    picture.touchable = false;
    picture.car_image.url = LoadMgr.Inst.getFiveCarById(part);
    picture.setPivot(0.5, 0.5, true);
    picture.setXY(block.x, block.y + ORBIT_OFFSET_UP);
    picture.setScale(scale);
    const middle = { x: magic.x, y: magic.y, scaleX: scale * 0.2, scaleY: scale * 0.2 };
    tweens.to(picture, middle, FLY_TO_MIDDLE_MS, { ease: Ease.backIn, done: () => picture.dispose() });
  }

  private _endSynthesis(): void {
    // Either the effect's end or the time limit gets here first. Clearing the timer keeps it from
    // ending a later exchange too early.
    timers.clear(this._endSynthesis, this);
    this._light.hide();
    this._startTurning();
  }
}
