import { platform } from '../../../../../com/index.ts';
import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
import { nextGoal } from '../../../../control/game/cashOut/goal.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import { onTap } from '../../../component/taps.ts';
import type { fui_btnGuideToCashInLobby } from '../../../fui/game.ts';
import WinGuideToCash from '../../../windows/cashOut/WinGuideToCash.ts';
import type { LobbyPart } from '../LobbyPart.ts';

/** Shows the sum of the next withdrawal. A tap opens the guide to this withdrawal. */
export class TimeLimitCash implements LobbyPart {
  constructor(private readonly _view: fui_btnGuideToCashInLobby) {
    onTap(_view, () => ViewMgr.Inst.showWindow(WinGuideToCash));
    addPermanentListener(
      [
        EventDef.UI_NEWCASHOUTENTER,
        EventDef.UI_NEWCASHOUT_UPDATEVIDEOCONDITION,
        EventDef.GAME_REDBAGCHANGE,
        EventDef.GAME_LEVELUP,
      ],
      this.refresh,
      this,
    );
  }

  refresh(): void {
    const goal = nextGoal();
    this._view.visible =
      Boolean(goal) && !platform.noMoney && GameMgr.Inst.level >= GameDef.TimeLimitGetCashOpenLV;
    if (!goal) return;
    this._view.c1.selectedIndex = goal.page;
    this._view.t_amount.text = `${goal.yuan}元`;
  }
}
