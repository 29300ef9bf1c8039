/*
 * Runs a tapping game in which presses fill a bar while a timer drains it. When the bar reaches
 * the threshold, `_open` locks the window, starts the opening animation and hands out coins or a
 * red packet, depending on a saved count of opened boxes. The visitor's callback must run once: it
 * moves to the reward's window if there is a reward, and otherwise `hide` calls it. `_isOpen` is
 * the lock that the drain, the presses and the close button all check.
 */
import { qj_common } from '../../../../com/index.ts';
import { timers } from '../../../../engine/index.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { LevelMgr } from '../../../control/game/LevelMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { SoundDef } from '../../../def/SoundDef.ts';
import { Effect } from '../../component/Effect.ts';
import { fui_winGetBox } from '../../fui/game.ts';
import WinGetCoin from '../reward/WinGetCoin.ts';
import WinHasGetRedBag from '../reward/WinHasGetRedBag.ts';
import { LateButton } from '../shared/LateButton.ts';
import { PacketGlint } from '../shared/PacketGlint.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';

interface BoxVisit {
  /** Called when the player has taken the reward, or has left without it. */
  callBack?: () => void;
}

const PROGRESS_PER_TAP = 10;
/**
 * The bar loses 1 every 40 ms, which is 25 a second. At five taps a second, each tap gains 10 and
 * 5 drain before the next one, so the twelfth tap reaches 65. At 2.5 taps a second or fewer, the
 * drain cancels the gain and the chest stays shut.
 */
const DRAIN_EVERY_MS = 40;
const OPENS_AT_PROGRESS = 65;
/**
 * Each entry holds the lowest progress for its animation. The order must be descending because the
 * first match wins: 39 gives `ajar` and 40 gives `wide`. The entry for 0 must stay, as it makes
 * sure that a match is found.
 */
const LID_ANIMATIONS_BY_PROGRESS = [
  [40, 'wide'],
  [15, 'ajar'],
  [0, 'newAnimation'],
] as const;
/** The time between the opening of the chest and the reward's window. */
const PRIZE_AFTER_MS = 750;

/**
 * The number of boxes with coins that still come before the packet. If `Box_GetRedBagCount` is 8
 * and 5 boxes have been counted, the result is 2, so the text promises the packet at the third box
 * from now. At 7 counted boxes the result is 0, and this box holds the packet.
 */
const coinBoxesBeforePacket = () => GameDef.Box_GetRedBagCount - 1 - GameDataMgr.Inst.getGetBoxRewardCount();

/** A treasure chest that opens when the player taps fast. It holds coins, and every eighth time a red packet. */
export default class WinGetBox extends WindowBase<BoxVisit> {
  declare contentPane: fui_winGetBox;
  private _callBack: BoxVisit['callBack'];
  private _glint!: PacketGlint;
  private _burst!: Effect;
  private _chest!: Effect;
  private _barGlow!: Effect;
  private _isOpen = false;

  /** True while the opened chest is shown. The reward's window opens afterwards. */
  override get isInPlay(): boolean {
    return this._isOpen;
  }

  override onConstructor(): void {
    const pane = fui_winGetBox.createInstance();
    this.contentPane = pane;
    this._glint = this.use(new PacketGlint(pane.redBagEffectContainer, pane.png_redbag));
    this.use(new LateButton(pane.btn_close));
    this.use(new WhileOpen(this)).every(DRAIN_EVERY_MS, this._lowerProgress);
    const wide = { rate: 1.2, scaleX: 2.1, scaleY: 2.2 };
    this._burst = new Effect(pane.btn_click.effectContainer, LoadDef.SK_baoxiangdianji, wide);
    this._chest = new Effect(pane.effectContainer, LoadDef.SK_libao, { placeholder: pane.png_box });
    this._barGlow = new Effect(pane.progress_box.effectContainer, LoadDef.SK_jindutiao, { scaleY: 1.2 });
  }

  override onAllEvent(): void {
    // Listen for presses instead of clicks. Fast taps overlap, and some of them wouldn't become clicks.
    this.contentPane.btn_click.on('press', this._raiseProgress, this);
    this.contentPane.btn_close.onClick(this._leave, this);
  }

  override show(visit?: BoxVisit): void {
    super.show();
    this._callBack = visit?.callBack;
    const left = coinBoxesBeforePacket();
    this.contentPane.t_desc.text =
      left > 0 ? `再开<font color='#FF4962'>${left + 1}</font>次，必得红包` : '本次开启必得红包';
    this.contentPane.progress_box.value = 0;
    this._matchLidToProgress();
    this._barGlow.loop();
    this._burst.load();
    this._glint.shake();
  }

  override hide(): void {
    super.hide();
    // Without this, a timer set by `_open` could still fire after the window was hidden by another
    // route, and could close a later visit.
    timers.clear(this.hide, this);
    this._chest.hide();
    this._barGlow.hide();
    this._isOpen = false;
    // Finds a callback only if no reward's window has taken it over, so leaving without a reward
    // still informs the caller.
    this._takeCallBack()?.();
  }

  private _lowerProgress(): void {
    if (this._isOpen) return;
    const bar = this.contentPane.progress_box;
    // Stops at 0, so a player who pauses doesn't have to make up for a negative value.
    bar.value = Math.max(0, bar.value - 1);
    this._matchLidToProgress();
  }

  private _matchLidToProgress(): void {
    const { value } = this.contentPane.progress_box;
    this._chest.loop(LID_ANIMATIONS_BY_PROGRESS.find(([from]) => value >= from)![1]);
  }

  private _raiseProgress(): void {
    if (this._isOpen) return;
    const { progress_box, jolt } = this.contentPane;
    progress_box.value += PROGRESS_PER_TAP;
    jolt.play();
    this._burst.playThenHide();
    this._matchLidToProgress();
    if (progress_box.value >= OPENS_AT_PROGRESS) this._open();
  }

  private _open(): void {
    // Must come before the animation. Otherwise the next drain step would replace `open` with one
    // of the looping lid animations, and further presses could open the chest again.
    this._isOpen = true;
    this._chest.play('open');
    qj_common.sound.playSound(SoundDef.GOURDBOOM);
    timers.once(PRIZE_AFTER_MS, this.hide, this);
    // Read the count before either branch changes it. `_giveCoins` adds 1 and `_givePacket` starts
    // again from 0.
    if (coinBoxesBeforePacket() > 0) this._giveCoins();
    else this._givePacket();
  }

  private _giveCoins(): void {
    const value = LevelMgr.Inst.config.gold_click;
    GameDataMgr.Inst.setGetBoxRewardCount(GameDataMgr.Inst.getGetBoxRewardCount() + 1);
    ViewMgr.Inst.showWindow(WinGetCoin, { value, callBack: this._takeCallBack() });
    qj_common.tovik.reportEvent(ReportDef.EVENT_Box_GetReward, '1', value);
  }

  private _givePacket(): void {
    const fields = GameDataMgr.Inst;
    fields.setGetBoxRewardCount(0);
    fields.setDailyGetBoxRedBagCount(fields.getDailyGetBoxRedBagCount() + 1);
    const value = fields.getCommonRedbagValue();
    ViewMgr.Inst.showWindow(WinHasGetRedBag, {
      value,
      from: EnumRedBagChangeType.Box,
      callBack: this._takeCallBack(),
    });
    qj_common.tovik.reportEvent(ReportDef.EVENT_Box_GetReward, '2', value);
  }

  /**
   * Empties the field as it reads it, so whoever asks first gets the callback. The `hide` that
   * follows the opening then gets `undefined` and doesn't call it too early.
   */
  private _takeCallBack(): BoxVisit['callBack'] {
    const callBack = this._callBack;
    this._callBack = undefined;
    return callBack;
  }

  private _leave(): void {
    // Once the chest is open, the timer closes the window, so a late tap on the button must not
    // report that the player left.
    if (this._isOpen) return;
    qj_common.tovik.reportEvent(ReportDef.EVENT_ClickCloseWinBox);
    this.hide();
  }
}
