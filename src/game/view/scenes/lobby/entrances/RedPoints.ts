import type { Controller } from '../../../../../ui/index.ts';
import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
import { ActiveMgr } from '../../../../control/game/ActiveMgr.ts';
import { BLESSING_TASK_EVENTS } from '../../../../control/game/blessings/tasks.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { LotteryMgr } from '../../../../control/game/LotteryMgr.ts';
import { MissionMgr } from '../../../../control/game/MissionMgr.ts';
import { NewPlayerWelfareMgr } from '../../../../control/game/NewPlayerWelfareMgr.ts';
import { OnlineMgr } from '../../../../control/game/OnlineMgr.ts';
import { SectMgr } from '../../../../control/game/SectMgr.ts';
import { hasEntered } from '../../../../control/game/shared/levelGate.ts';
import { EnumFunctionOpenID } from '../../../../def/EnumFunctionOpenID.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import type { fui_lobbyscene } from '../../../fui/game.ts';
import type { LobbyPart } from '../LobbyPart.ts';

const REFRESH_EVENTS = [
  EventDef.GAME_LEVELUP,
  EventDef.UI_MISSION_RED_POINT,
  EventDef.UI_SIGN_REDPOINT,
  EventDef.MAIN_PHONE_UPDATE,
  EventDef.Game_NewPlayerWelfare_RedPoint,
  EventDef.Game_FunctionOpen_hasGuideList_Change,
  ...BLESSING_TASK_EVENTS,
  EventDef.Game_Sect_MessageRedPointChange,
  EventDef.Game_Sect_curContributionChange,
  EventDef.Game_Sect_levelRewardLevelUp,
  EventDef.Game_Sect_getDailySalary,
  EventDef.Game_Sect_levelUp,
];

/** Updates the red dots on entrances with something to claim, and the signs on entrances that the player hasn't tried. */
export class RedPoints implements LobbyPart {
  constructor(private readonly _view: fui_lobbyscene) {
    addPermanentListener(REFRESH_EVENTS, this.refresh, this);
  }

  refresh(): void {
    const view = this._view;
    const { level, data } = GameMgr.Inst;
    const sect = SectMgr.Inst;
    const lottery = LotteryMgr.inst;
    const hasSects = level >= GameDef.SectGuideLevel;
    const isNew = (from: number, feature: EnumFunctionOpenID) => level >= from && !hasEntered(feature);
    const signWaits = !data.newSignData.isSign || OnlineMgr.Inst.isHaveOnlineReward();
    const marks: [Controller, boolean][] = [
      [view.btn_mission.c1, MissionMgr.Inst.checkMissionRedPoint()],
      [view.btn_newPlayerWelfare.c1, NewPlayerWelfareMgr.Inst.checkRedPoint()],
      [view.btn_bless.redPointState, ActiveMgr.Inst.hasFBTaskCanGet()],
      [view.btn_sect.state, hasSects && (data.sect_ShowMessageRedPoint || sect.checkSectAdvancedRedPoint())],
      [view.btn_moreGame.redPoint, signWaits],
      [view.moreGameComp.btnSign.redpoint, signWaits],
      [view.moreGameComp.btn_winPhone.c1, lottery.lotteryCount > 0 || lottery.canSign],
      [view.btn_sect.guideState, hasSects && !sect.curSectConfig],
      [view.btn_bless.guideState, isNew(GameDef.FiveBlessLevel, EnumFunctionOpenID.fiveBless)],
      [view.btn_judge.guideState, isNew(GameDef.MonkeyLevel, EnumFunctionOpenID.judge)],
      [view.btn_gameCity.guideState, isNew(GameDef.PinballLevel, EnumFunctionOpenID.hoodle)],
      [view.btn_allServerAward.guideState, isNew(GameDef.TenThousand, EnumFunctionOpenID.allServerAward)],
    ];
    for (const [mark, isDue] of marks) mark.selectedIndex = isDue ? 1 : 0;
  }

  /** Rewards for time in the game become available without an event, so check them every second. */
  tick(): void {
    this.refresh();
  }
}
