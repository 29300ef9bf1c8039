/*
 * Compares the day's activity points with the thresholds in `GameDef.MissionActiveAward` and lets
 * the player open the reward boxes reached. The position of a box links everything: its component,
 * its configuration row, and its entry in the saved `awardIndex`. State is computed from the saved
 * data for drawing, for taps and for `hasBoxToOpen`, so these agree. Showing the part first resets
 * points from another day, then redraws.
 */
import { qj_common, TimeUtils } from '../../../../com/index.ts';
import { addPermanentListener } from '../../../control/event/addPermanentListener.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { missionStateOf } from '../../../control/game/missions/missionStateOf.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { MissionState } from '../../../def/MissionState.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { Effect } from '../../component/Effect.ts';
import { Notice } from '../../component/Notice.ts';
import type { fui_missionActiveAward, fui_missionActiveProgress } from '../../fui/game.ts';
import WinGetCoin from '../reward/WinGetCoin.ts';
import type { WindowPart } from '../WindowBase.ts';
import { PAGE_BY_TASK_STATE } from './taskPages.ts';

const COIN_BOX_TYPE = 0;
const POINTS_OF_FULL_BAR = 100;

function boxState(index: number): MissionState {
  const { activeValue, awardIndex } = GameMgr.Inst.data.missionActiveAward;
  // A box depends on the points, its own threshold and whether its index is among those already
  // taken.
  return missionStateOf(activeValue, GameDef.MissionActiveAward[index].active, awardIndex.includes(index));
}

const arePointsOfToday = () =>
  TimeUtils.IsSameDay(GameMgr.Inst.data.missionActiveAward.time, QJCommonMgr.Inst.nowTime);

export function hasBoxToOpen(): boolean {
  // The day is checked first, because old points stay saved until `onShow` resets them and could
  // otherwise announce a box from an earlier day.
  return (
    arePointsOfToday() &&
    GameDef.MissionActiveAward.some((_, index) => boxState(index) === MissionState.canGet)
  );
}

/** Shows today's activity points, and the four reward boxes on their progress bar. */
export class ActivityBoxes implements WindowPart {
  private readonly _boxes: fui_missionActiveAward[];

  constructor(private readonly _bar: fui_missionActiveProgress) {
    // Must keep the order of `GameDef.MissionActiveAward`, since the index in this array selects
    // the threshold and reward, and is the one saved as taken.
    this._boxes = [_bar.progress_0, _bar.progress_1, _bar.progress_2, _bar.progress_3];
    _bar.n1.max = POINTS_OF_FULL_BAR;
    for (const [index, box] of this._boxes.entries()) {
      const { active, award, type } = GameDef.MissionActiveAward[index];
      box.active.text = active;
      // Only coin boxes show an amount; the amount of a packet reaches this class later, through
      // the report callback.
      box.award.text = type === COIN_BOX_TYPE ? award : '';
      box.onClick(() => this._open(index));
      new Effect(
        box.effectContainer,
        type === COIN_BOX_TYPE ? LoadDef.SK_baoxiang1 : LoadDef.SK_baoxiang2,
      ).loop();
    }
    addPermanentListener([EventDef.UI_MISSION_ACTIVE_PROCESS, EventDef.GAME_NEXTDAY], this.refresh, this);
  }

  onShow(): void {
    // Has to come before `refresh`, or the bar and boxes would be drawn with points from another
    // day.
    if (!arePointsOfToday()) GameMgr.Inst.resetMissionActiveProcess();
    this.refresh();
  }

  private refresh(): void {
    const { activeValue } = GameMgr.Inst.data.missionActiveAward;
    this._bar.total.text = activeValue;
    this._bar.n1.value = activeValue;
    for (const [index, box] of this._boxes.entries()) {
      const content = GameDef.MissionActiveAward[index].type === COIN_BOX_TYPE ? 'coins' : 'packet';
      // The page name is the content, a space and the state's page, so the component's pages must
      // be named in exactly this way.
      box.c1.selectedPage = `${content} ${PAGE_BY_TASK_STATE[boxState(index)]}`;
    }
  }

  private _open(index: number): void {
    QJCommonMgr.Inst.playButton();
    const { award, type } = GameDef.MissionActiveAward[index];
    const state = boxState(index);
    if (state === MissionState.noCompleted) Notice.show('不能领取');
    else if (state === MissionState.isGot) Notice.show('已领取');
    else {
      // Passed on as a callback, because the amount of a packet isn't known here. Boxes are
      // reported from 1, so index 0 is sent as 1.
      const report = (amount: number) =>
        qj_common.tovik.reportEvent(ReportDef.Event_Mission_ActiveReward, index + 1, amount);
      if (type === COIN_BOX_TYPE)
        ViewMgr.Inst.showWindow(WinGetCoin, { value: award, callBack: () => report(award) });
      else GameMgr.Inst.GetCommonRedBag(report, EnumRedBagChangeType.missionActiveProgress);
      // Marked without waiting for the reward's callback, and before `refresh`, which reads the
      // saved state.
      GameMgr.Inst.markActivityBoxTaken(index);
      this.refresh();
    }
  }
}
