import { Ease, Node, tweens } from '../../engine/index.ts';
import { getPackage, Image } from '../../ui/index.ts';

const PICTURE_WIDTH = 40;
const PICTURE_HEIGHT = 35;
const POP_MS = 800;

/** A small picture that jumps away from the place where it is added to the stage. */
export class RewardTween extends Node {
  /** The longest possible jump, to the side and upward, in px. */
  private RANDOM = 120;
  private readonly _picture = new Image(getPackage('game'), {});

  constructor() {
    super();
    this.touchable = false;
    this._picture.setSize(PICTURE_WIDTH, PICTURE_HEIGHT);
    this.addChild(this._picture.displayObject);
    this.setSize(PICTURE_WIDTH, PICTURE_HEIGHT);
    this.pivot.set(PICTURE_WIDTH / 2, PICTURE_HEIGHT / 2);
    this.on('added', this._popOut, this);
    this.on('removed', this._stopTweens, this);
  }

  setUrl(url: string): void {
    this._picture.url = url;
  }

  setRandomRange(range: number): void {
    this.RANDOM = range;
  }

  private _popOut(): void {
    const spread = () => (Math.random() * 2 - 1) * this.RANDOM;
    const target = { x: this.x + spread(), y: this.y - Math.abs(spread()), scaleX: 1, scaleY: 1, alpha: 1 };
    this.scale.set(0.1);
    this.alpha = 0.1;
    tweens.to(this, target, POP_MS, { ease: Ease.circOut });
  }

  private _stopTweens(): void {
    tweens.clearAll(this);
  }
}
