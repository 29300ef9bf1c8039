import { qj_common } from '../../../../com/index.ts';
import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { EventMgr } from '../../../control/event/EventMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { WifeMgr } from '../../../control/game/WifeMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { Effect } from '../../component/Effect.ts';
import { Notice } from '../../component/Notice.ts';
import { fui_winWifeMessage } from '../../fui/game.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';
import { showCompanion } from './portraits.ts';
import WinWifeBoxReward from './WinWifeBoxReward.ts';

interface ShownCompanion {
  id: number;
  /** Index of the lobby's slot into which the companion can be invited. */
  index?: number;
  has: boolean;
}

/** Introduces one companion. The player can open the companion's box and invite the companion to the lobby. */
export default class WinWifeMessage extends WindowBase<ShownCompanion> {
  declare contentPane: fui_winWifeMessage;
  private _shown!: ShownCompanion;

  override onConstructor(): void {
    this.contentPane = fui_winWifeMessage.createInstance();
    new Effect(this.contentPane.btn_wifeBox.effectContainer, LoadDef.SK_baoxiang).loop();
    this.use(new WhileOpen(this)).on(EventDef.Game_wifeGetBoxListChange, this._updateBox);
  }

  override onAllEvent(): void {
    const { btn_close, btn_Show, btn_invite, btn_wifeBox } = this.contentPane;
    btn_close.onClick(this.hide, this);
    btn_Show.onClick(this.hide, this);
    btn_invite.onClick(this._inviteToLobby, this);
    btn_wifeBox.onClick(this._openBox, this);
  }

  override show(shown?: ShownCompanion): void {
    super.show();
    const companion = shown?.id && ConfigMgr.Inst.GetWifeConfigById(shown.id);
    if (!companion) {
      this.hide();
      return;
    }
    this._shown = shown;
    const { t_name, t_talk, infoComp, role, inLobby } = this.contentPane;
    t_name.text = companion.name;
    t_talk.text = companion.dialog?.[0] ?? '';
    infoComp.t_intro.text = companion.intro;
    infoComp.t_LiteraryQuotation.text = companion.LiteraryQuotation;
    showCompanion(role, shown.id);
    this._updateBox();
    const isPresent = GameDataMgr.Inst.getWifesInLobby().includes(shown.id);
    inLobby.selectedIndex = Number(shown.index === undefined || !shown.has || isPresent);
    qj_common.rule_banner.show();
  }

  private get _hasUnopenedBox(): boolean {
    return this._shown.has && !WifeMgr.Inst.checkHasGetWifeBoxByID(this._shown.id);
  }

  private _updateBox(): void {
    this.contentPane.btn_wifeBox.state.selectedIndex = Number(this._hasUnopenedBox);
  }

  private _openBox(): void {
    QJCommonMgr.Inst.playButton();
    if (this._hasUnopenedBox) ViewMgr.Inst.showWindow(WinWifeBoxReward, { id: this._shown.id });
    else Notice.show('已领取奖励');
  }

  private _inviteToLobby(): void {
    const { index, id } = this._shown;
    this.hide();
    if (index !== undefined) GameDataMgr.Inst.replaceWifesInLobby(index, id);
    EventMgr.Inst.SendEvent(EventDef.WIFE_CHANGE);
  }
}
