/*
 * Fills five digit cells from the right with a daily income in cents, and dims the cells left
 * over. It runs again whenever the dividend event arrives.
 */
import { platform } from '../../../../../com/index.ts';
import type { TextField } from '../../../../../ui/index.ts';
import { EventMgr } from '../../../../control/event/EventMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import type { fui_ShareBonusComp } from '../../../fui/game.ts';
import type { LobbyPart } from '../LobbyPart.ts';

const EMPTY_ALPHA = 0.22;

/** What one dividend god earns today, in five cells that end with the cents. */
export class Dividends implements LobbyPart {
  constructor(private readonly _view: fui_ShareBonusComp) {
    EventMgr.Inst.AddListener(EventDef.REDBAG_UPDATESHAREBAG, this.refresh, this);
  }

  refresh(): void {
    const view = this._view;
    // 12.5 becomes "12.50" and then "1250". Without rank data the string is empty, and all cells
    // go dim.
    const digits = GameMgr.Inst.getRedTowerRankData?.UnitIncome?.toFixed(2).replace('.', '') ?? '';
    const cells = [view.t_number0, view.t_number1, view.t_number2, view.t_number3, view.t_number4];
    view.visible = !platform.noMoney;
    cells.forEach((cell, slot) => {
      // Slots 0 to 4 read positions -5 to -1. For "1250" the first cell stays empty and the last
      // shows the 0, which is a non-empty string and so isn't dimmed.
      const digit = digits.at(slot - cells.length) ?? '';
      cell.getChild<TextField>('t_number0')!.text = digit;
      cell.alpha = digit ? 1 : EMPTY_ALPHA;
    });
  }
}
