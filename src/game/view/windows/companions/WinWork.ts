import { qj_common, TimeUtils } from '../../../../com/index.ts';
import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { addPermanentListener } from '../../../control/event/addPermanentListener.ts';
import { EventMgr } from '../../../control/event/EventMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { WifeMgr } from '../../../control/game/WifeMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EnumGetCoinDoubleFrom } from '../../../def/EnumGetCoinDoubleFrom.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { ExtraRedType } from '../../../def/ExtraRedType.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { WorkType } from '../../../def/WorkType.ts';
import { Effect } from '../../component/Effect.ts';
import { Notice } from '../../component/Notice.ts';
import { onTap, withClickSound } from '../../component/taps.ts';
import { type fui_onWorkItem, fui_WinWork, type fui_workItem } from '../../fui/game.ts';
import WinGetCoinDoubleCommon from '../reward/WinGetCoinDoubleCommon.ts';
import { Countdown } from '../shared/Countdown.ts';
import WindowBase from '../WindowBase.ts';
import { Crew } from './Crew.ts';
import { showCompanion, showCompanionHead, talentText } from './portraits.ts';
import WinGetWorkChance from './WinGetWorkChance.ts';
import WinWife, { EnumWinWifeState } from './WinWife.ts';
import WinWifeWorkRule from './WinWifeWorkRule.ts';

const OPEN_REPORT_IDS = {
  [WorkType.patroling]: ReportDef.EVENT_WIFE_PATROLING_OPEN,
  [WorkType.felling]: ReportDef.EVENT_WIFE_FELLING_OPEN,
  [WorkType.fishing]: ReportDef.EVENT_WIFE_FISHING_OPEN,
};

/** Sends companions to work: the player chooses them, waits two hours, and collects the pay. */
export default class WinWork extends WindowBase<WorkType> {
  static readonly WORKNUM = 4;
  static readonly FREE_WORKNUM = 3;

  declare contentPane: fui_WinWork;
  private readonly _countdown = this.use(
    new Countdown(
      left => {
        this.contentPane.countDown.countDown.text = TimeUtils.getTimeHHMMSS0(left);
      },
      () => this._showState('done'),
    ),
  );
  private _crew!: Crew;
  private _companionSetEffect!: Effect;

  override onConstructor(): void {
    const pane = fui_WinWork.createInstance();
    this.contentPane = pane;
    this._companionSetEffect = new Effect(pane.effectContainer, LoadDef.SK_wifeMatch);
    pane.list.itemRenderer = (index, item) =>
      this._renderCompanion(item, GameDataMgr.Inst.getWifeList()[index].id);
    pane.workList.itemRenderer = (index, item) => this._renderPlace(item, index);
  }

  override onAllEvent(): void {
    const { btn_close, btnWork, countDown, btn_match, btn_rule } = this.contentPane;
    btn_close.onClick(this.hide, this);
    onTap(btnWork, () => this._startWork());
    onTap(countDown, () => this._offerPay());
    onTap(btn_match, () => ViewMgr.Inst.showWindow(WinWife, { from: EnumWinWifeState.match }));
    onTap(btn_rule, () => ViewMgr.Inst.showWindow(WinWifeWorkRule));
    addPermanentListener([EventDef.Game_WifeWorkChance], this._onFourthPlaceUnlocked, this);
    // The player can win a companion while this window is open. Then redraw the list of companions.
    addPermanentListener([EventDef.WIFE_CHANGE], this._redraw, this);
  }

  override show(kind = WorkType.felling): void {
    super.show();
    qj_common.tovik.reportEvent(OPEN_REPORT_IDS[kind]);
    this._crew = new Crew(kind);
    this.contentPane.workType.selectedIndex = kind - 1;
    this._refresh();
  }

  private _refresh(): void {
    const { isWorkingOrUnpaid, startTime } = this._crew;
    this._showState(isWorkingOrUnpaid ? 'working' : 'idle');
    if (isWorkingOrUnpaid) this._countdown.until(startTime + GameDef.TWOHOUR, () => QJCommonMgr.Inst.nowTime);
    this._redraw();
  }

  private _showState(state: 'idle' | 'working' | 'done'): void {
    this.contentPane.state.selectedPage = state;
    this.contentPane.countDown.c1.selectedIndex = Number(state === 'done');
  }

  private _redraw(): void {
    const { list, workList, roster, t_income, t_bonus } = this.contentPane;
    list.numItems = GameDataMgr.Inst.getWifeList().length;
    roster.selectedIndex = Math.min(1, list.numItems);
    workList.numItems = WinWork.WORKNUM;
    t_income.text = String(Math.floor(this._crew.halfPay));
    t_bonus.text = `加成 +${this._crew.bonus}%`;
  }

  private _renderCompanion(item: fui_workItem, id: number): void {
    const companion = ConfigMgr.Inst.GetWifeConfigById(id);
    showCompanionHead(item.head, companion);
    item.btn_work.setClick(companion && withClickSound(() => this._toggleWorker(id)));
    item.t_bonus.text = companion ? talentText(companion) : '';
    item.select.selectedPage = 'free';
    if (!companion) return;
    item.workType.selectedIndex = companion.add - 1;
    if (WifeMgr.Inst.checkOnWork(id)) item.select.selectedPage = 'busy';
    else if (this._crew.arr.includes(id)) item.select.selectedPage = 'chosen';
  }

  private _renderPlace(item: fui_onWorkItem, place: number): void {
    const { arr, isFourthPlaceOpen } = this._crew;
    const worker = place < arr.length ? ConfigMgr.Inst.GetWifeConfigById(arr[place]) : null;
    const isLocked = place >= Math.max(arr.length, WinWork.FREE_WORKNUM) && !isFourthPlaceOpen;
    item.state.selectedPage = isLocked ? 'locked' : 'open';
    item.role.visible = worker !== null;
    item.vacancy.visible = worker === null;
    if (worker) showCompanion(item.role, worker.id);
    item.btn.setClick(worker && withClickSound(() => this._toggleWorker(worker.id)));
    item.btn_lock.setClick(withClickSound(() => this._offerFourthPlace(0)));
  }

  private _toggleWorker(id: number): void {
    const crew = this._crew;
    if (crew.isWorkingOrUnpaid || WifeMgr.Inst.checkOnWork(id)) Notice.show('工作中');
    else if (crew.arr.includes(id)) crew.remove(id);
    else if (crew.arr.length >= WinWork.WORKNUM) Notice.show('工位已满');
    else if (crew.arr.length >= WinWork.FREE_WORKNUM && !crew.isFourthPlaceOpen) this._offerFourthPlace(id);
    else {
      crew.arr.push(id);
      if (crew.companionSetBonusPercent > 0) this._companionSetEffect.playThenHide();
    }
    this._redraw();
  }

  /** `wifeId` is the companion who will take the fourth place, or 0. */
  private _offerFourthPlace(wifeId: number): void {
    ViewMgr.Inst.showWindow(WinGetWorkChance, { workType: this._crew.kind, wifeId });
  }

  private _onFourthPlaceUnlocked({ workType, wifeId }: { workType: number; wifeId: number }): void {
    const { kind, arr, isWorkingOrUnpaid } = this._crew;
    const isAwaited = workType === kind && !isWorkingOrUnpaid;
    const isFree = !arr.includes(wifeId) && !WifeMgr.Inst.checkOnWork(wifeId);
    if (wifeId > 0 && isAwaited && isFree) this._toggleWorker(wifeId);
    else this._redraw();
  }

  private _startWork(): void {
    if (this._crew.arr.length === 0) Notice.show('请先上阵仙友');
    else if (this._crew.isWorkingOrUnpaid) Notice.show('工作中');
    else {
      qj_common.tovik.reportEvent(ReportDef.EVENT_WIFE_STARTWORK);
      this._crew.start(QJCommonMgr.Inst.nowTime);
      this._onWorkStartedOrPaid();
    }
  }

  private _offerPay(): void {
    const crew = this._crew;
    if (this.contentPane.state.selectedPage !== 'done') {
      Notice.show('您的仙友正在工作中，请稍后再来');
      return;
    }
    ViewMgr.Inst.showWindow(WinGetCoinDoubleCommon, {
      value: crew.halfPay,
      from: EnumGetCoinDoubleFrom.work,
      showExtraRed: ExtraRedType.Zongmen,
      claim: () => crew.resetAndStore(),
      callBack: () => this._onWorkStartedOrPaid(),
    });
  }

  private _onWorkStartedOrPaid(): void {
    this._refresh();
    EventMgr.Inst.SendEvent(EventDef.Game_WifeWorkTips, { workType: this._crew.kind, updateAll: false });
  }
}
