/*
 * Keeps the playing-time part of the sign-in window up to date and hands out its rewards one at a
 * time. It refreshes once a second while the window is open, and also on showing and on the
 * reward-state event. Each refresh asks `OnlineMgr` again, with the indexes of `progConfig` as
 * step numbers. A claim opens `WinOnlineRedBag`, whose callback marks the step as claimed.
 */
import { TimeUtils } from '../../../../com/index.ts';
import { addPermanentListener } from '../../../control/event/addPermanentListener.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { OnlineMgr, STEP_CLAIMED } from '../../../control/game/OnlineMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { onlyOnSameDay } from '../../../control/game/save/access.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EnumOnlineTaskState } from '../../../def/EnumOnlineTaskState.ts';
import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { Notice } from '../../component/Notice.ts';
import type { fui_winSign } from '../../fui/game.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import { PartHolder } from '../WindowBase.ts';
import WinOnlineRedBag from './WinOnlineRedBag.ts';

/** The positions of the four rewards on the progress bar, as shares of its length. */
const progConfig = [0.18, 0.45, 0.72, 1];
const BAR_RESOLUTION = 10_000;

/** Shows in the sign-in window how long the player has played today, and the next red packet for playing time. */
export class OnlineRewards extends PartHolder {
  constructor(private readonly _pane: fui_winSign) {
    super();
    this.use(new WhileOpen(this)).every(1000, this.updateOnlineProg);
    _pane.prog_onlineTime.max = BAR_RESOLUTION;
    _pane.btn_get.onClick(this._claim, this);
    addPermanentListener([EventDef.Game_OnlineRewardState_Change], this._updateTaskState, this);
  }

  override onShow(): void {
    super.onShow();
    this._updateTaskState();
  }

  override onHide(): void {
    super.onHide();
    this._pane.btn_get.breathing.stop();
  }

  private _updateTaskState(): void {
    // With steps 0 and 1 claimed this gives 2. With none claimed `lastIndexOf` returns -1, which
    // gives 0.
    this._pane.prog_onlineTime.state.selectedIndex =
      rewardStates().lastIndexOf(EnumOnlineTaskState.hasGet) + 1;
    // The listener also runs while the window is closed. The bar can wait then, because `onShow`
    // comes through here again.
    if (this._pane.onStage) this.updateOnlineProg();
  }

  private updateOnlineProg(): void {
    const { prog_onlineTime, btn_get, allTaken } = this._pane;
    const online = OnlineMgr.Inst;
    const isReady = online.isHaveOnlineReward();
    // The first step that is not due yet. A ready step may precede it, so the button can offer one
    // reward while its timer counts down to the next.
    const next = rewardStates().indexOf(EnumOnlineTaskState.canNotGet);
    prog_onlineTime.value = barShareAt(online.getOnlineTime()) * BAR_RESOLUTION;
    btn_get.visible = isReady || next >= 0;
    allTaken.visible = !btn_get.visible;
    btn_get.state.selectedIndex = Number(isReady);
    btn_get.breathing.setLooping(isReady);
    // After the last step there is nothing to count down to, and -1 must not be used as a step
    // below.
    if (next < 0) return;
    btn_get.t_time.text = TimeUtils.getTimeHHMMSS0(
      online.getOnlineTaskTimeMsById(next) - online.getOnlineTime(),
    );
  }

  private _claim(): void {
    QJCommonMgr.Inst.playButton();
    const step = rewardStates().indexOf(EnumOnlineTaskState.canGet);
    if (step < 0) {
      Notice.show('还不够时间，请稍后再领');
      return;
    }
    ViewMgr.Inst.showWindow(WinOnlineRedBag, {
      redBagValue: GameDataMgr.Inst.getCommonRedbagValue(),
      callBack: onlyOnSameDay(() => OnlineMgr.Inst.setOnlineRewardState(step, STEP_CLAIMED)),
      from: EnumRedBagChangeType.onlineTaskReward,
    });
  }
}

function rewardStates(): EnumOnlineTaskState[] {
  return progConfig.map((_, step) => OnlineMgr.Inst.getOnlineRewardStateById(step));
}

/** Returns the filled share of the progress bar after `time` ms of play. Between two rewards, the bar grows evenly. */
function barShareAt(time: number): number {
  // The start of the current stretch. If the first two rewards were due at 100 and 300, a time of
  // 200 would give 0.18 + 100 * 0.27 / 200 = 0.315, which the caller shows as 3150 of 10,000.
  let [lastTime, lastShare] = [0, 0];
  for (const [step, share] of progConfig.entries()) {
    const due = OnlineMgr.Inst.getOnlineTaskTimeMsById(step);
    if (time < due) return lastShare + ((time - lastTime) * (share - lastShare)) / (due - lastTime);
    [lastTime, lastShare] = [due, share];
  }
  return 1;
}
