import { qj_common, TimeUtils } from '../../../../com/index.ts';
import { listen } from '../../../control/event/listen.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { Effect } from '../../component/Effect.ts';
import { Notice } from '../../component/Notice.ts';
import type { fui_missionActiveAward, fui_missionActiveProgress } from '../../fui/game.ts';
import WinGetCoin from '../reward/WinGetCoin.ts';
import type { WindowPart } from '../WindowBase.ts';

/** The pages of a box. */
export enum BoxState {
  Gold_CantGet,
  Gold_CanGet,
  Gold_Got,
  Red_CantGet,
  Red_CanGet,
  Red_Got,
}

const COINS = 0;
const FULL_BAR = 100;

/** As for a box with coins. */
function stateOf(index: number): BoxState {
  const { activeValue, awardIndex } = GameMgr.Inst.data.missionActiveAward;
  if (awardIndex.includes(index)) return BoxState.Gold_Got;
  return GameDef.MissionActiveAward[index].active <= activeValue
    ? BoxState.Gold_CanGet
    : BoxState.Gold_CantGet;
}

const arePointsOfToday = () =>
  TimeUtils.IsSameDay(GameMgr.Inst.data.missionActiveAward.time, QJCommonMgr.Inst.nowTime);

export function hasBoxToOpen(): boolean {
  return (
    arePointsOfToday() &&
    GameDef.MissionActiveAward.some((_, index) => stateOf(index) === BoxState.Gold_CanGet)
  );
}

/** The day's activity points, and the four boxes on their bar. */
export class ActivityBoxes implements WindowPart {
  private readonly _boxes: fui_missionActiveAward[];

  constructor(private readonly _bar: fui_missionActiveProgress) {
    this._boxes = [_bar.progress_0, _bar.progress_1, _bar.progress_2, _bar.progress_3];
    _bar.n1.max = FULL_BAR;
    for (const [index, box] of this._boxes.entries()) {
      const { active, award, type } = GameDef.MissionActiveAward[index];
      box.active.text = active;
      box.award.text = type === COINS ? award : '';
      box.onClick(() => this._open(index));
      new Effect(box.effectContainer, type === COINS ? LoadDef.SK_baoxiang1 : LoadDef.SK_baoxiang2).loop();
    }
    listen([EventDef.UI_MISSION_ACTIVE_PROCESS, EventDef.GAME_NEXTDAY], this.refresh, this);
  }

  onShow(): void {
    if (!arePointsOfToday()) GameMgr.Inst.resetMissionActiveProcess();
    this.refresh();
  }

  private refresh(): void {
    const { activeValue } = GameMgr.Inst.data.missionActiveAward;
    this._bar.total.text = activeValue;
    this._bar.n1.value = activeValue;
    for (const [index, box] of this._boxes.entries()) {
      const first =
        GameDef.MissionActiveAward[index].type === COINS ? BoxState.Gold_CantGet : BoxState.Red_CantGet;
      box.c1.selectedIndex = first + stateOf(index);
    }
  }

  private _open(index: number): void {
    QJCommonMgr.Inst.playButton();
    const { award, type } = GameDef.MissionActiveAward[index];
    const state = stateOf(index);
    if (state === BoxState.Gold_CantGet) Notice.show('不能领取');
    else if (state === BoxState.Gold_Got) Notice.show('已领取');
    else {
      const report = (amount: number) =>
        qj_common.tovik.reportEvent(ReportDef.Event_Mission_ActiveReward, index + 1, amount);
      if (type === COINS)
        ViewMgr.Inst.showWindow(WinGetCoin, { value: award, callBack: () => report(award) });
      else GameMgr.Inst.GetCommonRedBag(report, EnumRedBagChangeType.missionActiveProgress);
      this._markTaken(index);
    }
  }

  private _markTaken(index: number): void {
    GameMgr.Inst.data.missionActiveAward.awardIndex.push(index);
    GameMgr.Inst.SaveData();
    this.refresh();
  }
}
