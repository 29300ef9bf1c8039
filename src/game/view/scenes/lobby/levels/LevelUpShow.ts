import { platform } from '../../../../../com/index.ts';
import { timers } from '../../../../../engine/index.ts';
import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { LevelMgr, playMusicOf } from '../../../../control/game/LevelMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { BGMSceneType } from '../../../../def/SoundDef.ts';
import type { fui_lobbyscene } from '../../../fui/game.ts';
import WinBuyFail from '../../../windows/newcomer/WinBuyFail.ts';
import WinGetCoin from '../../../windows/reward/WinGetCoin.ts';
import WinGetCoinDouble from '../../../windows/reward/WinGetCoinDouble.ts';
import type { Guide } from '../guides/Guide.ts';
import { LevelCard } from './LevelCard.ts';

const PAUSE_AFTER_OVERLAY_MS = 500;

/** What the player sees after a level-up: the animation, the card and the coins. Blocks taps until the card has closed. */
export class LevelUpShow {
  private readonly _card: LevelCard;

  constructor(
    private readonly _lobby: fui_lobbyscene,
    private readonly _guide: Guide,
    /** Runs when the player has closed the window with the coins for the new level. */
    private readonly _onRewarded: () => void,
  ) {
    this._card = new LevelCard(_lobby.car_Info, _lobby.maskByCarInfo);
    addPermanentListener([EventDef.GAME_LEVELUP], this._play, this);
  }

  playFailureAndRefund(): void {
    this._playOverlay(false, () => {
      this._lobby.touchmaskByUpCar.visible = false;
    });
    // The player gets back some coins. `showWindow` saves this refund now, and opens the window when the animation is over.
    ViewMgr.Inst.showWindow(WinBuyFail, { failures: GameMgr.Inst.data.levelUp50FailCount + 1 });
  }

  private _play(): void {
    this._playOverlay(true, () => this._card.show(() => this._end()));
    // `_giveLevelUpCoins` saves the coins for the new level now. Their window opens when the card has closed.
    if (!GameMgr.Inst.isGuide) this._giveLevelUpCoins();
  }

  private _playOverlay(isGained: boolean, next: () => void): void {
    const { level } = GameMgr.Inst;
    const avatar = this._lobby.comp_role.roleComp;
    avatar.visible = false;
    this._lobby.touchmaskByUpCar.visible = true;
    const done = () => {
      avatar.visible = true;
      timers.once(PAUSE_AFTER_OVERLAY_MS, next, this);
    };
    ViewMgr.Inst.ShowLevelUpComp(this._lobby, level, Math.max(1, level - 1), done, isGained);
  }

  private _end(): void {
    this._lobby.touchmaskByUpCar.visible = false;
    this._guide.advance();
    playMusicOf(BGMSceneType.lobby);
  }

  private _giveLevelUpCoins(): void {
    const coins = { value: LevelMgr.Inst.config.gold_reward, callBack: this._onRewarded };
    if (platform.noMoney) ViewMgr.Inst.showWindow(WinGetCoin, coins);
    else {
      const { level, levelToIntroduce } = GameMgr.Inst.data;
      GameDataMgr.Inst.setLevelToIntroduce(levelToIntroduce || level);
      ViewMgr.Inst.showWindow(WinGetCoinDouble, coins);
    }
  }
}
