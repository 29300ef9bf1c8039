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
const CAN_WITHDRAW = 1;
/** The coins burst, fly over and are added up. */
const COINS_COUNTED_AFTER_MS = 1700;

/**
 * The windows that follow a level's coins: a full main packet, and the features that some levels introduce. The record
 * keeps the level until then, so that the end of the app doesn't cost the player what comes only once.
 */
export class LevelUpWindows implements LobbyPart {
  constructor(
    private readonly _lobby: fui_lobbyscene,
    private readonly _cashProgress: CashProgress,
  ) {}

  /** Nobody else calls for them after a restart, or when something stood before the lobby. */
  tick(): void {
    const { levelToIntroduce, owed } = GameMgr.Inst.data;
    // The switchboard decides which entrances there are.
    if (!levelToIntroduce || owed.length || !qj_common.config.OPXConfig) return;
    if (ViewMgr.Inst.isSceneUncovered(screens.LobbyScene) && ViewMgr.Inst.canInterruptPlayer) this._open();
  }

  /** Until its coins are counted the lobby takes no taps, or the next level would come first. */
  openAfterCoins(): void {
    // All of them pay money. They wait for the lobby when the coins were taken over another scene.
    if (platform.noMoney || !this._lobby.shown) return;
    if (!this._isPacketDue && this._newFeatures.length === 0) {
      this._openFeatures([]);
      return;
    }
    this._lobby.touchmaskByUpCar.visible = true;
    timers.once(COINS_COUNTED_AFTER_MS, this._onCounted, this);
  }

  private _onCounted(): void {
    this._lobby.touchmaskByUpCar.visible = false;
    this.tick();
  }

  private _open(): void {
    const features = this._newFeatures;
    const callback = () => this._openFeatures(features);
    if (this._isPacketDue) ViewMgr.Inst.showWindow(WinGetLevelUpRedBag, { callback });
    else callback();
  }

  private _openFeatures(features: (() => void)[]): void {
    GameDataMgr.Inst.setLevelToIntroduce(0);
    for (const open of features) open();
  }

  private get _isPacketDue(): boolean {
    const isFull = MainRedMgr.Inst.getMainRedProgress >= FULL_PERCENT;
    return isFull && GameMgr.Inst.cashServerMessage.LevelFailRewardState === CAN_WITHDRAW;
  }

  /** Those whose entrances show. */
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
