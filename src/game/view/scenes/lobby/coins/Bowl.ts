/*
 * Runs the bowl that fills with coins over time. On each frame, `_update` adds up the elapsed time
 * and throws a coin once a period is over; the coin's value enters the bowl only when it lands.
 * The amount itself lives in `GameDataMgr`, and a change event makes `refresh` redraw the numbers
 * and the heap. A tap goes through `_collect`, which either pays at once or opens the doubling
 * window. Both ways end in `_countCollectionAndFlyCoins`.
 */
import { MathUtils, qj_common } from '../../../../../com/index.ts';
import { timers } from '../../../../../engine/index.ts';
import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { LevelMgr } from '../../../../control/game/LevelMgr.ts';
import { screens } from '../../../../control/screens.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EnumGetCoinDoubleFrom } from '../../../../def/EnumGetCoinDoubleFrom.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { LoadDef } from '../../../../def/LoadDef.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import { SoundDef } from '../../../../def/SoundDef.ts';
import { DropMgr } from '../../../../entity/DropMgr.ts';
import { Effect } from '../../../component/Effect.ts';
import type { fui_lobbyscene, fui_TimeCoinComp } from '../../../fui/game.ts';
import WinGetCoinDoubleCommon from '../../../windows/reward/WinGetCoinDoubleCommon.ts';
import type { BowlHint } from '../guides/BowlHint.ts';
import { type Guide, GuideStep } from '../guides/Guide.ts';
import type { LobbyPart } from '../LobbyPart.ts';
import type { CoinCounter } from './CoinCounter.ts';

/** The sounds of coins that land in the bowl, played in turn. */
const CLINK_SOUNDS = [SoundDef.COIN1, SoundDef.COIN1B, SoundDef.COIN1C];
/** The picture of the heap grows whenever this many coins have fallen into the bowl, whatever their value. */
const COINS_PER_HEAP_STEP = 2;
/**
 * With 2 coins per step, 0 coins show page 0, 1 or 2 show page 1, 3 or 4 show page 2, and 5 or
 * more stay on page 3.
 */
const HIGHEST_HEAP_PAGE = 3;
/** In px per second squared. */
const GRAVITY = 1500;
const COIN_START_ABOVE_AVATAR = 20;
const ARC_HEIGHT = 50;
const COINS_JUMP_AFTER_MS = 200;
const STARS_PAUSE_MS = 2500;
const STARS_Y = 25;

/** The bowl, into which a coin falls at regular intervals. A tap collects all coins. */
export class Bowl implements LobbyPart {
  /**
   * Time since the last period ended. It also runs while the bowl is full.
   */
  private _sinceLastCoin = 0;
  private readonly _view: fui_TimeCoinComp;
  private readonly _jump: Effect;
  private readonly _light: Effect;
  private readonly _stars: Effect;

  constructor(
    private readonly _lobby: fui_lobbyscene,
    private readonly _counter: CoinCounter,
    private readonly _guide: Guide,
    private readonly _hint: BowlHint,
  ) {
    this._view = _lobby.timeCoinComp;
    const { effectContainer: box, bowlEffectContainer: starBox } = this._view;
    this._jump = new Effect(box, LoadDef.Sk_qiantiao, { anchor: [0.5, 1], rate: 1.2 });
    this._light = new Effect(box, LoadDef.SK_guangxian, { rate: 1.2 });
    this._stars = new Effect(starBox, LoadDef.Sk_xingxing, { anchor: [0.5, 0], dy: STARS_Y });
    this._view.onClick(this._collect, this);
    addPermanentListener([EventDef.GAME_TIMECOINCHANGE], this.refresh, this);
    // Started once here. After that, the method keeps scheduling itself.
    this._keepTwinkling();
    timers.frameLoop(1, this._update, this);
  }

  refresh(): void {
    const [held, limit] = [GameDataMgr.Inst.TimeCoin, LevelMgr.Inst.config.gold_limit];
    this._view.t_now.text = MathUtils.changeCompanyNumber(held);
    this._view.t_limit.text = MathUtils.changeCompanyNumber(limit);
    this._view.filling.value = (held / limit) * 100;
    this._view.coinState.selectedIndex = Math.min(
      HIGHEST_HEAP_PAGE,
      Math.ceil(this._heldCoins / COINS_PER_HEAP_STEP),
    );
  }

  /**
   * The bowl stores a value, not a number of coins, so the count is derived from the current
   * level's value per coin and rounded up. A value of 50 at 20 per coin counts as 3 coins.
   */
  private get _heldCoins(): number {
    return Math.ceil(GameDataMgr.Inst.TimeCoin / LevelMgr.Inst.config.gold_output);
  }

  /** Throws a coin into the bowl at regular intervals, even if another scene is on the screen. */
  private _update(elapsed: number): void {
    const { coinPeriod } = LevelMgr.Inst;
    const isFull = LevelMgr.Inst.checkIsMaxTimeCoin();
    this._sinceLastCoin += elapsed;
    // A full bowl shows a full bar, although the time below goes on running. After a collection,
    // the bar therefore drops to the time already counted, and the next coin comes when that
    // period ends.
    this._showProgress(isFull ? coinPeriod : this._sinceLastCoin, coinPeriod);
    if (this._sinceLastCoin < coinPeriod) return;
    // Time beyond the period is dropped, and one call throws at most one coin. A long gap between
    // frames therefore doesn't release a shower of coins.
    this._sinceLastCoin = 0;
    if (!isFull) this._throwCoin();
  }

  private _showProgress(valueMs: number, maxMs: number): void {
    const { progress } = this._view;
    // Runs on every frame, so it writes nothing to a bar that isn't shown.
    if (!progress.shown) return;
    if (progress.max !== maxMs) progress.max = maxMs;
    progress.value = valueMs;
  }

  private _throwCoin(): void {
    const avatar = this._lobby.comp_role.roleComp;
    const start = avatar.localToStage(avatar.width / 2, -COIN_START_ABOVE_AVATAR);
    const end = this._view.img_coin.stageCenter();
    // The third argument is the top of the arc. Since y grows downwards, a coin that starts at y
    // 400 rises to 350 before it falls.
    const coin = DropMgr.Inst.GetDrop(start, end, start.y - ARC_HEIGHT, GRAVITY, () => this._addLandedCoin());
    this._lobby.dropContainter.displayObject.addChild(coin);
  }

  private _addLandedCoin(): void {
    LevelMgr.Inst.addCoinByTime();
    this._hint.showIfWorthIt();
    // No clink if this coin has filled the bowl, or if something covers the lobby. Otherwise the
    // count picks the sound: with 4 coins, 4 % 3 is 1, which is `COIN1B`.
    if (!LevelMgr.Inst.checkIsMaxTimeCoin() && ViewMgr.Inst.isSceneUncovered(screens.LobbyScene))
      qj_common.sound.playSound(CLINK_SOUNDS[this._heldCoins % CLINK_SOUNDS.length]);
    this._view.bounce.play();
    timers.once(COINS_JUMP_AFTER_MS, () => this._jump.playThenHide(), this);
  }

  private _keepTwinkling(): void {
    // Both branches below must end in `rest`, or the cycle would stop for good. With an empty bowl
    // it just checks again after the pause.
    const rest = () => timers.once(STARS_PAUSE_MS, this._keepTwinkling, this);
    if (this._heldCoins > 0) this._stars.playThenHide(rest);
    else rest();
  }

  /** Collects the coins. If the bowl is more than a third full, first offers to double them. */
  private _collect(): void {
    // Fixed at the moment of the tap. Coins can go on landing while the window is open, so the
    // later steps use this value and don't read the bowl again.
    const value = GameDataMgr.Inst.TimeCoin;
    this._guide.recordTap(GuideStep.bowl);
    // With a limit of 900, a value of 300 is paid at once and 301 opens the window. During the
    // guide, the coins are paid at once in either case.
    if (!GameMgr.Inst.isGuide && value > LevelMgr.Inst.config.gold_limit / 3) {
      ViewMgr.Inst.showWindow(WinGetCoinDoubleCommon, {
        value,
        from: EnumGetCoinDoubleFrom.timeCoin,
        // The coins stay in the bowl until the window calls this.
        claim: () => removeFromBowl(value),
        callBack: () => this._countCollectionAndFlyCoins(value),
      });
      return;
    }
    GameDataMgr.Inst.AddCoin(value);
    removeFromBowl(value);
    this._countCollectionAndFlyCoins(value);
  }

  private _countCollectionAndFlyCoins(value: number): void {
    const fields = GameDataMgr.Inst;
    this._guide.advance();
    this._hint.dismiss();
    // A tap on an empty bowl skips the effects, but the guide, the hint and the daily count still
    // move on.
    if (value > 0) this._playCollectionEffects();
    const collections = fields.getDailyTimeMoneyCount() + 1;
    fields.setDailyTimeMoneyCount(collections);
    qj_common.tovik.reportEvent(ReportDef.EVENT_TimeMoney_Get, collections, value);
  }

  private _playCollectionEffects(): void {
    // When these coins reach the counter, it rolls up to the new total. Without them, it would
    // wait for its own time limit.
    this._counter.burst.play(this._view.effectContainer.stageCenter());
    this._light.playThenHide();
    qj_common.sound.playSound(SoundDef.GETTIMECOIN);
  }
}

/** Subtracts the collected coins. More coins can have landed since the tap, so don't set the bowl to 0. */
function removeFromBowl(coins: number): void {
  // If the tap took 300 and a coin worth 20 has landed since, 320 - 300 leaves 20 in the bowl.
  GameDataMgr.Inst.TimeCoin -= coins;
}
