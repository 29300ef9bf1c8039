import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
import { EventMgr } from '../../../../control/event/EventMgr.ts';
import { AllServerAwardActiveMgr } from '../../../../control/game/AllServerAwardActiveMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { markEnteredIfUnlocked, passesLevelGateOrToast } from '../../../../control/game/shared/levelGate.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EnumFunctionOpenID } from '../../../../def/EnumFunctionOpenID.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { Notice } from '../../../component/Notice.ts';
import { onTap } from '../../../component/taps.ts';
import type { fui_BtnAllServerAward } from '../../../fui/game.ts';
import WinAllServerAwardActive from '../../../windows/luck/WinAllServerAwardActive.ts';
import type { LobbyPart } from '../LobbyPart.ts';

/** The lobby button for the jackpot, a lottery. Shows whether there has been a draw that the player hasn't seen. */
export class JackpotEntrance implements LobbyPart {
  constructor(private readonly _view: fui_BtnAllServerAward) {
    onTap(_view, () => this._enter());
    addPermanentListener([EventDef.Game_OpenAllServerAward], this._enter, this);
    addPermanentListener([EventDef.UI_ALLSERVERAWARD_ENTER], this._showDrawn, this);
    addPermanentListener([EventDef.UI_ALLSERVERAWARD_ENTER_INIT], this._showWhetherUnseenDraw, this);
    this._showAlreadyLoadedRound();
  }

  refresh(): void {
    this._view.visible = GameMgr.Inst.allServerAwardOpenFlag;
  }

  /** Shows the jackpot's data if it arrived before the lobby was created. */
  private _showAlreadyLoadedRound(): void {
    const jackpot = AllServerAwardActiveMgr.Inst;
    if (!jackpot.needInitAllSerAwardEnterInLobby) return;
    jackpot.needInitAllSerAwardEnterInLobby = false;
    this._showWhetherUnseenDraw();
    EventMgr.Inst.SendEvent(EventDef.Game_AllServerAwardBroadcast, [jackpot.top3AwardBroadCastArr]);
  }

  private _showWhetherUnseenDraw(): void {
    const round = AllServerAwardActiveMgr.Inst.allSerAwardActiveData;
    if (!round) return;
    this._showDrawn(round.phase > GameMgr.Inst.data.allServerAwardPhase && round.lastAwardList.length > 0);
  }

  private _showDrawn(isDrawn: boolean): void {
    this._view.c1.selectedPage = isDrawn ? 'drawn' : 'running';
  }

  private _enter(): void {
    const feature = EnumFunctionOpenID.allServerAward;
    if (!passesLevelGateOrToast(feature)) return;
    // A tap on a mission also runs `_enter`, even if the jackpot is switched off. So check the switch here.
    const isOn = GameMgr.Inst.allServerAwardOpenFlag;
    if (isOn) {
      markEnteredIfUnlocked(feature);
      this._showDrawn(false);
    }
    const round = AllServerAwardActiveMgr.Inst.allSerAwardActiveData;
    if (!isOn || !round) {
      Notice.show('活动未开启');
      return;
    }
    AllServerAwardActiveMgr.Inst.markRoundSeen(round);
    ViewMgr.Inst.showWindow(WinAllServerAwardActive);
  }
}
