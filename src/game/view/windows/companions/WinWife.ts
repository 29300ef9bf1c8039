import { qj_common } from '../../../../com/index.ts';
import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { addPermanentListener } from '../../../control/event/addPermanentListener.ts';
import { EventMgr } from '../../../control/event/EventMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { WifeMgr } from '../../../control/game/WifeMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import type { WifeRow } from '../../../model/confvo/peopleRows.ts';
import { Notice } from '../../component/Notice.ts';
import { onTap } from '../../component/taps.ts';
import { fui_WinWife, type fui_winWifeItem } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';
import { MatchSets } from './MatchSets.ts';
import { showCompanion } from './portraits.ts';
import WinGetWifeByVideo from './WinGetWifeByVideo.ts';
import WinWifeDraw from './WinWifeDraw.ts';
import WinWifeMessage from './WinWifeMessage.ts';

export enum EnumWinWifeState {
  heroList = 0,
  match = 1,
}

interface BookPage {
  /** Index of the lobby's slot that the player tapped. A companion can be invited into it. */
  index?: number;
  from?: EnumWinWifeState;
}

const owns = ({ id }: { id: number }) => WifeMgr.Inst.checkHasWife(id);
const hasUnopenedBox = ({ id }: { id: number }) => owns({ id }) && !WifeMgr.Inst.checkHasGetWifeBoxByID(id);

/** The book of all companions and their sets. Companions that the player owns come first. */
export default class WinWife extends WindowBase<BookPage> {
  declare contentPane: fui_WinWife;
  /** A copy, because `_refresh` sorts it. */
  private readonly _config = [...ConfigMgr.Inst.GetWifeConfigList()];
  private _sets!: MatchSets;
  private _index?: number;

  override onConstructor(): void {
    this.contentPane = fui_WinWife.createInstance();
    this.contentPane.list.itemRenderer = (index, item) => this._render(item, this._config[index]);
    this._sets = new MatchSets(this.contentPane.matchList);
  }

  override onAllEvent(): void {
    const { btn_close, btn_draw, switch: tabs } = this.contentPane;
    btn_close.onClick(this.hide, this);
    btn_draw.onClick(this._openPictureAlbum, this);
    onTap(tabs.btn_heroList, () => this._turnTo(EnumWinWifeState.heroList));
    onTap(tabs.btn_Match, () => this._turnTo(EnumWinWifeState.match));
    addPermanentListener([EventDef.WIFE_CHANGE, EventDef.Game_wifeGetBoxListChange], this._refresh, this);
    addPermanentListener([EventDef.Game_wifeMacthRewardChange], this._updateRedPoints, this);
    addPermanentListener([EventDef.Game_WinWifeToView], this._onWon, this);
  }

  override show(page?: BookPage): void {
    super.show();
    qj_common.tovik.reportEvent(ReportDef.EVENT_WIFE_OPEN);
    this._index = page?.index;
    this._turnTo(EnumWinWifeState.heroList);
    if (page?.from === EnumWinWifeState.match) this._turnTo(page.from);
    this._refresh();
    this._sets.refresh();
    qj_common.rule_banner.show();
  }

  override hide(): void {
    super.hide();
    showNewcomersInLobby();
  }

  private _turnTo(page: EnumWinWifeState): void {
    if (page === EnumWinWifeState.match && GameMgr.Inst.level < GameDef.Sect_openLevel) {
      Notice.show('请先解锁宗门');
      return;
    }
    this.contentPane.state.selectedIndex = page;
    this.contentPane.switch.state.selectedIndex = page;
  }

  private _refresh(): void {
    this._config.sort((a, b) => Number(owns(b)) - Number(owns(a)));
    this.contentPane.list.numItems = this._config.length;
    this._updateRedPoints();
  }

  private _updateRedPoints(): void {
    const { btn_draw, switch: tabs } = this.contentPane;
    btn_draw.redPoint.selectedIndex = Number(GameMgr.Inst.data.latestWifeID > 0);
    tabs.wifeRedPoint.selectedIndex = Number(this._config.some(hasUnopenedBox));
    tabs.matchRedPoint.selectedIndex = Number(this._sets.hasReward);
  }

  private _render(item: fui_winWifeItem, companion: WifeRow): void {
    const { id, name } = companion;
    item.state.selectedIndex = Number(owns(companion));
    item.redPoint.selectedIndex = Number(hasUnopenedBox(companion));
    item.inLobby.selectedIndex = Number(GameDataMgr.Inst.getWifesInLobby().includes(id));
    item.t_Name.text = name;
    showCompanion(item.role, id, owns(companion));
    item.setClick(() => this._openCompanion(id));
  }

  private _openCompanion(id: number): void {
    const companions = WifeMgr.Inst;
    const has = companions.checkHasWife(id);
    if (!has && companions.checkCanGetWifeByVideo())
      ViewMgr.Inst.showWindow(WinGetWifeByVideo, { id, count: companions.getGetWifeNeedVideoCount() });
    else ViewMgr.Inst.showWindow(WinWifeMessage, { id, index: this._index, has });
  }

  /** Scrolls to the new companion. Updates the sets too, because one of them could be complete now. */
  private _onWon(id: number): void {
    this.contentPane.list.scrollToView(
      Math.max(
        0,
        this._config.findIndex(companion => companion.id === id),
      ),
    );
    this._sets.refresh();
    // If the player closed this window before the video ended, show the companion in the lobby now.
    if (this.isHide) showNewcomersInLobby();
  }

  private _openPictureAlbum(): void {
    const { latestWifeID } = GameMgr.Inst.data;
    QJCommonMgr.Inst.playButton();
    ViewMgr.Inst.showWindow(WinWifeDraw, latestWifeID);
    if (latestWifeID > 0) GameDataMgr.Inst.setLatestWifeID(0);
    this._updateRedPoints();
  }
}

/** Lets new companions appear in the lobby. Call this when `WinWife` has closed. */
function showNewcomersInLobby(): void {
  if (WifeMgr.Inst.showWifeList.length > 0) EventMgr.Inst.SendEvent(EventDef.Game_ShowNewWife);
}
