/*
 * Lists missions from `MissionMgr` on two pages, puts the five-blessings tasks on a third, and
 * lets the player claim rewards. Each list is sorted in place, then setting `numItems` makes the
 * list draw its rows through `updateMissionListUI`. Coins are paid here, red packets in
 * `WinGetRedBagDailyMission`. The update events redraw the lists while the window is open.
 */
import { qj_common } from '../../../../com/index.ts';
import { addPermanentListener } from '../../../control/event/addPermanentListener.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { MissionMgr } from '../../../control/game/MissionMgr.ts';
import type { AchievementMission } from '../../../control/game/missions/AchievementMission.ts';
import { DailyMission } from '../../../control/game/missions/DailyMission.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { MissionState } from '../../../def/MissionState.ts';
import { OpenInterstitialType } from '../../../def/OpenInterstitialType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { SoundDef } from '../../../def/SoundDef.ts';
import { Notice } from '../../component/Notice.ts';
import { type fui_missionItem, fui_winNewMission } from '../../fui/game.ts';
import WinGetCoin from '../reward/WinGetCoin.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';
import { FiveBlessTasks, passesFiveBlessGateOrToast } from './FiveBlessTasks.ts';
import { markMissionClaimed, reportMission } from './markMissionClaimed.ts';
import { PAGE_BY_TASK_STATE } from './taskPages.ts';
import WinGetRedBagDailyMission from './WinGetRedBagDailyMission.ts';

interface MissionPage {
  isFromFiveBless: boolean;
}

/**
 * The values are also the indexes of the controller `c1` and of `_tabButtons`, so all three must
 * keep the same order.
 */
enum Page {
  daily,
  achievements,
  fiveBlessings,
}

const COIN_AWARD_TYPE = 0;

/** Daily missions, achievements and the tasks of the five blessings, on one page each. */
export default class WinNewMission extends WindowBase<MissionPage> {
  declare contentPane: fui_winNewMission;
  private _isFromFiveBless = false;

  override onConstructor(): void {
    const pane = fui_winNewMission.createInstance();
    const missions = MissionMgr.Inst;
    this.contentPane = pane;
    // Looks the mission up when the row is drawn, so it follows the order of the latest sort.
    pane.dailyMission.itemRenderer = (index, row) =>
      this.updateMissionListUI(missions.dailyMission[index], row);
    pane.achievementMission.itemRenderer = (index, row) =>
      this.updateMissionListUI(missions.achievementMission[index], row);
    this.use(new FiveBlessTasks(pane.fiveCarMission));
    this.use(new WhileOpen(this))
      .on(EventDef.Game_DailyMission_UpdateUI, this.initDailyList)
      .on(EventDef.Game_AchievementMission_UpdateUI, this.initAchievementList);
  }

  override onAllEvent(): void {
    this.contentPane.btn_back.onClick(this.hide, this);
    for (const [page, tab] of this._tabButtons.entries()) tab.onClick(() => this.onPageBtn(page));
    // Unlike the list updates above, the red points are also kept up to date while the window is
    // closed.
    addPermanentListener(
      [EventDef.UI_MISSION_RED_POINT, EventDef.GAME_OVER_INIT_ACTIVE],
      this.updateRedPoint,
      this,
    );
  }

  override show(page?: MissionPage): void {
    qj_common.tovik.reportEvent(ReportDef.EVENT_NEWMISSION_OPEN);
    QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.reward);
    super.show();
    // A `show` without a parameter keeps the flag from the last call that had one.
    if (page) this._isFromFiveBless = page.isFromFiveBless;
    this.initUI();
    qj_common.rule_banner.show({});
  }

  private get _tabButtons() {
    const { btn_daily, btn_achievement, btn_fiveBless } = this.contentPane.btnPage;
    return [btn_daily, btn_achievement, btn_fiveBless];
  }

  private initUI(): void {
    // Must come before the lists are filled, because `initAchievementList` looks at the open page.
    // As this turns to one of the other two pages, the achievement rows are not drawn here.
    this._turnTo(this._isFromFiveBless ? Page.fiveBlessings : Page.daily);
    this.initDailyList();
    this.initAchievementList();
    this.contentPane.dailyMission.scrollToView(0);
    this.contentPane.achievementMission.scrollToView(0);
    GameMgr.Inst.requestInviteCount();
  }

  private initDailyList(): void {
    // `sort` changes the shared array itself, which the renderer reads by index. It must be
    // finished before `numItems` is set, or rows would show the old order.
    this.contentPane.dailyMission.numItems = MissionMgr.Inst.dailyMission.sort(claimableFirst).length;
  }

  private initAchievementList(): void {
    const missions = MissionMgr.Inst.achievementMission.sort(claimableFirst);
    const { c1, achievementMission } = this.contentPane;
    // Draw these rows only when their page opens. They would slow down the first opening of the window.
    if (c1.selectedIndex === Page.achievements) achievementMission.numItems = missions.length;
    this.updateRedPoint();
  }

  /**
   * Draws one row from scratch. Rows are reused for other missions, so each field is set in both
   * cases, even if only to an empty text.
   */
  private updateMissionListUI(mission: Mission, row: fui_missionItem): void {
    const { config, state, missionData, toGoFunc } = mission;
    // A daily mission keeps its text and target in its config, an achievement on the mission
    // object itself.
    const { des, condition } = mission instanceof DailyMission ? mission.config : mission;
    const paysCoins = config.awardType === COIN_AWARD_TYPE;
    row.des.text = des;
    row.missionIcon.url = GameDef.PACKAGENAME + config.icon;
    row.awardType.selectedIndex = Number(!paysCoins);
    row.awardValue.text = paysCoins ? config.award : '';
    row.progress.max = condition;
    row.progress.value = missionData;
    row.btnType.selectedPage = state === MissionState.noCompleted ? 'go' : 'claim';
    row.taken.selectedIndex = Number(state === MissionState.isGot);
    row.btn_get.state.selectedPage = PAGE_BY_TASK_STATE[state];
    row.btn_goto.setClick(() => this.onBtnGo(toGoFunc));
    // Holds the mission and not its index, so a later sort cannot make the button claim a
    // different one.
    row.btn_get.setClick(() => this.onBtnGet(mission));
  }

  /** `go` opens the place where the mission can be done. If it is missing, this place is the lobby behind the window. */
  private onBtnGo(go?: () => void): void {
    qj_common.sound.playSound(SoundDef.CLICK);
    if (go) go();
    else this.hide();
  }

  /**
   * Reads the state at the time of the click. An unfinished mission is ignored without a message,
   * and a claimed one shows a notice.
   */
  private onBtnGet(mission: Mission): void {
    const { config, state } = mission;
    const isDaily = mission instanceof DailyMission;
    if (state === MissionState.noCompleted) return;
    if (state === MissionState.isGot) Notice.show('已领取');
    else if (config.awardType !== COIN_AWARD_TYPE)
      ViewMgr.Inst.showWindow(WinGetRedBagDailyMission, { config, isDaily });
    else {
      // The report waits for the callback of the dialog, while the mission is marked at once
      // below. For a red packet, both steps happen when that window pays.
      const callBack = () => reportMission(config.id, isDaily, config.award);
      ViewMgr.Inst.showWindow(WinGetCoin, { value: config.award, callBack });
      markMissionClaimed(config.id, isDaily);
    }
  }

  private onPageBtn(page: Page): void {
    qj_common.sound.playSound(SoundDef.CLICK);
    // A click on the open tab plays the sound but changes nothing.
    if (page === this.contentPane.c1.selectedIndex) return;
    if (page !== Page.fiveBlessings || passesFiveBlessGateOrToast()) this._turnTo(page);
    // Runs after `_turnTo`, since the rows are drawn only if the achievements page is already
    // open. This page has no gate, so the turn cannot have been refused.
    if (page === Page.achievements) this.initAchievementList();
  }

  private _turnTo(page: Page): void {
    this.contentPane.c1.selectedIndex = page;
    // The open tab gets 0 and the others 1.
    for (const [index, tab] of this._tabButtons.entries()) tab.state.selectedIndex = Number(index !== page);
  }

  private updateRedPoint(): void {
    const { btn_daily, btn_achievement, btn_fiveBless } = this.contentPane.btnPage;
    btn_daily.redpoint.selectedIndex = Number(MissionMgr.Inst.checkDailyRedPoint());
    btn_achievement.redpoint.selectedIndex = Number(MissionMgr.Inst.checkAchievementRedPoint());
    btn_fiveBless.redpoint.selectedIndex = Number(MissionMgr.Inst.checkFiveBlessMissionRedPoint());
  }
}

type Mission = DailyMission | AchievementMission;

/**
 * Higher states come first, and `order` decides between equal ones. Two claimable missions with
 * orders 3 and 7 give 0 and then 3 - 7 = -4, so the one with 3 stays in front.
 */
const claimableFirst = (a: Mission, b: Mission) => b.state - a.state || a.config.order - b.config.order;
