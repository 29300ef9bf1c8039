import { qj_common } from '../../../../com/index.ts';
import { tweens } from '../../../../engine/index.ts';
import type { UIObject } from '../../../../ui/index.ts';
import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { WifeMgr } from '../../../control/game/WifeMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { Notice } from '../../component/Notice.ts';
import { fui_comp_onerole2, fui_WinWifeDraw } from '../../fui/game.ts';
import WinGetRedBag from '../reward/WinGetRedBag.ts';
import WindowBase from '../WindowBase.ts';
import { showCompanion } from './portraits.ts';

const PULSE_STEP_MS = 800;

/**
 * A picture album of all companions, with a red packet for owning all of them. The parameter is the id of the newest companion,
 * or 0.
 */
export default class WinWifeDraw extends WindowBase<number> {
  declare contentPane: fui_WinWifeDraw;

  override onConstructor(): void {
    this.contentPane = fui_WinWifeDraw.createInstance();
  }

  override onAllEvent(): void {
    this.contentPane.btn_close.onClick(this.hide, this);
    this.contentPane.drawProgress.btn_get.onClick(this._claimAlbumPacket, this);
  }

  override show(newestId?: number): void {
    qj_common.tovik.reportEvent(ReportDef.EVENT_WIFEDRAW_OPEN);
    super.show();
    const { list, drawProgress } = this.contentPane;
    const companions = ConfigMgr.Inst.GetWifeConfigList();
    let owned = 0;
    for (const { id, skin } of companions) {
      const cell = list.getChild(skin);
      if (!(cell instanceof fui_comp_onerole2)) continue;
      const isOwned = WifeMgr.Inst.checkHasWife(id);
      const mist = list.getChild(`${skin}Mist`)!;
      showCompanion(cell, id, isOwned);
      list.getChild(`${skin}Light`)!.visible = isOwned;
      mist.visible = !isOwned;
      if (isOwned) owned++;
      if (id === newestId) this._scrollToAndPulse(cell, mist);
    }
    drawProgress.max = companions.length;
    drawProgress.value = owned;
    this._updateClaimButton();
  }

  override hide(): void {
    this.contentPane.list.scrollPane?.scrollTop();
    super.hide();
  }

  /** Scrolls to `surroundings`, which is large enough to contain both the figure and the name of the companion. */
  private _scrollToAndPulse(cell: UIObject, surroundings: UIObject): void {
    this.contentPane.list.scrollPane?.scrollToView(surroundings);
    tweens.to(cell, { scaleX: 1.5, scaleY: 1.5 }, PULSE_STEP_MS);
    tweens.to(cell, { scaleX: 0.8, scaleY: 0.8 }, PULSE_STEP_MS, { delay: PULSE_STEP_MS });
  }

  private _updateClaimButton(): void {
    const { value: owned, max, btn_get } = this.contentPane.drawProgress;
    if (GameMgr.Inst.data.wifeDrawAward) btn_get.got.selectedPage = 'taken';
    else btn_get.got.selectedPage = owned < max ? 'early' : 'ready';
  }

  private _claimAlbumPacket(): void {
    const { value: owned, max } = this.contentPane.drawProgress;
    QJCommonMgr.Inst.playButton();
    if (GameMgr.Inst.data.wifeDrawAward) Notice.show('已领取');
    else if (owned < max) Notice.show('未集齐仙友');
    else this._handOutPacket();
  }

  private _handOutPacket(): void {
    const redBagValue = GameDataMgr.Inst.getCommonRedbagValue();
    qj_common.tovik.reportEvent(ReportDef.EVENT_WIFE_DRAW_AWARD, redBagValue);
    ViewMgr.Inst.showWindow(WinGetRedBag, { redBagValue, from: EnumRedBagChangeType.wifeDrawAward });
    GameDataMgr.Inst.setWifeDrawAward(true);
    this._updateClaimButton();
  }
}
