import { qj_common } from '../../../../com/index.ts';
import { timers } from '../../../../engine/index.ts';
import { uiRoot } from '../../../../ui/index.ts';
import { addPermanentListener } from '../../../control/event/addPermanentListener.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { playMusicOf } from '../../../control/game/LevelMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { SectMgr } from '../../../control/game/SectMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { BGMSceneType, SoundDef } from '../../../def/SoundDef.ts';
import { oneOf } from '../../../utils/chance.ts';
import { Effect } from '../../component/Effect.ts';
import { Notice } from '../../component/Notice.ts';
import { SectFlyComp } from '../../component/SectFlyComp.ts';
import { fui_SectScene } from '../../fui/game.ts';
import WinSectMessage from '../../windows/sect/WinSectMessage.ts';
import WinSectPersonalMessage from '../../windows/sect/WinSectPersonalMessage.ts';
import WinSectRule from '../../windows/sect/WinSectRule.ts';
import { LobbyScene, OpenLobbyFrom } from '../lobby/LobbyScene.ts';
import { SceneBase } from '../SceneBase.ts';
import { Island, SECT_IDS } from './Island.ts';
import { WorkEntrances } from './WorkEntrances.ts';

const FINGER_SHOWN_MS = 5000;
const FINGER_REPEAT_AFTER_MS = 12_000;
const REFRESH_EVENTS = [
  EventDef.Game_Sect_IdChange,
  EventDef.Game_Sect_MessageRedPointChange,
  EventDef.Game_Sect_levelUp,
  EventDef.Game_Sect_curContributionChange,
  EventDef.Game_Sect_levelRewardLevelUp,
  EventDef.Game_Sect_getDailySalary,
  EventDef.Game_Sect_ServerMessageChange,
];

/** The lake with the islands of the six sects. `show(true)` also offers the sects' own red packet if it is full. */
export class SectScene extends SceneBase<boolean> {
  declare view: fui_SectScene;
  private _islands: Island[] = [];
  private _effects: Effect[] = [];
  private _canShowSectGuide = true;
  private readonly _offerExtraRed = () => {
    if (this.isShowing) SectMgr.Inst.showExtraRed(false);
  };

  /** True until the avatar has landed and the curtain is open. Reward windows wait until then. */
  override get isInPlay(): boolean {
    return SectFlyComp.isFlying || uiRoot.curtain?.onStage === true;
  }

  init(): void {
    const view = fui_SectScene.createInstance();
    this.view = view;
    view.setSize(uiRoot.width, uiRoot.height);
    this.use(new WorkEntrances(view));
    this._islands = SECT_IDS.map(id => new Island(view, id));
    this._effects = [
      new Effect(view.bgEffectContainer, LoadDef.SK_jiemian),
      new Effect(view.btn_sectUp.effectContainer, LoadDef.SK_dongfu, { placeholder: view.btn_sectUp.n11 }),
    ];
    this._updateSectRewardAni();

    view.btn_message.onClick(this._onBtnMessage, this);
    view.btn_rule.onClick(this._onBtnRule, this);
    view.btn_sectUp.onClick(this._onBtnSectUp, this);
    view.btn_close.onClick(this._onClose, this);
    addPermanentListener([EventDef.Game_Sect_IdChange], this._updateSectRewardAni, this);
    addPermanentListener(REFRESH_EVENTS, this._refresh, this);
  }

  override show(offersExtraRed?: boolean): void {
    super.show();
    qj_common.tovik.reportEvent(ReportDef.EVENT_SECT_OPEN);
    qj_common.sound.playMusic(SoundDef.sectBgm);
    for (const effect of this._effects) effect.loop();
    this._refresh();
    this.checkSectGuide();
    SectMgr.Inst.fetchSectDataWithRetry(offersExtraRed ? this._offerExtraRed : undefined);
  }

  override hide(): void {
    super.hide();
    for (const effect of this._effects) effect.hide();
  }

  private _refresh(): void {
    const { view } = this;
    const sect = SectMgr.Inst;
    view.t_visitCount.text = String(sect.sectServerMessage.VisitCount);
    view.t_plunderCount.text = String(sect.sectServerMessage.RavenCount);
    for (const island of this._islands) island.updateRedPoint();
    this._updateSectDesc();
    const hasNews =
      GameMgr.Inst.level >= GameDef.Sect_openLevel && GameDataMgr.Inst.getSect_ShowMessageRedPoint();
    view.btn_message.redPoint.selectedIndex = Number(hasNews);
    view.btn_sectUp.redPoint.selectedIndex = Number(sect.checkSectAdvancedRedPoint());
  }

  private _updateSectDesc(): void {
    const { view } = this;
    const home = SectMgr.Inst.curSectConfig;
    const post = home && SectMgr.Inst.getCurSectAdvancedConfig();
    const percent = Math.floor(Number((100 * (post?.addition ?? 0)).toFixed(2)));
    view.home.selectedIndex = home?.id ?? 0;
    view.t_sectName.text = `宗门:${home?.sect ?? '无'}`;
    view.t_postDesc.text = `职位:${post?.title ?? '无'}`;
    view.t_rewardBuffDesc.text = home ? `奖励加成:${percent}%` : '仙玉加成:0%';
  }

  private _updateSectRewardAni(): void {
    for (const island of this._islands) island.updatePrize();
  }

  /** Points a finger at a sect for some seconds, and repeats this at intervals. */
  private checkSectGuide(): void {
    if (!this._canShowSectGuide) return;
    const { fingerComp } = this.view;
    const island = oneOf(this._islands.filter(({ hasErrandLeft }) => hasErrandLeft));
    fingerComp.visible = island !== undefined;
    if (!island) return;
    const { x, y, width, height } = island.button;
    fingerComp.setXY(x + width / 2, y + height / 2);
    this._canShowSectGuide = false;
    timers.once(FINGER_SHOWN_MS, this._hideFinger, this);
    timers.once(FINGER_REPEAT_AFTER_MS, this._showFingerAgain, this);
  }

  private _hideFinger(): void {
    this.view.fingerComp.visible = false;
  }

  private _showFingerAgain(): void {
    this._canShowSectGuide = true;
    this.checkSectGuide();
  }

  private _onBtnMessage(): void {
    QJCommonMgr.Inst.playButton();
    GameDataMgr.Inst.setSect_ShowMessageRedPoint(false);
    ViewMgr.Inst.showWindow(WinSectMessage);
  }

  private _onBtnRule(): void {
    QJCommonMgr.Inst.playButton();
    ViewMgr.Inst.showWindow(WinSectRule);
  }

  private _onBtnSectUp(): void {
    QJCommonMgr.Inst.playButton();
    if (SectMgr.Inst.curSectConfig) ViewMgr.Inst.showWindow(WinSectPersonalMessage);
    else Notice.show('请先加入一个宗门');
  }

  private _onClose(): void {
    QJCommonMgr.Inst.playButton();
    ViewMgr.Inst.showScene(LobbyScene, { from: OpenLobbyFrom.SectScene });
    playMusicOf(BGMSceneType.lobby);
  }
}
