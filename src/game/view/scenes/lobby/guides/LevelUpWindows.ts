import { platform, qj_common } from '../../../../../com/index.ts';
import { timers } from '../../../../../engine/index.ts';
import type { UIObject } from '../../../../../ui/index.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { MainRedMgr } from '../../../../control/game/MainRedMgr.ts';
import { screens, type WindowClass } from '../../../../control/screens.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import type { fui_lobbyscene } from '../../../fui/game.ts';
import WinGuideToCash from '../../../windows/cashOut/WinGuideToCash.ts';
import WinGetLevelUpRedBag from '../../../windows/newcomer/WinGetLevelUpRedBag.ts';
import WinLevelReward from '../../../windows/newcomer/WinLevelReward.ts';
import WinNewPlayerWelfare from '../../../windows/newcomer/WinNewPlayerWelfare.ts';
import { btnNewCashEnterEvent } from '../entrances/NewCashEntrance.ts';
import type { LobbyPart } from '../LobbyPart.ts';
import type { CashProgress } from '../sights/CashProgress.ts';

const FULL_PERCENT = 100;
/** Value of `LevelFailRewardState` if the player can withdraw the money in the lobby's red packet. */
const PACKET_WITHDRAWABLE_STATE = 1;
/** By this time, the coins have flown to the counter and are added up. */
const COINS_LANDED_AFTER_MS = 1700;

/**
 * Opens windows after the player has taken the coins for a new level. One offers the money in the lobby's red packet if the
 * packet is full. The others show features that the level unlocks.
 */
export class LevelUpWindows implements LobbyPart {
  constructor(
    private readonly _lobby: fui_lobbyscene,
    private readonly _cashProgress: CashProgress,
  ) {}

  /** Opens windows that `openAfterCoins` couldn't open, because of a restart or because something covered the lobby. */
  tick(): void {
    const { levelToIntroduce, owed } = GameMgr.Inst.data;
    // Wait for the server's switches (`OPXConfig`), because they decide which features are on.
    if (!levelToIntroduce || owed.length || !qj_common.config.OPXConfig) return;
    if (ViewMgr.Inst.isSceneUncovered(screens.LobbyScene) && ViewMgr.Inst.canInterruptPlayer) this._open();
  }

  /**
   * Waits until the new level's coins have flown to the counter, then opens the windows. Blocks taps meanwhile. Otherwise the
   * player could buy the next level first.
   */
  openAfterCoins(): void {
    // All these windows offer money, so skip them in versions for app-store reviews (`noMoney`). If another scene is on the
    // screen, `tick` opens them later.
    if (platform.noMoney || !this._lobby.shown) return;
    if (!this._canWithdrawMainPacket && this._newFeatures.length === 0) {
      this._openFeatures([]);
      return;
    }
    this._lobby.touchmaskByUpCar.visible = true;
    timers.once(COINS_LANDED_AFTER_MS, this._unblockTapsAndOpen, this);
  }

  private _unblockTapsAndOpen(): void {
    this._lobby.touchmaskByUpCar.visible = false;
    this.tick();
  }

  private _open(): void {
    const features = this._newFeatures;
    const callback = () => this._openFeatures(features);
    if (this._canWithdrawMainPacket) ViewMgr.Inst.showWindow(WinGetLevelUpRedBag, { callback });
    else callback();
  }

  private _openFeatures(features: (() => void)[]): void {
    GameDataMgr.Inst.setLevelToIntroduce(0);
    for (const open of features) open();
  }

  private get _canWithdrawMainPacket(): boolean {
    const isFull = MainRedMgr.Inst.getMainRedProgress >= FULL_PERCENT;
    return isFull && GameMgr.Inst.cashServerMessage.LevelFailRewardState === PACKET_WITHDRAWABLE_STATE;
  }

  /** Returns functions that open the windows of new features. Skips features whose lobby buttons are hidden. */
  private get _newFeatures(): (() => void)[] {
    const { btn_newCashEnter, btn_timeLimitGetCash, btn_cashcomp, btn_newPlayerWelfare, btn_levelReward } =
      this._lobby;
    const { level, levelToIntroduce } = GameMgr.Inst.data;
    const first = levelToIntroduce || level;
    const show = (window: WindowClass) => () => ViewMgr.Inst.showWindow(window);
    const features: [level: number, entrance: UIObject, open: () => void][] = [
      [GameDef.ForceOpenNewCashOutLevel, btn_newCashEnter, () => btnNewCashEnterEvent(false)],
      [GameDef.TimeLimitGetCashOpenLV, btn_timeLimitGetCash, show(WinGuideToCash)],
      [GameDef.ForceOpenCashOutRed, btn_cashcomp, () => this._cashProgress.open()],
      [GameDef.NewPlayerWelfareOpenLV, btn_newPlayerWelfare, show(WinNewPlayerWelfare)],
      [GameDef.LevelRewardOpenLV, btn_levelReward, show(WinLevelReward)],
    ];
    return features
      .filter(([at, { visible }]) => visible && first <= at && at <= level)
      .map(([, , open]) => open);
  }
}
