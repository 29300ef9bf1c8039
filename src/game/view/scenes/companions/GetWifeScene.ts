/*
 * Runs a visit in which the player picks a companion from three palanquins and may pick again
 * after a video. `show` restores the progress for the first level that still has a pick, then
 * `_setState` selects the page and decides whether palanquins react to touch. `_pick` stores the
 * choice, starts the animation and sets a timer. After a first pick the timer leads to the offer,
 * and after a second it reveals the remaining palanquin and ends the visit. A watched video leads
 * from the offer back to choosing.
 */
import { qj_common } from '../../../../com/index.ts';
import { timers } from '../../../../engine/index.ts';
import { uiRoot } from '../../../../ui/index.ts';
import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { EventMgr } from '../../../control/event/EventMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { playMusicOf } from '../../../control/game/LevelMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { Offer } from '../../../control/game/videos/Offer.ts';
import { WifeMgr } from '../../../control/game/WifeMgr.ts';
import { LoadMgr } from '../../../control/LoadMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { BGMSceneType, SoundDef } from '../../../def/SoundDef.ts';
import { onTap } from '../../component/taps.ts';
import { fui_GetWifeScene } from '../../fui/game.ts';
import WinSureGiveUpGetNextWife from '../../windows/companions/WinSureGiveUpGetNextWife.ts';
import { LateButton } from '../../windows/shared/LateButton.ts';
import { Sweep } from '../../windows/shared/Sweep.ts';
import { LobbyScene } from '../lobby/LobbyScene.ts';
import { SceneBase } from '../SceneBase.ts';
import { type Candidates, drawCandidates } from './candidates.ts';
import { Palanquin } from './Palanquin.ts';

/** The steps of the scene: the player picks a companion, can get a second pick for a video, and leaves. */
enum State {
  /**
   * These values are written to `view.state.selectedIndex`, so their order must match the pages of
   * that controller.
   */
  chooseHero,
  isChooseSecond,
  back,
}

const GARDEN_SKIN = 'bg006';
/**
 * Multiplied by the palanquin's index, this gives lags of 0, 800 and 1600 ms, so the three don't
 * sway in step.
 */
const SWAY_LAG_MS = 800;
const BURST_SOUND_MS = 500;
const AFTER_PICK_MS = 2000;

/** The player picks one of three palanquins and gets the companion inside. A second pick costs a video. */
export class GetWifeScene extends SceneBase {
  declare view: fui_GetWifeScene;
  private readonly _offer = this.use(new Offer());
  private _palanquins: Palanquin[] = [];
  private _lateClose!: LateButton;
  private _getWifeLevel = 0;
  /**
   * Drawn anew by `initHero`. The object's identity also tells one visit from another when a video
   * ends.
   */
  private _candidates!: Candidates;
  private _curChooseCount = 0;

  /** Always true, so that no reward interrupts the player's choice. */
  override get isInPlay(): boolean {
    return true;
  }

  init(): void {
    const view = fui_GetWifeScene.createInstance();
    this.view = view;
    view.setSize(uiRoot.width, uiRoot.height);
    view.comp_bg.loader.url = LoadMgr.Inst.getBgUrlByName(GARDEN_SKIN);
    this._palanquins = [view.palanquin1, view.palanquin2, view.palanquin3].map((card, index) =>
      this.use(new Palanquin(card, index * SWAY_LAG_MS)),
    );
    this._lateClose = this.use(new LateButton(view.btn_close));
    this.use(new Sweep(view.btn_getNext.effectContainer));

    for (const palanquin of this._palanquins) palanquin.view.onClick(() => this._pick(palanquin));
    view.btn_getNext.onClick(this._watchVideoForSecond, this);
    view.btn_close.onClick(this._askWhetherToSkipSecond, this);
    onTap(view.btn_Get, () => this._closeOfferAndLeave());
  }

  override show(): void {
    super.show();
    playMusicOf(BGMSceneType.getWife);
    this.view.dusk.alpha = 0;
    const [level] = GameMgr.Inst.getCanGetWifeLevelList();
    if (level !== undefined) this.initHero(level);
    // A companion already gained at this level means that the first pick was made earlier. The
    // first palanquin then shows it open, and the count starts at 1, so the next pick is treated
    // as the second.
    const first = GameDataMgr.Inst.getWifeList().find(({ getLevel }) => getLevel === level);
    if (first) this._palanquins[0].showOpened(first.id);
    this._curChooseCount = Number(first !== undefined);
    if (level === undefined) this._setState(State.back);
    else
      this._setState(GameMgr.Inst.data.openPicks.includes(level) ? State.isChooseSecond : State.chooseHero);
  }

  override hide(): void {
    super.hide();
    // Drops the pending steps and sound of a pick, which would otherwise run after the player has
    // left.
    timers.clearAll(this);
    playMusicOf(BGMSceneType.lobby);
    // This event lets the new companions descend into their row in the lobby.
    EventMgr.Inst.SendEvent(EventDef.Game_ShowNewWife);
  }

  private initHero(level: number): void {
    const tables = ConfigMgr.Inst;
    const listed = tables.GetLevelConfigByLevel(level)?.wife ?? [];
    const all = tables.GetWifeConfigList().map(({ id }) => id);
    this._getWifeLevel = level;
    this._candidates = drawCandidates(listed, all, id => WifeMgr.Inst.checkHasWife(id));
  }

  private _setState(state: State): void {
    this.view.state.selectedIndex = state;
    this._setTouchable(state === State.chooseHero);
  }

  private _setTouchable(isChoosing: boolean): void {
    for (const { view } of this._palanquins) view.touchable = isChoosing;
  }

  /**
   * Handles both picks. `isFirst` must be read before the count goes up, because it selects the
   * follow-up step and is passed on with the companion.
   */
  private _pick(palanquin: Palanquin): void {
    if (!palanquin.isClosed) return;
    const id = this._candidates.picks.shift()!;
    const isFirst = this._curChooseCount === 0;
    // Blocks the other palanquins during the 2000 ms until the follow-up step sets the next state.
    this._setTouchable(false);
    timers.once(AFTER_PICK_MS, isFirst ? this._offerSecond : this._showUnpicked, this);
    this._curChooseCount++;
    palanquin.open(id);
    this._bringForward(palanquin);
    // The choice is recorded at once and not after the animation, so leaving early, which clears
    // the timers, doesn't cancel it.
    WifeMgr.Inst.addPickedCompanion(id, this._getWifeLevel, isFirst);
    QJCommonMgr.Inst.playButton();
    timers.once(BURST_SOUND_MS, () => qj_common.sound.playSound(SoundDef.GOURDBOOM), this);
  }

  private _bringForward(palanquin: Palanquin): void {
    const { view } = this;
    // Adding a child again moves it to the top. The dusk goes first and the palanquin second, so
    // the dusk covers the rest of the scene but not the picked palanquin.
    view.addChild(view.dusk);
    view.addChild(palanquin.view);
    view.darken.play();
    palanquin.presentInMiddle();
  }

  private _returnPalanquinsToRow(): void {
    this.view.darken.playReverse();
    for (const palanquin of this._palanquins) palanquin.returnToRow();
  }

  private _offerSecond(): void {
    this._returnPalanquinsToRow();
    this._setState(State.isChooseSecond);
    this._lateClose.hideThenFadeIn();
  }

  private _showUnpicked(): void {
    this._returnPalanquinsToRow();
    const left = this._palanquins.find(({ isClosed }) => isClosed);
    if (left) {
      // Bring this palanquin to the front. Otherwise, the palanquin beside it could cover the companion.
      this.view.addChild(left.view);
      // The last palanquin shows `other` just for display: unlike in `_pick`, the companion isn't
      // added to the player's.
      left.open(this._candidates.other);
    }
    this._setState(State.back);
  }

  private _watchVideoForSecond(): void {
    // The dialog can also call this method, so the state is checked here and not left to the
    // button's visibility.
    if (this.view.state.selectedIndex !== State.isChooseSecond) return;
    // Both values are captured before the video, because a new `show` can replace the fields while
    // it plays. The grant then still goes to the level for which the video was watched.
    const [visit, level] = [this._candidates, this._getWifeLevel];
    const watched = () => {
      WifeMgr.Inst.grantSecondPick(level);
      // If the player has left the scene during the video, they can make the second pick when they return.
      if (visit === this._candidates) this._setState(State.chooseHero);
    };
    this._offer.playVideo({ id: ReportDef.EVENT_GETWIFE_NEXT_VIDEO, watched });
  }

  private _askWhetherToSkipSecond(): void {
    const callBack = (watches: boolean) =>
      watches ? this._watchVideoForSecond() : this._closeOfferAndLeave();
    // A true answer plays the video as the button would. A false one gives up the second pick and
    // leaves.
    ViewMgr.Inst.showWindow(WinSureGiveUpGetNextWife, { callBack });
  }

  private _closeOfferAndLeave(): void {
    // The offer is closed before the lobby opens, and for this level alone. Leaving in another way
    // doesn't pass through here.
    WifeMgr.Inst.closeSecondPickOffer(this._getWifeLevel);
    ViewMgr.Inst.showScene(LobbyScene);
  }
}
