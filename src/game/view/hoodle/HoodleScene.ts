/*
 * Connects the pinball table to the rest of the game: buttons, top bar, prizes, music and reports.
 * `init` builds the view and hands it to the parts, and `show` then refreshes the bar and opens a
 * prize that is still waiting. `HoodleGame` runs the shots, and this scene asks it for its state
 * before it lets the player leave or ask for more tries. Data about tries and the milestone comes
 * from `HoodleMgr`, and a server message event triggers a redraw.
 */
import { qj_common } from '../../../com/index.ts';
import { uiRoot } from '../../../ui/index.ts';
import { HoodleMgr } from '../../control/game/HoodleMgr.ts';
import { playMusicOf } from '../../control/game/LevelMgr.ts';
import { ViewMgr } from '../../control/ViewMgr.ts';
import { EventDef } from '../../def/EventDef.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import { BGMSceneType, SoundDef } from '../../def/SoundDef.ts';
import { fui_hoodleScene } from '../fui/game.ts';
import { LobbyScene, OpenLobbyFrom } from '../scenes/lobby/LobbyScene.ts';
import { SceneBase } from '../scenes/SceneBase.ts';
import { TopBar } from '../windows/arcade/TopBar.ts';
import WinGameCity from '../windows/arcade/WinGameCity.ts';
import { openNextPrize } from '../windows/payout/CashPrize.ts';
import { PacketGlint } from '../windows/shared/PacketGlint.ts';
import { WhileOpen } from '../windows/shared/WhileOpen.ts';
import { HoodleGame } from './HoodleGame.ts';
import WinGetRedBagCashByHoodle from './WinGetRedBagCashByHoodle.ts';
import WinHoodleExplain from './WinHoodleExplain.ts';

/** The pinball scene: the table, and a bar that shows the tries and the progress toward the milestone. */
export class HoodleScene extends SceneBase {
  declare view: fui_hoodleScene;
  private _gameView!: HoodleGame;
  private _topBar!: TopBar;

  /**
   * While the ball flies, rewards from other features have to wait.
   */
  override get isInPlay(): boolean {
    return this._gameView.isFlying;
  }

  init(): void {
    const view = fui_hoodleScene.createInstance();
    this.view = view;
    view.setSize(uiRoot.width, uiRoot.height);
    this._gameView = this.use(new HoodleGame(view.hoodleView));
    this._topBar = this.use(new TopBar(HoodleMgr.Inst.game, view, view.t_topGetCashDesc));
    this.use(new PacketGlint(view.redBagEffectContainer, view.png_redbag));
    this.use(new WhileOpen(this)).on(EventDef.Game_Hoodle_ServerMessageChange, this._updateServerMessage);

    view.btn_question.onClick(() => ViewMgr.Inst.showWindow(WinHoodleExplain));
    view.prog_count.onClick(this._topBar.claimMilestoneOnceKnown, this._topBar);
    view.btn_redbagTouch.onClick(this._topBar.claimMilestoneOnceKnown, this._topBar);
    view.btn_addGameCount.onClick(this._onClickBtnAddGameCount, this);
    view.btn_close.onClick(this._onClickBtnClose, this);
  }

  /**
   * The physics is loaded through this hook so that the screen stays covered until the table can
   * be played.
   */
  override load(): Promise<unknown>[] {
    return [this._gameView.loadPhysics()];
  }

  override show(): void {
    super.show();
    this._updateServerMessage();
    // `paySlot` adds cash prizes to the list of this same game. Trying again here gives a prize
    // that was left in the list a chance to open when the player returns.
    openNextPrize(HoodleMgr.Inst.game, WinGetRedBagCashByHoodle);
    qj_common.sound.playMusic(SoundDef.HoodleBGM);
    qj_common.tovik.reportEvent(ReportDef.EVENT_HOODLE_OPEN);
  }

  override hide(): void {
    super.hide();
    playMusicOf(BGMSceneType.lobby);
  }

  private _updateServerMessage(): void {
    this._topBar.redraw();
    // The finger points out a milestone that can be claimed, so it has to be updated together with
    // the bar.
    this.view.guide_finger.visible = HoodleMgr.Inst.game.milestone.canClaim;
  }

  private _onClickBtnAddGameCount(): void {
    // Clicks are ignored while the table is busy. Otherwise the offer is made once the number of
    // tries is known.
    if (this._gameView.isBusy) return;
    this._topBar.runOnceTriesAreKnown(() => this._gameView.offerTries(ReportDef.EVENT_HOODLE_VIDEO2));
  }

  private _onClickBtnClose(): void {
    // The player can't leave during a shot.
    if (this._gameView.isShoot) return;
    ViewMgr.Inst.showScene(LobbyScene, { from: OpenLobbyFrom.HoodleScene });
    ViewMgr.Inst.showWindow(WinGameCity);
  }
}
