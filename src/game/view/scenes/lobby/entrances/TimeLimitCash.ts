import { platform } from '../../../../../com/index.ts';
import { ConfigMgr } from '../../../../control/ConfigMgr.ts';
import { listen } from '../../../../control/event/listen.ts';
import { cashTiers, SIGN_IN_TIER } from '../../../../control/game/cashOut/cashTiers.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import { onTap } from '../../../component/taps.ts';
import type { fui_btnGuideToCashInLobby } from '../../../fui/game.ts';
import WinGuideToCash from '../../../windows/cashOut/WinGuideToCash.ts';
import type { LobbyPart } from '../LobbyPart.ts';

/** The tiers in the order of the entrance's pages, with the key under which the backend marks each as doubled. */
const PAGES = [
  { id: SIGN_IN_TIER },
  { id: 1, key: 1 },
  { id: 2, key: 2 },
  { id: 3, key: 3 },
  { id: 30, key: 8 },
  { id: 31, key: 9 },
];

/** Advertises the cheapest cash-out tier that is still open. */
export class TimeLimitCash implements LobbyPart {
  constructor(private readonly _view: fui_btnGuideToCashInLobby) {
    onTap(_view, () => ViewMgr.Inst.showWindow(WinGuideToCash));
    listen([EventDef.UI_NEWCASHOUTENTER, EventDef.GAME_LEVELUP], this.refresh, this);
  }

  refresh(): void {
    const page = currentPage();
    const tier = PAGES[page] && ConfigMgr.Inst.GetCashOutConfigByID(PAGES[page].id);
    this._view.visible =
      Boolean(tier) && !platform.noMoney && GameMgr.Inst.level >= GameDef.TimeLimitGetCashOpenLV;
    if (!tier) return;
    this._view.c1.selectedIndex = page;
    this._view.t_amount.text = tier.moneyDes;
  }
}

/** -1, or past the last page, when there is nothing to advertise. */
function currentPage(): number {
  const { DoubleCashTimes } = GameMgr.Inst.cashServerMessage;
  const [cheapest] = cashTiers({ withSignIn: true });
  const page = PAGES.findIndex(({ id }) => id === cheapest?.id);
  const key = PAGES[page]?.key;
  return key && DoubleCashTimes[key] ? page + 1 : page;
}
