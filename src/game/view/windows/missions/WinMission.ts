/*
 * Shows the daily tasks and the tasks of the five blessings on two pages, and keeps the daily
 * cards sorted by state. `TaskCards` draws the cards and pays, while this window adds the activity
 * points, reports finished tasks and stacks the cards. Events, claims and `show` all lead to
 * `updateNormalMission`, which refreshes the cards first and sorts them afterwards. The static
 * checks need no open window.
 */
import { qj_common } from '../../../../com/index.ts';
import { addPermanentListener } from '../../../control/event/addPermanentListener.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { taskProgress } from '../../../control/game/missions/dailyTasks.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { MissionState } from '../../../def/MissionState.ts';
import { NormalMissionID } from '../../../def/NormalMissionID.ts';
import { OpenInterstitialType } from '../../../def/OpenInterstitialType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { TOP_LEVEL } from '../../../def/topLevel.ts';
import { fui_winMission } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';
import { ActivityBoxes, hasBoxToOpen } from './ActivityBoxes.ts';
import { FiveBlessTasks, passesFiveBlessGateOrToast } from './FiveBlessTasks.ts';
import { MissionInfo, sortAndStack } from './MissionInfo.ts';
import { TaskCards } from './TaskCards.ts';

export { MissionInfo, NormalMissionID };

/** The looks of a task's card. */
export enum EnumFBTaskState {
  cannotGet,
  canGet,
  hasGet,
}

/** The looks of the boxes that players open with activity points. */
export enum BoxState {
  Gold_CantGet,
  Gold_CanGet,
  Gold_Got,
  Red_CantGet,
  Red_CanGet,
  Red_Got,
}

interface TaskPage {
  /** 0 opens the daily tasks, 1 the tasks of the five blessings. Default: the page that was open before. */
  type?: number;
}

const DAILY_PAGE = 0;
const FIVE_BLESSINGS_PAGE = 1;
/**
 * The first card lies at 5 and each further one 160 lower, so the third is at 5 + 2 * 160 = 325.
 */
const [TOP, STEP] = [5, 160];

/**
 * The keys double as the list of all daily tasks in `checkNormalMissionRedPoint`. The `Record`
 * type makes the compiler demand an entry for a new id.
 */
const ACTIVITY_POINTS: Record<NormalMissionID, number> = {
  [NormalMissionID.Sign]: GameDef.Mission_Sign_AddActive,
  [NormalMissionID.RandomRed]: GameDef.Mission_RandomRedPack_AddActive,
  [NormalMissionID.DailyShare]: GameDef.Mission_DaiyShare_AddActive,
  [NormalMissionID.DailyVideo]: GameDef.Mission_DailyVideo_AddActive,
  [NormalMissionID.DailyGetRed]: GameDef.Mission_DailyGetRedPack_AddActive,
  [NormalMissionID.DailyLevelUp]: GameDef.Mission_DailyLevelUp_AddActive,
  [NormalMissionID.DailyAirDrop]: GameDef.Mission_DailyAirDrop_AddActive,
};

/**
 * Refers to a class that is declared further down. This works because the body runs only when
 * called, after the module has loaded.
 */
const isTaskAvailable = (id: NormalMissionID) =>
  id !== NormalMissionID.DailyLevelUp || WinMission.LevelUpEnable;

/** The older window for the daily tasks. The game now opens `WinNewMission` instead. */
export default class WinMission extends WindowBase<TaskPage> {
  /**
   * At the top level no further level can be gained, so the level-up task could not be completed
   * and is hidden.
   */
  static get LevelUpEnable(): boolean {
    return GameMgr.Inst.level < TOP_LEVEL;
  }

  static checkNormalMissionRedPoint(): boolean {
    // `Object.keys` returns strings, so the ids must become numbers again before they are
    // compared.
    const tasks = Object.keys(ACTIVITY_POINTS).map(Number).filter(isTaskAvailable);
    return tasks.some(id => taskProgress(id).state === MissionState.canGet) || hasBoxToOpen();
  }

  static hasGetState(): boolean {
    return WinMission.checkNormalMissionRedPoint();
  }

  declare contentPane: fui_winMission;
  private _tasks!: TaskCards;
  private _rows: MissionInfo[] = [];
  /**
   * Remembers the page across closing, for a `show` without a `type`.
   */
  private _pageType = DAILY_PAGE;

  override onConstructor(): void {
    this.contentPane = fui_winMission.createInstance();
    const { normalMission, fiveCarMission } = this.contentPane;
    this._tasks = new TaskCards(normalMission.n0, { claimed: id => this._onClaimed(id) });
    for (const [id, card] of this._tasks.cards) {
      card.t_active.text = `活跃度+${ACTIVITY_POINTS[id]}`;
      this._rows.push(new MissionInfo(card));
    }
    this.use(new ActivityBoxes(normalMission.n1));
    this.use(new FiveBlessTasks(fiveCarMission));
  }

  override onAllEvent(): void {
    const pane = this.contentPane;
    pane.btn_back.onClick(this.hide, this);
    pane.btn_normalMission.onClick(() => this._onTab(DAILY_PAGE));
    pane.btn_fiveCarMission.onClick(() => this._onTab(FIVE_BLESSINGS_PAGE));
    const { GAME_NEXTDAY, GAME_SIGN, GAME_SHARE, Game_DailyVideoSuccess } = EventDef;
    // These stay active while the window is closed, so the update must not depend on its being
    // open.
    addPermanentListener(
      [GAME_NEXTDAY, GAME_SIGN, GAME_SHARE, Game_DailyVideoSuccess],
      this.updateNormalMission,
      this,
    );
  }

  override show(page?: TaskPage): void {
    this.contentPane.normalMission.n0.scrollPane?.scrollTop();
    qj_common.tovik.reportEvent(ReportDef.Event_Mission_Open);
    QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.reward);
    super.show();
    this._turnTo(page?.type ?? this._pageType);
    this.updateNormalMission();
  }

  private updateNormalMission(): void {
    this._tasks.refresh();
    for (const [id, card] of this._tasks.cards) {
      card.visible = isTaskAvailable(id);
      // Matched by card and not by index, because sorting changes the order of the rows.
      const row = this._rows.find(({ ui }) => ui === card);
      if (row) row.state = taskProgress(id).state;
    }
    // Hidden cards leave the array for good, so they leave no gap in the stack. Later runs then
    // find no row for them, which the check above allows for.
    this._rows = this._rows.filter(({ ui }) => ui.visible);
    sortAndStack(this._rows, TOP, STEP);
  }

  private _onClaimed(id: NormalMissionID): void {
    // `TaskCards` has already stored the claim at this point, so the state read below is the new
    // one.
    GameMgr.Inst.updateMissionAwardData(ACTIVITY_POINTS[id]);
    // Report the task only when all its stages are claimed. The task of sharing has three.
    if (taskProgress(id).state === MissionState.isGot) GameMgr.Inst.reportNormalMissionGetAward(id);
    this.updateNormalMission();
  }

  private _onTab(page: number): void {
    QJCommonMgr.Inst.playButton();
    // The gate shows its own message when it refuses, and the page then stays as it was.
    if (page === DAILY_PAGE || passesFiveBlessGateOrToast()) this._turnTo(page);
  }

  /**
   * Does not check the gate, so a `show` with type 1 opens the second page directly.
   */
  private _turnTo(page: number): void {
    const pane = this.contentPane;
    this._pageType = page;
    pane.c1.selectedIndex = page;
    // The button of the open page gets 0 and the other gets 1. On page 0 these are 0 and 1, on
    // page 1 they are 1 and 0.
    pane.btn_normalMission.state.selectedIndex = page;
    pane.btn_fiveCarMission.state.selectedIndex = 1 - page;
  }
}
