/*
 * Takes the player from the ready page through a countdown into a rain of fixed length, then pays
 * out and leaves. Timers owned by the scene drive the steps, and `view.state` holds the current
 * page. `FallingPackets` counts the catches, which `GameOver` turns into yuan before it opens the
 * reward window and updates the saved counters. Leaving early goes through `hide`, which cancels
 * the pending step.
 */
import { qj_common } from '../../../../com/index.ts';
import { timers } from '../../../../engine/index.ts';
import { uiRoot } from '../../../../ui/index.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { playMusicOf } from '../../../control/game/LevelMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { CENT, redPacketBandOf, roundToCents } from '../../../control/game/save/money.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { OpenInterstitialType } from '../../../def/OpenInterstitialType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { BGMSceneType, SoundDef } from '../../../def/SoundDef.ts';
import { Effect, type EffectOptions } from '../../component/Effect.ts';
import { fui_redBagRainSecen } from '../../fui/game.ts';
import WinGetRedBag from '../../windows/reward/WinGetRedBag.ts';
import { LobbyScene } from '../lobby/LobbyScene.ts';
import { SceneBase } from '../SceneBase.ts';
import { FallingPackets } from './FallingPackets.ts';

/**
 * The values are page indexes of the view's `state` controller, so their order must match its
 * pages.
 */
export enum RainSceneState {
  Ready,
  CountDown,
  Raining,
}

/**
 * Each entry completes an image name, from `rain_3` to `rain_GO`. The last entry ends the
 * countdown.
 */
const COUNTDOWN = ['3', '2', '1', 'GO'];
const COUNT_EVERY_MS = 500;
/**
 * Counted from the tap, not from the end of the countdown. The four steps appear at 0, 500, 1000
 * and 1500 ms, so GO has one second before the rain starts. A longer countdown needs a larger
 * value here.
 */
const RAIN_AFTER_MS = 2500;
const TRY_TO_LEAVE_EVERY_MS = 1000;
/** The same animation twice. The second one is mirrored and slower, so that it looks different. */
const FIREWORKS = [
  { anchor: [0.5, 0.5], scaleX: 1.2, rate: 0.8 },
  { anchor: [0.5, 0.75], scaleX: -1.2, scaleY: 1, rate: 0.6 },
] satisfies EffectOptions[];

/** The red-packet rain. At its end, the player gets one packet with the value of all caught ones, and returns to the lobby. */
export class RedBagRainScene extends SceneBase {
  declare view: fui_redBagRainSecen;
  private _packets!: FallingPackets;
  private _fireworks: Effect[] = [];

  /**
   * Derived from the pending timers instead of a flag: `_startRain` is pending during the
   * countdown, `GameOver` during the rain. On the ready page and after the payout neither is, so
   * the scene doesn't count as in play.
   */
  override get isInPlay(): boolean {
    return timers.has(this._startRain, this) || timers.has(this.GameOver, this);
  }

  init(): void {
    const view = fui_redBagRainSecen.createInstance();
    this.view = view;
    view.setSize(uiRoot.width, uiRoot.height);
    this._packets = new FallingPackets(view);
    this._fireworks = FIREWORKS.map(options => new Effect(view.fireworks, LoadDef.SK_yanhua, options));
    const hand = view.readyComp.handComp;
    ViewMgr.Inst.playClickCircleAni(hand, hand.t0, hand.effectContainer);
    view.readyComp.onClick(this._onClickReady, this);
  }

  /**
   * The view is built once in `init`, so each visit has to reset the page and remove the packets
   * of the previous rain.
   */
  override show(): void {
    super.show();
    this.view.state.selectedIndex = RainSceneState.Ready;
    this._packets.clear();
    for (const firework of this._fireworks) firework.loop();
    // No music plays from here on until `hide` starts the lobby's.
    qj_common.sound.stopMusic();
  }

  override hide(): void {
    super.hide();
    this._freezeRain();
    for (const firework of this._fireworks) firework.hide();
    playMusicOf(BGMSceneType.lobby);
  }

  private _onClickReady(): void {
    // A second tap would start another countdown beside the running one.
    if (this.view.state.selectedIndex !== RainSceneState.Ready) return;
    this.view.state.selectedIndex = RainSceneState.CountDown;
    qj_common.sound.playSound(SoundDef.COIN2);
    this._countDown(0);
    timers.once(RAIN_AFTER_MS, this._startRain, this);
  }

  /**
   * Shows one step and schedules the next with `step + 1`. Step 0 shows 3, and step 3 shows GO and
   * schedules nothing. The rain has its own timer, set by `_onClickReady`.
   */
  private _countDown(step: number): void {
    const isGo = step === COUNTDOWN.length - 1;
    this.view.img_countdown.url = `${GameDef.PACKAGENAME}rain_${COUNTDOWN[step]}`;
    this.view.slam.play();
    qj_common.sound.playSound(isGo ? SoundDef.GO : SoundDef.COUNTDOWN);
    if (isGo) this.view.go.play();
    else timers.once(COUNT_EVERY_MS, this._countDown, this, step + 1);
  }

  private _startRain(): void {
    qj_common.sound.playSound(SoundDef.REDBADBG);
    this.view.state.selectedIndex = RainSceneState.Raining;
    this.view.running.play();
    this._packets.start();
    QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.rain);
    timers.once(GameDef.Duration_InRain_ms, this.GameOver, this);
  }

  /**
   * Clears every timer of the scene: countdown, rain start, rain end and the loop that waits to
   * leave. `GameOver` must therefore call this before it starts that loop.
   */
  private _freezeRain(): void {
    timers.clearAll(this);
    qj_common.sound.stopSound(SoundDef.REDBADBG);
    this._packets.stop();
  }

  private GameOver(): void {
    // Stop the rain first, so that the count is final. `stop` must leave `caught` intact, because
    // it is read below.
    this._freezeRain();
    // The value per packet depends on the player's current balance. Without a matching band, a
    // packet is worth one cent.
    const yuanPerPacket = redPacketBandOf(GameDataMgr.Inst.RedBag)?.rain ?? CENT;
    // Even a rain without a catch pays one cent. At 0.03 per packet, 12 catches give 0.36.
    // Rounding removes floating-point remainders such as 0.30000000000000004.
    const redBagValue = roundToCents(Math.max(CENT, this._packets.caught * yuanPerPacket));
    const callBack = () => this._goHome();
    ViewMgr.Inst.showWindow(WinGetRedBag, { redBagValue, from: EnumRedBagChangeType.RedBagRain, callBack });
    countRainAndReport(redBagValue);
    timers.loop(TRY_TO_LEAVE_EVERY_MS, this._leaveOnceWindowsClose, this);
  }

  /**
   * Both the reward window's callback and the waiting loop end up here. Without the check, a late
   * call could pull the player out of a different scene.
   */
  private _goHome(): void {
    if (this.isShowing) ViewMgr.Inst.showScene(LobbyScene);
  }

  /** Returns to the lobby when all windows are closed, because the scene has no exit button. */
  private _leaveOnceWindowsClose(): void {
    if (ViewMgr.Inst.showWindowNum === 0) this._goHome();
  }
}

/**
 * Runs only at the end of a rain, so one that the player leaves early changes none of these fields
 * here. The report and the daily counter get the same number: after two rains today, the third is
 * reported and saved as 3.
 */
function countRainAndReport(yuan: number): void {
  const fields = GameDataMgr.Inst;
  const today = fields.getDailyRedBagRainCount() + 1;
  fields.setIsRedBagRainPaid(false);
  qj_common.tovik.reportEvent(ReportDef.EVENT_RedBagRain_GetRedBag, yuan, today);
  fields.setDailyRedBagRainCount(today);
  fields.setAllRedBagRainCount(fields.getAllRedBagRainCount() + 1);
  fields.setLastRedBagRainTime(QJCommonMgr.Inst.nowTime);
}
