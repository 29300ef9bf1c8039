import { timers, tweens } from '../../../../../engine/index.ts';
import { pop } from '../../../component/pop.ts';
import { RollNumber } from '../../../component/RollNumber.ts';
import type { fui_haggleRed } from '../../../fui/game.ts';

const [LIFT, LIFT_MS] = [285, 300];
/** Each wheel spins this much longer than the wheel to its right. */
const EXTRA_SPIN_MS_PER_WHEEL = 300;

/** Shows by how much the price of a bargain was cut: a red packet opens, and wheels with digits roll to the amount. */
export class CutReveal {
  /** One wheel for each digit, from the tens to the cents. */
  private readonly _wheels: RollNumber[];
  private readonly _lidY: number;

  constructor(
    private readonly _view: fui_haggleRed,
    closed: () => void,
  ) {
    const { num0, num1, num2, num3, n0, n12 } = _view;
    this._wheels = [num0, num1, num2, num3].map(wheel => new RollNumber(wheel, 16, 1500, 1000, 1));
    this._lidY = n12.y;
    n0.onClick(() => {
      this.hide();
      closed();
    });
  }

  get isShownOrDue(): boolean {
    return this._view.visible || timers.has(this.show, this);
  }

  showAfter(ms: number, yuan: number): void {
    timers.once(ms, this.show, this, yuan);
  }

  show(yuan: number, isReached = false): void {
    const lid = this._view.n12;
    this.hide();
    lid.y = this._lidY;
    this._view.c1.selectedPage = isReached ? 'reached' : 'running';
    this._view.visible = true;
    pop(this._view, () =>
      tweens.to(lid, { y: this._lidY - LIFT }, LIFT_MS, { done: () => this._spinWheels(yuan) }),
    );
  }

  hide(): void {
    timers.clear(this.show, this);
    tweens.clearAll(this._view);
    tweens.clearAll(this._view.n12);
    for (const wheel of this._wheels) wheel.clear();
    this._view.visible = false;
  }

  private _spinWheels(yuan: number): void {
    const digits = [...yuan.toFixed(2).replace('.', '')].reverse();
    for (const [place, wheel] of [...this._wheels].reverse().entries())
      wheel.start(Number(digits[place] ?? 0), EXTRA_SPIN_MS_PER_WHEEL * place);
  }
}
