import { type InstalledApps, qj_common } from '../../../../com/index.ts';
import { timers } from '../../../../engine/index.ts';
import { uiRoot } from '../../../../ui/index.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { OpenInterstitialType } from '../../../def/OpenInterstitialType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { fui_lobbyscene } from '../../fui/game.ts';
import WinFlyGetCoinOrRed from '../../windows/pastimes/WinFlyGetCoinOrRed.ts';
import { SceneBase } from '../SceneBase.ts';
import { AscensionButton } from './component/AscensionButton.ts';
import { Balance } from './component/Balance.ts';
import { Bowl } from './component/Bowl.ts';
import { CashProgress } from './component/CashProgress.ts';
import { CoinCounter } from './component/CoinCounter.ts';
import { Dividends } from './component/Dividends.ts';
import { FreeCoins } from './component/FreeCoins.ts';
import { Landscape } from './component/Landscape.ts';
import { LevelButton } from './component/LevelButton.ts';
import { LevelPacket } from './component/LevelPacket.ts';
import { LevelUpShow } from './component/LevelUpShow.ts';
import { RoleComp } from './component/RoleComp.ts';
import { Shake } from './component/Shake.ts';
import { BlessingsEntrance } from './entrances/BlessingsEntrance.ts';
import { CashReserve } from './entrances/CashReserve.ts';
import { Entrances } from './entrances/Entrances.ts';
import { JackpotEntrance } from './entrances/JackpotEntrance.ts';
import { animateEntrances } from './entrances/livingEntrances.ts';
import { NewCashEntrance } from './entrances/NewCashEntrance.ts';
import { PromotedApps } from './entrances/PromotedApps.ts';
import { QuizEntrance } from './entrances/QuizEntrance.ts';
import { RainEntrance } from './entrances/RainEntrance.ts';
import { RandomPacket } from './entrances/RandomPacket.ts';
import { RedPoints } from './entrances/RedPoints.ts';
import { TimeLimitCash } from './entrances/TimeLimitCash.ts';
import type { LobbyPart } from './LobbyPart.ts';

export enum OpenLobbyFrom {
  GarageScene = 0,
  SectScene = 1,
  HoodleScene = 2,
  JudgeScene = 3,
  TurtleScene = 4,
}

export interface LobbyArrival {
  from?: OpenLobbyFrom;
}

/** The home scene. It only puts its parts together; they go on working while another scene is on screen. */
export class LobbyScene extends SceneBase<LobbyArrival> {
  /** Which of the promoted apps the host found installed when the lobby or their window asked last. */
  static installGameList: InstalledApps | null = null;

  declare view: fui_lobbyscene;
  private _bowl!: Bowl;
  private _parts: LobbyPart[] = [];

  /** Coins that landed in the bowl since it was last collected. */
  get showJumpSkeCount(): number {
    return this._bowl.landedCoins;
  }

  set showJumpSkeCount(count: number) {
    this._bowl.landedCoins = count;
  }

  init(): void {
    GameMgr.Inst.createCashServerMessage();
    const view = fui_lobbyscene.createInstance();
    this.view = view;
    view.setSize(uiRoot.width, uiRoot.height);

    const counter = new CoinCounter(view);
    const packet = new LevelPacket(view);
    const landscape = new Landscape(view);
    const ascend = () => {
      GameDataMgr.Inst.BgLevel++;
      landscape.show();
      ViewMgr.Inst.showWindow(WinFlyGetCoinOrRed);
    };
    this._bowl = new Bowl(view, counter);
    this._parts = [
      new RoleComp(view.comp_role),
      this._bowl,
      counter,
      new LevelButton(view.btn_LevelUp, new LevelUpShow(view, packet)),
      packet,
      new Shake(view.btn_shake),
      new AscensionButton(view.btn_upall, ascend),
      new Balance(view),
      new CashProgress(view),
      new Dividends(view.btn_shareBonus),
      new NewCashEntrance(view),
      new TimeLimitCash(view.btn_timeLimitGetCash),
      new CashReserve(view.btn_cashReserve),
      new QuizEntrance(view.btn_judge),
      new BlessingsEntrance(view.btn_bless),
      new RainEntrance(view.moreGameComp.btn_redBagRain),
      new RandomPacket(view.btn_randomRedBag),
      new PromotedApps(view.btn_excitation),
      new Entrances(view),
      new RedPoints(view),
    ];
    new FreeCoins(view.GetCoinComp);
    new JackpotEntrance(view.btn_allServerAward);
    animateEntrances(view);
    timers.loop(1000, this.UpdateSecend, this);
    if (GameMgr.Inst.isNewUser) qj_common.tovik.reportEvent(ReportDef.GAME_NEWUSER_IN_GAME);
  }

  override show(arrival?: LobbyArrival): void {
    const from = arrival?.from;
    if (from !== undefined && from !== OpenLobbyFrom.TurtleScene)
      QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.lobby);
    super.show();
    for (const part of this._parts) part.refresh?.();
  }

  UpdateSecend(): void {
    for (const part of this._parts) part.tick?.();
  }

  UpdateTimeCoinProgress(valueMs: number, maxMs: number): void {
    this._bowl.showClock(valueMs, maxMs);
  }

  parabolaCoin(): void {
    this._bowl.throwCoin();
  }

  updataTimeCoinState(): void {
    this._bowl.showHeap();
  }

  checkTimeCoinGuide(): void {
    this._bowl.hint.check();
  }
}
