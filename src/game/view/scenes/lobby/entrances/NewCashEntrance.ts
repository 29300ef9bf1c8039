import { qj_common, TimeUtils } from '../../../../../com/index.ts';
import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
import {
  type Need,
  statusOfNewcomer,
  type WithdrawalStatus,
} from '../../../../control/game/cashOut/withdrawalStatus.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { NewCashOutMgr } from '../../../../control/game/NewCashOutMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import { NewCashOutState } from '../../../../def/NewCashOutState.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import { onTap } from '../../../component/taps.ts';
import { yuanText } from '../../../component/wording.ts';
import type { fui_newCashEnter } from '../../../fui/game.ts';
import WinCash from '../../../windows/cashOut/WinCash.ts';
import { firstDrawDayText, missingText } from '../../../windows/newcomer/DayScroll.ts';
import WinNewCashOutFirstDay from '../../../windows/newcomer/WinNewCashOutFirstDay.ts';
import WinNewCashOutSecondDay from '../../../windows/newcomer/WinNewCashOutSecondDay.ts';
import type { LobbyPart } from '../LobbyPart.ts';

const highlighted = (words: string) => `${GameDef.COLOR_LABEL}${words}</font>`;
const counters = () => GameMgr.Inst.cashServerMessage;

/**
 * Opens a newcomer's withdrawals: those of the first day, or the later ones. If the player has none left, opens the cash-out
 * center, but only after a tap.
 */
export function btnNewCashEnterEvent(isTapped: boolean): void {
  const state = NewCashOutMgr.Inst.getNewCashOutState();
  const source = isTapped ? '2' : '1';
  if (state === NewCashOutState.First) {
    ViewMgr.Inst.showWindow(WinNewCashOutFirstDay);
    qj_common.tovik.reportEvent(ReportDef.EVENT_NEWPCASHOUT_FIRSTDAY_OPEN, source);
  } else if (state === NewCashOutState.Second) {
    ViewMgr.Inst.showWindow(WinNewCashOutSecondDay);
    qj_common.tovik.reportEvent(ReportDef.EVENT_NEWPCASHOUT_SECONDDAY_OPEN, source);
  } else if (isTapped) ViewMgr.Inst.showWindow(WinCash);
}

/** Shows the next sum that the player can withdraw, and the conditions that are not met yet. */
export class NewCashEntrance implements LobbyPart {
  constructor(private readonly _view: fui_newCashEnter) {
    onTap(this._view, () => btnNewCashEnterEvent(true));
    const { UI_NEWCASHOUTENTER, GAME_REDBAGCHANGE, UI_NEWCASHOUT_UPDATEVIDEOCONDITION } = EventDef;
    addPermanentListener(
      [UI_NEWCASHOUTENTER, GAME_REDBAGCHANGE, UI_NEWCASHOUT_UPDATEVIDEOCONDITION],
      this.refresh,
      this,
    );
    addPermanentListener([EventDef.UI_NEWCASHOUT_COUNTDOWN], this._countDown, this);
  }

  refresh(): void {
    const status = statusOfNewcomer();
    this._view.visible = GameMgr.Inst.newCashOutOpenFlag;
    if (status) this._showNewcomer(status);
    else this._showMainTier();
  }

  private _showNewcomer(status: WithdrawalStatus): void {
    const view = this._view;
    const needs = (need: Need) => status.missing.some(condition => condition.need === need);
    const words = missingText(
      status,
      highlighted,
      needs('days') ? `，${firstDrawDayText()}可提现` : '立即提现',
    );
    view.moneyNum.text = yuanText(status.yuan);
    view.videoCountLabel.text = view.second_videoCountLabel.text = view.mainCashOutLabel.text = words;
    view.red_moneyLabel.text = `${firstDrawDayText()}登录即可提现`;
    if (needs('days'))
      view.c1.selectedPage = needs('videos') || needs('balance') ? 'videosForTomorrow' : 'tomorrow';
    else if (needs('waitMs')) this._showWait();
    else if (needs('videos')) view.c1.selectedPage = 'videos';
    else view.c1.selectedPage = needs('balance') ? 'condition' : 'ready';
  }

  private _showMainTier(): void {
    const view = this._view;
    const tier = NewCashOutMgr.Inst.checkMainCashOut();
    if (!tier) {
      view.visible = false;
      return;
    }
    view.c1.selectedPage = tier.enable ? 'ready' : 'condition';
    view.moneyNum.text = tier.money;
    view.mainCashOutLabel.text = tier.des;
  }

  private _showWait(): void {
    this._view.c1.selectedPage = 'countdown';
    this._showTimeLeft();
  }

  private _showTimeLeft(): void {
    const time = TimeUtils.getHHMMSS(counters().RegisterUserCashCountDown);
    const isAll = statusOfNewcomer()?.missing.length === 1;
    this._view.countDownLabel.text = `${highlighted(time)}后${isAll ? '立即提现' : '开启下一笔'}`;
  }

  private _countDown(): void {
    if (this._view.c1.selectedPage !== 'countdown') return;
    if (counters().RegisterUserCashCountDown > 0) this._showTimeLeft();
    else this.refresh();
  }
}
