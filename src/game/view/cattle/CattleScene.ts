import { MathUtils, qj_common } from '../../../com/index.ts';
import { uiRoot } from '../../../ui/index.ts';
import { CattleRules } from '../../control/game/CattleRules.ts';
import { playMusicOf } from '../../control/game/LevelMgr.ts';
import { NO_ANSWER_TEXT } from '../../control/game/payout/refusals.ts';
import { QJCommonMgr } from '../../control/game/QJCommonMgr.ts';
import { ViewMgr } from '../../control/ViewMgr.ts';
import { EventDef } from '../../def/EventDef.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import { BGMSceneType, SoundDef } from '../../def/SoundDef.ts';
import { Notice } from '../component/Notice.ts';
import { fui_CattleGame } from '../fui/game.ts';
import { LobbyScene } from '../scenes/lobby/LobbyScene.ts';
import { SceneBase } from '../scenes/SceneBase.ts';
import { onClickUnlessPlaying, TopBar } from '../windows/arcade/TopBar.ts';
import WinGameCity from '../windows/arcade/WinGameCity.ts';
import { WhileOpen } from '../windows/shared/WhileOpen.ts';
import CattleHelp from './CattleHelp.ts';
import { CattleNpcEff } from './CattleNpcEff.ts';
import { Herd } from './Herd.ts';
import { Lasso } from './Lasso.ts';
import { payAward } from './payAward.ts';
import WinToVideoPlayCattle from './WinToVideoPlayCattle.ts';

const BACKGROUND_COUNT = 2;

/** The lasso game. Oxen run across the field. A tap throws the lasso, and more taps pull the rope. */
export class CattleScene extends SceneBase {
  declare view: fui_CattleGame;
  private readonly _onlookers = new CattleNpcEff();
  private _herd!: Herd;
  private _lasso!: Lasso;
  private _topBar!: TopBar;

  override get isInPlay(): boolean {
    return this._lasso.isPlaying;
  }

  init(): void {
    const view = fui_CattleGame.createInstance();
    this.view = view;
    view.setSize(uiRoot.width, uiRoot.height);
    this._herd = this.use(new Herd(view.comCattle));
    this._lasso = new Lasso(view, this._herd, this._onlookers);
    this._topBar = this.use(
      new TopBar(CattleRules.Inst.game, view.cattle_top, view.cattle_top.t_topGetCashDesc),
    );
    this.use(new WhileOpen(this))
      .on(EventDef.Game_Cattle_ServerMessageChange, this._redrawTopBar)
      .on(EventDef.Game_DailyCattleCount_Change, this._redrawTopBar);
    view.clickMask.onClick(this._onThrowTap, this);
    this._bindTopBar();
  }

  override show(): void {
    super.show();
    const background = MathUtils.randomBetween_Int(1, BACKGROUND_COUNT + 1);
    this.view.imgBg.url = `ui://game/TN_cj${background}`;
    this._onlookers.init(this.view.loadNpc, background);
    this._lasso.showReady();
    // Show the hint only when an ox has come. On an empty field, a tap throws nothing.
    this.view.throwHint.visible = false;
    this._herd.onNextArrival = () => {
      this.view.throwHint.visible = true;
    };
    this._redrawTopBar();
    qj_common.sound.playMusic(SoundDef.CTBGM);
    qj_common.tovik.reportEvent(ReportDef.EVENT_CATTLE_OPEN);
    const cutOff = CattleRules.Inst.takeInterruptedThrowAward();
    if (cutOff) payAward(cutOff, true);
    CattleRules.Inst.offerNextCashPrize();
  }

  override hide(): void {
    this._lasso.payAndHide();
    this._onlookers.destroy();
    super.hide();
    playMusicOf(BGMSceneType.lobby);
  }

  private _bindTopBar(): void {
    const { btn_close, btn_info, btn_addGameCount, btn_redbagTouch } = this.view.cattle_top;
    const offerTries = () =>
      this._topBar.runOnceTriesAreKnown(() => this._offerTries(ReportDef.EVENT_CATTLE_VIDEO2));
    const actions = [
      [btn_close, leave],
      [btn_info, () => ViewMgr.Inst.showWindow(CattleHelp)],
      [btn_addGameCount, offerTries],
      [btn_redbagTouch, () => this._topBar.claimMilestoneOnceKnown()],
    ] as const;
    for (const [button, action] of actions) {
      button.onClick(QJCommonMgr.Inst.playButton, QJCommonMgr.Inst);
      onClickUnlessPlaying(button, () => this._lasso.isPlaying, action);
    }
  }

  private _redrawTopBar(): void {
    const { isStateFromToday, state, milestone } = CattleRules.Inst.game;
    const { cattle_top, cashCattleWord } = this.view;
    this._topBar.redraw();
    cattle_top.t_rec1.text = `当前总观看：${isStateFromToday ? state.topVideoCount : '…'}次`;
    cattle_top.guide_finger.visible = milestone.canClaim;
    cashCattleWord.visible = state.CattleNum > 0;
  }

  private _onThrowTap(): void {
    const rules = CattleRules.Inst;
    const throwAtNearest = () => {
      const cattle = this._herd.nearest;
      if (cattle && !this._lasso.isPlaying) this._lasso.throwAt(cattle);
    };
    if (this._lasso.isPlaying) return;
    const play = () =>
      rules.game.playOrOfferTry(() => this._offerTries(ReportDef.EVENT_CATTLE_VIDEO), throwAtNearest);
    rules.syncBeforeThrow(play, () => Notice.show(NO_ANSWER_TEXT));
  }

  private _offerTries(videoReportId: number): void {
    if (!this.isShowing) return;
    const callBack = (granted: boolean) => {
      if (granted) this._herd.renew();
    };
    ViewMgr.Inst.showWindow(WinToVideoPlayCattle, { videoReportId, callBack });
  }
}

function leave(): void {
  ViewMgr.Inst.showScene(LobbyScene);
  ViewMgr.Inst.showWindow(WinGameCity);
}
