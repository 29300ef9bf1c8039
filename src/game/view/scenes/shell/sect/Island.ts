import type { Component, UIObject } from '../../../../../ui/index.ts';
import { QJCommonMgr } from '../../../../control/game/QJCommonMgr.ts';
import { SectMgr } from '../../../../control/game/SectMgr.ts';
import { type Deed, deedAt, PLUNDER, VISIT } from '../../../../control/game/sect/deeds.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { LoadDef } from '../../../../def/LoadDef.ts';
import { Effect } from '../../../component/Effect.ts';
import WinSect from '../../../windows/sect/WinSect.ts';

const PRIZE_LOOK = { scaleX: 0.6 };

/** One sect on the lake: its button, its red point, and the prize that floats beside it. */
export class Island {
  readonly button: UIObject;
  private readonly _redPoint: UIObject;
  private readonly _prizes: [Deed, Effect][];

  constructor(
    hall: Component,
    private readonly _id: number,
  ) {
    const partOf = (name: string) => hall.getChild(`${name}${_id}`)!;
    this.button = partOf('btn_sect');
    this._redPoint = partOf('sect_redPoint');
    const anchor = partOf('sect_effect');
    this._prizes = [
      [VISIT, new Effect(anchor, LoadDef.SK_jiemianhongbao, PRIZE_LOOK)],
      [PLUNDER, new Effect(anchor, LoadDef.SK_jiemianyuanbao, PRIZE_LOOK)],
    ];
    this.button.onClick(this._onClickBtnSect, this);
  }

  /** There is something left to do here today. */
  get isInviting(): boolean {
    const deed = deedAt(this._id);
    return !deed || SectMgr.Inst.sectServerMessage[deed.counter] < deed.perDay;
  }

  updateRedPoint(): void {
    this._redPoint.visible = this.isInviting;
  }

  updatePrize(): void {
    for (const [deed, prize] of this._prizes) {
      if (deed === deedAt(this._id)) prize.loop();
      else prize.hide();
    }
  }

  private _onClickBtnSect(): void {
    QJCommonMgr.Inst.playButton();
    ViewMgr.Inst.showWindow(WinSect, { id: this._id });
  }
}
