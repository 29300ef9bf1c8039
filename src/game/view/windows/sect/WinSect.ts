import { qj_common } from '../../../../com/index.ts';
import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { LevelMgr } from '../../../control/game/LevelMgr.ts';
import { SectMgr } from '../../../control/game/SectMgr.ts';
import { type ErrandRules, errandRulesByCamp, VISIT } from '../../../control/game/sect/errands.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { SectOrigin } from '../../../def/SectOrigin.ts';
import type { SectRow } from '../../../model/confvo/peopleRows.ts';
import { SectFlyComp } from '../../component/SectFlyComp.ts';
import { fui_winSect } from '../../fui/game.ts';
import { ExtraPacketBar } from '../shared/ExtraPacketBar.ts';
import { Sweep } from '../shared/Sweep.ts';
import WinTipCommon from '../tips/WinTipCommon.ts';
import WindowBase from '../WindowBase.ts';
import { hallPicture, shorePicture } from './pictures.ts';
import WinOutSect from './WinOutSect.ts';
import WinSectPersonalMessage from './WinSectPersonalMessage.ts';

/** The minimum reward of a successful plunder, as a share of `gold_video`, the coins that the player gets for a video. */
const MIN_PLUNDER_REWARD_SHARE = 0.8;

/** Introduces a sect, with a button to join, visit or plunder it. */
export default class WinSect extends WindowBase<{ id: number }> {
  declare contentPane: fui_winSect;
  private _sect!: SectRow;
  private _errand?: ErrandRules;

  override onConstructor(): void {
    this.contentPane = fui_winSect.createInstance();
    this.use(new Sweep(this.contentPane.btn_operate.effectContainer));
    this.use(new ExtraPacketBar(this.contentPane.extraRed, SectMgr.Inst.extraPacket, { refreshes: true }));
  }

  override onAllEvent(): void {
    const { btn_operate, btn_outSect, btn_close } = this.contentPane;
    btn_operate.onClick(this._onOperate, this);
    btn_outSect.onClick(this._onBtnOutSect, this);
    btn_close.onClick(this.hide, this);
  }

  override show(which?: { id: number }): void {
    super.show();
    const sect = which?.id && ConfigMgr.Inst.GetSectConfigById(which.id);
    if (!sect) {
      this.hide();
      return;
    }
    this._sect = sect;
    const pane = this.contentPane;
    pane.sectType.selectedIndex = sect.difference === 0 ? 0 : 1;
    pane.t_title.text = sect.sect;
    pane.t_desc.text = sect.tips;
    pane.t_leaderName.text = sect.name;
    pane.img_leader.url = GameDef.PACKAGENAME + sect.name;
    pane.img_hall.url = hallPicture(sect.id);
    pane.img_shore.url = shorePicture(sect.id);
    this._updateBtnOperate();
    qj_common.rule_banner.show();
  }

  private _updateBtnOperate(): void {
    const { OperateState, btn_operate, t_coinCount, btn_outSect } = this.contentPane;
    const fields = GameDataMgr.Inst;
    this._errand = errandRulesByCamp(this._sect.id);
    OperateState.selectedPage = this._errand?.kind ?? 'join';
    btn_operate.state.selectedPage = this._errand?.kind ?? 'join';
    t_coinCount.text = String(Math.floor(MIN_PLUNDER_REWARD_SHARE * LevelMgr.Inst.config.gold_video));
    btn_outSect.visible = fields.getSect_belong() === this._sect.id && fields.getSect_outSectCount() === 0;
  }

  private _onOperate(): void {
    const { id } = this._sect;
    this.hide();
    if (!this._errand) this._join();
    else if (this._errand === VISIT) SectMgr.Inst.GotoVisitSect(id, SectOrigin.sect);
    else SectMgr.Inst.GotoPlunderSect(id, SectOrigin.sect);
  }

  private _join(): void {
    const { id, sect } = this._sect;
    GameDataMgr.Inst.setSect_belong(id);
    qj_common.tovik.reportEvent(ReportDef.EVENT_SECT_ADDSECT, id);
    SectFlyComp.Inst.show(id, () => {
      ViewMgr.Inst.showWindow(WinSectPersonalMessage);
      ViewMgr.Inst.showWindow(WinTipCommon, {
        desc: `恭喜你加入${sect}，参与每日宗门拜访与掠夺可获取大量仙玉与红包奖励`,
      });
    });
  }

  private _onBtnOutSect(): void {
    this.hide();
    ViewMgr.Inst.showWindow(WinOutSect);
  }
}
