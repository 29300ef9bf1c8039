import { Ease, Node, tweens } from '../../engine/index.ts';
import { getPackage, Image } from '../../ui/index.ts';

const WIDTH = 40;
const HEIGHT = 35;
const POP_MS = 800;

/** A small picture that pops out of the place where it is added. Its users pool it under "reward". */
export class RewardTween extends Node {
  /** How far it may fly, sideways and up. */
  private RANDOM = 120;
  private readonly picture = new Image(getPackage('game'), {});

  constructor() {
    super();
    this.touchable = false;
    this.picture.setSize(WIDTH, HEIGHT);
    this.addChild(this.picture.displayObject);
    this.setSize(WIDTH, HEIGHT);
    this.pivot.set(WIDTH / 2, HEIGHT / 2);
    this.on('added', this.popOut, this);
    this.on('removed', this.rest, this);
  }

  setUrl(url: string): void {
    this.picture.url = url;
  }

  setRandomRange(range: number): void {
    this.RANDOM = range;
  }

  private popOut(): void {
    const spread = () => (Math.random() * 2 - 1) * this.RANDOM;
    const target = { x: this.x + spread(), y: this.y - Math.abs(spread()), scaleX: 1, scaleY: 1, alpha: 1 };
    this.scale.set(0.1);
    this.alpha = 0.1;
    tweens.to(this, target, POP_MS, { ease: Ease.circOut });
  }

  private rest(): void {
    tweens.clearAll(this);
  }
}
