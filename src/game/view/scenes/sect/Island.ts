import type { UIObject } from '../../../../ui/index.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { SectMgr } from '../../../control/game/SectMgr.ts';
import { type ErrandRules, errandRulesByCamp, PLUNDER, VISIT } from '../../../control/game/sect/errands.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { Effect } from '../../component/Effect.ts';
import type { fui_SectScene } from '../../fui/game.ts';
import WinSect from '../../windows/sect/WinSect.ts';

export const SECT_IDS = [1, 2, 3, 4, 5, 6] as const;
const PRIZE_OPTIONS = { scaleX: 0.6 };

/** One sect's island on the lake: its button, its red dot and the prize that floats beside it. */
export class Island {
  readonly button: UIObject;
  private readonly _redPoint: UIObject;
  private readonly _prizes: [ErrandRules, Effect][];

  constructor(
    hall: fui_SectScene,
    private readonly _id: (typeof SECT_IDS)[number],
  ) {
    this.button = hall[`btn_sect${_id}`];
    this._redPoint = hall[`sect_redPoint${_id}`];
    const anchor = hall[`sect_effect${_id}`];
    this._prizes = [
      [VISIT, new Effect(anchor, LoadDef.SK_jiemianhongbao, PRIZE_OPTIONS)],
      [PLUNDER, new Effect(anchor, LoadDef.SK_jiemianyuanbao, PRIZE_OPTIONS)],
    ];
    this.button.onClick(this._onClickBtnSect, this);
  }

  /** True if the player can do something here today: visit, plunder or join. */
  get hasErrandLeft(): boolean {
    const rules = errandRulesByCamp(this._id);
    return !rules || SectMgr.Inst.sectServerMessage[rules.counter] < rules.perDay;
  }

  updateRedPoint(): void {
    this._redPoint.visible = this.hasErrandLeft;
  }

  updatePrize(): void {
    for (const [rules, prize] of this._prizes) {
      if (rules === errandRulesByCamp(this._id)) prize.loop();
      else prize.hide();
    }
  }

  private _onClickBtnSect(): void {
    QJCommonMgr.Inst.playButton();
    ViewMgr.Inst.showWindow(WinSect, { id: this._id });
  }
}
