/*
 * Turns taps on a button into coins, in rounds. `_onTap` chooses between the wait window, the
 * notice about the daily limit and `_addTapToBar`, which pays for a full bar and starts the
 * cool-down after the last bar of a round. Taps, bars and the cool-down live only in this object,
 * while the daily counts are kept in `GameDataMgr`. Whether the button is cooling is read from its
 * controller `c1`, so picture and logic can't disagree.
 */
import { MathUtils, platform, qj_common } from '../../../../../com/index.ts';
import { timers } from '../../../../../engine/index.ts';
import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
import { ActiveMgr } from '../../../../control/game/ActiveMgr.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { LevelMgr } from '../../../../control/game/LevelMgr.ts';
import { PoolMgr } from '../../../../control/game/PoolMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { ActiveFrom } from '../../../../def/ActiveFrom.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import { SoundDef } from '../../../../def/SoundDef.ts';
import { Notice, NoticeType2 } from '../../../component/Notice.ts';
import type { fui_GetCoinComp, fui_GetCoinComp2 } from '../../../fui/game.ts';
import WinWait from '../../../windows/pastimes/WinWait.ts';
import WinWaitDouble, { FREE_COINS_REST_MS } from '../../../windows/pastimes/WinWaitDouble.ts';
import { type Guide, GuideStep } from '../guides/Guide.ts';
import type { LobbyPart } from '../LobbyPart.ts';

/** One sound for each tap that is needed to fill the bar. */
const TAP_SOUNDS = (
  ['COMBO1', 'COMBO2', 'COMBO3', 'COMBO4', 'COMBO2', 'COMBO3', 'COMBO4', 'COMBO5'] as const
).map(name => SoundDef[name]);
/**
 * Applies to the first round only. `_startCooling` draws the length of each later one.
 */
const FIRST_ROUND_BARS = 7;
const COOLING_STEP_MS = 16;
const SPLASH_SCALE = 1.2;
/**
 * The y of the text with the gained coins, relative to the button. Higher up, the text would cover the lobby's bowl of coins.
 */
const GAIN_TEXT_Y = -63;

/**
 * The button for free coins. Several taps fill its progress bar, and each full bar pays coins. After several full bars, the
 * button must cool down.
 */
export class FreeCoins implements LobbyPart {
  private readonly _button: fui_GetCoinComp;
  private _taps = 0;
  private _bars = 0;
  private _barsOfRound = FIRST_ROUND_BARS;
  /**
   * The finished round's length, from which `_showWait` works out the sum to double.
   */
  private _barsOfLastRound = 0;
  private _cooledMs = 0;
  /**
   * True once the doubling offer has been used in the current cool-down.
   */
  private _hasDoubled = false;

  constructor(
    private readonly _view: fui_GetCoinComp2,
    private readonly _guide: Guide,
  ) {
    this._button = _view.btn_GetCoin;
    this._button.progress.max = GameDef.ClickCountMax_ByBtnGetCoin;
    this._button.onClick(this._onTap, this);
    addPermanentListener([EventDef.GAME_GET_DOUBLE_FREEMONEY], this._markDoublingUsed, this);
    PoolMgr.Inst.InitClickMoneySke();
  }

  refresh(): void {
    this._button.progress.value = this._taps;
  }

  private get _isCooling(): boolean {
    return this._button.c1.selectedPage === 'cooling';
  }

  private _onTap(): void {
    this._guide.recordTap(GuideStep.freeCoins);
    qj_common.tovik.reportEvent(ReportDef.EVENT_FreeMoney_Click);
    // The cool-down is checked before the daily limit, so a tap during it opens the wait window
    // even if the limit is reached.
    if (this._isCooling) this._showWait();
    else if (GameDataMgr.Inst.getDailyFreeMoneyCount() >= GameDef.ClickRewardMax_ByBtnGetCoin)
      Notice.show('今日免费次数已达上限');
    else this._addTapToBar();
    // Runs after every tap, whether or not the tap counted towards a bar.
    this._guide.advance();
  }

  private _addTapToBar(): void {
    // Must come before the count changes: the first tap of a bar plays sound 0. The list needs at
    // least as many sounds as a bar has taps.
    qj_common.sound.playSound(TAP_SOUNDS[this._taps]);
    // The count wraps to 0 when the bar is full. With 8 taps per bar, it goes from 0 to 7 and the
    // eighth tap brings it back to 0, which triggers the payment below. During the guide it stays
    // 0, so each tap pays.
    this._taps = GameMgr.Inst.isGuide ? 0 : (this._taps + 1) % GameDef.ClickCountMax_ByBtnGetCoin;
    this.refresh();
    this._splash();
    if (this._taps > 0) return;
    this._pay();
    if (++this._bars >= this._barsOfRound) this._startCooling();
  }

  private _pay(): void {
    const fields = GameDataMgr.Inst;
    const { gold_click } = LevelMgr.Inst.config;
    // Counts paid bars, not taps. `_onTap` compares this count with the daily maximum.
    const paidToday = fields.getDailyFreeMoneyCount() + 1;
    ActiveMgr.Inst.getFiveBlessCarPart(ActiveFrom.FreeMoney);
    fields.AddCoin(gold_click);
    NoticeType2.show(
      `+${Math.floor(gold_click)}`,
      this._view.localToStage(this._view.width / 2, GAIN_TEXT_Y),
    );
    fields.setDailyFreeMoneyCount(paidToday);
    qj_common.tovik.reportEvent(ReportDef.EVENT_FreeMoney_GetReward, paidToday, gold_click);
  }

  private _startCooling(): void {
    const fields = GameDataMgr.Inst;
    const restsToday = fields.getDailyFreeMoneyColdCount() + 1;
    // Must be saved before the next line draws a new length, because the wait window offers the
    // coins of the round that has just ended.
    this._barsOfLastRound = this._barsOfRound;
    this._barsOfRound = MathUtils.randomBetween_Int(7, 10);
    this._bars = 0;
    this._cooledMs = 0;
    this._button.c1.selectedPage = 'cooling';
    // Comes after the resets above, because it passes `_cooledMs` to the window and uses
    // `_barsOfLastRound`.
    this._showWait();
    timers.loop(COOLING_STEP_MS, this._updateCooling, this);
    fields.setDailyFreeMoneyColdCount(restsToday);
    qj_common.tovik.reportEvent(ReportDef.EVENT_FreeMoney_Cold, fields.getDailyFreeMoneyCount(), restsToday);
  }

  private _updateCooling(): void {
    // Adds a fixed step per call instead of reading a clock, so the cool-down lasts as long as the
    // loop needs for its steps.
    this._cooledMs += COOLING_STEP_MS;
    // The mask shrinks from full height to nothing and is at 0.5 halfway through. The last step
    // goes past the end, where the scale would be negative without `Math.max`.
    this._button.btn_mask.scaleY = Math.max(0, 1 - this._cooledMs / FREE_COINS_REST_MS);
    if (this._cooledMs <= FREE_COINS_REST_MS) return;
    timers.clear(this._updateCooling, this);
    // The next cool-down can offer the doubling again.
    this._hasDoubled = false;
    this._button.c1.selectedPage = 'ready';
  }

  /** Marks the offer to double the coins as used, unless the cool-down has ended during the video. */
  private _markDoublingUsed(): void {
    this._hasDoubled = this._isCooling;
  }

  private _showWait(): void {
    // After a first round of 7 bars at 50 coins each, the window offers 350.
    const money = this._barsOfLastRound * LevelMgr.Inst.config.gold_click;
    if (this._hasDoubled || platform.noMoney) ViewMgr.Inst.showWindow(WinWait);
    else ViewMgr.Inst.showWindow(WinWaitDouble, { time: this._cooledMs, money });
  }

  private _splash(): void {
    const coins = PoolMgr.Inst.getClickMoneySke();
    // Without a free animation from the pool, the tap just has no splash. Counting and payment
    // don't depend on it.
    if (!coins) return;
    const { displayObject, width, height } = this._view.effectContainer;
    const aside = (reach: number) => MathUtils.randomBetween_Int(-reach, reach);
    const done = () => {
      // Taken off the screen before it goes back to the pool, so that the next user gets an
      // animation without a parent.
      coins.removeFromParent();
      PoolMgr.Inst.returnClickMoneySke(coins);
    };
    displayObject.addChild(coins);
    // Scatters the splashes around the centre, up to 30 px sideways and 15 px up or down, so that
    // quick taps don't all land on one spot.
    coins.position.set(width / 2 + aside(30), height / 2 + aside(15));
    coins.scale.set(SPLASH_SCALE);
    coins.play('newAnimation', { done });
  }
}
