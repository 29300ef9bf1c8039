import { qj_common, TimeUtils } from '../../../../../com/index.ts';
import { timers } from '../../../../../engine/index.ts';
import { EventMgr } from '../../../../control/event/EventMgr.ts';
import { listen } from '../../../../control/event/listen.ts';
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
import WinNewCashOutFirstDay from '../../../windows/newcomer/WinNewCashOutFirstDay.ts';
import WinNewCashOutSecondDay from '../../../windows/newcomer/WinNewCashOutSecondDay.ts';
import type { LobbyPart } from '../LobbyPart.ts';

const SECOND = 1000;

const marked = (words: string) => `${GameDef.COLOR_LABEL}${words}</font>`;
const counters = () => GameMgr.Inst.cashServerMessage;

/** Opens the window of the player's day. The regular tiers open only for a tap, never by themselves. */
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

/** The next sum that can be withdrawn and what it still needs. */
export class NewCashEntrance implements LobbyPart {
  constructor(private readonly _view: fui_newCashEnter) {
    onTap(this._view, () => btnNewCashEnterEvent(true));
    listen([EventDef.UI_NEWCASHOUTENTER], this.refresh, this);
  }

  refresh(): void {
    const state = NewCashOutMgr.Inst.getNewCashOutState();
    timers.clear(this._countDown, this);
    this._view.visible = GameMgr.Inst.newCashOutOpenFlag;
    if (state === NewCashOutState.First) this._showFirstDay();
    else if (state === NewCashOutState.Second) this._showSecondDay();
    else this._showMainTier();
  }

  private _showFirstDay(): void {
    const view = this._view;
    const today = NewCashOutMgr.Inst.getNewCashOutDataForFirstDay();
    const row = today ?? NewCashOutMgr.Inst.getNewCashOutDataForSecondDay();
    const videos = (row?.video ?? 0) - counters().RegisterUserVideoCount;
    if (row) view.moneyNum.text = yuanText(row.money);
    if (today) {
      this._showVideos(videos);
      return;
    }
    view.c1.selectedPage = videos > 0 ? 'videosForTomorrow' : 'tomorrow';
    view.second_videoCountLabel.text = `再看${marked(`${videos}次`)}视频，明日可提现`;
  }

  private _showSecondDay(): void {
    const { money, video } = NewCashOutMgr.Inst.getNewCashOutDataForSecondDay_Small()!;
    this._view.moneyNum.text = yuanText(money);
    if (counters().RegisterUserCashCountDown <= 0) {
      this._showVideos(video - counters().RegisterUserSplitVideoCount);
      return;
    }
    this._view.c1.selectedPage = 'countdown';
    this._showTimeLeft();
    timers.loop(SECOND, this._countDown, this);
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

  private _showVideos(missing: number): void {
    this._view.c1.selectedPage = missing > 0 ? 'videos' : 'ready';
    this._view.videoCountLabel.text = `再看${marked(`${missing}次`)}视频立即提现`;
  }

  private _showTimeLeft(): void {
    const time = TimeUtils.getHHMMSS(counters().RegisterUserCashCountDown);
    this._view.countDownLabel.text = `${marked(time)}后立即提现`;
  }

  private _countDown(): void {
    NewCashOutMgr.Inst.updateCashCountDown();
    EventMgr.Inst.SendEvent(EventDef.UI_NEWCASHOUT_COUNTDOWN);
    this._showTimeLeft();
    if (counters().RegisterUserCashCountDown > 0) return;
    timers.clear(this._countDown, this);
    NewCashOutMgr.Inst.requestNewPlayerCashOutDataLogin(() => {
      this.refresh();
      EventMgr.Inst.SendEvent(EventDef.UI_NEWCASHOUT_UPDATEVIDEOCONDITION);
    });
  }
}
