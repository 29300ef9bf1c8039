import { qj_common } from '../../../../com/index.ts';
import { EventMgr } from '../../../control/event/EventMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { NewPlayerWelfareMgr } from '../../../control/game/NewPlayerWelfareMgr.ts';
import type {
  NewPlayerWelfare,
  NewPlayerWelfareDayInfo,
  NewPlayerWelfareItem,
} from '../../../control/game/newcomer/NewPlayerWelfare.ts';
import { Offer } from '../../../control/game/videos/Offer.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { MissionState } from '../../../def/MissionState.ts';
import { NewPlayerWelfareType } from '../../../def/NewPlayerWelfareType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { SoundDef } from '../../../def/SoundDef.ts';
import { Notice } from '../../component/Notice.ts';
import { type fui_btn_day, type fui_welfareItem, fui_winNewPlayerWelfare } from '../../fui/game.ts';
import { PAGE_BY_TASK_STATE } from '../missions/taskPages.ts';
import WinNewMission from '../missions/WinNewMission.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';
import { progressText, WelfareBar } from './WelfareBar.ts';
import WinNewPlayerWelfareAward from './WinNewPlayerWelfareAward.ts';

const click = () => qj_common.sound.playSound(SoundDef.CLICK);

/**
 * The tasks of a player's first week. Each day opens new ones. Each task brings points, and enough points allow a withdrawal.
 */
export default class WinNewPlayerWelfare extends WindowBase {
  declare contentPane: fui_winNewPlayerWelfare;
  private readonly _offer = this.use(new Offer());
  private _welfare!: NewPlayerWelfare;
  private _shownDay!: NewPlayerWelfareDayInfo;
  private _tasks: NewPlayerWelfareItem[] = [];

  override onConstructor(): void {
    const pane = fui_winNewPlayerWelfare.createInstance();
    this.contentPane = pane;
    pane.btnList.itemRenderer = (index, tab) => this._renderTab(this._welfare.dayInfos[index], tab);
    pane.itemList.itemRenderer = (index, item) => this._renderTask(this._tasks[index], item);
    this.use(new WelfareBar(pane.welfareProgress));
    this.use(new WhileOpen(this))
      .on(EventDef.Game_NewPlayerWelfare_EnterVisible, this._closeWhenOver)
      .on(EventDef.GAME_NEXTDAY, this._refresh)
      .on(EventDef.Game_NewPlayerWelfare_UpdateUI, this._refresh)
      .on(EventDef.Game_NewPlayerWelfare_RedPoint, this._refresh);
  }

  override onAllEvent(): void {
    this.contentPane.btn_back.onClick(this.hide, this);
    this.contentPane.btn_welfare.onClick(this._withdraw, this);
  }

  override show(): void {
    const rules = NewPlayerWelfareMgr.Inst;
    if (!rules.welfareData) return;
    super.show();
    qj_common.tovik.reportEvent(ReportDef.EVENT_NEWPLAYERWELFARE_OPEN);
    this._welfare = rules.welfareData;
    const day = rules.getCanGetDay() || rules.getDay().dayIndex;
    this._shownDay = rules.getNewPlayerWelfareDayInfo(day) ?? this._welfare.dayInfos[0];
    this._refresh();
    this.contentPane.btnList.scrollToView(this._welfare.dayInfos.indexOf(this._shownDay));
  }

  private _closeWhenOver(): void {
    if (!NewPlayerWelfareMgr.Inst.isValid()) this.hide();
  }

  private _refresh(): void {
    const { welfareProgress: bar, welfareProgressValue, btn_welfare, btnList, itemList } = this.contentPane;
    const { progress, totalAward, dayInfos } = this._welfare;
    bar.max = totalAward;
    bar.value = progress;
    btn_welfare.ready.selectedIndex = Number(progress >= totalAward);
    welfareProgressValue.text = progressText(progress, totalAward);
    this.contentPane.targets.selectedPage = this._shownDay.isDoubleCondition ? 'doubled' : 'normal';
    this._tasks = [...this._shownDay.info].sort((a, b) => b.state - a.state);
    btnList.numItems = dayInfos.length;
    itemList.numItems = this._tasks.length;
  }

  private _renderTab(info: NewPlayerWelfareDayInfo, tab: fui_btn_day): void {
    tab.day.text = tab.day1.text = `第${info.day}天`;
    tab.c1.selectedIndex = Number(info === this._shownDay);
    tab.red.selectedIndex = Number(NewPlayerWelfareMgr.Inst.checkRedPointByDay(info.day));
    tab.lock.visible = isLocked(info);
    tab.setClick(() => this._turnTo(info));
  }

  private _turnTo(info: NewPlayerWelfareDayInfo): void {
    if (isLocked(info)) {
      Notice.show(`第${info.day}天开启`);
      return;
    }
    this._shownDay = info;
    this._refresh();
  }

  private _renderTask(task: NewPlayerWelfareItem, item: fui_welfareItem): void {
    const rules = NewPlayerWelfareMgr.Inst;
    const isDoubled = this._shownDay.isDoubleCondition;
    const target = isDoubled ? task.doubleCondition : task.condition;
    item.kind.selectedPage = NewPlayerWelfareType[task.type] as keyof typeof NewPlayerWelfareType;
    item.des.text = rules.getWelfareConditionDes(task, isDoubled);
    item.awardLabel.text = `提现进度+${task.award}`;
    item.progress.text = `（<font color='#3eb30b'>${rules.getDataByType(task.type)}/${target}</font>）`;
    item.btnType.selectedPage = task.state === MissionState.noCompleted ? 'go' : 'claim';
    item.btn_get.state.selectedPage = PAGE_BY_TASK_STATE[task.state];
    item.taken.selectedIndex = Number(task.state === MissionState.isGot);
    item.btn_get.setClick(() => this._claim(task));
    item.btn_goto.setClick(() => this._startTask(task.type));
  }

  private _claim({ state, award, type }: NewPlayerWelfareItem): void {
    if (state !== MissionState.canGet) return;
    click();
    ViewMgr.Inst.showWindow(WinNewPlayerWelfareAward, { lastValue: this._welfare.progress, addValue: award });
    this._welfare.progress += award;
    NewPlayerWelfareMgr.Inst.setWelfareData(this._shownDay.day, type);
    EventMgr.Inst.SendEvent(EventDef.Game_NewPlayerWelfare_UpdateData);
    qj_common.tovik.reportEvent(
      ReportDef.EVENT_NEWPLAYERWELFARE_COMPLETEMISSION,
      String(type),
      String(NewPlayerWelfareMgr.Inst.getDay().realDay),
    );
  }

  private _startTask(kind: NewPlayerWelfareType): void {
    click();
    if (kind === NewPlayerWelfareType.video) {
      this._offer.playVideo({
        id: ReportDef.EVENT_NEWPLAYERWELFARE_VIDEO,
        isRepeatable: true,
        isSilent: true,
      });
      return;
    }
    this.hide();
    if (kind === NewPlayerWelfareType.daily)
      ViewMgr.Inst.showWindow(WinNewMission, { isFromFiveBless: false });
  }

  private _withdraw(): void {
    const { progress, totalAward } = this._welfare;
    click();
    if (progress >= totalAward) GameMgr.Inst.cashOut(null, () => NewPlayerWelfareMgr.Inst.requestCashOut());
    else ViewMgr.Inst.showWindow(WinNewPlayerWelfareAward, { lastValue: progress, addValue: 0 });
  }
}

function isLocked({ day }: NewPlayerWelfareDayInfo): boolean {
  return day > NewPlayerWelfareMgr.Inst.getDay().dayIndex;
}
