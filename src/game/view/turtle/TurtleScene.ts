import { qj_common } from '../../../com/index.ts';
import { uiRoot } from '../../../ui/index.ts';
import { playMusicOf } from '../../control/game/LevelMgr.ts';
import { QJCommonMgr } from '../../control/game/QJCommonMgr.ts';
import { TurtleMgr } from '../../control/game/TurtleMgr.ts';
import { ViewMgr } from '../../control/ViewMgr.ts';
import { EventDef } from '../../def/EventDef.ts';
import { LoadDef } from '../../def/LoadDef.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import { BGMSceneType, SoundDef } from '../../def/SoundDef.ts';
import { Effect } from '../component/Effect.ts';
import { Notice } from '../component/Notice.ts';
import { type fui_TurtleHead, fui_TurtleScene } from '../fui/game.ts';
import { LobbyScene, OpenLobbyFrom } from '../scenes/lobby/LobbyScene.ts';
import { SceneBase } from '../scenes/SceneBase.ts';
import { onClickUnlessPlaying, TopBar } from '../windows/arcade/TopBar.ts';
import WinGameCity from '../windows/arcade/WinGameCity.ts';
import { openNextPrize } from '../windows/payout/CashPrize.ts';
import { Attention } from '../windows/shared/Attention.ts';
import { WhileOpen } from '../windows/shared/WhileOpen.ts';
import WinLoading from '../windows/tips/WinLoading.ts';
import { FLOOR_COUNT, resultAward } from './award.ts';
import { FoldTurtle, LandingTip } from './FoldTurtle.ts';
import WinGetRedBagCashByTurtle from './WinGetRedBagCashByTurtle.ts';
import WinTurtleExplain from './WinTurtleExplain.ts';
import WinTurtleToGetCount from './WinTurtleToGetCount.ts';

/** One row for each floor above the base. The highest floor comes first. */
const LADDER_ROW_COUNT = FLOOR_COUNT - 1;
const GOLD_CHEST_PAGE = 2;

/** The scene of the turtle game: the board, the list of floors beside it and the bar at the top. */
export class TurtleScene extends SceneBase {
  declare view: fui_TurtleScene;
  private _foldTurtle!: FoldTurtle;
  private _topBar!: TopBar;
  private _packet!: Effect;
  private _currIndex = 1;
  /** If true, the next game shows how to play until the player drops the first turtle. */
  private _isShowGuide = false;
  private _isStarting = false;

  override get isInPlay(): boolean {
    return this._isStarting || this._foldTurtle.isPlaying;
  }

  init(): void {
    const view = fui_TurtleScene.createInstance();
    const { topCamp } = view;
    this.view = view;
    view.setSize(uiRoot.width, uiRoot.height);
    view.listTurtle.itemRenderer = (row, item) => this._renderRung(row, item);
    this._topBar = this.use(new TopBar(TurtleMgr.Inst.game, topCamp, topCamp.t_desc));
    this._packet = new Effect(topCamp.redEffectContainer, LoadDef.SK_hb, { placeholder: topCamp.png_redbag });
    this._foldTurtle = this.use(new FoldTurtle(view, () => this._endGuide()));
    this.use(new Attention(view.btn_start));
    this.use(new WhileOpen(this))
      .on(EventDef.Turtle_Fold_Result, this._showTip)
      .on(EventDef.Turtle_Curr_Index, this._highlightNextFloor)
      .on(EventDef.Turtle_Reset, () => this.setPlayGuide(false))
      .on(EventDef.Game_Turtle_ServerMessageChange, this._redrawTopBar);
    this._bindButtons();
  }

  override show(): void {
    super.show();
    qj_common.tovik.reportEvent(ReportDef.EVENT_TURTLE_OPENSCENE);
    qj_common.sound.playMusic(SoundDef.TTBGM);
    this._highlightNextFloor(1);
    this._redrawTopBar();
    this._packet.loop();
    this._isShowGuide = true;
    this.view.startFingerComp.visible = true;
    const { game } = TurtleMgr.Inst;
    openNextPrize(game, WinGetRedBagCashByTurtle);
    if (game.openTry?.isWon) this._awardWonGame();
  }

  override hide(): void {
    super.hide();
    this._packet.hide();
    playMusicOf(BGMSceneType.lobby);
  }

  setPlayGuide(shows: boolean): void {
    this.view.imgGuide2.visible = shows;
  }

  private _bindButtons(): void {
    const { btn_start, topCamp } = this.view;
    const isPlaying = () => this.isInPlay;
    const offerTries = () => this._topBar.runOnceTriesAreKnown(() => this._offerTries());
    btn_start.onClick(this._onStartTap, this);
    topCamp.btn_info.onClick(showRules);
    onClickUnlessPlaying(topCamp.btn_close, isPlaying, leave);
    onClickUnlessPlaying(topCamp.btn_addGameCount, isPlaying, offerTries);
    for (const button of [topCamp.prog_count, topCamp.btn_redbagTouch])
      onClickUnlessPlaying(button, isPlaying, () => this._topBar.claimMilestoneOnceKnown());
  }

  /** Reports a complete tower again, because the backend hasn't confirmed it yet. Then gives the player the award. */
  private _awardWonGame(): void {
    this._isStarting = true;
    resultAward(FLOOR_COUNT, () => {
      this._isStarting = false;
    });
    WinLoading.instance.showWhile(() => this._isStarting);
  }

  private _onStartTap(): void {
    if (this._isStarting) return;
    QJCommonMgr.Inst.playButton();
    if (TurtleMgr.Inst.game.openTry?.isWon) {
      this._awardWonGame();
      return;
    }
    if (!this._foldTurtle.areTurtlesLoaded) {
      Notice.show('请稍候');
      return;
    }
    TurtleMgr.Inst.game.playOrOfferTry(
      () => this._offerTries(),
      () => this.isShowing && this._takeTryAndStart(),
    );
  }

  private _offerTries(): void {
    if (this.isShowing) ViewMgr.Inst.showWindow(WinTurtleToGetCount, { from: 1 });
  }

  private _takeTryAndStart(): void {
    const answered = (then?: () => void) => {
      this._isStarting = false;
      then?.();
    };
    this._isStarting = true;
    TurtleMgr.Inst.tryStart.begin({
      begun: () => answered(() => this.isShowing && this._startGameWithTakenTry()),
      refused: () => answered(() => Notice.show('数据错误')),
      lost: () => answered(),
    });
    WinLoading.instance.showWhile(() => this._isStarting);
  }

  private _startGameWithTakenTry(): void {
    this.view.startFingerComp.visible = false;
    this.setPlayGuide(this._isShowGuide);
    this._foldTurtle.startGame();
  }

  private _endGuide(): void {
    this._isShowGuide = false;
    this.setPlayGuide(false);
  }

  private _redrawTopBar(): void {
    this._topBar.redraw();
    this.view.topCamp.cashState.selectedIndex = Number(TurtleMgr.Inst.game.milestone.canClaim);
  }

  private _highlightNextFloor(index: number): void {
    this._currIndex = index;
    this.view.listTurtle.numItems = LADDER_ROW_COUNT;
  }

  private _renderRung(row: number, item: fui_TurtleHead): void {
    const triedRow = LADDER_ROW_COUNT - this._currIndex;
    const isTried = row === triedRow;
    item.loadIcon.url = `ui://game/imgTurtle_${LADDER_ROW_COUNT - 1 - row}`;
    item.t_floor.text = `${FLOOR_COUNT - row}层`;
    item.c1.selectedIndex = Math.max(0, GOLD_CHEST_PAGE - row);
    item.setScale(isTried ? 1.2 : 1);
    item.imgLight.visible = isTried;
    item.imgMask.visible = row < triedRow;
    item.sortingOrder = Number(isTried);
    if (isTried) item.select.loop();
    else item.select.stop();
  }

  private _showTip(_stays: boolean, tip: LandingTip): void {
    if (tip === LandingTip.none) return;
    const { comTips, t0 } = this.view;
    comTips.c1.selectedIndex = tip;
    comTips.visible = true;
    t0.play();
  }
}

function showRules(): void {
  QJCommonMgr.Inst.playButton();
  ViewMgr.Inst.showWindow(WinTurtleExplain);
}

function leave(): void {
  ViewMgr.Inst.showScene(LobbyScene, { from: OpenLobbyFrom.TurtleScene });
  ViewMgr.Inst.showWindow(WinGameCity);
}
