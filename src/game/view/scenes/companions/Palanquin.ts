import { Ease, type Point, timers, tweens } from '../../../../engine/index.ts';
import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { RoleMgr } from '../../../control/game/RoleMgr.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { Effect } from '../../component/Effect.ts';
import type { fui_GetWiifeComp } from '../../fui/game.ts';
import type { WindowPart } from '../../windows/WindowBase.ts';

const OPENS_AFTER_MS = 1000;
/** Where a picked palanquin stands: enlarged, in front of the others. `y` is a share of the scene's height. */
const FRONT_POSE = { scale: 1.62, y: 0.4, comesMs: 380, leavesMs: 320 };

/** One of three palanquins with a gourd on top. The gourd sways until it bursts and releases a companion. */
export class Palanquin implements WindowPart {
  private readonly _burst: Effect;
  private readonly _petals: Effect;
  private _isClosed = true;
  /** The position in the row, to which the palanquin returns after it has stood in front. */
  private _placeInRow?: Point;

  /** `_lagMs` delays the swaying, so that the three palanquins don't move in step. */
  constructor(
    readonly view: fui_GetWiifeComp,
    private readonly _lagMs: number,
  ) {
    this._burst = new Effect(view.gourdEffect, LoadDef.SK_hulu);
    this._petals = new Effect(view.getEffect, LoadDef.Sk_huaban, { anchor: [0.5, 0], dy: 130, scaleX: 0.8 });
  }

  get isClosed(): boolean {
    return this._isClosed;
  }

  onShow(): void {
    this._isClosed = true;
    this.view.state.selectedPage = 'closed';
    this.view.fate.selectedPage = 'missed';
    this.view.png_gourd.visible = true;
    this._burst.load();
    timers.once(this._lagMs, this._sway, this);
  }

  onHide(): void {
    timers.clearAll(this);
    this.view.shake.stop();
    this._burst.hide();
    this._petals.hide();
    tweens.clearAll(this.view);
    this._returnToPlace(this._placeInRow);
  }

  open(id: number): void {
    this._showCompanion(id);
    this._burst.playThenHide();
    timers.once(OPENS_AFTER_MS, this._reveal, this);
  }

  /** Shows a companion that the player picked on an earlier visit to the scene. */
  showOpened(id: number): void {
    this._showCompanion(id);
    this.view.fate.selectedPage = 'won';
    this._reveal();
  }

  presentInMiddle(): void {
    const { view } = this;
    const { scale, y, comesMs } = FRONT_POSE;
    const { width, height } = view.parent!;
    view.fate.selectedPage = 'hailed';
    this._petals.loop('newAnimation');
    this._placeInRow = { x: view.x, y: view.y };
    const middle = { x: (width - view.width) / 2, y: height * y };
    tweens.to(view, { ...middle, scaleX: scale, scaleY: scale }, comesMs, { ease: Ease.backOut });
  }

  returnToRow(): void {
    if (!this._placeInRow) return;
    const home = this._placeInRow;
    this.view.fate.selectedPage = 'won';
    tweens.clearAll(this.view);
    const done = () => this._returnToPlace(home);
    tweens.to(this.view, { ...home, scaleX: 1, scaleY: 1 }, FRONT_POSE.leavesMs, {
      ease: Ease.quadInOut,
      done,
    });
  }

  private _showCompanion(id: number): void {
    const { view } = this;
    this._isClosed = false;
    timers.clear(this._sway, this);
    view.shake.stop();
    view.t_Name.text = ConfigMgr.Inst.GetWifeConfigById(id)?.name ?? '';
    view.png_gourd.visible = false;
    RoleMgr.Inst.setHero(id, view.role.roleContainer.displayObject);
  }

  private _returnToPlace(home?: Point): void {
    if (!home) return;
    this._placeInRow = undefined;
    this.view.setXY(home.x, home.y);
    this.view.setScale(1, 1);
  }

  private _sway(): void {
    this.view.shake.loop();
  }

  private _reveal(): void {
    this.view.state.selectedPage = 'open';
    this.view.spring.play();
  }
}
