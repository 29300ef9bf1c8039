import { platform, qj_common } from '../../../../../com/index.ts';
import type { UIObject } from '../../../../../ui/index.ts';
import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { goToSpinTable } from '../../../../control/game/missions/goActions.ts';
import { NewPlayerWelfareMgr } from '../../../../control/game/NewPlayerWelfareMgr.ts';
import { markEnteredIfUnlocked } from '../../../../control/game/shared/levelGate.ts';
import type { WindowClass } from '../../../../control/screens.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EnumFunctionOpenID } from '../../../../def/EnumFunctionOpenID.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import { Notice } from '../../../component/Notice.ts';
import { onTap } from '../../../component/taps.ts';
import type { fui_lobbyscene } from '../../../fui/game.ts';
import WinGameCity from '../../../windows/arcade/WinGameCity.ts';
import WinRank from '../../../windows/dividends/WinRank.ts';
import WinLottery from '../../../windows/luck/WinLottery.ts';
import WinNewMission from '../../../windows/missions/WinNewMission.ts';
import WinPersonalCenter from '../../../windows/missions/WinPersonalCenter.ts';
import WinSign from '../../../windows/missions/WinSign.ts';
import WinLevelReward from '../../../windows/newcomer/WinLevelReward.ts';
import WinNewPlayerWelfare from '../../../windows/newcomer/WinNewPlayerWelfare.ts';
import winGM from '../../../windows/pastimes/winGM.ts';
import WinHaggle from '../../../windows/social/bargains/WinHaggle.ts';
import WinFriendRedBag from '../../../windows/social/friends/WinFriendRedBag.ts';
import WinPlayOtherGame from '../../../windows/social/otherGames/WinPlayOtherGame.ts';
import { GarageScene } from '../../pastimes/GarageScene.ts';
import { SectScene } from '../../sect/SectScene.ts';
import type { LobbyPart } from '../LobbyPart.ts';

const REPORT_VALUE_FROM_LOBBY = '2';

const opening = (window: WindowClass) => () => ViewMgr.Inst.showWindow(window);

/**
 * Connects the lobby's simple buttons with the features that they open. Buttons with more behavior have their own classes, such
 * as `QuizEntrance`.
 */
export class Entrances implements LobbyPart {
  constructor(private readonly _view: fui_lobbyscene) {
    const drawer = _view.moreGameComp;
    const ways: [UIObject, () => void][] = [
      [_view.btn_messageComp, opening(WinPersonalCenter)],
      [_view.btn_newPlayerWelfare, opening(WinNewPlayerWelfare)],
      [_view.btn_levelReward, opening(WinLevelReward)],
      [_view.btn_outGame, opening(WinPlayOtherGame)],
      [_view.btn_mission, () => ViewMgr.Inst.showWindow(WinNewMission, { isFromFiveBless: false })],
      [_view.btn_spinTable, openWheel],
      [_view.btn_gameCity, openArcade],
      [_view.btn_sect, openSect],
      [_view.btn_garage, () => ViewMgr.Inst.showScene(GarageScene)],
      [_view.btn_GM, opening(winGM)],
      [_view.btn_moreGame.moreGame, () => this._setDrawer(true)],
      [drawer.touch_close, () => this._setDrawer(false)],
      [drawer.btn_close, () => this._setDrawer(false)],
      [drawer.btnSign, opening(WinSign)],
      [drawer.btnRank, opening(WinRank)],
      [drawer.btn_levelReward, opening(WinLevelReward)],
      [drawer.btn_winPhone, opening(WinLottery)],
      [drawer.btn_friendredbag, openFriends],
      [drawer.btn_haggle, openBargains],
    ];
    for (const [entrance, open] of ways) onTap(entrance, open);
    _view.btn_GM.visible = platform.testDebug;
    addPermanentListener(
      [EventDef.GAME_LEVELUP, EventDef.Game_NewPlayerWelfare_EnterVisible],
      this.refresh,
      this,
    );
  }

  refresh(): void {
    const view = this._view;
    for (const entrance of [view.btn_spinTable, view.btn_moreGame, view.btn_mission, view.group_other])
      entrance.visible = !platform.noMoney;
    view.btn_outGame.visible = !platform.noMoney && qj_common.platform.offersOtherApps;
    view.btn_newPlayerWelfare.visible = NewPlayerWelfareMgr.Inst.isValid();
    view.btn_garage.t_total.text = `Lv.${GameMgr.Inst.level}`;
  }

  private _setDrawer(isOpen: boolean): void {
    const drawer = this._view.moreGameComp;
    drawer.state.selectedPage = isOpen ? 'open' : 'closed';
    drawer.touchable = isOpen;
  }
}

function openWheel(): void {
  goToSpinTable();
  qj_common.tovik.reportEvent(ReportDef.EVENT_SpinTable_Open, REPORT_VALUE_FROM_LOBBY);
}

function openArcade(): void {
  if (!markEnteredIfUnlocked(EnumFunctionOpenID.hoodle)) return;
  qj_common.tovik.reportEvent(ReportDef.EVENT_GAMECITY_OPEN);
  ViewMgr.Inst.showWindow(WinGameCity, { isShowGuide: true });
}

function openSect(): void {
  if (markEnteredIfUnlocked(EnumFunctionOpenID.sect)) ViewMgr.Inst.showScene(SectScene, true);
}

function openFriends(): void {
  ViewMgr.Inst.showWindow(WinFriendRedBag);
  qj_common.tovik.reportEvent(ReportDef.EVENT_Invite_Open, REPORT_VALUE_FROM_LOBBY);
}

function openBargains(): void {
  if (!GameMgr.Inst.haggleOpenFlag) {
    Notice.show('好友砍价功能维护中');
    return;
  }
  ViewMgr.Inst.showWindow(WinHaggle);
  qj_common.tovik.reportEvent(ReportDef.Event_Haggle_Open, REPORT_VALUE_FROM_LOBBY);
}
