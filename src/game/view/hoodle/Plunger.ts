import { qj_common } from '../../../com/index.ts';
import { Ease, type StageEvent, stage, tweens } from '../../../engine/index.ts';
import { SoundDef } from '../../def/SoundDef.ts';
import type { fui_ProgForce } from '../fui/game.ts';

const SPRING_BACK_MS = 500;
/** Gap between the spring and the plunger's head, in px. */
const SPRING_TO_HEAD_PX = 2;

/** The spring that the player pulls down and releases. It stays compressed until `springBack` or `reset` is called. */
export class Plunger {
  private readonly _springHeight: number;
  private _pull = 0;
  private _touchY = 0;

  constructor(
    private readonly _view: fui_ProgForce,
    private readonly _onGrab: () => void,
    private readonly _onRelease: (pull: number) => void,
  ) {
    this._springHeight = _view.imgSpring.height;
    _view.on('press', this._onTouchBegin, this);
  }

  /** How far the spring is compressed, in px. Negative when the spring overshoots. */
  get pull(): number {
    return this._pull;
  }

  set pull(pull: number) {
    const { imgSpring, comMat, heat } = this._view;
    this._pull = pull;
    imgSpring.height = this._springHeight - pull;
    comMat.y = imgSpring.y - imgSpring.height - comMat.height - SPRING_TO_HEAD_PX;
    heat.alpha = Math.max(pull / this._springHeight, 0);
  }

  set touchable(touchable: boolean) {
    this._view.touchable = touchable;
  }

  springBack(): void {
    tweens.clearAll(this);
    tweens.to(this, { pull: 0 }, SPRING_BACK_MS, { ease: Ease.elasticOut });
  }

  /** Returns to the start position at once, even if the player is holding the plunger. */
  reset(): void {
    this._stopFollowingFinger();
    tweens.clearAll(this);
    this.pull = 0;
  }

  private _onTouchBegin({ stageY }: StageEvent): void {
    this._touchY = stageY;
    this._onGrab();
    qj_common.sound.playSound(SoundDef.springdown);
    // Listen on the stage, because the finger can leave the plunger.
    stage.on('move', this._onTouchMove, this);
    stage.on('release', this._onTouchOver, this);
  }

  private _onTouchMove({ stageY }: StageEvent): void {
    if (stageY <= this._touchY) return;
    tweens.clearAll(this);
    this.pull = Math.min(stageY - this._touchY, this._springHeight);
  }

  private _onTouchOver(): void {
    this._stopFollowingFinger();
    this._onRelease(this._pull);
  }

  private _stopFollowingFinger(): void {
    stage.off('move', this._onTouchMove, this);
    stage.off('release', this._onTouchOver, this);
  }
}
