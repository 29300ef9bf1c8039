import { platform, qj_common } from '../../../../../com/index.ts';
import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import { RollNumber } from '../../../component/RollNumber.ts';
import { onTap } from '../../../component/taps.ts';
import type { fui_ShareBonusComp } from '../../../fui/game.ts';
import WinShareBonusDetails, {
  OpenShareBonusDetailsFrom,
} from '../../../windows/dividends/WinShareBonusDetails.ts';
import type { LobbyPart } from '../LobbyPart.ts';

const MIN_SPIN_MS = 500;
const EXTRA_SPIN_MS_PER_WHEEL = 300;

/** Shows how much a dividend god, a prize that pays its owner every day, has earned yesterday. */
export class Dividends implements LobbyPart {
  /** The rolling digits, from right to left. */
  private readonly _wheels: RollNumber[];

  constructor(private readonly _view: fui_ShareBonusComp) {
    const cells = [_view.t_number4, _view.t_number3, _view.t_number2, _view.t_number1, _view.t_number0];
    this._wheels = cells.map(cell => new RollNumber(cell));
    onTap(_view, openDetails);
    addPermanentListener([EventDef.REDBAG_UPDATESHAREBAG], this._roll, this);
    this._roll();
  }

  refresh(): void {
    this._view.visible = !platform.noMoney;
  }

  private _roll(): void {
    const digits = GameMgr.Inst.getRedTowerRankData?.UnitIncome?.toFixed(2).replace('.', '') ?? '000';
    this._wheels.forEach((wheel, fromRight) => {
      const digit = digits.at(-1 - fromRight);
      wheel.view.visible = digit !== undefined;
      if (digit && GameMgr.Inst.getRedTowerRankData)
        wheel.start(Number(digit), MIN_SPIN_MS + fromRight * EXTRA_SPIN_MS_PER_WHEEL);
      else wheel.clear();
    });
    // Select the layout for this number of digits. Layout 0 is for three digits.
    this._view.places.selectedIndex = Math.min(digits.length, this._wheels.length) - 3;
  }
}

function openDetails(): void {
  ViewMgr.Inst.showWindow(WinShareBonusDetails, { from: OpenShareBonusDetailsFrom.Lobby });
  qj_common.tovik.reportEvent(ReportDef.EVENT_Lobby_OpenWinShareBonusDetails);
}
