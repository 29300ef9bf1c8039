import { qj_common } from '../../../../com/index.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { RoleMgr } from '../../../control/game/RoleMgr.ts';
import { SectMgr } from '../../../control/game/SectMgr.ts';
import { UpState } from '../../../control/game/sect/SectServerMessage.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { Effect } from '../../component/Effect.ts';
import { Notice } from '../../component/Notice.ts';
import { onTap } from '../../component/taps.ts';
import { fui_winSectPersonalMessage } from '../../fui/game.ts';
import { Sweep } from '../shared/Sweep.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';
import { PostPrize } from './PostPrize.ts';
import { PromotionNews } from './PromotionNews.ts';
import WinGetSectSalaryMuch from './WinGetSectSalaryMuch.ts';
import WinSectContributionMessage from './WinSectContributionMessage.ts';
import WinSectPost from './WinSectPost.ts';

/** The player's own page in the sect. Shows their post (rank), the progress to the next post, and the rewards. */
export default class WinSectPersonalMessage extends WindowBase {
  declare contentPane: fui_winSectPersonalMessage;
  private _prize!: PostPrize;
  private _news!: PromotionNews;
  private _promotion!: Effect;

  override onConstructor(): void {
    const pane = fui_winSectPersonalMessage.createInstance();
    this.contentPane = pane;
    this._prize = new PostPrize(pane);
    this._news = new PromotionNews(pane.broadcast);
    this._promotion = new Effect(pane.upEffectContainer, LoadDef.SK_jinsheng);
    new Effect(pane.bgEffectContainer, LoadDef.SK_xianqi).loop();
    this.use(new Sweep(pane.btn_sectUp.effectContainer));
    this.use(new WhileOpen(this))
      .on(EventDef.Game_Sect_levelUp, this._refresh)
      .on(EventDef.Game_Sect_ServerMessageChange, this._refresh)
      .on(EventDef.Game_Sect_curContributionChange, this._refresh)
      .on(EventDef.Game_Sect_levelRewardLevelUp, this._updateSalaryRedPoint);
  }

  override onAllEvent(): void {
    const { btn_close, btn_sectUp, btn_salary, btn_post, btn_contribution } = this.contentPane;
    btn_close.onClick(this.hide, this);
    btn_sectUp.onClick(this._onPromotionTap, this);
    btn_salary.onClick(this._openSalary, this);
    onTap(btn_post, () => ViewMgr.Inst.showWindow(WinSectPost));
    onTap(btn_contribution, () => ViewMgr.Inst.showWindow(WinSectContributionMessage));
  }

  override show(): void {
    super.show();
    const { btn_sectUp, roleComp } = this.contentPane;
    btn_sectUp.touchable = true;
    qj_common.tovik.reportEvent(ReportDef.EVENT_SECT_OPEN_WINADVANCED);
    this._refresh();
    this._updateSalaryRedPoint();
    RoleMgr.Inst.setPlayer(GameMgr.Inst.level, roleComp.roleContainer.displayObject);
  }

  private _refresh(): void {
    const { img_sectName, img_postName, t_levelDesc } = this.contentPane;
    const sect = SectMgr.Inst;
    const post = sect.getCurSectAdvancedConfig();
    if (sect.curSectConfig) img_sectName.url = `${GameDef.PACKAGENAME}name_${sect.curSectConfig.sect}`;
    img_postName.url = post ? `${GameDef.PACKAGENAME}level_${post.title}` : '';
    t_levelDesc.text = `[color=#fff71c][当前等级Lv.${sect.getSect_level()}][/color]宗门等级提升后保底红包金额提升`;
    this._updateContribution();
    this._prize.refresh();
  }

  private _updateContribution(): void {
    const { prog_contribution, btn_sectUp } = this.contentPane;
    const state = SectMgr.Inst.sectServerMessage;
    const isHighest = state.UpState === UpState.highestPost;
    const mayAdvance = state.UpState === UpState.mayAdvance;
    prog_contribution.max = isHighest ? 1 : state.LevelUpSectPoint;
    prog_contribution.value = isHighest ? 1 : state.SectPoint;
    btn_sectUp.state.selectedIndex = Number(mayAdvance);
    btn_sectUp.breathing.setLooping(mayAdvance);
  }

  private _updateSalaryRedPoint(): void {
    this.contentPane.btn_salary.redPoint.selectedIndex = SectMgr.Inst.getSect_isGetDailySalary() ? 0 : 1;
  }

  private _onPromotionTap(): void {
    const { btn_sectUp } = this.contentPane;
    const state = SectMgr.Inst.sectServerMessage.UpState;
    QJCommonMgr.Inst.playButton();
    if (state === UpState.highestPost) Notice.show('已达到最高职务,无法晋升');
    else if (state !== UpState.mayAdvance) Notice.show('宗门贡献不足，参与每日拜访与掠夺可获得贡献');
    else {
      btn_sectUp.touchable = false;
      SectMgr.Inst.Sect_levelUp(
        () => this._celebratePromotion(),
        () => {
          btn_sectUp.touchable = true;
        },
      );
    }
  }

  private _celebratePromotion(): void {
    const sect = SectMgr.Inst;
    this._news.showOwnPromotion(sect.getCurSectAdvancedConfig()?.title ?? '');
    this._promotion.playThenHide(undefined, 'move');
    Notice.show('晋升成功');
    qj_common.tovik.reportEvent(ReportDef.EVENT_SECT_SECTLEVELUP, sect.getSect_level());
  }

  private _openSalary(): void {
    const sect = SectMgr.Inst;
    const open = () =>
      ViewMgr.Inst.showWindow(WinGetSectSalaryMuch, { callBack: () => this._updateSalaryRedPoint() });
    QJCommonMgr.Inst.playButton();
    if (sect.getSect_isGetDailySalary()) Notice.show('今日俸禄已领取，请明日再来');
    else if (sect.isPostKnown) open();
    // The salary depends on the player's post (rank), so ask for it first. If the backend refuses, use the last known post.
    else sect.reqSectServerMessage(open, isLost => (isLost ? Notice.show('网络异常，请稍后再试') : open()));
  }
}
