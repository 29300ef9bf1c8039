import { Ease, tweens } from '../../../engine/index.ts';
import { CattleAwardId } from '../../control/game/arcade/cattleAwards.ts';
import { cattleEntry } from '../../control/game/CattleRules.ts';
import type { CattleRewardRow } from '../../model/confvo/miniGameRows.ts';
import { Pool } from '../../utils/Pool.ts';
import type { Effect } from '../component/Effect.ts';
import { EffectSlot } from '../component/EffectSlot.ts';
import { fui_CattleSprite } from '../fui/game.ts';
import { cattleFile, Def_CattleAniName, ECattleState } from './cattleDefs.ts';

const POOL = 'Cattle';
const RUNNING_PX_PER_MS = 5 / 17;
/** Horizontal offset of the prize badge, in px. The index is `CellID` - 1. */
const BADGE_OFFSETS = [0, 0, 30, 0, -15];
const SPECIAL_BADGES: Record<number, string | undefined> = {
  [CattleAwardId.redBag]: 'cattleAward_1',
  [CattleAwardId.cashCattle]: 'cattleAward_2',
};
const MULTIPLIER_X = { running: 73, caught: 198 };
/** The y of an ox while it is being caught. The lasso's animation is drawn for these heights. */
const FIELD_Y = { roped: 100, tossed: -430, landed: 300 };

const JERK = { px: 34, lean: -7, ms: 260 };

/** One ox on the field, with its prize above it. */
export class Cattle {
  static take(id: number, multiplier: number): Cattle {
    const cattle = Pool.get(POOL, Cattle);
    cattle.init(id, multiplier);
    return cattle;
  }

  readonly view = fui_CattleSprite.createInstance();
  config!: CattleRewardRow;
  isMulp = false;
  speedFactor = 1;

  private readonly _bodies = new EffectSlot(this.view.loadCattle, { anchor: [0.5, 1] });
  private readonly _badges = new EffectSlot(this.view.loadAward);
  private _body!: Effect;
  private _badge!: Effect;
  private _state = ECattleState.Move;

  get hasLeft(): boolean {
    return this.view.x <= -this.view.width;
  }

  init(id: number, multiplier: number): void {
    const { tfMulp, boxMulp, finger } = this.view;
    this.config = cattleEntry(id);
    this.isMulp = multiplier !== 1;
    tfMulp.text = `${multiplier}倍`;
    boxMulp.visible = this.isMulp;
    finger.visible = id === CattleAwardId.cashCattle;
    this._body = this._bodies.select(cattleFile(`cattle_${this.config.CellID}`));
    this._badge = this._badges.select(cattleFile(SPECIAL_BADGES[id] ?? 'cattleAward_5'));
    this._badge.loop('move');
    this.setControl(0);
    this._walk();
  }

  update(elapsedMs: number): void {
    if (this._state === ECattleState.Move) this.view.x -= RUNNING_PX_PER_MS * this.speedFactor * elapsedMs;
  }

  runTo(x: number, ms: number): void {
    this.speedFactor = 0;
    tweens.to(this.view, { x, y: FIELD_Y.roped }, ms, { ease: Ease.sineInOut });
  }

  struggleAt(x: number): void {
    tweens.clearAll(this.view);
    this.view.setXY(x, FIELD_Y.roped);
    this._state = ECattleState.Circles;
    this._body.play(Def_CattleAniName.Struggle1, () => this._body.loop(Def_CattleAniName.Struggle2));
    this.setControl(1);
    this._bob(10, 300);
  }

  /** Lets the ox struggle while the rope drags it down a little. Called at the player's first pull. */
  struggle(): void {
    this._state = ECattleState.Struggle;
    this._body.loop(Def_CattleAniName.Struggle2);
    this._bob(50, 350);
  }

  jerk(): void {
    const { node } = this._body;
    const ground = this.view.loadCattle.height;
    tweens.clearAll(node);
    node.y = ground + JERK.px;
    node.rotation = JERK.lean;
    tweens.to(node, { y: ground, rotation: 0 }, JERK.ms, { ease: Ease.backOut });
  }

  playWinEff(landed: () => void): void {
    const land = () => {
      this._body.play(Def_CattleAniName.Fall, () => this._body.loop(Def_CattleAniName.Success));
      landed();
    };
    this._state = ECattleState.Success;
    this._body.loop(Def_CattleAniName.Fly);
    tweens.clearAll(this.view);
    tweens.to(this.view, { y: FIELD_Y.tossed }, 355, { ease: Ease.quadOut });
    tweens.to(this.view, { y: FIELD_Y.landed }, 320, { ease: Ease.quadIn, delay: 355, done: land });
  }

  playFailEff(freed: () => void): void {
    tweens.clearAll(this.view);
    this._body.play(Def_CattleAniName.Struggle3, () => {
      this._walk();
      this._badge.play('sui');
      this.view.boxMulp.visible = false;
      freed();
    });
  }

  /** Selects the look of the view: 0 while the ox runs, 1 while it's on the rope. */
  setControl(page: 0 | 1): void {
    const { c1, loadAward, boxMulp } = this.view;
    const offset = page ? 0 : BADGE_OFFSETS[this.config.CellID - 1];
    c1.selectedIndex = page;
    this._badge.node.x = loadAward.width / 2 + offset;
    boxMulp.x = page ? MULTIPLIER_X.caught : MULTIPLIER_X.running + offset;
  }

  recover(): void {
    Pool.recover(POOL, this);
  }

  /** `Pool` calls this when the ox is returned to the pool. */
  clear(): void {
    tweens.clearAll(this.view);
    this._bodies.hide();
    this._badges.hide();
    this.view.removeFromParent();
  }

  private _walk(): void {
    this._state = ECattleState.Move;
    this.speedFactor = 1;
    this._body.loop(Def_CattleAniName.Move);
  }

  /** Moves down and up once, then goes on more gently. */
  private _bob(depth: number, ms: number): void {
    tweens.clearAll(this.view);
    tweens.to(this.view, { y: FIELD_Y.roped + depth }, ms);
    tweens.to(this.view, { y: FIELD_Y.roped }, ms, { delay: ms, done: () => this._bob(10, 300) });
  }
}
