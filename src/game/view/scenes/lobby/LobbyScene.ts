/*
 * Builds the home screen and keeps its parts up to date. `init` creates the view, the parts and
 * the links between them, then registers the listeners and starts a one-second timer. After that,
 * `show` refreshes the listed parts on each visit, and the timer ticks them. The parts draw on one
 * shared view, and several also share the guide, the hints or the coin counter, so these helpers
 * must exist before the parts that receive them.
 */
import { type InstalledApps, platform, qj_common, qj_common_def_event } from '../../../../com/index.ts';
import { SkeletonTemplate, timers } from '../../../../engine/index.ts';
import { uiRoot } from '../../../../ui/index.ts';
import { addPermanentListener } from '../../../control/event/addPermanentListener.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { OpenInterstitialType } from '../../../def/OpenInterstitialType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { fui_lobbyscene } from '../../fui/game.ts';
import { SceneBase } from '../SceneBase.ts';
import { updateAdChannelFilter } from './adChannel.ts';
import { bindBackKey } from './backKey.ts';
import { Bowl } from './coins/Bowl.ts';
import { CoinCounter } from './coins/CoinCounter.ts';
import { FreeCoins } from './coins/FreeCoins.ts';
import { Shake } from './coins/Shake.ts';
import { Airdrop } from './drops/Airdrop.ts';
import { Crane } from './drops/Crane.ts';
import { TreasureBox } from './drops/TreasureBox.ts';
import { animateEntrances } from './entrances/animateEntrances.ts';
import { BlessingsEntrance } from './entrances/BlessingsEntrance.ts';
import { CashReserve } from './entrances/CashReserve.ts';
import { Entrances } from './entrances/Entrances.ts';
import { Gates } from './entrances/Gates.ts';
import { JackpotEntrance } from './entrances/JackpotEntrance.ts';
import { NewCashEntrance } from './entrances/NewCashEntrance.ts';
import { PromotedApps } from './entrances/PromotedApps.ts';
import { QuizEntrance } from './entrances/QuizEntrance.ts';
import { RainEntrance } from './entrances/RainEntrance.ts';
import { RandomPacket } from './entrances/RandomPacket.ts';
import { RedPoints } from './entrances/RedPoints.ts';
import { TimeLimitCash } from './entrances/TimeLimitCash.ts';
import { openAutomaticWindows } from './guides/automaticWindows.ts';
import { Guide } from './guides/Guide.ts';
import { Hints } from './guides/Hints.ts';
import { LevelUpWindows } from './guides/LevelUpWindows.ts';
import type { LobbyPart } from './LobbyPart.ts';
import { Ascension } from './levels/Ascension.ts';
import { AscensionButton } from './levels/AscensionButton.ts';
import { LevelButton } from './levels/LevelButton.ts';
import { LevelPacket } from './levels/LevelPacket.ts';
import { LevelUpShow } from './levels/LevelUpShow.ts';
import { Balance } from './sights/Balance.ts';
import { CashProgress } from './sights/CashProgress.ts';
import { Dividends } from './sights/Dividends.ts';
import { Landscape } from './sights/Landscape.ts';
import { News } from './sights/News.ts';
import { RoleComp } from './sights/RoleComp.ts';

const SECOND_MS = 1000;

export enum OpenLobbyFrom {
  GarageScene = 0,
  SectScene = 1,
  HoodleScene = 2,
  JudgeScene = 3,
  TurtleScene = 4,
}

/**
 * If `from` is missing, `show` skips the interstitial.
 */
interface LobbyArrival {
  from?: OpenLobbyFrom;
}

/** The home scene. It only creates its parts, which go on working while another scene is on the screen. */
export class LobbyScene extends SceneBase<LobbyArrival> {
  /** The promoted apps that are installed on the phone, as the host last reported. */
  static installGameList: InstalledApps | null = null;

  /**
   * `declare` states the type but emits no field, so constructing this class can't overwrite a
   * `view` that the base class has set.
   */
  declare view: fui_lobbyscene;
  /**
   * Set in `init`. It is kept outside the list as well, because `show` passes it to
   * `openAutomaticWindows`.
   */
  private _randomPacket!: RandomPacket;
  private _isFirstShow = true;
  /**
   * Empty until `init` fills it. The order in the list is the order in which the parts are
   * refreshed and ticked.
   */
  private _parts: LobbyPart[] = [];

  /** True while the lobby blocks taps, for example during the level-up animation. */
  override get isInPlay(): boolean {
    // There is no separate flag: whatever shows or hides this mask also changes the answer.
    return this.view.touchmaskByUpCar.visible;
  }

  init(): void {
    GameMgr.Inst.createCashServerMessage();
    const view = fui_lobbyscene.createInstance();
    this.view = view;
    view.setSize(uiRoot.width, uiRoot.height);

    // Created before the guide and the bowl, because the guide's callback resumes the hints and
    // the bowl receives `hints.bowl`.
    const hints = new Hints(view);
    this._randomPacket = new RandomPacket(view.btn_randomRedBag);
    const guide = new Guide(view, () => hints.resume());
    const counter = new CoinCounter(view);
    const packet = new LevelPacket(view, guide);
    const cashProgress = new CashProgress(view, guide);
    const ascension = new Ascension(view, new Landscape(view));
    const levelNews = new LevelUpWindows(view, cashProgress);
    // The callback links the level-up show to the packet and the news windows, so `LevelUpShow`
    // needs no reference to either. Both are created above.
    const levelUpShow = new LevelUpShow(view, guide, () => {
      packet.flyPacketsHere();
      levelNews.openAfterCoins();
    });
    // This part and the next three have names because the listener for the server's switches
    // refreshes them again.
    const news = new News(view);
    const newCash = new NewCashEntrance(view.btn_newCashEnter);
    const jackpot = new JackpotEntrance(view.btn_allServerAward);
    const entrances = new Entrances(view);
    this._parts = [
      new RoleComp(view.comp_role),
      new Bowl(view, counter, guide, hints.bowl),
      counter,
      new LevelButton(view.btn_LevelUp, levelUpShow, guide),
      packet,
      new FreeCoins(view.GetCoinComp, guide),
      new Shake(view.btn_shake),
      new AscensionButton(view.btn_upall, ascension),
      new Balance(view),
      cashProgress,
      new Dividends(view.btn_shareBonus),
      news,

      newCash,
      new TimeLimitCash(view.btn_timeLimitGetCash),
      new CashReserve(view.btn_cashReserve),
      new QuizEntrance(view.btn_judge),
      new BlessingsEntrance(view.btn_bless),
      jackpot,
      new RainEntrance(view.moreGameComp.btn_redBagRain),
      this._randomPacket,
      new PromotedApps(view.btn_excitation),
      entrances,
      new RedPoints(view),
      new Gates(view),

      new Airdrop(view),
      new Crane(view),
      new TreasureBox(view),

      guide,
      hints,
      levelNews,
    ];
    animateEntrances(view);
    // Preload this animation, so that the companions' windows can show it without a delay.
    SkeletonTemplate.load(LoadDef.SK_xiaobaoxiang).catch(() => {});
    // The key handler reads `isShowing` from this object at the moment of the press, so the
    // question about leaving opens only while the lobby is showing.
    bindBackKey(this);
    updateAdChannelFilter();
    // The channel can require a minimum level, so a level-up can turn it on. With a minimum of 5,
    // the filter goes away when the player rises from level 4 to 5.
    addPermanentListener([EventDef.GAME_LEVELUP], updateAdChannelFilter, this);
    // The server's switches (`OPXCONFIG`) decide which of these parts are visible. They can arrive after the lobby has opened.
    qj_common.event.on(qj_common_def_event.EVT_TOVIK_OPXCONFIG_OK, this, () => {
      updateAdChannelFilter();
      for (const part of [news, newCash, jackpot, entrances]) part.refresh();
    });
    // No method here stops this loop, so the parts go on ticking behind other scenes.
    timers.loop(SECOND_MS, this.UpdateSecend, this);
    if (GameMgr.Inst.isNewUser) qj_common.tovik.reportEvent(ReportDef.GAME_NEWUSER_IN_GAME);
  }

  override show(arrival?: LobbyArrival): void {
    const from = arrival?.from;
    // Compares with `undefined` because `GarageScene` is 0, which a plain truth test would take
    // for a missing value. Arrivals from `TurtleScene` get no interstitial.
    if (from !== undefined && from !== OpenLobbyFrom.TurtleScene)
      QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.lobby);
    super.show();
    for (const part of this._parts) part.refresh?.();
    GameMgr.Inst.haggleHelpListRequestLoop(GameDef.RequestHaggleHelpListTime1);
    // The flag is cleared below even if no window opens here. A player whose first visit falls
    // into the guide therefore doesn't get the automatic windows on later visits either, as long
    // as this scene object lives.
    if (this._isFirstShow && !GameMgr.Inst.isGuide && !platform.noMoney)
      openAutomaticWindows(this._randomPacket);
    this._isFirstShow = false;
  }

  UpdateSecend(): void {
    // `tick` is optional, so parts without it are skipped.
    for (const part of this._parts) part.tick?.();
  }
}
