/*
 * Shows the blessing tasks, keeps their progress current and pays their rewards. Task events and
 * each opening of the page lead to `updateFiveBlessMission`, which writes the state to the cards,
 * sorts them and announces the change for the red point. `_claim` reads that state back from the
 * card, so the card has to be updated before a reward can be claimed. Videos go the long way
 * round: playing one pays nothing here, and the progress arrives through an event.
 */
import { MathUtils, qj_common, TimeUtils } from '../../../../com/index.ts';
import { addPermanentListener } from '../../../control/event/addPermanentListener.ts';
import { EventMgr } from '../../../control/event/EventMgr.ts';
import { ActiveMgr } from '../../../control/game/ActiveMgr.ts';
import {
  BLESSING_TASK_EVENTS,
  blessingTaskProgress,
  isTaskClaimed,
} from '../../../control/game/blessings/tasks.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { progressOf } from '../../../control/game/missions/dailyTasks.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { Offer } from '../../../control/game/videos/Offer.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { ActiveFrom } from '../../../def/ActiveFrom.ts';
import { EnumFBTaskID } from '../../../def/EnumFBTaskID.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { MathType } from '../../../def/MathType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { atHour } from '../../../utils/atHour.ts';
import { Notice } from '../../component/Notice.ts';
import type {
  fui_fbTask_All,
  fui_fbTask_invite,
  fui_fbTask_playOtherGame,
  fui_fbTask_video,
  fui_fbTaskGroup,
} from '../../fui/game.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WinPromotion from '../social/friends/WinPromotion.ts';
import { PartHolder } from '../WindowBase.ts';
import { MissionInfo, sortAndStack } from './MissionInfo.ts';
import { PAGE_BY_TASK_STATE } from './taskPages.ts';

type Card = fui_fbTask_All | fui_fbTask_invite | fui_fbTask_playOtherGame | fui_fbTask_video;

interface Task {
  /**
   * Identifies the task for its progress, its claim record and the report.
   */
  id: EnumFBTaskID;
  card: Card;
  /**
   * The chances that the task pays one, two, three or four parts for the player's collection. Without `parts`, it pays a
   * complete set.
   */
  parts?: { weights: number[]; from: ActiveFrom };
}

const CARD_SPACING = 156;

/** Returns whether the player can do the tasks of the activity "five blessings" now. If not, shows the reason. */
export function passesFiveBlessGateOrToast(): boolean {
  // The level comes first, so a player below it sees the level message even when the activity is
  // closed.
  if (GameMgr.Inst.level < GameDef.OpenActiveLevel)
    Notice.show(`等级不足，活动任务到${GameDef.OpenActiveLevel}级开启`);
  else if (!ActiveMgr.Inst.isActiving()) Notice.show('活动未开启');
  else return true;
  return false;
}

/** The page with the four daily tasks of the five blessings, an activity in which players collect parts of gods. */
export class FiveBlessTasks extends PartHolder {
  private readonly _offer = new Offer();
  private readonly _tasks: Task[];
  /** The cards that are sorted by state. The first task isn't among them, because it always stays on top. */
  private readonly _fiveBlessMission: MissionInfo[];

  constructor(private readonly _page: fui_fbTaskGroup) {
    super();
    // Keeps the countdown moving once per second; `onShow` also draws it directly, so it needn't
    // wait for the first tick.
    this.use(new WhileOpen(this)).every(1000, this._updateRefreshTime);
    this._tasks = tasksOf(_page);
    // Skips index 0, which relies on `tasksOf` listing the `all` task first.
    this._fiveBlessMission = this._tasks.slice(1).map(({ card }) => new MissionInfo(card));
    for (const task of this._tasks) {
      task.card.btn_get.onClick(() => this._claim(task));
      task.card.btn_hasGet.onClick(() => Notice.show('今日已领取，请明日再来'));
    }
    _page.task_all.btn_going.onClick(() => Notice.show('任务正在进行中'));
    _page.task_invite.btn_share.onClick(() => ViewMgr.Inst.showWindow(WinPromotion));
    // This card and the video card start videos in the same way and differ only in the id passed
    // along.
    _page.task_playOtherGame.btn_toGo.onClick(() => this._playVideo(ReportDef.FIVE_BLESS_TASK_PlayOtherGAme));
    _page.task_video.btn_toGo.onClick(() => this._playVideo(ReportDef.FIVE_BLESS_TASK_VIDEO));
    addPermanentListener(BLESSING_TASK_EVENTS, this.updateFiveBlessMission, this);
  }

  override onShow(): void {
    super.onShow();
    const { task_playOtherGame, absent } = this._page;
    task_playOtherGame.visible = GameMgr.Inst.misleadVideoFlag;
    // Exactly one of the two is visible: `absent` takes the place of the card when that is
    // switched off.
    absent.visible = !task_playOtherGame.visible;
    this.updateFiveBlessMission();
    this._updateRefreshTime();
  }

  updateFiveBlessMission(): void {
    for (const task of this._tasks) {
      const standing = blessingTaskProgress(task.id);
      // Turns the raw count, the target and the claim record into the state and the numbers for
      // the bar.
      const { state, count, target } = progressOf(standing.count, standing.target, isTaskClaimed(task.id));
      task.card.taskState.selectedPage = PAGE_BY_TASK_STATE[state];
      task.card.progress_task.max = target;
      task.card.progress_task.value = count;
      // Finds nothing for the first task, which isn't sorted; its card is still updated above.
      const row = this._fiveBlessMission.find(({ ui }) => ui === task.card);
      if (row) row.state = state;
    }
    // Runs after the loop, because sorting needs the new state of all the cards.
    sortAndStack(this._fiveBlessMission, CARD_SPACING, CARD_SPACING);
    // Sorting may have moved the hidden card, so its substitute must take over the new height
    // afterwards.
    this._page.absent.y = this._page.task_playOtherGame.y;
    EventMgr.Inst.SendEvent(EventDef.UI_MISSION_RED_POINT);
  }

  private _updateRefreshTime(): void {
    const now = QJCommonMgr.Inst.nowTime;
    // Hour 24 is the end of the current day, so at 22:30 an hour and a half remains.
    this._page.task_all.t_time.text = `刷新时间：${TimeUtils.getHHMMSS(atHour(now, 24) - now)}`;
  }

  private _claim({ id, parts, card }: Task): void {
    // The page set by the last update serves as the state; a tap on a card that isn't ready ends
    // here silently.
    if (card.taskState.selectedPage !== 'ready') return;
    QJCommonMgr.Inst.playButton();
    // Check again, because the collection phase can end while the page is open.
    if (!passesFiveBlessGateOrToast()) return;
    // The claim is recorded before anything is paid out.
    GameDataMgr.Inst.addDailyFBTaskGetCountById(id);
    // The random index starts at 0, so 1 is added: with weights 0.7, 0.15, 0.1 and 0.05, index 0
    // gives one part in 70% of cases and index 3 gives four parts in 5%. Without `parts`, the 1
    // stands for one complete set.
    const count = parts ? MathUtils.GetRandomIndexByWeight(parts.weights) + 1 : 1;
    if (parts) ActiveMgr.Inst.getPartByTaskByNum(count, parts.from);
    else {
      ActiveMgr.Inst.changeCurrencyFiveBlessCar(MathType.add);
      ViewMgr.Inst.openGetFiveCar();
    }
    // For tasks with `parts` the count is a number of parts, otherwise a number of sets.
    qj_common.tovik.reportEvent(ReportDef.FIVE_BLESS_TASK_GetReward, id, count);
  }

  /** Needs no callback, because `QJCommonMgr` counts the video and sends an event that updates this page. */
  private _playVideo(id: number): void {
    if (passesFiveBlessGateOrToast()) this._offer.playVideo({ id, isRepeatable: true });
  }
}

function tasksOf(page: fui_fbTaskGroup): Task[] {
  // The `all` task must stay first, because the constructor leaves index 0 out of the sorting.
  // With these weights, an invitation pays 2.5 parts on average (0.2 + 0.6 + 0.9 + 0.8) and the
  // other game 1.5 (0.7 + 0.3 + 0.3 + 0.2).
  return [
    { id: EnumFBTaskID.all, card: page.task_all },
    {
      id: EnumFBTaskID.playOtherGame,
      card: page.task_playOtherGame,
      parts: { weights: [0.7, 0.15, 0.1, 0.05], from: ActiveFrom.TaskVideo },
    },
    {
      id: EnumFBTaskID.invite,
      card: page.task_invite,
      parts: { weights: [0.2, 0.3, 0.3, 0.2], from: ActiveFrom.TaskInvited },
    },
    { id: EnumFBTaskID.video, card: page.task_video },
  ];
}
